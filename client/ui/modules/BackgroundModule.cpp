#include "client/ui/modules/BackgroundModule.h"

#include "client/app/textures/TextureCache.h"
#include "client/ui/grades/GradeBackgroundListView.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::BackgroundModule)

namespace Zav {
namespace {

/// Lays a copy over the `count` backgrounds, which fades out and then ends.
void FadeOutCopy(const GameObject& background, size_t count) {
    GameObject& copy = background.Copy(background.transform().Parent());
    copy.transform().SetSiblingIndex(int(count)); // below the copies that are still fading
    FadeTo(copy.AddComponent<CanvasGroup>(), 0, FadeModuleBase::FadeTime).SetRealTime().OnComplete([&copy] {
        copy.Destroy();
    });
}

} // namespace

Task<> BackgroundModule::ShowAsync(Mode mode, std::string texturePath) {
    if (mode == Mode::Keep)
        co_return;
    const int request = ++_requests;
    std::shared_ptr<Texture> texture = _image->Texture();
    if (!texturePath.empty()) {
        texture = co_await TextureCache::Instance().GetOrLoadAsync(texturePath);
        if (request != _requests || !IsAlive())
            co_return;
        mode = texture ? Mode::Texture : Mode::Basic;
    }
    const bool hasBeenSeen = _canvasGroup->Alpha() > 0;
    const bool isOtherPicture = mode == Mode::Texture && texture != _image->Texture();
    for (size_t i = 0; i < _objects.size(); ++i) {
        const bool isShown = int(i) == int(mode);
        if (_objects[i]->IsActive() && (!isShown || isOtherPicture) && hasBeenSeen)
            FadeOutCopy(*_objects[i], _objects.size());
        _objects[i]->SetActive(isShown);
    }
    _image->SetTexture(std::move(texture));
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
