/*
 * Writes a table of cells to disk, as separated text or as an xlsx workbook. Both ways end in
 * replaceFile, which takes the complete bytes and whose returned text becomes the result. The
 * workbook takes a detour: libxlsxwriter builds it in a temporary folder, and it is read back from
 * there once closed. Cells have to be written before close(), which ends the book.
 */
#include "platform/data/export.h"

#include "platform/system/folders.h"

#include <locale.h>
#include <QFile>
#include <QHash>
#include <QTemporaryDir>
#include <xlsxwriter.h>

namespace {

/// Tab-separated fields can't hold tabs and line ends; others are quoted where they need it.
QString field(QString text, QChar separator) {
    if (separator == u'\t') return text.replace(u'\t', u' ').replace(u'\n', u' ').replace(u'\r', u' ');
    if (!text.contains(separator) && !text.contains(u'"') && !text.contains(u'\n') && !text.contains(u'\r'))
        return text;
    // With a comma as separator, the text 5" pipe, long becomes "5"" pipe, long".
    return u'"' + text.replace(u'"', QStringLiteral("\"\"")) + u'"';
}

/// The name of a sheet as spreadsheet programs take it: up to 31 characters, without some signs.
QByteArray sheetName(QString name) {
    // "A/B: 2" ends up as "A B 2", since simplified() merges the spaces left by the signs. A name
    // made of such signs alone becomes empty, and the sheet then gets the library's own name.
    for (const QChar sign : QStringLiteral("[]:*?/\\'")) name.replace(sign, u' ');
    return name.simplified().left(31).toUtf8();
}

/// While it lives, this thread writes numbers with a point, as the format wants them in every language.
class DecimalPoint {
public:
    ~DecimalPoint() {
        // The earlier locale comes back first, because a locale that a thread still uses must not
        // be freed.
        uselocale(m_before);
        freelocale(m_plain);
    }

private:
    locale_t m_plain = newlocale(LC_ALL_MASK, "C", nullptr), m_before = uselocale(m_plain);
};

class Spreadsheet {
public:
    Spreadsheet(const QString& file, const QByteArray& name)
        : m_book(workbook_new(QFile::encodeName(file).constData())),
          m_sheet(workbook_add_worksheet(m_book, name.isEmpty() ? nullptr : name.constData())) {}

    void write(const ExportTable& table) {
        QList<int> widths;
        for (int row = 0; row < table.rows.size(); row++) {
            const auto& cells = table.rows[row];
            widths.resize(std::max(widths.size(), cells.size()));
            for (int column = 0; column < cells.size(); column++) {
                write(row, column, cells[column], table.headings && row == 0);
                // The lower bound is the width so far, so a column never shrinks: 10 characters
                // give 12, a later text of 3 keeps 12, and one of 80 stops at 50.
                widths[column] = std::clamp(int(cells[column].text.size()) + 2, widths[column], 50);
            }
        }
        for (int column = 0; column < widths.size(); column++)
            worksheet_set_column(m_sheet, column, column, widths[column], nullptr);
        if (table.headings) worksheet_freeze_panes(m_sheet, 1, 0);
    }

    // Writes the file and frees the book with its sheet and formats, so nothing may use them
    // afterwards.
    bool close() { return workbook_close(m_book) == LXW_NO_ERROR; }

private:
    void write(int row, int column, const ExportCell& cell, bool heading) {
        // A number wins over the text, which then counts for the column's width only.
        if (cell.number)
            worksheet_write_number(m_sheet, row, column, *cell.number, format(cell.mask, false));
        else if (!cell.text.isEmpty())
            worksheet_write_string(m_sheet, row, column, cell.text.toUtf8().constData(), format({}, heading));
    }

    lxw_format* format(const QString& mask, bool heading) {
        if (mask.isEmpty() && !heading) return nullptr;
        // A new key gets a null entry, which the reference fills below. Cells with the same mask
        // share one format.
        lxw_format*& format = m_formats[heading ? QStringLiteral("heading") : mask];
        if (format) return format;
        format = workbook_add_format(m_book);
        if (heading) {
            format_set_bold(format);
            format_set_text_wrap(format);
        } else {
            format_set_num_format(format, mask.toUtf8().constData());
        }
        return format;
    }

    // Stands before the book so that it is in force for the book's whole life: the library turns
    // numbers into text as late as close().
    const DecimalPoint m_point;
    lxw_workbook* m_book;
    lxw_worksheet* m_sheet;
    QHash<QString, lxw_format*> m_formats;
};

} // namespace

QString saveText(const ExportTable& table, const QString& file, QChar separator) {
    QString text;
    for (const auto& row : table.rows) {
        for (qsizetype i = 0; i < row.size(); i++) {
            if (i) text += separator;
            text += field(row[i].text, separator);
        }
        text += QStringLiteral("\r\n");
    }
    // Spreadsheet programs know the letters of a CSV file by this mark only.
    return replaceFile(file, (separator == u',' ? "\xef\xbb\xbf" : "") + text.toUtf8());
}

QString saveSpreadsheet(const ExportTable& table, const QString& file) {
    const QTemporaryDir folder;
    const QString made = folder.filePath("rows.xlsx");
    Spreadsheet sheet(made, sheetName(table.name));
    sheet.write(table);
    QFile content(made);
    // The file is complete only after close(), so the order of the two conditions matters.
    if (sheet.close() && content.open(QIODevice::ReadOnly)) return replaceFile(file, content.readAll());
    return "The disk for temporary files has no room for the spreadsheet.";
}
