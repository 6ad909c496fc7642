/*
 * Turns different kinds of song lists into texture paths and shows them in a row of images. Each
 * `SetData` builds one path per song in the given order. `Show` then pairs paths and images by
 * index and starts the loads without waiting for them.
 */
#include "client/ui/controls/MedleyJacketsView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/LiveMode.h"
#include "client/data/music/ChartModel.h"

COMPONENT(Zav::MedleyJacketsView)

namespace Zav {
namespace {

constexpr const char* HiddenJacketPath = "music_jacket/music_jacket_hidden.jpg";

std::string GetJacketPath(int musicId, bool useOverwrite = false) {
    // The path is looked up for the current time, so the same song may have another jacket later.
    return MusicMaster::Get(musicId)->GetTexturePath(DateTimeHelper::Now(), true, useOverwrite);
}

} // namespace

void MedleyJacketsView::SetData(const std::vector<int>& musicIds) {
    std::vector<std::string> paths;
    for (int musicId : musicIds)
        paths.push_back(GetJacketPath(musicId));
    Show(paths);
}

void MedleyJacketsView::SetData(const std::vector<std::shared_ptr<ChartModel>>& charts, bool useOverwrite) {
    std::vector<std::string> paths;
    for (const auto& chart : charts)
        paths.push_back(GetJacketPath(chart->Master->MusicPrimaryKey, useOverwrite));
    Show(paths);
}

void MedleyJacketsView::SetData(const std::vector<LiveRunSong>& songs) {
    std::vector<std::string> paths;
    // A secret song gets the hidden jacket without a lookup of its chart.
    for (const auto& song : songs)
        paths.push_back(song.IsSecret ? HiddenJacketPath
                                      : GetJacketPath(ChartMaster::Get(song.ChartId)->MusicPrimaryKey));
    Show(paths);
}

void MedleyJacketsView::Show(const std::vector<std::string>& paths) {
    // Runs over the images, not the paths: with four images, three paths hide the last image, and
    // a fifth path is ignored.
    for (size_t i = 0; i < _jackets.size(); ++i) {
        _jackets[i]->gameObject().SetActive(i < paths.size());
        if (i < paths.size())
            BindAsync(TextureCache::Instance().GetOrLoadAsync(paths[i]), *_jackets[i]).Forget();
    }
}

} // namespace Zav
