#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/movie/MovieGraphic.h"
#include "shared/masters/TitleDisplayMaster.h"

namespace Zav {

/// Plays a movie in a loop until the popup is closed. The background music pauses meanwhile.
class MoviePlayerPopup : public ZavPopupContentBase {
  public:
    /// Downloads the movie without asking. Completes when the popup is closed, or at once when there is no movie.
    static Task<> ShowAsync(std::string movieFilePath, LoadingTipsTimingCategory timingCategory, std::string title,
                            std::function<void()> onPreplayMovie = nullptr);
    /// Returns false if the movie could not be downloaded.
    static Task<bool> DownloadMovieAsync(std::string moviePath, LoadingTipsTimingCategory timingCategory);

    /// Starts the movie and adds the close button. Completes when the popup is closed.
    Task<> StartMovieAsync(std::string filePath);
    Task<> CloseAsync();

    MORE_FIELDS(ZavPopupContentBase, _controller)

  private:
    Ptr<MovieGraphic> _controller;
};

} // namespace Zav
