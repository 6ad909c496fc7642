#pragma once
#include "client/Namespace.h"
#include "client/ui/download/DownloadModule.h"
#include "engine/movie/MoviePlayback.h"

namespace Zav {

/// The size of the download that a movie still needs, in bytes; none when it is here.
std::optional<int> GetMissingMovieSize(const std::string& path);

/// Downloads the movie unless it is here. When that fails, tells the player and returns false.
Task<bool> FetchMovieAsync(std::string path, DownloadUIType uiType,
                           LoadingTipsTimingCategory tipsTiming = LoadingTipsTimingCategory::ALL);

/// Starts a downloaded movie at the volume of the screens' music.
void StartMovie(MoviePlayback& player, const std::string& path);

} // namespace Zav
