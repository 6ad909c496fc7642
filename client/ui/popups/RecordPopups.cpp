/*
 * Opens popups that explain table rows and records: campaigns, championships, earned rewards and
 * songs missing from a set list. The functions keep no state between calls. The three championship
 * texts share one layout through `Explain`, the rewards appear ranking by ranking, and the check
 * of a set list opens a popup only when songs are missing.
 */
#include "client/ui/popups/RecordPopups.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/shops/MusicShopPresenter.h"
#include "client/ui/music/MedleyNotOwnedPopup.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "client/ui/popups/GenericPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/EventPhase.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/GachaMaster.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {
namespace {

Task<> ShowAsync(GenericPopupData data) { co_await ShowPopupAsync<GenericPopup>(std::move(data)); }

Task<> ShowSongForSaleAsync(MusicMaster::Row music, std::function<void()> onBuy) {
    co_await ShowPopupAsync<MusicDetailPopup>(music, onBuy);
}

// The name and the subject are joined with nothing between them, so a separator has to come from
// one of the two texts. The second button is the primary one and leads to the championship's own
// page.
Task<> Explain(const ChampionshipMaster& championship, DefinedGameTextType subject, const std::string& text) {
    return ShowAsync(
        {.Title = championship.Name + ToText(subject),
         .Contents = InformationContent::Create(text, ""),
         .Buttons = {{"Close"}, {ToText(DefinedGameTextType::OfficialHP), "external:" + championship.URL, true}}});
}

} // namespace

Task<Ptr<SimplePopup>> CreateCampaignPopupAsync(GachaMaster::Row gacha) {
    auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::CampaignInfo);
    co_await popup->AddScrollImageAsync(gacha->GetCampaignImagePath());
    co_await popup->AddCloseButtonAsync();
    co_return popup;
}

Task<> ShowSummaryPopupAsync(const ChampionshipMaster& championship) {
    return Explain(championship, DefinedGameTextType::Summary, championship.Summary);
}
Task<> ShowSchedulePopupAsync(const ChampionshipMaster& championship) {
    return Explain(championship, DefinedGameTextType::Schedule, championship.Schedule);
}
Task<> ShowLeagueSummaryPopupAsync(const ChampionshipMaster& championship) {
    return Explain(championship, DefinedGameTextType::LeagueSummary, championship.LeagueSummary);
}

Task<> ShowPointRewardsAsync(EventMaster::Row event, EventRanks ranks, OrderedMap<int, int> lastRewarded,
                             CancellationToken owner) {
    using enum DefinedGameTextType;
    const auto main = GetMainAggregation(*event);
    // An event without a main aggregation gets the title for points.
    const auto title =
        main && main->AggregationType == EventAggregationType::Highscore ? HighScoreRewards : PointRewards;
    for (const auto& [key, rank] : ranks) {
        // Checked before each popup, so that no further one opens once the owner is gone.
        owner.ThrowIfCanceled();
        // A ranking that is not in the map counts from 0. With 300 rewarded before and 500 points
        // now, the popup gets the rewards beyond 300 up to 500; without an entry it gets those
        // from the start.
        const int last = Zarodor::Extensions::GetOrDefault(lastRewarded, key.first);
        co_await RewardListPopup::ShowAsync(title, "", EventPointRewardMaster::GetRewards(key.first, last, rank.Point));
    }
}

Task<bool> CheckOwnedMusicAsync(DJBoothMedley medley, GameText buttonName, std::function<void()> onBuy,
                                std::function<void()> onSceneChanged) {
    // An invalid set list is refused without a popup, so the caller can't tell this false from the
    // one for missing songs.
    if (!medley.IsValidMedley(DateTimeHelper::Now()))
        co_return false;
    // A song that occurs twice is listed once: a set of A, B, A with neither owned gives A, B.
    std::vector<MusicMaster::Row> missing;
    for (const auto& music : medley.GetMusics())
        if (!Player::IsOwnedMusic(*music) && std::ranges::count(missing, music) == 0)
            missing.push_back(music);
    if (missing.empty())
        co_return true;

    const auto popup = co_await PopupCreator::CreateAsync<MedleyNotOwnedPopup>();
    co_await popup->AddCancelButtonAsync();
    std::vector<MusicMaster::Row> forSale = missing;
    // Songs with unlock information at this time are not offered for sale, but they stay in
    // `missing` and so still appear in the popup.
    std::erase_if(forSale, [](const auto& music) { return music->HasUnlockInfo(DateTimeHelper::Now()); });
    // When no missing song can be bought, the popup has only its cancel button.
    if (!forSale.empty()) {
        const auto purchase = co_await popup->AddBottomButtonAsync(true);
        purchase->SetText(ToText(DefinedGameTextType::Purchase));
        // The handler holds copies of the list and the callbacks, so it does not depend on this
        // coroutine's locals.
        AddSE(purchase->Button().OnClick()).Subscribe([=] {
            // One song opens its details and leaves this popup open, with `onBuy` passed along.
            // Two or more lead to the shop instead: the popup closes and `onSceneChanged` is
            // called, but `onBuy` is not used.
            if (forSale.size() == 1)
                return ShowSongForSaleAsync(forSale.front(), onBuy).Forget();
            OpenScreenAsync<MusicShopPresenter>(Player::Data()->Profile->Id).Forget();
            popup->HideAsync().Forget();
            onSceneChanged();
        });
    }
    co_await popup->ShowAsync(missing, buttonName);
    // False even if the player buys the songs from here, because ownership is not checked again;
    // the caller has to ask anew after a purchase.
    co_return false;
}

} // namespace Zav
