#pragma once
#include "engine/core/Type.h"

namespace engine {

/// A file's raw content, as text or bytes.
class TextAsset final : public Asset {
  public:
    explicit TextAsset(std::string text) : _text(std::move(text)) {}
    const std::string& Text() const { return _text; }

  private:
    std::string _text;
};

} // namespace engine
