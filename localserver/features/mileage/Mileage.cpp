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

    int month = 0;             ///< that the points belong to, counted from the year 0
    bool hasNewRank = false; ///< home has yet to announce it

    FIELDS(month, hasNewRank)
};

/// Last month's points become this month's rank. A month without a visit had none.
void TurnMonth(Player& player, const DayBegan& began) {
    auto& state = player.State<MileageMonth>();
    const int month = began.day.Year() * 12 + began.day.Month();
    const int before = std::exchange(state.month, month);
    if (before == 0 || before == month)
        return;
    MileageStatus& status = player.State<MileageAccount>().status;
    const bool hasEarned = before + 1 == month && status.Point > 0;
    status = {hasEarned ? MileageMaster::Get(status.Point)->Rank : MileageRank::Normal, 0};
    state.hasNewRank = status.Rank != MileageRank::Normal;
}

/// A diamond spent is a mile.
void Earn(Player& player, const StockSpent& spent) {
    if (std::ranges::count(StockMaster::DiamondIds, spent.stockId) == 0)
        return;
    int& point = player.State<MileageAccount>().status.Point;
    const int64_t miles = GetValue(CampaignCategory::Mileage, player.now, spent.amount);
    point = int(std::min<int64_t>(point + miles, INT_MAX));
}

} // namespace

FEATURE(Mileage) {
    feature.Answer(&IUserService::GetMileageStatusAsync,
                   [](Player& player) { return player.State<MileageAccount>().status; });
    feature.On<DayBegan>(TurnMonth);
    feature.On<StockSpent>(Earn);
    feature.On<HomeVisited>([](Player& player, const HomeVisited& visit) {
        if (std::exchange(player.State<MileageMonth>().hasNewRank, false))
            visit.response.MileageRank = player.State<MileageAccount>().status.Rank;
    });
    feature.On<LoginBonusChecked>([](Player& player, const LoginBonusChecked& check) {
        const int rank = int(check.bonus.Type) - int(LoginBonusType::VipBronze) + int(MileageRank::Bronze);
        check.isUnlocked |= rank >= int(MileageRank::Bronze) && rank <= int(player.State<MileageAccount>().status.Rank);
    });
    feature.On<VeteranPrepared>(
        [](Player& player, auto&) { player.State<MileageAccount>().status = {MileageRank::Silver, 1280}; });
}

} // namespace LocalServer
