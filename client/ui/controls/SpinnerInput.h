#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/InputField.h"
#include "framework/ui/Spinner.h"

namespace Zav {

/// Lets a field show the whole number of a spinner, in the spinner's format, and the player type another one into it.
/// What is no number changes nothing.
void BindSpinnerInput(Ptr<Zarodor::UI::Spinner> spinner, Ptr<InputField> field, int valueWhenEmpty);

} // namespace Zav
