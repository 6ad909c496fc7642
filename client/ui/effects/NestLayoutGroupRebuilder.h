#pragma once
#include "client/Namespace.h"
#include "engine/core/RectTransform.h"

namespace Zav {

/// Lays out nested groups at once, from the innermost to the outermost.
class NestLayoutGroupRebuilder : public Component {
  public:
    struct LayoutLevel {
        std::vector<Ptr<RectTransform>> RectTransforms;
        FIELDS(RectTransforms)
    };

    void Rebuild();

    FIELDS(_layoutLevels)

  private:
    std::vector<LayoutLevel> _layoutLevels; ///< the outermost first
};

} // namespace Zav
