/*
 * Derives the key of an episode's review board: a category, a second number and a target id.
 * GetEpisodeCommentCommonRequestData looks these up in the master tables, and GetTargetId returns
 * just the last of them.
 */
#include "client/scenes/story/reviews/ContentsReviewHelper.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

EpisodeCommentCommonRequest
ContentsReviewHelper::GetEpisodeCommentCommonRequestData(const EpisodeMaster::Row& episodeMaster) {
    const EpisodeCommentCategory category = CategoryToRequest(episodeMaster->Category);
    switch (episodeMaster->Category) {
    case EpisodeCategory::Unit: {
        // The season is part of the key, so a unit has a separate board for each season.
        const auto episode = UnitEpisodeMaster::Get(episodeMaster->Id);
        return {category, episode->Season, episode->UnitId};
    }
    case EpisodeCategory::Event: {
        // Goes from the episode to its event, whose id is the same for all its episodes.
        const auto event = EventEpisodeMaster::Get(episodeMaster->Id)->Event();
        return {category, int(event->EpisodeType), event->Id};
    }
    case EpisodeCategory::Card:
        // A card episode's id is looked up directly as a card id.
        return {category, 0, CardMaster::Get(episodeMaster->Id)->Id};
    // Takes every category not named above as a character episode. The default in
    // CategoryToRequest must agree with this one.
    default:
        return {category, 0, CharacterEpisodeMaster::Get(episodeMaster->Id)->CharacterId};
    }
}

int ContentsReviewHelper::GetTargetId(const EpisodeMaster::Row& episodeMaster) {
    return GetEpisodeCommentCommonRequestData(episodeMaster).TargetId;
}

EpisodeCommentCategory ContentsReviewHelper::CategoryToRequest(EpisodeCategory category) {
    switch (category) {
    case EpisodeCategory::Unit:
        return EpisodeCommentCategory::UnitEpisode;
    case EpisodeCategory::Event:
        return EpisodeCommentCategory::EventEpisode;
    case EpisodeCategory::Card:
        return EpisodeCommentCategory::CardEpisode;
    default:
        return EpisodeCommentCategory::CharacterEpisode;
    }
}

} // namespace Zav
