/*
 * Runs the parts of the input in a fixed order, once a frame and at shutdown.
 */
#include "engine/input/Input.h"

#include "engine/input/BackKey.h"
#include "engine/input/KeyFingers.h"
#include "engine/input/Keyboard.h"
#include "engine/input/TouchScript.h"
#include "engine/input/Touches.h"
#include "engine/input/WindowEvents.h"

namespace engine {

void Input::BeginFrame() {
    WindowEvents::Read();
    TouchScript::Play();
    Touches::BeginFrame();
    Keyboard::BeginFrame();
}

void Input::Shutdown() {
    // Comes first because it releases its fingers through `Touches`, which shuts down later.
    KeyFingers::SetOn(false);
    BackKey::Shutdown();
    TouchScript::Shutdown();
    Touches::Shutdown();
    Keyboard::Shutdown();
}

} // namespace engine
