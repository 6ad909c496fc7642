/*
 * Applies `TYPE_NAME` to `MovieModeSaveData`, which its header declares.
 */
#include "client/scenes/musicselect/MovieModeSaveData.h"

using namespace Zav;

TYPE_NAME(MovieModeSaveData)
