/*
 * Edits copies of the profile's card slots, navigation card and options, turning pairs of taps
 * into changes. Each tap method leaves at most one selection: a card of the list, a slot, or the
 * navigation slot. It ends with Publish, which stores the card ids in Player and notifies the
 * subscribers. The profile is updated only after the server has answered, and IsChanged compares
 * the edited state with it. The home settings follow the same pattern in a simpler model without
 * selections.
 */
#include "client/scenes/profile/favorites/FavoriteCardSelectModel.h"

#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/ui/profile/ProfileHelper.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/ICardService.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

using CardPtr = std::shared_ptr<Card>;

CardPtr FindOwnCard(int id) { return Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), id); }

int IdOf(const CardPtr& card) { return card ? card->Id : 0; }

std::vector<int> IdsOf(const std::vector<CardPtr>& cards) {
    // An empty slot becomes 0, so the slots after it keep their positions.
    std::vector<int> ids;
    for (const auto& card : cards)
        ids.push_back(IdOf(card));
    return ids;
}

/// Returns the stored slots, padded to the number that the screen offers.
std::vector<CardPtr> GetStoredCards() {
    const UserProfile& profile = *Player::Data()->Profile;
    std::vector cards{profile.ProfileCard};
    cards.insert(cards.end(), profile.FavoriteCards.begin(), profile.FavoriteCards.end());
    // Resizing only adds empty slots, never cuts any. If MaxCount were 5, a profile card with 2
    // favourites would grow from 3 entries to 6.
    cards.resize(std::max(cards.size(), size_t(1 + FavoriteCard::MaxCount)));
    return cards;
}

bool operator==(const FavoriteCardConfig& a, const FavoriteCardConfig& b) {
    return std::tie(a.EnableUserCloth, a.IsIncludeMainDeck, a.EnableNavigationCard, a.EnableOnlyFavoriteOnLogin,
                    a.EnableAutoUiSetting) == std::tie(b.EnableUserCloth, b.IsIncludeMainDeck, b.EnableNavigationCard,
                                                       b.EnableOnlyFavoriteOnLogin, b.EnableAutoUiSetting);
}

} // namespace

FavoriteCardSelectModel::FavoriteCardSelectModel() : Config(Player::Data()->Profile->FavoriteCardConfig) {
    // Remembered ids win over the profile. The options are not among them, so Config starts from
    // the profile in both cases.
    if (const auto& remembered = *Player::TempFavoriteSettingCardIds) {
        for (const int id : *remembered)
            _favorites.Cards.push_back(FindOwnCard(id));
        _ui.Card = FindOwnCard(*Player::TempUiSettingCardId); // null if the player has removed it
    } else {
        _favorites.Cards = GetStoredCards();
        _ui.Card = Player::Data()->Profile->UiCard;
    }
    Context->IsSelectable = [this](const CardPtr& card) { return IsSelectable(*card); };
    Publish();
}

void FavoriteCardSelectModel::Publish() {
    Player::TempFavoriteSettingCardIds = IdsOf(_favorites.Cards);
    Player::TempUiSettingCardId = IdOf(_ui.Card);
    // The value is forced out even if it is equal, because a tap may have changed only the
    // selected card in Context, which is part of neither value.
    _onUpdate.ForceValue(_favorites);
    _onUiCardUpdate.ForceValue(_ui);
}

// ---- taps

void FavoriteCardSelectModel::SelectCard(const CardPtr& card) {
    // A waiting slot takes the card without checking for duplicates. IsSelectable is the rule that
    // keeps cards already in a slot from being chosen.
    if (_favorites.SelectIndex) {
        AutoSettingUiCard(card);
        _favorites.Cards.at(size_t(*_favorites.SelectIndex)) = card;
        _favorites.SelectIndex.reset();
    } else if (_ui.IsSelecting) {
        // Replacing the whole struct also returns IsSelecting to its default, false.
        _ui = {card};
    } else {
        // Choosing the selected card again drops the selection.
        Context->SelectingCard = IdOf(Context->SelectingCard) == card->Id ? nullptr : card;
    }
    Publish();
}

void FavoriteCardSelectModel::SelectIndex(int index) {
    auto& cards = _favorites.Cards;
    // Tapping an ordinary slot cancels a selection of the navigation slot, so the two are never
    // combined.
    _ui.IsSelecting = false;
    if (const CardPtr card = std::exchange(Context->SelectingCard, nullptr)) {
        AutoSettingUiCard(card);
        cards.at(size_t(index)) = card;
    } else if (_favorites.SelectIndex) {
        // With cards A, B, C, slot 0 selected and slot 2 tapped, the result is C, B, A. Tapping
        // the selected slot again swaps it with itself, which merely ends the selection.
        std::swap(cards.at(size_t(index)), cards.at(size_t(*_favorites.SelectIndex)));
        _favorites.SelectIndex.reset();
    } else {
        _favorites.SelectIndex = index;
    }
    Publish();
}

