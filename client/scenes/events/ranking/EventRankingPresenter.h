#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/scenes/events/ranking/EventRankingCarouselGenerator.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "engine/ui/CanvasGroup.h"

namespace Zav {

class EventRankingInfoCarousel;

/// The rankings of an event, each on a page of its own. Of the daily ones, a single day is shown at a time.
class EventRankingPresenter : public EventSceneBase {
  public:
    using Context = EventRankingContext;
    using Pages = EventRankingCarouselGenerator::Pages;
    using Getter = std::function<Task<Pages>(const Context&)>;

    // Each starts to load the screen. It begins with the page of that aggregation; 0 for the first one.
    static void Load(EventMaster::Row currentEvent, int aggregationId);
    static void LoadRaid(RaidBossInfo bossInfo);
    static void LoadRave(EventMaster::Row currentEvent, int aggregationId);

    using EventSceneBase::InitializeAsync;
    /// The screen changes the context. `getPages` calls the server.
    Task<> InitializeAsync(EventMaster::Row currentEvent, std::shared_ptr<Context> context, Getter getPages);
    Task<> FinishOpenAsync() override;

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_rankingInfoCarousel, _objDailyInfo, _textDailyInfo, _buttonChangeDay, _canvasDailyInfo)

  private:
    static void Load(EventMaster::Row event, std::shared_ptr<Context> context, Getter getPages);
    static Task<Pages> GetCommonEventCarouselCellDataListAsync(EventMaster::Row event, Context context);
    static Task<Pages> GetRaidEventCarouselCellDataListAsync(RaidBossInfo bossInfo, Context context);
    static Task<Pages> GetRaveEventCarouselCellDataListAsync(EventMaster::Row event, Context context);

    void Show(Pages pages, int start);
    /// Updates what depends on the page: the context and the strip with the day.
    void ChangePage(int index);
    void ShowDay(int day);

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<EventRankingInfoCarousel> _rankingInfoCarousel;
    Ptr<GameObject> _objDailyInfo; ///< only shown for daily rankings
    Ptr<Label> _textDailyInfo;
    Ptr<Button> _buttonChangeDay;
    Ptr<CanvasGroup> _canvasDailyInfo;
    Tween _tweenerDailyInfo;

    std::shared_ptr<Context> _context;
    int _dailyRankingNum = 0; ///< the latest day
    Pages _dataList, _showableDataList;
    EventRankingInfoCarouselCellData _currentCellData;
};

} // namespace Zav
