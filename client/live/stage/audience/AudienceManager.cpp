#include "client/live/stage/audience/AudienceManager.h"

COMPONENT(Zav::AudienceManager)
