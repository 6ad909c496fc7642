#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"
#include "engine/ui/Label.h"

namespace Zav {

ENUM(MultiTickerForm, Square, RightArrow, LeftArrow)

/// A banner with a message that slides across the screen. It is destroyed when it is hidden.
class MultiTicker : public Component {
  public:
    static constexpr float OutScreenPosition = 1900;

    void SetText(const std::string& newText);
    /// Completes when the banner has reached its position in the template.
    Task<> ShowAsync();
    Task<> HideAsync();
    void ShowImmediately();
    void HideImmediately();
    Tween MoveAsync(float x);

    FIELDS(_form, _mainMessage)

  private:
    MultiTickerForm _form = MultiTickerForm::Square;
    Ptr<Label> _mainMessage;
};

} // namespace Zav
