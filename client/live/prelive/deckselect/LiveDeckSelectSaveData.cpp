/*
 * Defines the type name of the record holding the chosen deck.
 */
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"

TYPE_NAME(Zav::LiveDeckSelectSaveData)
