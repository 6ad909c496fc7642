#pragma once
#include "client/data/account/PerLogin.h"
#include "client/scenes/story/select/StorySceneBase.h"
#include "shared/masters/EventMaster.h"
#include "shared/outgame/Episodes.h"

namespace Zav {

class AnotherStorySelectListView;
class CharacterFilterModel;
class EventStoryFilterModel;
class EventStorySelectListView;
class SortFilterButtonView;

/// Lists the stories of one type with their ratings. The list can be filtered by character and by read status.
class EventStorySelectPresenter : public StorySceneBase {
  public:
    using CommentInfos = OrderedMap<int, EpisodeCommentInfoResponse>; ///< by event id

    using StorySceneBase::InitializeAsync;
    /// The list is shown without ratings if they cannot be loaded.
    Task<> InitializeAsync(EventEpisodeType type);
    Task<> CloseAsync() override;
    /// Also saves the event points from the response.
    static Task<CommentInfos> FetchCommentInfoAsync(EventEpisodeType type);

    FIELDS(_listView, optional(_pastMainStoryButton), _characterFilterButton, _storyFilterButton)

  private:
    void BindFilters();
    /// Updates the filter buttons and the list.
    void Refresh(float scrollPosition = 0);

    static inline PerLogin<std::map<EventEpisodeType, float>> _scrollPositions;

    EventEpisodeType _type{};
    Ptr<EventStorySelectListView> _listView;
    Ptr<Button> _pastMainStoryButton;
    Ptr<SortFilterButtonView> _characterFilterButton, _storyFilterButton;
    std::shared_ptr<CharacterFilterModel> _characterFilter;
    std::shared_ptr<EventStoryFilterModel> _storyFilter;
};

/// The types of side stories, one image each.
class AnotherStorySelectPresenter : public StorySceneBase {
  public:
    Task<> InitializeAsync() override;

    FIELDS(_listView)

  private:
    Ptr<AnotherStorySelectListView> _listView;
};

} // namespace Zav
