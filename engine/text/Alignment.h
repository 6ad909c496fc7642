/*
 * Declares the choices for placing something horizontally and vertically.
 */
#pragma once
#include "engine/core/Enum.h"

namespace engine {

ENUM(HorizontalAlignment, Left, Center, Right)
ENUM(VerticalAlignment, Top, Middle, Bottom)

} // namespace engine
