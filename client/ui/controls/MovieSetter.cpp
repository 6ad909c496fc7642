#include "client/ui/controls/MovieSetter.h"

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

COMPONENT(Zav::MovieSetter)

namespace Zav {

void MovieSetter::Awake() {
    if (!_movieData)
        return;
    // The decoder streams from a file, which is named by the movie's hash so that all objects with this movie share it.
    const std::string& bytes = _movieData->Text();
    const auto file =
        Folders::TemporaryCache() / ("movie_" + std::to_string(std::hash<std::string>()(bytes)) + ".webm");
    if (!std::filesystem::exists(file))
        WriteFileSafely(file, bytes);
    _movie->Player().SetFile(file);
    _movie->Player().Play();
}

} // namespace Zav
