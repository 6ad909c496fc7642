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
    /// The settings of the timeline for a rarity.
    struct TimelineConfig {
        bool IgnorePlayFlavor() const { return _ignorePlayFlavor; }
        const std::vector<std::string>& MuteTrackNames() const { return _muteTrackNames; }

        bool _ignorePlayFlavor = false; ///< no message is shown, and a signal of the timeline ends the stage
        std::vector<std::string> _muteTrackNames;

        FIELDS(_ignorePlayFlavor, _muteTrackNames)
    };

    /// The index of a unit's images: that of the card's unit for a navigation card, otherwise that of the character's
    /// current unit.
    static int ImageIndexOf(const GachaAnimationModel& model);

    /// Prepares the next play.
    void SetData(std::shared_ptr<GachaAnimationModel> model);
    /// Completes when the stage has ended and is hidden again. A cancelled token skips it.
    Task<> PlayAsync(CancellationToken token = {}) override;
    void SetFlavorText(std::string flavorText) override;
    Ptr<GachaAnimationPostEffect> PostEffect() const override;

    void MuteTracks(int rarityId);
    void ResetMutedTracks() { _playableDirector->UnmuteAll(); }

    /// The sounds that the stage started for the current card.
    const std::shared_ptr<std::vector<Playback>>& SePlaybacks() const { return _sePlaybacks; }

    /// Plays the message with its voice, then the fade-out.
    Task<> PlayVoiceAsync();

    // Called by the timeline:

    void PlayVoiceForSignal();
    void PlayNavigationNoiseForSignal();
    void FinishAnimationForSignal();

    FIELDS(own(_playableDirector), _flavor, _nvObject, _fadeOut, _timelineConfigs, _postEffect, _navigationFlare)

  private:
    const TimelineConfig& ConfigOf(int rarityId) const;

    Ptr<TimelineDirector> _playableDirector;
    Ptr<GachaAnimationFlavorText> _flavor;
    Ptr<GameObject> _nvObject; ///< hidden at the start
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
