#pragma once

#include "platform/data/datastore.h"
#include "print/formpage.h"

/// The chosen pages of the form, made once and read again for every school. Those whose tables the office has
/// dropped are left out.
class FormRun {
public:
    FormRun(const QStringList& names, const PageStyle& style);

    /// Makes the rows that the pages need and the school lacks, in the year in use alone. Pages that are
    /// printed in one go make those of all sections. A row that can't be made is missing on its page;
    /// everything else is printed.
    void makeRows(const QString& school);
    /// Tells the user which rows couldn't be made; empty when all were.
    QString missingRows() const;
    /// Tells the user that pages of another year lack the figures which only the older form holds: they come
    /// when that year is chosen for use. Empty when there are none.
    QString olderFigures() const;
    /// Tells the user why all schools can be without any page; empty when they can't.
    QString whyNothing() const;

    struct Page {
        QString name; ///< of its data window
        DataStore store;
    };
    const std::vector<std::unique_ptr<Page>>& pages() const { return m_pages; }
    /// Reads a page, or all together, for a school. False: the store's fault says why.
    bool read(DataStore& pages, const QString& school, const QString& name) const;

    int sheets(const QString& school) const; ///< how many sheets all pages of a school take
    /// All pages as one definition, for the preview.
    Definition together() const;

private:
    void addSections(const PrintedPage& page);

    const PageStyle m_style;
    std::vector<std::unique_ptr<Page>> m_pages;
    QList<int> m_sections;    ///< the sections whose rows the pages need
    bool m_inOneGo = false;   ///< pages made of others are printed
    QStringList m_incomplete; ///< schools that lack rows
    QString m_reason;         ///< why the first of these schools lacks rows
};
