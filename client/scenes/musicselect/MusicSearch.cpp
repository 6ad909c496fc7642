/*
 * Runs the searches by word and by tag, and keeps the ids found for `IsFound`. `_searchCount`
 * decides whose answer counts: each request and each `SetSearch` raises it, and an overtaken
 * request throws before it can store anything. The list is invalidated before the two properties
 * change, so their listeners do not read an old result.
 */
#include "client/scenes/musicselect/MusicSearch.h"

#include "client/api/ApiClient.h"
#include "shared/services/IMusicTagService.h"

namespace Zav {

Task<std::vector<int>> MusicSearch::AwaitNewestAsync(Task<std::vector<int>> search) {
    const int number = ++_searchCount;
    std::vector<int> musicIds = co_await search;
    // If a second request starts while the first waits, the first compares 1 with 2 and throws.
    if (number != _searchCount)
        throw OperationCanceled();
    co_return musicIds;
}

void MusicSearch::SetSearch(std::optional<std::vector<int>> musicIds, const std::string& keyword,
                            const std::string& tag) {
    // Overtakes pending requests too, so a late answer cannot bring back a cleared search.
    ++_searchCount;
    _filteredMusicIds = std::move(musicIds);
    if (_filteredMusicIds)
        std::ranges::sort(*_filteredMusicIds);
    Invalidate();
    SearchKeyword.SetValue(keyword);
    SelectedTag.SetValue(tag);
}

void MusicSearch::ClearSearch() { SetSearch(std::nullopt, "", ""); }

Task<> MusicSearch::SearchMusicAsync(std::string keyword) {
    std::optional<std::vector<int>> musicIds;
    if (!keyword.empty())
        musicIds = co_await AwaitNewestAsync(ApiClient::Create<IMusicTagService>().SearchMusicAsync(keyword));
    SetSearch(std::move(musicIds), keyword, "");
    OnSearched();
}

Task<std::string> MusicSearch::SearchMusicByTagAsync(std::string tag) {
    if (tag == SelectedTag.Value())
        tag.clear();
    std::optional<std::vector<int>> musicIds;
    if (!tag.empty())
        musicIds = co_await AwaitNewestAsync(ApiClient::Create<IMusicTagService>().SearchMusicByTagAsync(tag));
    SetSearch(std::move(musicIds), "", tag);
    OnSearched();
    co_return tag;
}

} // namespace Zav
