#include "client/scenes/cards/decks/DeckEditPresenter.h"

COMPONENT(Zav::DeckEditPresenter)
