#pragma once
#include "client/ui/cards/CardListCell.h"
#include "shared/player/UserProfile.h"

namespace Zav {

/// The choice of favourite cards while the player edits it. A pick waits for its counterpart: a card for a slot, a slot
/// for a card, or a second slot to swap with. `Player` keeps the slots over a visit to a card's details.
class FavoriteCardSelectModel : public Retained {
  public:
    using CardPtr = std::shared_ptr<Card>;

    /// The slots, the one of the profile card first. An empty one has no card.
    struct Favorites {
        std::vector<CardPtr> Cards;
        std::optional<int> SelectIndex; ///< the picked slot

        bool operator==(const Favorites&) const = default;
    };
    /// The card that gives the screens their look.
    struct UiSlot {
        CardPtr Card;
        bool IsSelecting = false;

        bool operator==(const UiSlot&) const = default;
    };

    FavoriteCardSelectModel();

    // What the player taps: a card of the list, a slot, the slot of the navigation card.
    void SelectCard(const CardPtr& card);
    void SelectIndex(int index);
    void SelectUiFrame();
    /// Empties the picked slot.
    void RemoveSelectedCard();

    /// Whether anything differs from what is stored.
    bool IsChanged() const;
    bool IsRemovable() const;
    // Whether the slots can take the picked card.
    bool UiIconInteractable() const;
    bool FarvoriteIconInteractable() const;

    /// Stores everything on the server, and then in `Player`.
    Task<> SaveAsync();

    // The current state at once, then after each tap.
    const Stream<Favorites>& OnUpdate() const { return _onUpdate; }
    const Stream<UiSlot>& OnUiCardUpdate() const { return _onUiCardUpdate; }
    /// Publish it after changing `Config`.
    const Subject<>& OnEnableNavigationCardChange() const { return _onEnableNavigationCardChange; }

    FavoriteCardConfig Config;
    std::shared_ptr<CardListContext> Context = std::make_shared<CardListContext>(); ///< has the picked card

  private:
    /// If the player wishes so, a grown navigation card also becomes the one of the screens.
    void AutoSettingUiCard(const CardPtr& card);
    bool IsSelectable(const Card& card) const;
    bool IsFavorite(const Card& card) const;
    void Publish();

    Favorites _favorites;
    UiSlot _ui;
    ReactiveProperty<Favorites> _onUpdate;
    ReactiveProperty<UiSlot> _onUiCardUpdate;
    Subject<> _onEnableNavigationCardChange;
};

/// When home hides its buttons, while the player edits it.
struct HomeScreenDisplayConfigModel : Retained {
    HomeScreenDisplayConfigModel();

    bool IsChanged() const;
    /// Asks the server only after a change.
    Task<> SaveAsync();

    bool EnableAutoHideUi = false;
    int AutoHideSeconds = 0;
};

} // namespace Zav
