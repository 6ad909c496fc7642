/*
 * Decodes sounds from memory and encodes them into memory or a wave file, with samples passed as
 * interleaved floats at `SampleRate`. Opening looks at the first bytes to choose one of two
 * decoders, both of which read through a cursor that unscrambles just the range it copies. The
 * decoders hand the address of their cursor to their library, so they must stay where they were
 * built. Encoding goes the other way, through callbacks that grow a string.
 */
#include "engine/sound/SoundFile.h"

#include "engine/core/Error.h"
#include "engine/sound/mixing/SoundBlock.h"

#include <sndfile.h>
#include <vorbis/vorbisfile.h>

namespace engine {
namespace {

// Derives eight mask bytes from the key and the word's index alone, so a read can start anywhere
// without computing the masks before it.
uint64_t Mask(uint64_t key, uint64_t word) {
    uint64_t x = key + (word + 1) * 0x9e3779b97f4a7c15;
    x = (x ^ (x >> 30)) * 0xbf58476d1ce4e5b9;
    x = (x ^ (x >> 27)) * 0x94d049bb133111eb;
    return x ^ (x >> 31);
}

// `offset` is the place in the whole sound, not in this buffer; with a wrong one the bytes come
// out garbled.
void Scramble(char* bytes, size_t count, size_t offset, uint64_t key) {
    if (key == 0)
        return;
    // Needed when the range starts inside a word: offset 13 begins in word 1, and its byte is
    // masked with bits 40 to 47.
    uint64_t mask = Mask(key, offset / 8);
    for (size_t i = 0; i < count; ++i, ++offset) {
        if (offset % 8 == 0)
            mask = Mask(key, offset / 8);
        bytes[i] ^= char(mask >> (offset % 8 * 8));
    }
}

/// A read position in a sound's bytes, with the file operations that the libraries expect.
struct Cursor {
    SoundBytes source;
    size_t position = 0;

    size_t Read(void* to, size_t count) {
        // `position` never exceeds the size, as `Seek` refuses such targets, so this cannot wrap;
        // at the end the count becomes 0.
        count = std::min(count, source.bytes.size() - position);
        source.Copy(position, to, count);
        position += count;
        return count;
    }
    int64_t Seek(int64_t offset, int whence) {
        int64_t size = int64_t(source.bytes.size());
        int64_t target = offset + (whence == SEEK_CUR ? int64_t(position) : whence == SEEK_END ? size : 0);
        // The size itself is a valid target, since libraries seek to the end to learn the length.
        // A refused seek leaves the position as it was.
        if (target < 0 || target > size)
            return -1;
        position = size_t(target);
        return target;
    }
};

/// libsndfile often seeks to a wrong position in Vorbis, so vorbisfile decodes that format.
class VorbisDecoder final : public SoundDecoder {
  public:
    explicit VorbisDecoder(SoundBytes bytes) : _cursor{bytes} {
        ov_callbacks callbacks{
            [](void* to, size_t size, size_t count, void* cursor) {
                return size ? static_cast<Cursor*>(cursor)->Read(to, size * count) / size : 0;
            },
            [](void* cursor, ogg_int64_t offset, int whence) {
                return static_cast<Cursor*>(cursor)->Seek(offset, whence) < 0 ? -1 : 0;
            },
            nullptr,
            [](void* cursor) { return long(static_cast<Cursor*>(cursor)->position); },
        };
        if (ov_open_callbacks(&_cursor, &_file, nullptr, 0, callbacks) != 0)
            throw Error("the Vorbis stream cannot be read");
        if (const vorbis_info* info = ov_info(&_file, -1); info->rate != SampleRate || ov_streams(&_file) != 1) {
            // Copied first because `info` points into data that `ov_clear` frees. That call is
            // needed here, as a constructor that throws never runs its destructor.
            int rate = int(info->rate);
            ov_clear(&_file);
            throw Error("the sound has " + std::to_string(rate) + " Hz instead of 48000, or several parts");
        }
    }
    ~VorbisDecoder() override { ov_clear(&_file); }

