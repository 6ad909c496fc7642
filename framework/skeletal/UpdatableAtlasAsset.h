#pragma once
#include "engine/model/Atlas.h"
#include "framework/Namespace.h"

namespace Zarodor::Spine {

/// An atlas that can be built in code instead of parsed from text.
class UpdatableAtlasAsset final : public AtlasAsset {
  public:
    using AtlasAsset::AtlasAsset;
    void SetAtlas(Atlas atlas) { Store(std::move(atlas)); }
};

} // namespace Zarodor::Spine
