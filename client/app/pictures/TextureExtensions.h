#pragma once
#include "client/Namespace.h"
#include "engine/draw/RenderTexture.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace Zav {

namespace detail {
Task<> BindPictureAsync(Task<std::shared_ptr<Texture>> texture, Ptr<Graphic> image, CancellationToken token,
                        bool transparentLoading);
}

/// Shows that a picture is on its way, then the picture; nothing when there is none, or when it failed, which its
/// caller hears of. Of several for one image, the latest counts.
///
///     BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_jacket, _canceller.Token()).Forget();
template <class T>
requires std::is_convertible_v<std::shared_ptr<T>, std::shared_ptr<Texture>>
Task<> BindAsync(Task<std::shared_ptr<T>> texture, Graphic& image, CancellationToken token = {},
                 bool transparentLoading = false) {
    static_assert(sizeof(T) > 0);
    if constexpr (std::is_same_v<T, Texture>)
        return detail::BindPictureAsync(std::move(texture), image, std::move(token), transparentLoading);
    else
        return detail::BindPictureAsync(
            Hold([texture = std::move(texture)](Held) mutable -> Task<std::shared_ptr<Texture>> {
                co_return co_await texture;
            }),
            image, std::move(token), transparentLoading);
}

/// What a graphic shows while its picture is on its way.
std::shared_ptr<Material> GetLoadingMaterial(const Graphic& graphic);

/// Brings a picture to the graphics card now, so that the frame that first shows it is not late. It may be null.
void PrepareForDrawing(const std::shared_ptr<Sprite>& sprite);

/// A copy of what is drawn there now.
std::shared_ptr<Texture> ToTexture2D(const RenderTexture& picture);
/// As a PNG file; its folder is made.
void SaveFile(const Texture& texture, const std::filesystem::path& path);

/// Replaces the picture of an image, whose corners keep their shape.
Task<> OverwriteImageAsync(Image& image, std::string path, CancellationToken token = {});

/// Gives an image the largest size within another that fits the shape of its picture.
void FixAspect(RawImage& image, Vector2 size);

} // namespace Zav
