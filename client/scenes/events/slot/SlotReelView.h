#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "client/scenes/events/slot/SlotRewardData.h"
#include "engine/core/Disposable.h"
#include "engine/sound/Playback.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class SlotEffectPhaseBase;

/// The three reels, and the show of a spin whose result the server has drawn: the reels stop one after the other, with
/// effects between them, and a celebration follows.
///
/// The show always ends, whatever fails, with all reels standing.
class SlotReelView : public Component {
  public:
    /// Leaves out the effects and plays everything else faster.
    bool IsShortEffects = false;

    /// Completes when the reels show their symbols. All that the effects need is loaded afterwards.
    Task<> InitializeAsync();
    /// Completes when the show has ended.
    Task<> PlayAsync(SlotRewardMaster::Row master, SlotEffectMaster::Row effect);

    void Update() override;

    FIELDS(_images, _reelAnimations, _leverAnimation, _lampsAnimation, _thudAnimation, _goodAnimation,
           _resultAnimations, _resultCharaImage, _phaseEffects1, _phaseEffects2, _resultAnimationSpeed,
           _shortSlotAnimationIntervalTime, _shortSlotStopWaitTime)

  private:
    using Data = std::shared_ptr<SlotRewardData>;
    using Phases = std::vector<Ptr<SlotEffectPhaseBase>>;

    static constexpr int SlotStopWaitTime = 1000, SlotAnimationIntervalTime = 500; ///< milliseconds
    static constexpr int BadEffectId = SlotOutcome::Loss, GoodEffectId = SlotOutcome::Jackpot;
    static constexpr size_t ReelCount = 3;

    Task<> LoadRestAsync();
    /// Chooses the symbols on which the reels stop, and returns the prize that the effects are about: for a loss one
    /// that the player has just missed. It may be null.
    Data PrepareTargetTextures(const SlotRewardMaster& master, bool hasEffect);
    static void Show(RawImage& image, const std::shared_ptr<Texture>& symbol);

    /// Stops everything that turns when the result ends.
    Disposable StartReels();
    Task<> StopReelAsync(bool withSE);
    void HaltReel(size_t index);
    Task<> PlayPhasesAsync(Phases phases, SlotEffectMaster::Row effect, Data data);
    Task<> ShowResultAsync(int effectId, Data data);
    static void Hide(const Phases& phases);

    std::vector<Ptr<RawImage>> _images;
    std::vector<Ptr<AnimationSequencer>> _reelAnimations; ///< each turns, and stops
    Ptr<Animation> _leverAnimation;
    Ptr<AnimationSequencer> _lampsAnimation; ///< run, and rest
    Ptr<Animation> _thudAnimation;           ///< of the whole machine, when a reel stops
    Ptr<Animation> _goodAnimation;
    std::vector<Ptr<Animation>> _resultAnimations; ///< by result; the first is never played
    Ptr<RawImage> _resultCharaImage;
    Phases _phaseEffects1, _phaseEffects2; ///< together in the order of `SlotEffectPhase`
    float _resultAnimationSpeed = 2.5f;
    int _shortSlotAnimationIntervalTime = 200, _shortSlotStopWaitTime = 500;

    std::map<int, Data> _dic;                        ///< all prizes but the losses, by row
    std::vector<std::shared_ptr<Texture>> _textures; ///< their symbols, each once
    std::array<std::shared_ptr<Texture>, ReelCount> _targetTextures;
    size_t _stopIndex = ReelCount; ///< the first reel that turns
    int _phase = 0;                ///< the flag of the next phase
    Playback _noise;
};

} // namespace Zav
