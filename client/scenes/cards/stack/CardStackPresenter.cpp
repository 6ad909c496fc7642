#include "client/scenes/cards/stack/CardStackPresenter.h"

COMPONENT(Zav::CardStackPresenter)
