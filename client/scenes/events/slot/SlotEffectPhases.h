#pragma once
#include "client/scenes/events/slot/SlotRewardData.h"
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationFlavorText.h"
#include "engine/animation/Animation.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/ui/RawImage.h"

// The short shows between the stops of the reels. Each belongs to a flag of `SlotEffectPhase`.

namespace Zav {

class SlotEffectPhaseBase : public Component {
  public:
    /// Whether the prize has what this phase shows. Other prizes skip it.
    virtual bool CanShow(const SlotRewardData& data) const { return data.Card != nullptr; }
    /// Completes when the show has ended. What it leaves on the screen stays until the object is switched off.
    virtual Task<> PlayAsync(std::shared_ptr<SlotRewardData> data) = 0;
};

/// The character of the prize takes the stage.
class SlotEffectPhaseSD : public SlotEffectPhaseBase {
  public:
    Task<> PlayAsync(std::shared_ptr<SlotRewardData> data) override;

    FIELDS(own(_animation), _sdCharaImage)

  private:
    Ptr<Animation> _animation;
    Ptr<RawImage> _sdCharaImage;
};

/// Two reels show the same symbol.
class SlotEffectPhaseReach : public SlotEffectPhaseBase {
  public:
    Task<> PlayAsync(std::shared_ptr<SlotRewardData> data) override;

    FIELDS(own(_animation))

  private:
    Ptr<Animation> _animation;
};

class SlotEffectPhaseStamp : public SlotEffectPhaseBase {
  public:
    bool CanShow(const SlotRewardData& data) const override { return data.Stamp != nullptr; }
    Task<> PlayAsync(std::shared_ptr<SlotRewardData> data) override;

    FIELDS(own(_animation), _image)

  private:
    Ptr<Animation> _animation;
    Ptr<RawImage> _image;
};

/// The logo of the character's band.
class SlotEffectPhaseUnitLogo : public SlotEffectPhaseBase {
  public:
    Task<> PlayAsync(std::shared_ptr<SlotRewardData> data) override;

    FIELDS(_playables)

  private:
    std::vector<Ptr<TimelineDirector>> _playables; ///< by the unit's image index
};

/// What the character says on the card.
class SlotEffectPhaseFlavorText : public SlotEffectPhaseBase {
  public:
    Task<> PlayAsync(std::shared_ptr<SlotRewardData> data) override;

    FIELDS(_playables, _flavors)

  private:
    // By the unit's image index:
    std::vector<Ptr<TimelineDirector>> _playables;
    std::vector<Ptr<GachaAnimationFlavorText>> _flavors;

    std::optional<CuePlayer> _voicePlayer;
};

/// The picture breaks, and the music falls silent for a moment.
class SlotEffectPhaseShutdown : public SlotEffectPhaseBase {
  public:
    static constexpr float MusicVolume = 0.7f; ///< of the slot machine's screen

    bool CanShow(const SlotRewardData&) const override { return true; }
    Task<> PlayAsync(std::shared_ptr<SlotRewardData> data) override;

    // Called by the clip.
    void PlaySE();
    void DisableDistortion();

    FIELDS(own(_animation), _distortionEffect, link(_effectApplyer))

  private:
    Ptr<Animation> _animation;
    Ptr<BlockDistortionPostEffect> _distortionEffect;
    Ptr<GachaAnimationPostEffectApplier> _effectApplyer; ///< of the camera that sees the machine
};

/// Reveals the card, and with it the result of the spin.
class SlotEffectPhaseCard : public SlotEffectPhaseBase {
  public:
    Task<> PlayAsync(std::shared_ptr<SlotRewardData> data) override;

    FIELDS(own(_playable), _reelImages, _cardImages)

  private:
    Ptr<TimelineDirector> _playable;
    std::vector<Ptr<RawImage>> _reelImages, _cardImages;
};

} // namespace Zav
