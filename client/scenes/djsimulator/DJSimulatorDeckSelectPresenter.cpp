#include "client/scenes/djsimulator/DJSimulatorDeckSelectPresenter.h"

COMPONENT(Zav::DJSimulatorDeckSelectPresenter)
