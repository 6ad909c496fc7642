/*
 * Registers the four chart list and cell classes; their behavior lies in the templates they derive
 * from.
 */
#include "client/scenes/musicselect/MusicSelectViews.h"

COMPONENT(Zav::MusicSelectCarouselCell)
COMPONENT(Zav::MusicSelectCarousel)
COMPONENT(Zav::MusicSelectGridCell)
COMPONENT(Zav::MusicSelectGridView)
