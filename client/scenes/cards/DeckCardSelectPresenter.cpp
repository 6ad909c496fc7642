/*
 * Registers the screen that chooses a deck's card as a component.
 */
#include "client/scenes/cards/DeckCardSelectPresenter.h"

COMPONENT(Zav::DeckCardSelectPresenter)
