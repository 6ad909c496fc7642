#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/InputField.h"

namespace Zav {

/// The notice at the top of the screen that says what a text field accepts, for as long as the field is edited. One
/// notice serves all fields.
class InputFieldAttention : public Component {
  public:
    /// Names the allowed length: from `min` to `limit` characters, or up to `limit` when `min` is below 1.
    static void Set(InputField& input, const std::string& targetName, int limit, int min);
    /// Of several calls for one field, the latest counts.
    static void Set(InputField& input, std::string attention);

    FIELDS(_attentionText)

  private:
    Ptr<Label> _attentionText;
};

} // namespace Zav