    int64_t Frames() const override { return ov_pcm_total(const_cast<OggVorbis_File*>(&_file), -1); }
    void Seek(int64_t frame) override {
        if (ov_pcm_seek(&_file, frame) != 0)
            throw Error("the sound is damaged before frame " + std::to_string(frame));
    }
    int Read(float* samples, int frames) override {
        int done = 0;
        // One call often yields fewer frames than asked for, so this loops until the request is
        // met.
        while (done < frames) {
            float** channels = nullptr;
            int stream = 0;
            long count = ov_read_float(&_file, &channels, frames - done, &stream);
            if (count == OV_HOLE)
                continue; // skips a damaged page
            // Zero is the end and other negative values are errors; both give the caller a short
            // count.
            if (count <= 0)
                break;
            const float* left = channels[0];
            const float* right = channels[ov_info(&_file, -1)->channels > 1 ? 1 : 0];
            for (long i = 0; i < count; ++i, ++done) {
                samples[done * 2] = left[i];
                samples[done * 2 + 1] = right[i];
            }
        }
        return done;
    }

  private:
    Cursor _cursor;
    OggVorbis_File _file;
};

SF_VIRTUAL_IO ReadOnly() {
    return {
        [](void* cursor) { return sf_count_t(static_cast<Cursor*>(cursor)->source.bytes.size()); },
        [](sf_count_t offset, int whence, void* cursor) {
            return sf_count_t(static_cast<Cursor*>(cursor)->Seek(offset, whence));
        },
        [](void* to, sf_count_t count, void* cursor) {
            return sf_count_t(static_cast<Cursor*>(cursor)->Read(to, size_t(count)));
        },
        [](const void*, sf_count_t, void*) -> sf_count_t { return 0; },
        [](void* cursor) { return sf_count_t(static_cast<Cursor*>(cursor)->position); },
    };
}

class CommonDecoder final : public SoundDecoder {
  public:
    explicit CommonDecoder(SoundBytes bytes) : _cursor{bytes} {
        SF_VIRTUAL_IO io = ReadOnly();
        _file = sf_open_virtual(&io, SFM_READ, &_info, &_cursor);
        if (!_file)
            throw Error("this is not a playable sound");
        if (_info.samplerate != SampleRate || _info.channels < 1 || _info.channels > 2) {
            sf_close(_file);
            throw Error("the sound has " + std::to_string(_info.samplerate) + " Hz and " +
                        std::to_string(_info.channels) + " channels instead of 48000 Hz and one or two");
        }
    }
    ~CommonDecoder() override { sf_close(_file); }

    int64_t Frames() const override { return _info.frames; }
    void Seek(int64_t frame) override {
        if (sf_seek(_file, frame, SEEK_SET) != frame)
            throw Error("the sound is damaged before frame " + std::to_string(frame));
    }
    int Read(float* samples, int frames) override {
        int count = int(std::max<sf_count_t>(sf_readf_float(_file, samples, frames), 0));
        // Spreads mono in place, from the back: frame 3 is read from index 3 and written to 6 and
        // 7. Going forward, frame 0 would overwrite index 1 before frame 1 is read.
        if (_info.channels == 1)
            for (int i = count - 1; i >= 0; --i)
                samples[i * 2] = samples[i * 2 + 1] = samples[i];
        return count;
    }

