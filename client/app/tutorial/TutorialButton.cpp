#include "client/app/tutorial/TutorialButton.h"

COMPONENT(Zav::TutorialButton)
