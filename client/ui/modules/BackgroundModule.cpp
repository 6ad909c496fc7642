#include "client/ui/modules/BackgroundModule.h"

#include "client/app/pictures/TextureCache.h"
#include "engine/ui/Canvas.h"

COMPONENT(Zav::BackgroundModule)

namespace Zav {

Task<> BackgroundModule::ShowAsync(Mode mode, std::string texturePath) {
    if (mode == Mode::Keep)
        co_return;
    const int request = ++_requests;
    if (!texturePath.empty()) {
        auto texture = co_await TextureCache::Instance().GetOrLoadAsync(texturePath);
        if (request != _requests || !IsAlive())
            co_return;
        mode = texture ? Mode::Texture : Mode::Basic;
        _image->SetTexture(std::move(texture));
    }
    for (size_t i = 0; i < _objects.size(); ++i)
        _objects[i]->SetActive(int(i) == int(mode));
}

void BackgroundModule::Rescale() { GetComponent<Canvas>()->SetMatchesHeight(true); }

void BackgroundModule::SetGradeBackgroundView(const std::vector<std::shared_ptr<GradeSelectCellModel>>&,
                                              std::shared_ptr<GradeSelectContext>) {
    NotBuilt("GradeBackgroundListView");
}

void BackgroundModule::UpdateTowerGraphic(const GradeSelectCellModel&) { NotBuilt("GradeBackgroundListView"); }

} // namespace Zav
