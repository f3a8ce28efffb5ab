#pragma once

#include "platform/db/value.h"

#include <climits>
#include <functional>
#include <QColor>
#include <QStringList>
#include <vector>

class RowRef;

/// What a data window shows and stores, without coordinates: a query, its columns, the table that update()
/// writes, and the bands of text, fields and sums that screen and paper draw alike. Plain data; a control
/// works on a copy of its own. Ready-made shapes (list, record form, count matrix) are in shapes.h.

enum class Type : char { Text, Number, Date };

/// An entry of a column's list: what is shown and what is stored.
struct Code {
    QString text;
    Value value;
    QString also = {};   ///< shown beside the text in the open list
    bool offered = true; ///< false: can be typed and is shown, but the open list leaves it out
};

/// A column whose entries come from another definition's rows.
struct ChildList {
    QString definition;
    QString shown, stored;  ///< columns of that definition; may be the same
    QString alsoShown = {}; ///< a second column in the open list
    QString hidden = {};    ///< a column with 1 in entries that can be typed but aren't offered
};

/// Looks at a typed text ("" when emptied) and its row; the message when it is refused, empty when it is
/// fine.
using Rule = std::function<QString(const QString& text, const RowRef& row)>;

enum class Edit : char { Field, CheckBox }; ///< a check box stores 1 and 0

/// A column of the query's result, in its order.
struct Column {
    QString name;
    Type type = Type::Text;
    int width = 10; ///< characters or digits that can be typed
    int decimals = 0;
    Value initial = {};
    Value emptied = {}; ///< stored when the clerk empties the cell: 0 for a count
    Rule rule = {};
    QString help = {};
    std::vector<Code> codes = {};
    ChildList list = {};
    Edit edit = Edit::Field;
    QString mask = {}; ///< of a shown number: "#,##0"
    /// The column's name in the written table where that is another one (the table's own name as a prefix is
    /// known: vemu2k_master_schcat is SCHCAT there). For a column that isn't written: what selectFrom() reads
    /// for it.
    QString stored = {};
    bool written = true; ///< false: read from another table or computed by the query
    /// Given for the column by which people know a row: SQL that reads the name from the row of the written
    /// table. Codes are used again, so a row is only written or deleted while it has the name that was read.
    QString nameNow = {};
    /// Given for a column with the code of a place that the clerk chooses: a query that finds the place by
    /// its code ?1. Somebody may have deleted it meanwhile.
    QString placeNow = {};

    bool hasList() const { return !codes.empty() || !list.definition.isEmpty(); }
};

enum class Look : char {
    Label,   ///< text beside a field
    Head,    ///< heading of a column or of matrix rows
    Field,   ///< can be typed in, where its column and row allow it
    Display, ///< a value that is only shown
    Total,   ///< a sum
    Title,
    Picture ///< value or text names a picture of the program
};

enum class Align : char {
    Auto,
    Left,
    Centre,
    Right
}; ///< Auto: numbers right, headings centre, the rest left

constexpr int byPlace = -1;

/// One place in a line: a text, a column or a computed value.
struct Cell {
    QString name = {}; ///< by which scripts change its text and look; a column's cell has the column's name
    QString text = {};
    QString column = {};
    std::function<Value(const RowRef&)> value = {};
    Look look = Look::Label;
    int span = 1;  ///< tracks across
    int chars = 0; ///< width in characters; 0: as its column or text needs. A computed value can need more.
    int lines = 1; ///< height in lines of text
    bool wrap = false;
    Align align = Align::Auto;
    QString mask = {};
    int tab = byPlace; ///< order of the Tab key; 0: never typed in
    int part = 0;      ///< Tab goes through all rows of a part before the next part's fields
    bool hidden = false;
    QString font = {}; ///< face; empty: the window's own
    double points = 0;
    bool bold = false;
    std::function<QColor(const RowRef&)> background = {}, colour = {}; ///< an invalid colour: as usual
    std::function<bool(const RowRef&)> visible = {}, editable = {};
};

using Line = std::vector<Cell>;

/// Lines that share column tracks. Blocks of a band stand one under the other, each with its own tracks;
/// headings (Look::Head) next to the rows and sums (Look::Total) stand in those of the rows. A text alone in
/// its line goes across. A blank heading joins the one over or under it.
struct Block {
    std::vector<Line> lines = {};
    bool frame = true; ///< lines around the cells
    /// Tracks of one width: cells of different lines stand under each other by their spans.
    bool even = false;
};
using Band = std::vector<Block>;

/// Rows with equal values in these columns stand together, under a heading and over a sum of their own.
struct Group {
    QStringList columns;
    Band header = {}, footer = {};
    bool newPage = false;
};

struct SortKey {
    QString column;
    bool descending = false;
};

/// Printer: the paper chosen there. The others are A4 sheets with margins of their own, in every office.
enum class Paper : char { Printer, Portrait, Landscape };

struct Definition {
    QString title = {};         ///< names the print job and the sort and filter dialogs
    QString query = {};         ///< with its arguments as :name
    QStringList arguments = {}; ///< in the order in which retrieve() gets their values
    std::vector<Column> columns = {};

    QString table = {};    ///< written by update(); empty: nothing is
    QStringList keys = {}; ///< names of its key columns among `columns`

    Band header = {};  ///< stays on the screen, repeats on every page; a matrix has its headings here
    Band detail = {};  ///< once a row
    Band summary = {}; ///< after the last row; sums stay in view on the screen
    /// The foot of a page, across its width; paper and preview only. "{page}" and "{pages}" in its texts
    /// become numbers; date and time: a value with now().
    Band foot = {};
    std::vector<Group> groups = {};

    std::vector<SortKey> sort = {};
    std::function<bool(const RowRef&)> filter = {};
    int frozen = 0;          ///< tracks on the left that stay while the rest scrolls
    bool arrowsMove = false; ///< Left and Right go to the next field, as for counts, not through a text
    /// The clerk looks for a row here, and chooses a cell himself. Only the blank line at the end has its
    /// own.
    bool picksRows = false;
    bool pagePerRow = false; ///< a record form: every row begins a page; without rows there is none
    Paper paper = Paper::Printer;

    /// A page for paper is made of parts, printed one under the other. They are retrieved with the page's own
    /// arguments. Its own header, row and foot stand on every sheet, and it is always shown as it prints.
    /// Parts that have parts are whole pages: each with its own paper and page numbers.
    std::vector<Definition> parts = {};
    double box = 0;     ///< of a page: least height of its fields, in millimetres, to write in by hand
    bool dense = false; ///< of a page: lines stand as close as they can be read
    bool fills = false; ///< of a part: empty lines follow its rows to the end of the sheet
    /// Where this is true of all rows, their fields and sums stay empty on paper, whatever is stored.
    std::function<bool(const RowRef&)> blank = {};

    int columnIndex(const QString& name) const; ///< in any letter case; -1 when there is none
    QString storedName(const Column& column) const;
};

/// The cells of a band, line after line, or of all bands.
std::vector<Cell*> allCells(Band& band);
std::vector<const Cell*> allCells(const Band& band);
std::vector<Cell*> allCells(Definition& definition);

/// Fills in what a definition may leave open: places in the tab order, the type of code values.
void complete(Definition& definition);
