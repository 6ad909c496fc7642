#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/player/Inventory.h"

namespace Zav {

/// Returns text such as "4 → 5".
std::string GetRankTransitionText(int before, int after);

/// Announces that a character's rank has increased.
class DigRankRewardPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. The player's record must already contain the new rank.
    Task<> ShowAsync(int characterId, int increase);
    /// Applies the server's changes to the player's record, and shows how they affect the rank.
    static Task<> AdoptAsync(int characterId, Inventory changes);

    MORE_FIELDS(ZavPopupContentBase, _characterIcon, _characterText, _rewardText)

  private:
    Ptr<RawImage> _characterIcon;
    Ptr<Label> _characterText, _rewardText;
};

} // namespace Zav
