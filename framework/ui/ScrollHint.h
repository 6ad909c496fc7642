#pragma once
#include "engine/ui/scroll/ScrollView.h"
#include "framework/Namespace.h"

namespace Zarodor::UI {

/// A thin bar that shows how much of a vertical scroll view is in sight. It is hidden while everything fits, and takes
/// no touches.
class ScrollHint : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/ScrollHint";

    void LateUpdate() override;

    FIELDS(_thumb)

  private:
    Ptr<RectTransform> _thumb;
};

} // namespace Zarodor::UI
