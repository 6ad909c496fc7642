/*
 * Prepares the credits of a season and reacts while they scroll. InitializeAsync selects the rows,
 * hands their text to the view, downloads and loads the images and music, and only then starts the
 * scroller. From then on the scroller publishes line numbers, and ReachLine looks them up in two
 * maps to change the image or the music. CloseAsync undoes what the screen has changed for the
 * whole app.
 */
#include "client/scenes/credits/StaffCreditPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/scenes/credits/StaffCreditView.h"
#include "client/ui/download/DownloadModule.h"
#include "engine/device/ScreenSleep.h"

namespace Zav {

class StaffCreditDebugStarter : public ZavDebugStarter<StaffCreditPresenter> {};

Task<> StaffCreditPresenter::InitializeAsync(int seasonId, bool backTitle) {
    const auto rows = StaffCreditMaster::Where([seasonId](auto& row) {
                          return row->SeasonId == seasonId && row->Category < StaffCreditCategory::EndPlay;
                      }).ToList();
    _creditView->Initialize(rows);

    const auto picturePath = [](const auto& row) { return "ondemand/StaffCredit/" + row->ImageFileName; };
    std::vector<std::string> files;
    // Index and line number belong together here, so the rows must stay in the order in which the
    // view was given them.
    for (size_t i = 0; i < rows.size(); ++i) {
        if (!rows[i]->ImageFileName.empty())
            files.push_back(picturePath(rows[i]));
        if (!rows[i]->BGMFileName.empty()) {
            // Lines are counted from zero, so the music of row 0 is stored under 1 and starts when
            // the second line is reached.
            _bgmData[int(i) + 1] = rows[i]->BGMFileName;
            files.push_back("plain/bgm/" + rows[i]->BGMFileName + ".acb");
        }
    }
    auto missing = Zarodor::AssetManagement::RevisionManager::Instance().GetNeedsDownloadFiles(files);
    // Must finish before the textures are loaded below, since their files may not be on the device
    // yet.
    co_await DownloadModule::DownloadAsync(std::move(missing), {.UIType = DownloadUIType::Tips});
    std::vector<Task<>> loads;
    for (size_t i = 0; i < rows.size(); ++i)
        if (const auto& row = rows[i]; !row->ImageFileName.empty())
            loads.push_back(
                LoadPictureAsync(int(i) + 1, picturePath(row), {float(row->ImageOffsetX), float(row->ImageOffsetY)}));
    co_await WhenAll(std::move(loads));

    // Subscribed before the scroller gets its text, so that no line is missed, and after loading,
    // so that the maps are complete.
    _scroller->OnScroll().Subscribe([this](int line) { ReachLine(line); });
    _scroller->Initialize(_creditView->CreditTextInfo());
    _backButtonModule->BackTitle = backTitle;
    if (backTitle) // locked during the tutorial, but the title's menu is open to everybody
        _backButtonModule->SetInteractable(true);
    // Nobody has to touch the screen while the credits run, so it would otherwise turn off.
    // CloseAsync allows it again.
    ScreenSleep::SetAllowed(false);
}

Task<> StaffCreditPresenter::LoadPictureAsync(int line, std::string path, Vector2 offset) {
    auto texture = co_await TextureCache::Instance().GetOrLoadAsync(path);
    // Each load writes to its own line, so the order in which they finish does not matter.
    _imageData[line] = {std::move(texture), offset};
}

void StaffCreditPresenter::ReachLine(int line) {
    // Lines without an entry change nothing: the current image and music go on.
    if (const auto picture = _imageData.find(line); picture != _imageData.end())
        _creditView->SetImageAsync(picture->second.texture, picture->second.offset).Forget();
    if (const auto music = _bgmData.find(line); music != _bgmData.end()) {
        constexpr int FadeMilliseconds = 500;
        SoundPlayer::BGM().SetFadeTime(FadeMilliseconds);
        SoundPlayer::BGM().SetVolume(1);
        SoundPlayer::BGM().Play(SoundPlayer::BGMPrefix + music->second, 0, 0, 0);
    }
}

Task<> StaffCreditPresenter::CloseAsync() {
    ScreenSleep::SetAllowed(true);
    // Releases the presenter's own references to the textures before the cache is cleared below.
    _imageData.clear();
    _bgmData.clear(); // the next screen's music must not be replaced during the fade
    TextureCache::Instance().ClearAll();
    return FadeModuleBase::CloseAsync();
}

} // namespace Zav

COMPONENT(Zav::StaffCreditPresenter)
COMPONENT(Zav::StaffCreditDebugStarter)
