/*
 * Gives the live deck selection record its type name; it has no other logic.
 */
#include "client/live/engine/deckselect/LiveDeckSelectSaveData.h"

TYPE_NAME(Zav::LiveDeckSelectSaveData)
