/*
 * Works out which files a run of episodes needs and how much of them is still to be downloaded.
 * Each episode's script is fetched first, since the list of its other files is read from it. The
 * lists merge into one set, so a file that several episodes share counts once, and the download
 * list and both sizes come from that set.
 */
#include "client/scenes/story/AdvHelper.h"
#include "client/scenes/story/AdvPlayer.h"
#include "framework/Config.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/masters/ADVLiveMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

using namespace Zarodor::ADV;
using namespace Zarodor::AssetManagement;

Task<std::set<std::string>> AdvPlayer::GetEpisodeRequiredResourcesAsync(Episode episode) {
    const std::string script = episode.ScenarioResourceName();
    co_await RevisionManager::Instance().DownloadAsync(ADVFolderPath::ScenarioDataFolderPath + "/" + script +
                                                       Zarodor::Config::Instance().ScenarioFileExtension);
    // Story commands look up their models in this list.
    co_await AssetBundleAssetLoader::Instance()->GetAssetBundleListAsync();
    auto paths = co_await ADVScenePlayer::GetRequiredResourceListAsync(script);
    paths.insert("plain/" + ADVFolderPath::VoiceFolderPath + "/" + script + ".acb");

    const auto master = episode.Master();
    const auto live = master ? ADVLiveMaster::GetOrDefault(master->ADVLiveID) : nullptr;
    // A movie is added only for a live with `IsMVOn`, and only while it still needs downloading. A
    // missing episode, live or music master adds nothing.
    if (const auto music = live && live->IsMVOn ? MusicMaster::GetOrDefault(live->MusicId) : nullptr)
        if (!RevisionManager::Instance().GetNeedsDownloadFiles({music->MoviePath()}).empty())
            paths.insert(music->MoviePath());
    co_return paths;
}

Task<> AdvPlayer::EpisodeResourceManager::CalculateAsync(std::set<std::string> paths) {
    for (const Episode& episode : _episodes)
        paths.merge(co_await GetEpisodeRequiredResourcesAsync(episode));
    // Set only after every episode has been resolved: if one throws during the first calculation,
    // `IsDownloadFilesSet` stays false.
    _downloadFiles = RevisionManager::Instance().GetNeedsDownloadFiles(std::vector(paths.begin(), paths.end()));
    // Starts again from zero, so that a repeated calculation does not add to the old sizes.
    WithVoiceSize = WithoutVoiceSize = 0;
    for (const auto& [path, size] : *_downloadFiles) {
        WithVoiceSize += size;
        // A voice file of 30 bytes and another file of 10 give 40 with voices and 10 without.
        WithoutVoiceSize += AdvHelper::IsVoiceResource(path) ? 0 : size;
    }
}

void AdvPlayer::EpisodeResourceManager::RemoveVoiceResources() {
    // Needs a finished calculation, as `value()` throws when the list is unset.
    std::erase_if(_downloadFiles.value(),
                  [](const ResourceFile& file) { return AdvHelper::IsVoiceResource(file.Path); });
}

bool AdvPlayer::EpisodeResourceManager::HasVoice() const {
    const auto master = _episodes.empty() ? nullptr : _episodes.front().Master();
    return master && master->HasVoice;
}

} // namespace Zav
