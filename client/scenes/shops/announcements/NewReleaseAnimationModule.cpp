/*
 * Announces the songs that the save data still lists as new. PlayAnimationAsync sorts them, loads
 * their jackets together, marks them as announced and passes them to one of two views, chosen by
 * their number. HasPerformance asks the same list without changing it. The debug starter rewrites
 * the marks first and then runs the module.
 */
#include "client/scenes/shops/announcements/NewReleaseAnimationModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/saves/NewReleaseSaveData.h"
#include "client/scenes/shops/announcements/NewReleaseViews.h"

namespace Zav {

bool NewReleaseAnimationModule::HasPerformance() {
    return !NewReleaseSaveData::Load().GetNeedLoginPerformanceList().empty();
}

Task<> NewReleaseAnimationModule::PlayAnimationAsync() {
    auto saved = NewReleaseSaveData::Load();
    auto musics = saved.GetNeedLoginPerformanceList();
    std::ranges::stable_sort(musics, {}, &MusicMaster::DefaultOrder);
    std::vector<Task<std::shared_ptr<Texture>>> loadings;
    for (const auto& music : musics)
        loadings.push_back(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())));
    const auto jackets = co_await WhenAll(std::move(loadings));
    NewReleaseSongs songs;
    for (size_t i = 0; i < musics.size(); ++i) {
        songs.emplace_back(musics[i], jackets[i]);
        saved.CheckedLoginMusicIDs().insert(musics[i]->Id);
    }
    // Saved after the jackets have loaded, so a failed load leaves the songs unmarked, but before
    // the views run, so quitting midway does not bring the announcement back.
    saved.Save();

    // Four songs still go one by one, five go to the list. An empty list would take the second
    // branch and play just the introduction.
    if (songs.size() > MaxSingleSongs) {
        _multiView->gameObject().SetActive(true);
        co_await _multiView->PlayAnimationAsync(std::move(songs));
    } else {
        _oneEachView->gameObject().SetActive(true);
        co_await _oneEachView->PlayAnimationAsync(std::move(songs));
    }
}

class NewReleaseAnimationDebugStarter : public ZavDebugStarter<NewReleaseAnimationModule> {
  public:
    FIELDS(_clearNum)

  protected:
    Task<> InitializeAsync(NewReleaseAnimationModule& module) override {
        auto saved = NewReleaseSaveData::Load();
        saved.CheckedLoginMusicIDs().clear();
        // With _clearNum at 4 and ten valid songs, the first four stay unmarked and the other six
        // are marked.
        for (int left = _clearNum; const auto& music : NewReleaseSaveData::ValidMusicMasters())
            if (left-- <= 0)
                saved.CheckedLoginMusicIDs().insert(music->Id);
        saved.Save();
        module.PlayAnimationAsync().Forget();
        return Done();
    }

  private:
    int _clearNum = 4; ///< the number of songs to announce
};

} // namespace Zav

COMPONENT(Zav::NewReleaseAnimationModule)
COMPONENT(Zav::NewReleaseAnimationDebugStarter)
