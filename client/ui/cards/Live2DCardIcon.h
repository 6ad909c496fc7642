#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/characters/Live2DCharacter.h"

namespace Zav {

/// A card icon that can show the card's character as an animated model in front of a background.
class Live2DCardIcon : public CardIcon {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/Live2DCardTile";

    /// Shows the still image.
    Task<> SetDataAsync(std::shared_ptr<Shared::Card> card, Settings settings = Settings::Default,
                        CancellationToken cancellationToken = {}) override;
    /// Shows the model. If the card is already shown, only labels and background are updated.
    Task<> SetLive2DAsync(std::shared_ptr<Shared::Card> card, int clothId, int backgroundId,
                          Settings settings = Settings::Default, CancellationToken cancellationToken = {});
    /// Fades the model out and removes it.
    Task<> HideAsync(CancellationToken cancellationToken = {});
    /// Does nothing without a model.
    void Talk(Live2DUIChatCategory category);

    /// The card whose model is loaded; null without one.
    const std::shared_ptr<Shared::Card>& LoadedLive2DCard() const { return _loadedCard; }

    MORE_FIELDS(CardIcon, _character, _characterManager, _characterBackground)

  private:
    Task<> CreateModelAsync(RowOf<CharacterMaster> character, int clothId, CancellationToken token);

    Ptr<Live2DCharacter> _character; ///< shown with its parent
    Ptr<Live2DCharacterManager> _characterManager;
    Ptr<RawImage> _characterBackground;
    std::shared_ptr<Shared::Card> _loadedCard;
    int _latestRequest = 0;
};

} // namespace Zav
