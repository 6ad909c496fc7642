/*
 * Registers the tutorial button as a component, so that the engine knows its type.
 */
#include "client/scenes/title/TutorialButton.h"

COMPONENT(Zav::TutorialButton)
