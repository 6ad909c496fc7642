#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zav {

/// The search that narrows a song list. A search by word and one by tag replace each other, and a newer search cancels
/// an older one. Create the list's model by `std::make_shared`.
class MusicSearch : public Retained {
  public:
    /// An empty word ends the search.
    Task<> SearchMusicAsync(std::string keyword);
    /// An empty tag, or the selected one, ends the search. Returns the tag that is now selected.
    Task<std::string> SearchMusicByTagAsync(std::string tag);
    /// Ends any search without `OnSearched`, because another change of the list follows.
    void ClearSearch();

    ReactiveProperty<std::string> SearchKeyword, SelectedTag; ///< empty without such a search

  protected:
    /// True for every song while there is no search.
    bool IsFound(int musicId) const {
        return !_filteredMusicIds || std::ranges::binary_search(*_filteredMusicIds, musicId);
    }
    /// The list is outdated.
    virtual void Invalidate() = 0;
    /// A search has ended, and the list must be shown again.
    virtual void OnSearched() = 0;

  private:
    void SetSearch(std::optional<std::vector<int>> musicIds, const std::string& keyword, const std::string& tag);
    Task<std::vector<int>> AwaitNewestAsync(Task<std::vector<int>> search);

    std::optional<std::vector<int>> _filteredMusicIds; ///< sorted; empty without a search
    int _searchCount = 0;
};

} // namespace Zav
