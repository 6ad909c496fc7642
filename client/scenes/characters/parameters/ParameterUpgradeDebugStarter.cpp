#include "client/scenes/characters/parameters/ParameterUpgradePresenter.h"

namespace Zav {

/// Opens the screen with the first parameter of a random character.
class ParameterUpgradeDebugStarter : public ZavDebugStarter<ParameterUpgradePresenter> {
  protected:
    Task<> InitializeAsync(ParameterUpgradePresenter& screen) override {
        return screen.InitializeAsync(std::make_shared<CharacterSceneContext>(GetRandomNormalCharacter()), 0);
    }
};

} // namespace Zav

COMPONENT(Zav::ParameterUpgradeDebugStarter)
