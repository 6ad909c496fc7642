#pragma once
#include "engine/core/Error.h"
#include "tools/pack/Namespace.h"

#include <mutex>
#include <vector>

namespace Packing {

/// Collects all mistakes in the content, so that its author sees them at once. Thread-safe.
class Problems {
  public:
    void Add(const std::string& file, int line, const std::string& what) {
        Add(file + ":" + std::to_string(line) + ": " + what);
    }
    void Add(std::string what) {
        std::lock_guard lock(_mutex);
        _all.push_back(std::move(what));
    }

    /// Throws an error with a line for each mistake.
    void ThrowIfAny() const {
        std::string text;
        for (const std::string& problem : _all)
            text += (text.empty() ? "" : "\n") + problem;
        if (!text.empty())
            throw Error(text);
    }

  private:
    std::mutex _mutex;
    std::vector<std::string> _all;
};

} // namespace Packing
