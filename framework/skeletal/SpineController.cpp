/*
 * Makes the controller known as a component; its methods are in the header.
 */
#include "framework/skeletal/SpineController.h"

COMPONENT(Zarodor::Spine::SpineController)
