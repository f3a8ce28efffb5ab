#pragma once

#include "platform/ui/controls.h"

/// A text with a long run of blanks in it: what stands before goes to the left end, the rest to the right
/// end. Colons of captions stand one under the other that way.
class SpreadLabel : public Label {
    Q_OBJECT
public:
    using Label::Label;

protected:
    void paintEvent(QPaintEvent* event) override;
};
