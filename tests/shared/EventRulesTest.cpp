#include "engine/wire/MessagePack.h"
#include "shared/events/EventResponse.h"
#include "shared/events/GrowthMap.h"
#include "shared/events/SugorokuPlay.h"

#include <gmock/gmock.h>

using namespace Shared;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// "A0 10c": numbers with a suit from a to d.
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

TEST(EventPokerTest, FindsCharactersThatCameTogether) {
    std::vector<EventTrump> cards = {{.CharacterId = 1}, {.CharacterId = 2}, {.CharacterId = 3}, {.CharacterId = 1}};
    using namespace EventPoker;
    EXPECT_TRUE(HasCharacters(cards, std::array{1, 3}));
    EXPECT_FALSE(HasCharacters(cards, std::array{1, 4}));
    EXPECT_TRUE(HasNewCharacters(cards, 2, std::array{1, 2})); // everything is new after the first two cards
    EXPECT_FALSE(HasNewCharacters(cards, 1, std::array{1, 3}));
    cards.push_back({.CharacterId = 5});
    EXPECT_TRUE(HasNewCharacters(cards, 1, std::array{5, 1}));
}

TEST(EventBingoTest, FindsLines) {
    std::vector<uint8_t> numbers(24, 9);
    EXPECT_THAT(EventBingo::CheckBingo(numbers).Reach, IsEmpty());
    for (int place : {0, 6, 17, 23, 10, 11, 12, 2, 7, 16})
        numbers[size_t(place)] = 0;
    auto lines = EventBingo::CheckBingo(numbers);
    EXPECT_THAT(lines.Bingo, ElementsAre(10));
    EXPECT_THAT(lines.Reach, ElementsAre(2, 7));
    numbers.pop_back();
    EXPECT_THROW(EventBingo::CheckBingo(numbers), Error);
    EXPECT_THROW(EventBingo::CheckBingo({}), Error);
}

TEST(GrowthMapTest, ValuesActionCards) {
    GrowthActionCard card{.CardId = 5, .Level = 2, .EffectBaseValue = 15, .MoveCount = 3};
    EXPECT_EQ(card.GetEffectValue({}), 45);
    EXPECT_EQ(card.GetEffectValue({.Level = 1000}), 50); // 49.5
    EXPECT_EQ(card.GetEffectValue({.Level = 1000, .SameCharacter = 5000, .Pickup = 2000}, 2), 178);
    EXPECT_EQ(GrowthActionCard().GetEffectValue({.Level = 1000}), 0);

    using Parameter = std::pair<int, int>;
    EXPECT_THAT(GetMemberCardParameters({70, 90, 70}, 2), ElementsAre(Parameter(1, 90), Parameter(2, 70)));
}

TEST(SugorokuTest, EndsBonuses) {
    DateTime now(2026, 5, 1, 12);
    SugorokuBonus bonus{.BonusRemainValue = 0, .BonusStartDate = now, .BonusEndDate = now};
    EXPECT_TRUE(bonus.IsValid(SugorokuBonusTimeType::Time, now));
    EXPECT_FALSE(bonus.IsValid(SugorokuBonusTimeType::Time, now.AddSeconds(1)));
    EXPECT_FALSE(bonus.IsValid(SugorokuBonusTimeType::Time, now.AddSeconds(-1)));
    EXPECT_FALSE(bonus.IsValid(SugorokuBonusTimeType::Once, now));
    bonus.BonusRemainValue = 1;
    EXPECT_TRUE(bonus.IsValid(SugorokuBonusTimeType::MoveCount, now));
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

} // namespace
