/*
 * Judges poker hands and finds the character hands that a player's cards contain. `GetHand` runs
 * every selection of five cards through `Judge`, keeps the best category and then reduces the
 * winning five to the cards that make the hand. Character hands ignore number and suit and ask
 * only which characters are present.
 */
#include "shared/events/EventPoker.h"

#include "shared/masters/PokerCharacterHandMaster.h"
#include "shared/masters/TrumpCharacterMaster.h"

#include <algorithm>
#include <array>

namespace Shared {

TrumpCharacterMaster::Row EventTrump::Master() const {
    return TrumpCharacterMaster::FirstOrDefault([this](auto& look) {
        return look->CharacterId == CharacterId && std::ranges::find(look->NoOnly, Number) != look->NoOnly.end();
    });
}

namespace EventPoker {
namespace {

using Five = std::array<EventTrump, 5>;

/// How many of the cards have the same number as this one.
int CountLike(const Five& cards, const EventTrump& card) {
    return int(std::ranges::count(cards, card.Number, &EventTrump::Number));
}

PokerHandCategory Judge(const Five& cards) {
    bool isFlush = std::ranges::count(cards, cards[0].Suit, &EventTrump::Suit) == 5;
    std::array<int, 5> numbers;
    std::ranges::transform(cards, numbers.begin(), &EventTrump::Number);
    std::ranges::sort(numbers);
    // The ace is 1 and sorts first, so the straight from ten to ace needs its own test; 1 to 5
    // passes the general one.
    bool isRoyal = numbers == std::array{1, 10, 11, 12, 13};
    bool isStraight =
        isRoyal || std::ranges::adjacent_find(numbers, [](int a, int b) { return b != a + 1; }) == numbers.end();
    if (isFlush && isStraight)
        return isRoyal ? PokerHandCategory::RoyalStraightFlush : PokerHandCategory::StraightFlush;

    // Adds up for each card how many have its number: 2 + 2 + 1 + 1 + 1 for one pair, 3 + 3 + 3 + 2 + 2 for a full
    // house.
    int likes = 0;
    for (auto& card : cards)
        likes += CountLike(cards, card);
    // Four of a kind adds up to 4 × 4 + 1 = 17, three of a kind to 3 × 3 + 2 = 11, and two pairs
    // to 4 × 2 + 1 = 9. A straight has five different numbers, hence 5, so it can be tested last.
    auto category = likes > 13    ? PokerHandCategory::FourOfAKind
                    : likes == 13 ? PokerHandCategory::FullHouse
                    : likes == 11 ? PokerHandCategory::ThreeOfAKind
                    : likes == 9  ? PokerHandCategory::TwoPair
                    : likes == 7  ? PokerHandCategory::OnePair
                    : isStraight  ? PokerHandCategory::Straight
                                  : PokerHandCategory::HighCard;
    // Better categories have smaller values, so a flush replaces all that rank below it.
    return isFlush ? std::min(category, PokerHandCategory::Flush) : category;
}

std::vector<EventTrump> CardsOf(PokerHandCategory category, const Five& cards) {
    std::vector<EventTrump> counting;
    // In these categories only cards that share their number count, which leaves none for
    // `HighCard`. Full houses, flushes and straights keep all five.
    bool isOfNumbers = category == PokerHandCategory::FourOfAKind || category >= PokerHandCategory::ThreeOfAKind;
    std::ranges::copy_if(cards, std::back_inserter(counting),
                         [&](auto& card) { return !isOfNumbers || CountLike(cards, card) > 1; });
    return counting;
}

/// Whether the cards show all of these characters.
bool HasAll(std::span<const EventTrump> cards, std::span<const int> characterIds) {
    return std::ranges::all_of(
        characterIds, [&](int id) { return std::ranges::find(cards, id, &EventTrump::CharacterId) != cards.end(); });
}

} // namespace

Hand GetHand(std::span<const EventTrump> cards) {
    if (cards.size() < 5)
        throw Error("a poker hand needs five cards");
    std::optional<PokerHandCategory> best;
    Five bestCards;
    // Tries all selections of five cards, beginning with the first five.
    std::vector<char> isTaken(cards.size());
    // With the taken places in front, stepping to previous permutations visits each selection once
    // and ends after the last: 21 rounds for seven cards.
    std::fill_n(isTaken.begin(), 5, true);
    do {
        Five five;
        for (size_t i = 0, taken = 0; i < cards.size(); ++i)
            if (isTaken[i])
                five[taken++] = cards[i];
        // Only categories are compared, not the numbers within them, and the strict test keeps the
        // earlier selection on a tie.
        if (auto category = Judge(five); !best || category < *best)
            best = category, bestCards = five;
    } while (std::ranges::prev_permutation(isTaken).found);
    return {*best, CardsOf(*best, bestCards)};
}

CharacterHands CalculateAllCharacterHands(std::span<const EventTrump> cards) {
    return PokerCharacterHandMaster::Where([&](auto& hand) { return HasAll(cards, hand->CharacterIds); }).ToList();
}

CharacterHands CalculateCharacterHands(std::span<const EventTrump> cards, int flipCount) {
    auto hands = CalculateAllCharacterHands(cards);
    // The count is limited to the range from 0 to the number of cards. With seven cards and a
    // count of 3, hands that the first four already show are dropped.
    auto before = cards.first(cards.size() - std::min(cards.size(), size_t(std::max(flipCount, 0))));
    if (before.size() != FixedCardNum)
        std::erase_if(hands, [&](auto& hand) { return HasAll(before, hand->CharacterIds); });
    return hands;
}

} // namespace EventPoker
} // namespace Shared
