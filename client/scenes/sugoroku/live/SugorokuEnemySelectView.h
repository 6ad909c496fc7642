#pragma once
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/scenes/sugoroku/hand/SugorokuItemModel.h"
#include "client/ui/controls/LoopText.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class SugorokuMapDeckView;

/// An opponent, its power and the skill that can be won.
class SugorokuEnemySelectCell : public Component {
  public:
    Task<> SetEnemyDataAsync(SugorokuEnemyMaster::Row enemyMaster, SugorokuLive liveData, int playerPower);
    /// Publishes the live of the opponent that the player challenges.
    const Stream<SugorokuLive>& OnSelect() const { return _onSelect; }

    void Awake() override;

    FIELDS(_selectButton, _enemyImage, _enemyNameText, _enemyTotalPowerText, _enemySkillNameText,
           _enemySkillDescriptionText, _handicapInfoButton, _strongEnemyIcon, _strongerColor, _usualColor)

  private:
    Ptr<Button> _selectButton, _handicapInfoButton; ///< the latter only for a strong opponent
    Ptr<RawImage> _enemyImage;
    Ptr<Label> _enemyNameText, _enemyTotalPowerText, _enemySkillNameText;
    Ptr<LoopText> _enemySkillDescriptionText;
    Ptr<GameObject> _strongEnemyIcon;
    Color _strongerColor, _usualColor; ///< of the power of an opponent who is stronger than the player, and of others

    SugorokuLive _live;
    Subject<SugorokuLive> _onSelect;
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

/// Covers the board while the player chooses an opponent.
class SugorokuEnemySelectView : public Component {
  public:
    /// Returns nothing when the player gives up. That is possible only when the deck may not challenge anybody.
    Task<std::optional<SugorokuLive>> SelectEnemyAsync(std::vector<SugorokuLive> lives,
                                                       std::shared_ptr<SugorokuMapLayoutModel> layoutModel,
                                                       std::shared_ptr<SugorokuItemModel> itemModel);

    const Event<>& OnClickMemberChangeButton() const { return _memberChangeButton->OnClick(); }
    const Event<>& OnClickInfoButton() const { return _infoButton->OnClick(); }

    void Awake() override;

    FIELDS(_playerTotalPowerText, _enemySelectCells, _deckView, _giveUpButton, _memberChangeButton,
           _memberChangeItemAmountText, _infoButton)

  private:
    Ptr<Label> _playerTotalPowerText, _memberChangeItemAmountText;
    std::vector<Ptr<SugorokuEnemySelectCell>> _enemySelectCells;
    Ptr<SugorokuMapDeckView> _deckView;
    Ptr<Button> _giveUpButton, _memberChangeButton, _infoButton;
    bool _isDeckShown = false;
};

} // namespace Zav
