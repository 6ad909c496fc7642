#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// The animated top illustration of a card: a small downloaded scene that a camera films into a texture. Get one from
/// the `PremiumCardManager`.
class PremiumCard : public Component {
  public:
    static constexpr const char* LayerName = "PremiumCard";
    static constexpr int RenderTextureWidth = 1528, RenderTextureHeight = 1016;
    /// The shape in which the texture is to be shown: that of all card art, not its own.
    static constexpr float DisplayAspectRatio = 16.f / 9;

    void Initialize(int cardId);

    /// The texture that shows the scene; the same for all callers. Null when the card has no such scene, or when this
    /// object was destroyed meanwhile.
    Task<std::shared_ptr<RenderTexture>> LoadAsync();

    FIELDS(_camera)

  private:
    Ptr<Camera> _camera; ///< gives way to a camera named "CardCamera" in the scene
    int _cardId = 0;
    std::shared_ptr<RenderTexture> _rendererTexture;
};

/// Shows an illustration, which may be that of a premium card, over the whole screen without distorting it. The image
/// needs an `AspectRatioFitter`.
void CoverScreen(RawImage& image, const std::shared_ptr<Texture>& illustration);

} // namespace Zav
