/*
 * Puts pictures, templates and movie screens on the map, each loading its files in the background.
 * A movie screen starts a movie, moves on when it ends, and gives an open popup new link buttons
 * at each change. The popup has no player of its own and copies the frames of the screen's movie.
 * Objects and popups can be destroyed during a wait, which is why pointers are tested again after
 * several of the co_awaits.
 */
#include "client/scenes/map/objects/MapStaticObjects.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/movies/MovieFiles.h"
#include "engine/core/Random.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMissionService.h"

COMPONENT(Zav::MapImageObject)
COMPONENT(Zav::MapPrefabObject)
COMPONENT(Zav::MapMoviePopup)
COMPONENT(Zav::MapMovieObject)

namespace Zav {
namespace {

constexpr float MovieFadeSeconds = 0.5f;

Task<> FollowServerLinkAsync(int objectId) {
    const std::string link = co_await ApiClient::Create<IHomeService>().TapMapObjectAsync(objectId);
    if (!link.empty())
        CustomHrefCommand::Execute(link);
}

} // namespace

Task<> MapImageObject::CreateAsync() {
    LoadAsync().Forget();
    return Done();
}

Task<> MapImageObject::LoadAsync() {
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync("ondemand/map_object/" + Data->Master->FileName),
                       *_imageObject, DestroyToken(), true);
    // The object may have been destroyed during the load. The size can be set only now, because it
    // comes from the loaded texture.
    if (_imageObject)
        _imageObject->SetNativeSize();
}

Task<> MapPrefabObject::CreateAsync() {
    gameObject().SetName(Data->Master->FileName);
    LoadAsync().Forget();
    return Done();
}

Task<> MapPrefabObject::LoadAsync() {
    const auto asset = co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(
        Data->Master->FileName);
    if (!asset || !IsAlive())
        co_return;
    // A template without a button is only shown. The handler keeps the id rather than this object,
    // so it needs nothing from it later.
    if (const auto button = asset->Instantiate(&transform()).GetComponentInChildren<Button>())
        button->OnClick().Subscribe([id = Data->Master->Id] { FollowServerLinkAsync(id).Forget(); });
}

// ---- movies