void FavoriteCardSelectModel::SelectUiFrame() {
    _favorites.SelectIndex.reset();
    if (const CardPtr card = std::exchange(Context->SelectingCard, nullptr)) {
        // An unsuitable card is deselected all the same, and the slot keeps what it had.
        if (card->CanUnlockNavigationUiFunction())
            _ui.Card = card;
    } else {
        _ui.IsSelecting = !_ui.IsSelecting;
    }
    Publish();
}

void FavoriteCardSelectModel::RemoveSelectedCard() {
    if (_favorites.SelectIndex)
        _favorites.Cards.at(size_t(*_favorites.SelectIndex)) = nullptr;
    if (_ui.IsSelecting)
        _ui.Card = nullptr;
    _favorites.SelectIndex.reset();
    _ui.IsSelecting = false;
    Publish();
}

void FavoriteCardSelectModel::AutoSettingUiCard(const CardPtr& card) {
    if (Config.EnableAutoUiSetting && card->CanUnlockNavigationUiFunction())
        _ui.Card = card;
}

// ---- allowed actions

bool FavoriteCardSelectModel::IsFavorite(const Card& card) const {
    return std::ranges::count(IdsOf(_favorites.Cards), card.Id) > 0;
}

bool FavoriteCardSelectModel::IsSelectable(const Card& card) const {
    // While a slot waits for a card, those already in a slot are refused, so that no card fills
    // two slots.
    if (_favorites.SelectIndex)
        return !IsFavorite(card);
    return !_ui.IsSelecting || (card.CanUnlockNavigationUiFunction() && card.Id != IdOf(_ui.Card));
}

bool FavoriteCardSelectModel::UiIconInteractable() const {
    const CardPtr& card = Context->SelectingCard;
    // Without a selected card the slot can be tapped to select it. With one, the tap must be able
    // to change the slot.
    return Config.EnableNavigationCard &&
           (!card || (card->Id != IdOf(_ui.Card) && card->CanUnlockNavigationUiFunction()));
}

bool FavoriteCardSelectModel::FarvoriteIconInteractable() const {
    return !Context->SelectingCard || !IsFavorite(*Context->SelectingCard);
}

bool FavoriteCardSelectModel::IsRemovable() const {
    return (_favorites.SelectIndex && _favorites.Cards.at(size_t(*_favorites.SelectIndex))) ||
           (_ui.IsSelecting && _ui.Card);
}

bool FavoriteCardSelectModel::IsChanged() const {
    const UserProfile& stored = *Player::Data()->Profile;
    // Cards are compared by id. The stored slots are padded as in the constructor, so empty slots
    // at the end do not count as changes.
    return IdsOf(_favorites.Cards) != IdsOf(GetStoredCards()) || IdOf(_ui.Card) != IdOf(stored.UiCard) ||
           !(Config == stored.FavoriteCardConfig);
}

Task<> FavoriteCardSelectModel::SaveAsync() {
    const auto stored = co_await ApiClient::Create<ICardService>().UpdateFavoriteCardsAsync(IdsOf(_favorites.Cards),
                                                                                            Config, IdOf(_ui.Card));
    ProfileHelper::UpdatePlayerFavoriteCardsSettings(stored);
}

// ---- home

HomeScreenDisplayConfigModel::HomeScreenDisplayConfigModel() {
    const HomeScreenDisplayConfig& stored = Player::Data()->Profile->HomeScreenDisplayConfig;
    EnableAutoHideUi = stored.EnableAutoHideUi;
    AutoHideSeconds = stored.AutoHideSeconds;
}

bool HomeScreenDisplayConfigModel::IsChanged() const {
    const HomeScreenDisplayConfig& stored = Player::Data()->Profile->HomeScreenDisplayConfig;
    return EnableAutoHideUi != stored.EnableAutoHideUi || AutoHideSeconds != stored.AutoHideSeconds;
}

Task<> HomeScreenDisplayConfigModel::SaveAsync() {
    if (!IsChanged())
        co_return;
    // Copied before the request, so that the profile receives exactly what was sent even if the
    // model is edited in the meantime.
    const bool isEnabled = EnableAutoHideUi;
    const int seconds = AutoHideSeconds;
    co_await ApiClient::Create<IUserService>().SetHomeUiAutoHideConfigAsync(isEnabled, seconds);
    HomeScreenDisplayConfig& stored = Player::Edit().Profile->HomeScreenDisplayConfig;
    stored.EnableAutoHideUi = isEnabled;
    stored.AutoHideSeconds = seconds;
}

} // namespace Zav
