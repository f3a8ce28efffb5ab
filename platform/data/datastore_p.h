#pragma once

#include "platform/data/datastore.h"
#include "platform/data/names.h"
#include "platform/data/rowbuffer.h"

#include <map>
#include <QSet>

/// The entries of one list column, and where they are found by value and by text.
struct ChoiceList {
    const DataStore* child = nullptr;
    int revision = -1; ///< of the child's rows when the entries were made
    std::vector<Code> entries = {};
    QHash<QString, int> byValue = {}, byText = {};

    /// Finds an entry by its stored value ("9", and "09" for a number) or its text; null when there is none.
    const Code* find(const QString& typed, Type type) const;
};

/// The condition that finds a stored row, with its values.
QString whereStored(const Definition& definition, const RowBuffer& rows, const Row& row, Values& values);

/// What the files of DataStore share.
struct DataStore::Private {
    explicit Private(DataStore& store) : store(store) {}

    DataStore& store;
    Transaction* transaction = nullptr;

    // The definition: the catalogue's own until something is changed in it.
    QString name;
    const Definition* definition = &none;
    std::unique_ptr<Definition> own;
    NameIndex columns;
    QHash<AnyCase, QList<Cell*>> cells; ///< of the own definition, made at the first change by name
    mutable QSet<QString> missing;      ///< names that the log knows already

    std::vector<std::unique_ptr<DataStore>> parts;

    RowBuffer rows;
    int revision = 0;    ///< counts changes of rows and values
    bool filled = false; ///< rows were retrieved, or inserted by hand
    /// The store is a drop-down list. Such a list fills no lists of its own, as it may name itself.
    bool isList = false;
    int current = 0;
    Values arguments;
    UpdateFault fault;
    std::vector<SortKey> sort;
    std::function<bool(const RowRef&)> filter;

    mutable std::map<QString, std::shared_ptr<DataStore>>
        children;                              ///< by column, or by definition when shared
    mutable std::map<int, ChoiceList> choices; ///< by column

    static const Definition none;

    void assign(const Definition* definition);
    bool isAssigned() const { return definition != &none; }

    /// The place of a column, from 0; -1 and a line in the log when there is none.
    int column(QStringView name) const;
    int column(const char* name) const;
    const Value& value(int row, int column) const; ///< row from 1, column from 0; null outside
    Row* row(int number);
    const Row* row(int number) const { return const_cast<Private*>(this)->row(number); }
    int insert(bool entry);
    Row& append(bool entry);
    int takeOut(int row, bool fromDatabase);
    void setCurrent(int row); ///< tells the control, too

    DataStore* child(int column) const;
    void fillChildren();
    const ChoiceList& list(int column) const;
    QString shown(int column, const Value& value) const;
    QString meaning(int column, const QString& typed, Value& value) const;

    bool read(ResultTable& result);
    bool readParts();
    bool fail(const QString& text);
    bool write(int& inserted, int& changed, int& removed);
    bool isStillSame(Row& row);
    bool readName(const Row& row, std::optional<Value>& name) const;
    bool dropTyped(Row& row, const Value& now); ///< always false
    void readAgain(Row& row, const Value& name);
    bool arePlacesThere(const Row& row) const; ///< the places chosen in the row still exist
    void blame(const Row& row);
    void markStored(); ///< all rows, after update()
    int currentSlot() const;
    void arranged(int slot);
    void applyFilter();
    void applySort();

    const QList<Cell*>& cellsNamed(const QString& name); ///< of the own definition
    const Cell* fieldOf(const QString& column) const;
    int change(const QString& name, const std::function<void(Cell&)>& change);
};
