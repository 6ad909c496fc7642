/*
 * Finds the complete and nearly complete lines of a bingo card and looks up cards by type and
 * number. A number that is still closed is nonzero and an opened one is 0, so checking a line
 * means counting its nonzero places.
 */
#include "shared/events/EventBingo.h"

#include "engine/core/Format.h"
#include "shared/masters/BingoCardMaster.h"

#include <algorithm>

namespace Shared {

const BingoModel* BingoCardTypeData::CurrentBingoModel() const {
    auto model = std::ranges::find(BingoModels, CurrentCardType, &BingoModel::CardType);
    return model == BingoModels.end() ? nullptr : &*model;
}

namespace EventBingo {

std::span<const std::vector<int>> BingoIndexes() {
    // The centre has no index, so the places after it move up by one: 11 is left of it and 12
    // right. Callers get positions in this list: 0 to 4 are rows, 5 to 9 columns, 10 and 11
    // diagonals.
    static const std::vector<std::vector<int>> lines = {
        {0, 1, 2, 3, 4},      {5, 6, 7, 8, 9},    {10, 11, 12, 13},   {14, 15, 16, 17, 18},
        {19, 20, 21, 22, 23}, {0, 5, 10, 14, 19}, {1, 6, 11, 15, 20}, {2, 7, 16, 21},
        {3, 8, 12, 17, 22},   {4, 9, 13, 18, 23}, {0, 6, 17, 23},     {4, 8, 15, 19},
    };
    return lines;
}

Lines CheckBingo(std::span<const uint8_t> numbers) {
    if (numbers.size() != BingoNumberCount)
        throw Error(Format("a bingo card has {0} numbers, not {1}", numbers.size(), BingoNumberCount));
    Lines lines;
    for (int line = 0; auto& places : BingoIndexes()) {
        auto closed = std::ranges::count_if(places, [&](int position) { return numbers[size_t(position)] != 0; });
        if (closed == 0)
            lines.Bingo.push_back(line);
        else if (closed == 1)
            lines.Reach.push_back(line);
        ++line;
    }
    return lines;
}

bool ExistBingoCard(BingoCardType cardType) {
    return BingoCardMaster::Any([&](auto& card) { return card->CardType == cardType; });
}

BingoCardMaster::Row GetBingoCardMaster(int cardNumber, BingoCardType cardType) {
    BingoCardMaster::Row last;
    // The last match wins, which relies on rows in ascending `MinCardNumber`: with rows from 1 and
    // 5, card 7 gets the second.
    for (auto& card : BingoCardMaster::GetList())
        if (card->CardType == cardType && card->MinCardNumber <= cardNumber)
            last = card;
    if (!last)
        throw Error(Format("there is no bingo card {0} of type {1}", cardNumber, ToText(cardType)));
    return last;
}

} // namespace EventBingo
} // namespace Shared
