#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace engine {

/// The bytes of a compressed sound, scrambled with a key unless that is 0.
struct SoundBytes {
    std::string_view bytes;
    uint64_t key = 0;

    /// Copies a range, unscrambled.
    void Copy(size_t offset, void* to, size_t count) const;
};

/// Scrambles bytes with a key; applying it twice restores them.
void ScrambleSound(std::string& bytes, uint64_t key);

/// Decodes Ogg Vorbis, Opus, FLAC or wave incrementally; mono is converted to stereo.
class SoundDecoder {
  public:
    /// The bytes must outlive the decoder. Throws unless they are a 48 kHz sound.
    static std::unique_ptr<SoundDecoder> Open(SoundBytes bytes);

    virtual ~SoundDecoder() = default;

    virtual int64_t Frames() const = 0;
    virtual void Seek(int64_t frame) = 0;
    /// Reads interleaved stereo. Returns fewer frames than requested only at the end or at damaged data.
    virtual int Read(float* samples, int frames) = 0;
};

/// Compresses stereo samples without loss (FLAC, 16 bits).
std::string CompressSound(std::span<const float> samples);
/// Compresses interleaved samples of one or two channels to Ogg Vorbis.
std::string CompressSoundLossy(std::span<const float> samples, int channels);

/// Writes a wave file of 16 bits while it lives.
class WaveWriter {
  public:
    explicit WaveWriter(const std::filesystem::path& file);
    ~WaveWriter();
    void Write(const float* samples, int frames);

  private:
    struct File;
    std::unique_ptr<File> _file;
};

} // namespace engine
