#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/ContentSizeFitter.h"

namespace Zav {

/// A box that grows with its text, up to a maximum width.
class FlexibleHorizontalTextBox : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/FlexibleHorizontalTextBox";

    void SetText(std::string text);

    FIELDS(_text, _maxWidth, own(_container), own(_containerSizeFitter))

  private:
    Ptr<Label> _text;
    float _maxWidth = 600;
    Ptr<RectTransform> _container;
    Ptr<ContentSizeFitter> _containerSizeFitter;
};

} // namespace Zav
