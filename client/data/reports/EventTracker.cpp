/*
 * Writes each event as one log line, with its name followed by key=value pairs. The start of a
 * live is reported the same way, from its first chart and the saved music selection.
 */
#include "client/data/reports/EventTracker.h"

#include "client/data/live/LiveStartInfo.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "engine/core/Log.h"

namespace Zav {

void EventTracker::SendEvent(const std::string& name, const Parameters& parameters) {
    std::string line = "event " + name;
    // The map is sorted by key, so assist comes before music_id whatever order the caller used.
    for (const auto& [key, value] : parameters)
        line += " " + key + "=" + value;
    Log::Info(line);
}

void EventTracker::SendStartLiveEvent(const LiveStartInfo& info) {
    // The event takes its song from the first chart, so there must be one.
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
