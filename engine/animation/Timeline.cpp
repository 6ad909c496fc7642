/*
 * Loads timelines from text and plays their tracks side by side. The asset loader just stores the
 * parsed text; `Assemble` later turns each child node into a track through a table of registered
 * kinds. `TimelinePlayers` then makes one player per track for a root object and forwards calls to
 * them, leaving out muted tracks when showing and passing.
 */
#include "engine/animation/Timeline.h"

#include "engine/core/GameObject.h"
#include "engine/core/Log.h"
#include "engine/scene/SettingsReader.h"

ASSET(engine::Timeline, {{"timeline"}, [](const engine::AssetFile& file) -> std::shared_ptr<engine::Asset> {
                             return std::make_shared<engine::Timeline>(engine::ParseTextTree(file.content, file.name),
                                                                       file.name);
                         }})

namespace engine {
namespace {

struct TrackKind {
    std::shared_ptr<TimelineTrack> (*make)();
    Fields (*fields)(const TimelineTrack&);
};

// A local static exists from its first use, so registrations in other .cpp files work in whatever
// order their statics are initialised. The map stores views, so the names must outlive it.
std::map<std::string_view, TrackKind>& TrackKinds() { // registered before main
    static std::map<std::string_view, TrackKind> kinds;
    return kinds;
}

} // namespace

bool TimelineTrack::Register(std::string_view kind, std::shared_ptr<TimelineTrack> (*make)(),
                             Fields (*fields)(const TimelineTrack&)) {
    // A name that is already registered keeps its first entry, and the result is false.
    return TrackKinds().emplace(kind, TrackKind{make, fields}).second;
}

Ptr<GameObject> TimelineTrack::FindTarget(GameObject& root) const {
    if (Transform* found = root.transform().Find(_target))
        return found->gameObject();
    Log::Error("timeline track \"" + _name + "\": " + root.FullPath() + " has no \"" + _target + "\"");
    return nullptr;
}

Timeline& Timeline::SetDuration(float value) {
    _duration = value;
    return *this;
}

Timeline& Timeline::SetEnd(TimelineEnd value) {
    _end = value;
    return *this;
}

double Timeline::Duration() const {
    double duration = _duration;
    if (duration == 0)
        for (auto& track : _tracks)
            duration = std::max(duration, track->EndTime());
    return duration;
}

void Timeline::Assemble(AssetStore& store) {
    SettingsReader reader(store, _fileName);
    reader.ReadEach(_text.entries, FieldsOf(*this));
    for (const TextNode& node : _text.children) {
        auto kind = TrackKinds().find(node.value.text);
        // An unknown kind costs that track alone; the others still load.
        if (kind == TrackKinds().end()) {
            Log::Error(_fileName + ":" + std::to_string(node.line) + ": there is no kind of track \"" +
                       node.value.text + "\"");
            continue;
        }
        // `make` and `fields` must come from the same entry, because `fields` casts the track to
        // the class that `make` creates.
        auto track = kind->second.make();
        track->SetName(node.name);
        reader.ReadEach(node.entries, kind->second.fields(*track));
        _tracks.push_back(std::move(track));
    }
    _text = {};
}

TimelinePlayers::TimelinePlayers(std::shared_ptr<Timeline> timeline, GameObject& root)
    : _timeline(std::move(timeline)) {
    for (auto& track : _timeline->Tracks())
        _entries.push_back({track->MakePlayer(root)});
}

void TimelinePlayers::Mute(const std::set<std::string, std::less<>>& tracks) {
    for (size_t i = 0; i < _entries.size(); ++i) {
        // Entry i belongs to track i. A player is stopped at the moment its track becomes muted,
        // so calling again with the same names does not stop it twice.
        bool isMuted = tracks.contains(_timeline->Tracks()[i]->Name());
        if (isMuted && !_entries[i].isMuted)
            _entries[i].player->Stop();
        _entries[i].isMuted = isMuted;
    }
}

void TimelinePlayers::Show(double time) {
    for (Entry& entry : _entries)
        if (!entry.isMuted)
            entry.player->Show(time);
}

void TimelinePlayers::Pass(const Passage& passage) {
    // A callback from one track may stop the playback; the tracks after it then fire nothing.
    auto wasStopped = WasStopped();
    for (Entry& entry : _entries)
        if (!entry.isMuted && !wasStopped())
            entry.player->Pass(passage);
}

void TimelinePlayers::Stop() {
    // Counts the stop first, which makes a `Pass` that is still running further up the call stack
    // break off.
    TrackPlayer::Stop();
    for (Entry& entry : _entries)
        entry.player->Stop();
}

} // namespace engine
