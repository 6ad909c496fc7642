#include "client/ui/controls/MedleyJacketsView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/music/ChartModel.h"
#include "shared/masters/GradeMusicListMaster.h"

COMPONENT(Zav::MedleyJacketsView)

namespace Zav {
namespace {

constexpr const char* HiddenJacketPath = "music_jacket/music_jacket_hidden.jpg";

std::string GetJacketPath(int musicId, bool useOverwrite = false) {
    return MusicMaster::Get(musicId)->GetTexturePath(DateTimeHelper::Now(), true, useOverwrite);
}

} // namespace

void MedleyJacketsView::SetData(const std::vector<int>& musicIds) {
    for (size_t i = 0; i < musicIds.size(); ++i)
        Show(i, GetJacketPath(musicIds[i]));
}

void MedleyJacketsView::SetData(const std::vector<std::shared_ptr<ChartModel>>& charts, bool useOverwrite) {
    for (size_t i = 0; i < charts.size(); ++i)
        Show(i, GetJacketPath(charts[i]->Master->MusicPrimaryKey, useOverwrite));
}

void MedleyJacketsView::SetData(const GradeMusicListMaster& gradeMaster, int unlockedCount) {
    for (size_t i = 0; i < _jackets.size(); ++i) {
        if (i >= gradeMaster.Charts.size())
            _jackets[i]->gameObject().SetActive(false);
        else if (int(i) > unlockedCount && i < gradeMaster.IsHidden.size() && gradeMaster.IsHidden[i] == 1)
            Show(i, HiddenJacketPath);
        else
            Show(i, GetJacketPath(ChartMaster::Get(gradeMaster.Charts[i])->MusicPrimaryKey));
    }
}

void MedleyJacketsView::Show(size_t index, std::string path) {
    if (index >= _jackets.size())
        return;
    _jackets[index]->gameObject().SetActive(true);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), *_jackets[index]).Forget();
}

} // namespace Zav
