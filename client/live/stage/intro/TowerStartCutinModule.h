#pragma once
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "shared/player/Card.h"

namespace Zav {

/// The cut-in of an all-star deck: all of its cards at once.
class TowerStartCutinModule : public LiveStartCutinModuleBase {
  public:
    using DeckCards = std::vector<std::shared_ptr<Card>>;

    static Task<> ShowAsync(DeckCards cards, Ptr<IModule> caller);

    MORE_FIELDS(LiveStartCutinModuleBase, many(16, _renderers))

  private:
    Task<> LoadAsync(DeckCards cards);

    std::vector<Ptr<RawImage>> _renderers; ///< by card
};

} // namespace Zav
