#pragma once
#include "engine/draw/Camera.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zarodor::Addons::Live2D {

/// Shows a model on a canvas: a separate camera renders it to a texture, which an image (the display) shows. Fades and
/// colour filters apply to the display, so that the model's layers do not become visible through each other.
class Live2DCharacterCrossFader final : public Component {
  public:
    enum class FadeDirection { In, Out };

    static constexpr const char* LayerName = "Live2DCharacter";

    /// Both are destroyed with the model:
    Ptr<RawImage> CharaDisplay;
    Ptr<Camera> Live2DCharaCamera;

    /// Moves the model to a free height below `parent`, and sets up camera and display. Call once.
    void CreateRenderTexture(Ptr<RawImage> charaDisplay, Transform& parent);
    /// While the camera is off, the display keeps its last image.
    void SetCameraActive(bool isActive);

    float Opacity() const { return CharaDisplay ? CharaDisplay->Alpha() : 0; }
    void SetOpacity(float value);

    /// `fadeTime` is the duration of a full fade from 0 to 1. A newer fade ends the running one, whose task completes
    /// normally.
    Task<> FadeAsync(FadeDirection direction, float fadeTime);
    Task<> FadeInAsync(float fadeTime) { return FadeAsync(FadeDirection::In, fadeTime); }
    Task<> FadeOutAsync(float fadeTime) { return FadeAsync(FadeDirection::Out, fadeTime); }
    FadeDirection LatestFade() const { return _latestFade; }

    /// Darkens, applies sepia or tints, depending on the name. The darkness covers the top `maskRange` of the image,
    /// with a soft edge of the height `borderBlur`; both are fractions of its height.
    void ApplyFilter(const std::string& filterName, const std::string& hexColor, float duration, float maskRange,
                     float borderBlur);
    void Tint(const std::shared_ptr<Material>& material, const std::string& hex, float duration);
    void Darken(const std::shared_ptr<Material>& material, const std::string& hex, float duration);
    void Sepia(const std::shared_ptr<Material>& material, float duration);
    /// Returns the same material for the same shader and id.
    static std::shared_ptr<Material> GetMaterial(const std::string& shader, int id);

    void OnEnable() override { ShowPicture(true); }
    void OnDisable() override { ShowPicture(false); }

  private:
    /// Disables the camera and the display of an inactive model, to save their rendering.
    void ShowPicture(bool isShown);
    void FadeInFilter(const std::shared_ptr<Material>& material, const char* weight, float duration);

    std::shared_ptr<RenderTexture> _renderTex;
    float _yOffset = 0;
    bool _isCameraActive = true;
    FadeDirection _latestFade = FadeDirection::In;
    AutoCancellationTokenSource _fadeCancellationTokenSource{*this};
};

} // namespace Zarodor::Addons::Live2D
