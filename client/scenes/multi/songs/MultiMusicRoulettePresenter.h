#pragma once
#include "client/live/multi/MultiModuleBase.h"

namespace Zav {

class MultiMusicRouletteCell;
class MultiTicker;

/// Shows how the room decides the song: a cursor runs over the players' choices and stops on the one that will be
/// played. It runs by itself, then opens the choice of the difficulty.
class MultiMusicRoulettePresenter : public MultiModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    using MultiModuleBase::InitializeAsync;
    /// The first song is the one that was drawn. `deadline` is that of the difficulty.
    Task<> InitializeAsync(std::vector<MultiLiveSelectMusicInfo> musicInfos, DateTime deadline);
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(MultiModuleBase, _cells, _resultCell, _guideTicker)

  private:
    friend class MultiMusicRouletteDebugStarter;
    using MusicSelectResult = MultiConnectionHolderModule::MusicSelectResult;

    void ShowChoices(const std::vector<std::tuple<int64_t, int, bool>>& choices);
    /// Whether everybody has left the choice to the others.
    bool IsAllRandom() const;
    Task<> RevealAsync();
    Task<> InvokeRouletteAsync();
    Task<> SpinAsync(std::vector<int> order, int decideIndex);
    Task<> ShowGuideTickerAsync();
    int GetDecidedSeat() const;

    std::vector<Ptr<MultiMusicRouletteCell>> _cells; ///< by seat
    Ptr<MultiMusicRouletteCell> _resultCell;
    Ptr<MultiTicker> _guideTicker;

    std::vector<MultiLiveSelectMusicInfo> _musicInfos;
    DateTime _deadline;
    std::vector<std::optional<MusicSelectResult>> _results; ///< by seat
    MusicMaster::Row _decideMusic;
};

} // namespace Zav
