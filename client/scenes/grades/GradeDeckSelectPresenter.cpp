#include "client/scenes/grades/GradeDeckSelectPresenter.h"

COMPONENT(Zav::GradeDeckSelectPresenter)
