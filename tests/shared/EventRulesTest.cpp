#include "shared/events/EventResponse.h"
#include "shared/events/GrowthMap.h"
#include "shared/events/Sugoroku.h"
#include "shared/masters/BingoCardMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/GrowthActionCardLevelValueMaster.h"
#include "shared/masters/GrowthActionCardValueMaster.h"
#include "shared/masters/GrowthSpecificBonusMaster.h"
#include "shared/masters/PokerCharacterHandMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/SlotBonusTimeMaster.h"
#include "shared/masters/SugorokuBonusMaster.h"
#include "shared/masters/TrumpCharacterMaster.h"
#include "shared/player/UserResponse.h"
#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class EventTableTest : public TableTest {};

/// "1a 10c": numbers with a suit from a to d.
std::vector<EventTrump> Cards(std::string_view text) {
    std::vector<EventTrump> cards;
    for (size_t start = 0; start < text.size();) {
        size_t end = std::min(text.find(' ', start), text.size());
        cards.push_back({std::stoi(std::string(text.substr(start))), text[end - 1] - 'a', int(cards.size())});
        start = end + 1;
    }
    return cards;
}

TEST(EventPokerTest, FindsTheBestHand) {
    struct Case {
        const char* cards;
        PokerHandCategory category;
        const char* counting;
    } cases[] = {
        {"13a 1a 12a 10a 11a 1b 1c", PokerHandCategory::RoyalStraightFlush, "13a 1a 12a 10a 11a"},
        {"5a 4a 3a 2a 1a", PokerHandCategory::StraightFlush, "5a 4a 3a 2a 1a"},
        {"7a 7b 9a 7c 7d 9b 9c", PokerHandCategory::FourOfAKind, "7a 7b 7c 7d"},
        {"7a 9a 7b 9b 9c 2a", PokerHandCategory::FullHouse, "7a 9a 7b 9b 9c"},
        {"2a 4a 6a 8a 10a 10b 10c", PokerHandCategory::Flush, "2a 4a 6a 8a 10a"},
        {"10a 11b 12a 13a 1c", PokerHandCategory::Straight, "10a 11b 12a 13a 1c"},
        {"11b 12a 13a 1c 2a", PokerHandCategory::HighCard, ""},
        {"3a 5b 3b 9a 3c", PokerHandCategory::ThreeOfAKind, "3a 3b 3c"},
        {"3a 5b 3b 9a 5c", PokerHandCategory::TwoPair, "3a 5b 3b 5c"},
        // Of three pairs, those that come first.
        {"3a 5b 3b 9a 5c 9b", PokerHandCategory::TwoPair, "3a 5b 3b 5c"},
        {"3a 5b 7b 9a 5c", PokerHandCategory::OnePair, "5b 5c"},
    };
    for (auto& [text, category, counting] : cases) {
        auto hand = EventPoker::GetHand(Cards(text));
        EXPECT_EQ(ToText(hand.Category), ToText(category)) << text;
        auto expected = Cards(counting);
        EXPECT_TRUE(std::ranges::equal(
            hand.Cards, expected, {}, [](auto& card) { return std::pair(card.Number, card.Suit); },
            [](auto& card) { return std::pair(card.Number, card.Suit); }))
            << text;
    }
    EXPECT_THROW(EventPoker::GetHand(Cards("1a 2a 3a 4a")), Error);
    EXPECT_THROW(EventPoker::GetHand({}), Error);
}

TEST_F(EventTableTest, AHandWinsTheWholePartOfItsCoins) {
    const struct {
        float multiplier;
        int bet, win;
    } cases[] = {{1.4f, 100, 140}, {1.15f, 100, 115}, {1.5f, 333, 499}, {50, 100'000'000, INT_MAX}};
    for (const auto& [multiplier, bet, win] : cases) {
        Fill<PokerCoinMultiplierMaster>(Format(R"([{{"Hand": "Flush", "Multiplier": {0}}}])", multiplier));
        EXPECT_EQ(PokerCoinMultiplierMaster::GetWin(PokerHandCategory::Flush, bet), win);
    }
}

