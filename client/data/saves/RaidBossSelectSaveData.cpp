/*
 * Gives the raid boss room record its type name; it has no other logic.
 */
#include "client/data/saves/RaidBossSelectSaveData.h"

TYPE_NAME(Zav::RaidBossSelectSaveData)
