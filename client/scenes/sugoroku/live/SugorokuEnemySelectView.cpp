#include "client/scenes/sugoroku/live/SugorokuEnemySelectView.h"

COMPONENT(Zav::SugorokuEnemySelectView)

namespace Zav {

Task<std::optional<SugorokuLive>> SugorokuEnemySelectView::SelectEnemyAsync(std::vector<SugorokuLive>,
                                                                            std::shared_ptr<SugorokuMapLayoutModel>,
                                                                            std::shared_ptr<SugorokuItemModel>) {
    NotBuilt("the choice of an opponent of the board game");
}

} // namespace Zav
