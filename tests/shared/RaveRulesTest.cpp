/*
 * Checks the rules of the rave event, from the points of one turn up to rewards, shifts and decks.
 * A turn is scored on three themes, music, members and performance; comparing both sides theme by
 * theme decides the turn, and the number of won turns decides the battle. The fixture fills the
 * trend and reward rate tables that scoring reads, so the expected points below depend on its
 * effect values.
 */
#include "shared/events/RaveRules.h"

#include "shared/events/RaveScore.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;

namespace {

class RaveRulesTest : public TableTest {
  protected:
    RaveRulesTest() {
        Fill<EventRaveMusicTrendGroupMaster>(
            R"([{"Id": 3, "EffectValue": 100}, {"Id": 5, "EffectValue": 50}, {"Id": 6, "EffectValue": 20}])");
        Fill<EventRaveMemberTrendMaster>(R"([{"Id": 1, "EffectValue": 100}, {"Id": 2, "EffectValue": 30}])");
        Fill<CommonValueMaster>(R"([{"Type": "EventRaveRewardRateMin", "Value": 50},
                                    {"Type": "EventRaveRewardRateMax", "Value": 200}])");
    }
};

/// A turn whose three votes have these points.
EventRavePlayTurn Turn(int musicHits, int memberHits, int performance) {
    // Music group 3 and member trend 1 are both worth 100, so Turn(2, 1, 10) has 200, 100 and 10
    // points.
    return {.MusicTrendGroupIds = std::vector(size_t(musicHits), 3),
            .MemberTrendIds = {{0, std::vector(size_t(memberHits), 1)}},
            .RecordingScore = performance};
}

TEST_F(RaveRulesTest, ATurnIsTheSumOfItsHits) {
    // Music is 2 * 100 + 50 - 30 = 220; the unknown group 99 adds nothing. Member positions run
    // from 0 to 3, so the hits at 4 and -1 are dropped.
    const RaveUserScore score(EventRavePlayTurn{.MusicTrendGroupIds = {3, 3, 5, 99},
                                                .RepeatPenalty = -30,
                                                .MemberTrendIds = {{1, {1, 2, 99}}, {3, {2}}, {4, {1}}, {-1, {1}}},
                                                .RecordingScore = 400,
                                                .DeckPowerScore = 250});
    // Groups of the table without a hit are listed with 0, while the unknown 99 is not listed.
    EXPECT_TRUE(score.MusicTrendScoreDictionary == (OrderedMap<int, int>{{3, 200}, {5, 50}, {6, 0}}));
    EXPECT_EQ(score.MusicScore, 220);
    EXPECT_THAT(score.MemberScores, ElementsAre(0, 130, 0, 30));
    EXPECT_EQ(score.MemberScore, 160);
    // Adds 400 for the recording and 250 for the deck; music and members are not part of it.
    EXPECT_EQ(score.PlayScore, 650);
}

