#pragma once
#include "client/scenes/gacha/performance/stages/SpeakingStage.h"
#include "engine/ui/LensFlare.h"

namespace Zav {

class GachaAnimationFlavorFadeOut;
class GachaAnimationFlavorText;
class GachaAnimationModel;
class UnitLogoDistortionPostEffect;

/// Shows a unit's logo before a card of one of its members, then the card's message with its voice.
class GachaAnimationUnitFlavorAnimation : public SpeakingStage,
                                          public IGachaCommonAnimation,
                                          public IGachaFlavorView,
                                          public IHasPostEffect {
  public:
    /// What the timeline does for a rarity.
    struct TimelineConfig {
        bool IgnorePlayFlavor() const { return _ignorePlayFlavor; }
        const std::vector<std::string>& MuteTrackNames() const { return _muteTrackNames; }

        bool _ignorePlayFlavor = false; ///< no message: the timeline ends the stage with its signal
        std::vector<std::string> _muteTrackNames;

        FIELDS(_ignorePlayFlavor, _muteTrackNames)
    };

    /// The index of a unit's pictures: a navigation card shows the unit that it belongs to, any other the character's
    /// present one.
    static int ImageIndexOf(const GachaAnimationModel& model);

    /// Prepares the next play.
    void SetData(std::shared_ptr<GachaAnimationModel> model);
    /// Completes when the stage is over and hidden again. A cancelled token skips it.
    Task<> PlayAsync(CancellationToken token = {}) override;
    void SetFlavorText(std::string flavorText) override;
    Ptr<GachaAnimationPostEffect> PostEffect() const override;

    void MuteTracks(int rarityId);
    void ResetMutedTracks() { _playableDirector->UnmuteAll(); }

    /// The sounds that the stage started for the current card.
    const std::shared_ptr<std::vector<Playback>>& SePlaybacks() const { return _sePlaybacks; }

    /// The message with its voice, and the fade-out.
    Task<> PlayVoiceAsync();

    // For the timeline.

    void PlayVoiceForSignal();
    void PlayNavigationNoiseForSignal();
    void FinishAnimationForSignal();

    FIELDS(own(_playableDirector), _flavor, _nvObject, _fadeOut, _timelineConfigs, _postEffect, _navigationFlare)

  private:
    const TimelineConfig& ConfigOf(int rarityId) const;

    Ptr<TimelineDirector> _playableDirector;
    Ptr<GachaAnimationFlavorText> _flavor;
    Ptr<GameObject> _nvObject; ///< hidden when a play starts
    Ptr<GachaAnimationFlavorFadeOut> _fadeOut;
    std::vector<TimelineConfig> _timelineConfigs; ///< by rarity id
    Ptr<UnitLogoDistortionPostEffect> _postEffect;
    Ptr<LensFlareController> _navigationFlare;

    std::shared_ptr<std::vector<Playback>> _sePlaybacks = std::make_shared<std::vector<Playback>>();
    OutgameSE _cue = OutgameSE::GachaLogoCommon;
    std::shared_ptr<GachaAnimationModel> _model;
    bool _ignorePlayFlavor = false;
    CancellationToken _token;
};

} // namespace Zav
