/*
 * Registers the button types that popups use at their bottom edge with the component system.
 */
#include "client/app/popups/PopupButtonElements.h"

COMPONENT(Zav::AnnotatedButtonElement)
COMPONENT(Zav::BuyButtonElement)
COMPONENT(Zav::DangerButtonElement)
COMPONENT(Zav::PrimaryButtonElement)
COMPONENT(Zav::PrimaryTutorialButtonElement)
COMPONENT(Zav::ShareButtonElement)
COMPONENT(Zav::TutorialButtonElement)
