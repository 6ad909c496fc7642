#pragma once
#include "engine/core/Fields.h"

#include <functional>

namespace engine {

/// Calls for each reference to an object inside a value, except in data that copies share.
void VisitReferences(const Type& type, void* value, const std::function<void(const ReferenceType&, void*)>& call);

} // namespace engine
