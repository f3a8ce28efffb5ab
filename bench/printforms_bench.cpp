/*
 * Measures printing in English and then in Hindi: for each school it makes the rows, then reads
 * and prints every page of the run into one job. Making rows and reading are also timed
 * separately, inside the total, so the rest of the total is mainly printing.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "platform/data/printjob.h"
#include "print/formrun.h"

#include <QPdfWriter>
#include <QTemporaryFile>

// The whole form of 500 schools in one PDF.

int main(int argc, char** argv) {
    const District district(argc, argv, 20, 3);
    QStringList names;
    for (const PrintedPage& page : printedPages())
        if (page.item) names << page.name;
    for (const bool hindi : {false, true}) {
        FormRun run(names, pageStyle(gyear, hindi, 12));
        QTemporaryFile file;
        file.open();
        QPdfWriter device(&file);
        PrintJob job(device);
        int pages = 0;
        // The comma expression keeps the latest page number and returns true, so `pages` ends as
        // the last number reported.
        job.beforePage = [&](int page) { return pages = page, true; };
        double rows = 0, reading = 0;
        const double all = milliseconds([&] {
            for (int school = 0; school < 500; school++) {
                // Spreads the schools over four blocks of 125 villages: 0 gives block 1 and
                // village 001, 125 gives block 2 and village 001, 499 gives block 4 and village
                // 125.
                const QString code = blockCode(school / 125 + 1) +
                                     QString("%1").arg(school % 125 + 1, 3, 10, QChar('0')) + "01";
                rows += milliseconds([&] { run.makeRows(code); });
                for (const auto& page : run.pages()) {
                    reading += milliseconds([&] {
                        if (!run.read(page->store, code, "School"))
                            qFatal("%s", qPrintable(page->store.updateFault().text));
                    });
                    job.print(page->store);
                }
            }
            // Ending the job is part of the measured time.
            job.end();
        });
        std::printf("%s: %d pages, %.0f a second (aim 500), %lld MB; rows %.0f ms, reading %.0f ms of %.0f\n",
                    hindi ? "Hindi" : "English", pages, pages * 1000 / all, file.size() >> 20, rows, reading,
                    all);
    }
}
