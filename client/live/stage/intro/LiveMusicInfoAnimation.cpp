#include "client/live/stage/intro/LiveMusicInfoAnimation.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/pictures/TextureCache.h"
#include "client/app/pictures/TextureExtensions.h"
#include "client/live/engine/flow/LiveStartInfo.h"

COMPONENT(Zav::LiveMusicInfoAnimation)

namespace Zav {

Task<> LiveMusicInfoAnimation::PlayAsync(std::shared_ptr<const LiveStartInfo> info, std::string passiveData) {
    const CancellationToken token = DestroyToken();
    auto show = [](Label& label, const std::string& text) {
        label.gameObject().SetActive(!text.empty());
        label.SetText(text);
    };
    auto music = info->Charts.front()->Master->Music();
    if (info->IsChampionship())
        music = music->GetOverwriteData(DateTimeHelper::Now());
    const auto [title, authors] = info->GetMusicInfo();
    show(*_musicName, title);
    show(*_unitName, info->IsMedley() ? "" : music->UnitName());
    show(*_author, authors);
    show(*_passiveText, passiveData);

    _musicJacket->gameObject().SetActive(!info->IsMedley());
    for (const Ptr<RawImage>& jacket : _medleyMusicJackets)
        jacket->gameObject().SetActive(info->IsMedley());
    co_await LoadJacketsAsync(info);

    _songNameAnimation->Play();
    co_await _songNameAnimation->WaitUntilStopped(token);
    gameObject().Destroy();
}

Task<> LiveMusicInfoAnimation::LoadJacketsAsync(std::shared_ptr<const LiveStartInfo> info) {
    std::vector<Task<>> loads;
    auto load = [&](RawImage& image, const ChartModel& chart, bool useOverwrite) {
        const std::string path = chart.Master->Music()->GetTexturePath(DateTimeHelper::Now(), false, useOverwrite);
        loads.push_back(BindAsync(TextureCache::Instance().GetOrLoadAsync(path), image, DestroyToken()));
    };
    if (info->IsMedley())
        for (size_t i = 0; i < std::min(info->Charts.size(), _medleyMusicJackets.size()); ++i)
            load(*_medleyMusicJackets[i], *info->Charts[i], false);
    else
        load(*_musicJacket, *info->Charts.front(), info->IsChampionship());
    return WhenAll(std::move(loads));
}

} // namespace Zav
