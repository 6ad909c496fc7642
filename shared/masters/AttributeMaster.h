/*
 * Declares the table row that gives an attribute id its name.
 */
#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct AttributeMaster : MasterBase<int, AttributeMaster> {
    int Id = 0;
    std::string Name;

    FIELDS(Id, Name)
};

} // namespace Shared
