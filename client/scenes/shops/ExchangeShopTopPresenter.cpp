#include "client/scenes/shops/ExchangeShopTopPresenter.h"

COMPONENT(Zav::ExchangeShopTopPresenter)
