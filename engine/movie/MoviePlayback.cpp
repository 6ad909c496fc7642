#include "engine/movie/MoviePlayback.h"

#include "engine/core/Background.h"
#include "engine/core/Log.h"

#include <fstream>

namespace engine {

/// What is lent to another thread while it decodes. It outlasts a playback that is stopped meanwhile.
struct MoviePlayback::Feed {
    /// Half of them are decoded while the other half is shown.
    static constexpr size_t Ahead = 12;

    MoviePicture& At(size_t number) { return pictures[number % Ahead]; }

    void DecodeUpTo(size_t end) {
        try {
            if (!decoder)
                decoder.emplace(std::make_unique<std::ifstream>(file, std::ios::binary), file.string());
            while (count < end && decoder->Next(At(count)))
                ++count;
            if (count == 0)
                error = "movie " + file.string() + ": it has no pictures";
        } catch (const Error& damage) {
            error = damage.what();
        }
        isOver = count < end;
    }

    std::filesystem::path file;
    std::optional<MovieDecoder> decoder;
    std::array<MoviePicture, Ahead> pictures;
    size_t count = 0;
    bool isOver = false;
    std::string error;
};

void MoviePlayback::SetFile(std::filesystem::path file) {
    Stop();
    _file = std::move(file);
    _info.reset();
}

void MoviePlayback::Play() {
    Stop();
    _status = MovieStatus::Preparing;
    _feed = std::make_shared<Feed>(Feed{.file = _file});
    DecodeAhead();
}

void MoviePlayback::Stop() {
    _status = MovieStatus::Stopped;
    _time = 0;
    _feed = nullptr;
    _decoding = Done();
    _taken = _decoded = 0;
    _isAllDecoded = false;
    _wasPunctual = true;
}

MoviePicture* MoviePlayback::Advance(double seconds) {
    if (_status != MovieStatus::Preparing && _status != MovieStatus::Playing)
        return nullptr;
    if (_status == MovieStatus::Playing)
        _time += std::llround(seconds * _speed * 1e6);
    TakeDecoded();
    // Before the picture is taken, so that its place is not given away while the caller has it.
    DecodeAhead();
    if (_isAllDecoded && _taken == _decoded)
        End();
    return TakeDue(std::llround(seconds * 1e6));
}

void MoviePlayback::TakeDecoded() {
    if (!_decoding.IsDone())
        return;
    _decoded = _feed->count;
    _isAllDecoded = _feed->isOver;
    if (_status == MovieStatus::Preparing && _decoded > 0) {
        _info = _feed->decoder->Info();
        _status = MovieStatus::Playing;
    }
}

void MoviePlayback::DecodeAhead() {
    if (_decoding.IsDone() && !_isAllDecoded && _decoded - _taken <= Feed::Ahead / 2)
        _decoding = Background::Run("movie", [feed = _feed, end = _taken + Feed::Ahead] { feed->DecodeUpTo(end); });
}

MoviePicture* MoviePlayback::TakeDue(int64_t frameLength) {
    // Where pictures fall due just as frames begin, the least unrest of the clock would show one for a frame more and
    // the next for a frame less. So a picture keeps to the side of that border which the one before it took.
    const int64_t reached = _time + (_wasPunctual ? frameLength : -frameLength) / 4;
    MoviePicture* due = nullptr;
    while (_taken < _decoded && (_taken == 0 || _feed->At(_taken).time <= reached))
        due = &_feed->At(_taken++);
    if (due)
        _wasPunctual = _time - due->time < frameLength / 2;
    return due;
}

void MoviePlayback::End() {
    if (!_feed->error.empty()) {
        Log::Error(_feed->error);
        _status = MovieStatus::Failed;
    } else if (_time >= _info->length) // the last picture has had its time
        _status = MovieStatus::Ended;
}

} // namespace engine
