/*
 * Changes tempo by playing the source at normal speed from a ring buffer and jumping ahead or back
 * in it with short cross-fades. `Read` decides when a jump is due, `Fetch` fills the ring as far
 * as the next step needs, and `CrossTo` picks the place and starts the fade. Positions count
 * frames from the start of the initial silence and are reduced modulo `Window` only on access.
 * `_position` follows the tempo exactly, while `_heard` moves one frame per output frame between
 * jumps.
 */
#include "engine/sound/mixing/TimeStretch.h"

namespace engine {
namespace {

constexpr int PieceBlocks = 120;                  // 80 ms
constexpr int Crossing = 12 * SoundBlock::Frames; // 8 ms
constexpr int Reach = 384;                        // how far from its ideal position a segment may begin: 8 ms

} // namespace

SoundSource::State TimeStretch::GetState() const {
    auto state = _source->GetState();
    // The ring still holds frames when the source has ended. `_length` includes the initial
    // silence, so a source of 1000 frames plays until position 1000 + `Latency`.
    if (state == SoundSource::State::Ended && _position < double(_length))
        return SoundSource::State::Ready;
    return state;
}

double TimeStretch::Read(SoundBlock& block, float tempo) {
    tempo = std::min(std::max(0.25f, tempo), 4.f);
    if (_crossing == 0) {
        // The middle of a segment should match the position that the tempo requires.
        int piece = int(PieceBlocks / std::max(tempo, 1.f)) * SoundBlock::Frames;
        // At tempo 2 a piece is 1920 frames, so the segment starts 960 ahead. After half the piece
        // it has reached 960 + 960 = 1920, just where the position is after 960 frames at double
        // speed.
        int64_t due = std::llround(_position + (tempo - 1) * float(piece) / 2);
        // At tempo 1 a single fade without a search brings `_heard` onto the position, and then no
        // more are needed.
        if (tempo == 1 ? _heard != due : _untilCross == 0) {
            int reach = tempo == 1 ? 0 : Reach;
            // The search compares frames after `_heard` with frames around `due`, so both must be
            // in the ring first. If they are late, nothing has moved and the next call tries
            // again.
            if (!Fetch(std::max(due, _heard) + reach + Crossing))
                return 0;
            CrossTo(due, reach);
            _untilCross = piece;
        }
    }
    // A slow tempo jumps back, which leaves the old segment ahead of the new one.
    if (!Fetch(std::max(_heard, _leaving) + SoundBlock::Frames))
        return 0;

    for (int i = 0; i < SoundBlock::Frames; ++i) {
        size_t heard = size_t(_heard + i) % Window, leaving = size_t(_leaving + i) % Window;
        // The weight of the old segment falls from 1 at the first frame of the fade to 1/384 at
        // the last, so dropping it afterwards makes no step.
        float old = float(_crossing - i) / Crossing;
        block.left[i] = _crossing ? Lerp(_left[heard], _left[leaving], old) : _left[heard];
        block.right[i] = _crossing ? Lerp(_right[heard], _right[leaving], old) : _right[heard];
    }
    _heard += SoundBlock::Frames;
    _leaving += SoundBlock::Frames;
    _crossing = std::max(_crossing - SoundBlock::Frames, 0);
    _untilCross = std::max(_untilCross - SoundBlock::Frames, 0);
    _position += SoundBlock::Frames * double(tempo);
    return SoundBlock::Frames * double(tempo);
}

bool TimeStretch::Fetch(int64_t end) {
    while (_fetched < end) {
        SoundBlock block;
        auto state = _source->GetState();
        if (state == SoundSource::State::Preparing || state == SoundSource::State::Failed)
            return false;
        int count = _source->Read(block);
        if (_source->GetState() == SoundSource::State::Ended) {
            // `_fetched` goes on growing past the end in whole blocks, so that the loop can
            // finish; the minimum keeps the first end found.
            _length = std::min(_length, _fetched + count);
            count = SoundBlock::Frames;
        }
        for (int i = 0; i < count; ++i) {
            _left[size_t(_fetched + i) % Window] = block.left[i];
            _right[size_t(_fetched + i) % Window] = block.right[i];
        }
        _fetched += count;
    }
    return true;
}

void TimeStretch::CrossTo(int64_t target, int64_t reach) {
    // A slow tempo asks for a negative start at first: at position 0 and tempo 0.5, `due` is -960.
    target = std::max<int64_t>(target, 0);
    // Without a reach the target is exact, and the score would divide by zero.
    int64_t start = reach ? FindBestFit(target, reach) : target;
    if (start == _heard)
        return;
    _leaving = _heard;
    _heard = start;
    _crossing = Crossing;
}

// Scores a candidate by the normalized correlation of the two stretches that the fade would blend,
// so loudness does not matter.
int64_t TimeStretch::FindBestFit(int64_t target, int64_t reach) const {
    // Searches every fourth frame first, then all frames around the best of those.
    int64_t best = target;
    auto search = [&](int64_t from, int64_t to, int step) {
        // The tiny goal avoids a division by zero in silence. No score is below about -1.1, so the
        // first candidate always replaces -2. Each search starts afresh because scores from
        // different steps are not comparable.
        float goal = 1e-9f, bestFit = -2;
        for (int i = 0; i < Crossing; i += step)
            goal += Mono(_heard + i) * Mono(_heard + i);
        for (int64_t start = std::max<int64_t>(from, 0); start <= to; start += step) {
            float product = 0, power = 1e-9f;
            for (int i = 0; i < Crossing; i += step) {
                float sample = Mono(start + i);
                product += Mono(_heard + i) * sample;
                power += sample * sample;
            }
            float distance = float(start - target) / float(reach);
            float fit = product / std::sqrt(power * goal) - 0.1f * distance * distance; // prefers the ideal position
            if (fit > bestFit) {
                bestFit = fit;
                best = start;
            }
        }
    };
    // This takes 193 candidates of 96 samples each, instead of 769 of 384.
    search(target - reach, target + reach, 4);
    search(best - 3, best + 3, 1);
    return best;
}

} // namespace engine
