/*
 * Prepares a DJ set: shows the set list, if there is one, lets the player pick a deck, and starts
 * the set with the chosen voltage. The chosen deck's id lives in `_saveData`, which ChangeDeck
 * writes and the checks, the card selection and the start read. Starting goes from the
 * confirmation through the introduction to BeginSetAsync, which registers the set with the server,
 * stores its id and opens the DJ screen.
 */
#include "client/scenes/djsimulator/DJSimulatorDeckSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/data/saves/DJSimulatorSaveData.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/prelive/PreLiveModule.h"
#include "client/scenes/cards/decks/DeckCardSelectPresenter.h"
#include "client/scenes/djsimulator/DJSimulatorPresenter.h"
#include "client/scenes/djsimulator/DJSimulatorSetlistView.h"
#include "client/ui/decks/DeckSelector.h"
#include "engine/core/Finally.h"
#include "shared/masters/DJSimulatorMasters.h"
#include "shared/services/ILiveService.h"

namespace Zav {

/// Opens the screen with the first set list.
class DJSimulatorDeckSelectDebugStarter : public ZavDebugStarter<DJSimulatorDeckSelectPresenter> {
  protected:
    Task<> InitializeAsync(DJSimulatorDeckSelectPresenter& screen) override {
        return screen.InitializeAsync(DJSimulatorSetlistMaster::First());
    }
};

} // namespace Zav

COMPONENT(Zav::DJSimulatorDeckSelectPresenter)
COMPONENT(Zav::DJSimulatorDeckSelectDebugStarter)

// The link's value may contain a set list. One that is over opens a free set.
HREF_TARGET(Scene, "DJSimulatorDeckSelect", [](const Zav::HrefValue& value) {
    using namespace Zav;
    // A number that belongs to no set list gives null, which the screen treats as a free set as
    // well.
    auto setlist = DJSimulatorSetlistMaster::GetOrDefault(value.Number(1).value_or(0));
    if (setlist && !IsValidTerm(*setlist))
        setlist = nullptr;
    return OpenScreenAsync<DJSimulatorDeckSelectPresenter>(setlist);
})

namespace Zav {

Task<> DJSimulatorDeckSelectPresenter::InitializeAsync(Setlist setlist) {
    _setlist = std::move(setlist);
    RenewWithOpenEvent(*this);
    // Without a set list its view stays unfilled, and the deck view moves to height 0, keeping its
    // horizontal position.
    if (_setlist)
        _setlistView->Render(_setlist);
    else
        _deckView->transform().SetLocalPosition({_deckView->transform().LocalPosition().x, 0, 0});
    // Has to finish before Listen, whose handlers rely on the deck list and on the save data
    // loaded here.
    co_await InitializeDecksAsync();
    _titleHeaderModule->UpdateData(DefinedGameTextType::DJTime, DefinedGameTextType::UnitConfirm);
    _preLiveModule->InitializeAsDJSimulator();
    Listen();
    co_await StandardSceneBase::InitializeAsync();
}

Task<> DJSimulatorDeckSelectPresenter::InitializeDecksAsync() {
    std::vector<int> deckIds;
    for (const auto& [id, deck] : Player::Data()->UserDecks)
        deckIds.push_back(id);
    co_await _deckView->InitializeAsync(DeckPowerGauge::FullPower, DeckPowerGauge::GetScoreRankScales(),
                                        std::move(deckIds), false, nullptr, {}, /*isNotActivePassiveSkill*/ true);
    // Loaded before ChangeDeck, which writes the whole record back with the new deck's id.
    _saveData = LiveDeckSelectSaveData::Load();
    // The saved deck may belong to another account on this device.
    ChangeDeck(Player::Data()->UserDecks.contains(_saveData.DeckId) ? _saveData.DeckId : Player::Data()->MainDeckId);
}

void DJSimulatorDeckSelectPresenter::Listen() {
    ListenToPanel();
    // The event gives a page, which is an index into the view's list of deck ids and not an id
    // itself.
    _deckView->OnSelectChanged().Subscribe([this](int page) { ChangeDeck(_deckView->Data().at(size_t(page))); });
    _deckView->OnTapCardIcon().Subscribe([this](const DeckView::Tap& tap) {
        Player::ResetSelectedCardPair();
        OpenScreenAsync<DeckCardSelectPresenter>(_saveData.DeckId, tap.second, ToText(DefinedGameTextType::DJTime),
                                                 BackgroundModule::Mode::Live)
            .Forget();
    });
}

// The id must be one of the player's decks, since `at` throws for others. The choice is saved at
// once, so it also holds the next time the screen opens.
void DJSimulatorDeckSelectPresenter::ChangeDeck(int deckId) {
    _saveData.DeckId = deckId;
    _saveData.Save();
    _deckView->ShowDeck(deckId);
    _deckName->SetText(Player::Data()->UserDecks.at(deckId)->Name);
    // Comes last because CanStart judges the deck that `_saveData` names by now.
    UpdateButtons();
}

// ---- starting

bool DJSimulatorDeckSelectPresenter::CanStart() const {
    return Player::Data()->UserDecks.at(_saveData.DeckId)->IsFilledMainCards();
}

Task<> DJSimulatorDeckSelectPresenter::StartAsync() {
    // If the player declines, nothing has been sent or stored yet.
    if (!co_await _preLiveModule->ConfirmStartAsync())
        co_return;
    const int voltage = _preLiveModule->VoltageUseCount(); // now, because more may come back during the introduction
    LiveStart::Cards cards;
    for (int id : Player::Data()->UserDecks.at(_saveData.DeckId)->MainCardIds())
        cards.push_back(CardMaster::Get(id));
    // The set is begun by a callback handed to the introduction. The voltage is captured by value,
    // so the amount read above is the one that is used.
    co_await LiveStart::OpenAsync(Ptr<IModule>(this, *this), std::move(cards),
                                  [this, voltage] { return BeginSetAsync(voltage); });
}

Task<> DJSimulatorDeckSelectPresenter::BeginSetAsync(int voltage) {
    auto& saved = DJSimulatorSaveData::Current();
    // An id above 0 with songs means that the previous set was not reported. This must happen
    // first, because the id and the actions are overwritten below.
    if (saved.PlayId > 0 && !saved.PlayMusicIds().empty())
        co_await DJSimulatorSaveData::ReportAsync();

    // A set list id of 0 tells the server that this is a free set.
    const auto started = co_await ApiClient::Create<ILiveService>().StartDJSimulatorAsync(voltage, _saveData.DeckId,
                                                                                          _setlist ? _setlist->Id : 0);
    saved.PlayId = started.PlayIdx;
    // A set played without voltage counts as a rehearsal.
    saved.IsRehearsal = voltage == 0;
    saved.ClearActions(); // those of a set that has never ended
    // Saved before the screen opens, so that the record on the device already names the new set if
    // opening it is interrupted.
    saved.Save();
    Player::UpdateStocks(started.AffectedStocks);
    Player::UpdateStamina(started);
    // When the screen cannot be opened, the set has already begun on the server, so it is reported
    // right away and the error is not left without an answer.
    co_await OnError<Error>(OpenScreenAsync<DJSimulatorPresenter>(_setlist),
                            [] { return DJSimulatorSaveData::ReportAsync(); });
}

} // namespace Zav
