#include "client/scenes/shops/MusicShopPresenter.h"

COMPONENT(Zav::MusicShopPresenter)
