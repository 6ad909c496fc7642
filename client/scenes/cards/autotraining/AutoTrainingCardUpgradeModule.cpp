#include "client/scenes/cards/autotraining/AutoTrainingCardUpgradeModule.h"

COMPONENT(Zav::AutoTrainingCardUpgradeModule)
