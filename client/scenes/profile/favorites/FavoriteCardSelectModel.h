#pragma once
#include "client/ui/cards/CardListCell.h"
#include "shared/player/UserProfile.h"

namespace Zav {

/// The favourite cards being edited. A selection is combined with the next one: a card with a slot, a slot with a card,
/// or two slots that are swapped. `Player` keeps the slots while the player visits a card's details.
class FavoriteCardSelectModel : public Retained {
  public:
    using CardPtr = std::shared_ptr<Card>;

    /// The slots, starting with the profile card. An empty slot contains null.
    struct Favorites {
        std::vector<CardPtr> Cards;
        std::optional<int> SelectIndex; ///< the selected slot

        bool operator==(const Favorites&) const = default;
    };
    /// The navigation card, which determines the theme of the screens.
    struct UiSlot {
        CardPtr Card;
        bool IsSelecting = false;

        bool operator==(const UiSlot&) const = default;
    };

    FavoriteCardSelectModel();

    // Call these when the player taps a card of the list, a slot, or the slot of the navigation card.
    void SelectCard(const CardPtr& card);
    void SelectIndex(int index);
    void SelectUiFrame();
    /// Empties the selected slot.
    void RemoveSelectedCard();

    /// Whether there are unsaved changes.
    bool IsChanged() const;
    bool IsRemovable() const;
    // Whether the selected card can be put into the slots.
    bool UiIconInteractable() const;
    bool FarvoriteIconInteractable() const;

    /// Saves everything on the server, then in `Player`.
    Task<> SaveAsync();

    // Publishes the current state at once, then after each tap.
    const Stream<Favorites>& OnUpdate() const { return _onUpdate; }
    const Stream<UiSlot>& OnUiCardUpdate() const { return _onUiCardUpdate; }
    /// Publish this after changing `Config`.
    const Subject<>& OnEnableNavigationCardChange() const { return _onEnableNavigationCardChange; }

    FavoriteCardConfig Config;
    std::shared_ptr<CardListContext> Context = std::make_shared<CardListContext>(); ///< contains the selected card

  private:
    /// If the option is on, a fully trained navigation card is also set as the theme of the screens.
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

/// The settings for hiding home's buttons, while being edited.
struct HomeScreenDisplayConfigModel : Retained {
    HomeScreenDisplayConfigModel();

    bool IsChanged() const;
    /// Sends a request only if there are changes.
    Task<> SaveAsync();

    bool EnableAutoHideUi = false;
    int AutoHideSeconds = 0;
};

} // namespace Zav
