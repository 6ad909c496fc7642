/*
 * Fills one option button with its text, checkmark and tap callback. ADVSelectManager copies the
 * prefab, calls Initialize once on the copy and destroys it when the choice closes.
 */
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/Namespace.h"

#include <functional>
#include <string>

namespace Zarodor::ADV {

/// The button of one option.
class ADVViewSelectButton : public Component {
  public:
    void Initialize(std::string text, bool isPreviouslySelected, std::function<void()> callback) {
        gameObject().SetActive(true);
        _selectText->SetText(std::move(text));
        _checkmarkImage->SetEnabled(isPreviouslySelected);
        // This adds a callback and removes none, so Initialize must run once per button.
        _button->OnClick().Subscribe(std::move(callback));
    }

    FIELDS(_selectText, _button, _checkmarkImage)

  private:
    Ptr<Label> _selectText;
    Ptr<Button> _button;
    Ptr<Image> _checkmarkImage;
};

} // namespace Zarodor::ADV
