/*
 * Registers the row component; its behaviour is entirely in the header.
 */
#include "client/ui/popups/HorizontalLayoutElement.h"

COMPONENT(Zav::HorizontalLayoutElement)
