#pragma once
#include "client/scenes/gacha/performance/GachaAnimationCommon.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LensFlare.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class GachaAnimationRankUpAnimation;
class KineticTypoPlayer;
struct GachaAnimationCharacterColorData;

/// Shows the silhouette of the next member on a stage in the colours of a rarity, then increases the rarity.
///
/// Call `SetData`, `PlayFirstRarityAsync`, a step for each further rarity, and `Hide`. A cancelled token ends any of
/// them without an exception.
class GachaAnimationNextMemberAnimation : public Component,
                                          public IGachaRarityUpAnimation,
                                          public IGachaRaritySettable,
                                          public IHasPlayableDirector,
                                          public IHasPostEffect {
  public:
    void Awake() override;

    void SetData(int rarityId, std::shared_ptr<Texture> silhouette, bool isAnniversaryRankUp);
    void SetRarity(int rarityId) override;
    void PreparePlayable() override;

    /// Completes when the player taps, but not within the first second.
    Task<> PlayFirstRarityAsync(CancellationToken token = {}) override;
    Task<> PlayRarityUpAsync(int newRarityId, CancellationToken token = {}) override;
    /// Changes to the colours of the character's anniversary.
    Task<> PlayAnniversaryRarityUpAsync(std::shared_ptr<GachaAnimationCharacterColorData> colorData,
                                        CancellationToken token = {});
    void Hide();

    Ptr<GachaAnimationPostEffect> PostEffect() const override { return _postEffect; }

    /// Called by the timeline.
    void PlayRankUpDistortion();

    FIELDS(_canvas, own(_playableDirector), _rankUpAnimation, _bgColors, _bgSprites, _background, _flareColors,
           _flareController, _flareGlow, _flareAnimationDirector, _charaGradations, _shadowGradations, _charaImages,
           _gradationImage, _shadowImage, _coloredImages, _texts, _textColors, _logoTexts, _logoMaterials, _textAnims,
           _colorChangeTexts, _tapDetector, _particle, _silhouetteReflection, _rarity4Objects, _logo3d, _postEffect,
           _distortion)

  private:
    /// Sets the colour of the texts and of the images that match them.
    void SetTextColor(Color color);
    void ShowLogo3d(bool isShown);

    Ptr<Canvas> _canvas; ///< enabled only during the animation
    Ptr<TimelineDirector> _playableDirector;
    Ptr<GachaAnimationRankUpAnimation> _rankUpAnimation;

    // The lists of colours, sprites and materials are indexed by rarity id:
    std::vector<Color> _bgColors;
    std::vector<std::shared_ptr<Sprite>> _bgSprites;
    Ptr<Image> _background;
    std::vector<Color> _flareColors;
    Ptr<LensFlareController> _flareController;
    Ptr<LensFlareImage> _flareGlow;
    Ptr<GameObject> _flareAnimationDirector;
    std::vector<std::shared_ptr<Material>> _charaGradations, _shadowGradations;
    std::vector<Ptr<RawImage>> _charaImages; ///< show the silhouette
    Ptr<RawImage> _gradationImage, _shadowImage;
    std::vector<Ptr<Image>> _coloredImages;
    std::vector<Ptr<Label>> _texts;
    std::vector<Color> _textColors;
    std::vector<Ptr<Label>> _logoTexts;
    std::vector<std::shared_ptr<Material>> _logoMaterials;
    std::vector<Ptr<KineticTypoPlayer>> _textAnims;        ///< start in the first phase
    std::vector<Ptr<KineticTypoPlayer>> _colorChangeTexts; ///< receive the text colour
    Ptr<GachaAnimationTapDetector> _tapDetector;
    Ptr<GameObject> _particle, _silhouetteReflection;
    std::vector<Ptr<GameObject>> _rarity4Objects;
    Ptr<MeshRenderer> _logo3d; ///< replaces the logo texts for an anniversary
    Ptr<GachaAnimationPostEffect> _postEffect;
    Ptr<GameObject> _distortion;

    bool _isAnniversaryRankUp = false;
    int _currentRarity = 0;
};

} // namespace Zav
