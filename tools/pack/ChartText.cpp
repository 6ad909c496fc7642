/*
 * Turns the text files of a song into the game's chart structures. `ForEachLine` strips comments,
 * skips blank lines and adds file and line to errors, so the readers only throw a plain message.
 * They take a line apart with `Words` and convert musical positions to seconds with the song's
 * `SongTime`. `ReadChart` also links chains of notes, sorts all notes and numbers them, in that
 * order, because the stored links are numbers that exist only after sorting.
 */
#include "tools/pack/ChartText.h"

#include "engine/core/DeclarationText.h"
#include "engine/storage/Files.h"
#include "tools/pack/ReadNumber.h"

#include <sstream>

namespace Packing {
namespace {

using Shared::NoteData;
using Shared::NoteType;

/// The words of a line, one after the other.
class Words {
  public:
    explicit Words(std::string_view line) : _rest(Trimmed(line)) {}

    bool AreLeft() const { return !_rest.empty(); }
    std::string_view Next() {
        if (_rest.empty())
            throw Error("something is missing at the end of the line");
        // Without a blank the search returns npos, and `substr` then takes the whole rest as the
        // last word.
        const std::string_view word = _rest.substr(0, _rest.find_first_of(" \t"));
        _rest = Trimmed(_rest.substr(word.size()));
        return word;
    }

  private:
    // A view into the caller's line, never blank at its front. The line must outlive this object
    // and the words it returned.
    std::string_view _rest;
};

/// Calls back for each line that is not empty. A semicolon begins a comment.
void ForEachLine(const std::filesystem::path& file, const std::function<void(std::string_view)>& read) {
    std::istringstream text(ReadFile(file));
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        try {
            if (const auto content = Trimmed(std::string_view(line).substr(0, line.find(';'))); !content.empty())
                read(content);
        } catch (const Error& error) {
            // Only `Error` gets the place added; other exceptions pass through unchanged.
            throw Error(file.lexically_normal().string() + ":" + std::to_string(number) + ": " + error.what());
        }
    }
}

/// "5:1 Slide 3 Direction=-2"
std::shared_ptr<NoteData> ReadNote(Words words, const SongTime& time) {
    auto note = std::make_shared<NoteData>();
    note->Time = time.At(words.Next());
    const std::string_view type = words.Next();
    const auto known = ParseEnum<NoteType>(type);
    if (!known)
        throw Error("there are no notes of the type " + std::string(type));
    note->Type = *known;
    note->LaneId = ReadNumber<int>(words.Next());
    // Lane 1 gives 0, lane 3 gives 0.5 and lane 5 gives 1. This comes before the options are read,
    // so that an explicit `EffectParameter=` replaces it.
    if (note->Type == NoteType::Slide) // the music's effect is as strong as the slider is far to the right
        note->EffectParameter = float(note->LaneId - 1) / 4;
    while (words.AreLeft()) {
        const std::string_view word = words.Next(), name = word.substr(0, word.find('='));
        // "Direction=-2" gives the name "Direction" and the value "-2". The minimum keeps `substr`
        // within the word when there is no equals sign; the value is then empty.
        const std::string_view value = word.substr(std::min(name.size() + 1, word.size()));
        if (name == "Direction")
            note->Direction = ReadNumber<int>(value);
        else if (name == "EffectType")
            note->EffectType = ReadNumber<int>(value);
        else if (name == "EffectParameter")
            note->EffectParameter = ReadNumber<float>(value);
        else
            throw Error("notes have no " + std::string(name));
    }
    return note;
}

} // namespace

Shared::ChartData ReadChart(const std::filesystem::path& file, const SongTime& time) {
    Shared::ChartData chart;
    chart.BarLineList = time.BarLines();
    std::string_view part;
    ForEachLine(file, [&](std::string_view line) {
        // `part` must point to a literal and not to `line`, whose buffer the next line overwrites.
        if (line == "SoflanDataList" || line == "NoteDataList")
            part = line.front() == 'S' ? "SoflanDataList" : "NoteDataList";
        else if (part == "SoflanDataList") {
            Words words(line);
            // Separate declarators are evaluated from left to right, while the order of function
            // arguments is not fixed. So at most one word may be taken within the call below.
            const float start = time.At(words.Next()), speed = ReadNumber<float>(words.Next());
            chart.SoflanDataList.emplace_back(start, speed, ReadNumber<int>(words.Next()));
        } else if (part == "NoteDataList") {
            // A line holds one note or a chain: "5:1 Slide 3 > 5:2 Slide 4" adds two notes and
            // makes the second the successor of the first.
            NoteData* last = nullptr;
            while (!line.empty()) {
                const std::string_view node = line.substr(0, line.find('>'));
                line.remove_prefix(std::min(node.size() + 1, line.size()));
                // The list owns the note through a shared pointer, so this plain pointer stays
                // valid while the list grows.
                NoteData* note = chart.NoteDataList.emplace_back(ReadNote(Words(node), time)).get();
                // Equal times are refused too. A successor therefore sorts behind its predecessor
                // and never gets the id 0.
                if (last && note->Time <= last->Time)
                    throw Error("a chain must run forward");
                if (last)
                    last->SetNext(note);
                last = note;
            }
        }
    });

    // Notes at the same time are ordered by lane, and those that share both keep the order of the
    // file.
    std::ranges::stable_sort(chart.NoteDataList, {}, [](auto& note) { return std::pair(note->Time, note->LaneId); });
    for (size_t i = 0; i < chart.NoteDataList.size(); ++i)
        chart.NoteDataList[i]->Id = int(i);
    // Needs a loop of its own, since a successor comes later in the list and has no id until the
    // loop above is done. A `NextId` of 0 means that the chain ends here.
    for (auto& note : chart.NoteDataList)
        note->NextId = note->Next() ? note->Next()->Id : 0;
    return chart;
}

Shared::ChartCommonData ReadCommonData(const std::filesystem::path& file, const SongTime& time) {
    Shared::ChartCommonData data;
    ForEachLine(file, [&](std::string_view line) {
        Words words(line);
        const std::string_view name = words.Next();
        if (name == "SDRhythmTimes") { // from, to, every so many beats
            const double from = SongTime::ReadBeat(words.Next()), to = SongTime::ReadBeat(words.Next());
            const double step = ReadNumber<double>(words.Next());
            // With a step of zero or less the loop below would not end.
            if (step <= 0)
                throw Error("the characters must move forward");
            // Both ends are included: from 4 to 8 with step 2 gives the beats 4, 6 and 8.
            // Multiplying instead of adding up keeps rounding errors from growing.
            for (int i = 0; from + i * step <= to; ++i)
                data.SDRhythmTimes.push_back(time.SecondsOf(from + i * step));
        } else if (name == "SkillTimes" || name == "ClubItemTriggers") {
            auto& times = name == "SkillTimes" ? data.SkillTimes : data.ClubItemTriggers;
            while (words.AreLeft())
                times.push_back(time.At(words.Next()));
        } else if (name == "AudienceData") { // place=cue
            while (words.AreLeft()) {
                const std::string_view word = words.Next(), place = word.substr(0, word.find('='));
                data.AudienceData.emplace_back(time.At(place),
                                               ReadNumber<int>(word.substr(std::min(place.size() + 1, word.size()))));
            }
        } else if (name == "FeverPrepareTime")
            data.FeverPrepareTime = time.At(words.Next());
        else if (name == "FeverTime")
            data.FeverTime = time.At(words.Next());
        else
            throw Error("there is no " + std::string(name));
    });
    return data;
}

} // namespace Packing
