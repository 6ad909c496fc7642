#include "client/scenes/cards/CardTopPresenter.h"

COMPONENT(Zav::CardTopPresenter)
