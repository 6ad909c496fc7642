#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "shared/outgame/Home.h"

namespace Zav {

class CharacterModule;
class LoginBonusView;

/// By the id of a `LoginBonusMaster` row.
using LoginBonuses = OrderedMap<int, LoginBonus>;

/// Shows the daily login bonuses: a character greets the player, the current day is stamped on each strip, and the
/// rewards are shown.
class LoginBonusPresenter : public FadeModuleBase {
  public:
    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(LoginBonuses bonuses);
    /// Completes when the player has tapped to continue.
    Task<> ShowAsync();
    /// Also removes the character.
    Task<> CloseAsync() override;

    FIELDS(own(_view), _skipButton)

  private:
    Task<> UnloadCharacterAsync();

    Ptr<LoginBonusView> _view;
    Ptr<Button> _skipButton;
    Ptr<CharacterModule> _characterModule;
};

} // namespace Zav
