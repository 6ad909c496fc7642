/*
 * Registers the card selection screen, whose behaviour comes from its base class.
 */
#include "client/scenes/events/raid/RaidAllStarDeckCardSelectPresenter.h"

COMPONENT(Zav::RaidAllStarDeckCardSelectPresenter)
