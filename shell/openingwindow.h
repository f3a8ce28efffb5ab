#pragma once

#include "platform/ui/window.h"

class QHBoxLayout;
class QVBoxLayout;

/// What splash and login share: white, without a title bar, of one size, so that the login covers the splash.
/// Banner at the top, the maker's picture and lines on the left.
class OpeningWindow : public Window {
    Q_OBJECT
protected:
    OpeningWindow();

    QVBoxLayout* m_content; ///< beside the picture
    QHBoxLayout* m_buttons; ///< at the foot, from the right
};
