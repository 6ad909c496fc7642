#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/ConditionMaster.h"

namespace Zav {

/// Lists the conditions for unlocking something. Each `ShowAsync` completes when the popup is open.
class ConditionDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(GameText title, const std::vector<ConditionMaster::Row>& masters);
    Task<> ShowAsync(GameText title, std::vector<std::string> conditionTexts);

    MORE_FIELDS(ZavPopupContentBase, copied(_nodeBase), _textConditionTitle)

  private:
    Ptr<Label> _nodeBase, _textConditionTitle;
};

} // namespace Zav
