#pragma once
#include "client/scenes/gacha/results/GachaResultIcon.h"
#include "client/ui/controls/StockItemAmountChangeView.h"
#include "client/ui/lists/ReusableList.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

/// The cards of one draw, and the shells from duplicates.
class GachaResultInfoPanel : public ReusableList<GachaResultIcon> {
  public:
    /// Completes when the images are loaded. With `isRenderImmediately` the reveal is skipped. With
    /// `canShowCardDetail`, a long press on a new card opens its details.
    Task<> PrepareGachaResultsAsync(GachaResponse response, std::vector<GachaCard> drawCards,
                                    GachaDrawMaster::Row drawMaster, bool isRenderImmediately, bool canShowCardDetail,
                                    CancellationToken cancellationToken = {});
    /// For a preliminary result that brings no more shells.
    void HideShells();
    /// Reveals the cards. `onShowedCards` is called when all of them have appeared; it may be empty.
    Task<> PlayShowAnimationAsync(std::function<void()> onShowedCards, CancellationToken cancellationToken);
    /// Fires when any card is tapped.
    const Event<>& OnClickCard() const { return _onClickCard; }
    /// Starts at 0. A negative value hides the number.
    void SetResultSequence(int sequence);

    MORE_FIELDS(ReusableList<GachaResultIcon>, _frame, optional(_soundShellAttention),
                optional(_soundShellAmountChange), optional(_resultText), _singleCardScale)

  protected:
    void InitializeCell(GachaResultIcon& icon) override;

  private:
    /// `total` came with the drawn cards.
    void ShowShells(const GachaMaster& gacha, const GachaResponse& response, int total);
    void FitFrame(size_t cardCount);
    std::vector<Ptr<GachaResultIcon>> ShownIcons() const;

    Ptr<RectTransform> _frame; ///< the parent of the card container
    Ptr<Label> _soundShellAttention;
    Ptr<StockItemAmountChangeView> _soundShellAmountChange;
    Ptr<Label> _resultText; ///< shown with its parent
    float _singleCardScale = 1;

    std::optional<Vector2> _usualSize; ///< the normal size of the frame
    bool _isRenderImmediately = false;
    Event<> _onClickCard{*this};
};

} // namespace Zav
