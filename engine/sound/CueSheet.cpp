/*
 * Reads, decodes and writes banks of sounds. Reading checks the whole list of cues once and keeps
 * the bytes, so that later a cue's sound is only a range of them. `Open` starts a decoder on that
 * range, and `Clip` uses it to decode a short cue once and keep the samples, which several threads
 * may request. `PackCueSheet` writes the same layout and passes its result through `Read` as a
 * check. Sheets registered by name are shared, so removing one only drops the registry's
 * reference.
 */
#include "engine/sound/CueSheet.h"

#include "engine/app/ScopedState.h"
#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/MapFile.h"

namespace engine {
namespace {

// The file, with little-endian integers:
//
//     "ZAVCUES1"
//     u32  number of cues
//     for each cue:
//         i32  id
//         i32  category
//         i64  frames
//         i64  start of the loop, in frames
//         i64  end of the loop; 0 for none
//         u64  position of its sound in the file
//         u64  size of its sound
//         u16  length of its name, and the name
//     the sounds: complete Ogg, Opus, FLAC or wave files, each scrambled separately if the sheet has a key
constexpr std::string_view Signature = "ZAVCUES1";
// 4 + 4 for id and category, 5 * 8 for the lengths and positions, and 2 for the length of the
// name.
constexpr size_t EntrySize = 50; // without the cue's name

/// Cues up to this length are kept decoded: 2 s take 2 ms to decode and 400 kB.
constexpr int64_t LongestClip = 2 * SampleRate;

/// Times in milliseconds are computed from lengths, which a damaged file must not make overflow.
constexpr int64_t LongestCue = int64_t(24) * 3600 * SampleRate;

class Reader {
  public:
    Reader(const std::string& file, std::string_view bytes) : _file(file), _bytes(bytes) {}

    template <class T> T Number() {
        T value;
        // Names of any length precede the numbers, so these may be unaligned and have to be
        // copied. The bytes are taken as they are, which needs a little-endian processor.
        std::memcpy(&value, Take(sizeof value), sizeof value);
        return value;
    }
    std::string Text(size_t size) { return std::string(Take(size), size); }

    [[noreturn]] void Fail(const std::string& what) const {
        throw Error(_file + ", byte " + std::to_string(_position) + ": " + what);
    }

  private:
    const char* Take(size_t size) {
        // `_position` never exceeds the size, so the subtraction cannot wrap, whereas adding a
        // huge `size` to the position could.
        if (size > _bytes.size() - _position)
            Fail("the list of cues ends too early");
        _position += size;
        return _bytes.data() + _position - size;
    }

