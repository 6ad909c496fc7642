/*
 * What a client reports at the end of a live. `ScoreData` holds the totals and hands its judgement
 * counts to the rules in `LiveCalculator`; `LiveFinishRequest` wraps it with the circumstances of
 * the play.
 */
#pragma once
#include "engine/core/Fields.h"
#include "shared/live/LiveCalculator.h"

namespace Shared {

struct ScoreData {
    int Hp = 0;
    int Score = 0;
    int MaxCombo = 0;
    int JustPerfectCount = 0;
    int PerfectCount = 0;
    int GreatCount = 0;
    int GoodCount = 0;
    int BadCount = 0;
    int MissCount = 0;

    EvaluationCounts GetEvaluationCounts() const {
        // Must follow the order of `Evaluation`, because the calculator uses its values as
        // indices.
        return {JustPerfectCount, PerfectCount, GreatCount, GoodCount, BadCount, MissCount};
    }

    FIELDS(Hp, Score, MaxCombo, JustPerfectCount, PerfectCount, GreatCount, GoodCount, BadCount, MissCount)
};

struct LiveFinishRequest {
    int64_t PlayIdx = 0;
    Shared::ScoreData ScoreData;
    bool IsConnecting = false;
    std::vector<uint8_t> Logs; ///< three bytes for each touch that was judged
    bool IsSharedSetList = false;
    OrderedMap<int, int> ClubItemIds; ///< by spot
    bool RecordMiniChampionship = false;
    bool IsFairUse = false;
    bool DisableMusicRecommend = false;
    NoteGroup PartialFullCombo{};
    bool IsSimpleMode = false;
    bool IsRaveRecording = false;

    // The list of fields is in LiveResult.cpp and must be extended along with the members.
    DECLARE_FIELDS
};

} // namespace Shared
