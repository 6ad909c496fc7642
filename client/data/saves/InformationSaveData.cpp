#include "client/data/saves/InformationSaveData.h"

using namespace Zav;

TYPE_NAME(InformationSaveData)
