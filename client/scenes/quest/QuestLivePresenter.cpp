/*
 * Registers the quest live screen as a component, and nothing more.
 */
#include "client/scenes/quest/QuestLivePresenter.h"

COMPONENT(Zav::QuestLivePresenter)
