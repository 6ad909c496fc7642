/*
 * Holds just the setlist table's MASTER entry; its methods are inline.
 */
#include "shared/masters/EventMedleySetlistMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(EventMedleySetlistMaster)
