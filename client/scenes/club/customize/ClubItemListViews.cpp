/*
 * Registers the horizontal and the vertical item list as components.
 */
#include "client/scenes/club/customize/ClubItemListViews.h"

COMPONENT(Zav::ClubItemHorizontalListView)
COMPONENT(Zav::ClubItemVerticalListView)
