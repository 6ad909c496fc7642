#pragma once
#include "client/data/player/ChapterSelectableEpisode.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ConditionMaster.h"

namespace Zav {

class ChapterCarousel;
class ReviewInfoView;

/// The panel that describes the selected chapter.
class ChapterInfoViewBase : public Component {
  public:
    /// The token is cancelled by the next selection.
    virtual void SetData(const ChapterSelectableEpisode& episode, CancellationToken token) = 0;

    int EventPoint = 0;
    bool HasUnread = false; ///< whether a chapter before the locked one is still to be read
};

/// Lists what a locked episode still requires.
class LockedEpisodeView : public Component {
  public:
    void SetUnlockRequirements(const IChapterSelectableEpisodeMaster& episodeMaster,
                               const std::vector<ConditionMaster::Row>& conditions, int eventPoint, bool hasUnread);
    static std::string GetConditionFormattedText(const std::string& condition);

    FIELDS(_unlockRequirements)

  private:
    Ptr<Label> _unlockRequirements;
};

/// A carousel of chapters beside an information panel. A tap on the centred chapter plays it, and then reloads the
/// screen.
class ChapterSelectView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/story/parts/ChapterSelectView";

    /// Connects the button that lists the episode's characters, if the template has one.
    void Initialize();
    /// `master` may be null.
    void Render(std::vector<RowOf<IChapterSelectableEpisodeMaster>> episodes, int eventPoints, EventMaster::Row master);
    /// Shows the cards' episodes, which are read one at a time.
    void Render(const std::vector<CardMaster::Row>& cards);
    void ReplaceChapterInfoView(Ptr<ChapterInfoViewBase> view) { _chapterInfoView = std::move(view); }

    FIELDS(_carousel, _chapterInfoView, _notFoundMessage, _reviewInfoView, optional(_toCommentViewButton),
           optional(_showEpisodeCharacterButton))

  private:
    void Render(EventEpisodes episodes);
    int GetStartIndex() const;
    void Select(int index);
    /// Not awaited: the chapters appear before their ratings, and without them if the call fails.
    Task<> LoadRatingsAsync();
    void ShowRating();
    Task<> ReadAsync(std::vector<Episode> episodes);

    Ptr<ChapterCarousel> _carousel;
    Ptr<ChapterInfoViewBase> _chapterInfoView;
    Ptr<GameObject> _notFoundMessage;
    Ptr<ReviewInfoView> _reviewInfoView;
    Ptr<Button> _toCommentViewButton, _showEpisodeCharacterButton;

    EventMaster::Row _event; ///< null for other stories
    EventEpisodes _episodes; ///< `Display` is in the carousel's order; `All` is empty for cards
    int _index = 0;
    std::vector<int> _episodeCharacters;
    bool _isReading = false;
    Disposable _onSelect, _onRead;
    Zarodor::AutoCancellationTokenSource _setChapterInfoCanceller{*this};
};

} // namespace Zav
