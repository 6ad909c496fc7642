/*
 * Plays one round for an anniversary card: the rising rarity, the distorted question stage and the
 * silhouette, each with its own switch. Before that, the round writes the chosen colours and
 * images into the shared model, from which the stages take them. Colours travel as text codes and
 * are converted in both directions.
 */
#include "client/scenes/gacha/performance/stages/preview/PreviewAnniversaryGachaAnimation.h"

#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversarySilhouette.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationWhoAreYouAnimation.h"

COMPONENT(Zav::PreviewAnniversaryGachaAnimation)

namespace Zav {
namespace {

constexpr int JumpedRarities = 3; ///< the rarities that the last step skips, which also count as steps

// Adding 0.5 rounds to the nearest byte, and clamping keeps each channel at two digits. The colour
// (1, 0.5, 0, 1) becomes `#FF8000FF`.
std::string CodeOf(Color color) {
    const auto byte = [](float value) { return int(Clamp01(value) * 255 + 0.5f); };
    return Format("#{0:X2}{1:X2}{2:X2}{3:X2}", byte(color.r), byte(color.g), byte(color.b), byte(color.a));
}

} // namespace

std::shared_ptr<GachaAnimationCharacterColorData> PreviewAnniversaryGachaAnimation::AnniversaryColorData() const {
    auto data = std::make_shared<GachaAnimationCharacterColorData>();
    data->mainColorCode = CodeOf(_colorData.mainColor);
    data->charaColorCode = CodeOf(_colorData.charaColor);
    data->charaBlackColorCode = CodeOf(_colorData.charaBlackColor);
    data->charaWhiteColorCode = CodeOf(_colorData.charaWhiteColor);
    data->flareColorCode = CodeOf(_colorData.flareColor);
    data->particleColorCode = CodeOf(_colorData.particleColor);
    return data;
}

void PreviewAnniversaryGachaAnimation::SetAnniversaryColorData(const GachaAnimationCharacterColorData& data) {
    // The values are assigned by position, so they must follow the order of the members of
    // `ColorData`.
    _colorData = {data.MainColor(),       data.CharaColor(), data.CharaBlackColor(),
                  data.CharaWhiteColor(), data.FlareColor(), data.ParticleColor()};
}

Task<> PreviewAnniversaryGachaAnimation::PlayRoundAsync() {
    if (_useColorData)
        _model->SetAnniversaryColorData(AnniversaryColorData());
    // An image that isn't set leaves the one in the model untouched.
    if (_charaSilhouette0)
        _model->SetAnnivCharaTexture0(_charaSilhouette0);
    if (_charaSilhouette1)
        _model->SetAnnivCharaTexture1(_charaSilhouette1);
    // Two visible rises give a count of 5, so the silhouette starts five rarities below the card's
    // own. Zero stays zero, as there is then no last step to skip anything.
    _model->RankUpCount = _rankUpCount == 0 ? 0 : _rankUpCount + JumpedRarities;
    if (_rankUpCount >= 1 && _playNextMember)
        co_await PlayNextMemberAsync(_model->RarityId() - _model->RankUpCount);
    if (_playWhoAreYou)
        co_await PlayDistortedAsync(_whoAreYou, _whoAreYou->PostEffect());
    if (_playSilhouette) {
        // The silhouette receives the model after the overrides above have been applied to it.
        _anniversarySilhouette->SetData(_model);
        co_await _anniversarySilhouette->PlayAsync({});
    }
}

} // namespace Zav
