#pragma once
#include "client/scenes/events/ranking/EventRankingCarouselGenerator.h"
#include "client/ui/controls/PrerenderredCarousel.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"

namespace Shared {
struct EventRaveSeasonMaster;
}

namespace Zav {

class LoopText;
class ProfileView;
class Tab;

/// A row of a ranking. Besides the player it shows a rank or a text, and points or a text.
class EventRankingListCell : public Zarodor::List::ListItemViewBase<EventRankingData> {
  public:
    void UpdateData(const EventRankingData& data) override;

    FIELDS(_rank, _overwriteRankText, _topRankImage, _topRankSprites, _profileView, _isMyselfObject, _pointTypeIcon,
           _pointTypeName, _eventPoints)

  private:
    void RenderRankInfo();
    void RenderPlayerInfo();
    void RenderEventPtInfo();

    Ptr<Label> _rank, _overwriteRankText;
    Ptr<Image> _topRankImage;
    std::vector<std::shared_ptr<Sprite>> _topRankSprites; ///< for the ranks from 1
    Ptr<ProfileView> _profileView;
    Ptr<GameObject> _isMyselfObject;
    Ptr<RawImage> _pointTypeIcon;
    Ptr<Label> _pointTypeName, _eventPoints;

    Zarodor::AutoCancellationTokenSource _canceller{*this};
    EventRankingData _data;
};

class EventRankingListManager : public Zarodor::List::VerticalGridListManager<EventRankingListCell, EventRankingData> {
  public:
    /// Shows the player's own row in the middle, if there is one.
    void ScrollToMySelf();
};

/// A page of the ranking screen: a ranking with its tabs.
class EventRankingInfoCarouselCellView : public PrerenderedCarouselCellView<EventRankingInfoCarouselCellData> {
  public:
    /// The page's place in the carousel, by which its tab is remembered.
    void Initialize(int rankingIndex);

    FIELDS(_rankingName, _rankingNameFrame, _rankingNameImage, _rankingTab, _listManager, _emptyMessage, _dateText)

  protected:
    void Render() override;

  private:
    void PlayName(CancellationToken token);
    Task<> RenderRaveSeasonNameAsync(std::shared_ptr<const EventRaveSeasonMaster> raveSeasonMaster,
                                     CancellationToken token);
    void ShowTerm();
    int& SelectedTab();

    Ptr<LoopText> _rankingName;
    Ptr<GameObject> _rankingNameFrame;
    Ptr<RawImage> _rankingNameImage;
    Ptr<Tab> _rankingTab;
    Ptr<EventRankingListManager> _listManager;
    Ptr<Label> _emptyMessage;
    Ptr<Label> _dateText; ///< shown with its parent

    int _rankingIndex = -1;
    bool _firstMyself = false; ///< the player's own row has not been shown yet
    Zarodor::AutoCancellationTokenSource _rankingNameLoopTextCanceller{*this};
};

class EventRankingInfoCarouselCell
    : public PrerenderedCarouselCell<EventRankingInfoCarouselCellView, EventRankingInfoCarouselCellData> {
  public:
    void UpdateContent(const Ptr<EventRankingInfoCarouselCellView>& itemData) override;
};

class EventRankingInfoCarousel
    : public PrerenderredCarousel<EventRankingInfoCarouselCellView, EventRankingInfoCarouselCellData> {};

} // namespace Zav
