#include "client/ui/modules/StatusHeaderModule.h"

COMPONENT(Zav::StatusHeaderModule)
