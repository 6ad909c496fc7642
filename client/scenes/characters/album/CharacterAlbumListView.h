#pragma once
#include "client/scenes/characters/album/CharacterAlbumModel.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/lists/SelectableList.h"

namespace engine {
class RenderTexture;
}

namespace Zav {

class CardIllustExpandView;
class CardIllustView;
class PremiumCard;

struct CharacterAlbumListContext {
    Ptr<CardIllustExpandView> ExpandView; ///< shows an illustration in full screen
    /// Renders a card's premium scene. Yields null for a card without one.
    std::function<Task<std::shared_ptr<RenderTexture>>(std::shared_ptr<Card>)> LoadPremiumCardAsync;
    /// The illustration that was tapped last, for all cells.
    std::shared_ptr<std::shared_ptr<Card>> Tapped = std::make_shared<std::shared_ptr<Card>>();
};

/// A tap enlarges the illustration, or explains how to unlock it. A long press opens the card's screen.
class CharacterAlbumListCell : public SelectableListItemViewBase<CharacterAlbumCardData, CharacterAlbumListContext> {
  public:
    void UpdateData(const CharacterAlbumCardData& data) override;

    void Awake() override;

    MORE_FIELDS(SelectableListItemViewBase, own(_holdButton), _playGachaAnimationButton, _cardIllustView, _blackCover)

  private:
    Task<> SelectAsync();
    Task<> ExpandAsync(std::shared_ptr<Card> card);
    static Task<> ShowLimitBreakNeededAsync(std::shared_ptr<Card> card);
    static void OpenCardDetail(int cardId);

    Ptr<HoldButton> _holdButton;
    Ptr<Button> _playGachaAnimationButton;
    Ptr<CardIllustView> _cardIllustView;
    Ptr<GameObject> _blackCover;

    CharacterAlbumCardData _data;
    bool _isOpening = false;
};

using CharacterAlbumGrid =
    SelectableVerticalGridListManager<CharacterAlbumListCell, CharacterAlbumCardData, CharacterAlbumListContext>;

/// The list of illustrations, with the number of unlocked ones above it.
class CharacterAlbumListView : public CharacterAlbumGrid {
  public:
    void Initialize(int unlockedCount, int totalCount);

    MORE_FIELDS(CharacterAlbumGrid, _unlockRate, _cardIllustExpandView)

  private:
    Task<std::shared_ptr<RenderTexture>> LoadPremiumCardAsync(std::shared_ptr<Card> card);

    Ptr<Label> _unlockRate;
    Ptr<CardIllustExpandView> _cardIllustExpandView;
    Ptr<PremiumCard> _premiumCard; ///< the scene shown last
};

} // namespace Zav
