#pragma once
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "engine/draw/Texture.h"

namespace Shared {
struct GrowthBattleEnemyMaster;
struct SugorokuEnemyMaster;
struct SugorokuMapMaster;
} // namespace Shared

namespace Zav {

/// The cut-in of a battle: the members face their opponent.
class GrowthStartCutinModule : public LiveStartCutinModuleBase {
  public:
    static Task<> ShowAsync(Cards cards, RowOf<GrowthBattleEnemyMaster> master, Ptr<IModule> caller);
    static Task<> ShowAsync(Cards cards, RowOf<SugorokuEnemyMaster> enemyMaster, RowOf<SugorokuMapMaster> mapMaster,
                            Ptr<IModule> caller);
    /// Takes the pictures of any other opponent.
    static Task<> ShowAsync(Cards cards, std::string enemyPath, std::string backgroundPath, Ptr<IModule> caller);

    static Task<std::shared_ptr<Texture>> GetMemberCutinTextureAsync(int characterId);

    MORE_FIELDS(LiveStartCutinModuleBase, many(4, _charaImages), _enemyImage, _enemyBackgroundImage)

  private:
    Task<> LoadAsync(Cards cards, std::string enemyPath, std::string backgroundPath);

    std::vector<Ptr<RawImage>> _charaImages; ///< by card
    Ptr<RawImage> _enemyImage, _enemyBackgroundImage;
};

} // namespace Zav
