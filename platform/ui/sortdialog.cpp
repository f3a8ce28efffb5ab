/*
 * Asks for up to four sort keys, with a column list and a direction list on each line, and starts
 * from the order given. The answer is read from the lists once openWindow() has returned.
 */
#include "platform/ui/rowdialog.h"
#include "platform/ui/rowdialogs.h"
#include "platform/ui/windows.h"

#include <QGridLayout>

namespace {

constexpr int keyCount = 4;

class SortDialog : public RowDialog {
public:
    SortDialog(const DataStore& store, const std::vector<SortKey>& before) : RowDialog(store, "Sort rows") {
        for (int line = 1; line <= keyCount; line++) {
            // Keys after the fourth are dropped; lines without a key start from a default one.
            const SortKey key = size_t(line) <= before.size() ? before[line - 1] : SortKey();
            addColumns(line, line == 1 ? "Sort by" : "then by", key.column);
            auto* order = add<DropDownList>("");
            order->setObjectName(QStringLiteral("order%1").arg(line));
            order->addItem("Ascending");
            order->addItem("Descending");
            order->selectItem(key.descending ? 2 : 1);
            m_lines->addWidget(order, line, 2);
            m_orders.push_back(order);
        }
        addButtons();
    }

    std::vector<SortKey> order() const {
        std::vector<SortKey> keys;
        for (int line = 1; line <= keyCount; line++)
            if (const QString name = column(line); !name.isEmpty())
                keys.push_back({name, m_orders[line - 1]->selectedIndex() == 2});
        return keys;
    }

private:
    std::vector<DropDownList*> m_orders;
};

} // namespace

std::optional<std::vector<SortKey>> askSortOrder(const DataStore& store, const std::vector<SortKey>& before) {
    auto* dialog = new SortDialog(store, before);
    openWindow(dialog);
    // No value means the dialog wasn't accepted, whereas an accepted one without columns gives an
    // empty list.
    if (!dialog->isAccepted()) return {};
    return dialog->order();
}
