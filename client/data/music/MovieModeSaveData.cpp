#include "client/data/music/MovieModeSaveData.h"

using namespace Zav;

TYPE_NAME(MovieModeSaveData)
