/*
 * Holds the progress of missions and achievements and the results of claiming their rewards.
 * Mission progress nests from group to panel to detail, each level an ordered map with int keys.
 * The reward responses pair an inventory with the updated progress or the received ids.
 */
#pragma once
#include "shared/outgame/Enums.h"
#include "shared/player/Inventory.h"

namespace Shared {

struct MissionDetailState {
    AchieveState State = AchieveState::None;
    int Value = 0;

    FIELDS(State, Value)
};

struct MissionPanelState {
    AchieveState State = AchieveState::None;
    OrderedMap<int, MissionDetailState> Values; ///< by detail

    FIELDS(State, Values)
};

struct MissionGroupState {
    OrderedMap<int, MissionPanelState> Panels;
    int Step = 0; ///< the furthest that is open

    FIELDS(Panels, Step)
};

struct MissionDetailStatusResponse {
    OrderedMap<int, MissionGroupState> Groups;
    int ChallengeMusicId = 0;
    bool MusicResetFlag = false;

    // `at` gives ChallengeMusicId an explicit position, so it does not simply follow Groups.
    FIELDS(Groups, at(2, ChallengeMusicId), MusicResetFlag)
};

struct MissionCategoryReceiveResponse {
    // These groups come without keys and hold no id, so only their position tells them apart.
    std::vector<MissionGroupState> Groups;
    // The type is qualified because the member has the same name and hides it inside the struct.
    Shared::Inventory Inventory;

    FIELDS(Groups, Inventory)
};

struct CharacterMissionStatus {
    AchieveState State = AchieveState::None;
    int Value = 0;

    FIELDS(State, Value)
};

struct CharacterMissionRewardResponse {
    Shared::Inventory Inventory;
    std::vector<int> ReceivedIds;
    OrderedMap<int, int> CurrentValues;
    OrderedMap<int, int> BeforeDigRanks; ///< by character
    OrderedMap<int, int> AfterDigRanks;

    FIELDS(Inventory, ReceivedIds, CurrentValues, BeforeDigRanks, AfterDigRanks)
};

struct AchievementStatus {
    std::vector<int> ClearNotRewardIds; ///< reached, with unclaimed rewards
    int CurrentId = 0;
    int Value = 0;

    FIELDS(ClearNotRewardIds, CurrentId, Value)
};

struct AchievementRewardResponse {
    Shared::Inventory Inventory;
    std::vector<int> ReceivedIds;
    OrderedMap<int, int> CurrentValues;

    FIELDS(Inventory, ReceivedIds, CurrentValues)
};

} // namespace Shared
