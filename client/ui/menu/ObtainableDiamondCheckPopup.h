#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class ObtainableDiamondCheckPopupGroupList;

/// The diamonds that the player's songs still hold, by difficulty and kind of achievement.
class ObtainableDiamondCheckPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _textTotal, _groups)

  private:
    Ptr<Label> _textTotal;
    std::vector<Ptr<ObtainableDiamondCheckPopupGroupList>> _groups; ///< by difficulty; null for none
};

} // namespace Zav
