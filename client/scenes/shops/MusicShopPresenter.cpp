/*
 * Shows one user's song shop and answers the events of its list. InitializeAsync fetches the
 * ownership data, builds the shared `_model` and subscribes the handlers, so it has to finish
 * before previews, wishes or details can work. The handlers change the model and then tell the
 * list to redraw. A preview replaces the screen's music, and both StopPreview and CloseAsync bring
 * that music back.
 */
#include "client/scenes/shops/MusicShopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/shops/music/MusicShopListView.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "shared/services/IMusicService.h"

namespace Zav {

using Text = DefinedGameTextType;

Task<> MusicShopPresenter::InitializeAsync(int64_t userId, int openTab) {
    _titleHeaderModule->UpdateData(Text::Shop, Text::MusicShop);
    _userId = userId;
    const bool isMe = userId == Player::Data()->Profile->Id;
    _model = std::make_shared<MusicShopModel>(
        co_await ApiClient::Create<IMusicService>().GetMusicOwnedInfoAsync(userId), isMe);
    _list->Initialize(_model, openTab);
    _list->OnPreview().Subscribe([this](const MusicMaster::Row& music) { PlayPreviewAsync(music).Forget(); });
    _list->OnPreviewStop().Subscribe([this] { StopPreview(); });
    _list->OnToggleWishlist().Subscribe([this](const MusicMaster::Row& music) { ToggleWishAsync(music).Forget(); });
    AddSE(_list->OnSelected()).Subscribe([this](const MusicMaster::Row& music) { ShowDetailAsync(music).Forget(); });
}

Task<> MusicShopPresenter::CloseAsync() {
    // The model is null until the server has answered. A screen that closes earlier has no scroll
    // position or preview to tidy up.
    if (_model) {
        _list->CacheScrollPosition();
        _previewCanceller.Cancel();
        if (_previewDecision == SoundPlayer::BGM().Decisions()) // else the next screen has begun its own
            PlayScreenMusic();
    }
    return StandardSceneBase::CloseAsync();
}

// ---- previews

Task<> MusicShopPresenter::PlayPreviewAsync(MusicMaster::Row music) {
    // The token is taken before the wait, so a stop that happens during loading is noticed
    // afterwards, and PreviewId keeps the -1 from StopPreview.
    const CancellationToken token = _previewCanceller.Token();
    co_await Zav::PlayPreviewAsync(music, token);
    if (token.IsCanceled())
        co_return;
    // Read after the preview has begun. If the number is still the same in CloseAsync, no other
    // music has been chosen since.
    _previewDecision = SoundPlayer::BGM().Decisions();
    _model->PreviewId = music->Id;
    _list->UpdateViews();
}

void MusicShopPresenter::StopPreview() {
    _previewCanceller.Cancel();
    PlayScreenMusic();
    _model->PreviewId = -1;
    _list->UpdateViews();
}

void MusicShopPresenter::PlayScreenMusic() { SoundPlayer::BGM().Play(Music()->FilePath(), 0, 0, Music()->StartTime()); }

// ---- wish list

Task<> MusicShopPresenter::ToggleWishAsync(MusicMaster::Row music) {
    // The direction comes from the local model, which changes after the server has accepted the
    // request. A failed request therefore leaves the list as it was.
    const bool isAdd = !_model->IsWanted(music->Id);
    bool isFull = false;
    try {
        co_await ApiClient::Create<IMusicService>().SetMusicWishlistAsync(music->Id, isAdd);
    } catch (const RpcException& error) {
        // Remembered in a flag, because `co_await` is not allowed inside a catch block. Other
        // errors go on to the caller.
        isFull = error.Is(ApiStatusCode::LimitExceed);
        if (!isFull)
            throw;
    }
    if (isFull)
        co_return co_await Popup().ShowOkPopupAsync(Text::WishlistLimitReached);
    // Erasing first also when adding keeps the song from being listed twice.
    std::erase(_model->Wishlists, music->Id);
    if (isAdd)
        _model->Wishlists.push_back(music->Id);
    _list->UpdateViews();
}

// ---- songs

Task<> MusicShopPresenter::ShowDetailAsync(MusicMaster::Row music) {
    if (!IsValidTerm(*music))
        co_return co_await Popup().ShowOkPopupAsync(Text::PlayTermEnded);
    // Not awaited, so the popup opens without waiting for the sound.
    PlayPreviewAsync(music).Forget();
    _list->CacheScrollPosition();
    // The callbacks may run after the screen is destroyed. They test this pointer, where a plain
    // `this` would dangle.
    const Ptr<MusicShopPresenter> self = this;
    co_await ShowPopupAsync<MusicDetailPopup>(
        music,
        [self, musicId = music->Id] {
            if (!self)
                return;
            // Keeps MusicIds free of duplicates if the song is already owned.
            if (!self->_model->IsOwned(musicId))
                self->_model->MusicIds.push_back(musicId);
            // Removes the song from the wish list, because it is owned now.
            std::erase(self->_model->Wishlists, musicId);
            self->_list->UpdateView();
        },
        _userId,
        [self] {
            if (self)
                self->ReloadAsync().Forget();
        },
        std::pair<std::string, std::function<void()>>(), true);
}

Task<> MusicShopPresenter::ReloadAsync() {
    // In the player's own shop the purchase callback has already updated the model, so a redraw is
    // enough. For another user the server is asked again.
    if (!_model->IsMe)
        _model->Update(co_await ApiClient::Create<IMusicService>().GetMusicOwnedInfoAsync(_userId));
    _list->UpdateView();
}

class MusicShopDebugStarter : public ZavDebugStarter<MusicShopPresenter> {
  protected:
    Task<> InitializeAsync(MusicShopPresenter& screen) override {
        return screen.InitializeAsync(Player::Data()->Profile->Id);
    }
};

} // namespace Zav

COMPONENT(Zav::MusicShopPresenter)
COMPONENT(Zav::MusicShopDebugStarter)

HREF_TARGET(Scene, "MusicShop", [](const Zav::HrefValue& value) {
    // The link's number at index 1 selects the tab, and without one tab 0 opens. The shop is that
    // of the logged-in player.
    return Zav::SceneManager::LoadSceneAsync<Zav::MusicShopPresenter>(
        [openTab = value.Number(1).value_or(0)](Zav::MusicShopPresenter& shop) {
            return shop.InitializeAsync(Zav::Player::Data()->Profile->Id, openTab);
        });
})
