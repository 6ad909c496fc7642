#include "client/data/saves/EventSpecificSelectSaveData.h"

TYPE_NAME(Zav::EventSpecificSelectSaveData)
