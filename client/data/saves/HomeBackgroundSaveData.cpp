/*
 * Supplies the type name for the home background record.
 */
#include "client/data/saves/HomeBackgroundSaveData.h"

TYPE_NAME(Zav::HomeBackgroundSaveData)
