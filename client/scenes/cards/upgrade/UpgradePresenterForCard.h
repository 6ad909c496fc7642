#pragma once
#include "client/scenes/cards/ISingleCardPresenter.h"
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"
#include "client/ui/upgrades/UpgradePresenterBase.h"
#include "shared/services/ICardService.h"

namespace Zav {

class TutorialNavigator;

/// Base of the screens that spend items on a card. The card is the player's own object, which is changed in place.
class UpgradePresenterForCard : public UpgradePresenterBase, public ISingleCardPresenter {
  public:
    /// A service method that spends items (stock id and count) on a card.
    using ConnectMethod = Method<UpgradeCardResponse(int cardId, OrderedMap<int, int> usedStocks)>;

    using UpgradePresenterBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(UpgradePresenterBase, optional(_animation))

  protected:
    /// The name of the upgrade, for the header and the questions.
    virtual std::string UpgradeName() const = 0;
    virtual const ConnectMethod& GetConnectMethod(const ICardService& client) const = 0;
    /// Runs after an upgrade. By default it tells the player that the card cannot be upgraded further, and leaves the
    /// screen.
    virtual Task<> OnExecuteAsync(std::shared_ptr<Card> cardBefore);

    Task<> ExecuteAsync() override;

    /// The player's card before an upgrade, and the rank of its character at that time.
    struct Outcome {
        std::shared_ptr<Card> CardBefore;
        int PrevCharacterRank = 0;
    };
    /// Asks for confirmation, spends the items, and updates the player's data. Yields null when the player cancels.
    Task<std::optional<Outcome>> UpgradeAsync();
    /// Returns to home during the first tutorial. Otherwise runs `OnExecuteAsync`.
    Task<> FollowUpAsync(std::shared_ptr<Card> cardBefore);

    Ptr<UpgradeAnimation> _animation;
    std::shared_ptr<Card> _card;
    Ptr<TutorialNavigator> _tutorialNavigator; ///< null outside the first tutorial
};

} // namespace Zav