TEST_F(EventTableTest, FindsCharactersThatCameTogether) {
    Fill<PokerCharacterHandMaster>(R"([{"Id": 1, "CharacterIds": [1, 2]}, {"Id": 2, "CharacterIds": [1, 3]},
                                       {"Id": 3, "CharacterIds": [5, 1]}, {"Id": 4, "CharacterIds": [5, 6]}])");
    std::vector<EventTrump> cards = {{.CharacterId = 1}, {.CharacterId = 2}, {.CharacterId = 3}, {.CharacterId = 1}};
    auto ids = [](const EventPoker::CharacterHands& hands) {
        std::vector<int> ids;
        std::ranges::transform(hands, std::back_inserter(ids), [](auto& hand) { return hand->Id; });
        return ids;
    };
    EXPECT_THAT(ids(EventPoker::CalculateAllCharacterHands(cards)), ElementsAre(1, 2));
    EXPECT_THAT(ids(EventPoker::CalculateCharacterHands(cards, 2)), ElementsAre(1, 2)); // all are new
    EXPECT_THAT(ids(EventPoker::CalculateCharacterHands(cards, 1)), IsEmpty());
    cards.push_back({.CharacterId = 5});
    EXPECT_THAT(ids(EventPoker::CalculateCharacterHands(cards, 1)), ElementsAre(3));

    Fill<TrumpCharacterMaster>(R"([{"Id": 1, "CharacterId": 7, "NoOnly": [1, 2]},
                                   {"Id": 2, "CharacterId": 7, "NoOnly": [11, 12]}])");
    EXPECT_EQ((EventTrump{.Number = 12, .CharacterId = 7}.Master()->Id), 2);
    EXPECT_EQ((EventTrump{.Number = 5, .CharacterId = 7}.Master()), nullptr);
}

TEST(EventBingoTest, FindsLines) {
    std::vector<uint8_t> numbers(24, 9);
    EXPECT_THAT(EventBingo::CheckBingo(numbers).Reach, IsEmpty());
    for (int position : {0, 6, 17, 23, 10, 11, 12, 2, 7, 16})
        numbers[size_t(position)] = 0;
    auto lines = EventBingo::CheckBingo(numbers);
    EXPECT_THAT(lines.Bingo, ElementsAre(10));
    EXPECT_THAT(lines.Reach, ElementsAre(2, 7));
    numbers.pop_back();
    EXPECT_THROW(EventBingo::CheckBingo(numbers), Error);
    EXPECT_THROW(EventBingo::CheckBingo({}), Error);
}

TEST_F(EventTableTest, FindsTheRowThatHoldsFromANumberOn) {
    Fill<BingoCardMaster>(
        R"([{"Id": 1, "CardType": 0, "MinCardNumber": 1}, {"Id": 2, "CardType": 0, "MinCardNumber": 5},
                              {"Id": 3, "CardType": 1, "MinCardNumber": 2}])");
    EXPECT_EQ(EventBingo::GetBingoCardMaster(4, BingoCardType::Normal)->Id, 1);
    EXPECT_EQ(EventBingo::GetBingoCardMaster(5, BingoCardType::Normal)->Id, 2);
    EXPECT_THROW(EventBingo::GetBingoCardMaster(1, BingoCardType::Special), Error);
    EXPECT_TRUE(EventBingo::ExistBingoCard(BingoCardType::Special));

    Fill<SlotBonusTimeMaster>(R"([{"EventId": 8, "ExtendCount": 0, "StockId": 1},
                                  {"EventId": 8, "ExtendCount": 3, "StockId": 2}])");
    EXPECT_EQ(EventSlot::GetSlotBonusTimeMaster(8, 2)->StockId, 1);
    EXPECT_EQ(EventSlot::GetSlotBonusTimeMaster(8, 9)->StockId, 2);
    EXPECT_EQ(EventSlot::GetSlotBonusTimeMaster(9, 9), nullptr);
}

