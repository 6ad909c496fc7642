/*
 * Shows the support slots of a deck, opens the member selection for a tapped slot and begins the
 * run from the next button. The cells are filled from the deck model in `_context`, which also
 * carries the chosen slot and the ids of the last accepted deck. `DecideAsync` takes one of three
 * ways: open the board without sending, confirm and send the deck before the start, or repeat only
 * the start. The scene stack is reset before the board opens, so that going back doesn't lead
 * here.
 */
#include "client/scenes/sugoroku/deck/SugorokuSupportDeckEditPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckEditDebugStarter.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckPopups.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMemberEditCell.h"
#include "client/scenes/sugoroku/deck/SugorokuSupportMemberSelectPresenter.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

class SugorokuSupportDeckEditDebugStarter : public SugorokuDeckEditDebugStarterBase<SugorokuSupportDeckEditPresenter> {
};

} // namespace Zav

COMPONENT(Zav::SugorokuSupportDeckEditPresenter)
COMPONENT(Zav::SugorokuSupportDeckEditDebugStarter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Ranks open more slots than the deck has.
int GetOpenSlotCount() { return std::min(Player::GetMaxDeckSupportCardNum(), SugorokuConsts::SupportMemberMax); }

// Names the lowest level whose row gives exactly `slot + 1` cards, because several levels can
// share a number. If levels 10, 11 and 12 all give 3 cards, slot 2 shows 10. The rows may come in
// any order; `level` 0 means that none has matched yet.
Task<> ShowLockAsync(int slot) {
    int level = 0;
    for (const auto& row : UserExpMaster::GetList())
        if (row->DeckSupportCardNum == slot + 1 && (level == 0 || row->Level < level))
            level = row->Level;
    return Popup(Text::SupportMemberLocked).ShowOkPopupAsync(Format(Text::UnlockWhenPlayerRankAbove, level));
}

// Returns false and leaves the stack as it is when the screen isn't there, so that the caller can
// try another.
template <class Screen> bool DropStackTo() {
    if (!SceneManager::ExistsInStack<Screen>())
        return false;
    SceneManager::DropSceneStack([](const ComponentClass& screen) { return &screen == &ClassOf<Screen>(); });
    return true;
}

} // namespace

Task<> SugorokuSupportDeckEditPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::Sugoroku, Text::SugorokuSupportDeckConfirmTitle);
    _description->SetText(ToText(Text::SugorokuSupportDeckDescription));
    AddSE(_nextButton->OnClick()).Subscribe([this] { RunAsync([this] { return DecideAsync(); }).Forget(); });
    for (size_t i = 0; i < _cells.size(); ++i) {
        // Slots count from 0: with 3 open slots, 0 to 2 are open and 3 is locked. The deck is read
        // only for open slots.
        const bool isLocked = int(i) >= GetOpenSlotCount();
        const auto card = isLocked ? nullptr : _context->DeckModel->SupportDeck().at(i).SelectedCard;
        _cells[i]->SetData(card, int(i), false, isLocked, false);
        // The handler keeps `isLocked` and `card` as they are now, not as they are at the tap.
        AddSE(_cells[i]->OnClick())
            .Subscribe([=, this](int index) {
                if (isLocked)
                    return ShowLockAsync(index).Forget();
                // The selection screen takes its slot from the context, so this comes before the
                // load.
                _context->SetSupportData(index, card);
                LoadNextAsync<SugorokuSupportMemberSelectPresenter>().Forget();
            })
            .AddTo(*this);
    }
    return Done();
}

Task<> SugorokuSupportDeckEditPresenter::DecideAsync() {
    const SugorokuDeckModel& deck = *_context->DeckModel;
    // If the start failed, the deck has arrived and the item is spent. Then only the start is repeated.
    const bool isSent = _context->SentCardIds == deck.GetCardIds();
    // There is no new deck to send. After an OK the board opens without a new start, and a cancel
    // stays on this screen.
    if (!isSent && !_context->IsChangeMember()) {
        if (!co_await Popup().ShowOkCancelPopupAsync(Text::SugorokuMemberDecideButtonCancelConfirmMessage))
            co_return;
        co_return co_await OpenBoardAsync(false);
    }
    // The order matters: a cancelled confirmation sends nothing. After a refusal `SendDeckAsync`
    // has already left for the home screen, so there is nothing more to do here.
    if (!isSent && (!co_await ConfirmAsync() || !co_await SendDeckAsync()))
        co_return;
    co_await SugorokuMapViewPresenter::StartRunAsync(deck.MapId(), deck.GetCards());
    co_await OpenBoardAsync(true);
}

Task<bool> SugorokuSupportDeckEditPresenter::ConfirmAsync() {
    const auto& support = _context->DeckModel->SupportDeck();
    const auto count =
        std::ranges::count_if(support, [](const auto& member) { return member.SelectedCard != nullptr; });
    // With 3 open slots, 2 members bring up this question and 3 skip it. The flag is true only if
    // no member is chosen and an item is set to be used.
    if (count < GetOpenSlotCount() &&
        !co_await SugorokuSupportEmptyConfirmPopup::ShowConfirmPopupAsync(count == 0 && _context->UseItemId))
        co_return false;
    co_return co_await ShowPopupAsync<SugorokuUseDeckConfirmPopup>(_context->DeckModel, _context->UseItemId);
}

Task<bool> SugorokuSupportDeckEditPresenter::SendDeckAsync() {
    const RefusalTexts texts{{ApiStatusCode::ConditionNotSatisfied, Text::SugorokuDeckMemberAlertMessage},
                             {ApiStatusCode::TermsNotValid, Text::EventEnded}};
    const auto service = ApiClient::Create<ISugorokuService>();
    const int mapId = _context->DeckModel->MapId();
    // One copy serves both the call and `SentCardIds`, so the ids remembered are exactly those
    // that the server accepted.
    const auto cardIds = _context->DeckModel->GetCardIds();
    bool isAccepted = false;
    if (_context->UseItemId) {
        // This call also returns the inventory after the item is spent, and the player's data must
        // take it over to show the right stock.
        const auto answer = co_await OrShowErrorAsync(
            service.ModifyMemberDeckWithItemAsync(mapId, cardIds, *_context->UseItemId), texts);
        isAccepted = answer.has_value();
        if (answer)
            Player::UpdateInventory(answer->Inventory);
    } else {
        isAccepted = co_await OrShowErrorAsync(service.ModifyMemberDeckAsync(mapId, cardIds), texts);
    }
    if (isAccepted)
        _context->SentCardIds = cardIds;
    else
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
    co_return isAccepted;
}

Task<> SugorokuSupportDeckEditPresenter::OpenBoardAsync(bool isAfterDeckSelect) {
    ResetSceneStack();
    return OpenScreenAsync<SugorokuMapViewPresenter>(_context->DeckModel->MapId(), isAfterDeckSelect);
}

void SugorokuSupportDeckEditPresenter::ResetSceneStack() {
    // `&&` stops at the first screen found: the map list is preferred, then the missions. The back
    // stack is cleared only if neither is in it.
    if (!DropStackTo<SugorokuMapSelectPresenter>() && !DropStackTo<MissionTopPresenter>())
        SceneManager::ClearBackSceneStack();
}

} // namespace Zav
