#pragma once
#include "client/live/prelive/PreLiveModule.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class ChartInfoView;
class DeckPowerGauge;
class Swapper;

/// The screen before a battle: the song, and the run's members, whose order the player can change.
class EventGrowthLiveDeckSelectPresenter : public StandardSceneBase {
  public:
    MODULES(StandardSceneBase, ForceUnload(_preLiveModule))

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo, EventMaster::Row eventMaster);
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(StandardSceneBase, many(4, _cardIcons), _chartInfoView, _gaugeView, _clubDetailButton,
                many(3, _paramTexts), _totalParamText, _swapper)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    void SetGaugeScales();
    void ShowMembers();
    void TapMember(int index);
    Task<> SwapAsync(int first, int second);
    Task<> ShowClubItemsAsync();
    Task<> RecoverVoltageAsync();
    void UpdateStartButton();
    Task<> StartAsync();

    Ptr<PreLiveModule> _preLiveModule;
    std::vector<Ptr<CardIcon>> _cardIcons; ///< by member
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<DeckPowerGauge> _gaugeView;
    Ptr<Button> _clubDetailButton;
    std::vector<Ptr<Label>> _paramTexts;
    Ptr<Label> _totalParamText;
    Ptr<Swapper> _swapper;

    std::shared_ptr<LiveStartInfo> _startInfo;
    std::shared_ptr<LiveStartGrowthInfo> _growthInfo;
    EventMaster::Row _eventMaster;
    bool _isStarting = false;
};

} // namespace Zav
