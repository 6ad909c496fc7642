#pragma once
#include "engine/draw/Camera.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zarodor::Addons::Live2D {

/// Brings a model onto a canvas: a camera of its own draws it into a texture, which an image (the display) shows. Fades
/// and colour filters act on the display, so the model's layers never show through each other.
class Live2DCharacterCrossFader final : public Component {
  public:
    enum class FadeDirection { In, Out };

    static constexpr const char* LayerName = "Live2DCharacter";

    /// Both are destroyed with the model.
    Ptr<RawImage> CharaDisplay;
    Ptr<Camera> Live2DCharaCamera;

    /// Moves the model into a free height band below `parent`, and sets up camera and display. Called once.
    void CreateRenderTexture(Ptr<RawImage> charaDisplay, Transform& parent);
    /// While the camera is off, the display keeps the last picture.
    void SetCameraActive(bool isActive);

    float Opacity() const { return CharaDisplay ? CharaDisplay->Alpha() : 0; }
    void SetOpacity(float value);

    /// `fadeTime` is for the whole way from 0 to 1. A newer fade ends the running one, whose task completes normally.
    Task<> FadeAsync(FadeDirection direction, float fadeTime);
    Task<> FadeInAsync(float fadeTime) { return FadeAsync(FadeDirection::In, fadeTime); }
    Task<> FadeOutAsync(float fadeTime) { return FadeAsync(FadeDirection::Out, fadeTime); }
    FadeDirection LatestFade() const { return _latestFade; }

    /// Darkens, turns to sepia or tints, depending on the name. Darkness covers the top `maskRange` of the picture,
    /// with an edge that is `borderBlur` high; both are fractions of its height.
    void ApplyFilter(const std::string& filterName, const std::string& hexColor, float duration, float maskRange,
                     float borderBlur);
    void Tint(const std::shared_ptr<Material>& material, const std::string& hex, float duration);
    void Darken(const std::shared_ptr<Material>& material, const std::string& hex, float duration);
    void Sepia(const std::shared_ptr<Material>& material, float duration);
    /// The same material for the same shader and id.
    static std::shared_ptr<Material> GetMaterial(const std::string& shader, int id);

    void OnEnable() override { ShowPicture(true); }
    void OnDisable() override { ShowPicture(false); }

  private:
    /// An inactive model costs neither a render pass nor the painting of an empty display.
    void ShowPicture(bool isShown);
    void FadeInFilter(const std::shared_ptr<Material>& material, const char* weight, float duration);

    std::shared_ptr<RenderTexture> _renderTex;
    float _yOffset = 0;
    bool _isCameraActive = true;
    FadeDirection _latestFade = FadeDirection::In;
    AutoCancellationTokenSource _fadeCancellationTokenSource{*this};
};

} // namespace Zarodor::Addons::Live2D
