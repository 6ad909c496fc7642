#pragma once
#include "client/scenes/events/growth/deck/EventGrowthDeckEditSceneBase.h"
#include "shared/masters/GrowthSpecificBonusMaster.h"

namespace Zav {

class EventGrowthActionCard;
class EventGrowthBonusView;

/// The action cards for a run, which begins here.
class EventGrowthActionCardDeckEditPresenter : public EventGrowthDeckEditSceneBase {
  public:
    /// Shows the deck, and whether a run can begin with it.
    void RenderUI();

    /// The player's best cards for these members, at most as many as a deck has slots.
    static std::vector<GrowthActionCard> GetRecommendActionCards(std::span<const GrowthMember> members,
                                                                 const GrowthSpecificBonusMaster* specificMaster);

    MORE_FIELDS(EventGrowthDeckEditSceneBase, copied(_actionCardBase), _bonusView, _recommendButton, _goMapButton,
                _textNote)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    EventGrowthActionCard& GetCardView(size_t slot);
    bool IsReady() const;
    Task<> RecommendAsync();
    Task<> StartAsync();

    Ptr<EventGrowthActionCard> _actionCardBase;
    Ptr<EventGrowthBonusView> _bonusView;
    Ptr<Button> _recommendButton, _goMapButton;
    Ptr<Label> _textNote;

    std::vector<Ptr<EventGrowthActionCard>> _cardList; ///< by slot
    GrowthSpecificBonusMaster::Row _specificBonusMaster;
};

} // namespace Zav
