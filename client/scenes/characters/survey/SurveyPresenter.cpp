#include "client/scenes/characters/survey/SurveyPresenter.h"

COMPONENT(Zav::SurveyPresenter)
