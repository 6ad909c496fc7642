#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/player/Card.h"

namespace Zav {

/// One parameter in the result of a training: it slides in, and its new value is revealed.
class CardUpgradeParameterDetailView : public Component {
  public:
    void SetData(int before, int after);
    /// Cancelling finishes it at once.
    Task<> PlayParameterAnimation(CancellationToken token = {});

    FIELDS(_beforeParameterText, _afterParameterText, _backImage, _arrowImage, _flashLightImage)

  private:
    Ptr<Label> _beforeParameterText, _afterParameterText;
    Ptr<Image> _backImage, _arrowImage, _flashLightImage;
};

class CardUpgradeParameterDetailViewGroup : public Component {
  public:
    void SetCard(const Card& beforeCard, const Card& afterCard);
    /// Starts one view after the other. The last one may still be moving when this ends.
    Task<> SlideInParameters(CancellationToken token = {});

    FIELDS(many(3, _parameterViews))

  private:
    std::vector<Ptr<CardUpgradeParameterDetailView>> _parameterViews;
};

} // namespace Zav
