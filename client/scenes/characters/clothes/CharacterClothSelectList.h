#pragma once
#include "client/scenes/characters/clothes/ClothSaveData.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Shared {
struct CardMaster;
struct ClothMaster;
} // namespace Shared

namespace Zav {

ENUM(CharacterClothSelectStatus, Settable,
     Locked,     ///< not owned
     CurrentSet, ///< worn in the whole game
     TryOn,      ///< only shown on this screen
     LockedTryOn ///< like `TryOn`, but not owned
)

/// Shows the small figure in a costume, at the size of its texture.
Task<> BindClothImageAsync(Ptr<Image> image, int clothId, CancellationToken token);

/// A costume of a card, or one that is independent of cards.
struct CharacterClothSelectData {
    CharacterClothSelectData(int viewedClothId, RowOf<CardMaster> card, RowOf<ClothMaster> cloth);

    RowOf<CardMaster> Card;
    RowOf<ClothMaster> Cloth;
    CharacterClothSelectStatus Status = CharacterClothSelectStatus::Settable;

    int ClothId() const;
    std::string Name() const;

    /// Whether the player owns the card or costume with that id.
    static bool IsOwned(int clothId);

  private:
    CharacterClothSelectStatus GetClothStatus(int viewedClothId) const;
};

struct CharacterClothSelectListContext {
    std::function<Task<bool>()> LoadSceneConfirmer; ///< asks whether the screen may be left
    ClothSaveData SaveData;
};

class CharacterClothSelectListCell
    : public SelectableListItemViewBase<CharacterClothSelectData, std::shared_ptr<CharacterClothSelectListContext>> {
  public:
    void UpdateData(const CharacterClothSelectData& data) override;

    MORE_FIELDS(SelectableListItemViewBase, _icon, _statusObjects, _infoButton, _newBadge, _loopText)

  private:
    Ptr<Image> _icon;
    std::vector<Ptr<GameObject>> _statusObjects; ///< by status
    Ptr<Button> _infoButton;
    Ptr<GameObject> _newBadge;
    Ptr<LoopText> _loopText;
    Zarodor::AutoCancellationTokenSource _canceller{*this}, _nameLoopTextCanceller{*this};
};

class CharacterClothSelectListManager
    : public SelectableVerticalGridListManager<CharacterClothSelectListCell, CharacterClothSelectData,
                                               std::shared_ptr<CharacterClothSelectListContext>> {};

} // namespace Zav
