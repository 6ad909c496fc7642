/*
 * Applies the TYPE_NAME macro to the save data type of song selection.
 */
#include "client/scenes/musicselect/MusicSelectSaveData.h"

TYPE_NAME(Zav::MusicSelectSaveData)
