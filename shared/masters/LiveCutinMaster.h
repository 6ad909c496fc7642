#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct ConditionMaster;

ENUM(LiveVoiceType, LiveStart, FullCombo, PerfectFullCombo, FeverAvailable, FeverStart, CutInGeneral = 100,
     CutInPair = 200, CutInEnemy = 300)

/// The lines and motions of characters in a live. A character of 0 leaves its slot open.
struct LiveCutinMaster : MasterBase<int, LiveCutinMaster> {
    int Id = 0;
    LiveVoiceType VoiceType = LiveVoiceType::LiveStart;
    int CharacterId1 = 0;
    int CharacterId2 = 0;
    int CharacterId3 = 0;
    std::string Motion1;
    std::string Motion2;
    std::string Motion3;
    std::vector<int> ConditionIds;
    DateTime StartDate;
    DateTime EndDate;

    // Keyed by slot, from 0 on.
    std::array<int, 3> CharacterIds() const { return {CharacterId1, CharacterId2, CharacterId3}; }
    const std::string& GetMotion(int i) const { return i == 0 ? Motion1 : i == 1 ? Motion2 : Motion3; }
    std::vector<RowOf<ConditionMaster>> Conditions() const;

    int Priority() const { return (CharacterId3 > 0 ? 2 : 0) + (CharacterId1 > 0 ? 1 : 0); }
    /// Whether one character speaks alone, for any deck.
    bool IsGeneralCutIn() const;

    FIELDS(Id, VoiceType, CharacterId1, CharacterId2, CharacterId3, Motion1, Motion2, Motion3, ConditionIds, StartDate,
           EndDate)
};

/// The lines for conditions that require a certain card. Keyed by condition.
struct LiveCutinCardConditionMaster : MasterBase<int, LiveCutinCardConditionMaster> {
    int Id = 0;
    int CueId = 0;

    FIELDS(Id, CueId)
};

} // namespace Shared
