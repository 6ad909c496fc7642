#include "client/scenes/club/customize/ClubCustomizePresenter.h"

COMPONENT(Zav::ClubCustomizePresenter)
