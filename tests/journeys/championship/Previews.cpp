/*
 * Opens the championship's top screen in two states: with a championship that starts a day from
 * now, and with the one that the first row names as its sub-championship.
 */
#include "client/api/DateTimeHelper.h"
#include "client/scenes/challenges/championship/ChampionshipTopPresenter.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(ChampionshipTomorrow) {
    // The row is copied before its date changes, so the master table keeps its own start date for
    // whatever reads it next.
    const auto tomorrow = std::make_shared<ChampionshipMaster>(*ChampionshipMaster::First());
    tomorrow->StartDate = DateTimeHelper::Now().AddDays(1);
    return SceneManager::LoadSceneAsync<ChampionshipTopPresenter>(
        [tomorrow](ChampionshipTopPresenter& screen) { return screen.InitializeAsync(tomorrow); });
}

PREVIEW(SpecialStageTop) {
    return SceneManager::LoadSceneAsync<ChampionshipTopPresenter>([](ChampionshipTopPresenter& screen) {
        return screen.InitializeAsync(ChampionshipMaster::Get(ChampionshipMaster::First()->SubChampionshipId));
    });
}

} // namespace Zav
