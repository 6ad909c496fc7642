/*
 * A screen for trying out parts of the client by hand: popups, Live2D cards, the story selector,
 * and the ranking and rewards screens of the current event. InitializeAsync sets up the cards and
 * binds the buttons before it waits for the server, so neither depends on the answer. The event is
 * not kept by the presenter: the event view gets one at the start, and the ranking and rewards
 * buttons look it up again on each press.
 */
#include "client/scenes/events/sandbox/SandboxPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/ranking/EventRankingPresenter.h"
#include "client/scenes/events/rewards/EventRewardsPresenter.h"
#include "client/ui/cards/Live2DCardIcon.h"
#include "client/ui/characters/EpisodeCharacterPopup.h"
#include "client/ui/controls/EventStorySelector.h"
#include "client/ui/sortfilter/CharacterFilterModel.h"
#include "client/ui/sortfilter/CharacterFilterPopup.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IEventService.h"

namespace Zav {
namespace {

EventMaster::Row FindEvent() { return EventMaster::GetCurrentOrDefault(DateTimeHelper::Now()); }

Task<> OpenRewardsAsync(EventMaster::Row event) {
    if (event->Type != EventType::Rave)
        return OpenScreenAsync<EventRewardsPresenter>(event);
    // A rave needs InitializeForRaveAsync, so its scene is loaded with an explicit callback.
    // `event` is captured by value because the callback may run after this function has returned.
    return SceneManager::LoadSceneAsync<EventRewardsPresenter>(
        [event](EventRewardsPresenter& screen) { return screen.InitializeForRaveAsync(event); });
}

} // namespace

// ---- the event

void SandboxEventView::Initialize(EventMaster::Row eventMaster, int point) {
    _eventStorySelector->Initialize(std::move(eventMaster), point);
}

const Event<>& SandboxEventView::OnClickShowPopupButton() const { return AddSE(_showPopupButton->OnClick()); }
const Event<>& SandboxEventView::OnClickShowFilterPopupButton() const {
    return AddSE(_showFilterPopupButton->OnClickSortTypeButton());
}
const Event<>& SandboxEventView::OnClickLoadRankingButton() const { return AddSE(_showRankingButton->OnClick()); }
const Event<>& SandboxEventView::OnClickLoadRewardButton() const { return AddSE(_showRewardButton->OnClick()); }

// ---- the cards

void SandboxCardView::Initialize() {
    // Icons without an id, and ids without an icon, are left out.
    for (size_t i = 0; i < std::min(_icons.size(), debugIds.size()); ++i) {
        // The player's own card is preferred; a perfect one stands in where it is not owned.
        auto card = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), debugIds[i]);
        if (!card)
            card = Card::CreatePerfectCard(debugIds[i], CardIllustType::MaxLimitBreak);
        const auto showModel = [icon = _icons[i], card] {
            const int clothId = card->Master()->GetClothCardId(Player::Data()->CharacterClothes);
            icon->SetLive2DAsync(card, clothId, UserDisplayLive2D::CafeBackgroundId).Forget();
        };
        // `isModel` starts as true because showModel runs below, so the first click goes to the
        // plain card and the next back to the model. It is a shared pointer since a lambda's
        // copied captures are const by default, and so that copies of the handler share the state.
        _icons[i]->OnClick().Subscribe([icon = _icons[i], card, showModel, isModel = std::make_shared<bool>(true)] {
            if (*isModel)
                icon->SetDataAsync(card).Forget();
            else
                showModel();
            *isModel = !*isModel;
        });
        showModel();
    }
}

// ---- the screen

Task<> SandboxPresenter::InitializeAsync() {
    _titleHeaderModule->UpdateData("Sandbox(Develpment)");
    _cardView->Initialize();
    BindButtons();
    if (const auto event = FindEvent()) {
        const EventInfo info = co_await ApiClient::Create<IEventService>().GetInfoAsync(event->Id);
        // Only for a rave is the audience count read, as std::get throws for another alternative;
        // other types start from 0. Without an event the view is not initialized.
        _eventView->Initialize(
            event, event->Type == EventType::Rave ? std::get<EventRaveData>(info.EventData).AudienceCount : 0);
    }
}

void SandboxPresenter::BindButtons() {
    SetShowPopup<EpisodeCharacterPopup>(_eventView->OnClickShowPopupButton(), [](EpisodeCharacterPopup& popup) {
        return popup.ShowAsync({6, 7, 1, 2, 3, 4, 8, 5, 5, 1, 1});
    });
    // The model is created once, when the button is bound, so each opening of the popup gets the
    // same one.
    SetShowPopup<CharacterFilterPopup>(_eventView->OnClickShowFilterPopupButton(),
                                       [model = std::make_shared<CharacterFilterModel>()](CharacterFilterPopup& popup) {
                                           return popup.ShowAsync(model, false);
                                       });
    // Wraps an action so that the event is looked up at the press, not when the button is bound;
    // one that starts or ends meanwhile is noticed. Without an event, `open` is not called.
    const auto withEvent = [](auto open) {
        return [open] {
            if (const auto event = FindEvent())
                open(event);
            else
                Popup().ShowOkPopupAsync(DefinedGameTextType::NoEventAvailableNow).Forget();
        };
    };
    _eventView->OnClickLoadRankingButton().Subscribe(withEvent([](const EventMaster::Row& event) {
        event->Type == EventType::Rave ? EventRankingPresenter::LoadRave(event, 0)
                                       : EventRankingPresenter::Load(event, 0);
    }));
    _eventView->OnClickLoadRewardButton().Subscribe(
        withEvent([](const EventMaster::Row& event) { OpenRewardsAsync(event).Forget(); }));
}

class SandboxDebugStarter : public ZavDebugStarter<SandboxPresenter> {};

} // namespace Zav

COMPONENT(Zav::SandboxEventView)
COMPONENT(Zav::SandboxCardView)
COMPONENT(Zav::SandboxPresenter)
COMPONENT(Zav::SandboxDebugStarter)
