#pragma once
#include "engine/core/Fields.h"

#include <functional>

namespace engine {

/// Visits each object reference inside a value, except in data that copies share.
void VisitReferences(const Type& type, void* value, const std::function<void(const ReferenceType&, void*)>& call);

} // namespace engine
