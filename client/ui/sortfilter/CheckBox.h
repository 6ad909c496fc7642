#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

class AttributeIcon;
class RarityStarIcon;
class UnitLogo;

/// A toggle with a label. It can also show a unit, a style or a rarity, and can be used as a radio button.
class CheckBox : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/sortfilter/CheckBox";

    const Event<bool>& OnValueChanged() const { return _toggle->OnChanged(); }
    void SetText(std::string value);
    bool IsOn() const { return _toggle->IsOn(); }
    void SetIsOn(bool value) { _toggle->SetOn(value); }
    void SetIsOnWithoutNotify(bool newValue) { _toggle->SetOnSilently(newValue); }
    bool IsInteractable() const { return _toggle->IsInteractable(); }
    void SetIsInteractable(bool value);

    /// Does nothing for a guest unit or an unknown name.
    void ShowUnitLogo(const std::string& unitName);
    void ShowAttribute(const std::string& attributeName);
    /// `id` is the decimal id of a rarity.
    void ShowRarity(const std::string& id);
    void SetAsRadioButton(Ptr<ToggleGroup> toggleGroup);

    DECLARE_FIELDS

  private:
    Ptr<Label> _text;
    Ptr<Toggle> _toggle;
    Ptr<UnitLogo> _unitLogo;
    Ptr<AttributeIcon> _attributeIcon;
    Ptr<Label> _attributeText;
    Ptr<RarityStarIcon> _rarityStarIcon;
    Ptr<Image> _toggleFrame, _toggleCheck;
    std::shared_ptr<Sprite> _radioBottunFrame, _radioButtonCheck;
};

} // namespace Zav
