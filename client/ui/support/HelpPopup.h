#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// The game's help pages.
class HelpPopup : public FullScreenPopupContentBase {
  public:
    using FullScreenPopupContentBase::ShowAsync;
    Task<> ShowAsync(bool /*selectContact*/, bool /*isRefresh*/) {
        HideAsync().Forget();
        NotBuilt("the help pages");
    }
    void JumpToSpecificHelp(const HelpMaster::Row& /*help*/) { NotBuilt("the help pages"); }
};

} // namespace Zav
