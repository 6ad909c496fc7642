#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "client/ui/events/poker/LiveResultEventPokerCutIn.h"
#include "client/ui/events/poker/TrumpCard.h"
#include "engine/core/Disposable.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// How a screen shows the coins of a hand. This one only tells what was won.
class PokerCoinsView : public Component {
  public:
    /// The coins on the cards, and those that the last live added if they change.
    virtual void Show(int /*bet*/, std::optional<int> /*added*/ = {}) {}
    /// A link bonus is being shown. Cancelling ends the counting.
    virtual void Add(int /*coins*/, CancellationToken /*skip*/) {}
    /// Completes when the player has seen the win.
    virtual Task<> ShowWinAsync(int bet, int win, CancellationToken skip);
    /// The next hand is about to be dealt.
    virtual void HideWin() {}
};

/// The seven cards on the table. A full hand leads to a showdown: the player changes cards, then sees the link bonuses,
/// the hand, the coins and the next hand.
///
/// During the show one invisible button covers the screen. A tap, or the back key, ends one step.
class PokerShowdown : public Component {
  public:
    using CharacterHands = EventPoker::CharacterHands;

    const std::vector<Ptr<TrumpCard>>& Cards() const { return _cards; }
    PokerCoinsView& Coins() const { return *_coins; }

    /// Shows the cards. The last ones may lie face down.
    void ShowCards(const std::vector<EventTrump>& cards, int faceDownCount = 0);

    /// Plays showdowns until the hand in `data` is not full, and replaces it there. Without `asks`, all cards are kept.
    /// `unseen` are the link bonuses that the coins do not contain yet. Returns false when the event is over, and the
    /// hand stays.
    Task<bool> ExecuteHoldOrChangeAsync(EventMaster::Row event, std::shared_ptr<EventPokerData> data,
                                        CharacterHands unseen, bool asks = true);
    Task<> PlayCharacterHandAnimationAsync(std::vector<EventTrump> drawCards, CharacterHands hands);

    void Awake() override;

    FIELDS(_cards, _coins, _cutin, _cutinCanvasGroup, _characterHandAnimation, _characterHandTexts,
           _characterHandCoinText, _tapButton, _tapPrompt)

  private:
    using CardViews = std::vector<Ptr<TrumpCard>>;

    /// Takes all taps until the handle ends, and keeps the screen from being renewed.
    Disposable Cover();
    Task<> WaitForTapAsync();
    /// The views of these cards, each the first with an equal one.
    template <class List, class F> CardViews FindCards(const List& wanted, F find) const;

    Task<bool> SettleAsync(EventMaster::Row event, std::shared_ptr<EventPokerData> data, CharacterHands unseen,
                           bool asks);
    Task<> ShowHandAsync(EventPokerHoldOrChangeResponse response, std::vector<int> changes, CharacterHands unseen);
    Task<> PlayExchangeCardAnimationAsync(std::vector<EventTrump> drawCards, std::vector<int> exchangeIndices);
    Task<> PlayPokerHandAnimationAsync(std::vector<EventTrump> drawCards);
    Task<> PlayOverdrawCardFlipAnimationAsync(std::vector<EventTrump> overdrawCards);

    CardViews _cards;
    Ptr<PokerCoinsView> _coins;
    Ptr<LiveResultEventPokerCutIn> _cutin;
    Ptr<CanvasGroup> _cutinCanvasGroup;
    Ptr<AnimationSequencer> _characterHandAnimation; ///< brings the name of a link bonus in, and takes it out
    std::vector<Ptr<Label>> _characterHandTexts;
    Ptr<Label> _characterHandCoinText;
    Ptr<Button> _tapButton;
    Ptr<GameObject> _tapPrompt; ///< shown while the show waits for a tap

    Zarodor::AutoCancellationTokenSource _sectionAnimSkipCts{*this}; ///< a tap cancels the present step
    int _covers = 0;
};

} // namespace Zav
