#include "client/scenes/cards/upgrade/SkillUpgradePresenter.h"

COMPONENT(Zav::SkillUpgradePresenter)
