#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/characters/Live2DCharacter.h"

namespace Zav {

/// A card icon that can show the card's character as an animated model before a background, in place of the picture.
class Live2DCardIcon : public CardIcon {
  public:
    static constexpr std::string_view MadeFrom = "ui/cards/Live2DCardTile";

    /// Shows the still picture.
    Task<> SetDataAsync(std::shared_ptr<Shared::Card> card, Settings settings = Settings::Default,
                        CancellationToken cancellationToken = {}) override;
    /// Shows the model. For the card that is already shown, only marks and background change.
    Task<> SetLive2DAsync(std::shared_ptr<Shared::Card> card, int clothId, int backgroundId,
                          Settings settings = Settings::Default, CancellationToken cancellationToken = {});
    /// Fades the model out and removes it.
    Task<> HideAsync(CancellationToken cancellationToken = {});
    /// Does nothing without a model.
    void Talk(Live2DUIChatCategory category);

    /// The card whose model exists; null without one.
    const std::shared_ptr<Shared::Card>& LoadedLive2DCard() const { return _loadedCard; }

    MORE_FIELDS(CardIcon, _character, _characterManager, _characterBackground)

  private:
    Task<> CreateModelAsync(RowOf<CharacterMaster> character, int clothId, CancellationToken token);

    Ptr<Live2DCharacter> _character; ///< shown with its parent
    Ptr<Live2DCharacterManager> _characterManager;
    Ptr<RawImage> _characterBackground;
    std::shared_ptr<Shared::Card> _loadedCard;
};

} // namespace Zav
