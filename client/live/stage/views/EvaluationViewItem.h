#pragma once
#include "client/ui/controls/NumberTextureView.h"

namespace Zav {

/// A judgement that is shown for a moment. The animation starts when the object is activated.
class EvaluationViewItem : public Component {
  public:
    /// Each sprite may be null. A combo of 0 is not shown.
    void Show(std::shared_ptr<Sprite> evaluationSprite, std::shared_ptr<Sprite> timingSprite, int combo,
              bool isDecorated);

    FIELDS(_evaluationRenderer, _fastSlotRenderer, optional(_combo), optional(_decoratedCombo))

  private:
    Ptr<Image> _evaluationRenderer, _fastSlotRenderer;
    Ptr<NumberTextureView> _combo, _decoratedCombo;
};

} // namespace Zav
