/*
 * Downloads a movie, then loops it in a popup with a close button. The static `ShowAsync` drives
 * the whole sequence and holds the music pause; the click handler stops the movie, hides the popup
 * and sets the flag on which `StartMovieAsync` waits.
 */
#include "client/ui/movies/MoviePlayerPopup.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/MusicPause.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/ui/movies/MovieFiles.h"
#include "framework/popup/PopupElements.h"

COMPONENT(Zav::MoviePlayerPopup)

namespace Zav {

Task<> MoviePlayerPopup::ShowAsync(std::string movieFilePath, LoadingTipsTimingCategory timingCategory,
                                   std::string title, std::function<void()> onPreplayMovie) {
    if (!co_await DownloadMovieAsync(movieFilePath, timingCategory))
        co_return;
    // Created after the download, so the music goes on while the player waits for the file.
    const MusicPause music;
    if (onPreplayMovie)
        onPreplayMovie();
    const auto popup = co_await PopupCreator::CreateAsync<MoviePlayerPopup>();
    popup->SetTitle(title);
    // This task is awaited after the popup is shown, because it completes when the popup is
    // closed.
    auto closed = popup->StartMovieAsync(movieFilePath); // first, so that the popup opens with its final height
    // The static `ShowAsync` of this class hides the inherited one, which must therefore be named
    // with its base.
    co_await popup->ZavPopupContentBase::ShowAsync();
    co_await closed;
}

Task<bool> MoviePlayerPopup::DownloadMovieAsync(std::string moviePath, LoadingTipsTimingCategory timingCategory) {
    return FetchMovieAsync(std::move(moviePath), DownloadUIType::Tips, timingCategory);
}

Task<> MoviePlayerPopup::StartMovieAsync(std::string filePath) {
    _controller->Player().SetLooping(true);
    StartMovie(_controller->Player(), filePath);

    const auto close = co_await AddBottomButtonAsync(false);
    close->SetText(GameText(DefinedGameTextType::Close));
    AndroidBackKey::RegisterClickCallback(close->Button());
    const auto isClosed = std::make_shared<bool>(false);
    close->Button()
        .OnClick()
        .Subscribe([this, isClosed] {
            *isClosed = true;
            SoundPlayer::SE().Play(OutgameSE::Cancel);
            CloseAsync().Forget();
        })
        .AddTo(*this);
    // The wait also ends when the button is gone, in case the popup was removed without a click on
    // it.
    co_await Until([isClosed, close] { return *isClosed || !close; });
}

Task<> MoviePlayerPopup::CloseAsync() {
    // Stopped first, so that the movie is not heard while the popup disappears.
    _controller->Player().Stop();
    return HideAsync();
}

} // namespace Zav
