#pragma once
#include "framework/assetmanagement/MasterBase.h"
#include "shared/Namespace.h"

// The rows of the tables that the server hands out. A column that refers to another table holds its key, and a function
// named like that table gives the row.

namespace Shared {

using Zarodor::AssetManagement::MasterBase;

} // namespace Shared
