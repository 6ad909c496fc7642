#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleFace.h"

namespace Zav {

/// Shows different content depending on the state of a toggle. Each text may be null.
class RichToggle : public Component, public ToggleFace {
  public:
    engine::Toggle& Toggle() const { return *_toggle; }

    void SetText(const std::string& value) { SetOnText(value), SetOffText(value); }
    void SetOnText(std::string value);
    void SetOffText(std::string value);

    void Show(bool isOn) override;
    void Awake() override;

    FIELDS(own(_toggle), _onText, _offText, _onGameObjects, _offGameObjects)

  private:
    Ptr<engine::Toggle> _toggle;
    Ptr<Label> _onText, _offText;
    std::vector<Ptr<GameObject>> _onGameObjects, _offGameObjects;
};

} // namespace Zav
