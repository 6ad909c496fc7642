#pragma once
#include "client/scenes/gacha/performance/stages/SpeakingStage.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/LensFlare.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class GachaAnimationAnniversaryFlavorText;
class GachaAnimationGraphicFadeOut;
class GachaAnimationModel;
struct GachaAnimationCharacterColorData;

/// The intro of an anniversary card: the character's silhouette slides in, in the character's colours, and the card's
/// message is spoken.
class GachaAnimationAnniversarySilhouette : public SpeakingStage,
                                            public IGachaCommonAnimation,
                                            public IHasPlayableDirector,
                                            public IGachaFlavorView {
  public:
    void PreparePlayable() override;
    void SetData(std::shared_ptr<GachaAnimationModel> model);
    void SetColor(const GachaAnimationCharacterColorData& data);
    void SetFlavorText(std::string flavorText) override;
    /// A cancelled token skips it.
    Task<> PlayAsync(CancellationToken token = {}) override;

    /// Called by the timeline: starts the message with its voice. The stage ends after it.
    void PlayVoiceForSignal();

    FIELDS(own(_playableDirector), _root, _flavor, _fadeOut, _slideInCharaImage0, _slideInCharaImage1, _charaImages,
           _coloredImages, _coloredTexts, _coloredParticle, _coloredFlares, _djSymbol, _djSymbolCircles)

  private:
    Task<> SpeakAndFadeOutAsync();

    Ptr<TimelineDirector> _playableDirector;
    Ptr<GameObject> _root; ///< active only during the animation
    Ptr<GachaAnimationAnniversaryFlavorText> _flavor;
    Ptr<GachaAnimationGraphicFadeOut> _fadeOut;
    Ptr<RawImage> _slideInCharaImage0, _slideInCharaImage1;
    std::vector<Ptr<RawImage>> _charaImages;
    // Objects in the main colour:
    std::vector<Ptr<RawImage>> _coloredImages;
    std::vector<Ptr<Label>> _coloredTexts;
    std::vector<Ptr<ParticleSystem>> _coloredParticle;
    std::vector<Ptr<LensFlareController>> _coloredFlares;
    Ptr<MeshRenderer> _djSymbol;
    std::vector<Ptr<SpriteRenderer>> _djSymbolCircles;
};

} // namespace Zav
