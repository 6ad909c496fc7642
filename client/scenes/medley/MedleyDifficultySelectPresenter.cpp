#include "client/scenes/medley/MedleyDifficultySelectPresenter.h"

COMPONENT(Zav::MedleyDifficultySelectPresenter)
