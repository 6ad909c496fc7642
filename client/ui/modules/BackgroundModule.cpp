#include "client/ui/modules/BackgroundModule.h"

#include "client/app/pictures/TextureCache.h"

COMPONENT(Zav::BackgroundModule)

namespace Zav {

Task<> BackgroundModule::ShowAsync(Mode mode, std::string texturePath) {
    if (mode == Mode::Keep)
        co_return;
    if (!texturePath.empty()) {
        mode = Mode::Texture;
        _image->SetTexture(co_await TextureCache::Instance().GetOrLoadAsync(texturePath));
    }
    for (size_t i = 0; i < _objects.size(); ++i)
        _objects[i]->SetActive(int(i) == int(mode));
}

} // namespace Zav
