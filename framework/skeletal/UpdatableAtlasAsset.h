#pragma once
#include "engine/model/Atlas.h"
#include "framework/Namespace.h"

namespace Zarodor::Spine {

/// An atlas that may have been put together by the program instead of being read from its text.
class UpdatableAtlasAsset final : public AtlasAsset {
  public:
    using AtlasAsset::AtlasAsset;
    void SetAtlas(Atlas atlas) { Store(std::move(atlas)); }
};

} // namespace Zarodor::Spine
