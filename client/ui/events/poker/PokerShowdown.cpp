#include "client/ui/events/poker/PokerShowdown.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/EventRenewal.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/ui/events/poker/EventPokerHoldOrChangePopup.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/PokerCharacterHandMaster.h"
#include "shared/services/IEventPokerService.h"

COMPONENT(Zav::PokerCoinsView)
COMPONENT(Zav::PokerShowdown)

namespace Zav {

using Text = DefinedGameTextType;
using EventPoker::EffectDelayDuration;

Task<> PokerCoinsView::ShowWinAsync(int, int win, CancellationToken) {
    return Popup().ShowOkPopupAsync(Format(Text::BetCoinGetMessage, Format("{0:#,##0}", win)));
}

// ---- taps

void PokerShowdown::Awake() {
    _tapButton->gameObject().SetActive(false);
    _tapButton->OnClick().Subscribe([this] { _sectionAnimSkipCts.Cancel(); });
}

Disposable PokerShowdown::Cover() {
    if (_covers++ == 0) {
        _tapButton->gameObject().SetActive(true);
        AndroidBackKey::RegisterClickCallbackWhileShown(_tapButton);
    }
    return Disposable([showdown = Ptr<PokerShowdown>(*this), renewal = PostponeRenewal(*this)] {
        renewal.Dispose();
        if (showdown && --showdown->_covers == 0)
            showdown->_tapButton->gameObject().SetActive(false);
    });
}

Task<> PokerShowdown::WaitForTapAsync() {
    const CancellationToken destroyed = DestroyToken();
    _tapPrompt->SetActive(true);
    const Disposing hide = Disposable([prompt = _tapPrompt] {
        if (prompt)
            prompt->SetActive(false);
    });
    co_await _tapButton->OnClick().First(destroyed);
    destroyed.ThrowIfCanceled();
}

// ---- cards

void PokerShowdown::ShowCards(const std::vector<EventTrump>& cards, int faceDownCount) {
    const size_t shown = std::min(_cards.size(), cards.size());
    for (size_t i = 0; i < shown; ++i)
        _cards[i]->SetDataAsync(cards[i], int(i) + faceDownCount < int(cards.size())).Forget();
    if (shown < _cards.size())
        _cards[shown]->ShowNextFrame(false);
}

template <class List, class F> PokerShowdown::CardViews PokerShowdown::FindCards(const List& wanted, F find) const {
    CardViews views;
    for (const auto& item : wanted)
        if (const size_t index = find(item); index < _cards.size())
            views.push_back(_cards[index]);
    return views;
}

// ---- the showdown

Task<bool> PokerShowdown::ExecuteHoldOrChangeAsync(EventMaster::Row event, std::shared_ptr<EventPokerData> data,
                                                   CharacterHands unseen, bool asks) {
    const Disposing cover = Cover();
    while (int(data->DrawCards.size()) == EventPoker::UserCardNum) {
        if (!co_await SettleAsync(event, data, std::move(unseen), asks))
            co_return false;
        unseen = EventPoker::CalculateAllCharacterHands(data->DrawCards);
    }
    co_return true;
}

Task<bool> PokerShowdown::SettleAsync(EventMaster::Row event, std::shared_ptr<EventPokerData> data,
                                      CharacterHands unseen, bool asks) {
    const CancellationToken destroyed = DestroyToken();
    const auto hand = EventPoker::GetHand(data->DrawCards);
    std::vector<int> changes;
    if (asks)
        changes = co_await ShowPopupAsync<EventPokerHoldOrChangePopup>(
            HoldOrChangeModel{data->DrawCards, hand.Category, hand.Cards,
                              PokerCoinMultiplierMaster::GetWin(hand.Category, data->TotalPoint)});
    std::optional<EventPokerHoldOrChangeResponse> response;
    try {
        if (event->IsOpeningTerm(DateTimeHelper::Now()))
            response = co_await ApiClient::Create<IEventPokerService>().ConfirmHoldOrChangeAsync(changes);
    } catch (const RpcException& error) {
        if (!error.Is(ApiStatusCode::EventPokerHoldChangePeriodNotValid))
            throw;
    }
    if (!response) {
        co_await Popup(Text::Error).ShowApiErrorPopupAsync(int(ApiStatusCode::EventPokerHoldChangePeriodNotValid));
        co_return false;
    }
    Player::UpdateStocks(response->Stocks);
    data->DrawCards = response->NewCards;
    data->TotalPoint = response->NewHandCoins +
                       PokerCharacterHandMaster::CountCoins(EventPoker::CalculateAllCharacterHands(response->NewCards));
    data->ResultGetPoint = data->TotalPoint;
    data->CardsToFlip = 0;
    destroyed.ThrowIfCanceled();

    // The coins are won whatever fails from here on, so the player sees them.
    const auto final = *response;
    co_await TryAsync(*this, [=, this] { return ShowHandAsync(final, changes, unseen); });
    MissionCompletedModule::NotifyRefType(AchievementNotifyType::PokerHand);
    const int win = PokerCoinMultiplierMaster::GetWin(EventPoker::GetHand(final.DrawCards).Category, final.TotalPoint);
    co_await _coins->ShowWinAsync(final.TotalPoint, win, _sectionAnimSkipCts.Token());
    destroyed.ThrowIfCanceled();
    co_await TryAsync(*this, [=, this] { return PlayOverdrawCardFlipAnimationAsync(final.NewCards); });
    _coins->Show(final.NewHandCoins, final.NewHandCoins);
    co_return true;
}

Task<> PokerShowdown::ShowHandAsync(EventPokerHoldOrChangeResponse response, std::vector<int> changes,
                                    CharacterHands unseen) {
    if (!changes.empty()) {
        unseen = EventPoker::CalculateAllCharacterHands(response.DrawCards);
        _coins->Show(response.TotalPoint - PokerCharacterHandMaster::CountCoins(unseen));
        co_await PlayExchangeCardAnimationAsync(response.DrawCards, changes);
    }
    co_await PlayCharacterHandAnimationAsync(response.DrawCards, unseen);
    co_await PlayPokerHandAnimationAsync(response.DrawCards);
}

Task<> PokerShowdown::PlayExchangeCardAnimationAsync(std::vector<EventTrump> drawCards,
                                                     std::vector<int> exchangeIndices) {
    co_await DelayOrSkipAsync(EffectDelayDuration, _sectionAnimSkipCts.Token());
    const CancellationToken skip = _sectionAnimSkipCts.Token();
    const CardViews targets = FindCards(exchangeIndices, [](int index) { return size_t(index); });
    co_await TurnAsync(targets, true, skip);
    for (const int index : exchangeIndices)
        _cards.at(size_t(index))->SetDataAsync(drawCards.at(size_t(index)), false).Forget();
    if (!skip.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::PokerCardOpen);
    co_await TurnAsync(targets, false, skip);
}

Task<> PokerShowdown::PlayCharacterHandAnimationAsync(std::vector<EventTrump> drawCards, CharacterHands hands) {
    const Disposing cover = Cover();
    for (const auto& hand : hands) {
        const CancellationToken skip = _sectionAnimSkipCts.Token();
        for (const auto& text : _characterHandTexts)
            text->SetText(hand->Name);
        _characterHandCoinText->SetText(Format(Text::PlusNumber, hand->CoinAmount));
        _characterHandAnimation->Play(0);
        co_await DelayOrSkipAsync(EventPoker::CharacterHandAnimationDelay, skip);
        const CardViews cards = FindCards(hand->CharacterIds, [&](int id) {
            return size_t(std::ranges::find(drawCards, id, &EventTrump::CharacterId) - drawCards.begin());
        });
        for (const auto& card : cards)
            card->ToggleCharacterHandFrame(true);
        SoundPlayer::SE().Play(OutgameSE::PokerShowdown3);
        _coins->Add(hand->CoinAmount, skip);
        co_await WaitForTapAsync();
        for (const auto& card : cards)
            card->ToggleCharacterHandFrame(false);
        co_await _characterHandAnimation->PlayAsync(1, DestroyToken());
    }
}

Task<> PokerShowdown::PlayPokerHandAnimationAsync(std::vector<EventTrump> drawCards) {
    constexpr float FadeSeconds = 0.2f;
    const auto [category, handCards] = EventPoker::GetHand(drawCards);
    const CancellationToken highlightSkip = _sectionAnimSkipCts.Token();
    std::vector<Task<>> highlights;
    for (const auto& card : FindCards(handCards, [&](const EventTrump& wanted) {
             return size_t(std::ranges::find(drawCards, wanted) - drawCards.begin());
         }))
        highlights.push_back(card->PlayHighlightAnimationAsync(highlightSkip));
    co_await WhenAll(std::move(highlights));

    const Disposing hide = Disposable([cutin = _cutin, hand = category] {
        if (!cutin)
            return;
        cutin->ResetAnimation(hand);
        cutin->gameObject().SetActive(false);
    });
    _cutinCanvasGroup->SetAlpha(1);
    co_await _cutin->PlayAnimationAsync(category, _sectionAnimSkipCts.Token());
    co_await WaitForTapAsync();
    SoundPlayer::SE().Play(OutgameSE::OK);
    co_await FadeTo(*_cutinCanvasGroup, 0, FadeSeconds).Wait(DestroyToken());
}

Task<> PokerShowdown::PlayOverdrawCardFlipAnimationAsync(std::vector<EventTrump> overdrawCards) {
    for (const auto& card : _cards) {
        card->ToggleCharacterHandFrame(false);
        card->ToggleHandFrame(false);
        card->ToggleHighlight(false);
    }
    const CancellationToken skip = _sectionAnimSkipCts.Token();
    co_await DelayOrSkipAsync(EffectDelayDuration, skip);
    _coins->HideWin();
    co_await TurnAsync(_cards, true, skip);
    const size_t dealt = std::min(overdrawCards.size(), _cards.size());
    for (size_t i = 0; i < _cards.size(); ++i) {
        _cards[i]->SetDataAsync(i < dealt ? std::optional(overdrawCards[i]) : std::nullopt, false).Forget();
        _cards[i]->ShowNextFrame(i != dealt);
    }
    if (!skip.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::PokerCardOpen);
    co_await TurnAsync({_cards.begin(), _cards.begin() + std::ptrdiff_t(dealt)}, false, skip);
}

} // namespace Zav
