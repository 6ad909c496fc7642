#pragma once
#include <exception>

namespace Zav {

/// For the unhandled-error handler: shows an error that did not come from the server, such as a damaged file or a full
/// disk. One popup is shown at a time, and it offers the way back to the title.
void ShowLocalError(const std::exception_ptr& error);

} // namespace Zav
