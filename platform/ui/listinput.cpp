#include "platform/ui/listinput.h"

#include "platform/system/text.h"
#include "platform/ui/keykinds.h"
#include "platform/ui/listplace.h"

#include <QAbstractItemView>
#include <QKeyEvent>
#include <QScrollBar>
#include <QStyledItemDelegate>

namespace {

constexpr int alsoRole = Qt::UserRole + 1;

/// An entry as the open list shows it. It may have a second text there, which the closed list doesn't show.
QString wholeText(const QModelIndex& entry) {
    const QString also = entry.data(alsoRole).toString();
    return entry.data().toString() + (also.isEmpty() ? also : QStringLiteral("   ") + also);
}

/// Draws the entries of the open list.
class EntryDelegate : public QStyledItemDelegate {
public:
    using QStyledItemDelegate::QStyledItemDelegate;

protected:
    void initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const override {
        QStyledItemDelegate::initStyleOption(option, index);
        option->text = wholeText(index);
    }
};

} // namespace

ListInput::ListInput(QWidget* parent) : QComboBox(parent), m_open(this, [this](int entry) { mark(entry); }) {
    setFrame(false);
    QPalette white = palette(); // like the other cells that can be typed in
    white.setColor(QPalette::Button, white.color(QPalette::Base));
    setPalette(white);
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    setMaxVisibleItems(20);
    setItemDelegate(new EntryDelegate(this));
    connect(this, &QComboBox::activated, this, [this] { picked(); });
}

void ListInput::choose() { hidePopup(); }

/// A search ends with the list, whatever closes it.
void ListInput::hidePopup() {
    m_typed.clear();
    m_wasOpened = false;
    QComboBox::hidePopup();
}

void ListInput::show(const CellContent& content) {
    choose();
    clear();
    m_unoffered.clear();
    for (const Code& code : content.choices) {
        if (!code.offered) {
            m_unoffered.insert(code.value.text(), code.text);
            continue;
        }
        addItem(code.text, code.value.text());
        if (!code.also.isEmpty()) setItemData(count() - 1, code.also, alsoRole);
    }
    m_entries = count();
    setText(content.value.text());
}

void ListInput::setText(const QString& text) {
    int index = text.isEmpty() ? -1 : findData(text);
    if (index < 0 && !text.isEmpty()) {
        while (count() > m_entries) removeItem(m_entries);
        addItem(m_unoffered.value(text, text), text);
        index = m_entries;
    }
    setCurrentIndex(index);
}

/// The entries that typed text may mean: the one with this stored number or this whole name, else all that
/// begin so.
std::vector<int> ListInput::meant(const QString& typed) const {
    if (typed.isEmpty()) return {};
    if (const int stored = findData(typed); stored >= 0 && stored < m_entries) return {stored};
    std::vector<int> all, named;
    for (int entry = 0; entry < m_entries; entry++) {
        const QString text = wholeText(model()->index(entry, 0));
        if (beginsWith(text, typed)) all.push_back(entry);
        if (nameIn(text).compare(typed, Qt::CaseInsensitive) == 0) named.push_back(entry);
    }
    return named.size() == 1 ? named : all;
}

/// Marks the first entry that is meant. What the list lacks stays as typed: 12 never becomes 2, and "Upper"
/// behind a mistyped "P" no entry with P. An open list stays only to choose between several entries: the next
/// click is often for what it covers.
void ListInput::search(const QString& typed) {
    const QString before = text();
    if (m_typed.isEmpty()) m_before = before;
    m_typed = withPlainDigits(typed);
    const auto entries = meant(m_typed);
    m_wasOpened |= m_open.isOpen();
    if (entries.size() < 2) QComboBox::hidePopup(); // the search goes on: 1 may become 10
    if (entries.empty())
        setText(m_typed);
    else
        setCurrentIndex(entries.front());
    if (text() != before) this->typed();
}

void ListInput::click(const QMouseEvent& press, bool) {
    QMouseEvent here(press.type(), mapFromGlobal(press.globalPosition()), press.globalPosition(),
                     press.button(), press.buttons(), press.modifiers());
    mousePressEvent(&here);
}

/// Up and Down stay in an open list, Left and Right always lead to the next cell. Enter only confirms what
/// was typed into an opened list, also when that has closed it.
bool ListInput::keeps(const QKeyEvent& event) const {
    if (isEnter(event.key()) && m_wasOpened) return true;
    return event.key() != Qt::Key_Left && event.key() != Qt::Key_Right && m_open.keeps(event);
}

void ListInput::inputMethodEvent(QInputMethodEvent* event) {
    if (!event->commitString().isEmpty()) search(m_typed + event->commitString());
}

void ListInput::keyPressEvent(QKeyEvent* event) {
    if (m_open.takeKey(*event)) return;
    if (isEnter(event->key()) && m_wasOpened) {
        hidePopup();
        emit activated(currentIndex());
        return event->accept();
    }
    const bool opens = event->key() == Qt::Key_F4 || (event->key() == Qt::Key_Space && m_typed.isEmpty()) ||
                       (event->key() == Qt::Key_Down && event->modifiers() & Qt::AltModifier);
    if (opens) return showPopup();
    if (event->key() == Qt::Key_Delete) return search({});
    if (event->key() == Qt::Key_Backspace) {
        if (m_typed.size() == 1) return takeBack();
        m_typed.chop(1);
        return search(m_typed);
    }
    if (!typesText(*event)) return event->ignore();
    search(m_typed + event->text());
}

/// Backspace over the last typed letter marks again what was there before the first.
void ListInput::takeBack() {
    m_typed.clear();
    setText(m_before);
    typed();
}

void ListInput::showPopup() {
    m_typed.clear();
    // The cell may be narrower than its texts; the open list shows them whole.
    view()->setMinimumWidth(view()->sizeHintForColumn(0) + view()->verticalScrollBar()->sizeHint().width());
    m_open.show();
}

/// What keys have marked in the open list counts as typed: it is stored when the clerk goes on.
void ListInput::mark(int entry) {
    const QString before = text();
    m_typed.clear();
    setCurrentIndex(entry);
    if (text() != before) typed();
}