  private:
    Cursor _cursor;
    SF_INFO _info{};
    SNDFILE* _file = nullptr;
};

std::string Encode(std::span<const float> samples, int channels, int format) {
    struct Target {
        std::string bytes;
        size_t position = 0;
    } target;
    SF_VIRTUAL_IO io{
        [](void* t) { return sf_count_t(static_cast<Target*>(t)->bytes.size()); },
        [](sf_count_t offset, int whence, void* t) {
            auto& target = *static_cast<Target*>(t);
            int64_t from = whence == SEEK_CUR   ? int64_t(target.position)
                           : whence == SEEK_END ? int64_t(target.bytes.size())
                                                : 0;
            // May lie past the end; the next write then fills the gap with zeros.
            target.position = size_t(std::max<int64_t>(from + offset, 0));
            return sf_count_t(target.position);
        },
        [](void*, sf_count_t, void*) -> sf_count_t { return 0; },
        [](const void* from, sf_count_t count, void* t) {
            auto& target = *static_cast<Target*>(t);
            // Grows only if needed, because the library may go back to rewrite a header: 8 bytes
            // at position 4 of 100 leave the size at 100.
            target.bytes.resize(std::max(target.bytes.size(), target.position + size_t(count)));
            std::memcpy(target.bytes.data() + target.position, from, size_t(count));
            target.position += size_t(count);
            return count;
        },
        [](void* t) { return sf_count_t(static_cast<Target*>(t)->position); },
    };
    SF_INFO info{.samplerate = SampleRate, .channels = channels, .format = format};
    SNDFILE* file = sf_open_virtual(&io, SFM_WRITE, &info, &target);
    if (!file)
        throw Error("the sound cannot be compressed");
    // Without clipping, samples beyond full scale would wrap around in 16-bit formats and crackle.
    sf_command(file, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    // Being even, it splits stereo only between frames: 8192 samples are 4096 pairs.
    constexpr size_t Chunk = 8192; // the Vorbis encoder copies its input to the stack
    bool complete = true;
    for (size_t done = 0; complete && done < samples.size(); done += Chunk) {
        const auto count = sf_count_t(std::min(Chunk, samples.size() - done));
        complete = sf_write_float(file, samples.data() + done, count) == count;
    }
    // The close comes first in the condition so that it runs even after a short write; it also
    // flushes what the encoder still holds.
    if (sf_close(file) != 0 || !complete)
        throw Error("the sound cannot be compressed");
    return std::move(target.bytes);
}

} // namespace

void SoundBytes::Copy(size_t offset, void* to, size_t count) const {
    // An empty view may have a null pointer, which `memcpy` must not get.
    if (count == 0)
        return;
    std::memcpy(to, bytes.data() + offset, count);
    Scramble(static_cast<char*>(to), count, offset, key);
}

void ScrambleSound(std::string& bytes, uint64_t key) { Scramble(bytes.data(), bytes.size(), 0, key); }

std::unique_ptr<SoundDecoder> SoundDecoder::Open(SoundBytes bytes) {
    // 27 header bytes, one segment length and the packet type make 29, where the 6 letters of
    // "vorbis" start, hence 35. A shorter sound leaves zeros, which match nothing.
    char start[35] = {}; // an Ogg page header with one segment, then the start of the first packet
    bytes.Copy(0, start, std::min(bytes.bytes.size(), sizeof start));
    // Ogg with another codec, such as Opus, fails the second test and goes to libsndfile.
    if (std::string_view(start, 4) == "OggS" && std::string_view(start + 29, 6) == "vorbis")
        return std::make_unique<VorbisDecoder>(bytes);
    return std::make_unique<CommonDecoder>(bytes);
}

std::string CompressSound(std::span<const float> samples) {
    return Encode(samples, 2, SF_FORMAT_FLAC | SF_FORMAT_PCM_16);
}

std::string CompressSoundLossy(std::span<const float> samples, int channels) {
    return Encode(samples, channels, SF_FORMAT_OGG | SF_FORMAT_VORBIS);
}

struct WaveWriter::File {
    SNDFILE* file;
};

WaveWriter::WaveWriter(const std::filesystem::path& file) {
    SF_INFO info{.samplerate = SampleRate, .channels = 2, .format = SF_FORMAT_WAV | SF_FORMAT_PCM_16};
    SNDFILE* opened = sf_open(file.c_str(), SFM_WRITE, &info);
    if (!opened)
        throw Error(file.string() + ": cannot be written");
    sf_command(opened, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    _file = std::make_unique<File>(opened);
}

// Closing also writes the final lengths into the wave header.
WaveWriter::~WaveWriter() { sf_close(_file->file); }

void WaveWriter::Write(const float* samples, int frames) { sf_writef_float(_file->file, samples, frames); }

} // namespace engine
