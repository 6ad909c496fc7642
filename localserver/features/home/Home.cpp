/*
 * Builds the home screen's answer and keeps track of login bonuses and attendance. Opening home
 * gives the bonuses of the day, then collects the banners, and finally lets other features add
 * their part through `HomeVisited`. The `LoginBonuses` state links the requests: its last day
 * stops a second gift on the same day and makes the campaign progress refuse until home has been
 * opened, and its sequence numbers tell which day of a bonus comes next.
 */
#include "localserver/features/home/Home.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/gacha/GachaState.h"
#include "localserver/game/Feature.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/GachaMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

struct LoginBonuses {
    static constexpr std::string_view Key = "LoginBonuses";

    DateTime lastDay;              ///< the game day on which they were last given
    OrderedMap<int, int> sequence; ///< the last received day of each bonus

    FIELDS(lastDay, sequence)
};

// For example, a bonus of type 103 belongs to events whose type has the value 3. `IsRunning` asks
// for no event if the type is 100 or less.
constexpr int EventTypeOffset = 100; // from an event's type to the type of its login bonus

// Gives 0 for a bonus of which no day has been received.
int GetSequence(Player& player, int bonusId) { return GetOrDefault(player.State<LoginBonuses>().sequence, bonusId); }

/// The running event that a bonus belongs to, or null.
EventMaster::Row FindEvent(const LoginBonusMaster& bonus, DateTime now) {
    return EventMaster::FirstOrDefault(
        [&](auto& event) { return int(event->Type) + EventTypeOffset == int(bonus.Type) && IsValidTerm(*event, now); });
}

bool IsRunning(const LoginBonusMaster& bonus, DateTime now) {
    return IsValidTerm(bonus, now) && (int(bonus.Type) <= EventTypeOffset || FindEvent(bonus, now));
}

// Common bonuses and campaigns without a mission group are open to everyone. For the others a
// listener of `LoginBonusChecked` writes its answer through the reference.
bool IsUnlocked(Player& player, const LoginBonusMaster& bonus) {
    bool isUnlocked = bonus.Type == LoginBonusType::Common || (bonus.IsCampaign() && bonus.TargetMissionGroupId == 0);
    if (!isUnlocked)
        player.Emit(LoginBonusChecked{bonus, isUnlocked});
    return isUnlocked;
}

/// Grants the next day of a bonus and returns its number. A daily bonus starts over; a campaign ends and returns 0.
int GiveNextDay(Player& player, const LoginBonusMaster& bonus, Inventory& changes) {
    const auto event = FindEvent(bonus, player.now);
    const auto days = bonus.GetItems(event ? event->Id : 0);
    // Finds the first day after the last received one, which needs the days in ascending order.
    // After day 3 of 7 this is day 4. After day 7 there is none, so a daily bonus goes back to day
    // 1.
    auto next = std::ranges::upper_bound(days, GetSequence(player, bonus.Id), {}, &LoginBonusItemMaster::Sequence);
    if (next == days.end() && !bonus.IsCampaign())
        next = days.begin();
    // Also reached by a daily bonus without any days, where the first day is the end as well.
    if (next == days.end())
        return 0;
    AddChanges(changes, player.GiveOrSend(ToRewards((*next)->RewardIds), "Login bonus"));
    return player.State<LoginBonuses>().sequence[bonus.Id] = (*next)->Sequence;
}

void GiveLoginBonuses(Player& player, HomeDataResponse& response) {
    // The new day is stored before anything is given, so a further visit on the same day ends
    // here.
    if (std::exchange(player.State<LoginBonuses>().lastDay, player.Today()) == player.Today())
        return;
    bool hasCampaign = false;
    for (const auto& bonus : LoginBonusMaster::GetList()) {
        const bool isGift = bonus->IsCampaign() && bonus->TargetMissionGroupId == 0; // others are earned by missions
        // A newcomer gets the first gift campaign in list order that still has a day to give.
        // Those passed over keep their sequence and can follow on a later day.
        if (!IsRunning(*bonus, player.now) || (isGift && hasCampaign && player.State<Attendance>().IsNewcomer()))
            continue;
        const int before = GetSequence(player, bonus->Id);
        const int today = IsUnlocked(player, *bonus) ? GiveNextDay(player, *bonus, response.Inventory) : 0;
        // A campaign that has run out gives 0 and so does not use up the newcomer's one gift.
        hasCampaign |= isGift && today != 0;
        // Daily bonuses are listed even if they gave nothing, campaigns only if they did. When a
        // bonus with a single day starts over, today and before are both 1; before is then sent as
        // 0, so that the two still differ.
        if (today != 0 || !bonus->IsCampaign())
            response.LoginBonuses[bonus->Id] = {today, today != 0 && today == before ? 0 : before};
    }
}

