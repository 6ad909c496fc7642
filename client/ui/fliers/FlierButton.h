#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Opens the bulletin board.
class FlierButton : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/fliers/FlierButton";

    /// Shows the badge while some current flier is not shared yet.
    void SetNewBadge();
    /// The board was closed; a share may have brought a present.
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
