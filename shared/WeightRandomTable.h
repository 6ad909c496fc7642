#pragma once
#include "engine/core/Random.h"
#include "shared/Namespace.h"

#include <vector>

namespace Shared {

/// Objects that are drawn with a probability proportional to their weights.
template <class T> class WeightRandomTable {
  public:
    WeightRandomTable(std::vector<T> objects, std::vector<int> weights)
        : _objects(std::move(objects)), _weights(std::move(weights)) {
        _weights.resize(_objects.size());
    }

    /// Throws when no weight is positive.
    const T& Get(Random& random = Random::Shared()) const { return _objects[random.WeightedIndex(_weights)]; }

  private:
    std::vector<T> _objects;
    std::vector<int> _weights;
};

} // namespace Shared
