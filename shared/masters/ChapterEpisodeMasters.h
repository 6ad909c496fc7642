#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/IChapterSelectableEpisodeMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CharacterMaster;
struct EventMaster;
struct UnitMaster;

/// Whether the player has read a story or may read it since an earlier time. It stays open then, whatever its dates and
/// conditions.
bool IsOpenTo(const UserResponse& player, EpisodeCategory category, int id);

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

    /// The rows whose stories are in term.
    static std::vector<Row> GetValidList(DateTime now);
    /// The same rows for one character.
    static std::vector<Row> GetList(std::span<const int> characterIdHistory, DateTime now);
    using MasterBase::GetList;

    std::pair<EpisodeCategory, int> EpisodeKey() const override { return {EpisodeCategory::Character, Id}; }
    int GetBackgroundId() const override { return BackgroundId; }
    int GetChapterNumber() const override { return ChapterNumber; }

    FIELDS(Id, CharacterId, BackgroundId, ChapterNumber)
};

// Stories that start automatically.

/// A story after a live with all of its characters in the deck.
struct LiveResultEpisodeMaster : MasterBase<int, LiveResultEpisodeMaster> {
    int Id = 0;
    std::vector<int> CharacterIds;

    std::vector<RowOf<CharacterMaster>> Characters() const;

    FIELDS(Id, CharacterIds)
};

/// A story on a block of a growth event's map.
struct GrowthEpisodeMaster : MasterBase<int, GrowthEpisodeMaster> {
    int Id = 0;
    GrowthBlockCategory MapBlockCatgory = GrowthBlockCategory::None;
    int CharacterId = 0;

    RowOf<CharacterMaster> Character() const;

    FIELDS(Id, MapBlockCatgory, CharacterId)
};

/// A story on the board game's map.
struct SugorokuEpisodeMaster : MasterBase<int, SugorokuEpisodeMaster> {
    int Id = 0;
    int CharacterId = 0;

    RowOf<CharacterMaster> Character() const;

    FIELDS(Id, CharacterId)
};

/// The event whose stories show a card. Keyed by card.
struct CardFeaturedEpisodeMaster : MasterBase<int, CardFeaturedEpisodeMaster> {
    int CardId = 0;
    int JumpEventEpisode = 0;

    FIELDS(CardId, JumpEventEpisode)
};

} // namespace Shared
