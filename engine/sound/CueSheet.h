#pragma once
#include "engine/sound/SoundFile.h"
#include "engine/sound/mixing/SoundBlock.h"

#include <atomic>
#include <map>
#include <mutex>
#include <string>

namespace engine {

/// One sound of a cue sheet. Positions and lengths are in sample frames.
struct Cue {
    int id = 0;
    std::string name;
    int category = 0; ///< the volume category, see `Mixer::SetCategoryVolume`
    int64_t frames = 0;
    int64_t loopStart = 0, loopEnd = 0; ///< the looped range; no loop if `loopEnd` is 0

    bool IsEndless() const { return loopEnd > 0; }
    /// Milliseconds; -1 for an endless one.
    int64_t Length() const { return IsEndless() ? -1 : frames * 1000 / SampleRate; }
};

/// A short sound, decoded.
struct SoundClip {
    std::vector<int16_t> samples; ///< interleaved stereo
    int64_t Frames() const { return int64_t(samples.size() / 2); }
};

/// A sound bank. It reads its file only where sounds are decoded, and stays readable while any player or sound uses it,
/// even if the file is replaced. It is immutable and thread-safe.
class CueSheet {
  public:
    /// Throws an error that names file and position when the file is damaged. A wrong key only shows when a cue is
    /// played.
    static std::shared_ptr<const CueSheet> Load(const std::filesystem::path& file, uint64_t key = 0);
    /// Like `Load`, from the file's content; `name` is for error messages.
    static std::shared_ptr<const CueSheet> Read(std::string bytes, std::string name, uint64_t key = 0);

    std::span<const Cue> Cues() const { return _cues; }
    /// Null when there is none.
    const Cue* Find(int id) const;
    const Cue* Find(std::string_view name) const;

    /// Starts to decode a cue of this sheet.
    std::unique_ptr<SoundDecoder> Open(const Cue& cue) const;

    /// Whether a cue is short enough to be kept decoded. Others are streamed.
    static bool IsShort(const Cue& cue);
    /// The samples of a short cue, decoded on first use; null for a longer one.
    std::shared_ptr<const SoundClip> Clip(const Cue& cue) const;
    /// Like `Clip`, but null until it is decoded.
    std::shared_ptr<const SoundClip> DecodedClip(const Cue& cue) const;
    /// Decodes all short cues now, so that each is heard at once when it first plays.
    void DecodeClips() const;

    /// Names a cue of this sheet in messages.
    std::string Describe(const Cue& cue) const;

  private:
    static std::shared_ptr<const CueSheet> Read(std::shared_ptr<const std::string_view> bytes, std::string name,
                                                uint64_t key);

    struct Part {
        size_t offset, size;
        std::once_flag decoded;
        std::shared_ptr<const SoundClip> clip;
        std::atomic<bool> isDecoded = false;
    };

    std::string _file;
    std::shared_ptr<const std::string_view> _bytes;
    uint64_t _key = 0;
    std::vector<Cue> _cues;
    std::unique_ptr<Part[]> _parts; // one for each cue
};

/// The sheets in use, by name. For the main thread.
class CueSheets {
  public:
    /// Loads a sheet and registers it under a name, replacing any earlier one. Logs and returns null when the file is
    /// missing or damaged.
    static std::shared_ptr<const CueSheet> Add(const std::string& name, const std::filesystem::path& file,
                                               uint64_t key = 0);
    /// Null when there is none.
    static std::shared_ptr<const CueSheet> Find(const std::string& name);
    /// Sounds and players that already use the sheet keep working.
    static void Remove(const std::string& name);
};

/// A cue as the packer adds it to a sheet.
struct CueSource {
    Cue cue; ///< `frames` is taken from the sound
    /// A 48 kHz sound file. Compressed files are stored as they are; wave files are compressed losslessly.
    std::filesystem::path file;
    /// Or stereo samples, when there is no file.
    std::vector<float> samples;
    /// Or the content of a sound file, when there are neither.
    std::string encoded;
};

/// Builds the content of a cue sheet. Throws when the result would be unplayable.
std::string PackCueSheet(const std::vector<CueSource>& cues, uint64_t key = 0);
void WriteCueSheet(const std::filesystem::path& file, const std::vector<CueSource>& cues, uint64_t key = 0);

} // namespace engine
