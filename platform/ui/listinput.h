#pragma once

#include "platform/ui/cellinputs.h"
#include "platform/ui/openlist.h"

#include <QComboBox>
#include <QHash>

/// A list from which the clerk chooses with the mouse, by typing the beginning of a text or by the number
/// that is stored. What the list lacks stays as typed, and is refused like a text that is too long.
class ListInput : public QComboBox, public CellInput {
public:
    explicit ListInput(QWidget* parent);
    QWidget* widget() override { return this; }
    void show(const CellContent& content) override;
    QString text() const override { return currentData().toString(); }
    void setText(const QString& text) override;
    void choose() override;
    bool isChosen() const override { return m_typed.isEmpty() && !m_open.isOpen(); }
    bool keeps(const QKeyEvent& key) const override;
    void click(const QMouseEvent& press, bool again) override;

protected:
    void inputMethodEvent(QInputMethodEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void showPopup() override;
    void hidePopup() override;

private:
    std::vector<int> meant(const QString& typed) const;
    void search(const QString& typed);
    void takeBack();
    void mark(int entry);

    OpenList m_open;
    QString m_typed;          ///< letters and digits since the cell was entered or an entry marked
    QString m_before;         ///< the answer before these
    bool m_wasOpened = false; ///< these were typed into an open list
    int m_entries = 0;
    QHash<QString, QString> m_unoffered; ///< texts of the codes that can only be typed
};
