#include "client/ui/music/MusicSelectParts.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::MusicSelectToggleButton)
COMPONENT(Zav::ScoreToggleButton)
COMPONENT(Zav::MusicCategoryLabel)
COMPONENT(Zav::PlayingAnimationIcon)

namespace Zav {
namespace {

/// Smooth value noise from 0 to 1. Each seed yields a different curve.
float Noise(double time, uint32_t seed) {
    const auto at = [seed](uint32_t step) {
        uint32_t hash = (step + seed * 0x9E3779B9u) * 0x85EBCA6Bu;
        hash = (hash ^ hash >> 15) * 0xC2B2AE35u;
        return float(hash >> 16) / 0xFFFF;
    };
    const auto step = uint32_t(time);
    const auto t = float(time - step);
    return std::lerp(at(step), at(step + 1), t * t * (3 - 2 * t));
}

} // namespace

void MusicSelectToggleButton::Render(int iconIndex, const std::string& balloonText) {
    if (!_icon)
        return;
    if (size_t(iconIndex) < _iconSprites.size())
        _icon->SetSprite(_iconSprites[size_t(iconIndex)]);
    if (size_t(iconIndex) < _iconColors.size())
        _icon->SetColor(_iconColors[size_t(iconIndex)]);
    if (!_balloonText)
        return;
    _balloonText->SetText(balloonText);
    SetActiveFromParent(*_balloonText, !balloonText.empty());
}

void ScoreToggleButton::Initialize(bool enabled, std::shared_ptr<MusicSelectSaveData> saveData) {
    gameObject().SetActive(enabled);
    if (!enabled)
        return;
    const bool isFirst = !_saveData;
    _saveData = saveData ? std::move(saveData) : MusicSelectSaveData::LoadShared();
    Render();
    if (isFirst)
        AddSE(_button->OnClick(), OutgameSE::Select).Subscribe([this] {
            _saveData->ScoreViewType =
                CurrentType() == ScoreViewType::Score ? ScoreViewType::TechnicalScore : ScoreViewType::Score;
            _saveData->Save();
            Render();
        });
}

Task<> ScoreToggleButton::InitializeAsync(std::shared_ptr<MusicSelectSaveData> saveData) {
    Initialize(true, std::move(saveData));
    return Done();
}

void ScoreToggleButton::SetForce(ScoreViewType type) {
    gameObject().SetActive(false);
    _currentType.SetValue(type);
}

void ScoreToggleButton::Render() {
    const ScoreViewType type = _saveData->ScoreViewType;
    _button->Render(int(type), type == ScoreViewType::TechnicalScore ? ToText(DefinedGameTextType::Technical) : "");
    _currentType.SetValue(type);
}

void MusicCategoryLabel::Show(MusicCategory category) {
    if (size_t(category) < _frameColors.size())
        _frame->SetColor(_frameColors[size_t(category)]);
    _text->SetText(Zarodor::Helpers::EnumHelper::GetName(category));
}

void PlayingAnimationIcon::Update() {
    constexpr float Lowest = 0.2f;
    // Scaled instead of resized, to avoid a layout rebuild.
    for (uint32_t seed = 1; const auto& line : _lines)
        line->SetLocalScale({1, std::lerp(Lowest, 1.f, Noise(Time::Now() * _frequencyRate, seed++)), 1});
}

} // namespace Zav
