// The opponents of a shift, and the battles against them. Nothing is random: what the players see before is what plays.
#include "localserver/features/events/EventRecords.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/features/rave/Rave.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/events/RaveRules.h"
#include "shared/events/RaveScore.h"
#include "shared/events/RaveSeason.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IEventRaveService.h"

namespace LocalServer {
namespace {

// Cards lie in consecutive blocks of this size, one block and one song for each turn, so turn 2
// starts at slot `2 * PartySize`.
constexpr size_t PartySize = EventRaveData::PartyDeckCount;

/// The last one cannot be beaten. The third is a club of the game.
constexpr std::array Strengths{80, 100, 120, 0}; // percent
// Places in `Strengths`. The same index picks the roster part, the dice seed and the challenge
// rewards, so reordering `Strengths` must move these with it.
constexpr size_t Npc = 2, Unbeatable = 3;
/// What recording and deck together reach in a turn, by the number of songs that the club plays.
constexpr std::array Performances{350, 700, 1'100, 1'400};

// `target` is what GetTargets sends to the player, `turns` is what Play fights against.
// MakeOpponent builds both in one go, so they agree.
struct Opponent {
    EventRavePlayTarget target;
    std::vector<EventRavePlayTurn> turns;
};

/// Of the songs that everybody finds during the whole shift.
std::vector<int> DrawSongs(const EventRaveShiftMaster& shift, Dice& dice, size_t count) {
    // FindSongs looks at the start of the shift; the next line drops songs that end before the
    // shift does.
    std::vector<int> songs = MusicTrend().FindSongs(UserResponse(), shift.StartDate), drawn;
    std::erase_if(songs, [&](int id) { return MusicMaster::Get(id)->EndDate < shift.EndDate; });
    // Drawn songs leave the list, so none comes twice. If the list runs out, the result is shorter
    // than `count`, and MakeOpponent gives the remaining turns the song id 0.
    while (drawn.size() < count && !songs.empty()) {
        const auto place = songs.begin() + dice.Between(0, int(songs.size()) - 1);
        drawn.push_back(*place);
        songs.erase(place);
    }
    return drawn;
}

/// Cards that the deck's rules allow: the user's own, or else new copies.
std::vector<std::shared_ptr<Card>> DrawCards(const UserResponse& user, Dice& dice, size_t count, DateTime now) {
    std::vector<int> pool, ids;
    for (const auto& card : CardMaster::GetList())
        if (IsValidTerm(*card, now) && !card->Rarity()->IsNavigationCard())
            pool.push_back(card->Id);
    // A shuffle from the back: place `i - 1` swaps with a place from 0 to `i - 1`. It uses the
    // given dice, so the same seed gives the same order.
    for (size_t i = pool.size(); i > 1; --i)
        std::swap(pool[i - 1], pool[size_t(dice.Between(0, int(i) - 1))]);
    // The stable partition puts the user's own cards first and keeps the shuffled order within
    // both halves. A plain partition could reorder them.
    std::ranges::stable_partition(pool, [&](int id) { return user.Cards().contains(id); });
    std::vector<std::shared_ptr<Card>> cards;
    for (size_t slot = 0; slot < count; ++slot) {
        // `ids` holds just the earlier slots, so the rule is checked against those. The chosen
        // card stays in the pool; whether it can come again is up to CanUseInRaveDeck alone. The
        // first slot that nothing fits ends the deck early.
        const auto id = std::ranges::find_if(pool, [&](int card) { return CanUseInRaveDeck(ids, int(slot), card); });
        if (id == pool.end())
            break;
        const auto own = user.Cards().find(*id);
        cards.push_back(own == user.Cards().end() ? Card::CreateMinimumCard(*id, CardIllustType::Normal) : own->second);
        ids.push_back(*id);
    }
    return cards;
}

// Nothing is stored: GetTargets and Play both call this and get the same opponent, because the
// dice depend on shift, club and index and are rolled in a fixed order. Adding or moving a roll
// changes everything drawn after it.
Opponent MakeOpponent(Player& player, const EventRaveShiftMaster& shift, const EventRaveClubMaster& club,
                      size_t index) {
    const auto roster = GetRoster(player.world);
    const auto npcs = EventRaveNPCMaster::GetList().ToList();
    // The index is less than the size of `Strengths`, so each pair of club and index has a number
    // of its own: club 7 with index 2 gives 7 * 4 + 2 = 30.
    Dice dice(uint64_t(shift.Id), uint64_t(club.Id) * Strengths.size() + index);
    // Each index has a part of the roster of its own, so nobody appears twice.
    const int share = int(roster.size() / Strengths.size());
    // With 43 users the share is 10, and index 2 draws from places 20 to 29. The 3 left over at
    // the end are not drawn.
    const int64_t userId = roster.at(size_t(dice.Between(0, share - 1) + int(index) * share));
    const UserResponse user = GetUser(player, userId);
    const auto turnCount = size_t(club.PartyCount);

    EventRavePlayTarget target{.Id = userId, .MusicIds = DrawSongs(shift, dice, turnCount), .Tier = club.TierType};
    target.DeckCards = DrawCards(user, dice, turnCount * PartySize, shift.StartDate);
    // The negative id keeps the game's clubs apart from users. The cards still come from the user
    // drawn above. Without any NPC master, this index stays an ordinary user with a profile.
    if (index == Npc && !npcs.empty())
        target.Id = -dice.Pick(npcs)->Id;
    else
        target.Profile = GetProfile(player, userId);
    // CountAudience turns this tier into the matching score, so it affects the audience as well as
    // the display.
    if (index == Unbeatable)
        target.Tier = RAVEClubTierType::Dominator;
    const auto& rewards = player.world.Settings<RaveSettings>().ChallengeRewards;
    if (index < rewards.size())
        target.ChallengeRewards = rewards[index];

    const auto trends = GetRaveTrends(player.world, shift.Id, club.Id);
    // One song gives 350 and three give 1'100. Counts outside 1 to 4 take the nearest end, so the
    // index stays within the array.
    const int performance = Performances[std::clamp<size_t>(turnCount, 1, Performances.size()) - 1];
    std::vector<EventRavePlayTurn> turns;
    for (size_t turn = 0; turn < turnCount; ++turn) {
        const std::span cards(target.DeckCards);
        // A deck that ran short gives later turns a partial or empty party instead of a span past
        // its end.
        const size_t first = std::min(turn * PartySize, cards.size());
        const int musicId = turn < target.MusicIds.size() ? target.MusicIds[turn] : 0;
        auto& played =
            turns.emplace_back(MakeTurn(player.world, user, trends, musicId,
                                        cards.subspan(first, std::min(PartySize, cards.size() - first)), 0, 0));
        // The two scores that MakeTurn worked out from the real deck are replaced. For three songs
        // at index 0 this is 1'100 * 80 / 100 = 880.
        const int points = performance * Strengths[index] / 100;
        played.RecordingScore =
            index == Unbeatable ? EventRavePlayTurn::Unmeasurable : points * dice.Between(50, 70) / 100;
        // The rest goes to the deck, so the roll moves points between both scores but keeps their
        // sum: 880 with a roll of 55 becomes 484 and 396.
        played.DeckPowerScore = index == Unbeatable ? 0 : points - played.RecordingScore;
        // Taken after both scores are replaced, so that the figures shown beforehand belong to the
        // turn that is played.
        target.DeckPower.push_back(GetExpectation(played));
    }
    return {std::move(target), std::move(turns)};
}

EventRavePlayTargetData GetTargets(Player& player, int eventId, int shiftId, int clubId) {
    const auto shift = RequireShift(player, eventId, shiftId);
    const auto club = RequireClub(player, *shift->Event(), clubId);
    EventRavePlayTargetData data;
    for (size_t index = 0; index < Strengths.size(); ++index)
        data.Opponents.push_back(MakeOpponent(player, *shift, *club, index).target);
    return data;
}

// ---- a battle

Opponent RequireOpponent(Player& player, const EventRaveShiftMaster& shift, const EventRaveClubMaster& club,
                         int64_t targetId) {
    // Opponents are built again until the id matches. An id from another club or an earlier shift
    // is refused unless it turns up here too.
    for (size_t index = 0; index < Strengths.size(); ++index)
        if (auto opponent = MakeOpponent(player, shift, club, index); opponent.target.Id == targetId)
            return opponent;
    throw Refusal(ApiStatusCode::ConditionNotSatisfied);
}

// Checks the slots that this club plays. Later ones may stay 0, since a stored deck has room for
// the largest club.
void RequireCompleteDeck(const EventRaveDeckMusicSet& deck, const EventRaveClubMaster& club) {
    const auto isFilled = [](const std::vector<int>& slots, size_t count) {
        return slots.size() >= count &&
               std::find(slots.begin(), slots.begin() + ptrdiff_t(count), 0) == slots.begin() + ptrdiff_t(count);
    };
    const auto turnCount = size_t(club.PartyCount);
    Require(isFilled(deck.CardIds, turnCount * PartySize) && isFilled(deck.MusicIds, turnCount));
}

// Takes one from the first boost stock that the player has, and refuses if there is none.
void SpendFlyer(Player& player) {
    const auto flyer = StockMaster::FirstOrDefault([&](auto& stock) {
        return stock->Category == StockCategory::RaveBoost && player.data.Stocks()[stock->Id] > 0;
    });
    Require(flyer != nullptr, ApiStatusCode::ValueNotEnough);
    player.Spend(flyer->Id, 1);
}

/// The values are plain; `AddCount` contains the club's rate and the flyer.
EventRaveAudience CountAudience(const EventRavePlayResult& result, const EventRaveClubMaster& club,
                                RAVEClubTierType tier) {
    // A won battle against tier value 3 with 4 won themes has the plain values 100 + 100 + 30 + 40
    // = 270. A lost one gets 20 instead of the second 100, but keeps its themes.
    constexpr int Base = 100, Won = 100, Lost = 20, PerTier = 10, PerTheme = 10;
    const bool isWon = IsRaveWon(CountRaveWins(result, club.PartyCount), club.PartyCount);
    int themes = 0;
    for (int turn = 0; turn < club.PartyCount; ++turn)
        themes += RaveScore(result, turn).CountWonThemes();
    EventRaveAudience audience{.BaseScore = Base,
                               .VictoryOrDefeatScore = isWon ? Won : Lost,
                               .MatchingScore = PerTier * int(tier),
                               .JudgementScore = PerTheme * themes};
    for (const int part : GetRaveAudience(audience, club, result.IsBoostedBonus))
        audience.AddCount += part;
    return audience;
}

/// What the opponent's cell has promised, and more after the first win of the shift.
void GiveRewards(Player& player, const EventMaster& event, const EventRaveClubMaster& club,
                 const EventRavePlayTarget& target, EventRavePlayResult& result) {
    // A copy, so the target's own rewards stay as promised. Entries that come to 0 are left out.
    for (Reward reward : target.ChallengeRewards)
        if (reward.Num = GetRaveRewardAmount(reward.Num, club, result.IsBoostedBonus); reward.Num > 0)
            result.DropRewards.push_back(reward);
    // The exchange marks the win and tells whether there was one before. GetRaveState clears the
    // mark when the shift changes. These rewards are added without the club's rate or the flyer.
    if (!std::exchange(GetRaveState(player, event).hasWon, true))
        std::ranges::copy(player.world.Settings<RaveSettings>().FirstWin, std::back_inserter(result.DropRewards));
    AddChanges(result.Inventory, player.GiveOrSend(result.DropRewards, event.Name));
}

int64_t CountOpenClubs(Player& player, const EventMaster& event) {
    int64_t count = 0;
    for (const auto& club : EventRaveClubMaster::GetList())
        count += IsOpen(player, event, *club);
    return count;
}

EventRavePlayResult Play(Player& player, const EventRavePlayRequest& request) {
    const auto shift = RequireShift(player, request.EventId, request.ShiftId);
    const auto event = shift->Event();
    const auto club = RequireClub(player, *event, request.ClubId);
    RaveState& state = GetRaveState(player, *event);
    const auto deck = GetDeck(state, request.DeckId);
    // Modify stores decks under the club's id, so both ids must be the same.
    Require(request.DeckId == request.ClubId && request.StaminaUseCount == 1);
    RequireCompleteDeck(deck, *club);
    // Deck and opponent are checked before any stamina is spent.
    Opponent opponent = RequireOpponent(player, *shift, *club, request.TargetId);

    EventRavePlayResult result{.NPCTurns = std::move(opponent.turns),
                               .RavePointUseCount = request.StaminaUseCount,
                               .IsBoostedBonus = request.UseBoostBonus};
    player.SpendStamina(StaminaCategory::RavePoint, request.StaminaUseCount);
    if (request.UseBoostBonus)
        SpendFlyer(player);
    // The turns are made before the battles are counted. Otherwise the repeat penalty would
    // already include this battle.
    for (int party = 0; party < club->PartyCount; ++party)
        result.UserTurns.push_back(MakeTurn(player, *event, club->Id, party));
    // Counts by party, so a song set for two parties counts twice.
    for (int party = 0; party < club->PartyCount; ++party)
        ++state.battles[deck.MusicIds[size_t(party)]];

    result.Audience = CountAudience(result, *club, opponent.target.Tier);
    const auto main = GetMainAggregation(*event);
    AddEventPoints(player, main->Id, result.Audience.AddCount);
    if (const auto season = FindRaveSeasonAggregation(FindRaveSeason(event->Id)))
        AddEventPoints(player, season->Id, result.Audience.AddCount);
    // Read after the points were added, so count and rank include this battle.
    result.Audience.CurrentCount = GetAudience(player, *event);
    result.TierRank = result.Audience.Rank = GetTierRank(player, *event);

    if (IsRaveWon(CountRaveWins(result, club->PartyCount), club->PartyCount)) {
        GiveRewards(player, *event, *club, opponent.target, result);
        player.Emit(PlayerAction{MissionCondition::WinRaveBattles});
    }
    // The amount is the total of open clubs, not the newly opened ones. It comes after the points,
    // so a tier reached just now counts.
    player.Emit(PlayerAction{
        .condition = MissionCondition::OpenRaveClubs, .amount = CountOpenClubs(player, *event), .isRecord = true});
    // Read before TakePointRewards runs, so that it is the value from before this battle's point
    // rewards are taken.
    result.LastRewardRequiredPoints = GetRewardedPoints(player, *event);
    AddChanges(result.Inventory, player.GiveOrSend(TakePointRewards(player, *event), event->Name));
    AnyEventData ranks = CreateEventData(event->Type);
    AddEventRanks(player, *event, ranks);
    result.Ranks = BaseOf(ranks)->Ranks;
    result.Staminas = player.data.Staminas;
    return result;
}

} // namespace

FEATURE(RaveBattles) {
    feature.Answer(&IEventRaveService::GetPlayTargetAsync, GetTargets);
    feature.Answer(&IEventRaveService::PlayRaveAsync, Play);
}

} // namespace LocalServer
