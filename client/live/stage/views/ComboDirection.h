#pragma once
#include "client/ui/controls/NumberTextureView.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// Celebrates a combo: its number grows out of the combo display.
class ComboDirection : public Component {
  public:
    void Play(int combo) {
        _numberTextureView->SetValue(combo);
        _animation->Stop();
        _animation->Play();
    }

    FIELDS(_numberTextureView, _animation)

  private:
    Ptr<NumberTextureView> _numberTextureView;
    Ptr<Animation> _animation;
};

} // namespace Zav
