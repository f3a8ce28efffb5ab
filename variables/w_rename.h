#pragma once

#include "variables/labelwindow.h"

/// The label window of the older DCF format: seven groups, and no labels in the regional language.
class w_rename : public LabelWindow {
    Q_OBJECT
public:
    w_rename();

private slots:
    void open();
    void ue_postopen();

private:
    QWidget* groupBox();
    void groupChosen(RadioButton* button);

    QList<std::pair<RadioButton*, const char*>> m_groups; ///< with the prefix of their variables
    RadioButton* m_shown = nullptr;
};
