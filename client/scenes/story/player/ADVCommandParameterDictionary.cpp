#include "client/scenes/story/player/ADVCommandParameterDictionary.h"

#include "client/scenes/story/player/ImageCharacters.h"
#include "engine/core/Text.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVTable.h"

namespace Zav {
namespace {

using Words = ADVCommandParameterDictionary;

float Lookup(std::string_view word, std::initializer_list<std::pair<std::string_view, float>> table, float otherwise) {
    const auto found = std::ranges::find(table, word, &std::pair<std::string_view, float>::first);
    return found == table.end() ? otherwise : found->second;
}

/// Parses the number in a text such as "ズーム=1.3".
std::optional<float> GetZoom(std::string_view text) {
    const auto parts = Split(text, Words::ZoomValueSplitSymbol);
    const bool isZoom = text.find(Words::ZoomValueLabel) != text.npos && parts.size() == 2;
    return isZoom ? ADVUtility::ParseFloat(parts[1]) : std::nullopt;
}

/// Uses the longest key contained in the name, so that the result does not depend on the table's order.
float GetFaceHeight(std::string_view objName) {
    std::string_view best;
    float height = 0;
    for (const auto& [key, position] : ADVTable::CharacterFacePosition())
        if (objName.find(key) != objName.npos &&
            std::pair(key.size(), best) > std::pair(best.size(), std::string_view(key)))
            best = key, height = position.y;
    return height;
}

} // namespace

std::optional<float> Words::GetSpecificValue(std::string_view text) {
    return text.starts_with(SpecificDistanceLabel) ? ADVUtility::ParseFloat(text.substr(SpecificDistanceLabel.size()))
                                                   : std::nullopt;
}

float Words::GetCanvasPosX(std::string_view posString, float canvasWidth) {
    // clang-format off
    const float named = Lookup(posString, {
        {"左端", -1}, {"左", -0.3f}, {"中央", 0}, {"右", 0.3f}, {"右端", 1}, {"画面外左", -1.5f}, {"画面外右", 1.5f},
        {"1", -0.75f}, {"2", -0.25f}, {"3", 0.25f}, {"4", 0.75f},
        {"１", -0.75f}, {"２", -0.25f}, {"３", 0.25f}, {"４", 0.75f}}, 0);
    // clang-format on
    return canvasWidth / 2 * GetSpecificValue(posString).value_or(named);
}

float Words::GetCanvasPosY(std::string_view objName, std::string_view scaleString, float characterDisplayPosY,
                           float canvasHeight, float scaleUpCorrectPosY) {
    if (!GetZoom(scaleString) && scaleString != "ミディアム" && scaleString != "アップ")
        return characterDisplayPosY;
    const float scale = GetScaleValue(scaleString);
    const float correction = IsZoomOverUPValue(scale) ? -scaleUpCorrectPosY : 0.05f;
    const float shift = canvasHeight / 2 * correction * std::max(2 * scale - 2, 1.f);
    return characterDisplayPosY + shift - GetFaceHeight(objName) * scale;
}

float Words::GetScaleValue(std::string_view scaleValue) {
    return GetZoom(scaleValue).value_or(Lookup(scaleValue, {{"ミディアム", 1.2f}, {"アップ", 1.5f}}, 1));
}

Vector2 Words::GetMainCharacterPosition(std::string_view positionName, const ImageCharacterManager& manager,
                                        const ImageCharacterController& controller) {
    const float x = Lookup(positionName,
                           {{"主人公左", MainCharaPosLeftX},
                            {"グレー主人公左", MainCharaPosLeftX},
                            {"主人公右", MainCharaPosRightX},
                            {"グレー主人公右", MainCharaPosRightX}},
                           0);
    return {x, controller.rect().Size().y / 2 + MessageWindowHeight - manager.CanvasHeight() / 2};
}

Vector2 Words::GetEmoteIconPosition(std::string_view positionName) {
    return positionName == "左左上" ? Vector2(-120, 170) : positionName == "左右下" ? Vector2(150, -30) : Vector2();
}

float Words::GetSpeedValue(std::string_view speedString) {
    return Lookup(speedString, {{"遅", 1500}, {"速", 2500}, {"早", 2500}}, 2000);
}

Ease Words::GetEaseEnum(std::string_view easeString) {
    const Ease ease = ParseEnum<Ease>(easeString).value_or(Ease::Linear);
    return ease >= Ease::InSine && ease <= Ease::InOutBounce ? ease : Ease::Linear;
}

} // namespace Zav
