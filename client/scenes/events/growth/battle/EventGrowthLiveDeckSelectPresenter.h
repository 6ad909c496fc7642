#pragma once
#include "client/live/prelive/deckselect/DeckSelectSceneBase.h"
#include "client/ui/cards/CardIcon.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class ChartInfoView;
class DeckPowerGauge;
struct LiveStartGrowthInfo;
class Swapper;

/// The screen before a battle: the song, and the run's members, whose order the player can change.
class EventGrowthLiveDeckSelectPresenter : public DeckSelectSceneBase {
  public:
    using DeckSelectSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo, EventMaster::Row eventMaster);

    MORE_FIELDS(DeckSelectSceneBase, many(4, _cardIcons), _chartInfoView, _gaugeView, _clubDetailButton,
                many(3, _paramTexts), _totalParamText, _swapper)

  protected:
    bool CanStart() const override;
    Task<> StartAsync() override;

  private:
    void SetGaugeScales();
    void ShowMembers();
    void TapMember(int index);
    Task<> SwapAsync(int first, int second);
    Task<> ShowClubItemsAsync();

    std::vector<Ptr<CardIcon>> _cardIcons; ///< by member
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<DeckPowerGauge> _gaugeView;
    Ptr<Button> _clubDetailButton;
    std::vector<Ptr<Label>> _paramTexts;
    Ptr<Label> _totalParamText;
    Ptr<Swapper> _swapper;

    std::shared_ptr<LiveStartGrowthInfo> _growthInfo;
    EventMaster::Row _eventMaster;
};

} // namespace Zav
