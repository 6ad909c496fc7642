/*
 * Opens the survey screen in two ways: with a question written here, and with a unit survey that
 * is requested from the service once the screen exists.
 */
#include "client/api/ApiClient.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/survey/SurveyPresenter.h"
#include "shared/services/ISurveyService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

// Passed to the scene loader as its callback. The request is awaited inside the argument list, so
// the screen is not initialised before the survey has arrived.
Task<> AskForUnitAsync(SurveyPresenter& screen) {
    co_await screen.InitializeAsync(co_await ApiClient::Create<ISurveyService>().GetUnitSurveyDataAsync(),
                                    std::make_shared<SurveyPresenter::Context>());
}

} // namespace

PREVIEW(CharacterSurvey) {
    // Just the id and the first question are given; any other member keeps its default.
    const SurveyData survey{.SurveyId = 1,
                            .FirstQuestion = {.QuestionText = "The ferry leaves in one minute. And you?",
                                              .Answers = {{100, "I run, and shout to the captain."},
                                                          {101, "I took the earlier one."},
                                                          {102, "I counted. We have seventy seconds."},
                                                          {103, "There will be another."}}}};
    co_await OpenScreenAsync<SurveyPresenter>(survey, std::make_shared<SurveyPresenter::Context>());
}

PREVIEW(UnitSurvey) { co_await SceneManager::LoadSceneAsync<SurveyPresenter>(AskForUnitAsync); }

} // namespace Zav
