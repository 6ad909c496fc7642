#pragma once
#include "client/Namespace.h"
#include "engine/draw/RenderTexture.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace Zav {

namespace detail {
Task<> LoadAndBindAsync(Task<std::shared_ptr<Texture>> texture, Ptr<Graphic> image, CancellationToken token,
                        bool transparentLoading);
}

/// Shows a loading state, then the texture. A missing texture shows nothing; a failure shows nothing and is rethrown.
/// The latest request for an image wins.
///
///     BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_jacket, _canceller.Token()).Forget();
template <class T>
requires std::is_convertible_v<std::shared_ptr<T>, std::shared_ptr<Texture>>
Task<> BindAsync(Task<std::shared_ptr<T>> texture, Graphic& image, CancellationToken token = {},
                 bool transparentLoading = false) {
    static_assert(sizeof(T) > 0);
    if constexpr (std::is_same_v<T, Texture>)
        return detail::LoadAndBindAsync(std::move(texture), image, std::move(token), transparentLoading);
    else
        return detail::LoadAndBindAsync(
            Hold([texture = std::move(texture)](Held) mutable -> Task<std::shared_ptr<Texture>> {
                co_return co_await texture;
            }),
            image, std::move(token), transparentLoading);
}

/// Shows a sprite at once, and ignores a texture that is still loading. Null shows nothing.
void BindSprite(std::shared_ptr<Sprite> sprite, Image& image);

/// The material that a graphic shows while its texture loads.
std::shared_ptr<Material> GetLoadingMaterial(const Graphic& graphic);

/// Uploads a sprite to the GPU now, so that its first frame is not late. It may be null.
void PrepareForDrawing(const std::shared_ptr<Sprite>& sprite);

/// Saves a PNG file, creating its folder. Another thread encodes it, since that takes longer than a frame.
Task<> SaveFile(const Texture& texture, std::filesystem::path path);

/// Replaces an image's texture and keeps its nine-slice borders.
Task<> OverwriteImageAsync(Image& image, std::string path, CancellationToken token = {});

/// Fits an image into a size, keeping its texture's aspect ratio.
void FixAspect(RawImage& image, Vector2 size);

} // namespace Zav
