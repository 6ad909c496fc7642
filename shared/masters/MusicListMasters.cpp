#include "shared/masters/MusicListMasters.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(MusicRecommendMaster)
MASTER(EventMusicFolderMaster)
MASTER(ShareTemplateMaster)
