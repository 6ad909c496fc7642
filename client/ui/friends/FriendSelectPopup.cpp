#include "client/ui/friends/FriendSelectPopup.h"

COMPONENT(Zav::FriendSelectPopup)
