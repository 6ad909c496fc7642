#pragma once
#include "engine/ui/layout/ContentSizeFitter.h"
#include "framework/Namespace.h"

namespace Zarodor::Popup {

struct PopupConfig : Asset {
    Vector2 MaxWindowSize{1120, 880}; ///< only the height counts
    FIELDS(MaxWindowSize)
};

/// Limits a frame's height the first time it exceeds the maximum. From then on it no longer follows its content.
void ClampHeightOnce(RectTransform& frame, ContentSizeFitter& fitter, float maxHeight, Component& owner);

class PopupSizeAdjuster : public Component {
  public:
    void Start() override;

    FIELDS(_contentFrame, _contentSizeFitter, _config)

  private:
    Ptr<RectTransform> _contentFrame;
    Ptr<ContentSizeFitter> _contentSizeFitter;
    std::shared_ptr<PopupConfig> _config;
};

} // namespace Zarodor::Popup
