/*
 * Shows the medley parts of the deck screen and the selection popup with two invented set lists.
 * Both previews take them from `MakeSetlists`; the screen uses just the first, the popup both.
 */
#include "client/ui/decks/bonus/MedleyEventSpecificSelectView.h"
#include "engine/core/Scene.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

std::vector<EventMedleySelectCellModel> MakeSetlists() {
    const auto event = std::make_shared<EventMaster>();
    const auto morning = std::make_shared<EventMedleySetlistMaster>();
    morning->Name = "Morning Crossing";
    morning->MusicIds = {110001, 110002, 110003, 110004};
    morning->SpecificBonusCharacterIds = {1, 2, 3};
    const auto night = std::make_shared<EventMedleySetlistMaster>();
    night->Name = "Last Ferry";
    night->MusicIds = {110005, 110006, 110007, 110008};
    night->BonusCardIds = {10001};
    // The first list has a score and a rank, the second an empty `EventRank`, so the popup shows a
    // list with a result beside one without.
    return {{event, morning, EventRank{.Point = 1204500, .Rank = 22}, 0, true}, {event, night, {}, 0, true}};
}

} // namespace

/// The sample game has no medley event, so the set list is filled in by hand.
PREVIEW(MedleyDeck) {
    co_await Preview::OpenAsync("LiveDeckSelect", {});
    for (const auto& view : Scenes::FindAll<MedleyEventSpecificSelectView>(true)) {
        // The view is switched on by hand before its set list gets the data.
        view->gameObject().SetActive(true);
        view->GetComponentInChildren<MedleySetlistView>()->SetData(MakeSetlists().front());
    }
}

// Nobody awaits `ShowAsync`, so the preview is over while the popup is still there.
PREVIEW(MedleyEventSpecificSelectPopup) {
    (co_await PopupCreator::CreateAsync<MedleyEventSpecificSelectPopup>())->ShowAsync(MakeSetlists()).Forget();
}

} // namespace Zav
