/*
 * Applies COMPONENT to the type that republishes drags as events.
 */
#include "engine/ui/pointer/DragTrigger.h"

COMPONENT(engine::DragTrigger)
