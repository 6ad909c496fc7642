/*
 * Shows the tutorial's pointer on a button of the home screen and on a button inside a popup. In
 * both cases the target has to exist first, so the scene or the popup is awaited before the
 * navigator is called.
 */
#include "client/app/popups/SimplePopup.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/core/Scene.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

// Returns the first match in all scenes, so a name used twice gives whichever comes first. It
// throws instead of returning null, and the error names the button.
Ptr<Button> FindButton(std::string_view name) {
    for (const auto& button : Scenes::FindAll<Button>())
        if (button->gameObject().Name() == name)
            return button;
    throw Error("no button " + std::string(name));
}

} // namespace

PREVIEW(TutorialPointers) {
    co_await SceneManager::LoadSceneAsync<HomePresenter>();
    TutorialNavigator::Show(FindButton("StoryButton"), "Choose what to do first, and the ferry will wait.", 10, true,
                            "The ferry leaves from here.");
}

PREVIEW(TutorialPointerInPopup) {
    auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle("Beginner Missions");
    co_await popup->AddTextAsync("Select a tour you like and play it.");
    const auto button = co_await popup->AddOKButtonAsync(true);
    co_await popup->ShowAsync();
    TutorialNavigator::ShowForPopup(popup->transform(), button->Button(), 10, true,
                                    TutorialButtonNavigatorForcePositionType::Bottom);
}

} // namespace Zav
