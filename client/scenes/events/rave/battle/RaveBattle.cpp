/*
 * Leads a decided battle from the cut-in through the show to the last results, and holds the
 * fallbacks between them. A failed cut-in is merely left out, while a show that cannot open is
 * replaced by the results. Screens that run their parts through RunAsync get the same fallback
 * later on.
 */
#include "client/scenes/events/rave/battle/RaveBattle.h"

#include "client/app/OrGoWithout.h"
#include "client/app/screens/TryAsync.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/scenes/events/rave/battle/RaveAllResultScorePresenter.h"
#include "client/scenes/events/rave/battle/RaveMainPresenter.h"
#include "client/scenes/events/rave/battle/RaveStartCutinModule.h"

namespace Zav {

Task<> ShowRaveBattleAsync(std::shared_ptr<RaveData> data) {
    // Read before the first await, after which another scene may be the current one.
    const auto caller = SceneManager::CurrentScene();
    const bool isIntroduced = co_await OrGoWithoutAsync(
        RaveStartCutinModule::ShowAsync(data->Model, data->ClubId(), data->PartyDeckCount, caller),
        "the cut-in of a rave");
    if (!isIntroduced)
        co_await LiveStartCutinModuleBase::CancelAsync();
    // `data` is copied into this call and not moved, because the fallback below still needs it.
    if (!co_await OrGoWithoutAsync(RaveMainPresenterBase::LoadAsync<RaveMainPresenter>(data), "the show of a rave"))
        co_await LoadRaveResultsAsync(data);
}

Task<> LoadRaveResultsAsync(std::shared_ptr<RaveData> data) {
    return RaveMainPresenterBase::LoadAsync<RaveAllResultScorePresenter>(std::move(data));
}

Task<> OrLeaveEmptyAsync(Task<> picture) { co_await OrGoWithoutAsync(std::move(picture), "a picture of a rave"); }

Task<> RaveMainPresenterBase::RunAsync(std::function<Task<>()> part) {
    // Keeps the record in the coroutine itself, as this screen may be gone by the time the part
    // has failed.
    const auto data = _data;
    if (!co_await TryAsync(*this, std::move(part)))
        co_await LoadRaveResultsAsync(data);
}

} // namespace Zav
