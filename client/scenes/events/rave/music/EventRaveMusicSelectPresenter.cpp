/*
 * Opens the list of recorded songs for a club and, when a party index is given, writes the chosen
 * song into that party's slot. LoadAsync packs its arguments into an initializer that the scene
 * manager applies to the new screen; InitializeAsync then lets the module build the list before it
 * connects the decide button. A decision goes through DecideAsync, which saves the deck and
 * returns to the previous screen.
 */
#include "client/scenes/events/rave/music/EventRaveMusicSelectPresenter.h"

#include "client/scenes/events/rave/music/RaveMusicSelectModule.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/events/rave/ShiftChange.h"

COMPONENT(Zav::EventRaveMusicSelectPresenter)

namespace Zav {
namespace {

SceneManager::Initializer<EventRaveMusicSelectPresenter> OpeningFor(int eventId, int clubId,
                                                                    std::optional<int> deckIndex) {
    // Captured by value, because the initializer runs after this function has returned.
    return [=](EventRaveMusicSelectPresenter& screen) { return screen.InitializeAsync(eventId, clubId, deckIndex); };
}

} // namespace

std::vector<Zarodor::Scene::ModuleField> EventRaveMusicSelectPresenter::GetModuleFields() {
    using namespace Zarodor::Scene; // not MODULES, which would need the module's class in the header
    return JoinModuleFields({ForceUnload(_musicSelectModule)}, StandardSceneBase::GetModuleFields());
}

Task<> EventRaveMusicSelectPresenter::LoadAsync(int eventId, int clubId, std::optional<int> deckIndex) {
    return SceneManager::LoadSceneAsync<EventRaveMusicSelectPresenter>(OpeningFor(eventId, clubId, deckIndex));
}

Task<> EventRaveMusicSelectPresenter::InitializeAsync(int eventId, int clubId, std::optional<int> deckIndex) {
    _eventId = eventId;
    _clubId = clubId;
    _deckIndex = deckIndex;
    _backgroundTexture = EventRaveClubHelper::GetBackgroundPath(clubId);
    // Reopens the screen with the same event, club and party.
    const auto reload = [=] { ReopenAfterShiftAsync(OpeningFor(eventId, clubId, deckIndex)).Forget(); };
    co_await _musicSelectModule->InitializeAsync(_detailWindow, EventMaster::Get(eventId), clubId, reload);
    _titleHeaderModule->UpdateData(DefinedGameTextType::RecordingMusicList, DefinedGameTextType::MusicSelect);
    // Without a party the button is inactive, which keeps DecideAsync from reading an empty
    // _deckIndex.
    _detailWindow->SetDecideButtonActive(deckIndex.has_value());
    _detailWindow->OnDecide().Subscribe(
        [this](const RecordingPtr& recording) { DecideAsync(recording->Master->Id).Forget(); });
}

Task<> EventRaveMusicSelectPresenter::DecideAsync(int musicId) {
    // A second decision during the save is dropped. The guard below clears the flag on every way
    // out, also when an exception is thrown.
    if (std::exchange(_isBusy, true))
        co_return;
    const Disposing end = Disposable([this] { _isBusy = false; });
    _musicSelectModule->StopScroll();
    const bool isSaved =
        co_await RaveDeckHelper::SaveDeckAsync(_eventId, _clubId, [musicId, party = _deckIndex.value()](auto& deck) {
            // Changes one party's song and leaves the rest of the deck as it is; at() throws if
            // the deck has no such slot.
            deck.MusicIds.at(size_t(party)) = musicId;
        });
    // After a failed save the screen stays open and the player can decide again.
    if (isSaved)
        co_await SceneManager::BackAsync();
}

} // namespace Zav
