/*
 * Holds the COMPONENT entry for a class defined wholly in its header.
 */
#include "framework/DontDestroySetter.h"

COMPONENT(Zarodor::DontDestroySetter)
