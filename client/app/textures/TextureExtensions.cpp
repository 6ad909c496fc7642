/*
 * Shows textures in graphics with a loading state in between, and has helpers for saving, early
 * drawing and sizing. A component on the graphic's object keeps the graphic's own material and
 * alpha and numbers the requests. Each change of picture runs between Begin and End. A load that
 * ends after a newer Begin finds its number outdated and leaves the graphic alone.
 */
#include "client/app/textures/TextureExtensions.h"

#include "client/app/textures/TextureCache.h"
#include "engine/core/Background.h"
#include "engine/draw/Renderer.h"
#include "engine/storage/Files.h"
#include "framework/extensions/TransformExtensions.h"

namespace Zav {

/// Remembers a graphic's own material and alpha while it shows the loading state.
class LoadingTexture : public Component {
  public:
    /// Starts the loading state. Returns the number of this request.
    int Begin(Graphic& graphic, bool isTransparent) {
        // Only the first of several overlapping requests saves the look. A later one would store
        // the loading material as the graphic's own.
        if (!std::exchange(_isWaiting, true)) {
            _material = graphic.Material();
            // After an empty result the graphic's alpha is the 0 that End set, so the value saved
            // earlier is kept.
            _alpha = _isEmpty ? _alpha : graphic.Alpha();
        }
        graphic.SetMaterial(GetLoadingMaterial(graphic));
        graphic.SetAlpha(isTransparent ? 0 : _alpha);
        return ++_latest;
    }

    bool IsLatest(int wait) const { return wait == _latest; }

    void End(Graphic& graphic, bool hasPicture) {
        _isWaiting = false;
        _isEmpty = !hasPicture;
        graphic.SetMaterial(std::exchange(_material, nullptr));
        graphic.SetAlpha(hasPicture ? _alpha : 0);
    }

  private:
    std::shared_ptr<Material> _material;
    float _alpha = 1;
    int _latest = 0;
    bool _isWaiting = false;
    bool _isEmpty = false; ///< no texture was found; the graphic stays transparent instead of showing a plain rectangle
};

} // namespace Zav

COMPONENT(Zav::LoadingTexture)

namespace Zav {
namespace {

const Shader loading("Zav/Loading", {Shader::Vector("_Size"), Shader::Global("_Time")}, R"(
vec4 Shade() {
    // A slanted highlight that sweeps across the rectangle, at the same speed for every size.
    float place = (uv.x * _Size.x + uv.y * _Size.y * 0.4) / 1200.0 - _Time * 0.5;
    float light = smoothstep(0.35, 0.0, abs(fract(place) - 0.5));
    return Premultiplied(mix(vec3(0.165, 0.141, 0.337), vec3(0.247, 0.212, 0.475), light), color.a);
})");

// The graphic must be an Image or a RawImage, because the second cast is unchecked.
bool HasTexture(const Graphic& graphic) {
    if (auto* image = dynamic_cast<const Image*>(&graphic))
        return image->Sprite() != nullptr;
    return static_cast<const RawImage&>(graphic).Texture() != nullptr;
}

void ShowTexture(Graphic& graphic, const std::shared_ptr<Texture>& texture) {
    if (auto* image = dynamic_cast<Image*>(&graphic))
        image->SetSprite(texture ? std::make_shared<Sprite>(texture) : nullptr);
    else
        static_cast<RawImage&>(graphic).SetTexture(texture);
}

} // namespace

Task<> detail::LoadAndBindAsync(Task<std::shared_ptr<Texture>> loadingTexture, Ptr<Graphic> image,
                                CancellationToken token, bool transparentLoading) {
    Ptr<LoadingTexture> waiting = Zarodor::Extensions::GetOrAddComponent<LoadingTexture>(image->gameObject());
    const int wait = waiting->Begin(*image, transparentLoading);
    std::shared_ptr<Texture> texture;
    std::exception_ptr error;
    // The exception is held back so that the loading state ends before the caller sees it.
    try {
        texture = co_await loadingTexture;
    } catch (...) {
        error = std::current_exception();
    }
    // The graphic may be gone after the wait, or a newer request may own it.
    if (image && waiting->IsLatest(wait)) {
        // A canceled load keeps the previous picture. A failed one clears it, as the texture is
        // still null.
        if (error || !token.IsCanceled())
            ShowTexture(*image, texture);
        // Asks the graphic instead of the result, because after a cancellation an earlier picture
        // may still be there.
        waiting->End(*image, HasTexture(*image));
    }
    if (error)
        std::rethrow_exception(error);
}

void BindSprite(std::shared_ptr<Sprite> sprite, Image& image) {
    const Ptr<LoadingTexture> waiting = Zarodor::Extensions::GetOrAddComponent<LoadingTexture>(image.gameObject());
    // Takes a new request number, which outdates a load in progress. End follows at once and
    // restores the saved material.
    waiting->Begin(image, true);
    image.SetSprite(std::move(sprite));
    waiting->End(image, image.Sprite() != nullptr);
}

std::shared_ptr<Material> GetLoadingMaterial(const Graphic& graphic) {
    // Graphics of the same whole-number size share a material; widths of 200.3 and 200.9 both use
    // the key 200. The weak pointers don't keep it alive, so an expired one is created again.
    static std::map<std::pair<int, int>, std::weak_ptr<Material>> materials;
    const Vector2 size = graphic.rect().Size();
    auto& known = materials[{int(size.x), int(size.y)}];
    auto material = known.lock();
    if (!material) {
        known = material = std::make_shared<Material>(loading);
        material->SetVector("_Size", {size.x, size.y});
    }
    return material;
}

void PrepareForDrawing(const std::shared_ptr<Sprite>& sprite) {
    if (sprite)
        Renderer::Draw(*sprite, Renderer::Flat(0)); // the sprite has no area to draw
}

Task<> SaveFile(const Texture& texture, std::filesystem::path path) {
    // The pixels are read here, before the job is handed over, so the job uses only its captures
    // and not the texture.
    return Background::Run(path.string(), [pixels = texture.Read(), path] {
        std::filesystem::create_directories(path.parent_path());
        WriteFileSafely(path, pixels.EncodePng());
    });
}

Task<> OverwriteImageAsync(Image& image, std::string path, CancellationToken token) {
    // The image can be destroyed during the load, so this pointer is checked afterwards and the
    // reference is no longer used.
    Ptr<Image> target = image;
    auto texture = co_await TextureCache::Instance().GetOrLoadAsync(path);
    if (!texture || !target || token.IsCanceled())
        co_return;
    const auto& before = target->Sprite();
    target->SetSprite(std::make_shared<Sprite>(texture, Rect{0, 0, texture->Size().x, texture->Size().y},
                                               Vector2{0.5f, 0.5f}, 100.f, before ? before->GetBorders() : Borders()));
    target->SetColor(Color::White); // the tint belonged to the previous sprite
}

void FixAspect(RawImage& image, Vector2 size) {
    if (!image.Texture())
        return;
    const Vector2 picture = image.Texture()->Size();
    // The smaller ratio makes both sides fit: a 400 by 200 texture in 100 by 100 is scaled by 0.25
    // to 100 by 50.
    image.rect().SetSize(picture * std::min(size.x / picture.x, size.y / picture.y));
}

} // namespace Zav
