#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/scenes/sugoroku/deck/SugorokuMemberSelectSceneContext.h"

namespace Zav {

/// Eight of the player's cards that can take part in a map; 0 where there are too few.
std::vector<int> ChooseSugorokuDeckForDebug(int mapId);
/// The first map with four main members.
std::shared_ptr<SugorokuMemberSelectSceneContext> CreateSugorokuContextForDebug();

/// Opens a screen for editing the deck directly.
template <class T> class SugorokuDeckEditDebugStarterBase : public ZavDebugStarter<T> {
  protected:
    Task<> InitializeAsync(T& scene) override {
        const auto context = CreateSugorokuContextForDebug();
        SelectSlot(*context);
        return scene.InitializeAsync(context);
    }
    /// Passes a screen that fills a slot its argument.
    virtual void SelectSlot(SugorokuMemberSelectSceneContext&) {}
};

} // namespace Zav
