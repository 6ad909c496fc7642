/*
 * Registers the card choice for tower decks, whose behaviour is inherited.
 */
#include "client/scenes/challenges/tower/TowerDeckCardSelectPresenter.h"

COMPONENT(Zav::TowerDeckCardSelectPresenter)
