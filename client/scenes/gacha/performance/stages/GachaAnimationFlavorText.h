#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "client/scenes/gacha/performance/typography/KineticTypoAnimationBase.h"

namespace Zav {

/// Shows the message of a drawn card, letter by letter.
class GachaAnimationFlavorText : public Component, public IGachaFlavorView, public IGachaCommonAnimation {
  public:
    static constexpr float TotalDuration = 3; ///< seconds

    void SetFlavorText(std::string text) override { _flavor->SetText(std::move(text)); }
    /// Ends early, without an exception, when the token is cancelled or the component is disabled.
    Task<> PlayAsync(CancellationToken token = {}) override;

    void OnDisable() override;

    FIELDS(_flavor, _textAnimation)

  private:
    Ptr<Label> _flavor;
    Ptr<KineticTypo::KineticTypoAnimationBase> _textAnimation;
};

} // namespace Zav
