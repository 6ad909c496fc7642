#include "client/data/music/MusicSelectSaveData.h"

TYPE_NAME(Zav::MusicSelectSaveData)
