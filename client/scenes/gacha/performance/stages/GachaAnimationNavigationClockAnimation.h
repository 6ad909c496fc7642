#pragma once
#include "client/scenes/gacha/performance/stages/SpeakingStage.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LensFlare.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class GachaAnimationAnniversaryFlavorText;
class GachaAnimationGraphicFadeOut;
class GachaAnimationModel;

/// The intro of a navigation card: a logo, a clock, then the character's silhouette with the card's message.
class GachaAnimationNavigationClockAnimation : public SpeakingStage,
                                               public IGachaCommonAnimation,
                                               public IGachaFlavorView {
  public:
    /// The maximum aspect ratio for which the scene is widened.
    static constexpr float WideLimit = 2380.f / 1080;

    /// One of the consecutive timelines.
    struct Player {
        void Reset();
        /// Plays the timeline, with its objects active only meanwhile. A cancelled token jumps to its end.
        Task<> PlayAsync(CancellationToken token) const;

        Ptr<TimelineDirector> _director;
        std::vector<Ptr<Canvas>> _canvasList; ///< enabled only during the timeline
        bool _disableOnStop = false;          ///< whether the director's object is active only during the timeline

        FIELDS(_director, _canvasList, _disableOnStop)
    };

    /// `sePlaybacks` are sounds of the previous stage, which a skip also stops; may be null.
    void SetData(std::shared_ptr<GachaAnimationModel> model, std::shared_ptr<std::vector<Playback>> sePlaybacks);
    Task<> PlayAsync(CancellationToken token = {}) override;
    void SetFlavorText(std::string flavorText) override;

    // Called by the timelines:

    /// Starts the message with its voice. The stage ends after it.
    void PlayVoiceForSignal();
    /// Ticks every second until the message is over.
    void PlayClockTick();

    void Awake() override;
    void Start() override { FitWorldCanvas(); }
    void OnDisable() override;

    FIELDS(_logoAnimation, _clockAnimation, _silhouetteAnimation, _flares, _flavor, _fadeOut, _charaColorImages,
           _charaImages, _coloredParticle, _worldCanvas)

  private:
    Task<> SpeakAndFadeOutAsync();
    Task<> TickAsync();
    void FitWorldCanvas();

    Player _logoAnimation, _clockAnimation, _silhouetteAnimation;
    std::vector<Ptr<LensFlareController>> _flares;
    Ptr<GachaAnimationAnniversaryFlavorText> _flavor;
    Ptr<GachaAnimationGraphicFadeOut> _fadeOut;
    std::vector<Ptr<RawImage>> _charaColorImages; ///< tinted with the character's colour
    std::vector<Ptr<RawImage>> _charaImages;      ///< show the character's illustration
    std::vector<Ptr<ParticleSystem>> _coloredParticle;
    Ptr<RectTransform> _worldCanvas; ///< its width follows the screen

    std::shared_ptr<std::vector<Playback>> _sePlaybacks;
    CurrentPlay _clockTick;
    bool _isMusicQuiet = false;
};

} // namespace Zav
