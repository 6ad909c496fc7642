/*
 * The mask only holds a flag; PaintList does the masking.
 */
#include "engine/ui/Mask.h"

COMPONENT(engine::Mask)
