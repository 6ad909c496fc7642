#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockIcon.h"

namespace Shared {
struct CardMaster;
struct ClothMaster;
struct MapBirthdayFlowerMaster;
} // namespace Shared

namespace Zav {

/// The description of a stock, with its expiry date in place of any written one.
std::string GetSummaryWithExpiry(const StockMaster& master);
/// The link that leads to where a beginner mission is done. The mission must have a command.
std::string GetBeginnerMissionLink(const MissionDetailMaster& mission);

/// Explains an item and offers the shortcuts that fit it. Each show operation ends when the popup is open;
/// `beginnerMission` is the mission that the item was shown for, if any.
class StockDetailPopup : public ZavPopupContentBase {
  public:
    using Mission = RowOf<MissionDetailMaster>;

    /// Fires before all popups are destroyed for the screen of a card, so that they can remember their state.
    static const Stream<Unit>& OnBeforeCardDetail();

    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(StockMaster::Row master, Mission beginnerMission = nullptr);
    Task<> ShowAsync(RowOf<GachaRouletteMaster> master, int totalSteps, Mission beginnerMission = nullptr);
    Task<> ShowAsync(RowOf<MapBirthdayFlowerMaster> master, Mission beginnerMission = nullptr);
    Task<> ShowCardStackAsync(RowOf<CardMaster> master, Mission beginnerMission = nullptr);
    Task<> ShowClothAsync(RowOf<ClothMaster> master, Mission beginnerMission = nullptr);
    Task<> ShowSDCardAsync(RowOf<CardMaster> master, Mission beginnerMission = nullptr);

    /// Adds the button that leads to the mission, if it is the player's next one.
    Task<> CheckAndAddBeginnerMissionButtonAsync(Mission beginnerMission);

    MORE_FIELDS(ZavPopupContentBase, _icon, _summary, _currentNum, _currentNumLabel)

  private:
    struct Shortcut {
        std::string text;
        std::function<void()> action;
    };

    void Describe(std::string title, std::string summary);
    void ShowHeld(std::string amount);
    Task<> OpenAsync(Mission beginnerMission, std::optional<Shortcut> shortcut = {});
    Task<Ptr<Button>> AddShortcutAsync(Shortcut shortcut);

    Ptr<StockIcon> _icon;
    Ptr<Label> _summary;
    Ptr<Label> _currentNum, _currentNumLabel; ///< their parent is the row of the held amount
};

} // namespace Zav
