#include "client/data/saves/GachaSaveData.h"

TYPE_NAME(Zav::GachaSaveData)
