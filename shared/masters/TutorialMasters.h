#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/TutorialButtonType.h"

namespace Shared {

struct MissionDetailMaster;

ENUM(TutorialButtonBlockType, None, MissionProgress, Rank)
ENUM(TutorialButtonNavigatorForcePositionType, None, Top, Bottom)
/// The guide's position beside a button, overriding the screen's choice.
constexpr TutorialButtonNavigatorForcePositionType GetForceNavigatorPositionType(TutorialButtonType type) {
    return type >= TutorialButtonType::Popup_Start_Beginner_Mission && type <= TutorialButtonType::Popup_Select_Quest
               ? TutorialButtonNavigatorForcePositionType::Bottom
               : TutorialButtonNavigatorForcePositionType::None;
}

/// A button that is locked until a mission or a rank.
struct TutorialButtonMaster : MasterBase<int, TutorialButtonMaster> {
    int Id = 0;
    TutorialButtonBlockType BlockType = TutorialButtonBlockType::None;
    TutorialButtonType ButtonType = TutorialButtonType::None;
    int Value = 0; ///< the mission detail, or the rank
    std::string CutinText;

    FIELDS(Id, BlockType, ButtonType, Value, CutinText)
};

/// A button that players are led to for a mission.
struct TutorialNavigationMaster : MasterBase<int, TutorialNavigationMaster> {
    int Id = 0;
    TutorialButtonType ButtonType = TutorialButtonType::None;
    int MissionId = 0;
    bool HasMask = false;
    int OpenConditionTutorialNavigationId = 0; ///< the one that comes before, or 0

    RowOf<MissionDetailMaster> Mission() const;

    FIELDS(Id, ButtonType, MissionId, HasMask, OpenConditionTutorialNavigationId)
};

/// A song that the tutorial offers. Keyed by song.
struct TutorialMusicMaster : MasterBase<int, TutorialMusicMaster> {
    int Id = 0;
    int Order = 0;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, Order, StartDate, EndDate)
};

} // namespace Shared
