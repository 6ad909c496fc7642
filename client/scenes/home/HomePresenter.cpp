#include "client/scenes/home/HomePresenter.h"

COMPONENT(Zav::HomePresenter)