Task<> MapMoviePopup::ShowAsync() {
    _popup->HeaderArea().gameObject().SetActive(false);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> MapMoviePopup::SetButtonsAsync(MapObjectMaster::Row master) {
    // The buttons of the previous movie go first. The exchange leaves the list empty, ready for
    // the new ones.
    for (const auto& button : std::exchange(_linkButtons, {}))
        button->gameObject().Destroy();
    // The movie's id followed by the button's position, counted from 1: for movie 42 the second
    // button logs 422. This stays unambiguous up to nine buttons.
    int64_t logValue = int64_t(master->Id) * 10;
    for (const auto& [text, link] : master->GetButtonInfos()) {
        const auto button = co_await AddBottomButtonAsync();
        _linkButtons.push_back(button);
        button->SetText(text);
        AddSE(button->Button().OnClick()).Subscribe([this, link, value = ++logValue] {
            SendAsync(ActionLogType::MapMovieNavigate, value).Forget();
            CustomHrefCommand::Execute(link);
            HideAsync().Forget();
        });
    }
}

void MapMoviePopup::LateUpdate() {
    if (_movie)
        _movie->MirrorTo(*_picture);
}

Task<> MapMovieObject::CreateAsync() {
    const int spotId = Data->Master->SpotId;
    _movies =
        MapObjectMaster::Where([spotId](auto& row) { return row->SpotId == spotId && IsValidTerm(*row); }).ToList();
    Random::Shared().Shuffle(_movies);
    // Lower weights come first. The sort is stable, so movies of equal weight keep their shuffled
    // order: weights 2, 1, 1 give the two 1s in random order, then the 2.
    std::ranges::stable_sort(_movies, {}, &MapObjectMaster::RandomWeight);

    MoviePlayback& player = _movieImage->Player();
    player.SetVolume(0);
    player.OnEnd()
        .Subscribe([this](MovieStatus status) {
            // Other statuses must not advance the list, or a movie that was merely stopped could
            // skip one.
            if (status == MovieStatus::Ended)
                PlayNextMovieAsync().Forget();
        })
        .AddTo(*this);
    PlayCurrentMovie();
    AddSE(OnPush()).Subscribe([this] { ShowPopupAsync().Forget(); });
    return Done();
}

void MapMovieObject::PlayCurrentMovie() {
    if (_movies.empty())
        return;
    // The index keeps growing and wraps only here, because StartMovieAsync takes index 0 to mean
    // the very first movie.
    _mapObjectMaster = _movies[_movieIndex % _movies.size()];
    StartMovieAsync(_mapObjectMaster).Forget();
    if (_popUp)
        _popUp->SetButtonsAsync(_mapObjectMaster).Forget();
}

Task<> MapMovieObject::StartMovieAsync(MapObjectMaster::Row master) {
    const CancellationToken destroyed = DestroyToken();
    _movieImage->SetAlpha(0);
    // The old movie is hidden and stopped before any wait, so it does not run on while the next
    // one is downloaded.
    _movieImage->Player().Stop();
    const std::string path = "plain/movie/ondemand/" + master->FileName;
    if (const auto size = GetMissingMovieSize(path)) {
        co_await While(SceneManager::IsLoading, destroyed);
        // A movie may become due at any time, for example during a conversation, so it is downloaded without the
        // progress screen.
        const DownloadModule::Files files{{path, *size}};
        co_await DownloadModule::DownloadAsync(files, {.ShowUI = _movieIndex == 0, .Cancellation = destroyed});
        if (GetMissingMovieSize(path)) // the player went on without it
            co_return;
    }
    // The object may have been destroyed during the download, and the lines below use its members.
    destroyed.ThrowIfCanceled();
    StartMovie(_movieImage->Player(), path);
    FadeTo(*_movieImage, 1, MovieFadeSeconds);
    SendAsync(ActionLogType::MapMoviePlay, master->Id).Forget();
}

Task<> MapMovieObject::PlayNextMovieAsync() {
    ++_movieIndex;
    const int id = _mapObjectMaster->Id;
    const auto report = [id] { return ApiClient::Create<IMissionService>().WatchedTolvetMovieAsync(id); };
    // A movie counts as watched only if it ends while the popup exists. Its id is inserted before
    // the request is sent, so the set also covers a report that is still running. The next movie
    // starts after the report, whether it succeeded or not.
    if (_popUp && _watchedMovieIds.insert(id).second && !co_await TryAsync(*this, report))
        _watchedMovieIds.erase(id); // reported again at its next end
    PlayCurrentMovie();
}

Task<> MapMovieObject::ShowPopupAsync() {
    // Stored before the popup is shown, so that a movie change in the meantime already reaches its
    // buttons.
    const auto popup = _popUp = co_await PopupCreator::CreateAsync<MapMoviePopup>();
    popup->SetMovie(_movieImage);
    co_await popup->ShowAsync();
    // Without a valid movie for this spot there is nothing to link to or to play aloud, so the
    // music is left alone.
    if (!_mapObjectMaster || !popup)
        co_return;
    co_await popup->SetButtonsAsync(_mapObjectMaster);

    Tween fadeIn = Tween::Between<float>(0, 1, MovieFadeSeconds, [this](float volume) {
                       _movieImage->Player().SetVolume(volume);
                   }).TieTo(*this);
    // Replaces the fade that began when the popup was closed just before.
    StartVolumeFadeAsync(SoundPlayer::BGM(), 0, 0, 0).Forget();
    // Also when a link ends the wait, because the next screen may have no music of its own.
    const Disposing giveBackSound = Disposable([this, fadeIn]() mutable {
        // If the popup closes within the half second of the fade, a running tween would raise the
        // volume again after it is set to 0.
        fadeIn.Stop();
        if (_movieImage)
            _movieImage->Player().SetVolume(0);
        StartVolumeFadeAsync(SoundPlayer::BGM(), 0, 1, MovieFadeSeconds).Forget();
    });
    SendAsync(ActionLogType::MapMoviePopup, _mapObjectMaster->Id).Forget();

    // The popup may have gone while its buttons were being added.
    if (popup)
        co_await popup->WaitHideAsync();
}

} // namespace Zav
