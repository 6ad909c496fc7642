#pragma once
#include "client/scenes/djsimulator/DJButtonConfig.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/pointer/KeyFingerHandler.h"

namespace Zav {

class DJSimulatorButtonManager;
class DJSimulatorCharacterManager;
class DJSimulatorSoundManager;

/// The scale that appears over a held button with an adjustable effect. All buttons share it.
class DJEffectSlider : public Component {
  public:
    /// Shows it with its lower end at the button's origin.
    void ShowAt(Transform& button);
    void Hide() { gameObject().SetActive(false); }
    void SetStrength(float strength);
    /// The strength, from 0 to 1, that belongs to a height above the button's origin.
    float GetStrength(float height) const { return Clamp01(height / rect().Size().y); }

    RectTransform& rect() const { return gameObject().rect(); }

    FIELDS(_sliderHandle)

  private:
    Ptr<RectTransform> _sliderHandle;
};

/// A button of the pad. Several can be played at the same time, by fingers and keys.
class DJButton : public Component, public PressHandler, public DragHandler, public KeyFingerHandler {
  public:
    std::shared_ptr<DJButtonConfig> Config;

    void SetData(std::shared_ptr<DJButtonConfig> config);
    /// Fires when the button is released while the pad is being rearranged.
    const Event<>& OnSelect() const { return _onSelect; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnKeyDown(const PointerEvent& event) override { OnPointerDown(event); }
    void OnKeyUp(const PointerEvent& event) override { OnPointerUp(event); }

    FIELDS(link(_soundManager), link(_buttonManager), link(_characterManager), link(_slider), _text, optional(_icon),
           _baseImage, _sprites)

  private:
    void Log(DJSimulatorInputPhase phase) const;
    void PlaySound();
    void BeginEffect(const PointerEvent& event);

    Ptr<DJSimulatorSoundManager> _soundManager;
    Ptr<DJSimulatorButtonManager> _buttonManager;
    Ptr<DJSimulatorCharacterManager> _characterManager;
    Ptr<DJEffectSlider> _slider;
    Ptr<Label> _text;
    Ptr<Image> _icon, _baseImage;
    std::vector<std::shared_ptr<Sprite>> _sprites; ///< by `DJButtonType`
    Event<> _onSelect{*this};
};

} // namespace Zav
