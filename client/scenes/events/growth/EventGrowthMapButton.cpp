#include "client/scenes/events/growth/EventGrowthMapButton.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/EventTermFilter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "client/scenes/events/growth/EventGrowthContinuePopup.h"
#include "client/scenes/events/growth/deck/EventGrowthMemberDeckEditPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "client/ui/events/growth/CardParameterOverwriterPopups.h"
#include "shared/services/IEventGrowthService.h"

COMPONENT(Zav::EventGrowthMemberIcon)
COMPONENT(Zav::EventGrowthMapButton)

namespace Zav {

Task<> EventGrowthMemberIcon::SetDataAsync(std::shared_ptr<Card> card) {
    const CancellationToken isReplaced = _canceller.Token();
    _emptyIcon->gameObject().SetActive(card == nullptr);
    _cardIcon->gameObject().SetActive(card != nullptr);
    _cardIcon->SetColorTexture(nullptr);
    if (!card)
        co_return;
    auto picture = co_await LoadIconImageAsync(*card);
    if (!isReplaced.IsCanceled())
        _cardIcon->SetColorTexture(std::move(picture));
}

void EventGrowthMapButton::Initialize(std::shared_ptr<EventGrowthData> data, EventMaster::Row master) {
    _data = std::move(data);
    _master = std::move(master);
    const auto& members = _data->MemberIds;
    for (size_t i = 0; i < std::min(members.size(), _memberIcons.size()); ++i)
        _memberIcons[i]
            ->SetDataAsync(members[i] == 0 ? nullptr : Card::CreateMinimumCard(members[i], CardIllustType::LimitBreak))
            .Forget();
    SetActiveFromParent(*_memberIcons.front(), std::ranges::all_of(members, [](int id) { return id > 0; }));
    const DateTime now = DateTimeHelper::Now();
    gameObject().SetActive(_master->IsOpeningTerm(now));
    _mapButtonImage->SetSprite(_mapButtonSprites.at(_master->IsOpenFinalDay(now) ? 1 : 0));
    PointAggregateTermFilter(AddSE(_mapButton->OnClick()), _master).Subscribe([this] { OpenMapAsync().Forget(); });
}

Task<> EventGrowthMapButton::OpenMapAsync() {
    if (std::exchange(_isBusy, true))
        co_return;
    const Disposing end = Disposable([this] { _isBusy = false; });
    const auto data = _data;
    const auto master = _master;
    co_await CardParameterOverwriterSelectPopup::TryToShowCardParameterOverwriterSelectPopupAsync(
        master->Id, {data, &data->UnfixedCardOverwriteParameters});
    if (!data->IsStarted)
        co_return co_await StartNewGrowth(data, master);
    switch (co_await ShowPopupAsync<EventGrowthContinuePopup>(master)) {
    case EventGrowthContinuePopup::ReturnCode::Cancel:
        break;
    case EventGrowthContinuePopup::ReturnCode::Continue:
        co_await EventGrowthMapPresenter::LoadAsync(master);
        break;
    case EventGrowthContinuePopup::ReturnCode::Reset:
        co_await OrLeaveEventAsync(ApiClient::Create<IEventGrowthService>().ResetGameStateAsync(master->Id));
        data->IsStarted = false;
        co_await StartNewGrowth(data, master);
        break;
    }
}

Task<> EventGrowthMapButton::StartNewGrowth(std::shared_ptr<EventGrowthData> data, EventMaster::Row master) {
    auto saved = EventGrowthSaveData::Load();
    saved.ClearRandomEnemyImageIds();
    saved.Save();
    const auto context = std::make_shared<EventGrowthDeckEditSceneContext>(std::move(master), *data);
    return EventGrowthDeckEditSceneBase::LoadAsync<EventGrowthMemberDeckEditPresenter>(context);
}

} // namespace Zav
