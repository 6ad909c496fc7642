/*
 * Lets the player page through decks and edit the one on display, saving each edit as it is made.
 * The shared context holds the id of the displayed deck; the handlers attached in Listen change
 * that id or pass a small edit function to SaveAsync. Saves run one after another, and
 * OnDeckChanged then refreshes the name, the cards and the buttons from the player data.
 * Initialization shows the deck and continues the tutorial before it attaches these handlers.
 */
#include "client/scenes/cards/decks/DeckEditPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/cards/decks/DeckCardSelectPresenter.h"
#include "client/scenes/cards/decks/DeckEditBulkPresenter.h"
#include "client/scenes/cards/decks/DeckRecommendPopup.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/decks/DeckHelper.h"
#include "client/ui/decks/DeckSelector.h"
#include "client/ui/lists/Swapper.h"
#include "engine/core/Text.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/MultiRoomMaster.h"
#include "shared/services/ICardService.h"

COMPONENT(Zav::DeckEditPresenter)

namespace Zav {
namespace {

/// The deck powers required by the rooms for single-player lives.
DeckPowerGauge::Scales GetRoomScales(float gaugeMaxValue) {
    const std::string room = ToText(DefinedGameTextType::Room);
    DeckPowerGauge::Scales scales;
    // Each scale is a fraction of the gauge: a minimum power of 50000 with a gauge maximum of
    // 200000 lands at 0.25. The word for a room is cut from the label.
    for (const auto& row : MultiRoomMaster::GetList())
        if (!row->IsRaidRoom && row->Type == LiveType::Single && !row->ForceAssistOff)
            scales.emplace_back(float(row->MinimumDeckPower) / gaugeMaxValue, Replace(row->Name, room, ""));
    return scales;
}

// The new context starts at the main deck, because its default id is read from the player data
// when it is constructed.
Task<> LoadMainDeckAsync() {
    Player::ResetSelectedCardPair();
    return OpenScreenAsync<DeckEditPresenter>(std::make_shared<DeckEditPresenter::Context>());
}

/// During the first tutorial the back key must not leave the screen.
void RefuseBackKeyInTutorial() {
    AndroidBackKey::RegisterCallback([] { return false; }, [] { return !IsInFirstTutorial(); });
}

} // namespace

void DeckEditPresenter::Load() { LoadMainDeckAsync().Forget(); }

Task<> DeckEditPresenter::InitializeAsync(std::shared_ptr<Context> context) {
    _context = std::move(context);
    RenewWithOpenEvent(*this);
    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, DefinedGameTextType::UnitEdit);
    _swapper->Initialize();
    // Entering or leaving swap mode closes the parameter details.
    EveryChange(*this, [swapper = _swapper] { return swapper->IsActive(); }).Subscribe([this] {
        _parameterDetailWindow->SetActive(false);
    });

    const float gaugeMaxValue = float(GetValue(CommonValueType::DeckEditGaugeMaxValue));
    std::vector<int> deckIds;
    for (auto& [id, deck] : Player::Data()->UserDecks)
        deckIds.push_back(id);
    co_await _deckView->InitializeAsync(gaugeMaxValue, GetRoomScales(gaugeMaxValue), std::move(deckIds), true);
    // Needs the initialized deck selector. Running it before Listen means that filling in the name
    // and selecting the page cannot trigger the handlers for player input.
    OnDeckChanged();
    co_await ContinueTutorialAsync();
    Listen();
}

void DeckEditPresenter::Listen() {
    _deckView->OnSelectChanged().Subscribe([this](int page) {
        // The page is an index into the ids given to the selector, not a deck id. The context must
        // change first, since OnDeckChanged reads the deck from it.
        _context->CurrentDeckId = _deckView->Data().at(size_t(page));
        OnDeckChanged();
    });
    _deckView->OnTapCardIcon().Subscribe(
        [this](const DeckView::Tap& tap) { TapSlot(tap.first->gameObject().rect(), tap.second); });
    _deckName->OnEndEdit()
        .Subscribe([this](const std::string& name) {
            // Leaving the field without a change sends no request. The name is captured by value
            // because the save may run after this handler has returned.
            if (name != _context->CurrentDeck()->Name)
                SaveAsync([name](Deck& deck) { deck.Name = name; }).Forget();
        })
        .AddTo(*this);
    AddSE(_recommendButton->OnClick()).Subscribe([this] { RecommendAsync().Forget(); });
    AddSE(_resetButton->OnClick()).Subscribe([this] { ResetAsync().Forget(); });
    AddSE(_setMainButton->OnClick()).Subscribe([this] { SetMainAsync().Forget(); });
    AddSE(_djPositionSetButton->OnClick()).Subscribe([this] {
        SaveAsync([](Deck& deck) {
            // Steps through the main slots and wraps around: with four main cards, 0, 1, 2, 3 and
            // then 0 again.
            deck.DjPositionIndex = (deck.DjPositionIndex + 1) % Deck::MainCardInDeckCount;
        }).Forget();
    });
    AddSE(_deckEditBulkButton->OnClick()).Subscribe([this] { OpenBulkEdit(); });
}

void DeckEditPresenter::OnDeckChanged() {
    const auto deck = _context->CurrentDeck();
    _deckName->SetText(deck->Name);
    _deckView->ShowDeck(deck->DeckId);
    const bool isMain = deck->DeckId == Player::Data()->MainDeckId;
    // The main deck can be neither reset nor set as main again. An id of 0 is an empty slot, so a
    // deck with nothing but zeros has nothing to reset.
    _resetButton->SetInteractable(!isMain && std::ranges::any_of(deck->CardIds, [](int id) { return id > 0; }));
    _setMainButton->SetInteractable(!isMain && deck->IsFilledMainCards());
}

