/*
 * Applies COMPONENT to an invisible hit target and three event publishers.
 */
#include "engine/ui/pointer/PointerTriggers.h"

COMPONENT(engine::TouchArea)
COMPONENT(engine::ClickTrigger)
COMPONENT(engine::PressTrigger)
COMPONENT(engine::DragTrigger)
