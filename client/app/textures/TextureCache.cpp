#include "client/app/textures/TextureCache.h"

#include "client/app/textures/ZavAssetLoader.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Disposable.h"

namespace Zav {
namespace {

/// The loads that wait for their turn. The next one begins as soon as another has ended, in the same frame.
PerApplication<std::deque<Completion<>>> waiting;

} // namespace

TextureCache& TextureCache::Instance() {
    static PerApplication<std::shared_ptr<TextureCache>> instance{[] { return std::make_shared<TextureCache>(); }};
    return **instance;
}

void TextureCache::ClearAll() {
    Cache::ClearAll();
    _pixels = 0;
}

Task<std::shared_ptr<Texture>> TextureCache::LoadAsync(std::string path) {
    if (_loadings < MaxLoadings)
        ++_loadings;
    else
        co_await waiting->emplace_back();
    const Disposing end = Disposable([this] {
        if (waiting->empty()) {
            --_loadings;
            return;
        }
        Completion<> next = std::move(waiting->front()); // takes this one's place
        waiting->pop_front();
        next.Set();
    });
    auto texture = co_await ZavAssetLoader::LoadAsync<Texture>(path);
    if (texture) {
        const int64_t pixels = int64_t(texture->Width()) * texture->Height();
        if (_pixels + pixels > MaxPixels)
            ClearAll();
        _pixels += pixels;
    }
    co_return texture;
}

} // namespace Zav