Task<> DeckEditPresenter::SaveAsync(std::function<void(Deck&)> converter) {
    // Taken before the wait, because the player may turn to another page meanwhile and the edit
    // belongs to the deck that was shown when it was requested.
    const int deckId = _context->CurrentDeckId;
    // Each save sends the whole deck, so it must start from the result of the previous one.
    co_await While([this] { return _isSaving; });
    _isSaving = true;
    // Clears the flag on every way out, also when the save throws; otherwise all later saves would
    // wait forever.
    const Disposing end{Disposable([this] { _isSaving = false; })};
    co_await DeckHelper::SaveAsync(deckId, std::move(converter));
    // The screen may have been closed during the request. The refresh shows the current deck,
    // which need not be the one just saved.
    if (IsAlive())
        OnDeckChanged();
}

Task<> DeckEditPresenter::ResetAsync() {
    // Only a confirmed reset saves. It empties the card list and returns the DJ position to the
    // first slot, but keeps the deck's name.
    if (co_await Popup::ForDeletion().ShowOkCancelPopupAsync(DefinedGameTextType::ResetConfirm))
        co_await SaveAsync([](Deck& deck) {
            deck.DjPositionIndex = 0;
            deck.CardIds.clear();
        });
}

Task<> DeckEditPresenter::SetMainAsync() {
    const int deckId = _context->CurrentDeckId;
    co_await ApiClient::Create<ICardService>().SetMainDeckIdAsync(deckId);
    // Changed only after the request has succeeded, so a failure leaves the local main deck as it
    // was. The id was fixed before the wait, in case the page changes during it.
    Player::Edit().MainDeckId = deckId;
    _deckView->UpdateCells();
    OnDeckChanged();
}

void DeckEditPresenter::TapSlot(const Ptr<RectTransform>& icon, int slot) {
    // A tap has two meanings: outside swap mode it opens the card selection for the slot, in swap
    // mode it picks the slot as one side of a swap.
    if (!_swapper->IsActive())
        return OpenCardSelect(slot);
    const auto swap = [this](int first, int second) {
        return SaveAsync([first, second](Deck& deck) {
            // The stored list can be shorter than the deck, for example empty after a reset, so it
            // is expanded before two slots are exchanged by index.
            deck.CardIds = deck.GetExpandedCardIds(Player::GetMaxDeckCardNum());
            Zarodor::Extensions::Swap(deck.CardIds, first, second);
        });
    };
    _swapper->SelectSwapTargetAsync(slot, icon, swap).Forget();
}

void DeckEditPresenter::OpenCardSelect(int slot) {
    Player::ResetSelectedCardPair();
    OpenScreenAsync<DeckCardSelectPresenter>(_context->CurrentDeckId, slot, ToText(DefinedGameTextType::Unit),
                                             BackgroundMode())
        .Forget();
}

Task<> DeckEditPresenter::RecommendAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<DeckRecommendPopup>();
    popup->OnDecide()
        .Subscribe([this](const std::vector<int>& cardIds) {
            // The ids are copied into the edit, which may have to wait for an earlier save. They
            // replace the whole card list; the name and the DJ position stay.
            SaveAsync([cardIds](Deck& deck) { deck.CardIds = cardIds; }).Forget();
        })
        .AddTo(*this);
    co_await popup->ShowAsync();
}

void DeckEditPresenter::OpenBulkEdit() {
    // Drops unsaved changes kept from an earlier bulk edit, which would otherwise be restored in
    // place of the saved deck.
    DeckEditBulkPresenter::ResetDefaultSettings();
    OpenScreenAsync<DeckEditBulkPresenter>(_context->CurrentDeckId, _deckView->SelectedParameterBonusMaster()).Forget();
}

Task<> DeckEditPresenter::ContinueTutorialAsync() {
    if (!TutorialManager::IsTutorialInProgress())
        co_return;
    // During initialization the previous screen is still the current one.
    const bool hasChangedCard = dynamic_cast<DeckCardSelectPresenter*>(SceneManager::CurrentScene().Get()) != nullptr;
    // Arriving here from the card selection is taken as proof that the player has dealt with a
    // card. The back key is blocked before the phase update, so it already applies during that
    // wait.
    if (hasChangedCard && TutorialManager::IsTutorialV1()) {
        RefuseBackKeyInTutorial();
        co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::FinishChangeDeck);
        SceneManager::LoadSceneAsync<BeginnersMissionPresenter>().Forget();
    }
    if (Player::Data()->TutorialPhase == TutorialPhase::FinishGacha)
        TutorialNavigator::Show(_djCard, "", 10, true, "");
}

/// Opens the screen with the main deck.
class DeckEditDebugStarter : public ZavDebugStarter<DeckEditPresenter> {
  protected:
    Task<> AwakeAsync() override {
        // Has to finish before the context is created, because the context reads the main deck id
        // from the player data on construction.
        co_await ZavDebugStarter::AwakeAsync();
        _context = std::make_shared<DeckEditPresenter::Context>();
    }
    Task<> InitializeAsync(DeckEditPresenter& screen) override { return screen.InitializeAsync(_context); }

  private:
    std::shared_ptr<DeckEditPresenter::Context> _context;
};

} // namespace Zav

COMPONENT(Zav::DeckEditDebugStarter)

HREF_TARGET(Scene, "DeckEdit", [](const Zav::HrefValue&) { return Zav::LoadMainDeckAsync(); })
