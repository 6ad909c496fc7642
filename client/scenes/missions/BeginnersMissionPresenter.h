#pragma once
#include "client/data/account/PerLogin.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// How far the first tutorial has led the player through the beginners' missions.
enum class TutorialBeginnersMissionProgress { None = 0, NextGacha = 10, NextChangeDeck = 20 };

/// The missions that lead a new player through the game.
class BeginnersMissionPresenter : public StandardSceneBase {
  public:
    static inline PerLogin<TutorialBeginnersMissionProgress> TutorialProgress;

    Task<> InitializeAsync() override { NotBuilt("the beginners' missions"); }
};

} // namespace Zav
