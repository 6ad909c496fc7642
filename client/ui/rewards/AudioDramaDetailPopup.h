#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/masters/JukeboxMaster.h"

namespace Zav {

/// The details of an audio drama.
class AudioDramaDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(AudioDramaMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _icon, _summary)

  private:
    Ptr<StockIcon> _icon;
    Ptr<Label> _summary;
};

} // namespace Zav
