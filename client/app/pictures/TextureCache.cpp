/*
 * Loads pictures for the cache, a few at a time, and empties it when their pixels exceed a budget.
 */
#include "client/app/pictures/TextureCache.h"

#include "client/app/pictures/ZavAssetLoader.h"
#include "engine/app/ScopedState.h"

namespace Zav {

TextureCache& TextureCache::Instance() {
    static PerApplication<std::shared_ptr<TextureCache>> instance{[] { return std::make_shared<TextureCache>(); }};
    return **instance;
}

void TextureCache::ClearAll() {
    Cache::ClearAll();
    _pixels = 0;
}

Task<std::shared_ptr<Texture>> TextureCache::LoadAsync(std::string path) {
    co_await Until([this] { return _loadings < MaxLoadings; });
    // Its destructor also frees the place when loading throws; otherwise failures would use up the
    // places and later loads would wait forever.
    struct Loading {
        int& count;
        explicit Loading(int& count) : count(count) { ++count; }
        ~Loading() { --count; }
    } loading(_loadings);
    auto texture = co_await ZavAssetLoader::LoadAsync<Texture>(path);
    if (texture) {
        const int64_t pixels = int64_t(texture->Width()) * texture->Height();
        // Two pictures of 4096 x 4096 have 33,554,432 pixels together, so the second clears the
        // first and the count restarts at 16,777,216.
        if (_pixels + pixels > MaxPixels)
            ClearAll();
        _pixels += pixels;
    }
    co_return texture;
}

} // namespace Zav
