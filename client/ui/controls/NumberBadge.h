#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "shared/player/Enums.h"

#include <optional>

namespace Zav {

/// A red badge with a number. Hidden for 0, and "99+" above 99.
class NumberBadge : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/NumberBadge";

    void SetUp(int number);
    /// Shows the count that the server reports, and follows it.
    void SetUp(NotificationType type);

    FIELDS(_text, _over99)

  private:
    Ptr<Label> _text;
    Ptr<GameObject> _over99;
    std::optional<NotificationType> _followed;
};

} // namespace Zav
