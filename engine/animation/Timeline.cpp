#include "engine/animation/Timeline.h"

#include "engine/animation/Clip.h"
#include "engine/core/GameObject.h"
#include "engine/core/Log.h"

namespace engine {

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

TimelinePlayers::TimelinePlayers(std::shared_ptr<Timeline> timeline, GameObject& root)
    : _timeline(std::move(timeline)) {
    for (auto& track : _timeline->Tracks())
        _entries.push_back({track->MakePlayer(root)});
}

void TimelinePlayers::Mute(const std::set<std::string, std::less<>>& tracks) {
    for (size_t i = 0; i < _entries.size(); ++i) {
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
    auto wasStopped = WasStopped();
    for (Entry& entry : _entries)
        if (!entry.isMuted && !wasStopped())
            entry.player->Pass(passage);
}

void TimelinePlayers::Stop() {
    TrackPlayer::Stop();
    for (Entry& entry : _entries)
        entry.player->Stop();
}

} // namespace engine
