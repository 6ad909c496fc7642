#pragma once
#include "client/Namespace.h"
#include "engine/core/RectTransform.h"

namespace Zav {

/// Rebuilds the layout of nested groups immediately, starting with the innermost.
class NestLayoutGroupRebuilder : public Component {
  public:
    struct LayoutLevel {
        std::vector<Ptr<RectTransform>> RectTransforms;
        FIELDS(RectTransforms)
    };

    void Rebuild();

    FIELDS(_layoutLevels)

  private:
    std::vector<LayoutLevel> _layoutLevels; ///< outermost first
};

} // namespace Zav
