/*
 * Handles touches on the simulator's buttons, which either play a sound once or apply an effect
 * while held. The sound manager's EffectData names the config whose effect is active, and it
 * decides which button may change or end that effect. Flexible effects also show a slider on the
 * button, and its height sets the strength. In swap mode a press does nothing and the release
 * selects the button. Presses and releases of effects are logged, but only presses of sounds.
 */
#include "client/scenes/djsimulator/DJButton.h"

#include "client/data/saves/DJSimulatorSaveData.h"
#include "client/scenes/djsimulator/DJSimulatorButtonManager.h"
#include "client/scenes/djsimulator/DJSimulatorCharacterManager.h"
#include "client/scenes/djsimulator/DJSimulatorSoundManager.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::DJEffectSlider)
COMPONENT(Zav::DJButton)

namespace Zav {
namespace {

constexpr Color PressedColor = {0.5f, 0.5f, 0.5f, 1};
constexpr float PressSeconds = 0.1f;

} // namespace

void DJEffectSlider::ShowAt(Transform& button) {
    transform().SetParent(&button, Keep::Local);
    transform().SetLocalPosition({});
    gameObject().SetActive(true);
}

// Both anchors get the same point, so the handle sits at that share of the height: 0 is the
// bottom, 1 the top.
void DJEffectSlider::SetStrength(float strength) { _sliderHandle->SetAnchors({0.5f, strength}, {0.5f, strength}); }

void DJButton::SetData(std::shared_ptr<DJButtonConfig> config) {
    Config = std::move(config);
    _text->SetText(Config->Name);
    // The sprites are indexed by button type, so their order must match the enum.
    _baseImage->SetSprite(_sprites.at(size_t(Config->Type())));
    if (_icon)
        _icon->SetSprite(Config->Icon);
}

void DJButton::OnPointerDown(const PointerEvent& event) {
    if (_buttonManager->IsSwapMode())
        return;
    ColorTo(*_baseImage, PressedColor, PressSeconds);
    if (Config->Type() == DJButtonType::SE)
        PlaySound();
    else
        BeginEffect(event);
    // Comes after BeginEffect, so that the log contains the strength chosen by this touch.
    Log(DJSimulatorInputPhase::Pressed);
}

void DJButton::PlaySound() {
    _soundManager->PlaySE(Config->SEName(), Config->SECategory);
    _characterManager->PlayTap();
}

void DJButton::BeginEffect(const PointerEvent& event) {
    // Must be set before OnDrag is called below, which ignores buttons that do not own the effect.
    _soundManager->EffectData = Config;
    _characterManager->PlayLong();
    _slider->Hide(); // that of the button whose effect this one replaces
    if (Config->Type() != DJButtonType::FlexibleEffect)
        return;
    _slider->ShowAt(transform());
    // Takes the strength from the point of the touch, without waiting for a movement.
    OnDrag(event);
}

void DJButton::OnDrag(const PointerEvent& event) {
    // A finger may still move on a button whose effect was replaced by another one, and must not
    // move the slider there.
    if (Config->Type() != DJButtonType::FlexibleEffect || _soundManager->EffectData != Config)
        return;
    if (const auto position = event.PositionIn(transform())) {
        Config->SetEffectParameter(_slider->GetStrength(position->y));
        // Reads the value back from the config, so that the handle shows what is really applied.
        _slider->SetStrength(Config->EffectParameter());
    }
}

void DJButton::OnPointerUp(const PointerEvent&) {
    ColorTo(*_baseImage, Color::White, PressSeconds);
    // Only the owner ends the effect. If A is held, B is pressed and A is released, B's effect
    // goes on and no release is logged for A.
    if (_soundManager->EffectData == Config) {
        _soundManager->EffectData = nullptr;
        _characterManager->StopLong();
        _slider->Hide();
        Log(DJSimulatorInputPhase::Released);
    }
    if (_buttonManager->IsSwapMode())
        _onSelect.Publish();
}

// The fields depend on the type: sounds record name and category, effects their type and current
// strength.
void DJButton::Log(DJSimulatorInputPhase phase) const {
    DJSimulatorButtonActionLog action{.phase = phase, .type = Config->Type()};
    if (action.type == DJButtonType::SE) {
        action.seEnum = Config->SimulatorSEName;
        action.seCategory = Config->SECategory;
    } else {
        action.effectType = Config->EffectType();
        action.effectParameter = Config->EffectParameter();
    }
    DJSimulatorSaveData::Current().AddAction(action);
}

} // namespace Zav
