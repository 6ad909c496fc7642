#include "client/ui/modules/BackgroundModule.h"

#include "client/app/textures/TextureCache.h"
#include "client/ui/grades/GradeBackgroundListView.h"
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

void BackgroundModule::SetGradeBackgroundView(const std::vector<GradeRow>& models,
                                              std::shared_ptr<GradeSelectListCellContext> context) {
    const auto towers = _gradeListBackground->GetComponent<GradeBackgroundListView>();
    towers->Initialize(std::move(context));
    towers->SetList(models);
}

void BackgroundModule::UpdateTowerGraphic(const GradeSelectListCellModel& model) {
    _gradeListBackground->GetComponent<GradeBackgroundListView>()->UpdateTowerGraphic(model);
}

} // namespace Zav
