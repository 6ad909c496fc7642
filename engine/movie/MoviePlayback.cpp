#include "engine/movie/MoviePlayback.h"

#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/movie/MovieSound.h"

#include <fstream>

namespace engine {

/// The state shared with the thread that decodes. It outlives a playback that is stopped in the meantime.
struct MoviePlayback::Feed {
    /// The number of buffered frames. Half of them are decoded while the other half is shown.
    static constexpr size_t Ahead = 12;

    MovieFrame& At(size_t number) { return pictures[number % Ahead]; }

    void DecodeUpTo(size_t end) {
        try {
            if (!decoder) {
                decoder.emplace(Open(), file.string());
                sound = ReadMovieSound(Open(), file.string());
            }
            while (count < end && DecodeNext())
                ++count;
            if (count == 0)
                error = "movie " + file.string() + ": it has no pictures";
        } catch (const Error& damage) {
            error = damage.what();
        }
        isOver = count < end;
    }

    std::unique_ptr<std::istream> Open() const { return std::make_unique<std::ifstream>(file, std::ios::binary); }

    bool DecodeNext() {
        MovieFrame& picture = At(count);
        if (!decoder->Next(picture)) {
            if (!isLooping || count == 0)
                return false;
            if (lapLength == 0) // the last frame lasts as long as the others, whatever the header says
                lapLength = std::max(decoder->Info().length, lastTime + lastTime / std::max<int64_t>(count - 1, 1));
            lapStart += lapLength;
            decoder.emplace(Open(), file.string());
            if (lapLength <= 0 || !decoder->Next(picture))
                return false;
        }
        lastTime = picture.time += lapStart;
        return true;
    }

    std::filesystem::path file;
    bool isLooping = false;
    std::shared_ptr<const CueSheet> sound;
    int64_t lastTime = 0, lapStart = 0, lapLength = 0;
    std::optional<MovieDecoder> decoder;
    std::array<MovieFrame, Ahead> pictures;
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
    _feed = std::make_shared<Feed>(Feed{.file = _file, .isLooping = _isLooping});
    DecodeAhead();
}

void MoviePlayback::Stop() {
    _status = MovieStatus::Stopped;
    _time = _lapStart = _lapLength = 0;
    _soundPlayer.reset();
    _feed = nullptr;
    _decoding = Done();
    _taken = _decoded = 0;
    _isAllDecoded = false;
    _wasPunctual = true;
}

MovieFrame* MoviePlayback::Advance(double seconds) {
    if (_status != MovieStatus::Preparing && _status != MovieStatus::Playing)
        return nullptr;
    if (_status == MovieStatus::Playing && !_isPaused)
        AdvanceClock(seconds);
    TakeDecoded();
    // Called before a frame is taken, so that its buffer is not reused while the caller has it.
    DecodeAhead();
    if (_isAllDecoded && _taken == _decoded)
        End();
    return TakeDue(std::llround(seconds * 1e6));
}

void MoviePlayback::SetPaused(bool value) {
    _isPaused = value;
    HoldSound();
}

void MoviePlayback::SetHidden(bool value) {
    _isHidden = value;
    HoldSound();
}

void MoviePlayback::HoldSound() {
    if (_soundPlayer)
        _soundPlayer->SetPaused(_isPaused || _isHidden);
}

void MoviePlayback::SetVolume(float value) {
    _volume = value;
    if (!_soundPlayer)
        return;
    _soundPlayer->SetVolume(value);
    _soundPlayer->Apply();
}

void MoviePlayback::StartSound() {
    _soundPlayer->SetVolume(_volume);
    _soundPlayer->StopAtOnce();
    HoldSound();
    _soundPlayer->SetStartTime((_time - _lapStart) / 1000);
    _sound = _soundPlayer->Start();
}

void MoviePlayback::AdvanceClock(double seconds) {
    int64_t step = std::llround(seconds * _speed * 1e6);
    if (_speed != 1)
        _soundPlayer.reset();
    // Corrects only a part of the drift in each frame, because the sound's clock is too coarse to follow exactly.
    if (const int64_t heard = _soundPlayer ? _sound.Time() : -1; heard >= 0)
        step = std::max<int64_t>(0, step + (_lapStart + heard * 1000 - _time - step) / 4);
    _time += step;
    if (_soundPlayer && _lapLength > 0 && _time >= _lapStart + _lapLength) {
        _lapStart = _time - _time % _lapLength;
        StartSound();
    }
}

void MoviePlayback::TakeDecoded() {
    if (!_decoding.IsDone())
        return;
    _decoded = _feed->count;
    _isAllDecoded = _feed->isOver;
    _lapLength = _feed->lapLength;
    if (_status == MovieStatus::Preparing && _decoded > 0 && _feed->decoder) {
        _info = _feed->decoder->Info();
        _status = MovieStatus::Playing;
        if (_feed->sound && _speed == 1) {
            _soundPlayer.emplace().SetCue(_feed->sound, 0);
            _soundPlayer->SetCategory(_volumeCategory);
            StartSound();
        }
    }
}

void MoviePlayback::DecodeAhead() {
    if (_decoding.IsDone() && !_isAllDecoded && _decoded - _taken <= Feed::Ahead / 2)
        _decoding = Background::Run("movie", [feed = _feed, end = _taken + Feed::Ahead] { feed->DecodeUpTo(end); });
}

MovieFrame* MoviePlayback::TakeDue(int64_t frameLength) {
    // If movie frames are due just when screen frames begin, the slightest jitter would show one for too long and the
    // next too briefly. So the tolerance depends on whether the previous frame was early or late.
    const int64_t reached = _time + (_wasPunctual ? frameLength : -frameLength) / 4;
    MovieFrame* due = nullptr;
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
    } else if (_time >= _info->length) // the last frame was shown for its full duration
        _status = MovieStatus::Ended;
    else
        return;
    _soundPlayer.reset();
    _onEnd.Publish(_status);
}

} // namespace engine
