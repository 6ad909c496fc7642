// The bingo's draws with balls of our choice.
#include "client/live/results/LiveResultData.h"
#include "client/live/results/events/LiveResultEventPresenter.h"
#include "client/ui/events/bingo/BingoCardPanel.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

/// A card with a number in each square, of which a few are open.
std::shared_ptr<BingoCardTypeData> MakeCards() {
    BingoModel card{.CardNumber = 1, .RemainingBingoBallNum = 60};
    for (int place = 0; place < 25; ++place)
        if (place != 12)
            card.Numbers.push_back(uint8_t(place % 5 * 15 + place / 5 * 3 + 1));
    for (const int open : {0, 1, 2, 6, 14, 17})
        card.Numbers[size_t(open)] = 0;
    return std::make_shared<BingoCardTypeData>(BingoCardTypeData{{card}});
}

Task<> ShowDrawAsync(std::vector<int> hits, std::vector<uint8_t> others) {
    const auto cards = MakeCards();
    BingoLottery draw{.BallNumbers = std::move(others)};
    for (const int square : hits)
        draw.BallNumbers.push_back(cards->BingoModels[0].Numbers[size_t(square)]);
    draw.Rewards = {{1001, int(hits.size())}, {1011, 2}};
    const auto panel = co_await FullScreenPopupCreator::CreateAsync<BingoCardPanel>();
    co_await panel->ShowAsync(EventMaster::Get(1), cards, draw);
}

} // namespace

/// Two lines, and two more that lack a number.
PREVIEW(BingoDraw) { co_await ShowDrawAsync({3, 4, 23, 5, 10, 8, 15}, {2, 9, 33, 60, 71, 12}); }
/// Only the balls open.
PREVIEW(BingoMiss) { co_await ShowDrawAsync({}, {2, 9, 33}); }
/// The result of a song that has drawn three rows.
PREVIEW(BingoBalls) {
    EventBingoData bingo{.BingoData = *MakeCards(), .Lottery = BingoLottery()};
    for (uint8_t number = 1; number <= EventBingo::BingoMaxNumber; number += 5)
        bingo.Lottery->BallNumbers.push_back(number);
    auto data = LiveResultData::CreateMock();
    data->LiveResult.EventData.front().EventId = 1;
    data->LiveResult.EventData.front().EventData = std::move(bingo);
    return LiveResultPresenterBase::LoadAsync<LiveResultEventPresenter>(std::move(data));
}

} // namespace Zav
