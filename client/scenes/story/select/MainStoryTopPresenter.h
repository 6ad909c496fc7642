#pragma once
#include "client/scenes/story/select/StorySceneBase.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The chapters of the first generation, and the unit stories by season.
class MainStoryTopPresenter : public StorySceneBase {
  public:
    Task<> InitializeAsync() override;

    FIELDS(_eventStoryButtons, _eventStoryNewBadges, _unitStoryButton, _unitStoryNewBadge)

  private:
    // By `EventEpisodeType`; entries may be null.
    std::vector<Ptr<Button>> _eventStoryButtons;
    std::vector<Ptr<GameObject>> _eventStoryNewBadges;
    // By season, starting with 1.
    std::vector<Ptr<Button>> _unitStoryButton;
    std::vector<Ptr<GameObject>> _unitStoryNewBadge;
};

/// The four parts of chapter 3, as image panels.
class StoryChapter3TopPresenter : public StorySceneBase {
  public:
    Task<> InitializeAsync() override;
    static Task<std::shared_ptr<Texture>> LoadChapterImageAsync(int index, int subIndex, bool isLock);

    FIELDS(_chapterButtons, _newBadges)

  private:
    // By `EventEpisodeType`; entries may be null.
    std::vector<Ptr<Button>> _chapterButtons;
    std::vector<Ptr<GameObject>> _newBadges;
};

/// The chapters of the second generation.
class SecondGenerationStoryTopPresenter : public StorySceneBase {
  public:
    Task<> InitializeAsync() override;

    FIELDS(_eventStoryButtons, _eventEpisodeTypes, _eventStoryNewBadges)

  private:
    // The three lists have the same indexes; buttons and badges may be null.
    std::vector<Ptr<Button>> _eventStoryButtons;
    std::vector<EventEpisodeType> _eventEpisodeTypes;
    std::vector<Ptr<GameObject>> _eventStoryNewBadges;
};

} // namespace Zav
