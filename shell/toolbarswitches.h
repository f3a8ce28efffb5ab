#pragma once

#include <QObject>

/// Whether toolbar buttons show their texts and tips, in every frame of the program, open or to come.
class ToolbarSwitches : public QObject {
    Q_OBJECT
public:
    static ToolbarSwitches& instance();

    bool texts() const { return m_texts; }
    bool tips() const { return m_tips; }
    void setTexts(bool shown);
    void setTips(bool shown) { m_tips = shown; }

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    ToolbarSwitches();

    bool m_texts = false, m_tips = true;
};
