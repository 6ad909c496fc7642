#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/AutoScrollCarousel.h"
#include "client/ui/controls/NumberBadge.h"
#include "client/ui/fliers/FlierButton.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/EventResponse.h"

namespace Zav {

/// The buttons for fliers, presents, missions and the shop, with their badges.
class HomeNotifyIconsView : public Component {
  public:
    // Click events with their sounds:
    Stream<> OnPushPresentIconButton() const { return AddSE(Stream<>(_presentIconButton->OnClick())); }
    Stream<> OnPushExchangeShopButton() const { return AddSE(Stream<>(_exchangeShopButton->OnClick())); }
    Stream<> OnPushMissionButton() const { return AddSE(Stream<>(_missionButton->OnClick())); }
    /// Fires when the fliers were closed, because the player may have received a present.
    Stream<> OnUpdatePresent() const { return _flierButton->OnUpdatePresent(); }

    void SetBadge();
    /// Points at the mission button if the tutorial requires it next.
    void ShowTutorialNavigator();

    FIELDS(_flierButton, _presentIconButton, _presentIconBadge, _exchangeShopButton, _exchangeShopNewBadge,
           _missionButton, _missionBadge)

  private:
    Ptr<FlierButton> _flierButton;
    Ptr<Button> _presentIconButton, _exchangeShopButton, _missionButton;
    Ptr<NumberBadge> _presentIconBadge, _missionBadge;
    Ptr<GameObject> _exchangeShopNewBadge;
};

struct HomeEventItem {
    int Id = 0; ///< the id of an event, a gacha or a birthday page
    InformationCategory Category{};
    Color BadgeColor;

    /// The text below the banner: when the item starts or ends, or its state.
    std::string GetStatusText(DateTime now) const;
    /// Empty if there is no image.
    std::string GetLogoPath(DateTime now) const;
};

class HomeEventCell : public CarouselCell<HomeEventItem> {
  public:
    void UpdateContent(const HomeEventItem& item) override;

    MORE_FIELDS(CarouselCell<HomeEventItem>, _logo, _text, _homeBadge, _badgeText)

  private:
    Ptr<RawImage> _logo;
    Ptr<Label> _text, _badgeText;
    Ptr<Image> _homeBadge;
    std::optional<std::string> _logoPath;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// The banners of current events.
class HomeEventView : public AutoScrollCarousel<HomeEventItem> {
  public:
    void Render(std::vector<EventNoticeData> data);

    void Awake() override;

    MORE_FIELDS(AutoScrollCarousel<HomeEventItem>, _badgeColors)

  private:
    OrderedMap<InformationCategory, Color> _badgeColors;
    std::vector<EventNoticeData> _notices;
};

} // namespace Zav
