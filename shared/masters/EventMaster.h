#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct EventAggregationBaseMaster;
struct EventEpisodeMaster;
struct EventRaveRecordingBonusCardMaster;
struct Inventory;

ENUM(EventAggregationType, MainAddPoint, Highscore, EngineSpecific, DailyAddPoint, CommonAddPoint, RaveShiftPoint,
     RaveSeasonPoint, None = 99)
ENUM(EventEpisodeType, Normal, QvFes1, QvFes2, QvFes3, QvFes3Nova, QvFes3Origin, QvFes3Finale, QvFes4, QvFes5,
     Another = 100, Another1, Another2, SecondGeneration = 200, RAVERU1)
ENUM(EventEpisodeGeneration, NormalEvent, FirstGenerationMain, AnotherStory, SecondGenerationMain)
ENUM(EventStoryFilterType, None, Collaboration, Relation)

struct EventMaster : MasterBase<int, EventMaster> {
    int Id = 0;
    std::string Name;
    EventType Type = EventType::None;
    DateTime StartDate;
    DateTime ReceptionCloseDate; ///< points count until here
    DateTime ResultAnnouncementDate;
    DateTime EndDate;
    int StockId = 0;
    int StockAmountPerUse = 0;
    std::string BGMPath; ///< empty for the usual music
    std::string TopPath; ///< the assets of its top screen
    std::vector<std::string> BonusTipsImageNames;
    bool ForceShowBanner = false;
    bool ShowExchangeButton = false;
    int ExchangeShopId = 0;
    bool ShowMissionButton = false;
    int BoxGachaId = 0;
    bool IsAllScoreEvent = false;        ///< the total of all players earns rewards, too
    int64_t AllScoreMinContribution = 0; ///< the points that a player must contribute to receive them
    DateTime StoryUnlockDate;
    EventEpisodeType EpisodeType = EventEpisodeType::Normal;
    EventStoryFilterType StoryFilterType = EventStoryFilterType::None;
    std::vector<int> EpisodeCharacters;
    int RedirectEpisodeEventId = 0; ///< the event whose stories it shows again, or 0

    static constexpr const char* EventScoreTrailerKey = "event-score";

    // The event's phases: open, being counted, showing results. `IsValidTerm` covers all of them.
    bool IsOpeningTerm(DateTime now) const { return StartDate <= now && now < ReceptionCloseDate; }
    bool IsCountingTerm(DateTime now) const { return ReceptionCloseDate <= now && now < ResultAnnouncementDate; }
    bool IsResultTerm(DateTime now) const { return ResultAnnouncementDate <= now && now <= EndDate; }
    bool IsOpenFinalDay(DateTime now) const { return now.Date() == ReceptionCloseDate.Date(); }

    // The last event in the table that is in that phase; null when there is none.
    static Row GetCurrentOrDefault(DateTime now);
    static Row GetWithinAggregationOrDefault(DateTime now);
    static Row GetLastFixedOrDefault(DateTime now);
    /// The events whose stories remain available after the end.
    static std::vector<Row> GetStoryUnlocks(DateTime now);

    /// The first aggregation of that type, or null.
    RowOf<EventAggregationBaseMaster> GetAggregationOrDefault(EventAggregationType type) const;

    /// The event's own stories, or those of the event that it repeats.
    std::vector<RowOf<EventEpisodeMaster>> GetEpisodes() const;
    bool HasEpisode() const { return !GetEpisodes().empty(); }
    bool HasRedirectEpisode() const { return RedirectEpisodeEventId != 0; }
    bool IsEpisodeGenerationType(EventEpisodeGeneration generation) const;

    /// The cards that raise scores in the event.
    std::vector<RowOf<EventRaveRecordingBonusCardMaster>> GetSpecialScoreBonusMasters() const;
    /// Whether a player can pay for one play.
    bool HasResource(const Inventory& held) const;
    bool IsUnlimitedStock() const;

    /// The closing time as text for players.
    std::string GetEndDateInfo(bool isFinalDay) const;
    /// When a day of its daily ranking begins and ends. The first one is 1.
    std::pair<DateTime, DateTime> GetDailyRankingDateTime(int dayNumber) const;
    /// Its name, or a temporary override.
    std::string GetOverwriteEventTitle(DateTime now) const;

    std::string GetTitleLogoPath(DateTime now) const;
    std::string GetBannerPath() const;
    std::string GetBackgroundPath(std::optional<int> cardId = {}) const;
    std::vector<std::string> GetBonusTipsPaths() const;
    // Contains placeholders for the page, or for the group and the page.
    std::string GetTipsPath() const;
    std::string GetMultiGroupTipsPath() const;

    FIELDS(Id, Name, Type, StartDate, ReceptionCloseDate, ResultAnnouncementDate, EndDate, StockId, StockAmountPerUse,
           BGMPath, TopPath, BonusTipsImageNames, ForceShowBanner, ShowExchangeButton, ExchangeShopId,
           ShowMissionButton, BoxGachaId, IsAllScoreEvent, AllScoreMinContribution, StoryUnlockDate, EpisodeType,
           StoryFilterType, EpisodeCharacters, RedirectEpisodeEventId)
};

} // namespace Shared
