#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class ChartInfoView;
struct LiveResultData;

/// What all screens after a live share: which song it was, and the ways on.
class LiveResultCommonModule : public FadeModuleBase {
  public:
    void Awake() override;
    void OnDestroy() override;

    /// For each screen. The buttons go until it shows them.
    void SetData(const LiveResultData& data);
    /// After the last screen: on to where the player came from, or home.
    void ShowBackButtons(const LiveResultData& data);

    FIELDS(_info, _nextButtonGroup, _nextButton, _defaultHomeButton, _homeNewBadge)

  private:
    Ptr<ChartInfoView> _info;
    Ptr<CanvasGroup> _nextButtonGroup;
    Ptr<Button> _nextButton, _defaultHomeButton;
    Ptr<GameObject> _homeNewBadge;
};

} // namespace Zav
