#pragma once
#include "client/scenes/story/select/StorySceneBase.h"
#include "shared/masters/EventMaster.h"
#include "shared/outgame/Episodes.h"

namespace Zav {

class AnotherStorySelectListView;
class CharacterFilterModel;
class EventStoryFilterModel;
class EventStorySelectListView;
class SortFilterButtonView;

/// The stories of one kind, with their ratings. It can be filtered by characters, and by what was read.
class EventStorySelectPresenter : public StorySceneBase {
  public:
    using CommentInfos = OrderedMap<int, EpisodeCommentInfoResponse>; ///< by event id

    using StorySceneBase::InitializeAsync;
    /// The list opens without ratings when they cannot be fetched.
    Task<> InitializeAsync(EventEpisodeType type);
    /// Also saves the event points that come with the response.
    static Task<CommentInfos> FetchCommentInfoAsync(EventEpisodeType type);

    FIELDS(_listView, optional(_pastMainStoryButton), _characterFilterButton, _storyFilterButton)

  private:
    void BindFilters();
    /// Shows both filters' settings on their buttons and in the list.
    void Refresh();

    Ptr<EventStorySelectListView> _listView;
    Ptr<Button> _pastMainStoryButton;
    Ptr<SortFilterButtonView> _characterFilterButton, _storyFilterButton;
    std::shared_ptr<CharacterFilterModel> _characterFilter;
    std::shared_ptr<EventStoryFilterModel> _storyFilter;
};

/// The kinds of side stories, one picture each.
class AnotherStorySelectPresenter : public StorySceneBase {
  public:
    Task<> InitializeAsync() override;

    FIELDS(_listView)

  private:
    Ptr<AnotherStorySelectListView> _listView;
};

} // namespace Zav
