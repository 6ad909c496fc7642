#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// Lists what each rank of a character brings.
class CharacterRankDetailPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(std::vector<int> /*characterIdHistory*/) { NotBuilt("the rewards of a character's ranks"); }
};

} // namespace Zav
