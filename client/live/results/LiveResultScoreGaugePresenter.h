#pragma once
#include "client/live/results/LiveResultPresenterBase.h"

namespace engine {
class Camera;
}

namespace Zav {

class LiveResultBigScoreRankView;
class LiveResultMultiView;
class LiveResultScoreGaugeView;

/// The first screen after a live: the score fills its gauge in front of the club. In multiplayer it also shows
/// everybody's result.
class LiveResultScoreGaugePresenter : public LiveResultPresenterBase {
  public:
    void Awake() override;
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    DECLARE_FIELDS

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    bool IsMulti() const { return _holder->Client != nullptr; }
    bool HasBigRank() const;
    void ShareWithRoom();
    Task<> ShowRoomResultsAsync();
    Task<> FinishOpenInRoomAsync();
    Task<> ShowScoreAsync();

    Ptr<LiveResultScoreGaugeView> _scoreGauge;
    Ptr<Camera> _clubCamera;
    Vector3 _cameraPlace;
    Ptr<GameObject> _waitingMessage;
    Ptr<LiveResultMultiView> _view;
    Ptr<Transform> _stampPlace;
    Ptr<LiveResultBigScoreRankView> _bigScoreRank;
    bool _hasShownScore = false;
};

} // namespace Zav
