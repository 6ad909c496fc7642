#include "client/scenes/challenges/quest/QuestLivePresenter.h"

COMPONENT(Zav::QuestLivePresenter)
