/*
 * Fills the badges and the banner carousel of the home screen. `HomeEventView::Render` turns the
 * notices into items, and a cell works out its status text and picture path from the item's
 * category and id at the moment it is filled. The notices stay in the same order as the items, so
 * the index of a tapped cell finds the link to execute. Pictures load in the background under a
 * cancellation token of their cell.
 */
#include "client/scenes/home/HomeViews.h"

#include "client/app/links/CustomHrefCommand.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/GameText.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/data/saves/NewEntrySaveData.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/GachaMaster.h"

COMPONENT(Zav::HomeNotifyIconsView)
COMPONENT(Zav::HomeEventCell)
COMPONENT(Zav::HomeEventView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Keeps the shape of the picture: event logos are less wide than banners.
Task<> ShowLogoAsync(Ptr<RawImage> logo, std::string path, CancellationToken token) {
    // An empty path becomes a finished task with a null texture, so the same bind below also
    // handles an item without a picture and the cache is not asked for an empty path.
    Task<std::shared_ptr<Texture>> texture =
        path.empty() ? Done(std::shared_ptr<Texture>()) : TextureCache::Instance().GetOrLoadAsync(path);
    // The aspect is fitted only after this wait, against the size of the parent's rect.
    co_await BindAsync(std::move(texture), *logo, std::move(token));
    if (logo) // the player may have left home
        FixAspect(*logo, logo->transform().Parent()->gameObject().rect().Size());
}

GameText WithDate(Text text, DateTime date) { return Format(text, DateTimeHelper::ToStringJP(date, "MM/dd HH:mm")); }

// The checks follow the order of the dates, and a state begins exactly at its date. With a start
// on May 1, close on May 8, results on May 10 and end on May 12, May 9 gives `UnderTallying`, May
// 11 `ResultAnnouncement`, and the first moment of May 12 `EventEndedShort`.
GameText GetStatus(const EventMaster& event, DateTime now) {
    if (now < event.StartDate)
        return WithDate(Text::EventBannerStart, event.StartDate);
    if (now < event.ReceptionCloseDate)
        return WithDate(Text::EventEndDateInfoShort, event.ReceptionCloseDate);
    if (now < event.ResultAnnouncementDate)
        return Text::UnderTallying;
    return now < event.EndDate ? Text::ResultAnnouncement : Text::EventEndedShort;
}

GameText GetStatus(const GachaMaster& gacha, DateTime now) {
    if (now < gacha.StartDate)
        return WithDate(Text::EventBannerStart, gacha.StartDate);
    // On 1 March 2024 an end on 1 June 2025 is hidden, while an end exactly one year ahead is
    // still shown.
    if (now.AddYears(1) < gacha.EndDate) // the date is shown without its year, so a distant one would be misleading
        return "";
    return now < gacha.EndDate ? WithDate(Text::EventEndDateInfoShort, gacha.EndDate) : Text::GachaEnd;
}

// Outside its term a page has no text at all, whereas events and gachas report that they have
// ended.
GameText GetStatus(const BirthdayPageMaster& page, DateTime now) {
    if (!IsValidTerm(page, now))
        return "";
    return page.IsValidNVTrialTerm(now) ? Text::BirthdayToday : WithDate(Text::EventEndDateInfoShort, page.EndDate);
}

// The type of the row selects the `GetStatus` overload. An id without a row is no error and reads
// as coming soon.
template <class Master> GameText GetStatusOfRow(int id, DateTime now) {
    const auto row = Master::GetOrDefault(id);
    return row ? GetStatus(*row, now) : Text::EventComingSoon;
}

} // namespace

void HomeNotifyIconsView::SetBadge() {
    _flierButton->SetNewBadge();
    _presentIconBadge->SetUp(NotificationType::Present);
    // This badge carries no number; it is only switched on or off, from the saved list read anew
    // at each call.
    _exchangeShopNewBadge->SetActive(ExchangeShopListSaveData::Load().AnyUnchecked());
    _missionBadge->SetUp(NotificationType::Mission);
}

void HomeNotifyIconsView::ShowTutorialNavigator() {
    // Both conditions must hold: the card upgrade is the last finished phase, and the beginners'
    // missions of the tutorial have no progress yet.
    if (Player::Data()->TutorialPhase == TutorialPhase::FinishCardUpgrade &&
        *BeginnersMissionPresenter::TutorialProgress == TutorialBeginnersMissionProgress::None)
        TutorialNavigator::Show(_missionButton, "", 10, true, "");
}

std::string HomeEventItem::GetStatusText(DateTime now) const {
    switch (Category) {
    case InformationCategory::Event:
        return GetStatusOfRow<EventMaster>(Id, now);
    case InformationCategory::Gacha:
        return GetStatusOfRow<GachaMaster>(Id, now);
    case InformationCategory::Birthday:
        return GetStatusOfRow<BirthdayPageMaster>(Id, now);
    default:
        return {};
    }
}

// Only the event needs its row, since its logo depends on the time. The other two paths are built
// from the id alone, without checking here that a row exists.
std::string HomeEventItem::GetLogoPath(DateTime now) const {
    switch (Category) {
    case InformationCategory::Event:
        if (const auto event = EventMaster::GetOrDefault(Id))
            return event->GetTitleLogoPath(now);
        return {};
    case InformationCategory::Gacha:
        return GachaMaster::GachaBannerUrl(Id);
    case InformationCategory::Birthday:
        return BirthdayPageMaster::GetLogoTexturePath(Id);
    default:
        return {};
    }
}

void HomeEventCell::UpdateContent(const HomeEventItem& item) {
    const DateTime now = DateTimeHelper::Now();
    _text->SetText(item.GetStatusText(now));
    _homeBadge->SetColor(item.BadgeColor);
    _badgeText->SetText(Zarodor::Helpers::EnumHelper::GetName(item.Category));
    const std::string path = item.GetLogoPath(now);
    // `std::exchange` stores the new path and returns the old one, so a load starts only on a
    // change. `_logoPath` begins without a value, which differs from any string, so the first fill
    // binds even an empty path. Taking a new token ends the previous load, which could otherwise
    // finish late and replace the newer picture.
    if (std::exchange(_logoPath, path) != path) // cells are filled again whenever the carousel moves
        ShowLogoAsync(_logo, path, _canceller.Token()).Forget();
}

void HomeEventView::Awake() {
    Carousel::Awake();
    OnClickedSelectedCell().Subscribe([this](int index) {
        // The cast turns a negative index into a huge number, so this one comparison rejects both
        // ends of the range.
        if (size_t(index) < _notices.size())
            CustomHrefCommand::Execute(_notices[size_t(index)].CustomHref);
    });
}

void HomeEventView::Render(std::vector<EventNoticeData> data) {
    _notices = std::move(data);
    std::vector<HomeEventItem> items;
    // A category without a configured colour gets a transparent badge.
    for (const auto& notice : _notices)
        items.push_back({notice.EventId, notice.Category,
                         Zarodor::Extensions::GetOrDefault(_badgeColors, notice.Category, Color::Clear)});
    // Emptiness is tested before the items are moved away in the next step.
    gameObject().SetActive(!items.empty());
    SetData(std::move(items));
}

} // namespace Zav
