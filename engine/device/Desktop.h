#pragma once

namespace engine {

/// Whether a person sits in front of the program. Otherwise what would leave it, an address for the browser or a text
/// for the clipboard, is only remembered, so that tests can look at it.
bool HasDesktop();

} // namespace engine
