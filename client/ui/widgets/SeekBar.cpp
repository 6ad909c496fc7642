/*
 * Holds the COMPONENT definition for Zav::SeekBar, and nothing else.
 */
#include "client/ui/widgets/SeekBar.h"

COMPONENT(Zav::SeekBar)
