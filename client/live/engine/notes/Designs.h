#pragma once
#include "client/Namespace.h"
#include "engine/scene/Template.h"

namespace Zav {

/// One of the designs that players choose from, by its number from 0: "live/slide_line_01" is the first with that
/// prefix. The tables may know of more than this program has; the first stands in for those.
Task<std::shared_ptr<const Template>> LoadDesignAsync(std::string prefix, int design, const ComponentClass& root);

} // namespace Zav
