/*
 * Declares the rows of the staff credits: entries that carry a category, a text, an image with its
 * offset and a music file, and the seasons that they refer to by SeasonId.
 */
#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(StaffCreditCategory, Blank, Majorheading, Crossheading, Subheading, MainText, StartPlay, EndPlay)

struct StaffCreditMaster : MasterBase<int, StaffCreditMaster> {
    int Id = 0;
    int SeasonId = 0;
    // An entry counts as Blank until a category is set.
    StaffCreditCategory Category = StaffCreditCategory::Blank;
    std::string CreditText;
    std::string ImageFileName;
    int ImageOffsetX = 0;
    int ImageOffsetY = 0;
    std::string BGMFileName;

    FIELDS(Id, SeasonId, Category, CreditText, ImageFileName, ImageOffsetX, ImageOffsetY, BGMFileName)
};

struct StaffCreditSeasonMaster : MasterBase<int, StaffCreditSeasonMaster> {
    int Id = 0;
    std::string Name;

    FIELDS(Id, Name)
};

} // namespace Shared
