#pragma once
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

namespace Shared {

/// The buttons that stay locked, or are pointed at, while the player learns the game.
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

} // namespace Shared
