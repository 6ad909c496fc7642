#pragma once
#include "client/Namespace.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The bus that carries the pin to the other end of a warp.
class SugorokuWarpBus : public Component {
  public:
    Task<> InitializeAsync(int cardId);
    /// Completes when the bus is gone. Input is possible meanwhile, so that the player can skip it.
    Task<> PlayWarpEffectAsync();
    /// The timeline calls it.
    void SetGoodFace();
    const Event<>& OnClick() const { return _skipButton->OnClick(); }

    void Awake() override;

    FIELDS(_busFrontImage, _busSideImage, _characterImage, _warpTimeline, _skipButton)

  private:
    static constexpr double WarpSkipTime = 5.95; ///< where the bus leaves, in seconds

    void ShowPose(const std::shared_ptr<Texture>& pose);

    Ptr<RawImage> _busFrontImage, _busSideImage, _characterImage;
    std::shared_ptr<Texture> _normalPoseTexture, _goodPoseTexture;
    Ptr<TimelineDirector> _warpTimeline;
    Ptr<Button> _skipButton;
};

} // namespace Zav
