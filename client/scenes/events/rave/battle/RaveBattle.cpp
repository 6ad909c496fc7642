#include "client/scenes/events/rave/battle/RaveBattle.h"

#include "client/app/OrGoWithout.h"
#include "client/app/screens/TryAsync.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/scenes/events/rave/battle/RaveAllResultScorePresenter.h"
#include "client/scenes/events/rave/battle/RaveMainPresenter.h"
#include "client/scenes/events/rave/battle/RaveStartCutinModule.h"
#include "engine/core/Log.h"

namespace Zav {
namespace {

/// Logs a failure, and returns whether there was none.
Task<bool> SucceedsAsync(Task<> part, std::string name) {
    try {
        co_await part;
        co_return true;
    } catch (const OperationCanceled&) {
        throw;
    } catch (const std::exception& error) {
        Log::Error(Format("{0} of a rave has failed: {1}", name, error.what()));
    }
    co_return false;
}

} // namespace

Task<> ShowRaveBattleAsync(std::shared_ptr<RaveData> data) {
    const auto caller = SceneManager::CurrentScene();
    const bool isIntroduced = co_await SucceedsAsync(
        RaveStartCutinModule::ShowAsync(data->Model, data->ClubId(), data->PartyDeckCount, caller), "the cut-in");
    if (!isIntroduced)
        co_await LiveStartCutinModuleBase::CancelAsync();
    if (!co_await SucceedsAsync(RaveMainPresenterBase::LoadAsync<RaveMainPresenter>(data), "the show"))
        co_await LoadRaveResultsAsync(data);
}

Task<> LoadRaveResultsAsync(std::shared_ptr<RaveData> data) {
    return RaveMainPresenterBase::LoadAsync<RaveAllResultScorePresenter>(std::move(data));
}

Task<> OrLeaveEmptyAsync(Task<> picture) { co_await OrGoWithoutAsync(std::move(picture), "a picture of a rave"); }

Task<> RaveMainPresenterBase::RunAsync(std::function<Task<>()> part) {
    const auto data = _data;
    if (!co_await TryAsync(*this, std::move(part)))
        co_await LoadRaveResultsAsync(data);
}

} // namespace Zav
