/*
 * Turns over the poker cards that a live has added and, once the hand is full, settles it.
 * InitializeAsync works out the hands that the new cards complete and shows the coins without
 * them. AnimateResultAsync then turns the cards, shows the popup for a loop of lives and hands
 * over to SettleAsync, which plays the completed hands. The steps share _eventData, whose
 * CardsToFlip drops to 0 before the turning starts, so InitializeAsync has to read it first.
 */
#include "client/live/results/events/LiveResultEventPokerModule.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/saves/EventPokerSaveData.h"
#include "client/live/results/events/AutoLoopPokerResultPopup.h"
#include "client/ui/events/poker/EventPokerCardCheckPopup.h"
#include "client/ui/events/poker/EventPokerFoldPopup.h"
#include "shared/masters/PokerCharacterHandMaster.h"

COMPONENT(Zav::LiveResultEventPokerModule)

EVENT_RESULT(EventPokerData, LiveResultEventPokerModule)

namespace Zav {

Task<> LiveResultEventPokerModule::InitializeAsync(std::shared_ptr<EventPokerData> eventData,
                                                   LiveResultEventContext context) {
    _eventData = std::move(eventData);
    _master = context.Event;
    _isAnimated = context.Duration > 0;
    if (_eventData->CardsToFlip > 0)
        _characterHands = EventPoker::CalculateCharacterHands(_eventData->DrawCards, _eventData->CardsToFlip);
    // With a total of 500, 80 coins gained and 30 of them from unseen hands, the view starts at
    // 470 and 50.
    const int unseen = PokerCharacterHandMaster::CountCoins(_characterHands); // they are added while they are shown
    _showdown->Coins().Show(_eventData->TotalPoint - unseen, _eventData->ResultGetPoint - unseen);
    _showdown->ShowCards(_eventData->DrawCards, _eventData->CardsToFlip);
    EventPokerHandTipsPopup::OpenWith(*_tableButton);
    _foldButton->gameObject().SetActive(false);
    AddSE(_foldButton->OnClick()).Subscribe([this] {
        ShowPopupAsync<EventPokerFoldPopup>(_master, _showdown->Cards(), _eventData, [showdown = _showdown] {
            if (showdown)
                showdown->Coins().Show(0, 0);
        }).Forget();
    });
    return Done();
}

Task<> LiveResultEventPokerModule::AnimateResultAsync(CancellationToken skip) {
    // The guard acts when the coroutine ends, so the fold button is updated after a full run as
    // well as when a step throws. The module may be destroyed during the waits, hence the check of
    // the pointer.
    const Disposing offer = Disposable([module = Ptr<LiveResultEventPokerModule>(*this)] {
        if (module)
            module->OfferFold();
    });
    co_await TurnNewCardsAsync(std::move(skip));
    if (_isAnimated) // a player who returns to this screen has seen it
        co_await TryAsync(*this, [this] { return ShowSeriesAsync(); });
    co_await SettleAsync();
}

void LiveResultEventPokerModule::OfferFold() {
    // Folding is offered while the hand still has an empty place; a full hand hides the button.
    _foldButton->gameObject().SetActive(_eventData->DrawCards.size() < _showdown->Cards().size());
}

Task<> LiveResultEventPokerModule::TurnNewCardsAsync(CancellationToken skip) {
    const auto& cards = _showdown->Cards();
    const size_t dealt = std::min(_eventData->DrawCards.size(), cards.size());
    // The new cards are the last ones dealt: with 4 drawn cards, 5 places and 2 cards to flip,
    // dealt is 4, fresh is 2 and the cards at index 2 and 3 are turned. The lower bound of 0 keeps
    // a negative count from becoming a huge size_t.
    const size_t fresh = std::min(dealt, size_t(std::max(0, _eventData->CardsToFlip)));
    if (fresh == 0)
        co_return;
    _eventData->CardsToFlip = 0; // a player who returns to this screen has seen them
    co_await DelayOrSkipAsync(EventPoker::EffectDelayDuration, skip);
    if (!skip.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::PokerCardOpen);
    const auto first = cards.begin() + std::ptrdiff_t(dealt - fresh);
    co_await TurnAsync({first, first + std::ptrdiff_t(fresh)}, false, skip);
}

Task<> LiveResultEventPokerModule::ShowSeriesAsync() {
    const auto& loop = AutoLoopLiveStatus::Instance();
    if (!loop.IsEnabled || !loop.AutoLoopLiveResult)
        co_return;
    const auto& result = *loop.AutoLoopLiveResult;
    if (!result.PokerHandCount.empty() || result.PokerLinkBonusData)
        co_await ShowPopupAndWaitAsync<AutoLoopPokerResultPopup>(result.PokerHandCount, result.PokerLinkBonusData);
}

Task<> LiveResultEventPokerModule::SettleAsync() {
    // Emptying the member keeps these hands from being played twice. A hand that is not full goes
    // straight to the animation with them. For a full one they are moved into the choice, and
    // unseen is refilled from the whole of DrawCards; if the choice returns false, the final
    // animation is left out.
    auto unseen = std::exchange(_characterHands, {});
    if (int(_eventData->DrawCards.size()) == EventPoker::UserCardNum) {
        auto choice = EventPokerSaveData::Load();
        choice.Reset(_master->Id);
        if (!co_await _showdown->ExecuteHoldOrChangeAsync(_master, _eventData, std::move(unseen),
                                                          !choice.IsSkipHoldOrChange()))
            co_return;
        unseen = EventPoker::CalculateAllCharacterHands(_eventData->DrawCards);
    }
    co_await _showdown->PlayCharacterHandAnimationAsync(_eventData->DrawCards, std::move(unseen));
}

} // namespace Zav
