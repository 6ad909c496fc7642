#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// The message for an empty list, with the game's symbol.
class NotFoundMessage : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/NotFoundMessage";

    void SetMessage(std::string message) { _message->SetText(std::move(message)); }

    FIELDS(_message)

  private:
    Ptr<Label> _message;
};

} // namespace Zav
