#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct MissionDetailMaster;

ENUM(TutorialButtonBlockType, None, MissionProgress, Rank)
ENUM(TutorialButtonNavigatorForcePositionType, None, Top, Bottom)
/// The buttons that the tutorial knows.
ENUM(TutorialButtonType, None, Home_Live, LiveSelect_SoloLive, SoloLiveMusicSelect_Done, SoloLiveUnitCheck_LiveSetting,
     MenuLiveSetting_Mode, MenuLiveSetting_Mode_Manual, MenuLiveSetting_Set, SoloLiveUnitCheck_LiveStart,
     LiveSelect_GrowthLive, LiveSelect_Tower, LiveSelect_Grade, LiveSelect_DjTime, LiveSelect_Tours, Home_Unit,
     Unit_UnitEdit, UnitEdit_Unit7, UnitEdit_Recommendation, Unit_MemberTraining, MemberTraining_Training,
     Training_Recommendation, Training_Run, TrainingResultPopup_Close, MemberTraining_SkillUp, SkillUp_Recommendation,
     SkillUp_Run, MemberTraining__LimitBreak, LimitBreak_Recommendation, LimitBreak_Run, LimitBreakResultPopup_Close,
     Story_Area, Home_Club, Club_Customization, ClubCustom_Recommendation, ClubCustom_Boosticon, ClubBoost_Select,
     ClubBoost_Set, ClubBoost_Ready, ClubBoost_Close, Club_Setlist, ClubSetlist_Edit1, ClubSetlist_Set,
     ClubSetlist_Close, Club_DjTime, Club_SelfPractice, SoloLiveResult_Home, Tour_Start, TourResult_Home,
     Home_BeginnersMission, BeginnersMission_BackButton, Header_Home, Header_Menu, Menu_Profile,
     Profile_ChangeCharacter, Profile_FirstCharacterIcon, SkillUpgrade_ResultOkButton, Profile_FavoriteConfirmButton,
     UnitEdit_Recommend_Popup, Popup_Start_Beginner_Mission, Popup_Select_Training_Member,
     Popup_Select_LimitBreak_Member, Popup_Select_SkillUpgrade_Member, Popup_Select_ClubItem_Upgrade,
     Popup_Select_Profile_Member, Popup_Select_Quest)

/// Where the guide stands beside a button whatever the screen says.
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

/// A song that the tutorial offers. By song.
struct TutorialMusicMaster : MasterBase<int, TutorialMusicMaster> {
    int Id = 0;
    int Order = 0;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, Order, StartDate, EndDate)
};

} // namespace Shared
