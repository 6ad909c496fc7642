#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// The page dots of a carousel. The current dot is longer than the others.
class Indicator : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/Indicator";

    /// Shows that many dots with the first one on. Hidden for fewer than two pages.
    void SetUp(int number);
    /// Ignores an invalid index.
    void MoveTo(int index);

    FIELDS(copied(_indicatorBase), own(_toggleGroup), _currentWidth)

  private:
    Ptr<Toggle> _indicatorBase;
    Ptr<ToggleGroup> _toggleGroup;
    float _currentWidth = 40;
    std::vector<Ptr<Toggle>> _indicators;
};

} // namespace Zav
