/*
 * Shows a story's type beside the average rating and comment count of its board.
 * InitReviewInfoAsync has to finish first, as it stores the summaries by target id, and SetData
 * then only looks them up without calling the server. The static functions use none of this state
 * and work without a view.
 */
#include "client/scenes/story/reviews/ReviewInfoView.h"

#include "client/api/ApiClient.h"
#include "client/ui/controls/Marquee.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EventMaster.h"
#include "shared/services/IEpisodeService.h"

COMPONENT(Zav::ReviewInfoView)

namespace Zav {

Task<> ReviewInfoView::InitReviewInfoAsync(std::vector<EpisodeMaster::Row> episodeMaster) {
    EpisodeGetReviewRequest request;
    for (const auto& episode : episodeMaster)
        request.Common.push_back(ContentsReviewHelper::GetEpisodeCommentCommonRequestData(episode));
    // Replaces the whole map, so summaries from an earlier load are gone afterwards.
    _reviewResponse = co_await ApiClient::Create<IEpisodeService>().GetEpisodeReviewAsync(request);
}

void ReviewInfoView::SetData(const EpisodeMaster::Row& episodeMaster) {
    PlayMarquee(*_storyTypeText, GetStoryType(episodeMaster), _storyTypeLoopTextCanceller.Token());

    const auto summary = _reviewResponse.find(ContentsReviewHelper::GetTargetId(episodeMaster));
    const bool isKnown = summary != _reviewResponse.end();
    _reviewView->Render(isKnown ? summary->second.AverageRating : 0);
    // A loaded board without comments shows (0), whereas an episode missing from the map shows no
    // text.
    _commentsValueText->SetText(isKnown ? Format("({0})", summary->second.CommentCount) : "");
}

std::string ReviewInfoView::GetStoryType(const EpisodeMaster::Row& episodeMaster) {
    switch (episodeMaster->Category) {
    case EpisodeCategory::Unit:
        return ToText(DefinedGameTextType::UnitStory);
    // Only events are shown under a name of their own. The other categories use a fixed text.
    case EpisodeCategory::Event:
        return GetEventStoryName(episodeMaster);
    case EpisodeCategory::Card:
        return ToText(DefinedGameTextType::CardEpisode);
    case EpisodeCategory::Character:
        return ToText(DefinedGameTextType::CharacterStory);
    default:
        return ToText(DefinedGameTextType::Others);
    }
}

std::string ReviewInfoView::GetEventStoryName(const EpisodeMaster::Row& episodeMaster) {
    // Looks the episode's id up in the event episode table, so this is meant for episodes of the
    // Event category. An event with an empty name gets the general label.
    const std::string name = EventEpisodeMaster::Get(episodeMaster->Id)->Event()->Name;
    return name.empty() ? ToText(DefinedGameTextType::EventStory) : name;
}

Task<EpisodeCommentResponse> ReviewInfoView::GetReviewInfoAsync(EpisodeMaster::Row episodeMaster) {
    const EpisodeGetCommentsRequest request{ContentsReviewHelper::GetEpisodeCommentCommonRequestData(episodeMaster), 1};
    // Awaited here instead of passing the task on, which keeps the request alive in this coroutine
    // until the response arrives.
    co_return co_await ApiClient::Create<IEpisodeService>().GetCommentsAsync(request);
}

} // namespace Zav
