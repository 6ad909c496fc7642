/*
 * Covers reading episodes, recording the options chosen in them, and the comments that players
 * write. Choices are sent as a list for one episode and come back as a map from question to
 * options. Each comment call takes a single request object.
 */
#pragma once
#include "shared/outgame/Episodes.h"
#include "shared/player/Enums.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEpisodeService : Interface {
    static constexpr std::string_view Name = "IEpisodeService";

    // Besides fetching the episode, this reports how it was read: isSkipped and readPage travel in
    // the same call, so there is no separate call for progress.
    COMMAND(ReadEpisodeAsync, EpisodeResponse(EpisodeCategory category, int id, bool isSkipped, int readPage))
    /// The options chosen before, by question.
    METHOD(GetEpisodeSelectionHistoriesAsync, OrderedMap<int, std::vector<int>>(int episodeId))
    COMMAND(AddEpisodeSelectionHistoryAsync,
            void(EpisodeCategory category, int episodeId, std::vector<EpisodeSelectionHistory> selectHistories))

    /// Keyed by event for the episodes of events. The response may have the trailer "event-score".
    METHOD(GetCommentInfoAsync, OrderedMap<int, EpisodeCommentInfoResponse>(EpisodeCommentCommonRequest request))
    METHOD(GetEpisodeReviewAsync, OrderedMap<int, EpisodeCommentInfoResponse>(EpisodeGetReviewRequest request))
    METHOD(GetCommentsAsync, EpisodeCommentResponse(EpisodeGetCommentsRequest request))
    COMMAND(WriteCommentAsync, void(WriteCommentRequest request))
    COMMAND(EditCommentAsync, void(EditCommentRequest request))
    COMMAND(DeleteCommentAsync, void(EpisodeCommentCommonRequest request))
    COMMAND(LikeCommentAsync, void(EpisodeLikeCommentRequest request))
    COMMAND(ReportCommentAsync, void(EpisodeReportCommentRequest request))
};

} // namespace Shared
