#include "client/scenes/club/djbooth/DJBoothMedleyEditPresenter.h"

COMPONENT(Zav::DJBoothMedleyEditPresenter)
