#pragma once
#include "client/scenes/story/reviews/ContentsReviewHelper.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/controls/ReviewStar.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// Shows the type of a story, with the average rating and the number of comments on its review board.
class ReviewInfoView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/story/parts/ReviewInfoView";

    /// Loads the summaries for all these episodes in one call.
    Task<> InitReviewInfoAsync(std::vector<EpisodeMaster::Row> episodeMaster);
    /// If an episode's summary was not loaded, neither stars nor count are shown.
    void SetData(const EpisodeMaster::Row& episodeMaster);

    static std::string GetStoryType(const EpisodeMaster::Row& episodeMaster);
    static std::string GetEventStoryName(const EpisodeMaster::Row& episodeMaster);
    /// The first page of the episode's board, oldest first.
    static Task<EpisodeCommentResponse> GetReviewInfoAsync(EpisodeMaster::Row episodeMaster);

    FIELDS(_reviewView, _commentsValueText, _storyTypeText)

  private:
    Ptr<ReviewStar> _reviewView;
    Ptr<Label> _commentsValueText;
    Ptr<LoopText> _storyTypeText;

    OrderedMap<int, EpisodeCommentInfoResponse> _reviewResponse; ///< by target id
    Zarodor::AutoCancellationTokenSource _storyTypeLoopTextCanceller{*this};
};

} // namespace Zav
