#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/movie/MovieGraphic.h"
#include "shared/masters/TitleDisplayMaster.h"

namespace Zav {

/// Plays a movie in a loop until it is closed. The screen's music pauses meanwhile.
class MoviePlayerPopup : public ZavPopupContentBase {
  public:
    /// Downloads the movie without asking. Ends when the popup is closed, or without a popup when there is no movie.
    static Task<> ShowAsync(std::string movieFilePath, LoadingTipsTimingCategory timingCategory, std::string title,
                            std::function<void()> onPreplayMovie = nullptr);
    /// False when the movie is still missing afterwards.
    static Task<bool> DownloadMovieAsync(std::string moviePath, LoadingTipsTimingCategory timingCategory);

    /// Starts the movie and adds the close button. Ends when that is pressed, or the popup is gone.
    Task<> StartMovieAsync(std::string filePath);
    Task<> CloseAsync();

    MORE_FIELDS(ZavPopupContentBase, _controller)

  private:
    Ptr<MovieGraphic> _controller;
};

} // namespace Zav
