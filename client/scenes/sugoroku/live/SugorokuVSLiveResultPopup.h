#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// Both scores after a live against an opponent, and who has won.
class SugorokuVSLiveResultPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the player goes on.
    Task<> ShowAsync(SugorokuLiveResultInfo resultInfo);

    /// How the opponent looks after the live.
    static GrowthBattleEnemyMaster::EnemyClearStatus SwitchEnemyClearStatus(SugorokuLiveResultFlag liveResultFlag);

    MORE_FIELDS(ZavPopupContentBase, many(4, _mainDeckIcons), _bg, _enemyIcon, _playerResultText, _enemyResultText,
                _playerNameText, _enemyNameText, _winAnimation, _strongEnemyWinAnimation, _defeatAnimation)

  private:
    Task<> LoadPicturesAsync(SugorokuLiveResultInfo result, bool isWin);

    std::vector<Ptr<RawImage>> _mainDeckIcons; ///< by slot
    Ptr<RawImage> _bg, _enemyIcon;
    Ptr<Label> _playerResultText, _enemyResultText, _playerNameText, _enemyNameText;
    Ptr<GameObject> _winAnimation, _strongEnemyWinAnimation, _defeatAnimation; ///< one of them plays
};

} // namespace Zav
