/*
 * Registers the type name of the save data for story settings.
 */
#include "client/ui/characters/ADVUserConfigSaveData.h"

TYPE_NAME(Zav::ADVUserConfigSaveData)
