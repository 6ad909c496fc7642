/*
 * Declares a preview whose round can be adjusted through fields: which stages play, and which
 * colours and images replace those of the model. The two colour functions convert between the
 * editable colours and the coded form that the model accepts.
 */
#pragma once
#include "client/scenes/gacha/performance/stages/preview/GachaAnimationPreviewBase.h"
#include "engine/draw/Texture.h"

namespace Zav {

class GachaAnimationAnniversarySilhouette;
class GachaAnimationWhoAreYouAnimation;
struct GachaAnimationCharacterColorData;

/// Previews the intro of an anniversary card. Its colours and images can be changed in the template.
class PreviewAnniversaryGachaAnimation : public GachaAnimationPreviewBase {
  public:
    struct ColorData {
        // `SetAnniversaryColorData` fills these by position, so a change of their order must be
        // repeated there.
        Color mainColor, charaColor, charaBlackColor, charaWhiteColor, flareColor, particleColor;

        FIELDS(mainColor, charaColor, charaBlackColor, charaWhiteColor, flareColor, particleColor)
    };

    // Builds a new object on each call, with every channel rounded to 8 bits.
    std::shared_ptr<GachaAnimationCharacterColorData> AnniversaryColorData() const;
    void SetAnniversaryColorData(const GachaAnimationCharacterColorData& data);

    MORE_FIELDS(GachaAnimationPreviewBase, _playWhoAreYou, _whoAreYou, _playSilhouette, _anniversarySilhouette,
                _charaSilhouette0, _charaSilhouette1, _useColorData, _colorData)

  protected:
    Task<> PlayRoundAsync() override;

  private:
    bool _playWhoAreYou = true;
    Ptr<GachaAnimationWhoAreYouAnimation> _whoAreYou;
    bool _playSilhouette = true;
    Ptr<GachaAnimationAnniversarySilhouette> _anniversarySilhouette;
    // Either may be null, which keeps the model's image.
    std::shared_ptr<Texture> _charaSilhouette0, _charaSilhouette1; ///< used in place of the card's images
    // While false, `_colorData` has no effect on a round.
    bool _useColorData = false;
    ColorData _colorData;
};

} // namespace Zav
