/*
 * Lets the player fill the main slots of a deck before moving on to the support half. The cells
 * are drawn from the deck model in the shared context, and a tap on one records its slot there
 * before the scene for choosing a member opens. The next button leads through up to two questions,
 * and a refusal of either keeps the player here. With an item in use, going back asks first and
 * then writes the earlier deck back to the save data. The link target only passes a map id on to
 * the map selection.
 */
#include "client/scenes/sugoroku/deck/SugorokuMainDeckEditPresenter.h"

#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckEditDebugStarter.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckPopups.h"
#include "client/scenes/sugoroku/deck/SugorokuMainMemberSelectPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMemberEditCell.h"
#include "client/scenes/sugoroku/deck/SugorokuSupportDeckEditPresenter.h"

namespace Zav {

class SugorokuMainDeckEditDebugStarter : public SugorokuDeckEditDebugStarterBase<SugorokuMainDeckEditPresenter> {};

} // namespace Zav

COMPONENT(Zav::SugorokuMainDeckEditPresenter)
COMPONENT(Zav::SugorokuMainDeckEditDebugStarter)

// "scene:SugorokuMainDeckEdit,MAP"
HREF_TARGET(Scene, "SugorokuMainDeckEdit", [](const Zav::HrefValue& value) {
    // A link without a number gives id 0, which is looked up like any other id; if no such map
    // exists, the player sees the popup about the term.
    return Zav::SugorokuMapSelectPresenter::LoadMapAsync(value.Number(1).value_or(0));
})

namespace Zav {

using Text = DefinedGameTextType;

Task<> SugorokuMainDeckEditPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::Sugoroku, Text::SugorokuMainDeckConfirmTitle);
    _description->SetText(ToText(Text::SugorokuMainDeckDescription));
    // Only a change of deck paid for with an item needs the question about cancelling, so nothing
    // is subscribed here for an ordinary deck.
    if (_context->UseItemId)
        AddSE(_backButtonModule->OnClickInScene()).Subscribe([this] {
            RunAsync([this] { return CancelAsync(); }).Forget();
        });

    // Computed once per initialization. That is enough because slots are filled in another scene,
    // and this one initializes again when the player comes back.
    _nextButton->SetInteractable(_context->DeckModel->MainDeckMemberCount() == SugorokuConsts::MainMemberMustCount);
    AddSE(_nextButton->OnClick()).Subscribe([this] { RunAsync([this] { return GoToSupportAsync(); }).Forget(); });
    ShowMembers();
    // Redraws the cells from the model when the player's data changes; AddTo ends the subscription
    // together with this component.
    Player::OnChange().Subscribe([this] { ShowMembers(); }).AddTo(*this);
    for (const auto& cell : _cells)
        AddSE(cell->OnClick())
            .Subscribe([this](int index) {
                // Must come before the scene change, because the next scene reads its slot from
                // MainSelectData, which this call sets.
                _context->SetMainData(index, _context->DeckModel->MainDeck().at(size_t(index)).SelectedCard);
                LoadNextAsync<SugorokuMainMemberSelectPresenter>().Forget();
            })
            .AddTo(*this);
    return Done();
}

void SugorokuMainDeckEditPresenter::ShowMembers() {
    // The slot number is also the index of the cell, so at() throws if the deck has more main
    // slots than the scene has cells.
    for (const auto& [slot, card] : _context->DeckModel->MainDeck())
        _cells.at(size_t(slot))->SetData(card, slot, true, false, true);
}

Task<> SugorokuMainDeckEditPresenter::GoToSupportAsync() {
    SugorokuDeckModel& deck = *_context->DeckModel;
    // An empty list skips the question. Otherwise a refusal ends the coroutine before the support
    // half is touched or the scene changes.
    if (const auto changed = deck.HasGrowthParamterMembers(); !changed.empty() && !co_await ConvertGrowthAsync(changed))
        co_return;
    if (const auto grown = deck.ReachLimitParameterMembers();
        !grown.empty() && !co_await ShowPopupAsync<SugorokuReachLimitMemberConfirmPopup>(grown))
        co_return;
    // Runs only after both questions have passed, so the support half is compared with the main
    // members that the player is really taking along.
    deck.CheckSameCharacterInSupport();
    co_await LoadNextAsync<SugorokuSupportDeckEditPresenter>();
}

Task<> SugorokuMainDeckEditPresenter::CancelAsync() {
    if (!co_await Popup::ForDeletion().ShowOkCancelPopupAsync(Text::SugorokuMemberBackButtonCancelConfirmMessage))
        co_return;
    // Choosing members has already overwritten the saved deck through SaveDeck, so leaving has to
    // put the run's deck back. The list holds the main ids first: with a MainMemberMustCount of 4,
    // indices 0 to 3 are the main half and the rest is support. Without an item it is empty and
    // the save data stays as it is.
    if (const auto& before = _context->PrevDeckCardIds(); !before.empty()) {
        const auto support = before.begin() + SugorokuConsts::MainMemberMustCount;
        auto saved = SugorokuSaveData::Load();
        saved.SetMainDeckByMap(_context->DeckModel->MapId(), {before.begin(), support});
        saved.SetSupportDeckByMap(_context->DeckModel->MapId(), {support, before.end()});
    }
    BackButtonModule::CheckAndBack();
}

} // namespace Zav
