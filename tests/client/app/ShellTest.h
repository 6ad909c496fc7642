#pragma once
#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/ZavModuleBase.h"
#include "client/data/player/Player.h"
#include "framework/popup/PopupElements.h"
#include "tests/support/ShellTest.h"
