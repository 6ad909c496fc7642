/*
 * Character missions are tested here: how their progress is counted, how rewards are claimed, and
 * what a claim sets off. The fixture defines one character with two missions for songs and one for
 * owned cards, whose points raise the character's Dig Rank. `Play` supplies the progress, and the
 * tests then claim by mission, by unit or by character. Claims change the state that later claims
 * see, so the order of calls matters in each test.
 */
#include "shared/masters/CharacterRankRewardMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

constexpr int Character = 7, Band = 4, PlayOnce = 1, PlayTwice = 2, OwnTwoCards = 3;

class CharacterMissionsTest : public ServerTest {
  protected:
    CharacterMissionsTest() {
        Fill<UnitMaster>(R"([{"Id": 4}])");
        Fill<CharacterMaster>(R"([{"Id": 7, "IdHistories": [7], "UnitId": 4, "FirstName": "Ilka"}])");
        // Missions 1 and 2 share a condition and differ only in the number of songs, 1 and 2.
        // Mission 3 asks for two cards, which the new player already has, so it can be claimed
        // from the start.
        Fill<CharacterMissionMaster>(
            R"([{"Id": 1, "CharacterId": 7, "ConditionId": 1010001, "ConditionValues": [1], "RewardPoint": 3},
                {"Id": 2, "CharacterId": 7, "ConditionId": 1010001, "ConditionValues": [2], "RewardPoint": 5},
                {"Id": 3, "CharacterId": 7, "ConditionId": 1020006, "ConditionValues": [2], "RewardPoint": 4}])");
        // Rank 5 is out of reach for either 3 or 4 points alone, but not for both together.
        Fill<CharacterRankRewardMaster>(
            R"([{"Id": 1, "Rank": 5, "Category": "Stock", "RewardId": 601, "Amount": 2,
                 "StartDate": 0, "EndDate": 3155378975999999999}])");
        CreateUser();
    }
    // With `hp` 0 the live counts as lost and gives no progress.
    void Play(int hp) {
        const ILiveService lives{client};
        const int64_t playIdx = Run(lives.StartSoloLiveAsync({.ChartIds = {Chart}, .DeckId = 1})).PlayIdx;
        Run(lives.FinishAsync({.PlayIdx = playIdx, .ScoreData = {.Hp = hp}}));
    }
    int GetBonus() { return GetUser().Inventory.BonusDigRankLevel[Character]; }

    IMissionService missions{client};
};

TEST_F(CharacterMissionsTest, SongsWithTheCharacterCountAndTheRewardIsGivenOnce) {
    Play(0);
    EXPECT_EQ(Run(missions.GetCharacterMissionStatusAsync(Character)).at(PlayOnce).Value, 0) << "the live was lost";
    EXPECT_EQ(RefusalOf(missions.ReceiveCharacterMissionRewardAsync(PlayOnce)), ApiStatusCode::ConditionNotSatisfied);
    Play(1);
    // The two are the first song mission and the card mission; the second song mission stands at 1
    // of 2.
    EXPECT_EQ(Run(missions.GetCharacterMissionNotRewardBadgesAsync()).at(Character), 2);
    EXPECT_EQ(Run(missions.ReceiveCharacterMissionRewardAsync(PlayOnce)).BonusDigRankLevel.at(Character), 3);
    EXPECT_EQ(RefusalOf(missions.ReceiveCharacterMissionRewardAsync(PlayOnce)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(GetBonus(), 3);

    const auto statuses = Run(missions.GetCharacterMissionStatusAsync(Character));
    EXPECT_EQ(statuses.at(PlayOnce).State, AchieveState::Completed);
    EXPECT_EQ(statuses.at(PlayTwice).State, AchieveState::None);
    // `JustComplete` means reached but not yet claimed, while `Completed` follows the claim.
    EXPECT_EQ(statuses.at(OwnTwoCards).State, AchieveState::JustComplete);
}

TEST_F(CharacterMissionsTest, AUnitReceivesAllAtOnceAndThePresentsOfTheNewRank) {
    Play(1);
    const auto response = Run(missions.ReceiveAllCharacterMissionRewardPerUnitAsync(Band));
    EXPECT_EQ(response.ReceivedIds, (std::vector{PlayOnce, OwnTwoCards}));
    EXPECT_EQ(response.BeforeDigRanks.at(Character), 0);
    // 3 + 4 points are added in one claim. The rank jumps from 0 to 7 and passes 5, so the reward
    // of that rank must be sent although the rank never stood at exactly 5.
    EXPECT_EQ(response.AfterDigRanks.at(Character), 7);
    EXPECT_EQ(GetBonus(), 7);
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    EXPECT_TRUE(std::ranges::any_of(presents, [](const auto& entry) {
        return entry.second.Message == "For the new Dig Rank of Ilka" && entry.second.Reward.Id == Ticket;
    }));
    // With nothing left to claim, the character drops out of the badges and a second claim is
    // refused.
    EXPECT_TRUE(Run(missions.GetCharacterMissionNotRewardBadgesAsync()).empty());
    EXPECT_EQ(RefusalOf(missions.ReceiveAllCharacterMissionRewardPerUnitAsync(Band)),
              ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(CharacterMissionsTest, ARewardMayBeTheFirstCardOfAnotherCharacter) {
    // Character 8 has missions of its own but no card until the claim hands out card 13. The claim
    // for character 7 thus gives a second character its first card while it is being carried out.
    Fill<CharacterMaster>(
        R"([{"Id": 7, "IdHistories": [7], "UnitId": 4}, {"Id": 8, "IdHistories": [8], "UnitId": 4}])");
    Fill<CardMaster>(R"([{"Id": 11, "CharacterId": 7, "RarityId": 1}, {"Id": 12, "CharacterId": 7, "RarityId": 1},
                         {"Id": 13, "CharacterId": 8, "RarityId": 1}])");
    Fill<RewardMaster>(R"([{"Id": 1, "Category": "Card", "RewardId": 13, "Amount": 1}])");
    Fill<CharacterMissionMaster>(
        R"([{"Id": 3, "CharacterId": 7, "ConditionId": 1020006, "ConditionValues": [2], "RewardIds": [1]},
            {"Id": 4, "CharacterId": 8, "ConditionId": 1020006, "ConditionValues": [2]},
            {"Id": 5, "CharacterId": 8, "ConditionId": 1020006, "ConditionValues": [3]}])");
    const auto response = Run(missions.ReceiveAllCharacterMissionRewardAsync(Character));
    EXPECT_TRUE(response.Inventory.Cards.contains(13));
    // Cards 11 and 12 make up this value; the new card belongs to the other character.
    EXPECT_EQ(response.CurrentValues.at(OwnTwoCards), 2);
}

} // namespace
