#include "client/scenes/cards/training/MemberTrainingPresenter.h"

COMPONENT(Zav::MemberTrainingPresenter)
