#include "client/scenes/profile/UserProfilePresenter.h"

COMPONENT(Zav::UserProfilePresenter)
