// The battles of a run. Their score alone decides.
#include "localserver/features/events/EventRecords.h"
#include "localserver/features/growth/GrowthRun.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/RewardMaster.h"

namespace LocalServer {
namespace {

/// The event of a battle; null for any other live.
EventMaster::Row FindEventOfBattle(const LiveStartRequest& live) {
    // An aggregation that the masters lack, or one without an event, ends in null instead of an
    // error. A live with a deck id other than 0 is no battle either, even if its aggregation
    // belongs to a growth event.
    const auto own = EventAggregationBaseMaster::GetOrDefault(live.EventAggregationId);
    const auto event = own ? own->Event() : nullptr;
    return live.DeckId == 0 && event && event->Type == EventType::Growth ? event : nullptr;
}

/// The run that waits for the battle, or null.
GrowthRun* FindOpenBattle(Player& player, const EventMaster& event) {
    auto& run = GetGrowthState(player, event).run;
    // Move sets this check when it stops on a VS block, and CountWin replaces it. The pointer
    // leads into the player's saved state, so it must not be used after Win has taken the run out.
    return run && run->check == GrowthCheckFlag::LiveBeforeCheck ? &*run : nullptr;
}

/// The player's own copies gain from the live. Members that the player lacks are only shown.
void AnswerMembers(Player& player, const LiveMembersAsked& asked) {
    const auto event = FindEventOfBattle(asked.start);
    const GrowthRun* run = event ? FindOpenBattle(player, *event) : nullptr;
    if (!run)
        return;
    // From here on the list has a value, while any early return above leaves it as it came.
    asked.members.emplace();
    for (const GrowthMember& member : run->members) {
        const auto own = player.data.Cards().find(member.CardId);
        asked.members->push_back(own == player.data.Cards().end()
                                     ? Card::CreateMinimumCard(member.CardId, CardIllustType::Normal)
                                     : own->second);
    }
}

// The inventory must hold a value before this is called; FinishBattle sees to that ahead of both
// of its calls.
void Give(Player& player, const EventMaster& event, LiveResult& result, const std::vector<Reward>& rewards) {
    AddChanges(*result.Inventory, player.GiveOrSend(rewards, event.Name));
}

/// The ranking counts the best run, while its points are not settled.
void CountWin(Player& player, const EventMaster& event, GrowthRun& run, int score) {
    // This closes the battle. FindOpenBattle no longer returns the run, so the same battle cannot
    // count twice, and Move accepts the next card.
    run.check = GrowthCheckFlag::LiveCleared;
    run.score += score;
    ++run.battlesWon;
    player.Emit(PlayerAction{MissionCondition::WinGrowthBattles});
    // The amount is the number of wins in this run so far, not a step of one, so battlesWon has to
    // be raised first.
    player.Emit(PlayerAction{
        .condition = MissionCondition::WinGrowthBattlesInARun, .amount = run.battlesWon, .isRecord = true});
    // What goes to the ranking is the sum of the run, this battle included: 300'000 from earlier
    // battles and 200'000 now hand in 500'000.
    if (const auto best = event.GetAggregationOrDefault(EventAggregationType::Highscore);
        best && player.now < event.ResultAnnouncementDate)
        KeepBestEventPoints(player, best->Id, run.score);
}

// The state must hold a run that waits for this battle, as FinishBattle has checked. `data` is
// filled when the last opponent is beaten and stays untouched otherwise.
void Win(Player& player, const EventMaster& event, const GrowthBattleEnemyMaster& enemy, const LiveFinished& live,
         EventGrowthData& data) {
    GrowthState& state = GetGrowthState(player, event);
    CountWin(player, event, *state.run, live.finish.ScoreData.Score);
    std::vector<Reward> rewards;
    for (const auto& row : GrowthBattleEnemyRewardMaster::GetList())
        if (row->EnemyId == enemy.Id)
            rewards.push_back(ToReward(*row));
    Give(player, event, live.result, rewards);
    if (!enemy.IsLastSequence())
        return;
    // The run leaves the state before its end is reported, so its members and score live on in
    // `ended` alone. AddGrowthData then finds no run and the player can start a new one.
    const GrowthRun ended = *std::exchange(state.run, std::nullopt);
    data.AllSequenceTotalScore = ended.score;
    player.Emit(PlayerAction{MissionCondition::EarnSDCards, AddSDCards(state, ended.members, data)});
}

void FinishBattle(Player& player, const LiveFinished& live) {
    const auto event = FindEventOfBattle(live.start);
    if (!event)
        return;
    if (!live.result.Inventory)
        live.result.Inventory.emplace();
    if (!live.result.ModifiedUserLevel) // without it, the game shows no outcome of a battle that ended without HP
        live.result.ModifiedUserLevel = player.data.Profile->Level;
    // It collects what just the end of a run yields, because AddGrowthData cannot find that in the
    // state any more.
    EventGrowthData earned;
    if (const GrowthRun* run = FindOpenBattle(player, *event)) {
        // On a VS block ExtraInfo is the id of the opponent, put there by MakeMap.
        const auto enemy = GrowthBattleEnemyMaster::Get(run->blocks.at(size_t(run->position)).ExtraInfo);
        // Reaching the value exactly is a win. With less, the check stays as it is, so the battle
        // remains open and Move refuses to go on until it is won.
        if (live.finish.ScoreData.Score >= enemy->ConditionValue)
            Win(player, *event, *enemy, live, earned);
    }
    EventResponse response{.EventId = event->Id};
    EventGrowthData data;
    // This reads the state after Win, so a score that has just grown is already in it.
    AddGrowthData(player, *event, data);
    data.FixedCardOverwriteParameters = earned.FixedCardOverwriteParameters;
    // After the last battle the run is gone and AddGrowthData reports 0, so the score kept in
    // `earned` prevails. While the run goes on, the score in the state does.
    data.AllSequenceTotalScore = std::max(data.AllSequenceTotalScore, earned.AllSequenceTotalScore);
    // It is read before the rewards are taken below, so that it does not depend on what this live
    // pays out.
    response.LastRewardRequiredPoints = GetRewardedPoints(player, *event);
    Give(player, *event, live.result, TakePointRewards(player, *event));
    response.EventData = std::move(data);
    AddEventRanks(player, *event, response.EventData);
    live.result.EventData.push_back(std::move(response));
}

} // namespace

FEATURE(GrowthBattles) {
    feature.On<LiveMembersAsked>(AnswerMembers);
    feature.On<LiveFinished>(FinishBattle);
    feature.On<RivalPointsAsked>([](Player&, const RivalPointsAsked& asked) {
        if (const auto event = asked.aggregation.Event(); event && event->Type == EventType::Growth)
            asked.least = 40'000, asked.most = 1'600'000;
    });
}

} // namespace LocalServer
