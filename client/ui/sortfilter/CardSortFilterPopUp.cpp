/*
 * Registers the card view and popup as components; their behaviour comes from the base templates.
 */
#include "client/ui/sortfilter/CardSortFilterPopUp.h"

COMPONENT(Zav::CardSortFilterView)
COMPONENT(Zav::CardSortFilterPopUp)
