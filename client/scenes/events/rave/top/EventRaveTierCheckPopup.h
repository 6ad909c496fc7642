#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/events/EventRave.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class RaveTierIcon;

/// The tier that a player has reached, and the club that it opens.
struct RaveTierPopupData {
    int AudienceCount = 0;
    int ClubId = 0;
    RAVEClubTierType TierType{};
    std::optional<int> ChallengerRank; ///< empty for a player without a rank

    static RaveTierPopupData Of(const EventRaveData& eventRaveData);
};

/// Shows the player's tier, and what the next one takes.
class EventRaveTierCheckPopup : public ZavPopupContentBase {
  public:
    /// Celebrates a tier that the player has not seen yet, at most once a day. Completes when the popup is open.
    /// `onNewClub` is called if the player wants to go to the club that has opened, which is selected by then.
    static Task<> TryShowNewTierPopupAsync(EventMaster::Row event, EventRaveData eventRaveData,
                                           std::function<void()> onNewClub);

    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(RaveTierPopupData tierData);
    Task<> ShowRankupAsync(int eventId, RaveTierPopupData tierData, std::function<void()> onNewClub);

    MORE_FIELDS(ZavPopupContentBase, _tierIcon, _tierName, _clubLogo, _newBadge, _nexAudienceNumText, _rankingText,
                _rankingDescription)

  private:
    Task<> ShowTierDataAsync(RaveTierPopupData tierData);
    void ShowNextTier(const RaveTierPopupData& tierData);
    void ShowRank(std::optional<int> rank);

    Ptr<RaveTierIcon> _tierIcon;
    Ptr<Label> _tierName;
    Ptr<RawImage> _clubLogo;
    Ptr<GameObject> _newBadge;
    Ptr<Label> _nexAudienceNumText, _rankingText; ///< each is shown with its parent
    Ptr<Label> _rankingDescription;
};

} // namespace Zav
