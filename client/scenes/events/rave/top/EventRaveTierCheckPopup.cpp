/*
 * Shows a player's tier, either on request or as a celebration of a new one. Both ways fill the
 * same content through ShowTierDataAsync, which shows the audience needed for the next tier or,
 * from Resident upwards, the ranking. The celebration depends on RaveTierRankupSaveData, which is
 * asked about the tier and the club before the new tier is saved. It can also offer a button that
 * selects the new club and then calls back.
 */
#include "client/scenes/events/rave/top/EventRaveTierCheckPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/saves/RaveTierRankupSaveData.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::EventRaveTierCheckPopup)

namespace Zav {

using Text = DefinedGameTextType;

// A club id of 0 means that the tier opens no club. A TierRank of 0 or less becomes an empty rank,
// which ShowRank displays as dashes.
RaveTierPopupData RaveTierPopupData::Of(const EventRaveData& eventRaveData) {
    const auto tier = EventRaveClubHelper::GetTier(eventRaveData);
    const auto club = FindHighestRaveClub(tier);
    return {eventRaveData.AudienceCount, club ? club->Id : 0, tier,
            eventRaveData.TierRank > 0 ? std::optional(eventRaveData.TierRank) : std::nullopt};
}

Task<> EventRaveTierCheckPopup::TryShowNewTierPopupAsync(EventMaster::Row event, EventRaveData eventRaveData,
                                                         std::function<void()> onNewClub) {
    // Read once, so the check and the save use the same time even if the popup stays open past
    // midnight.
    const DateTime now = DateTimeHelper::Now();
    const auto tierData = RaveTierPopupData::Of(eventRaveData);
    if (RaveTierRankupSaveData::Current().ShouldShowNewTier(tierData.TierType, event->Id, now)) {
        co_await WithPopupAsync<EventRaveTierCheckPopup>(
            [&](EventRaveTierCheckPopup& popup) { return popup.ShowRankupAsync(event->Id, tierData, onNewClub); });
    }
    // Saved after the popup has been prepared, because ShowRankupAsync asks the same save data
    // whether the club is new. The tier is saved even when no popup was due.
    RaveTierRankupSaveData::Current().SaveTier(tierData.TierType, event->Id, now);
}

Task<> EventRaveTierCheckPopup::ShowAsync(RaveTierPopupData tierData) {
    SetTitle("Your tier");
    _newBadge->SetActive(false);
    co_await ShowTierDataAsync(tierData);
    co_await ShowAsync();
}

Task<> EventRaveTierCheckPopup::ShowRankupAsync(int eventId, RaveTierPopupData tierData,
                                                std::function<void()> onNewClub) {
    SetTitle(Text::TierRankupTitle);
    const bool isNewClub = RaveTierRankupSaveData::Current().ShouldShowNewClub(tierData.TierType, eventId);
    _newBadge->SetActive(isNewClub);
    co_await ShowTierDataAsync(tierData);
    if (isNewClub) {
        // ShowTierDataAsync has already added the plain close button, so this one comes in
        // addition to it and the player can decline the move.
        const auto enter = co_await AddCloseButtonAsync(Text::TierRankupToNewClub, true);
        enter->Button().OnClick().Subscribe([clubId = tierData.ClubId, onNewClub] {
            // The club is selected before the callback, since the screen that the callback opens
            // may read the selection while it loads.
            EventRaveClubHelper::SetSelectClubId(clubId);
            onNewClub();
        });
    }
    co_await ShowAsync();
}

Task<> EventRaveTierCheckPopup::ShowTierDataAsync(RaveTierPopupData tierData) {
    // The comparison relies on the order of the enum: Resident and the values above it are ranked,
    // those below advance by audience.
    const bool isRanked = tierData.TierType >= RAVEClubTierType::Resident;
    _tierIcon->SetData(tierData.TierType);
    _tierName->SetText(Zarodor::Helpers::EnumHelper::GetName(tierData.TierType));
    SetActiveFromParent(*_nexAudienceNumText, !isRanked);
    SetActiveFromParent(*_rankingText, isRanked);
    _rankingDescription->gameObject().SetActive(isRanked);
    if (isRanked)
        ShowRank(tierData.ChallengerRank);
    else
        ShowNextTier(tierData);
    co_await AddCloseButtonAsync();
    // The logo is awaited, so the callers open the popup only after this step. The token ends the
    // binding if the popup is destroyed first.
    co_await BindAsync(EventRaveClubHelper::GetClubLogoAsync(tierData.ClubId), *_clubLogo, DestroyToken());
}

void EventRaveTierCheckPopup::ShowNextTier(const RaveTierPopupData& tierData) {
    // Rows with club 0 apply to all clubs. If one exists, only such rows are searched; otherwise
    // the rows of the player's club are.
    const bool hasCommonTiers = EventRaveClubTierMaster::Any([](auto& row) { return row->ClubId == 0; });
    // Takes the first row above the audience, so the rows must be in ascending order. With rows at
    // 100, 200 and 300 and an audience of 120, the text is 200. With no row left, it is 0.
    const auto next = EventRaveClubTierMaster::FirstOrDefault([&](auto& row) {
        return row->ClubId == (hasCommonTiers ? 0 : tierData.ClubId) && row->Type < RAVEClubTierType::Challenger &&
               row->AudienceCount > std::max(tierData.AudienceCount, 0);
    });
    SetInt(*_nexAudienceNumText, next ? next->AudienceCount : 0);
}

void EventRaveTierCheckPopup::ShowRank(std::optional<int> rank) {
    const auto challenger =
        EventRaveClubTierMaster::FirstOrDefault([](auto& row) { return row->Type == RAVEClubTierType::Challenger; });
    _rankingDescription->SetText(
        challenger ? Format(Text::RaveClubChallengerBorderDescription, challenger->TopUserBorder) : "");
    const DateTime now = DateTimeHelper::Now();
    const auto event = EventMaster::GetCurrentOrDefault(now);
    // While the results are being counted, the notice takes precedence even over a known rank.
    // Otherwise a missing rank is shown as "---".
    _rankingText->SetText(event && event->IsCountingTerm(now) ? ToText(Text::UnderTallying)
                          : rank                              ? Format(Text::RankValue, *rank)
                                                              : Format(Text::RankValue, "---"));
}

} // namespace Zav
