#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/account/PerLogin.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIcon;
class RemasterGachaPickupSelectCardListView;

/// The screen for choosing the featured cards of a remaster gacha. The choice takes effect when the server has stored
/// it.
class RemasterGachaPickupSelectPresenter : public StandardSceneBase,
                                           public ZavPopupContentBase::ProhibitMoveSceneFromPopup {
  public:
    using StandardSceneBase::InitializeAsync;
    /// The screen updates the cards, so that the choice is kept when the player returns from the details of a card.
    Task<> InitializeAsync(GachaMaster::Row gachaMaster, std::shared_ptr<std::vector<int>> pickedCardIds);
    /// Lets the help button show the gacha's own tips, if it has any.
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(StandardSceneBase, _pickupSelectCardIcons, _listView, _decideButton, _resetButton, _recommendButton,
                _selectDescription, _backgroundMode)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_gachatop"); }
    BackgroundModule::Mode BackgroundMode() const override { return _backgroundMode; }

  private:
    using CardPtr = std::shared_ptr<Card>;

    void ShowOffer(std::vector<CardPtr> selectableCards);
    void OnUpdate();
    void OnSelectCard(const CardPtr& card);
    std::vector<int> GetRecommendedCards() const;
    Task<> ResetAsync();
    Task<> RecommendAsync();
    Task<> DecideAsync();

    std::vector<Ptr<CardIcon>> _pickupSelectCardIcons;
    Ptr<RemasterGachaPickupSelectCardListView> _listView;
    Ptr<Button> _decideButton, _resetButton, _recommendButton;
    Ptr<Label> _selectDescription;
    BackgroundModule::Mode _backgroundMode = BackgroundModule::Mode::Basic;

    GachaMaster::Row _gachaMaster;
    RemasterGachaPickupMaster::Row _pickupMaster;
    std::vector<CardPtr> _pickupCards;                ///< by slot; null for an empty one
    std::shared_ptr<std::vector<int>> _pickedCardIds; ///< the same; 0 for an empty one
    std::vector<int> _offeredCardIds;
    bool _isDeciding = false;

    static inline PerLogin<float> _savedScrollPosition; ///< restored when the player returns from the details of a card
};

} // namespace Zav
