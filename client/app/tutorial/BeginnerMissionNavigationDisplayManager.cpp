/*
 * Works out which button the beginner missions' pointer goes to next, from the steps of the
 * current mission, the buttons that have registered and the player's navigation records.
 * UpdateCurrentMission has to run before buttons register, since a button whose type has no step
 * in the mission is not kept. A registration and a finished press both pass through
 * RemoveStaleEntries, which frees the pointer when its step or button is no longer valid, and then
 * search the buttons in order for one that can take an open step. A current step id of 0 means
 * that nothing is pointed at.
 */
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/tutorial/ButtonShape.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/app/tutorial/TutorialTextPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/Term.h"

namespace Zav {
namespace {

using Step = TutorialNavigationMaster::Row;

struct State {
    std::vector<Ptr<TutorialButton>> potentialButtons; ///< in the order of their registration
    std::set<TutorialButtonType> potentialButtonTypes;
    std::vector<Step> currentMissionNaviMasters;
    int currentBeginnerMissionId = 0, currentNaviId = 0;
    Ptr<TutorialButton> currentButton; ///< the one that is pointed at
    bool isInstructionShown = false;
};
PerLogin<State> state;

// Lock records are in the same list and take their ids from another table, so the category has to
// be compared too. The set is sorted, which lets ShowInstructionAfter read the highest id from its
// end.
std::set<int> GetDoneSteps() {
    std::set<int> done;
    for (const auto& record : Player::Data()->TutorialButtonRecords)
        if (record.Category == RecordedTutorialButtonCategory::Navigation)
            done.insert(record.Id);
    return done;
}

bool CanPress(const TutorialButton& button) {
    return button.gameObject().IsActiveInScene() && button.GetComponent<Button>()->IsInteractable();
}

// Has to run before a walk over the buttons, which dereferences each entry. It sets the step to 0
// when the pointer has lost its reason, and that is what lets the callers search again.
void RemoveStaleEntries() {
    std::erase_if(state->potentialButtons, [](const auto& button) { return !button; });
    const auto shown = TutorialNavigationMaster::GetOrDefault(state->currentNaviId);
    // A step is done as soon as its button was pressed, and what that opens must not wait for the server. When a screen
    // is opened again, it has a new button of the same type, and home hides those of the menu.
    if (!shown || GetDoneSteps().contains(shown->Id) || !state->currentButton || !CanPress(*state->currentButton)) {
        state->currentNaviId = 0;
        if (state->currentButton)
            state->currentButton->DestroyNavigator();
    }
}

/// Returns whether the pointer now points at the button. Otherwise the button only stores its pending step.
bool TryPointAt(TutorialButton& button, const std::set<int>& done) {
    const auto isOpen = [&](const Step& step) {
        return step->ButtonType == button.ButtonType() && !done.contains(step->Id);
    };
    const auto& steps = state->currentMissionNaviMasters;
    // A step can be pointed at once the step named as its condition is recorded; 0 stands for no
    // condition. With step 1 (condition 0) recorded, step 2 (condition 1) qualifies, while step 3
    // (condition 2) is only pending.
    const auto next = std::ranges::find_if(steps, [&](const Step& step) {
        return isOpen(step) &&
               (step->OpenConditionTutorialNavigationId == 0 || done.contains(step->OpenConditionTutorialNavigationId));
    });
    if (next != steps.end()) {
        // A looping carousel keeps copies of its buttons outside its edges.
        if (!CanPress(button) || !IsInSight(button.gameObject()))
            return false;
        const Step step = *next;
        state->currentNaviId = step->Id;
        state->currentButton = button;
        button.ShowNavigator(step->HasMask, step->Id);
        return true;
    }
    // The step's turn has not come, but a press on the button should still count for it, so the
    // button gets the id without a pointer.
    if (const auto pending = std::ranges::find_if(steps, isOpen); pending != steps.end())
        button.SetNaviId((*pending)->Id);
    return false;
}

/// Shows the instruction that follows the last completed step, if no button leads to it.
void ShowInstructionAfter(const std::set<int>& done) {
    if (done.empty())
        return;
    // The highest recorded id counts as the last completed step. With 3 and 5 recorded, the row
    // whose condition is 5 is looked up, and it has to belong to the current mission.
    const auto next = TutorialNavigationMaster::FirstOrDefault([last = *done.rbegin()](const Step& step) {
        return step->OpenConditionTutorialNavigationId == last && step->MissionId == state->currentBeginnerMissionId;
    });
    constexpr auto ChooseMember = TutorialButtonType::Popup_Select_Profile_Member;
    if (next && next->ButtonType == ChooseMember)
        BeginnerMissionNavigationDisplayManager::ShowTutorialPopupAsync(ChooseMember).Forget();
}

} // namespace

bool BeginnerMissionNavigationDisplayManager::MissionUninitialized() {
    if (!HomePresenter::IsShowBeginnersButton())
        return false;
    const auto mission = MissionDetailMaster::GetOrDefault(state->currentBeginnerMissionId);
    // A mission whose row is missing or whose term is over is forgotten below, so that the caller
    // sets a new one.
    if (mission && IsValidTerm(*mission->Panel()->Group(), DateTimeHelper::Now()))
        return false;
    state->currentBeginnerMissionId = 0;
    return true;
}

void BeginnerMissionNavigationDisplayManager::UpdateCurrentMission(int missionDetailId) {
    state->currentBeginnerMissionId = missionDetailId;
    if (!HomePresenter::IsShowBeginnersButton())
        return;
    // Both lists are rebuilt from nothing, so steps of the previous mission no longer match a
    // button. The registered buttons themselves stay in the list.
    state->currentMissionNaviMasters.clear();
    state->potentialButtonTypes.clear();
    for (const auto& step : TutorialNavigationMaster::GetList())
        if (step->MissionId == missionDetailId) {
            state->currentMissionNaviMasters.push_back(step);
            state->potentialButtonTypes.insert(step->ButtonType);
        }
}

void BeginnerMissionNavigationDisplayManager::CheckAndAddButton(Ptr<TutorialButton> button) {
    if (!HomePresenter::IsShowBeginnersButton())
        return;
    auto& buttons = state->potentialButtons;
    if (state->potentialButtonTypes.contains(button->ButtonType()) &&
        std::ranges::find(buttons, button) == buttons.end())
        buttons.push_back(button);
    // The screen that has just opened may have hidden or replaced the button pointed at, so this
    // is checked before deciding whether a new search is needed.
    RemoveStaleEntries();
    if (state->currentNaviId == 0)
        ShowNaviTrial(false);
}

void BeginnerMissionNavigationDisplayManager::ShowNaviTrial(bool finishCurrent) {
    if (!HomePresenter::IsShowBeginnersButton())
        return;
    // With 0 as the step, RemoveStaleEntries finds no row and therefore also takes down the old
    // navigator.
    if (finishCurrent)
        state->currentNaviId = 0;
    RemoveStaleEntries();
    if (state->currentNaviId != 0)
        return;
    const std::set<int> done = GetDoneSteps();
    // The loop walks over a copy, so it stays valid if the list changes while a button is handled.
    for (const auto& button : std::vector(state->potentialButtons))
        if (TryPointAt(*button, done))
            return;
    ShowInstructionAfter(done);
}

Task<> BeginnerMissionNavigationDisplayManager::ShowTutorialPopupAsync(TutorialButtonType buttonType) {
    if (!HomePresenter::IsShowBeginnersButton())
        co_return;
    const std::set<int> done = GetDoneSteps();
    // The search covers the steps of all missions, and the first one of this type that is not done
    // decides. If that one belongs to another mission, nothing is shown.
    const auto step = TutorialNavigationMaster::FirstOrDefault(
        [&](const Step& row) { return row->ButtonType == buttonType && !done.contains(row->Id); });
    if (!step || step->MissionId != state->currentBeginnerMissionId)
        co_return;
    // Several buttons of an opening screen may request the same instruction.
    if (std::exchange(state->isInstructionShown, true))
        co_return;
    // Clears the flag when the coroutine ends, also by an exception; otherwise no further
    // instruction would be shown during this login.
    const Disposing end = Disposable([] { state->isInstructionShown = false; });
    co_await TutorialTextPopup::ShowAsync(buttonType);
}

} // namespace Zav