    const std::string& _file;
    std::string_view _bytes;
    size_t _position = 0;
};

/// Returns the encoded sound for the sheet, and sets the cue's length.
std::string Pack(const CueSource& source, Cue& cue) {
    // A file takes precedence over encoded content, and samples are used only when both are empty.
    // They are interleaved stereo, hence two for each frame.
    if (source.file.empty() && source.encoded.empty()) {
        cue.frames = int64_t(source.samples.size() / 2);
        return CompressSound(source.samples);
    }
    std::string bytes = source.file.empty() ? source.encoded : ReadFile(source.file);
    std::unique_ptr<SoundDecoder> decoder;
    try {
        decoder = SoundDecoder::Open({bytes});
    } catch (const Error& error) {
        throw Error((source.file.empty() ? cue.name : source.file.string()) + ": " + error.what());
    }
    cue.frames = decoder->Frames();
    // Only wave files start with these letters. Other formats are already compressed and are
    // stored unchanged.
    if (!bytes.starts_with("RIFF"))
        return bytes;
    std::vector<float> samples(size_t(cue.frames) * 2);
    decoder->Read(samples.data(), int(cue.frames));
    return CompressSound(samples);
}

PerApplication<std::map<std::string, std::shared_ptr<const CueSheet>>> sheets;

} // namespace

std::shared_ptr<const CueSheet> CueSheet::Load(const std::filesystem::path& file, uint64_t key) {
    return Read(MapFile(file), file.string(), key);
}

std::shared_ptr<const CueSheet> CueSheet::Read(std::string bytes, std::string name, uint64_t key) {
    struct Content {
        std::string bytes;
        std::string_view view;
    };
    // The view lives beside the bytes in one object, and the returned pointer shares ownership of
    // both. The view is set only now because moving a short string also moves its characters.
    const auto content = std::make_shared<Content>(Content{std::move(bytes), {}});
    content->view = content->bytes;
    return Read(std::shared_ptr<const std::string_view>(content, &content->view), std::move(name), key);
}

std::shared_ptr<const CueSheet> CueSheet::Read(std::shared_ptr<const std::string_view> bytes, std::string name,
                                               uint64_t key) {
    auto sheet = std::make_shared<CueSheet>();
    sheet->_file = std::move(name);
    sheet->_key = key;
    sheet->_bytes = std::move(bytes);
    // The reader keeps a reference to the name, so `_file` has to be set before.
    Reader reader(sheet->_file, *sheet->_bytes);
    if (sheet->_bytes->size() < Signature.size() || reader.Text(Signature.size()) != Signature)
        reader.Fail("this is no cue sheet");

    uint64_t size = sheet->_bytes->size();
    uint32_t count = reader.Number<uint32_t>();
    // Checked before memory is reserved for the parts: a file of 1000 bytes cannot hold more than
    // 20 cues, whatever its count says.
    if (count > size / EntrySize)
        reader.Fail("more cues than the file can hold");
    // A part holds a once flag and an atomic, which cannot be moved, so the array gets its final
    // size here instead of growing like `_cues`.
    sheet->_parts = std::make_unique<Part[]>(count);
    for (uint32_t i = 0; i < count; ++i) {
        Cue& cue = sheet->_cues.emplace_back();
        cue.id = reader.Number<int32_t>();
        cue.category = reader.Number<int32_t>();
        cue.frames = reader.Number<int64_t>();
        cue.loopStart = reader.Number<int64_t>();
        cue.loopEnd = reader.Number<int64_t>();
        // The first variable is complete before the second is read, so the order matches the file.
        uint64_t offset = reader.Number<uint64_t>(), length = reader.Number<uint64_t>();
        cue.name = reader.Text(reader.Number<uint16_t>());
        // Comparing with `size - offset` avoids the overflow that `offset + length` could have.
        // The first condition keeps the subtraction from wrapping.
        if (offset > size || length > size - offset)
            reader.Fail("the sound of cue " + cue.name + " lies outside the file");
        // A player can also loop a cue without a loop of its own, up to its end.
        const int64_t end = cue.IsEndless() ? cue.loopEnd : cue.frames;
        // A loop needs at least one frame: with 1000 frames and no end of its own, a loop start of
        // 999 passes and 1000 fails. A start of 0 is accepted even for an empty sound.
        if (cue.frames < 0 || cue.frames > LongestCue || cue.loopStart < 0 || cue.loopEnd < 0 || end > cue.frames ||
            (cue.loopStart > 0 && cue.loopStart >= end))
            reader.Fail("cue " + cue.name + " has an impossible length or loop");
        sheet->_parts[i].offset = size_t(offset);
        sheet->_parts[i].size = size_t(length);
    }
    return sheet;
}

const Cue* CueSheet::Find(int id) const {
    // The first match wins if an id occurs twice. The result points into the sheet and is valid
    // only as long as the sheet lives.
    auto cue = std::ranges::find(_cues, id, &Cue::id);
    return cue == _cues.end() ? nullptr : &*cue;
}

const Cue* CueSheet::Find(std::string_view name) const {
    auto cue = std::ranges::find(_cues, name, &Cue::name);
    return cue == _cues.end() ? nullptr : &*cue;
}

std::unique_ptr<SoundDecoder> CueSheet::Open(const Cue& cue) const {
    // The cue's address gives its index, so it must be an element of this sheet's `_cues`; a copy
    // of a cue would lead to a wrong part.
    const Part& part = _parts[size_t(&cue - _cues.data())];
    try {
        return SoundDecoder::Open({_bytes->substr(part.offset, part.size), _key});
    } catch (const Error& error) {
        throw Error(Describe(cue) + ": " + error.what() + ", or the key is wrong");
    }
}

bool CueSheet::IsShort(const Cue& cue) { return cue.frames <= LongestClip; }

std::shared_ptr<const SoundClip> CueSheet::Clip(const Cue& cue) const {
    if (!IsShort(cue))
        return nullptr;
    Part& part = _parts[size_t(&cue - _cues.data())];
    // Other threads that want the same clip wait here until it is complete. If opening the sound
    // throws, the flag stays unset and the next call tries again.
    std::call_once(part.decoded, [&] {
        auto decoder = Open(cue);
        // Starts as zeros, so a sound that ends too early is followed by silence and the clip
        // keeps its full length.
        std::vector<float> samples(size_t(cue.frames) * 2);
        int count = decoder->Read(samples.data(), int(cue.frames));
        if (count < cue.frames)
            Log::Warning(Describe(cue) + ": the sound is damaged after frame " + std::to_string(count));
        auto clip = std::make_shared<SoundClip>();
        clip->samples.reserve(samples.size());
        // Full scale is not symmetric: -1 becomes -32768, but 1 would become 32768 and is limited
        // to 32767.
        for (float sample : samples)
            clip->samples.push_back(int16_t(std::lrint(std::clamp(sample * 32768, -32768.f, 32767.f))));
        part.clip = std::move(clip);
        // Has to follow the assignment of the clip: whoever sees the flag in `DecodedClip` then
        // also sees the finished clip.
        part.isDecoded.store(true, std::memory_order_release);
    });
    return part.clip;
}

std::shared_ptr<const SoundClip> CueSheet::DecodedClip(const Cue& cue) const {
    const Part& part = _parts[size_t(&cue - _cues.data())];
    // Neither waits nor decodes. The clip may be read only after the flag, since another thread
    // could be writing it until then.
    return part.isDecoded.load(std::memory_order_acquire) ? part.clip : nullptr;
}

void CueSheet::DecodeClips() const {
    for (const Cue& cue : _cues)
        Clip(cue);
}

std::string CueSheet::Describe(const Cue& cue) const { return _file + ", cue " + cue.name; }

std::shared_ptr<const CueSheet> CueSheets::Add(const std::string& name, const std::filesystem::path& file,
                                               uint64_t key) {
    try {
        // The right side runs first, so a failed load has not touched the map yet.
        return (*sheets)[name] = CueSheet::Load(file, key);
    } catch (const Error& error) {
        Log::Warning(error.what());
        // An earlier sheet of this name goes too, so `Find` does not return an outdated one after
        // a failure.
        sheets->erase(name);
        return nullptr;
    }
}

std::shared_ptr<const CueSheet> CueSheets::Find(const std::string& name) {
    auto sheet = sheets->find(name);
    return sheet == sheets->end() ? nullptr : sheet->second;
}

void CueSheets::Remove(const std::string& name) { sheets->erase(name); }

std::string PackCueSheet(const std::vector<CueSource>& cues, uint64_t key) {
    std::string head(Signature);
    std::string sounds;
    // Writes as many bytes as the argument's type has. The casts at the calls therefore define the
    // format and must match what `Read` expects.
    auto number = [&](auto value) { head.append(reinterpret_cast<const char*>(&value), sizeof value); };

    // Positions count from the start of the file, so the size of the list must be known before the
    // first sound is placed. One cue named "jump" gives 8 + 4 + 50 + 4, and its sound starts at
    // byte 66.
    size_t headSize = Signature.size() + 4;
    for (const CueSource& source : cues)
        headSize += EntrySize + source.cue.name.size();
    number(uint32_t(cues.size()));
    struct Packed {
        int64_t frames;
        uint64_t offset, size;
    };
    std::map<std::filesystem::path, Packed> files; // several cues may use the same file
    for (const CueSource& source : cues) {
        Cue cue = source.cue;
        Packed& packed = files[source.file];
        // A new entry has size 0. Cues without a file all share the entry of the empty path, so
        // theirs is packed anew each time.
        if (source.file.empty() || packed.size == 0) {
            std::string sound = Pack(source, cue);
            ScrambleSound(sound, key);
            packed = {cue.frames, headSize + sounds.size(), sound.size()};
            sounds += sound;
        }
        number(int32_t(cue.id));
        number(int32_t(cue.category));
        // Not `cue.frames`, which `Pack` sets only for the first cue that uses a file.
        number(packed.frames);
        number(int64_t(cue.loopStart));
        number(int64_t(cue.loopEnd));
        number(packed.offset);
        number(packed.size);
        number(uint16_t(cue.name.size()));
        head += cue.name;
    }
    head += sounds;
    // Only the list is checked and no sound is opened, so the key is not needed.
    CueSheet::Read(head, "the new sheet"); // validates the sheet now instead of when it is played
    return head;
}

void WriteCueSheet(const std::filesystem::path& file, const std::vector<CueSource>& cues, uint64_t key) {
    // The content is complete before writing begins, so an error while packing leaves an existing
    // file untouched.
    WriteFileSafely(file, PackCueSheet(cues, key));
}

} // namespace engine
