#include "client/scenes/cards/CardDetailPresenter.h"

COMPONENT(Zav::CardDetailPresenter)