std::vector<EventNoticeData> GetBanners(Player& player) {
    std::vector<EventNoticeData> banners;
    for (const auto& event : EventMaster::GetList())
        if (IsValidTerm(*event, player.now))
            banners.push_back({event->Id, Format("scene:EventTop,{0}", event->Id), InformationCategory::Event});
    for (const auto& page : BirthdayPageMaster::GetList())
        if (IsValidTerm(*page, player.now))
            banners.push_back({page->Id, Format("scene:BirthdayPage,{0}", page->Id), InformationCategory::Birthday});
    auto gachas = GachaMaster::GetList().ToList();
    // The latest start comes first, and gachas with the same start stay in list order.
    std::ranges::stable_sort(gachas, std::greater(), &GachaMaster::StartDate);
    for (const auto& gacha : gachas)
        if (IsValidTerm(*gacha, player.now) && gacha->IsValidAboutTutorial(player.data.TutorialPhase) &&
            !IsUsedUp(player, *gacha))
            banners.push_back({gacha->Id, Format("scene:GachaTop,{0}", gacha->Id), InformationCategory::Gacha});
    return banners;
}

HomeDataResponse GetHomeData(Player& player, const std::vector<int64_t>& readInformationIds) {
    HomeDataResponse response;
    GiveLoginBonuses(player, response);
    response.Events = GetBanners(player);
    // Emitted last, so listeners find the bonuses and banners already in the response.
    player.Emit(HomeVisited{readInformationIds, response});
    return response;
}

OrderedMap<int, int> GetCampaignProgress(Player& player) {
    if (player.State<LoginBonuses>().lastDay != player.Today())
        throw Refusal(ApiStatusCode::DateHasChanged); // today's stamps are waiting at home
    OrderedMap<int, int> progress;
    for (const auto& bonus : LoginBonusMaster::GetList())
        if (bonus->IsCampaign() && IsRunning(*bonus, player.now) && GetSequence(player, bonus->Id) > 0)
            progress[bonus->Id] = GetSequence(player, bonus->Id);
    return progress;
}

OrderedMap<int, LoginBonusProgress> GetProgresses(Player& player, const std::vector<int>& bonusIds) {
    OrderedMap<int, LoginBonusProgress> progresses;
    for (int id : bonusIds)
        if (const auto bonus = LoginBonusMaster::GetOrDefault(id)) {
            // Unknown ids are left out of the answer. A bonus without days counts as complete, and
            // testing for that first keeps `back` from being called on an empty list.
            const auto days = bonus->GetItems();
            const int sequence = GetSequence(player, id);
            progresses[id] = {sequence, days.empty() || sequence >= days.back()->Sequence};
        }
    return progresses;
}

} // namespace

FEATURE(Home) {
    feature.Answer(&IHomeService::GetHomeDataAsync, GetHomeData);
    feature.Answer(&IHomeService::GetLoginBonusProgressAsync, GetCampaignProgress);
    feature.Answer(&IUserService::GetLoginBonusProgressesAsync, GetProgresses);
    feature.On<DayBegan>([](Player& player, auto&) {
        auto& attendance = player.State<Attendance>();
        // Such a player starts at 7 and is raised to 8 below, which is just past the newcomer's
        // limit.
        if (attendance.days == 0 && player.State<LoginBonuses>().lastDay != DateTime()) // days were not always counted
            attendance.days = Attendance::FirstDays;
        ++attendance.days;
    });
    feature.On<VeteranPrepared>([](Player& player, auto&) { player.State<Attendance>().days = 365; });
    feature.On<CycleBegan>([](Player& player, const CycleBegan& cycle) {
        cycle.Forget<LoginBonusMaster>(player.State<LoginBonuses>().sequence);
    });
}

} // namespace LocalServer
