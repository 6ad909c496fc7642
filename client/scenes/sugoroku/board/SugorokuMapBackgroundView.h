#pragma once
#include "client/Namespace.h"
#include "engine/core/RectTransform.h"

namespace Zav {

/// What is behind the board. Each map names a downloaded template.
class SugorokuMapBackgroundView : public Component {
  public:
    /// Shows nothing if there is no such template.
    Task<> LoadBackgroundAsync(std::string assetName);

    FIELDS(_mapBackgroundTransform)

  private:
    static constexpr const char* DefaultBackgroundName = "GrowthMap005";

    Ptr<RectTransform> _mapBackgroundTransform;
};

} // namespace Zav
