#include "platform/ui/controls.h"
#include "platform/ui/isdrag.h"
#include "platform/ui/listplace.h"
#include "platform/ui/windowsystem.h"

#include <QKeyEvent>

ListBox::ListBox(QWidget* parent) : QListWidget(parent) {
    setUniformItemSizes(true); // else each added line costs more than the last
    setEditTriggers(NoEditTriggers);
}

void ListBox::setMultiSelect(bool multi) { setSelectionMode(multi ? MultiSelection : SingleSelection); }

int ListBox::addItem(const QString& text) {
    const int place =
        m_sorted ? sortedPlace(count(), text, [this](int i) { return item(i)->text(); }) : count();
    insertItem(place, text);
    return place + 1;
}

void ListBox::addLine(const QString& text) {
    addItem(text);
    if (count() > 200 && m_painted.isValid() && m_painted.elapsed() < 50) return; // not every line of a flood
    scrollToBottom();
    paintNow(viewport());
    m_painted.start();
}

void ListBox::deleteItem(int number) {
    const bool wasChosen = isSelected(number);
    delete takeItem(number - 1);
    // Qt would choose the deleted item's neighbour.
    if (wasChosen && selectionMode() == SingleSelection) selectItem(0);
}

QString ListBox::text(int number) const {
    const QListWidgetItem* there = item(number - 1);
    return there ? there->text() : QString("");
}

QString ListBox::selectedItem() const { return text(selectedIndex()); }

int ListBox::selectedIndex() const {
    const QModelIndexList chosen = selectedIndexes();
    return chosen.isEmpty() ? -1 : std::min_element(chosen.begin(), chosen.end())->row() + 1;
}

void ListBox::selectItem(int number) {
    clearSelection();
    setCurrentItem(item(number - 1), QItemSelectionModel::ClearAndSelect);
}

bool ListBox::isSelected(int number) const {
    const QListWidgetItem* there = item(number - 1);
    return there && there->isSelected();
}

void ListBox::setSelected(int number, bool selected) {
    if (QListWidgetItem* there = item(number - 1)) there->setSelected(selected);
}

int ListBox::findItem(const QString& beginning, int after) const {
    return findBeginning(count(), beginning, after, [this](int i) { return item(i)->text(); });
}

void ListBox::mousePressEvent(QMouseEvent* event) {
    m_doubleClick = false;
    QListWidget::mousePressEvent(event);
}

void ListBox::mouseMoveEvent(QMouseEvent* event) {
    if (isDrag(*event)) QListWidget::mouseMoveEvent(event); // chooses all items on its way
}

void ListBox::mouseDoubleClickEvent(QMouseEvent* event) {
    QListWidget::mouseDoubleClickEvent(event);
    m_doubleClick = true;
}

/// Scripts run when the button is up again: a box opened in between would swallow its release.
void ListBox::mouseReleaseEvent(QMouseEvent* event) {
    QListWidget::mouseReleaseEvent(event);
    if (event->button() != Qt::LeftButton || !currentItem() || !indexAt(event->pos()).isValid()) return;
    if (std::exchange(m_doubleClick, false))
        emit doubleClickedByUser();
    else
        emit picked();
}

void ListBox::keyPressEvent(QKeyEvent* event) {
    // When the list gets the focus, Qt makes its first line the current one without showing it: Down would
    // pass over it.
    if (event->key() == Qt::Key_Down && selectedIndex() < 0 && currentRow() == 0) setCurrentItem(nullptr);
    const QList<QListWidgetItem*> before = selectedItems();
    QListWidget::keyPressEvent(event);
    if (selectedItems() != before) emit picked();
}
