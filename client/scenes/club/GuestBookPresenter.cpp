/*
 * Applies the COMPONENT macro to GuestBookPresenter, whose members are defined inline in its
 * header.
 */
#include "client/scenes/club/GuestBookPresenter.h"

COMPONENT(Zav::GuestBookPresenter)
