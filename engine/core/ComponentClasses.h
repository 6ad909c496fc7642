#pragma once
#include "engine/core/ComponentClass.h"

#include <vector>

namespace engine {

/// All classes registered with COMPONENT, sorted by full name.
std::vector<const ComponentClass*> AllComponentClasses();

} // namespace engine
