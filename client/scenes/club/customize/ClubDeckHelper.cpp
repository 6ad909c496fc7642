/*
 * Stores layouts on the server first and in `Player` second, and asks for confirmation before a
 * reset; if the request throws, `Player` keeps the old layout.
 */
#include "client/scenes/club/customize/ClubDeckHelper.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/data/player/Player.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/services/IClubService.h"

namespace Zav {

Task<StringInputResponse> ClubDeckHelper::SaveAsync(ClubDeck deck) {
    const StringInputResponse name = co_await ApiClient::Create<IClubService>().ModifyDeckContentAsync(deck);
    // Otherwise the name that was sent is kept.
    if (name.IsExceededLength)
        deck.Name = name.Text;
    Player::Edit().ClubDecks[deck.DeckId] = std::move(deck);
    co_return name;
}

Task<bool> ClubDeckHelper::ConfirmResetAsync(std::string deckName) {
    // The colour tags are added after `UnableRichText`, so that it processes only the player's
    // text.
    const std::string name = "<color=#d932d9>" + Zarodor::Extensions::UnableRichText(deckName) + "</color>";
    return Popup::ForDeletion(DefinedGameTextType::InitializationConfirm)
        .ShowOkCancelPopupAsync(Format(DefinedGameTextType::ClubDeckInitializeConfirm, name));
}

} // namespace Zav
