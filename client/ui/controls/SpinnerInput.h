#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/InputField.h"
#include "framework/ui/Spinner.h"

namespace Zav {

/// Shows the whole-number value of a spinner in a text field, and lets the player edit it there. Invalid input is
/// ignored.
void BindSpinnerInput(Ptr<Zarodor::UI::Spinner> spinner, Ptr<InputField> field, int valueWhenEmpty);

} // namespace Zav
