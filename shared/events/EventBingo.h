#pragma once
#include "shared/events/EventDataBase.h"

#include <span>

namespace Shared {

struct BingoCardMaster;

/// A bingo card: 24 numbers around a free centre.
struct BingoModel {
    std::vector<uint8_t> Numbers; ///< row by row; 0 where it is open
    int CardNumber = 0;           ///< from 1 for each type
    int RemainingBingoBallNum = 0;
    OrderedMap<int, int> GotRewards; ///< counts by reward
    int RestPoint = 0;               ///< towards the next ball
    BingoCardType CardType = BingoCardType::Normal;

    // The protocol does not prescribe the field order.
    FIELDS(Numbers, CardNumber, RemainingBingoBallNum, GotRewards, RestPoint, CardType)
};

struct BingoCardTypeData {
    std::vector<BingoModel> BingoModels; ///< one of each type, in their order
    BingoCardType CurrentCardType = BingoCardType::Normal;

    /// Null when there is none.
    const BingoModel* CurrentBingoModel() const;

    FIELDS(BingoModels, CurrentCardType)
};

/// The balls that a live brought.
struct BingoLottery {
    std::vector<uint8_t> BallNumbers; ///< as they were drawn
    OrderedMap<int, int> Rewards;     ///< counts by reward

    FIELDS(BallNumbers, Rewards)
};

struct EventBingoData : EventDataBase {
    static constexpr EventType UnionTag = EventType::Bingo;

    BingoCardTypeData BingoData;
    std::optional<BingoLottery> Lottery;
    BingoCardType AutoNextCardType = BingoCardType::Normal;

    MORE_FIELDS(EventDataBase, BingoData, Lottery, AutoNextCardType)
};

namespace EventBingo {

constexpr int BingoMaxNumber = 75;
constexpr int BingoNumberCount = 24;

/// A card's rows, columns and two diagonals, as indexes into its numbers. Lines through the free centre have only four.
std::span<const std::vector<int>> BingoIndexes();

struct Lines {
    std::vector<int> Bingo; ///< the complete ones
    std::vector<int> Reach; ///< those that lack one number
};
/// Throws when these are not the numbers of a card.
Lines CheckBingo(std::span<const uint8_t> numbers);

bool ExistBingoCard(BingoCardType cardType);
/// The row for a card number; throws when the table has none.
std::shared_ptr<const BingoCardMaster> GetBingoCardMaster(int cardNumber, BingoCardType cardType);

} // namespace EventBingo
} // namespace Shared
