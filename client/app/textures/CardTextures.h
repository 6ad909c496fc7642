#pragma once
#include "client/Namespace.h"
#include "engine/core/RectTransform.h"
#include "engine/draw/Sprite.h"
#include "shared/player/Card.h"

namespace Zav {

// The images of a card. Each function returns null when the file does not exist.

Task<std::shared_ptr<Texture>> LoadCardImageAsync(const Card& card);
Task<std::shared_ptr<Texture>> LoadIconImageAsync(const Card& card,
                                                  CardIconTextureSize size = CardIconTextureSize::Normal);
/// Loads the character without the background.
Task<std::shared_ptr<Texture>> LoadTransparentImageAsync(const Card& card);

/// Loads the small chibi figure, in the card's own costume or in that of another card.
Task<std::shared_ptr<Texture>> LoadSDImageAsync(const Card& card, Card::SDPose pose, bool isDj = false);
Task<std::shared_ptr<Texture>> LoadSDImageAsync(Card::SDPose pose, int clothId, bool isDj = false);
/// Returns the sprites by pose.
Task<std::vector<std::shared_ptr<Sprite>>> LoadSDSpriteAllAsync(int clothId, bool isDj = false);

/// Positions an illustration that is taller than its parent so that the head is visible; at home also one that is
/// wider, because banners cover the sides. The excess size defaults to its `SizeDelta`.
void AdjustCardIllustFullScreenPosition(const Card& card, RectTransform& rect,
                                        std::optional<Vector2> overrideSizeDelta = {}, bool isHome = false);

} // namespace Zav
