/*
 * Registers `ComboDirection` as a component and adds no behaviour here.
 */
#include "client/live/stage/views/ComboDirection.h"

COMPONENT(Zav::ComboDirection)
