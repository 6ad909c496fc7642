#pragma once
#include "client/Namespace.h"
#include "client/ui/download/DownloadModule.h"
#include "engine/movie/MoviePlayback.h"

namespace Zav {

/// The size in bytes of a movie that must still be downloaded; empty if it is available.
std::optional<int> GetMissingMovieSize(const std::string& path);

/// Downloads the movie if necessary. If that fails, informs the player and returns false.
Task<bool> FetchMovieAsync(std::string path, DownloadUIType uiType,
                           LoadingTipsTimingCategory tipsTiming = LoadingTipsTimingCategory::ALL);

/// Starts a downloaded movie at the volume of the background music.
void StartMovie(MoviePlayback& player, const std::string& path);

} // namespace Zav
