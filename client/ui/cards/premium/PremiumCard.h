#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// The animated premium illustration of a card: a small downloaded scene that a camera renders into a texture. Create
/// it through the `PremiumCardManager`.
class PremiumCard : public Component {
  public:
    static constexpr const char* LayerName = "PremiumCard";
    static constexpr int RenderTextureWidth = 1528, RenderTextureHeight = 1016;
    /// The aspect ratio for displaying the texture. It is that of all card illustrations, and differs from the
    /// texture's own.
    static constexpr float DisplayAspectRatio = 16.f / 9;

    void Initialize(int cardId);

    /// Returns the texture with the rendered scene, which all callers share. Null when the card has no such scene, or
    /// when this object has been destroyed meanwhile.
    Task<std::shared_ptr<RenderTexture>> LoadAsync();

    FIELDS(_camera)

  private:
    Ptr<Camera> _camera; ///< replaced by a camera named "CardCamera" in the scene, if there is one
    int _cardId = 0;
    std::shared_ptr<RenderTexture> _rendererTexture;
};

/// Shows an illustration, which may be that of a premium card, across the whole screen without distortion. The image
/// needs an `AspectRatioFitter`.
void CoverScreen(RawImage& image, const std::shared_ptr<Texture>& illustration);

} // namespace Zav
