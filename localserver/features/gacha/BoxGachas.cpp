/*
 * Runs gachas that draw from a box with a limited content. GetBox opens the first box on first use
 * and returns the stored status, which the other calls change in place. In each box the player has
 * to set a jackpot before drawing, and ShiftNext replaces the box once its condition is met. When
 * an event restarts, its box is forgotten, so the next access opens the first one again.
 */
#include "localserver/game/Events.h"
#include "localserver/game/Feature.h"
#include "shared/masters/BoxGachaMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IBoxGachaService.h"

namespace LocalServer {
namespace {

struct Boxes {
    static constexpr std::string_view Key = "BoxGachas";

    OrderedMap<int, BoxGachaStatus> byGacha;

    FIELDS(byGacha)
};

BoxGachaStatus Open(const BoxGachaMaster& gacha, int step) {
    Require(!gacha.TableIds.empty());
    BoxGachaStatus box{.StepNumber = step};
    for (const auto& row : gacha.GetBox(step))
        box.LeftRewards[row->Id] = row->MaxCount;
    return box;
}

BoxGachaStatus& GetBox(Player& player, int gachaId) {
    const auto gacha = BoxGachaMaster::Get(gachaId);
    // Indexing creates an entry with step 0 for a gacha that was not used before. Real steps begin
    // at 1, so 0 marks a box that has yet to be opened.
    BoxGachaStatus& box = player.State<Boxes>().byGacha[gachaId];
    if (box.StepNumber == 0)
        box = Open(*gacha, 1);
    return box;
}

void SetJackpot(Player& player, int gachaId, int rowId) {
    BoxGachaStatus& box = GetBox(player, gachaId);
    // The jackpot can be set once per box; opening the next box makes a new choice necessary.
    Require(box.SelectedJackpotId <= 0 && BoxGachaTableMaster::Get(rowId)->IsJackpot(gachaId));
    box.SelectedJackpotId = rowId;
    box.LeftRewards[rowId] = 1;
}

/// Draws one item. All remaining items are equally likely.
int TakeOne(Player& player, BoxGachaStatus& box) {
    // Each row weighs as much as it has items left. With 3, 1 and 6 left, a roll of 4 becomes 1
    // after the first row and 0 after the second, which is taken. A row with 0 left cannot reduce
    // the roll and is passed over.
    int count = 0;
    for (const auto& [id, left] : box.LeftRewards)
        count += left;
    int roll = player.world.dice.Between(1, count);
    for (auto& [id, left] : box.LeftRewards)
        if ((roll -= left) <= 0) {
            --left;
            return id;
        }
    throw Refusal(ApiStatusCode::ConditionNotSatisfied);
}

BoxGachaResponse Draw(Player& player, int gachaId, int count) {
    BoxGachaStatus& box = GetBox(player, gachaId);
    Require(count > 0 && box.SelectedJackpotId > 0 && box.CanDraw(count));
    const auto gacha = BoxGachaMaster::Get(gachaId);
    // Multiplied in 64 bits and capped, so that a huge count cannot wrap around to a small price.
    player.Spend(gacha->StockId, int(std::min<int64_t>(int64_t(gacha->StockAmount) * count, INT_MAX)));
    BoxGachaResponse response;
    // Read after the payment, so that the client sees the reduced balance.
    response.Inventory.Stocks[gacha->StockId] = player.data.Stocks()[gacha->StockId];
    for (int i = 0; i < count; ++i) {
        const auto row = BoxGachaTableMaster::Get(TakeOne(player, box));
        response.GotRewardIds.push_back(row->Id);
        AddChanges(response.Inventory,
                   player.GiveOrSend({{row->Category, row->RewardId, row->Amount}}, "Drawn from a box"));
    }
    return response;
}

BoxGachaStatus ShiftNext(Player& player, int gachaId) {
    BoxGachaStatus& box = GetBox(player, gachaId);
    const auto gacha = BoxGachaMaster::Get(gachaId);
    const bool isLast = box.StepNumber >= int(gacha->TableIds.size());
    // A box before the last may be left as soon as its jackpot is won. From the last one on, the
    // box has to be emptied first. With 3 tables, this applies to step 3 and to the further steps,
    // since the number keeps growing.
    Require(isLast ? box.SelectedJackpotId > 0 && box.IsEmpty() : box.GotJackpot());
    return box = Open(*gacha, box.StepNumber + 1);
}

/// An event that returns has its first box again.
void BeginBoxesAnew(Player& player, const CycleBegan& cycle) {
    for (const auto& event : EventMaster::GetList())
        if (cycle.Restarts(*event))
            player.State<Boxes>().byGacha.erase(event->BoxGachaId);
}

} // namespace

FEATURE(BoxGachas) {
    feature.Answer(&IBoxGachaService::GetStatusAsync, [](Player& player, int id) { return GetBox(player, id); });
    feature.Answer(&IBoxGachaService::SetJackpotAsync, SetJackpot);
    feature.Answer(&IBoxGachaService::DrawAsync, Draw);
    feature.Answer(&IBoxGachaService::ShiftNextBoxAsync, ShiftNext);
    feature.On<CycleBegan>(BeginBoxesAnew);
}

} // namespace LocalServer
