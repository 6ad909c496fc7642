#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// What an empty list shows: the game's mark and one sentence.
class NotFoundMessage : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/controls/NotFoundMessage";

    void SetMessage(std::string message) { _message->SetText(std::move(message)); }

    FIELDS(_message)

  private:
    Ptr<Label> _message;
};

} // namespace Zav
