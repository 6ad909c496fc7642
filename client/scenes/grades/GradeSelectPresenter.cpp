#include "client/scenes/grades/GradeSelectPresenter.h"

COMPONENT(Zav::GradeSelectPresenter)