TEST_F(EventTableTest, ShowsTheHpOfABoss) {
    Fill<RaidBossMaster>(R"([{"Id": 1, "Hp": 5000000000}, {"Id": 2, "Hp": 1000}])");
    Fill<RaidSpecialBossMaster>(R"([{"Id": 1, "BossIds": [2]}])");
    Fill<CommonValueMaster>(R"([{"Type": 801, "Value": 0}, {"Type": 802, "Value": 1}])");
    EXPECT_EQ((RaidBossInfo{.BossId = 1, .Hp = 4'000'000'000}.CurrentHp()), 4'000'000'000);
    EXPECT_EQ((RaidBossInfo{.BossId = 2, .Hp = 400, .BeforeHp = 700}.CurrentHp()), 600);
    EXPECT_EQ((RaidBossInfo{.BossId = 2, .Hp = 400, .BeforeHp = 700}.StartHp()), 300);
    EXPECT_EQ((RaidBossInfo{.BossId = 3, .Hp = 400}.CurrentHp()), 400);
}

TEST_F(EventTableTest, ValuesActionCards) {
    Fill<CharacterMaster>(R"([{"Id": 1, "IdHistories": [1]}, {"Id": 2, "IdHistories": [2]}])");
    Fill<CardMaster>(R"([{"Id": 11, "CharacterId": 1, "RarityId": 4}, {"Id": 12, "CharacterId": 1, "RarityId": 4},
                         {"Id": 21, "CharacterId": 2, "RarityId": 4}])");
    Fill<GrowthActionCardValueMaster>(R"([{"CardLevel": 60, "Value": 15}])");
    Fill<GrowthActionCardLevelValueMaster>(R"([{"Level": 3, "Rate": 1000}])");

    UserResponse player;
    player.Cards()[11] = std::make_shared<Card>();
    player.Cards()[11]->Level.Value = 60, player.Cards()[11]->StackCount = 2;
    auto action = GrowthActionCard::CreateGrowthActionCard(11, player);
    EXPECT_EQ(action.GetEffectValue(), 17); // 16.5
    action.MoveCount = 3;

    GrowthSpecificBonusMaster bonus;
    bonus.CardIds = {11}, bonus.BonusRate = 2000, bonus.SameCharacterBonusRate = 5000;
    EXPECT_EQ(action.GetEffectValue({.CardId = 21}, &bonus, 1), 59);  // 49.5 × 1.2
    EXPECT_EQ(action.GetEffectValue({.CardId = 12}, &bonus, 2), 178); // 49.5 × 1.2 × 1.5 × 2
    EXPECT_EQ(GrowthActionCard().GetEffectValue({.CardId = 12}, &bonus, 2), 0);
    EXPECT_EQ(GrowthActionCard::CreateGrowthActionCard(21, player).GetEffectValue(), 0);

    using MatchType = EventSpecificBonusMaster::MatchType;
    std::vector<GrowthMember> members = {{.CardId = 0}, {.CardId = 12}};
    EXPECT_EQ(action.ConvertSpecificBonusToMatchType({}, &bonus), MatchType::Character);
    bonus.CardIds.clear();
    EXPECT_EQ(action.ConvertSpecificBonusToMatchType(members, &bonus), MatchType::Character);
    EXPECT_EQ(action.ConvertSpecificBonusToMatchType(std::span(members).first(1), &bonus), MatchType::None);
}

TEST_F(EventTableTest, EndsBonuses) {
    Fill<SugorokuBonusMaster>(R"([{"Id": 1, "BonusTimeType": "Time"}, {"Id": 2, "BonusTimeType": "Once"}])");
    DateTime now(2026, 5, 1, 12);
    SugorokuBonus bonus{.BonusDataId = 1, .BonusStartDate = now, .BonusEndDate = now};
    EXPECT_TRUE(bonus.IsValid(now));
    EXPECT_FALSE(bonus.IsValid(now.AddSeconds(1)));
    EXPECT_FALSE(bonus.IsValid(now.AddSeconds(-1)));
    bonus.BonusDataId = 2;
    EXPECT_FALSE(bonus.IsValid(now));
    bonus.BonusRemainValue = 1;
    EXPECT_TRUE(bonus.IsValid(now));
}

TEST_F(EventTableTest, FindsSkillsByTheRarityOfACard) {
    Fill<CardMaster>(R"([{"Id": 1, "RarityId": 1}, {"Id": 2, "RarityId": 2}])");
    Fill<RarityMaster>(R"([{"Id": 1, "Value": 3000}, {"Id": 2, "Value": 5000}])");
    EXPECT_EQ(SugorokuLogic::GetSkillId(1, 12, 5), 1'031'205);
    EXPECT_EQ(SugorokuLogic::GetSkillId(2, 12, 5), 1'041'205);
}

TEST(EventResponseTest, TravelsWithDataOfItsKind) {
    EventResponse response{.EventId = 8, .EventData = EventSlotData()};
    auto& slot = std::get<EventSlotData>(response.EventData);
    slot.Ranks[{70, EventRank::MainNumber}].Point = 300;
    slot.SlotPlayCounts = {4, 0, 1};

    auto received = FromMessagePack<EventResponse>(ToMessagePack(response));
    EXPECT_EQ(BaseOf(received.EventData)->Ranks.at({70, 0}).Point, 300);
    EXPECT_THAT(std::get<EventSlotData>(received.EventData).SlotPlayCounts, ElementsAre(4, 0, 1));
    EXPECT_EQ(BaseOf(FromMessagePack<EventResponse>(ToMessagePack(EventResponse())).EventData), nullptr);

    // The tag is the kind of the event.
    EXPECT_THAT(ToMessagePack(response.EventData), testing::StartsWith("\x92\x05"));
}

TEST_F(EventTableTest, DescribesEffects) {
    Fill<CharacterMaster>(R"([{"Id": 7, "FullName": "Ada Reed"}])");
    Fill<CardMaster>(R"([{"Id": 1, "CardName": "Tide", "CharacterId": 7}])");
    using Type = GrowthBlockEffectType;
    auto describe = [](Type type, int value, GrowthEffectTypeOperator how, int cardId, int turns) {
        return GrowthBlockEffect{type, {}, 0, value, how}.GetEffectDescription(cardId, turns);
    };
    EXPECT_EQ(describe(Type::HeartExp, -30, GrowthEffectTypeOperator::Step, 1, 0), "[Tide]Ada Reed: Heart down by 30");
    EXPECT_EQ(describe(Type::TrainingBonus, 1250, GrowthEffectTypeOperator::Rate, 0, 3),
              "Action Cards: Training up by 12.5% (turns left: 3)");
    EXPECT_EQ(describe(Type::LiveBattle, 1, {}, 0, 3), "");
}

} // namespace
