#include "client/live/flow/LiveMovieManager.h"

#include "client/data/options/Option.h"
#include "client/live/play/SoundManager.h"
#include "engine/core/Time.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "framework/assetmanagement/RevisionManager.h"

COMPONENT(Zav::LiveMovieManager)

namespace Zav {

Task<bool> LiveMovieManager::InitializeAsync(MusicMaster::Row music) {
    const std::string path = music->MoviePath();
    _controller->Player().SetFile(PathInside(Folders::PersistentData(), path));
    // The video was downloaded when the player chose it, but may have been deleted or updated since.
    auto& downloads = Zarodor::AssetManagement::RevisionManager::Instance();
    downloads.IsNotExistsDownloadedFileAndUpdateList(path);
    co_await downloads.DownloadAsync(path);

    gameObject().SetActive(true);
    SetBrightness(Option::Current().MvBrightness);
    Play();
    co_await While([this] { return _controller->Player().Status() == MovieStatus::Preparing; }, DestroyToken());
    const std::optional<MovieInfo> info = _controller->Player().Info();
    if (info)
        _fitter->SetAspectRatio(float(info->width) / float(info->height));
    else
        gameObject().SetActive(false);
    co_return info.has_value();
}

void LiveMovieManager::Play() { _controller->Player().Play(); }
void LiveMovieManager::Stop() { _controller->Player().Stop(); }

void LiveMovieManager::SetBrightness(float value) {
    _brightness = value;
    _brightnessCover->SetAlpha(1 - value);
}

void LiveMovieManager::LateUpdate() {
    if (const float wanted = Option::Current().MvBrightness; wanted != _brightness)
        SetBrightness(wanted);
    MoviePlayback& player = _controller->Player();
    player.SetSpeed(GetSpeed(_soundManager->Time() - double(player.Time()) / 1e6, Time::RealDelta()));
}

float LiveMovieManager::GetSpeed(double behind, double frameLength) {
    // A video that is this far ahead is stopped; one that is as far behind catches up within the same time.
    constexpr double Span = 0.01;
    if (behind <= -Span)
        return 0;
    // The speed applies to a whole frame, so never correct faster than that: the video would overshoot and oscillate.
    return std::min(float(1 + behind / std::max(Span, frameLength)), MoviePlayback::HighestSpeed);
}

} // namespace Zav
