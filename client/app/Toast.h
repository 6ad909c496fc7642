#pragma once
#include "client/data/GameText.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"

namespace Zav {

/// A short, self-dismissing message at the top of the screen.
class Toast : public Component {
  public:
    /// Replaces any toast that is still showing.
    static void Show(GameText text);

    void Awake() override;

    FIELDS(_text, own(_canvasGroup))

  private:
    Ptr<Label> _text;
    Ptr<CanvasGroup> _canvasGroup;
    Sequence _motion;
};

} // namespace Zav
