#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class EventGrowthMemberDeckEditCell;
struct LiveStartGrowthInfo;

/// The members of a battle with their parameters and skills.
class GrowthScoreDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(std::shared_ptr<LiveStartGrowthInfo> info);

    MORE_FIELDS(ZavPopupContentBase, many(4, _cell))

  private:
    std::vector<Ptr<EventGrowthMemberDeckEditCell>> _cell; ///< by member
};

} // namespace Zav
