#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class CharacterRankDetailView;

/// Lists the benefits of each character rank, starting at the current one.
class CharacterRankDetailPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(std::vector<int> characterIdHistory);

    MORE_FIELDS(ZavPopupContentBase, _view)

  private:
    Ptr<CharacterRankDetailView> _view;
};

} // namespace Zav
