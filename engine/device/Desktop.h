#pragma once

namespace engine {

/// Whether the program runs interactively. If not, URLs and clipboard texts are only recorded, for tests to inspect.
bool HasDesktop();

} // namespace engine
