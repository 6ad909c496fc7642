/*
 * Shows each of the player's layouts with its name, thumbnail and buttons, and carries out
 * renaming, resetting and choosing the one on display. The views only report input; the popup
 * sends the request, and afterwards fills the views again from `Player`. Since the popup can be
 * closed while a request runs, it checks that it is alive before touching a view, but still
 * informs its subscribers.
 */
#include "client/scenes/club/customize/ClubDeckListPopUp.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/RecordTextures.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/customize/ClubDeckHelper.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/storage/Folders.h"
#include "shared/services/IClubService.h"

COMPONENT(Zav::ClubDeckView)
COMPONENT(Zav::ClubDeckListPopUp)

namespace Zav {

// ---- one layout

void ClubDeckView::SetData(ClubDeck deck) {
    ShowThumbnailAsync(deck, _thumbnailCanceller.Token()).Forget();
    _name->SetText(deck.Name);
    const bool isShown = Player::Data()->ClubVisualDeckId == deck.DeckId;
    _setVisualDeckButton->SetInteractable(!isShown);
    _setVisualDeckButtonText->SetText(ToText(isShown ? DefinedGameTextType::UnderSet : DefinedGameTextType::Set));
}

Task<> ClubDeckView::ShowThumbnailAsync(ClubDeck deck, CancellationToken token) {
    const auto texture = co_await LoadThumbnailAsync(deck);
    // A load that was cancelled in the meantime must not replace the picture of newer data.
    if (token.IsCanceled())
        co_return;
    _thumbnail->gameObject().SetActive(texture != nullptr);
    _defaultThumbnail->SetActive(!texture);
    _thumbnail->SetTexture(texture);
}

const Stream<std::string>& ClubDeckView::OnEditName() const { return _name->OnEndEdit(); }
void ClubDeckView::Awake() {
    // Adds only the click sounds; the popup subscribes to the actions through the accessors below.
    for (const auto& button : {_showEffectButton, _setVisualDeckButton, _resetButton})
        AddSE(button->OnClick());
}

const Event<>& ClubDeckView::OnShowEffect() const { return _showEffectButton->OnClick(); }
const Event<>& ClubDeckView::OnSetVisualDeck() const { return _setVisualDeckButton->OnClick(); }
const Event<>& ClubDeckView::OnReset() const { return _resetButton->OnClick(); }

// ---- the list

Task<> ClubDeckListPopUp::ShowAsync() {
    SetTitle(DefinedGameTextType::Layout);
    for (const auto& [id, deck] : Player::Data()->ClubDecks) {
        ClubDeckView& view = Clone(*_viewBase);
        view.gameObject().SetActive(true);
        view.SetData(deck);
        Listen(view, id);
        _views[id] = view;
    }
    // The template is no longer needed once all views are cloned from it.
    _viewBase->gameObject().Destroy();
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

void ClubDeckListPopUp::Listen(const ClubDeckView& view, int deckId) {
    view.OnEditName()
        .Subscribe([this, deckId](const std::string& name) { RenameAsync(deckId, name).Forget(); })
        .AddTo(*this);
    view.OnShowEffect().Subscribe(
        [deckId] { ClubItemListPopUp::ShowDeckAsync(Player::Data()->ClubDecks.at(deckId), true).Forget(); });
    view.OnSetVisualDeck().Subscribe([this, deckId] { SetVisualDeckAsync(deckId).Forget(); });
    view.OnReset().Subscribe([this, deckId] { ResetAsync(deckId).Forget(); });
}

void ClubDeckListPopUp::Refresh(int deckId) {
    // Published before the check below, so that subscribers learn of the change even if this popup
    // is already closed.
    if (deckId == Player::Data()->ClubVisualDeckId)
        _onSetVisualDeck.Publish({});
    if (IsAlive())
        _views.at(deckId)->SetData(Player::Data()->ClubDecks.at(deckId));
}

Task<> ClubDeckListPopUp::RenameAsync(int deckId, std::string name) {
    ClubDeck deck = Player::Data()->ClubDecks.at(deckId);
    deck.Name = name;
    StringInputResponse stored;
    try {
        stored = co_await ClubDeckHelper::SaveAsync(deck);
    } catch (...) {
        // Puts the stored name back in place of the rejected input, then passes the error on.
        if (IsAlive())
            _views.at(deckId)->SetData(Player::Data()->ClubDecks.at(deckId));
        throw;
    }
    // The layout is already saved at this point, with the name the server returned; `Refresh` then
    // shows that name.
    if (stored.IsExceededLength)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ExcessStringRegistrationText);
    Refresh(deckId);
}

Task<> ClubDeckListPopUp::SetVisualDeckAsync(int deckId) {
    co_await ApiClient::Create<IClubService>().SetVisualDeckIdAsync(deckId);
    Player::Edit().ClubVisualDeckId = deckId;
    _onSetVisualDeck.Publish({});
    // All views are updated, because the button of the previous choice must become usable again
    // while that of the new one is locked.
    if (IsAlive())
        for (const auto& [id, view] : _views)
            view->SetData(Player::Data()->ClubDecks.at(id));
}

Task<> ClubDeckListPopUp::ResetAsync(int deckId) {
    ClubDeck deck = Player::Data()->ClubDecks.at(deckId);
    if (!co_await ClubDeckHelper::ConfirmResetAsync(deck.Name))
        co_return;
    deck.ItemIds.clear();
    co_await ClubDeckHelper::SaveAsync(deck);
    std::error_code ignored; // the thumbnail may not exist
    // Deleted before `Refresh`, which loads the thumbnail again and then falls back to the default
    // picture. With an error code, a missing file does not throw.
    std::filesystem::remove(Folders::PersistentData() / deck.ThumbnailFilePath(), ignored);
    Refresh(deckId);
}

} // namespace Zav
