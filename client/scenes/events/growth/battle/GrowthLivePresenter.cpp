#include "client/scenes/events/growth/battle/GrowthLivePresenter.h"

COMPONENT(Zav::GrowthLivePresenter)

namespace Zav {

Task<> GrowthLivePresenter::FinishOpenAsync() {
    co_await Main().ExitOnFailureAsync(ShowTargetScoreAsync());
    co_await SingleLivePresenter::FinishOpenAsync();
}

Task<> GrowthLivePresenter::ShowTargetScoreAsync() {
    constexpr float ShownSeconds = 2;
    const auto ticker = _targetScoreTicker;
    ticker->transform().SetParent(Main().UiCanvas().Get(), Keep::Local);
    ticker->SetText(std::to_string(Main().LiveModel->TargetScore));
    co_await ticker->ShowAsync();
    co_await Delay(ShownSeconds);
    co_await ticker->HideAsync();
}

} // namespace Zav
