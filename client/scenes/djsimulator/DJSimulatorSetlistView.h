#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Shared {
struct DJSimulatorSetlistMaster;
}

namespace Zav {

class ImageListView;
class LoopText;

/// A set list: its name, its jackets, and a button that lists its songs.
class DJSimulatorSetlistView : public Component {
  public:
    /// Also shows the view.
    void Render(std::shared_ptr<const Shared::DJSimulatorSetlistMaster> setlist);

    FIELDS(optional(_title), optional(_jackets), _confirmButton)

  private:
    Ptr<LoopText> _title;
    Ptr<ImageListView> _jackets;
    Ptr<Button> _confirmButton;
    Zarodor::AutoCancellationTokenSource _titleLoopTextCanceller{*this};
};

} // namespace Zav
