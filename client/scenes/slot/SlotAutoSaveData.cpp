/*
 * Gives the saved bonus time its type name.
 */
#include "client/scenes/slot/SlotAutoSaveData.h"

using namespace Zav;

TYPE_NAME(SlotAutoSaveData)
