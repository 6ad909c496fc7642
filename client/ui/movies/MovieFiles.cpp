/*
 * Gets a movie file onto the device and starts it from there. The path is relative to the
 * persistent data folder, and `FetchMovieAsync` must have returned true for it before `StartMovie`
 * is called.
 */
#include "client/ui/movies/MovieFiles.h"

#include "client/app/OrGoWithout.h"
#include "client/app/popups/Popup.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/input/InputBlockController.h"
#include "shared/SoundVolumeCategory.h"

namespace Zav {

using Zarodor::AssetManagement::RevisionManager;
using Zarodor::Input::InputBlockController;

std::optional<int> GetMissingMovieSize(const std::string& path) {
    RevisionManager& downloads = RevisionManager::Instance();
    downloads.IsNotExistsDownloadedFileAndUpdateList(path);
    const auto files = downloads.GetNeedsDownloadFiles({path});
    // One path was asked for, so the first entry is that movie.
    return files.empty() ? std::nullopt : std::optional(files.front().Size);
}

Task<bool> FetchMovieAsync(std::string path, DownloadUIType uiType, LoadingTipsTimingCategory tipsTiming) {
    if (const auto size = GetMissingMovieSize(path)) {
        // The block ends with this scope, before the error popup below, which the player must be
        // able to tap.
        const auto block = InputBlockController::BlockWithUsing(); // a second tap would fetch it again
        const DownloadModule::Files files{{path, *size}};
        co_await OrGoWithoutAsync(DownloadModule::DownloadAsync(files, {.UIType = uiType, .TipsTiming = tipsTiming}),
                                  "a movie");
    }
    // The file on disk decides, not the outcome of the download, so a movie that was already there
    // and one just fetched take the same path.
    if (exists(PathInside(Folders::PersistentData(), path)))
        co_return true;
    co_await Popup(DefinedGameTextType::PlayMovieConfirm).ShowOkPopupAsync("The movie could not be downloaded.");
    co_return false;
}

void StartMovie(MoviePlayback& player, const std::string& path) {
    player.SetFile(PathInside(Folders::PersistentData(), path));
    player.SetVolumeCategory(int(SoundVolumeCategory::SystemBgm));
    player.Play();
}

} // namespace Zav
