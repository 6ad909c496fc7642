#pragma once
#include "client/data/live/DeckMode.h"

namespace Zav {

/// The base of modes with a deck of 16 cards.
class AllStarMode : public DeckMode {
  public:
    std::shared_ptr<Card> GetLeader(const LiveStartInfo& live) const override;
    std::vector<int> GetClothIds(const LiveStartInfo& live) const override;
    std::optional<Task<>> IntroduceAsync(const LiveStartInfo& live,
                                         const Ptr<Zarodor::Scene::IModule>& caller) const override;

  protected:
    /// The costumes of the four members in the club: different characters for as long as there are any, either in the
    /// order of the deck or at random.
    static std::vector<int> ChooseClothIds(Cards cards, bool isRandom);
};

} // namespace Zav
