#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class ObtainableDiamondCheckPopupGroupList;

/// Shows how many diamonds can still be earned on the player's songs, by difficulty and type of achievement.
class ObtainableDiamondCheckPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _textTotal, _groups)

  private:
    Ptr<Label> _textTotal;
    std::vector<Ptr<ObtainableDiamondCheckPopupGroupList>> _groups; ///< by difficulty; null for none
};

} // namespace Zav
