#pragma once
#include "client/live/results/LiveResultPresenterBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

/// The interval between two lives of a series. The next one starts automatically unless the player ends the series.
class LiveAutoLoopIntervalPresenter : public LiveResultPresenterBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    Task<> FinishOpenAsync() override;

    FIELDS(_nextButton, _nextButtonText, _autoLoopFinishButton, _autoLoopFinishButtonText, _countImage, _countdownText)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    static constexpr float CountdownSeconds = 3;

    void UpdateCountdownUI(float remainingSeconds);
    Task<> PlayNextLiveAsync();
    Task<> EndLoopAsync();

    Ptr<Button> _nextButton, _autoLoopFinishButton;
    Ptr<Label> _nextButtonText, _autoLoopFinishButtonText, _countdownText;
    Ptr<Image> _countImage;
    bool _isCounting = true;
    bool _hasEnded = false;  ///< the server has ended the series
    bool _isLeaving = false; ///< set once, so that only one screen follows: the next live or the results
};

} // namespace Zav
