/*
 * Sets the text first, because the fit is measured on it, then either sizes the container to the
 * text or pins it at `_maxWidth`.
 */
#include "client/ui/controls/FlexibleHorizontalTextBox.h"

COMPONENT(Zav::FlexibleHorizontalTextBox)

namespace Zav {

void FlexibleHorizontalTextBox::SetText(std::string text) {
    _text->SetText(std::move(text));
    const bool fits = _text->PreferredWidth() <= _maxWidth;
    _containerSizeFitter->SetModes(fits ? FitMode::PreferredSize : FitMode::Unconstrained, FitMode::Unconstrained);
    if (!fits)
        _container->SetSize({_maxWidth, _container->Size().y});
}

} // namespace Zav
