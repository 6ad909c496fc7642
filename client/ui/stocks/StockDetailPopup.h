#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockIcon.h"

namespace Shared {
struct CardMaster;
struct ClothMaster;
struct MapBirthdayFlowerMaster;
} // namespace Shared

namespace Zav {

/// The description of a stock. An expiry date in the text is replaced by the current one.
std::string GetSummaryWithExpiry(const StockMaster& master);
/// The link to the screen where a beginner mission is done. The mission must have a command.
std::string GetBeginnerMissionLink(const MissionDetailMaster& mission);

/// The details of an item, with suitable shortcuts. Each `ShowAsync` completes when the popup is open;
/// `beginnerMission` is the mission for which the item was shown, if any.
class StockDetailPopup : public ZavPopupContentBase {
  public:
    using Mission = RowOf<MissionDetailMaster>;

    /// Fires before all popups are destroyed to open the screen of a card, so that they can save their state.
    static const Stream<Unit>& OnBeforeCardDetail();

    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(StockMaster::Row master, Mission beginnerMission = nullptr);
    Task<> ShowAsync(RowOf<GachaRouletteMaster> master, int totalSteps, Mission beginnerMission = nullptr);
    Task<> ShowAsync(RowOf<MapBirthdayFlowerMaster> master, Mission beginnerMission = nullptr);
    Task<> ShowCardStackAsync(RowOf<CardMaster> master, Mission beginnerMission = nullptr);
    Task<> ShowClothAsync(RowOf<ClothMaster> master, Mission beginnerMission = nullptr);
    Task<> ShowSDCardAsync(RowOf<CardMaster> master, Mission beginnerMission = nullptr);

    /// Adds the button for the mission, if it is the player's next one.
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
    Ptr<Label> _currentNum, _currentNumLabel; ///< their parent is the row with the player's amount
};

} // namespace Zav
