#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

class GachaAnimationPreviewBase;
class PreviewAnniversaryGachaAnimation;
class PreviewNavigationGachaAnimation;

/// Shows how a card is introduced, for development: `./play PreviewGachaAnimation`. The template selects the card.
class PreviewGachaAnimation : public FadeModuleBase {
  public:
    NESTED_ENUM(AnimationType, Anniversary, Navigation)

    Task<> InitializeAsync() override;
    /// Selects another preview than the template, and another card unless `cardId` is 0.
    Task<> InitializeAsync(AnimationType previewAnimation, int cardId = 0);
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(FadeModuleBase, _anniversaryAnimation, _navigationAnimation, _previewAnimation)

  private:
    GachaAnimationPreviewBase& Current() const;

    Ptr<PreviewAnniversaryGachaAnimation> _anniversaryAnimation;
    Ptr<PreviewNavigationGachaAnimation> _navigationAnimation;
    AnimationType _previewAnimation = AnimationType::Anniversary;
};

class PreviewGachaAnimationDebugStarter : public ZavDebugStarter<PreviewGachaAnimation> {};

} // namespace Zav
