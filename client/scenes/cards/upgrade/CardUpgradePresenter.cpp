#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"

COMPONENT(Zav::CardUpgradePresenter)
