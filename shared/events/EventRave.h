#pragma once
#include "shared/events/EventRanking.h"
#include "shared/player/Stamina.h"

namespace Shared {

/// The cards and songs of a player's performance in a club.
struct EventRaveDeckMusicSet {
    std::vector<int> CardIds; ///< four for each party; 0 in an empty slot
    std::vector<int> MusicIds;

    FIELDS(CardIds, MusicIds)
};

/// The score that one party is expected to reach.
struct EventRaveTurnExpectationScore {
    static constexpr int Hidden = INT32_MIN;         ///< sentinel for a hidden value
    static constexpr int HiddenOpponent = INT32_MAX; ///< sentinel for the first `MusicScore`

    int MusicScore = 0;
    int MemberScore = 0;
    int PerformanceScore = 0;

    FIELDS(MusicScore, MemberScore, PerformanceScore)
};

struct EventRaveData : EventDataBase {
    static constexpr EventType UnionTag = EventType::Rave;
    static constexpr int PartyDeckCount = 4;
    static constexpr int TotalDeckCount = 16;
    static constexpr int PartyMusicCount = 1;
    static constexpr int TotalMusicCount = 4;

    /// Keyed by club.
    OrderedMap<int, std::pair<EventRaveDeckMusicSet, std::vector<EventRaveTurnExpectationScore>>> DeckWithPowers;
    bool UpdateRecordingLive = false; ///< the live was a new record
    int RemainBoostBonusCount = 0;
    RaveTutorialPhase TutorialPhase = RaveTutorialPhase::Completed;
    int AudienceCount = 0;
    int TierRank = 0; ///< 0 for none

    // The protocol does not prescribe the field order.
    MORE_FIELDS(EventDataBase, DeckWithPowers, UpdateRecordingLive, RemainBoostBonusCount, TutorialPhase, AudienceCount,
                TierRank)
};

struct EventRaveMusicTrend {
    int TrendGroupId = 0;
    int HintMusicId = 0;
    std::string TrendName; ///< empty until the player has found it
    int TrendNum = 0;

    FIELDS(TrendGroupId, HintMusicId, TrendName, TrendNum)
};

/// A club's trends in the current and next shift.
struct EventRaveShiftClub {
    std::vector<int> CurrentMemberTrendIds;
    std::vector<int> NextMemberTrendIds;
    std::vector<EventRaveMusicTrend> CurrentMusicTrends;
    std::vector<EventRaveMusicTrend> NextMusicTrends;

    FIELDS(CurrentMemberTrendIds, NextMemberTrendIds, CurrentMusicTrends, NextMusicTrends)
};

/// A club's earlier trends, by shift.
struct EventRavePastShiftClub {
    OrderedMap<int, std::vector<EventRaveMusicTrend>> MusicTrends;
    OrderedMap<int, std::vector<int>> MemberTrendIds;

    FIELDS(MusicTrends, MemberTrendIds)
};

struct EventRaveRecordingLive {
    int MusicId = 0;
    int Score = 0;
    DateTime CreateDateTime;
    std::vector<int> TrendGroupIds;

    FIELDS(MusicId, Score, CreateDateTime, TrendGroupIds)
};

struct EventRaveMusicInfo {
    std::vector<EventRaveRecordingLive> RecordingLiveData;
    std::vector<int> TrendMusicIds;
    OrderedMap<int, std::vector<int>> KnownMusicTrends; ///< songs by trend
    OrderedMap<int, std::vector<int>> NextMusicTrends;

    FIELDS(RecordingLiveData, TrendMusicIds, KnownMusicTrends, NextMusicTrends)
};

struct EventRaveCurrentStatus {
    int AudienceCount = 0;
    int TierRank = 0;
    OrderedMap<std::pair<int, int>, EventRaveShiftClub> CurrentClubs; ///< by club and shift

    FIELDS(AudienceCount, TierRank, CurrentClubs)
};

struct EventRaveRanking {
    std::optional<EventRankingInfo> SplitRanking;
    std::pair<int, EventRankingInfo> EventRanking; ///< with its aggregation
    EventRankings ShiftRanking;
    std::pair<int, EventRankingInfo> BeforeSplitRanking; ///< with its season

    FIELDS(SplitRanking, EventRanking, ShiftRanking, BeforeSplitRanking)
};

} // namespace Shared
