#include "client/scenes/shops/ExchangeShopListPresenter.h"

COMPONENT(Zav::ExchangeShopListPresenter)
