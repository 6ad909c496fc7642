#pragma once
#include "engine/sound/SoundFile.h"
#include "engine/sound/mixing/SoundBlock.h"

#include <map>
#include <mutex>
#include <string>

namespace engine {

/// One sound of a cue sheet. Places and lengths are in frames.
struct Cue {
    int id = 0;
    std::string name;
    int category = 0; ///< whose volume applies, see `Mixer::SetCategoryVolume`
    int64_t frames = 0;
    int64_t loopStart = 0, loopEnd = 0; ///< repeats this part for ever unless `loopEnd` is 0

    bool IsEndless() const { return loopEnd > 0; }
    /// Milliseconds; -1 for an endless one.
    int64_t Length() const { return IsEndless() ? -1 : frames * 1000 / SampleRate; }
};

/// A short sound, decoded.
struct SoundClip {
    std::vector<int16_t> samples; ///< left and right in turn
    int64_t Frames() const { return int64_t(samples.size() / 2); }
};

/// A file of sounds. Its data stays in memory, compressed, until the last player and the last sound that use it are
/// gone. It never changes, so any thread may read it.
class CueSheet {
  public:
    /// Raises an error that names the file and the place when the file is damaged. A wrong key shows when a cue is
    /// played.
    static std::shared_ptr<const CueSheet> Load(const std::filesystem::path& file, uint64_t key = 0);
    /// The same from the file's content; `name` is for messages.
    static std::shared_ptr<const CueSheet> Read(std::string bytes, std::string name, uint64_t key = 0);

    std::span<const Cue> Cues() const { return _cues; }
    /// Null when there is none.
    const Cue* Find(int id) const;
    const Cue* Find(std::string_view name) const;

    /// Starts to decode a cue of this sheet.
    std::unique_ptr<SoundDecoder> Open(const Cue& cue) const;

    /// The decoded samples of a short cue, which are kept from the first use on; null for one that is better streamed.
    std::shared_ptr<const SoundClip> Clip(const Cue& cue) const;
    /// Decodes all short cues now, so that none of them holds up the frame in which it is first played.
    void DecodeClips() const;

    /// Names a cue of this sheet in messages.
    std::string Place(const Cue& cue) const;

  private:
    struct Part {
        size_t offset, size;
        std::once_flag decoded;
        std::shared_ptr<const SoundClip> clip;
    };

    std::string _file;
    std::string _bytes;
    uint64_t _key = 0;
    std::vector<Cue> _cues;
    std::unique_ptr<Part[]> _parts; // one for each cue
};

/// The sheets in use, by name. For the main thread.
class CueSheets {
  public:
    /// Loads a sheet and keeps it under a name, in place of the one before. Null, and a line in the log, when the file
    /// is missing or damaged.
    static std::shared_ptr<const CueSheet> Add(const std::string& name, const std::filesystem::path& file,
                                               uint64_t key = 0);
    /// Null when there is none.
    static std::shared_ptr<const CueSheet> Find(const std::string& name);
    /// What already plays, or has its player, goes on.
    static void Remove(const std::string& name);
};

/// What the packer puts into a sheet.
struct CueSource {
    Cue cue; ///< `frames` is taken from the sound
    /// A sound file of 48 kHz. Compressed ones are taken as they are, wave files without loss.
    std::filesystem::path file;
    /// Or stereo samples, when there is no file.
    std::vector<float> samples;
    /// Or the content of a sound file, when there are neither.
    std::string encoded;
};

/// The content of a cue sheet. Raises an error when it could not be played.
std::string PackCueSheet(const std::vector<CueSource>& cues, uint64_t key = 0);
void WriteCueSheet(const std::filesystem::path& file, const std::vector<CueSource>& cues, uint64_t key = 0);

} // namespace engine
