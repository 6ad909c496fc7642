/*
 * Shows a chart's explanations one after another as its measures are reached. `InitializeAsync`
 * collects the rows and pictures of the chart, and `UpdateView` advances through them with a
 * counter that `Reset` sets back to zero.
 */
#include "client/live/stage/lesson/LiveLessonManager.h"

#include "client/app/CameraAdjuster.h"
#include "client/app/textures/TextureCache.h"
#include "engine/core/GameObject.h"
#include "shared/masters/ChartMaster.h"

COMPONENT(Zav::LiveLessonManager)

namespace Zav {
namespace {

Task<std::vector<std::shared_ptr<Texture>>> LoadPicturesAsync(const ChartLessonMaster& row) {
    std::vector<Task<std::shared_ptr<Texture>>> loads;
    // An empty path still adds a null picture, so that the indices keep matching the image slots.
    for (const std::string& path : row.ImagePaths)
        loads.push_back(path.empty() ? Done<std::shared_ptr<Texture>>(nullptr)
                                     : TextureCache::Instance().GetOrLoadAsync("ondemand/Tutorial/" + path));
    return WhenAll(std::move(loads));
}

} // namespace

Task<> LiveLessonManager::InitializeAsync(int chartId) {
    std::vector<Entry> entries;
    std::vector<Task<std::vector<std::shared_ptr<Texture>>>> loads;
    for (const auto& row : ChartLessonMaster::GetList())
        if (row->ChartId == chartId) {
            entries.push_back({row, {}});
            loads.push_back(LoadPicturesAsync(*row));
        }
    auto pictures = co_await WhenAll(std::move(loads));
    for (size_t i = 0; i < entries.size(); ++i)
        entries[i].Textures = std::move(pictures[i]);
    // Replaced only when all pictures have loaded, so `UpdateView` doesn't see entries without
    // them.
    _entries = std::move(entries);
    Reset();
}

void LiveLessonManager::Reset() {
    _shownCount = 0;
    gameObject().SetActive(false);
}

void LiveLessonManager::UpdateView(int measureIndex) {
    constexpr Vector2 Padding = {120, 70};
    // Looks only at the next entry, so the rows must be ordered by measure. With entries at 4 and
    // 8, measure 4 shows the first, 5 to 7 change nothing, and 8 shows the second. After a jump
    // past both, two calls show them in turn.
    if (_shownCount == _entries.size() || measureIndex < _entries[_shownCount].Row->MeasureIndex)
        return;
    const auto& [row, textures] = _entries[_shownCount++];
    _text->SetText(row->Text);
    // An entry without text hides the whole object, pictures included, which ends the previous
    // explanation.
    gameObject().SetActive(!row->Text.empty());
    _textContainer->SetSize(_text->PreferredSize() + Padding);
    for (size_t i = 0; i < _images.size(); ++i) {
        const auto texture = i < textures.size() ? textures[i] : nullptr;
        _images[i]->gameObject().SetActive(texture != nullptr);
        _images[i]->SetTexture(texture);
        if (texture)
            _images[i]->rect().SetSize(texture->Size() * _cameraAdjuster->Scale());
    }
}

} // namespace Zav
