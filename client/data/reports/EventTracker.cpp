#include "client/data/reports/EventTracker.h"

#include "client/data/live/LiveStartInfo.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "engine/app/ScopedState.h"

namespace Zav {
namespace {

PerApplication<EventTracker::Receiver> receiver;

} // namespace

void EventTracker::SetReceiver(Receiver value) { receiver = std::move(value); }

void EventTracker::SendEvent(const std::string& name, const Parameters& parameters) {
    if (*receiver)
        (*receiver)(name, parameters);
}

void EventTracker::SendStartLiveEvent(const LiveStartInfo& info) {
    if (info.Charts.empty())
        return;
    const auto select = MusicSelectSaveData::Load();
    SendEvent("START_LIVE", {{"music_id", std::to_string(info.Charts.front()->Master->MusicPrimaryKey)},
                             {"main_tab", select.SelectedMainTabName},
                             {"sub_tab", select.SelectedSubTabName},
                             {"folder", select.SelectedFolderName},
                             {"assist", std::to_string(info.AssistStatus)},
                             {"simple_mode", info.IsSimpleMode ? "1" : "0"}});
}

} // namespace Zav
