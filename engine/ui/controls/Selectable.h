#pragma once
#include "engine/core/Tween.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

ENUM(ControlState, Normal, Highlighted, Pressed, Selected, Disabled)

/// How a control shows its state.
ENUM(StateLook,
     None,  ///< not at all, or by itself
     Color, ///< by a tint of its target graphic
     Scale) ///< it shrinks a little under the finger

/// The tints of a control.
struct StateColors {
    Color normal = Color::White, highlighted = Color::White, pressed{0.8f, 0.8f, 0.8f}, selected = Color::White;
    Color disabled{0.8f, 0.8f, 0.8f, 0.5f};
    float multiplier = 1, fadeDuration = 0.1f;

    Color Of(ControlState state) const;

    bool operator==(const StateColors&) const = default;
    FIELDS(normal, highlighted, pressed, selected, disabled, multiplier, fadeDuration)
};

/// Base of the interactive controls.
class Selectable : public Component, public PressHandler, public HoverHandler, public SelectionHandler {
  public:
    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool value);
    /// Whether it reacts now: it is active and interactable, and its canvas groups allow it.
    bool CanReact() const;

    /// A finger is down on it.
    bool IsPressed() const { return _pressedBy & _enteredBy; }
    /// It is shrinking under a finger, or growing back.
    bool IsScaling() const { return _scaling.IsPlaying(); }
    ControlState State() const;

    void Select();
    bool IsSelected() const;

    StateLook Look() const { return _look; }
    void SetLook(StateLook value) { _look = value; }
    const StateColors& Colors() const { return _colors; }
    /// The tinted graphic; by default the one on its own object.
    Ptr<Graphic> TargetGraphic() const;
    void SetTargetGraphic(Ptr<Graphic> value) { _targetGraphic = value; }

    /// Shows the current state, after a change that the control cannot detect.
    void Refresh(bool isInstant = false);

    void OnEnable() override;
    void OnDisable() override;
    void FieldsChanged() override { Refresh(true); }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelectionGained() override { Refresh(); }
    void OnSelectionLost() override { Refresh(); }

    FIELDS(_isInteractable, _look, _colors, optional(_targetGraphic))

  protected:
    /// Called when the state has changed, and only while the object is active.
    virtual void ShowState(ControlState state, bool isInstant);

  private:
    void SwitchColors();
    void Shrink(bool isPressed, bool isInstant);
    /// Scales it about its centre, regardless of the pivot.
    void SetShare(float value);

    bool _isInteractable = true;
    StateLook _look = StateLook::Color;
    StateColors _colors;
    Ptr<Graphic> _targetGraphic;

    uint32_t _pressedBy = 0, _enteredBy = 0; ///< a bit for each finger
    ControlState _shown = ControlState::Normal;
    float _share = 1; ///< the current scale factor
    Vector3 _ownScale;
    Tween _scaling;
};

} // namespace engine
