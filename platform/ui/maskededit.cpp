#include "platform/ui/controls.h"

#include <QRegularExpressionValidator>
#include <QWheelEvent>

MaskedEdit::MaskedEdit(QWidget* parent) : QAbstractSpinBox(parent) {
    lineEdit()->setAttribute(Qt::WA_TransparentForMouseEvents); // no caret in a figure
    setRange(0, 9999, 4);
}

void MaskedEdit::setRange(int lowest, int highest, int digits) {
    m_lowest = lowest;
    m_highest = highest;
    const QRegularExpression pattern(QString("\\d{0,%1}").arg(digits));
    lineEdit()->setValidator(new QRegularExpressionValidator(pattern, lineEdit()));
    setMinimumWidth(sizeHint().width() + digits * fontMetrics().horizontalAdvance('0'));
}

void MaskedEdit::setText(const QString& text) {
    lineEdit()->setText(text);
    m_known = text;
}

bool MaskedEdit::takeTyped() { return std::exchange(m_known, text()) != text(); }

void MaskedEdit::stepBy(int steps) {
    const int wanted = text().isEmpty() ? m_lowest : text().toInt() + steps;
    lineEdit()->setText(QString::number(qBound(m_lowest, wanted, m_highest)));
    lineEdit()->selectAll();
}

// A full field takes no more digits. So whoever comes to it or clicks into it types a new number.

void MaskedEdit::focusInEvent(QFocusEvent* event) {
    QAbstractSpinBox::focusInEvent(event);
    selectAll();
}

void MaskedEdit::mousePressEvent(QMouseEvent* event) {
    QAbstractSpinBox::mousePressEvent(event);
    selectAll();
}

void MaskedEdit::wheelEvent(QWheelEvent* event) { event->ignore(); } // scrolling past must change nothing
