/*
 * Holds just the component entry, as the class is defined inline.
 */
#include "client/ui/controls/NotFoundMessage.h"

COMPONENT(Zav::NotFoundMessage)
