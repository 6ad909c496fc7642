#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/player/Card.h"

namespace Zav {

/// One parameter in the result of a training: it slides in, then its new value is revealed.
class CardUpgradeParameterDetailView : public Component {
  public:
    void SetData(int before, int after);
    /// Cancellation jumps to the end.
    Task<> PlayParameterAnimation(CancellationToken token = {});

    FIELDS(_beforeParameterText, _afterParameterText, _backImage, _arrowImage, _flashLightImage)

  private:
    Ptr<Label> _beforeParameterText, _afterParameterText;
    Ptr<Image> _backImage, _arrowImage, _flashLightImage;
};

class CardUpgradeParameterDetailViewGroup : public Component {
  public:
    void SetCard(const Card& beforeCard, const Card& afterCard);
    /// Starts one view after another. The last one may still be moving when the task completes.
    Task<> SlideInParameters(CancellationToken token = {});

    FIELDS(many(3, _parameterViews))

  private:
    std::vector<Ptr<CardUpgradeParameterDetailView>> _parameterViews;
};

} // namespace Zav
