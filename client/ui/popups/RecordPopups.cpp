#include "client/ui/popups/RecordPopups.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "client/ui/popups/GenericPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/GachaMaster.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {
namespace {

Task<> ShowAsync(GenericPopupData data) {
    auto popup = co_await PopupCreator::CreateAsync<GenericPopup>();
    co_await popup->ShowAsync(std::move(data));
}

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

Task<> ShowRewardPopupAsync(int aggregationId, int prevPoint, int currentPoint, DefinedGameTextType titleText) {
    auto rewards = EventPointRewardMaster::GetRewards(aggregationId, prevPoint, currentPoint);
    return rewards.empty() ? Done() : RewardListPopup::ShowAsync(titleText, "", std::move(rewards));
}

Task<bool> CheckOwnedMusicAsync(DJBoothMedley medley, GameText, std::function<void()>, std::function<void()>) {
    if (!medley.IsValidMedley(DateTimeHelper::Now()))
        return Done(false);
    if (std::ranges::all_of(medley.GetMusics(), [](auto& music) { return Player::IsOwnedMusic(*music); }))
        return Done(true);
    NotBuilt("the popup with the songs of a set list that the player lacks");
}

Task<> LoadTopSceneAsync(const EventMaster&) { NotBuilt("the screen of an event"); }

} // namespace Zav
