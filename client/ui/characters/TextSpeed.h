#pragma once

namespace Zav {

/// How long each letter takes when a text is typed out, at the speed that the player has chosen for stories.
float SecondsPerLetter();

} // namespace Zav
