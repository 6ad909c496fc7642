/*
 * Plays the scene in which a cursor runs over the seats, stops on the drawn song and hands over to
 * the difficulty screen. InitializeAsync fills the cells and subscribes ShowChoices, which keeps
 * the choices by seat in `_results`. FinishOpenAsync then runs reveal, spin, result and ticker one
 * after another. The cursor decides nothing: the first entry of `_musicInfos` fixes both the song
 * and the seat to stop on.
 */
#include "client/scenes/multi/songs/MultiMusicRoulettePresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/MultiTicker.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/multi/songs/MultiDifficultySelectPresenter.h"
#include "client/scenes/multi/songs/MultiMusicRouletteCell.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {

/// Opens the screen without a room, with made-up players.
class MultiMusicRouletteDebugStarter : public ZavDebugStarter<MultiMusicRoulettePresenter> {
  protected:
    Task<> InitializeAsync(MultiMusicRoulettePresenter& scene) override {
        constexpr double Seconds = 30;
        scene._holder->CreateRouletteMock();
        const auto chart =
            Zarodor::Extensions::RandomOrDefault(ChartMaster::Where([](auto&) { return true; }).ToList());
        const RoomUser user = Zarodor::Extensions::RandomOrDefault(scene._holder->Users);
        return scene.InitializeAsync({{user.Id, chart->MusicPrimaryKey}}, DateTimeHelper::Now().AddSeconds(Seconds));
    }
};

Task<> MultiMusicRoulettePresenter::InitializeAsync(std::vector<MultiLiveSelectMusicInfo> musicInfos,
                                                    DateTime deadline) {
    _stampModule->InitializeAsync(_holder, _cells).Forget();
    _musicInfos = std::move(musicInfos);
    _deadline = deadline;
    // One slot for each cell, so that a seat checked against `_cells` is valid here too. It must
    // be sized before the subscription below, whose handler writes into it.
    _results.resize(_cells.size());
    _decideMusic = MusicMaster::Get(_musicInfos.at(0).MusicId);
    for (size_t seat = 0; seat < _cells.size(); ++seat) {
        _cells[seat]->gameObject().SetActive(seat < _holder->Users.size());
        if (seat < _holder->Users.size())
            _cells[seat]->SetUserData(int(seat), _holder->Users[seat]);
    }
    _holder->Receiver->OnSelectMusic()
        .Batches()
        .Subscribe([this](const auto& choices) { ShowChoices(choices); })
        .AddTo(*this);
    return Done();
}

// A drawn player who has no seat any more falls back to seat 0, as max lifts a negative index.
int MultiMusicRoulettePresenter::GetDecidedSeat() const {
    return std::max(0, _holder->GetUserIndex(_musicInfos.front().UserId));
}

void MultiMusicRoulettePresenter::ShowChoices(const std::vector<std::tuple<int64_t, int, bool>>& choices) {
    for (const auto& [userId, musicId, isDelegation] : choices) {
        // The cast turns a negative index into a huge one, so a single comparison skips unknown
        // players and seats without a cell.
        const auto seat = size_t(_holder->GetUserIndex(userId));
        if (seat >= _cells.size())
            continue;
        _cells[seat]->SetMusicData(musicId, isDelegation);
        _results[seat] = {userId, musicId, isDelegation};
    }
    const int seat = GetDecidedSeat();
    _resultCell->SetUserData(seat, _holder->Users.at(size_t(seat)));
    _resultCell->SetMusicData(_decideMusic->Id, false);
}

// An empty slot counts as random, so one delegation and three missing choices are all random.
// Without any result this is true as well, but then the roulette has no seat to visit and skips
// the spin.
bool MultiMusicRoulettePresenter::IsAllRandom() const {
    return std::ranges::all_of(_results, [](const auto& result) { return !result || result->IsRandom; });
}

