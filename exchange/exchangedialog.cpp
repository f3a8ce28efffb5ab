/*
 * Builds the frame of a dialog and lets derived classes fill it. The constructor makes the
 * controls, then nests the layouts: the two boxes side by side, and below them a foot with m_foot
 * on the left and the buttons on the right. Derived constructors add their lines through addFile
 * and addPart and may put more into m_foot. setTabs works on the controls that exist by then, so
 * it has to be called last. Ok gets no action here; that is left to the derived class.
 */
#include "exchange/exchangedialog.h"

#include "windows/look.h"

#include <QBoxLayout>
#include <QGridLayout>

ExchangeDialog::ExchangeDialog(const QString& heading, const QString& filesTitle, const QString& partsTitle)
    : Window(ModalNoClose) {
    st_1a = dress(add<Label>("st_1a", heading), {.points = 20, .bold = true, .italic = true, .serif = true});
    st_1a->setAlignment(Qt::AlignCenter);
    st_2 = asBanner(add<Label>("st_2", contactText("system/name")), accent::yellow);
    st_2->setAlignment(Qt::AlignCenter);
    gb_ts = add<GroupBox>("gb_ts", filesTitle);
    gb_priv = add<GroupBox>("gb_priv", partsTitle);
    m_files = new QGridLayout(gb_ts);
    m_parts = new QGridLayout(gb_priv);
    for (QLayout* content : {m_files, m_parts}) content->setAlignment(Qt::AlignTop);
    cb_ok = add<Button>("cb_ok", "Ok");
    cb_cancel = add<Button>("cb_cancel", "E&xit");
    setDefaultButton(cb_ok);
    on(cb_cancel, "clicked", [this] { close(); });

    auto* boxes = new QHBoxLayout;
    boxes->addWidget(gb_ts, 1);
    boxes->addWidget(gb_priv);
    m_foot = new QHBoxLayout;
    m_foot->setSpacing(12);
    auto* foot = new QHBoxLayout;
    foot->addLayout(m_foot, 1);
    foot->addStretch();
    auto* buttons = new QVBoxLayout;
    buttons->addWidget(cb_ok);
    buttons->addWidget(cb_cancel);
    buttons->addStretch();
    foot->addLayout(buttons);

    auto* layout = new QVBoxLayout(body());
    layout->setSpacing(12);
    layout->addWidget(st_1a);
    layout->addWidget(st_2);
    layout->addLayout(boxes);
    layout->addLayout(foot);
}

LineEdit* ExchangeDialog::addFile(const char* label, const QString& caption, const char* edit,
                                  const QString& text, const char* browse) {
    auto* file = add<LineEdit>(edit, text);
    file->setMinimumWidth(50 * fontMetrics().averageCharWidth());
    // A file takes two rows, the label above the edit. The row count is read before either is
    // added: if it is 3, the label goes to row 3, the edit to row 4, and the next file starts at
    // row 5.
    const int row = m_files->rowCount();
    auto* name = add<Label>(label, caption);
    // With a buddy, the letter after "&" in the caption moves the focus to the edit.
    name->setBuddy(file);
    m_files->addWidget(name, row, 0);
    m_files->addWidget(file, row + 1, 0);
    if (browse) m_files->addWidget(add<Button>(browse, "Browse"), row + 1, 1);
    return file;
}

CheckBox* ExchangeDialog::addPart(const char* name, const QString& caption) {
    // Counted before the new box is made, so that it doesn't count itself. The counts 0, 1 and 2
    // give row 10 left, row 10 right and row 11 left. A check box put into gb_priv in another way
    // shifts the later ones.
    const int count = int(gb_priv->findChildren<CheckBox*>().size());
    auto* part = add<CheckBox>(name, caption);
    m_parts->addWidget(part, 10 + count / 2, count % 2); // the rows above are for other controls
    return part;
}

void ExchangeDialog::setTabs(const QStringList& names) {
    // Controls that aren't named still take the focus by a click. Names are compared with
    // objectName, so their case matters.
    for (QWidget* control : body()->findChildren<QWidget*>())
        if (control->focusPolicy() & Qt::TabFocus && !names.contains(control->objectName()))
            control->setFocusPolicy(Qt::ClickFocus);
    // Links neighbours in pairs: three names give two links, a single name gives none.
    for (int i = 1; i < names.size(); ++i) setTabOrder(control(names[i - 1]), control(names[i]));
}
