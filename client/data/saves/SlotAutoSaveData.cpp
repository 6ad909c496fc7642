#include "client/data/saves/SlotAutoSaveData.h"

using namespace Zav;

TYPE_NAME(SlotAutoSaveData)
