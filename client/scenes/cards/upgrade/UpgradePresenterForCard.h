#pragma once
#include "client/scenes/cards/ISingleCardPresenter.h"
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"
#include "client/ui/upgrades/UpgradePresenterBase.h"
#include "shared/services/ICardService.h"

namespace Zav {

class TutorialNavigator;

/// Base of the screens that spend items on a card. The card is the player's own, which is changed in place.
class UpgradePresenterForCard : public UpgradePresenterBase, public ISingleCardPresenter {
  public:
    /// A call that spends items, given by stock and count, on a card.
    using ConnectMethod = Method<UpgradeCardResponse(int cardId, OrderedMap<int, int> usedStocks)>;

    using UpgradePresenterBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(UpgradePresenterBase, optional(_animation))

  protected:
    /// What the screen does, for its header and its questions.
    virtual std::string UpgradeName() const = 0;
    virtual const ConnectMethod& GetConnectMethod(const ICardService& client) const = 0;
    /// What follows an upgrade. By default it tells the player that the card cannot be upgraded further, and leaves.
    virtual Task<> OnExecuteAsync(std::shared_ptr<Card> cardBefore);

    Task<> ExecuteAsync() override;

    /// The player's card before an upgrade, and the rank that its character had.
    struct Outcome {
        std::shared_ptr<Card> CardBefore;
        int PrevCharacterRank = 0;
    };
    /// Asks the player, spends the items, and brings the player's data up to date. Null when the player cancelled.
    Task<std::optional<Outcome>> UpgradeAsync();
    /// Goes home when the first tutorial is running. Otherwise runs `OnExecuteAsync`.
    Task<> FollowUpAsync(std::shared_ptr<Card> cardBefore);

    Ptr<UpgradeAnimation> _animation;
    std::shared_ptr<Card> _card;
    Ptr<TutorialNavigator> _tutorialNavigator; ///< during the first tutorial
};

} // namespace Zav
