/*
 * Holds the help texts and ties them to screens. A help row refers to its category by id, and a
 * tips row leads from a scene name to one help row; both are looked up again on each call.
 */
#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

// Must come before HelpMaster, whose inline Category() needs this type to be complete.
struct HelpCategoryMaster : MasterBase<int, HelpCategoryMaster> {
    int Id = 0;
    std::string Name;

    FIELDS(Id, Name)
};

struct HelpMaster : MasterBase<int, HelpMaster> {
    int Id = 0;
    int CategoryId = 0;
    std::string Title;
    std::string ImageUrl; ///< the path of an image, or empty
    std::string Content;

    HelpCategoryMaster::Row Category() const { return HelpCategoryMaster::Get(CategoryId); }

    FIELDS(Id, CategoryId, Title, ImageUrl, Content)
};

/// The help that belongs to a screen.
struct TipsHelpMaster : MasterBase<int, TipsHelpMaster> {
    int Id = 0;
    std::string SceneName;
    int HelpId = 0;

    HelpMaster::Row Help() const { return HelpMaster::Get(HelpId); }

    FIELDS(Id, SceneName, HelpId)
};

/// The screens with several pages of help.
ENUM(SceneGroupTipsCategory, EventRaveMap_Guide, EventRaveMap_Tutorial, EventRaveMap_Tips, EventRaveModule_Tips,
     EventRaveModule_Info, EventRaveMapToLounge_Tutorial, EventRaveModule_Tutorial, EventRaveMusicSelect_Info,
     EventRaveDeckSelect_Info, EventRave_RaveDeckSelect_Tips, EventRave_RaveDeckSelect_info, EventRave_RaveResult_Tips,
     EventRave_RaveRanking_Tips, LiveModeSelect, SingleMusicSelect, CharacterSelect)

struct SceneGroupTipsMaster : MasterBase<int, SceneGroupTipsMaster> {
    int Id = 0;
    // A plain string, so the type does not reject names outside the enum. Mind the case of the
    // enumerators: one ends in "_info", others in "_Info".
    std::string SceneName; ///< a member of `SceneGroupTipsCategory`
    std::vector<int> GroupIds;

    FIELDS(Id, SceneName, GroupIds)
};

} // namespace Shared
