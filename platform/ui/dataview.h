#pragma once

#include "platform/data/datastore.h"

#include <QAbstractScrollArea>

/// The data window control: shows a DataStore and lets the user type into it. One real editor lies over the
/// current cell. Also shows the pages as they would print, at any zoom.
class DataView : public QAbstractScrollArea, public DataStore {
    Q_OBJECT
public:
    explicit DataView(QWidget* parent = nullptr);
    ~DataView() override;

    /// Scripts of the window for this control's events. Each runs like any other script.
    struct Events {
        std::function<void(int row, const QString& column, const QString& text)> editchanged;
        /// `text` is the value to be stored; 1 refuses it: typed text and focus stay.
        std::function<int(int row, const QString& column, const QString& text)> itemchanged;
        /// Esc has taken back what was typed. After a refusal every other text raises itemchanged, even the
        /// one that the cell held before.
        std::function<void(int row, const QString& column)> takenback;
        std::function<void(int row, const QString& column)> itemfocuschanged;
        std::function<void(int row)> rowfocuschanged; ///< also after each retrieve; 0 when no row is left
        std::function<void(int rows)> retrieveend;
        std::function<void(int inserted, int updated, int deleted)> updateend;
        std::function<int(const Transaction& transaction, const UpdateFault& fault)> dberror; ///< 1 = no box
        std::function<int(int key)> keypressed; ///< before the key has its usual effect; 1 = it has none
        std::function<int()> passedend; ///< Tab or Enter behind the last cell; 1 = the focus stays here
        std::function<void(int row)> clicked, doubleclicked;
    } on;

    using DataStore::setTabOrder;
    using DataStore::update; ///< writes the rows; repaint with viewport()->update()

    /// The data window in which a widget lies; null when it lies in none.
    static DataView* around(QWidget* widget);

    bool acceptText() override; ///< takes the edit in progress; true also when there is none
    bool setCurrentRow(int row) override;
    QString currentColumn() const;   ///< "" = none
    int currentColumnNumber() const; ///< from 1; 0 = none
    /// Makes a column, by name or number, the current one and takes the focus. False, and nothing changes,
    /// when nothing can be typed there.
    bool setCurrentColumn(const QString& column);
    bool setCurrentColumn(int number);
    QString typedText() const; ///< what stands in the editor now
    /// The focus comes here, but no cell gets what is typed until the clerk chooses one. Tab leads to the
    /// first, unless it follows such text: the next figure isn't meant for that cell either.
    void chooseNoCell();
    /// The same, but keys lead on from the cell that was the current one; Shift and Tab lead back to it.
    void leaveCell();
    /// What a click at a place of the viewport means: a question, or row and column of a table of counts.
    /// Rows of lists, and places where no cell is, mean something else whenever rows have been read. Empty:
    /// there is no row yet, or the click is for the blank line, as it is beside the rows of a list with one.
    QString meaningAt(const QPoint& place) const;
    int timesRead() const; ///< how often rows have been read or filtered
    /// Where the viewport shows a cell; empty when it doesn't.
    QRect cellRect(int row, const QString& column) const;

    void setHighlight(int row);    ///< 0 = none
    void setRowPointer(bool hand); ///< a hand beside the current row
    void setReadOnly(bool readOnly);
    void setBackground(const QColor& colour);
    /// Columns up to the named one (or before it) stay while the rest scrolls; "" = none.
    void freeze(const QString& column, bool including = true);

    /// A title bar over the rows, with a box that lets the control fill its window.
    void setTitle(const QString& text);
    QString title() const;

    /// A page made of parts is always shown as it prints.
    void setPreview(bool on);
    bool isPreview() const;
    void setZoom(int percent); ///< 25 to 300; holds for the preview to come, too
    int zoom() const;
    void showPage(int step); ///< +1 next, -1 previous; stops at the ends
    int page() const;
    int pageCount() const;

    /// Prints all shown rows as one job; 1 = printed.
    int print(bool cancelDialog = true);
    void filter(std::function<bool(const RowRef&)> condition);
    using DataStore::saveAs;
    using DataStore::sort;
    // sort(), filter() and saveAs() ask the user in a dialog; false or 0 = cancelled, nothing changes.
    bool sort();
    bool filter();
    int saveAs();

protected:
    void dropText() override;
    void definitionAssigned() override;
    void definitionChanged() override;
    void rowsChanged() override;
    void itemChanged(int row, int column) override;
    void currentRowChanged(int row) override;
    void currentRowLost(bool isReplaced) override;
    void retrieved(int rows) override;
    void updated(int inserted, int updated, int deleted) override;
    bool databaseError(const Transaction& transaction, const UpdateFault& fault) override;

    bool event(QEvent* event) override;
    void paintEvent(QPaintEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;
    void changeEvent(QEvent* event) override;
    void scrollContentsBy(int dx, int dy) override;
    void keyPressEvent(QKeyEvent* event) override;
    void inputMethodEvent(QInputMethodEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    void contextMenuEvent(QContextMenuEvent* event) override;
    void focusInEvent(QFocusEvent* event) override;
    bool focusNextPrevChild(bool next) override;
    bool eventFilter(QObject* object, QEvent* event) override; ///< sees the editor's events first

private:
    friend class DataViewAccess; ///< for screen readers
    struct Private;
    std::unique_ptr<Private> d;
};
