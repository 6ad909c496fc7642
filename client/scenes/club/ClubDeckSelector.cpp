/*
 * Lets the player step through the club layouts with arrows or pick one from a popup. Both ways
 * end in a change of the index, whose subscription runs ShowAsync: it saves the choice on the
 * server, then in the player data, and then shows the name and notifies listeners.
 */
#include "client/scenes/club/ClubDeckSelector.h"

#include "client/api/ApiClient.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/customize/ClubDeckListPopUp.h"
#include "client/ui/controls/Marquee.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IClubService.h"

COMPONENT(Zav::ClubDeckSelector)

namespace Zav {

void ClubDeckSelector::Initialize() {
    for (const auto& [id, deck] : Player::Data()->ClubDecks)
        _deckIds.push_back(id);
    // Set before the subscription, so that the first layout shown is the saved one and needs no
    // request.
    _index.SetValue(FindVisualDeck());
    _index.Subscribe([this](int index) { ShowAsync(index).Forget(); }).AddTo(*this);
    AddSE(_prevArrow->OnClick(), OutgameSE::Select).Subscribe([this] { _index.SetValue(_index.Value() - 1); });
    AddSE(_nextArrow->OnClick(), OutgameSE::Select).Subscribe([this] { _index.SetValue(_index.Value() + 1); });
    AddSE(_layoutButton->OnClick()).Subscribe([this] { ShowDeckListAsync().Forget(); });
}

int ClubDeckSelector::FindVisualDeck() const {
    const auto found = std::ranges::find(_deckIds, Player::Data()->ClubVisualDeckId);
    return found == _deckIds.end() ? 0 : int(found - _deckIds.begin());
}

Task<> ClubDeckSelector::ShowAsync(int index) {
    _prevArrow->SetInteractable(index > 0);
    // The cast keeps the subtraction signed: with no layouts the bound is -1 and the arrow is
    // disabled, where an unsigned size would wrap to a huge value.
    _nextArrow->SetInteractable(index < int(_deckIds.size()) - 1);
    if (size_t(index) >= _deckIds.size())
        co_return;
    const int deckId = _deckIds[size_t(index)];
    if (deckId != Player::Data()->ClubVisualDeckId) {
        try {
            co_await ApiClient::Create<IClubService>().SetVisualDeckIdAsync(deckId);
        } catch (...) {
            // Back to the layout that is still saved, since the request failed. That index matches
            // the player data, so showing it sends no new request. The component may have been
            // destroyed during the wait.
            if (IsAlive())
                _index.SetValue(FindVisualDeck());
            throw;
        }
        Player::Edit().ClubVisualDeckId = deckId;
    }
    PlayMarquee(*_deckNameText, Player::Data()->ClubDecks.at(deckId).Name, _deckNameCanceller.Token());
    _onChange.Publish({});
}

Task<> ClubDeckSelector::ShowDeckListAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<ClubDeckListPopUp>();
    popup->OnSetVisualDeck().Subscribe([this] { _index.ForceValue(FindVisualDeck()); }).AddTo(*this);
    co_await popup->ShowAsync();
}

} // namespace Zav
