/*
 * Turns the flat list of guest book entries into one page model for each set list. The entries are
 * sorted by date and resolved to their songs, and entries with equal song lists are grouped under
 * one model. Each model keeps its own entries, takes its title and songs from the latest one, and
 * hands out sorted copies.
 */
#include "client/scenes/club/guestbook/ScoreLogModel.h"

#include "shared/masters/ChartMaster.h"

namespace Zav {
namespace {

/// Empty if one of the charts or songs no longer exists.
std::optional<std::vector<MusicMaster::Row>> GetMusics(const DJBoothScoreLog& log) {
    std::vector<MusicMaster::Row> musics;
    for (int id : log.ChartIds) {
        const auto chart = ChartMaster::GetOrDefault(id);
        // A missing chart is stored as null too, so that the check below covers both a missing
        // chart and a missing song.
        musics.push_back(chart ? MusicMaster::GetOrDefault(chart->MusicPrimaryKey) : nullptr);
        if (!musics.back())
            return {};
    }
    return musics;
}

} // namespace

std::vector<std::shared_ptr<ScoreLogModel>> ScoreLogModel::CreatePages(std::vector<DJBoothScoreLog> logs) {
    // The groups are created in the order in which their first entry is met, so this sort also
    // puts the pages in order.
    std::ranges::stable_sort(logs, std::greater(), &DJBoothScoreLog::CreatedAt);
    std::vector<std::pair<std::vector<MusicMaster::Row>, std::vector<DJBoothScoreLog>>> groups; // latest first
    for (DJBoothScoreLog& log : logs) {
        auto musics = GetMusics(log);
        // GetLogs reads ClearInfo without a check when it sorts by score, so entries without it
        // must not get into a page.
        if (!musics || !log.Profile || !log.ClearInfo)
            continue;
        auto group = std::ranges::find(groups, *musics, [](auto& entry) -> auto& { return entry.first; });
        // The iterator returned by the insertion is needed because the vector may have moved its
        // elements. The new group gets its first entry right below, so no page is created empty.
        if (group == groups.end())
            group = groups.insert(group, {std::move(*musics), {}});
        group->second.push_back(std::move(log));
    }
    std::vector<std::shared_ptr<ScoreLogModel>> pages;
    for (auto& [musics, entries] : groups)
        pages.push_back(std::make_shared<ScoreLogModel>(std::move(entries)));
    return pages;
}

ScoreLogModel::ScoreLogModel(std::vector<DJBoothScoreLog> logs) : _logs(std::move(logs)) {
    const auto latest = std::ranges::max_element(_logs, {}, &DJBoothScoreLog::CreatedAt);
    Title = latest->SetlistTitle;
    Musics = GetMusics(*latest).value_or(std::vector<MusicMaster::Row>());
}

std::vector<DJBoothScoreLog> ScoreLogModel::GetLogs(ScoreLogSortType sortType, ScoreViewType viewType) const {
    std::vector<DJBoothScoreLog> sorted = _logs;
    if (sortType == ScoreLogSortType::RegisterDate)
        std::ranges::stable_sort(sorted, std::greater(), &DJBoothScoreLog::CreatedAt);
    else
        std::ranges::stable_sort(sorted, std::greater(),
                                 [viewType](const auto& log) { return log.ClearInfo->GetScore(viewType); });
    return sorted;
}

void ScoreLogModel::RemoveLog(const DJBoothScoreLog& log) {
    // Compares ids, so a copy of the entry is enough to remove it.
    std::erase_if(_logs, [&](const auto& entry) { return entry.Id == log.Id; });
}

} // namespace Zav
