#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"
#include "windows/regionallanguage.h"

class DataView;
class QLayout;

/// Which groups of variables the office uses, and in which language and font it names things.
class w_options : public Window {
    Q_OBJECT
public:
    w_options();

private slots:
    void open();
    void ue_postopen();
    bool closequery();

private:
    QLayout* layLanguage();
    void listLanguages();
    void chooseLanguage();
    void showLanguage(const RegionalLanguage& language);
    bool save(); ///< false: the user knows why not

    DataView* dw_supvar;
    DropDownList* ddlb_fontlist;
    QList<RegionalLanguage> m_listed; ///< the languages behind the lines of ddlb_fontlist
    MaskedEdit* em_size;
    LineEdit *sle_lang, *sle_font;
    TextBox* mle_sample;
    bool m_cancelled = false;
};
