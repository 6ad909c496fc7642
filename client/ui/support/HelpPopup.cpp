#include "client/ui/support/HelpPopup.h"

COMPONENT(Zav::HelpPopup)