Task<> MultiMusicRoulettePresenter::FinishOpenAsync() {
    SoundPlayer::BGM().Stop();
    co_await RevealAsync();
    co_await InvokeRouletteAsync();
    for (const auto& cell : _cells)
        cell->gameObject().SetActive(false);
    _resultCell->gameObject().SetActive(true);
    co_await ShowGuideTickerAsync();
    std::vector<int> musicIds;
    for (const auto& info : _musicInfos)
        musicIds.push_back(info.MusicId);
    _holder->LoadNext<MultiDifficultySelectPresenter>(
        [musicIds, deadline = _deadline](MultiDifficultySelectPresenter& screen) {
            return screen.InitializeAsync(musicIds, deadline);
        });
}

Task<> MultiMusicRoulettePresenter::RevealAsync() {
    const bool isAllRandom = IsAllRandom();
    std::vector<Task<>> reveals;
    // As soon as one player has named a song, nothing is uncovered, and the covered cells are
    // greyed out instead.
    for (size_t seat = 0; seat < _cells.size(); ++seat)
        if (isAllRandom && _results[seat])
            reveals.push_back(_cells[seat]->PlayRevealAnimationAsync());
        else
            _cells[seat]->SetDisableCell();
    co_await WhenAll(std::move(reveals));
}

Task<> MultiMusicRoulettePresenter::InvokeRouletteAsync() {
    const bool isAllRandom = IsAllRandom();
    std::vector<int> order;
    // With songs named at seats 0 and 2 and a covered one at seat 1, the order becomes 0, 2.
    for (const int seat : {0, 1, 3, 2}) // around the square
        if (size_t(seat) < _results.size() && _results[size_t(seat)] &&
            (isAllRandom || !_results[size_t(seat)]->IsRandom))
            order.push_back(seat);
    const int decideIndex = GetDecidedSeat();
    if (!order.empty())
        co_await SpinAsync(std::move(order), decideIndex);
    SoundPlayer::SE().Play(OutgameSE::Start);
    co_await _cells.at(size_t(decideIndex))->PlayDecideAnimationAsync();
    SoundPlayer::BGM().Play(_decideMusic->MusicFileName(), 1, 0, 0);
}

/// The cursor slows down, and stops on the choice that was drawn. It never reaches one that does not take part.
Task<> MultiMusicRoulettePresenter::SpinAsync(std::vector<int> order, int decideIndex) {
    constexpr float SecondsPerSeat = 0.5f, SecondsToReach = 2, Slowness = 1 / 12000.0f;
    const float duration = SecondsPerSeat * float(order.size());
    const CancellationToken destroyed = DestroyToken();
    int current = 0;
    float elapsed = 0;
    // The pause grows with the cube of the step: 0.08 s at step 10, 0.49 s at step 18. Four seats
    // give a duration of 2 s, which the summed pauses pass at step 18, with the cursor on
    // order[2]. From there it goes on to the drawn seat, which it meets by step 21. The extra two
    // seconds end the loop even if that seat is not in the order.
    for (int step = 0; (elapsed < duration || current != decideIndex) && elapsed < duration + SecondsToReach; ++step) {
        SoundPlayer::SE().Play(OutgameSE::Select);
        const float seconds = float(step * step * step) * Slowness;
        // The first pauses are close to zero, so this frame keeps the moves apart. It is not
        // counted in `elapsed`.
        co_await NextFrame(destroyed);
        co_await Delay(seconds, destroyed);
        elapsed += seconds;
        current = order[size_t(step) % order.size()];
        for (const int seat : order)
            _cells[size_t(seat)]->SetActiveCursor(seat == current);
    }
}

Task<> MultiMusicRoulettePresenter::ShowGuideTickerAsync() {
    co_await _guideTicker->ShowAsync();
    co_await Delay(1, DestroyToken());
    co_await _guideTicker->HideAsync();
}

} // namespace Zav

COMPONENT(Zav::MultiMusicRoulettePresenter)
COMPONENT(Zav::MultiMusicRouletteDebugStarter)
