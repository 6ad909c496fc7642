/*
 * Makes the chapter selection a component; its methods are inline in the header.
 */
#include "client/scenes/story/ChapterSelectPresenter.h"

COMPONENT(Zav::ChapterSelectPresenter)
