#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {

class HonorIcon;

/// The details of an honor.
class HonorPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup is open.
    static Task<> ShowAsync(HonorMaster::Row honor);

    MORE_FIELDS(ZavPopupContentBase, _icon, _text)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<HonorIcon> _icon;
    Ptr<Label> _text;
};

} // namespace Zav
