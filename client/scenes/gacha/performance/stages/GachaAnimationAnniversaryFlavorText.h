#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "client/scenes/gacha/performance/typography/KineticTypoAnimationBase.h"

namespace Zav {

/// Shows the message of a drawn card on several texts, one after another.
class GachaAnimationAnniversaryFlavorText : public Component, public IGachaFlavorView, public IGachaCommonAnimation {
  public:
    struct FlavorText {
        static constexpr float TotalDuration = 3; ///< seconds

        void Init(std::string text) const;
        Task<> PlayAsync(float charDuration, CancellationToken token) const;
        void Disable() const;

        Ptr<Label> _flavor;
        Ptr<KineticTypo::KineticTypoAnimationBase> _textAnimation;
        float _delay = 0; ///< seconds

        FIELDS(_flavor, _textAnimation, _delay)
    };

    void SetFlavorText(std::string text) override;
    /// Completes when all texts have ended. A cancelled token ends it early, without an exception.
    Task<> PlayAsync(CancellationToken token = {}) override;

    void OnDisable() override;

    FIELDS(_flavors, _charDuration)

  private:
    std::vector<FlavorText> _flavors;
    float _charDuration = 0.5f; ///< seconds per character
};

} // namespace Zav
