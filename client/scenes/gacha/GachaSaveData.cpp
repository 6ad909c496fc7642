#include "client/scenes/gacha/GachaSaveData.h"

TYPE_NAME(Zav::GachaSaveData)
