#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/InputField.h"

namespace Zav {

/// A notice at the top of the screen that describes the valid input while a text field is edited. All fields share one
/// notice.
class InputFieldAttention : public Component {
  public:
    /// Shows the allowed length: from `min` to `limit` characters, or up to `limit` when `min` is below 1.
    static void Set(InputField& input, const std::string& targetName, int limit, int min);
    /// The latest call for a field wins.
    static void Set(InputField& input, std::string attention);

    FIELDS(_attentionText)

  private:
    Ptr<Label> _attentionText;
};

} // namespace Zav
