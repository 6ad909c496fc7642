/*
 * Draws the pages and rows of the ranking screen. A page shows its name or a season logo, its term
 * and its tabs; selecting a tab passes that tab's rows to the list manager, whose cells draw one
 * row each. The selected tabs live in the vector that all pages share, at the page's index in the
 * carousel, so the index must be set before a page renders. Logos and icons arrive later than the
 * rest.
 */
#include "client/scenes/events/ranking/EventRankingViews.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/RankIcon.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/profile/ProfileView.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/EventRaveMasters.h"

COMPONENT(Zav::EventRankingListCell)
COMPONENT(Zav::EventRankingListManager)
COMPONENT(Zav::EventRankingInfoCarouselCellView)
COMPONENT(Zav::EventRankingInfoCarouselCell)
COMPONENT(Zav::EventRankingInfoCarousel)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// A row may have no profile, and then it never counts as the player's own.
bool IsMyself(const EventRankingData& data) {
    return data.UserProfile && data.UserProfile->Id == Player::Data()->Profile->Id;
}

// Tabs are known only by their label, so this compares the same texts that the generator used as
// keys. Any other tab gets the general message.
DefinedGameTextType EmptyMessageOf(const std::string& tab) {
    return tab == ToText(Text::RaidHpBonus) ? Text::NoRaidHpBonusYet
           : tab == ToText(Text::MySelf)    ? Text::NotJoinRanking
                                            : Text::NoRankingData;
}

} // namespace

// ---- a row

void EventRankingListCell::UpdateData(const EventRankingData& data) {
    _data = data;
    RenderRankInfo();
    RenderPlayerInfo();
    RenderEventPtInfo();
}

// Shows exactly one of three things: the replacement text, a picture or the number. With three
// sprites, rank 3 takes the sprite at index 2, while rank 4 is written as a number.
void EventRankingListCell::RenderRankInfo() {
    const int rank = _data.Rank;
    const bool hasText = !_data.OverwriteRankText.empty();
    const bool isTop = !hasText && rank >= 1 && rank <= int(_topRankSprites.size());
    _overwriteRankText->gameObject().SetActive(hasText);
    _overwriteRankText->SetText(_data.OverwriteRankText);
    _topRankImage->gameObject().SetActive(isTop);
    if (isTop)
        _topRankImage->SetSprite(_topRankSprites[size_t(rank - 1)]);
    _rank->gameObject().SetActive(!hasText && !isTop);
    _rank->SetText(
        Format("<size={0}>{1}</size><size=30>{2}</size>", RankFontSize::GetRankFontSize(rank), rank, GetOrdinal(rank)));
}

void EventRankingListCell::RenderPlayerInfo() {
    _isMyselfObject->SetActive(IsMyself(_data));
    // Switched both ways, since a cell that showed a player before can be given a row without one.
    _profileView->gameObject().SetActive(_data.UserProfile != nullptr);
    if (_data.UserProfile)
        _profileView->SetData(*_data.UserProfile);
}

void EventRankingListCell::RenderEventPtInfo() {
    _eventPoints->SetText(_data.OverwritePointText.empty() ? std::to_string(_data.Point) : _data.OverwritePointText);
    _pointTypeName->SetText(_data.PointTypeName);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(_data.PointTypeIconPath), *_pointTypeIcon, _canceller.Token())
        .Forget();
}

void EventRankingListManager::ScrollToMySelf() {
    // The index is negative when the player isn't in the list, and the list then stays where it
    // is.
    const int own = Zarodor::Extensions::FirstIndexOf(*DataList(), IsMyself);
    if (own >= 0)
        ScrollTo(own, {.Mode = Zarodor::List::ScrollSnapMode::Center});
}

// ---- a page

void EventRankingInfoCarouselCell::UpdateContent(const Ptr<EventRankingInfoCarouselCellView>& itemData) {
    // The index goes in before the base class updates the page, because Render finds the selected
    // tab by it.
    itemData->Initialize(Index());
    PrerenderedCarouselCell::UpdateContent(itemData);
}

