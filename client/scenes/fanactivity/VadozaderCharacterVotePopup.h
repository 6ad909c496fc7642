#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/UseItemSelectView.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

class CharacterCell;

/// A ticket is one vote.
struct VadozaderTicketItemModel : UseItemModel {
    VadozaderTicketItemModel(int itemId, int ownedNum) : UseItemModel(itemId, ownedNum, false) { EffectValue = 1; }
};

/// The tickets with which the player can vote for a character.
class VadozaderCharacterVotePopupModel final : public UseItemSelectModel {
  public:
    explicit VadozaderCharacterVotePopupModel(int characterId);

    const UseItemModels& ItemModels() const override { return _voteTicketItemModels; }

  private:
    UseItemModels _voteTicketItemModels;
};

/// Lets the player choose tickets, and votes with them.
class VadozaderCharacterVotePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// The theme may be `VadozaderUtility::SupporterRankingThemeId`. Returns whether the player has voted.
    Task<bool> ShowAsync(int characterId, int themeId);

    MORE_FIELDS(ZavPopupContentBase, _characterIcon, _themeRankingBannerImage, _supporterRankingBannerImage,
                _useItemSelectView)

  private:
    /// `themeId` is empty for the character's own ranking.
    Task<> VoteAsync(int characterId, std::optional<int> themeId);

    Ptr<CharacterCell> _characterIcon;
    Ptr<RawImage> _themeRankingBannerImage, _supporterRankingBannerImage;
    Ptr<UseItemSelectView> _useItemSelectView;
    std::shared_ptr<VadozaderCharacterVotePopupModel> _model;
    bool _isVoting = false, _hasVoted = false;
};

/// Asks which character the player wants to support. Shows the player's points. Returns `selectedCharacterId` when the
/// popup is closed without a choice.
Task<std::optional<int>> SelectCharacterAsync(std::optional<VadozaderSelfGlobalStatusResponse> vadozaderStatus,
                                              std::optional<int> selectedCharacterId);

} // namespace Zav
