#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MasterBase.h"

namespace Shared {
struct EventMaster;
}

namespace Zav {

class EventRaveButtons;
class CharacterModule;
class FooterMenuModule;

/// The speech bubble on the tours' button. It shows in turn the categories that have something to clear.
class QuestCategoryBadgesView : public Component {
  public:
    /// Hides the bubble when none of the categories has a text.
    void Initialize(std::vector<int> questCategoryTypes);
    Task<> PlayAutoSwitch(std::vector<int> questCategoryTypes);
    Task<> FadeEffect(bool fadeIn, CancellationToken token = {});
    void SetText(size_t index, const std::vector<int>& questCategoryTypes);

    FIELDS(_badgeText, own(_badgeCanvasGroup), _fadeDuration, _switchInterval, _popDelay)

  private:
    Ptr<Label> _badgeText;
    Ptr<CanvasGroup> _badgeCanvasGroup;
    float _fadeDuration = 0.5f, _switchInterval = 3, _popDelay = 1; ///< seconds
    Zarodor::AutoCancellationTokenSource _autoSwitchCanceller{*this};
};

/// The screen for choosing a live mode.
class LiveModeSelectPresenter : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    Task<> InitializeAsync() override;
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(StandardSceneBase, _freeLiveButton, _multiLiveButton, _medleyButton, _sugorokuButton, _towerButton,
                _djTimeButton, _danniButton, _eventTopButton, _questButton, _towerNewBadge, _questNewBadge,
                _eventNewBadge, _questCategoryBadgesView, _eventLogo, _eventOpeningPeriodText, _eventAggregationText,
                _eventResultText, _eventNoticeText, _eventNoticeObject, _eventExpUpBalloon, _eventClose,
                _eventRaveButtons, _animationTargets)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    void BindButtons(const RowOf<EventMaster>& event);
    Task<> ShowEventAsync(RowOf<EventMaster> event);

    Ptr<CharacterModule> _characterModule;
    Ptr<FooterMenuModule> _footerMenuModule;

    Ptr<Button> _freeLiveButton, _multiLiveButton, _medleyButton, _sugorokuButton, _towerButton, _djTimeButton;
    Ptr<Button> _danniButton; ///< grade mode
    Ptr<Button> _eventTopButton, _questButton;
    Ptr<GameObject> _towerNewBadge, _questNewBadge, _eventNewBadge;
    Ptr<QuestCategoryBadgesView> _questCategoryBadgesView;
    Ptr<RawImage> _eventLogo;
    Ptr<Label> _eventOpeningPeriodText, _eventAggregationText, _eventResultText, _eventNoticeText;
    Ptr<GameObject> _eventNoticeObject, _eventExpUpBalloon;
    Ptr<EventRaveButtons> _eventRaveButtons;        ///< only shown in a rave
    Ptr<GameObject> _eventClose;                    ///< shown in place of the event's panel when there is no event
    std::vector<Ptr<GameObject>> _animationTargets; ///< appear in turn; the last is the event's panel
};

} // namespace Zav
