#include "localserver/features/mileage/Mileage.h"

#include "localserver/features/home/Home.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/masters/StockMaster.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

struct MileageMonth {
    static constexpr std::string_view Key = "MileageMonth";

    int month = 0;           ///< that the points belong to, counted from the year 0
    bool hasNewRank = false; ///< home has yet to announce it
    int formerMonth = 0;
    MileageStatus former; ///< at the end of that month

    FIELDS(month, hasNewRank, formerMonth, former)
};

/// Last month's points become this month's rank. A month without a visit had none.
void TurnMonth(Player& player, const DayBegan& began) {
    auto& state = player.State<MileageMonth>();
    const int month = began.day.Year() * 12 + began.day.Month();
    const int before = std::exchange(state.month, month);
    if (before == 0 || before == month)
        return;
    MileageStatus& status = player.State<MileageAccount>().status;
    const MileageStatus former = std::exchange(state.former, status);
    const bool hasEarned = before + 1 == month && status.Point > 0;
    const MileageRank earned = hasEarned ? MileageMaster::Get(status.Point)->Rank : MileageRank::Normal;
    if (std::exchange(state.formerMonth, before) == month) // the clock was wrong for a while
        status = former;
    else
        status = {before > month ? status.Rank : MileageRank::Normal, 0};
    state.hasNewRank = earned > status.Rank;
    status.Rank = std::max(status.Rank, earned);
}

/// Each diamond spent earns a mile.
void Earn(Player& player, const StockSpent& spent) {
    if (std::ranges::count(StockMaster::DiamondIds, spent.stockId) == 0)
        return;
    int& point = player.State<MileageAccount>().status.Point;
    const int64_t miles = GetValue(CampaignCategory::Mileage, player.now, spent.amount);
    point = int(std::clamp<int64_t>(point + miles, 0, INT_MAX));
}

void Announce(Player& player, const HomeVisited& visit) {
    const MileageRank rank = player.State<MileageAccount>().status.Rank;
    if (std::exchange(player.State<MileageMonth>().hasNewRank, false))
        visit.response.MileageRank = rank;

    // Home has room for one mileage bonus: the player's own, or the first one to reach.
    const auto shown = ToLoginBonusType(std::max(rank, MileageRank::Bronze));
    for (const auto& bonus : LoginBonusMaster::GetList())
        if (bonus->Type >= LoginBonusType::VipBronze && bonus->Type <= LoginBonusType::VipBlack && bonus->Type != shown)
            visit.response.LoginBonuses.erase(bonus->Id);
}

} // namespace

FEATURE(Mileage) {
    feature.Answer(&IUserService::GetMileageStatusAsync,
                   [](Player& player) { return player.State<MileageAccount>().status; });
    feature.On<DayBegan>(TurnMonth);
    feature.On<StockSpent>(Earn);
    feature.On<HomeVisited>(Announce);
    feature.On<LoginBonusChecked>([](Player& player, const LoginBonusChecked& check) {
        check.isUnlocked |= check.bonus.Type == ToLoginBonusType(player.State<MileageAccount>().status.Rank);
    });
    feature.On<VeteranPrepared>(
        [](Player& player, auto&) { player.State<MileageAccount>().status = {MileageRank::Silver, 1280}; });
}

} // namespace LocalServer
