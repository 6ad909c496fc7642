#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/events/poker/TrumpCard.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"

#include <set>

namespace Zav {

class LoopText;
class Tab;

/// A full hand, and what it is worth before any card is changed.
struct HoldOrChangeModel {
    std::vector<EventTrump> DrawCards;
    PokerHandCategory Hand = PokerHandCategory::HighCard;
    std::vector<EventTrump> HandCards;
    int TotalPoint = 0;
};

/// A card that the player keeps or gives back. One to be changed is raised.
class HoldOrChangeCardView : public Component {
  public:
    Task<> SetDataAsync(EventTrump card);
    bool IsChangeCard() const { return _isChangeCard; }
    int CharacterId() const { return _characterId; }
    void ToggleHandFrame(bool isActive) { _card->ToggleHandFrame(isActive); }
    void ToggleCharacterHandFrame(bool isActive) { _card->ToggleCharacterHandFrame(isActive); }

    FIELDS(_card, _holdButton, _changeButton, _cardButton)

  private:
    static constexpr float CardUpDistance = 20, TweenDuration = 0.3f;

    Task<> PlaySelectCardAnimationAsync(bool isChangeCard);
    void SwitchButton();
    void SetInteractable(bool interactable);

    Ptr<TrumpCard> _card;
    Ptr<Button> _holdButton; ///< shown while the card is kept; marks it for change
    Ptr<Button> _changeButton, _cardButton;
    bool _isChangeCard = false;
    int _characterId = 0;
};

/// A hand or a link bonus: its name, and what it adds to the bet.
class PokerHandListCell : public Zarodor::List::ListItemViewBase<std::pair<std::string, std::string>> {
  public:
    void UpdateData(const std::pair<std::string, std::string>& data) override;

    FIELDS(_nameText, _bonusText)

  private:
    Ptr<LoopText> _nameText;
    Ptr<Label> _bonusText;
    Zarodor::AutoCancellationTokenSource _nameLoopTextCanceller{*this};
};

class PokerHandListView
    : public Zarodor::List::VerticalGridListManager<PokerHandListCell, std::pair<std::string, std::string>> {
  public:
    void SetEmptyMessage(const std::string& text) { _emptyMessageText->SetText(text); }

    MORE_FIELDS(VerticalGridListManager, _emptyMessageText)

  private:
    Ptr<Label> _emptyMessageText;
};

/// Lets the player choose which cards of a full hand to change. The decision is the only way out.
class EventPokerHoldOrChangePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns the indices of the cards to change. Completes when the popup has closed.
    Task<std::vector<int>> ShowAsync(HoldOrChangeModel model);
    bool PressBackKey() override { return false; }

    MORE_FIELDS(ZavPopupContentBase, _totalCoinText, _tableButton, _tab, _cards, _pokerHandView, _linkBonusView)

  private:
    void ShowHand(const HoldOrChangeModel& model);
    void ShowLinkBonuses(const std::vector<EventTrump>& cards);
    void BindTabs();
    Task<> DecideAsync();
    static Task<bool> ShowConfirmPopupAsync();

    Ptr<Label> _totalCoinText;
    Ptr<Button> _tableButton;
    Ptr<Tab> _tab;
    std::vector<Ptr<HoldOrChangeCardView>> _cards;
    Ptr<PokerHandListView> _pokerHandView, _linkBonusView;

    std::set<size_t> _handIndices, _linkIndices; ///< of the cards that belong to the hand, or to a link bonus
    bool _isDeciding = false;
    std::shared_ptr<std::optional<std::vector<int>>> _decision = std::make_shared<std::optional<std::vector<int>>>();
};

} // namespace Zav
