/*
 * Asks which cards of a poker hand to exchange, and returns their indices. While ShowAsync fills
 * the lists of the hand and the link bonuses, it also collects the indices of the cards that take
 * part in them. The tabs use these sets to frame cards, and DecideAsync uses them to ask again
 * before such a card is given away. Each card view keeps its own choice until DecideAsync gathers
 * them into the decision that ShowAsync returns.
 */
#include "client/ui/events/poker/EventPokerHoldOrChangePopup.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/events/poker/EventPokerCardCheckPopup.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/PokerCharacterHandMaster.h"

COMPONENT(Zav::HoldOrChangeCardView)
COMPONENT(Zav::PokerHandListCell)
COMPONENT(Zav::PokerHandListView)
COMPONENT(Zav::EventPokerHoldOrChangePopup)

namespace Zav {

using Text = DefinedGameTextType;

namespace {

/// Adds the place of the first such card.
template <class F> void AddIndex(std::set<size_t>& indices, const std::vector<EventTrump>& cards, F isMeant) {
    // Adds nothing if no card matches. As a set, it keeps a card that counts for two bonuses only
    // once.
    if (const auto card = std::ranges::find_if(cards, isMeant); card != cards.end())
        indices.insert(size_t(card - cards.begin()));
}

} // namespace

// ---- a card

Task<> HoldOrChangeCardView::SetDataAsync(EventTrump card) {
    _characterId = card.CharacterId;
    SwitchButton();
    // The new state is worked out at the tap and not when the button is bound. The card itself
    // flips the current state; the hold button, visible while the card is held, marks it for
    // change, and the change button takes that back.
    const auto mark = [this](const Ptr<Button>& button, std::function<bool()> isChanged) {
        AddSE(button->OnClick()).Subscribe([this, isChanged] { PlaySelectCardAnimationAsync(isChanged()).Forget(); });
    };
    mark(_cardButton, [this] { return !_isChangeCard; });
    mark(_holdButton, [] { return true; });
    mark(_changeButton, [] { return false; });
    return _card->SetDataAsync(card, true);
}

Task<> HoldOrChangeCardView::PlaySelectCardAnimationAsync(bool isChangeCard) {
    _isChangeCard = isChangeCard;
    // Off until the move has ended, so that a second tap can't start an opposite one in the
    // middle.
    SetInteractable(false);
    co_await AnchoredMoveToY(_card->transform(), isChangeCard ? CardUpDistance : 0, TweenDuration)
        .SetEase(Ease::OutCubic)
        .Wait(DestroyToken());
    SwitchButton();
    SetInteractable(true);
}

void HoldOrChangeCardView::SwitchButton() {
    _holdButton->gameObject().SetActive(!_isChangeCard);
    _changeButton->gameObject().SetActive(_isChangeCard);
}

void HoldOrChangeCardView::SetInteractable(bool interactable) {
    for (const auto& button : {_holdButton, _changeButton, _cardButton})
        button->SetInteractable(interactable);
}

void PokerHandListCell::UpdateData(const std::pair<std::string, std::string>& data) {
    PlayMarquee(*_nameText, data.first, _nameLoopTextCanceller.Token());
    _bonusText->SetText(data.second);
}

// ---- the popup

Task<std::vector<int>> EventPokerHoldOrChangePopup::ShowAsync(HoldOrChangeModel model) {
    SetTitle(Text::HoldOrChange);
    _totalCoinText->SetText(Format("{0:#,##0}", model.TotalPoint));
    EventPokerHandTipsPopup::OpenWith(*_tableButton);
    for (size_t i = 0; i < std::min(_cards.size(), model.DrawCards.size()); ++i)
        _cards[i]->SetDataAsync(model.DrawCards[i]).Forget();
    ShowHand(model);
    ShowLinkBonuses(model.DrawCards);
    // Comes after both lists, since the handler frames cards by the indices collected there.
    BindTabs();
    const auto decide = co_await AddBottomButtonAsync(true);
    decide->SetText(ToText(Text::Decision));
    AddSE(decide->Button().OnClick()).Subscribe([this] { DecideAsync().Forget(); });
    // A copy of the shared pointer, because the popup may be destroyed during the waits below, and
    // its member with it.
    const auto decision = _decision;
    SetOutSideInteractable(false);
    co_await ShowAsync();
    if (IsAlive())
        co_await WaitHideAsync();
    // Closing without a decision throws and doesn't return an empty list, because an empty list is
    // a valid decision: to keep all cards.
    if (!*decision)
        throw OperationCanceled();
    co_return **decision;
}

void EventPokerHoldOrChangePopup::ShowHand(const HoldOrChangeModel& model) {
    std::vector<std::pair<std::string, std::string>> rows;
    // A high card gets no row, so the list is left to its empty message.
    if (model.Hand != PokerHandCategory::HighCard)
        rows.emplace_back(Zarodor::Helpers::EnumHelper::GetName(model.Hand),
                          Format(Text::BetMultiplierNumber, PokerCoinMultiplierMaster::GetMultiplier(model.Hand)));
    _pokerHandView->Initialize();
    _pokerHandView->SetList(rows);
    _pokerHandView->SetEmptyMessage(ToText(Text::PokerNoHandMessage));
    // The hand comes as cards without their places, so each is looked up by number and suit: one
    // that equals the third drawn card adds index 2.
    for (const EventTrump& card : model.HandCards)
        AddIndex(_handIndices, model.DrawCards,
                 [&](const EventTrump& other) { return other.Number == card.Number && other.Suit == card.Suit; });
}

void EventPokerHoldOrChangePopup::ShowLinkBonuses(const std::vector<EventTrump>& cards) {
    std::vector<std::pair<std::string, std::string>> rows;
    for (const auto& bonus : EventPoker::CalculateAllCharacterHands(cards)) {
        rows.emplace_back(bonus->Name, Format(Text::BetPlusNumber, bonus->CoinAmount));
        // Only the first card of a character is added. If cards 1 and 4 show the same one, just 1
        // is framed and asked about.
        for (const int id : bonus->CharacterIds)
            AddIndex(_linkIndices, cards, [id](const EventTrump& card) { return card.CharacterId == id; });
    }
    _linkBonusView->Initialize();
    _linkBonusView->SetList(rows);
    _linkBonusView->SetEmptyMessage(ToText(Text::PokerNoLinkBonusMessage));
}

void EventPokerHoldOrChangePopup::BindTabs() {
    OnSelectChanged(_tab->Create({ToText(Text::PokerConfirmedRole), ToText(Text::PokerConfirmedLinkBonus)}))
        .Subscribe([this](int tab) {
            _pokerHandView->gameObject().SetActive(tab == 0);
            _linkBonusView->gameObject().SetActive(tab == 1);
            // Both frames are set for each card on each change, which also removes those of the
            // tab that was left.
            for (size_t i = 0; i < _cards.size(); ++i) {
                _cards[i]->ToggleHandFrame(tab == 0 && _handIndices.contains(i));
                _cards[i]->ToggleCharacterHandFrame(tab == 1 && _linkIndices.contains(i));
            }
        })
        .AddTo(*this);
}

Task<> EventPokerHoldOrChangePopup::DecideAsync() {
    // A second tap does nothing while the confirm popup is open.
    if (std::exchange(_isDeciding, true))
        co_return;
    const Disposing end = Disposable([this] { _isDeciding = false; });
    std::vector<int> changes;
    bool breaksHand = false;
    // With cards 1 and 3 marked and a hand at 0 and 3, the changes are 1 and 3, and card 3 calls
    // for the question. With only card 1 marked there is none.
    for (size_t i = 0; i < _cards.size(); ++i)
        if (_cards[i]->IsChangeCard()) {
            changes.push_back(int(i));
            breaksHand |= _handIndices.contains(i) || _linkIndices.contains(i);
        }
    // After a no, the popup stays open with its marks, and the player can decide again.
    if (breaksHand && !co_await ShowConfirmPopupAsync())
        co_return;
    *_decision = std::move(changes);
    // Hidden only after the decision is stored, as ShowAsync reads it when the popup is gone.
    HideAsync().Forget();
}

Task<bool> EventPokerHoldOrChangePopup::ShowConfirmPopupAsync() {
    return Popup(Text::PokerCardChangeConfirmTitle)
        .ShowOkCancelPopupAsync(Text::PokerCardChangeConfirmExplain, "Cancel", Text::Change);
}

} // namespace Zav
