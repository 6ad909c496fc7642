#pragma once
#include "shared/masters/IChapterSelectableEpisodeMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct EventMaster;
struct UnitMaster;

struct UnitEpisodeMaster : MasterBase<int, UnitEpisodeMaster>, IChapterSelectableEpisodeMaster {
    int Id = 0;
    int Season = 0;
    int UnitId = 0;
    int BackgroundId = 0;
    int ChapterNumber = 0;

    RowOf<UnitMaster> Unit() const;
    using MasterBase::GetList;
    static std::vector<Row> GetList(int season, int unitId);

    std::pair<EpisodeCategory, int> EpisodeKey() const override { return {EpisodeCategory::Unit, Id}; }
    int GetBackgroundId() const override { return BackgroundId; }
    int GetChapterNumber() const override { return ChapterNumber; }

    FIELDS(Id, Season, UnitId, BackgroundId, ChapterNumber)
};

struct EventEpisodeMaster : MasterBase<int, EventEpisodeMaster>, IChapterSelectableEpisodeMaster {
    int Id = 0;
    int EventId = 0;
    int BackgroundId = 0;
    int ChapterNumber = 0;

    RowOf<EventMaster> Event() const;

    std::pair<EpisodeCategory, int> EpisodeKey() const override { return {EpisodeCategory::Event, Id}; }
    int GetBackgroundId() const override { return BackgroundId; }
    int GetChapterNumber() const override { return ChapterNumber; }

    FIELDS(Id, EventId, BackgroundId, ChapterNumber)
};

struct CharacterEpisodeMaster : MasterBase<int, CharacterEpisodeMaster>, IChapterSelectableEpisodeMaster {
    int Id = 0;
    int CharacterId = 0;
    int BackgroundId = 0;
    int ChapterNumber = 0;

    /// Those whose stories are in their terms.
    static std::vector<Row> GetValidList(DateTime now);
    /// The same of one character.
    static std::vector<Row> GetList(std::span<const int> characterIdHistory, DateTime now);
    using MasterBase::GetList;

    std::pair<EpisodeCategory, int> EpisodeKey() const override { return {EpisodeCategory::Character, Id}; }
    int GetBackgroundId() const override { return BackgroundId; }
    int GetChapterNumber() const override { return ChapterNumber; }

    FIELDS(Id, CharacterId, BackgroundId, ChapterNumber)
};

} // namespace Shared