void EventRankingInfoCarouselCellView::Initialize(int rankingIndex) {
    // The index is -1 only until the first call, so the list manager is initialized once, however
    // often the page gets a new place.
    if (_rankingIndex < 0)
        _listManager->Initialize();
    _rankingIndex = rankingIndex;
}

void EventRankingInfoCarouselCellView::Render() {
    const CancellationToken token = _rankingNameLoopTextCanceller.Token();
    // Hides a logo left from earlier data until the right one has loaded.
    _rankingNameImage->gameObject().SetActive(false);
    const auto season =
        EventRaveSeasonMaster::FirstOrDefault([this](auto& row) { return row->SeasonId == _data.RaveSeasonId; });
    if (season)
        RenderRaveSeasonNameAsync(season, token).Forget();
    else
        PlayName(token);
    ShowTerm();

    std::vector<std::string> labels;
    for (const auto& list : _data.RankingDataLists)
        labels.push_back(list.first);
    const Toggles toggles = _rankingTab->Create(SelectedTab(), labels);
    const auto showTab = ScrollToggleExtensions::Bind(toggles, *_listManager);
    // Reset on each render, so new data scrolls to the player's row again.
    _firstMyself = true;
    OnSelectChanged(toggles).Subscribe([this, showTab](int tab) {
        // The labels were collected in the map's order, so a tab's number is also the position of
        // its list.
        const auto& [label, rows] = *(_data.RankingDataLists.begin() + tab);
        _emptyMessage->SetText(ToText(EmptyMessageOf(label)));
        showTab(rows, tab);
        // The rows must already be in the list before it can scroll to one of them. Coming back to
        // tab 0 later doesn't scroll to the player's row again.
        if (tab == 0 && std::exchange(_firstMyself, false))
            _listManager->ScrollToMySelf();
        SelectedTab() = tab;
    });
}

// Grows the shared vector on demand: for page 3 and an empty vector it makes four entries of 0, so
// the page starts on its first tab. The reference holds only until the vector grows again, so
// don't store it.
int& EventRankingInfoCarouselCellView::SelectedTab() {
    std::vector<int>& tabs = *_data.TabIndices;
    if (int(tabs.size()) <= _rankingIndex)
        tabs.resize(size_t(_rankingIndex) + 1);
    return tabs[size_t(_rankingIndex)];
}

void EventRankingInfoCarouselCellView::PlayName(CancellationToken token) {
    _rankingNameFrame->SetActive(true);
    PlayMarquee(*_rankingName, _data.RankingName, std::move(token));
}

Task<> EventRankingInfoCarouselCellView::RenderRaveSeasonNameAsync(EventRaveSeasonMaster::Row raveSeasonMaster,
                                                                   CancellationToken token) {
    // Neither name nor logo shows while the image loads. PlayName brings the frame back if there
    // is no image.
    _rankingNameFrame->SetActive(false);
    const auto logo = co_await TextureCache::Instance().GetOrLoadAsync(raveSeasonMaster->GetRankingLogoImagePath());
    // The page may have been destroyed or the load canceled during the wait, so this comes before
    // any control is touched.
    if (token.IsCanceled() || !IsAlive())
        co_return;
    if (!logo)
        co_return PlayName(token);
    _rankingNameImage->SetTexture(logo);
    _rankingNameImage->gameObject().SetActive(true);
}

// The term belongs to the aggregation. Without one the label's parent is hidden too, so that
// nothing around the empty date stays visible. The end shown is the close of reception.
void EventRankingInfoCarouselCellView::ShowTerm() {
    const auto term = EventAggregationTermMaster::GetOrDefault(_data.AggregationId);
    _dateText->transform().Parent()->gameObject().SetActive(term != nullptr);
    if (term)
        _dateText->SetText(Format(Text::DateTimeFromXToY, Format("{0:MM/dd HH:mm}", term->StartDate),
                                  Format("{0:MM/dd HH:mm}", term->ReceptionCloseDate)));
}

} // namespace Zav
