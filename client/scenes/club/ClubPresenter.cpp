#include "client/scenes/club/ClubPresenter.h"

COMPONENT(Zav::ClubPresenter)
