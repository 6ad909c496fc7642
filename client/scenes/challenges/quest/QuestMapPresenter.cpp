#include "client/scenes/challenges/quest/QuestMapPresenter.h"

COMPONENT(Zav::QuestMapPresenter)
