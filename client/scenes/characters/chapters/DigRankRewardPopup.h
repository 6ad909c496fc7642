#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/player/Inventory.h"

namespace Zav {

/// "【4】→【5】"
std::string GetRankTransitionText(int before, int after);

/// Announces that the rank of a character has risen.
class DigRankRewardPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Ends when the popup is open. The player's record must have the new rank by then.
    Task<> ShowAsync(int characterId, int increase);
    /// Adopts what the server has granted, and shows how the rank has changed by it.
    static Task<> AdoptAsync(int characterId, Inventory changes);

    MORE_FIELDS(ZavPopupContentBase, _characterIcon, _characterText, _rewardText)

  private:
    Ptr<RawImage> _characterIcon;
    Ptr<Label> _characterText, _rewardText;
};

} // namespace Zav