TEST_F(RaveRulesTest, TheBetterVotesWinTheTurnAndATieIsThePlayers) {
    constexpr int Unbeatable = EventRavePlayTurn::Unmeasurable;
    struct Case {
        EventRavePlayTurn own, other;
        int status, wonThemes;
    };
    // The status is themes won minus themes lost, with ties as 0, whereas the count of won themes
    // includes ties. Music won, members lost and performance tied thus give status 0 but 2 themes.
    // An unmeasurable performance wins all three themes, even against 900 points for music, unless
    // both sides have it.
    for (const auto& [own, other, status, wonThemes] :
         {Case{Turn(2, 2, 20), Turn(1, 1, 10), 3, 3}, Case{Turn(1, 1, 10), Turn(1, 1, 10), 0, 3},
          Case{Turn(2, 1, 10), Turn(1, 2, 10), 0, 2}, Case{Turn(1, 1, 10), Turn(1, 2, 10), -1, 2},
          Case{Turn(9, 4, 9'000), Turn(0, 0, Unbeatable), -3, 0},
          Case{Turn(0, 0, Unbeatable), Turn(0, 0, Unbeatable), 0, 3}}) {
        const RaveScore score({.UserTurns = {own}, .NPCTurns = {other}}, 0);
        EXPECT_EQ(score.ResultStatus(), status);
        EXPECT_EQ(score.CountWonThemes(), wonThemes);
    }
    // The first turn is won by 200 to 100, the second lost by 0 to 100, and the third is a tie,
    // which goes to the player.
    const EventRavePlayResult mixed{.UserTurns = {Turn(2, 0, 0), Turn(0, 0, 0), Turn(1, 0, 0)},
                                    .NPCTurns = {Turn(1, 0, 0), Turn(1, 0, 0), Turn(1, 0, 0)}};
    EXPECT_EQ(CountRaveWins(mixed, 3), 2);
}

TEST_F(RaveRulesTest, HalfOfTheTurnsWinABattle) {
    // Half is rounded up, so 3 turns need 2 wins.
    for (const auto& [turns, needed] : {std::pair{1, 1}, {2, 1}, {3, 2}, {4, 2}}) {
        EXPECT_TRUE(IsRaveWon(needed, turns)) << turns;
        EXPECT_FALSE(IsRaveWon(needed - 1, turns)) << turns;
    }
}

TEST_F(RaveRulesTest, ClubAndFlyerRaiseTheAudienceAndTheRewards) {
    const EventRaveAudience audience{
        .BaseScore = 100, .VictoryOrDefeatScore = 20, .MatchingScore = 15, .JudgementScore = 10};
    EXPECT_THAT(GetRaveAudience(audience, {.RewardRate = 100}, false), ElementsAre(100, 20, 15, 10));
    // The rate is a percentage and the flag doubles: 100 * 1.5 * 2 = 300.
    EXPECT_THAT(GetRaveAudience(audience, {.RewardRate = 150}, true), ElementsAre(300, 60, 45, 30));
    // Fractions are cut off: half of 15 gives 7.
    EXPECT_THAT(GetRaveAudience(audience, {.RewardRate = 50}, false), ElementsAre(50, 10, 7, 5));
    // A rate above the maximum of 200 is ignored and counts as 100; it is not lowered to 200.
    EXPECT_THAT(GetRaveAudience(audience, {.RewardRate = 900}, false), ElementsAre(100, 20, 15, 10)) << "out of bounds";
    EXPECT_EQ(GetRaveRewardAmount(3, {.RewardRate = 150}, false), 4);
    // The amount is cut before it is doubled: 4.5 becomes 4, then 8, not 9.
    EXPECT_EQ(GetRaveRewardAmount(3, {.RewardRate = 150}, true), 8);
}

TEST_F(RaveRulesTest, AShiftHoldsItsLastSecond) {
    const DateTime start(2026, 3, 2);
    // Doubled braces are literal ones for Format. The second shift starts at the very moment the
    // first one ends.
    Fill<EventRaveShiftMaster>(Format(R"([{{"Id": 1, "StartDate": {0}, "EndDate": {1}}},
                                          {{"Id": 2, "StartDate": {1}, "EndDate": {2}}}])",
                                      start.Ticks(), start.AddDays(1).Ticks(), start.AddDays(2).Ticks()));
    const auto find = [&](DateTime now) {
        const auto shift = FindRaveShift(now);
        return shift ? shift->Id : 0;
    };
    EXPECT_EQ(find(start.AddSeconds(-1)), 0);
    // The end date covers its whole second, so here both shifts would match and the earlier one is
    // kept.
    EXPECT_EQ(find(start.AddDays(1).AddSeconds(0.9)), 1);
    EXPECT_EQ(find(start.AddDays(1).AddSeconds(1)), 2);
    EXPECT_EQ(find(start.AddDays(2).AddSeconds(1)), 0);
}

TEST_F(RaveRulesTest, ADeckHasEachCardOnceAndAPartyEachCharacterOnce) {
    // Character 4 has 1 in its history, which makes cards 11 and 41 clash as one character.
    Fill<CharacterMaster>(R"([{"Id": 1, "IdHistories": [1]}, {"Id": 2, "IdHistories": [2]},
                              {"Id": 3, "IdHistories": [3]}, {"Id": 4, "IdHistories": [1, 4]}])");
    Fill<CardMaster>(R"([{"Id": 11, "CharacterId": 1}, {"Id": 12, "CharacterId": 1}, {"Id": 21, "CharacterId": 2},
                         {"Id": 31, "CharacterId": 3}, {"Id": 41, "CharacterId": 4}])");
    // The second argument is the slot and 0 an empty slot. Slots 0 and 1 share a party, while slot
    // 5 belongs to another.
    const std::vector deck{11, 0, 21, 0, 31, 0, 0, 0};
    EXPECT_FALSE(CanUseInRaveDeck(deck, 1, 12)) << "the character is in the party";
    EXPECT_FALSE(CanUseInRaveDeck(deck, 1, 41)) << "the same character, who has joined another unit since";
    EXPECT_TRUE(CanUseInRaveDeck(deck, 0, 12)) << "it takes the place of the other card";
    EXPECT_TRUE(CanUseInRaveDeck(deck, 5, 12));
    EXPECT_FALSE(CanUseInRaveDeck(deck, 5, 11)) << "the card is in another party";
    // Putting a card where it already is must not count as a duplicate.
    EXPECT_TRUE(CanUseInRaveDeck(deck, 0, 11));
    EXPECT_FALSE(CanUseInRaveDeck(deck, 1, 99)) << "no such card";
}

} // namespace
