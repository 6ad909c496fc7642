#pragma once
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/multi/MultiConnectionHolderModule.h"

namespace Zav {

class MultiPlayerScoreView;
class MultiTicker;

/// The live of a room. All begin together, and see each other's scores.
class MultiLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(ModuleBase, _mainModule, _holder)

    using ModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    /// Tells the room that this player is ready. The song begins when all are.
    Task<> FinishOpenAsync() override;

    FIELDS(_canvas, _scoreViews, _awaitingTicker, _targetScoreTicker)

  private:
    void ShowUsers();
    void Listen();
    Task<> StartAsync(MultiLiveStartResponse response);
    Task<> ShowTargetScoreAsync(int score);
    void ShowScore(int64_t userId, const ScoreData& scoreData);
    void ShowFever(FeverStatus status);
    std::vector<int> GetClothIds() const;

    Ptr<Canvas> _canvas;
    std::vector<Ptr<MultiPlayerScoreView>> _scoreViews; ///< the best first
    Ptr<MultiTicker> _awaitingTicker, _targetScoreTicker;

    Ptr<LiveMainPresenter> _mainModule;
    Ptr<MultiConnectionHolderModule> _holder;
    Ptr<ScoreView> _scoreView;                               ///< of the live
    std::vector<Ptr<MultiPlayerScoreView>> _scoreViewOfSeat; ///< by seat
    std::shared_ptr<LiveStartInfo> _startInfo;
};

} // namespace Zav
