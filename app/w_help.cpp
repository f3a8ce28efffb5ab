/*
 * Shows the resource file help.html in a modeless window that is registered under the name w_help;
 * the size follows the font, 90 average characters by 40 lines, and is set before the window is
 * centred.
 */
#include "app/f_center_screen.h"
#include "platform/system/folders.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>
#include <QTextBrowser>

/// The help page.
class w_help : public Window {
public:
    w_help() : Window(Modeless) {
        setWindowTitle("Help");
        auto* page = add<QTextBrowser>("page");
        page->setSource(QUrl::fromLocalFile(resourceFile("help.html")));
        page->document()->setDocumentMargin(16);
        auto* layout = new QVBoxLayout(body());
        layout->setContentsMargins({});
        layout->addWidget(page);
        resize(90 * fontMetrics().averageCharWidth(), 40 * fontMetrics().lineSpacing());
        f_center_screen(*this);
    }
};

static const WindowEntry<w_help> w_help_entry("w_help");
