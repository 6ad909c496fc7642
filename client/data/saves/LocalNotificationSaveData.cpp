/*
 * Supplies the type name for the record of switched-off notifications.
 */
#include "client/data/saves/LocalNotificationSaveData.h"

TYPE_NAME(Zav::LocalNotificationSaveData)
