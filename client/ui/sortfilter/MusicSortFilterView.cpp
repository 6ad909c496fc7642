/*
 * Declares the sort and filter panel for songs as a component.
 */
#include "client/ui/sortfilter/MusicSortFilterView.h"

COMPONENT(Zav::MusicSortFilterView)
