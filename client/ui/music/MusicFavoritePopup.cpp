#include "client/ui/music/MusicFavoritePopup.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/FailedCalls.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IMusicService.h"

COMPONENT(Zav::MusicFavoriteCheck)
COMPONENT(Zav::MusicFavoritePopup)

namespace Zav {
namespace {

std::string DeckName(int deckId) {
    return Zarodor::Extensions::GetOrDefault(Player::Data()->MusicFavoriteDecks, deckId).Name;
}

/// Shows the change at once, and reverts it if the server does not accept it.
Task<> SaveFavoritesAsync(int musicId, std::vector<bool> statuses, std::function<void()> onChange) {
    const auto player = Player::Data();
    const auto before = player->MusicFavoriteDecks;
    Task<> call = ApiClient::Create<IMusicService>().SetMusicFavoriteStatusAsync(
        musicId, std::deque(statuses.begin(), statuses.end()));
    Player::UpdateMusicFavoriteDeck(musicId, statuses);
    onChange();
    try {
        co_await call;
    } catch (...) {
        // Only the songs, because the names may have changed meanwhile.
        if (Player::Data() == player)
            for (auto& [id, deck] : Player::Edit().MusicFavoriteDecks)
                deck.MusicIds = before.contains(id) ? before.at(id).MusicIds : std::vector<int>();
        onChange();
        throw;
    }
}

Task<> RenameAsync(int deckId, std::string name, Ptr<MusicFavoriteCheck> row) {
    if (name == DeckName(deckId))
        co_return;
    const Disposing showStoredName = Disposable([deckId, row] {
        if (row)
            row->SetName(DeckName(deckId));
    });
    const auto stored =
        co_await OrShowErrorAsync(ApiClient::Create<IMusicService>().SetMusicFavoriteDeckNameAsync(deckId, name));
    if (!stored)
        co_return;
    Player::UpdateMusicFavoriteDeckName(deckId, stored->Text);
    if (stored->IsExceededLength)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ExcessStringRegistrationText);
}

} // namespace

void MusicFavoriteCheck::Show(bool isFavorite, const std::string& deckName) {
    _toggle->SetOnSilently(isFavorite);
    SetName(deckName);
}

Task<> MusicFavoritePopup::ShowAsync(int musicId, std::function<void()> onOkCallback) {
    SetTitle(DefinedGameTextType::FavoriteMusicSetting);
    std::vector<Ptr<MusicFavoriteCheck>> rows;
    for (int deckId = 0; deckId < MusicFavoriteDeck::MaxDeckCount; ++deckId) {
        const Ptr<MusicFavoriteCheck> row = rows.emplace_back(Copy(*_checkBase, _checkArea.Get()));
        row->gameObject().SetName(Format("Deck{0}", deckId));
        row->gameObject().SetActive(true);
        row->Show(Player::IsFavorite(deckId, musicId), DeckName(deckId));
        row->OnEndEdit().Subscribe([deckId, row](const std::string& name) { RenameAsync(deckId, name, row).Forget(); });
    }
    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    if (!onOkCallback)
        onOkCallback = [] {};
    ok->Button().OnClick().Take(1).Subscribe([musicId, rows, onOkCallback] {
        std::vector<bool> statuses;
        for (const auto& row : rows)
            statuses.push_back(row->IsOn());
        SaveFavoritesAsync(musicId, std::move(statuses), onOkCallback).Forget();
    });
    co_await ShowAsync();
}

} // namespace Zav
