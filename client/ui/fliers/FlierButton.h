#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Opens the bulletin board.
class FlierButton : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/fliers/FlierButton";

    /// Shows the badge while there is a current flier that the player has not shared.
    void SetNewBadge();
    /// Fires when the board was closed, because the player may have received a present.
    const Stream<Unit>& OnUpdatePresent() const { return _updatePresentSubject; }

    void Awake() override;

    FIELDS(_newBadge, own(_button))

  private:
    Task<> ShowFlierPopupAsync();

    Ptr<GameObject> _newBadge;
    Ptr<Button> _button;
    Subject<> _updatePresentSubject;
};

} // namespace Zav
