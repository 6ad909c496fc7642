#include "client/scenes/missions/BeginnersMissionPresenter.h"

COMPONENT(Zav::BeginnersMissionPresenter)
