/*
 * Checks a popup's height on every tick until it exceeds a maximum, then fixes it at that maximum
 * and ends the watch.
 */
#include "framework/popup/PopupSizeAdjuster.h"

#include "engine/core/Stream.h"
#include "engine/ui/layout/Layout.h"

COMPONENT(Zarodor::Popup::PopupSizeAdjuster)

namespace Zarodor::Popup {

void ClampHeightOnce(RectTransform& frame, ContentSizeFitter& fitter, float maxHeight, Component& owner) {
    EveryFrame()
        .Where([frame = Ptr<RectTransform>(frame), maxHeight](const Unit&) {
            // Only a frame that seems too tall is worth a rebuild. With a limit of 880, one that
            // shrinks from 900 to 860 is left alone, and the watch goes on.
            if (!frame || frame->SizeDelta().y <= maxHeight)
                return false;
            Layout::Rebuild(*frame); // parts may have been hidden since a list measured its window
            return frame->SizeDelta().y > maxHeight;
        })
        .Take(1)
        .Subscribe([frame = Ptr<RectTransform>(frame), fitter = Ptr<ContentSizeFitter>(fitter), maxHeight] {
            // Disabled first, or the fitter would set the height from the content again.
            fitter->SetEnabled(false);
            frame->SetSizeDelta({frame->SizeDelta().x, maxHeight});
        })
        .AddTo(owner);
}

// Without a config, the default height of 880 applies.
void PopupSizeAdjuster::Start() {
    ClampHeightOnce(*_contentFrame, *_contentSizeFitter,
                    _config ? _config->MaxWindowSize.y : PopupConfig().MaxWindowSize.y, *this);
}

} // namespace Zarodor::Popup
