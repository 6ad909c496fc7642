#include "client/scenes/story/media/ComicTopPresenter.h"

#include "client/api/ActionLog.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/scenes/story/media/ComicViews.h"

namespace Zav {
class ComicTopDebugStarter : public ZavDebugStarter<ComicTopPresenter> {};
class ComicViewDebugStarter : public ZavDebugStarter<ComicViewPresenter> {};
} // namespace Zav

COMPONENT(Zav::ComicThumbnailCell)
COMPONENT(Zav::ComicListView)
COMPONENT(Zav::ComicViewPopup)
COMPONENT(Zav::ComicTopPresenter)
COMPONENT(Zav::ComicViewPresenter)
COMPONENT(Zav::ComicTopDebugStarter)
COMPONENT(Zav::ComicViewDebugStarter)

HREF_TARGET(Scene, "ComicTop",
            [](const Zav::HrefValue&) { return Zav::SceneManager::LoadSceneAsync<Zav::ComicTopPresenter>(); })
DEEP_LINK_TARGET(Comic,
                 [](const Zav::DeepLinkData&) { return Zav::SceneManager::LoadSceneAsync<Zav::ComicTopPresenter>(); })

namespace Zav {
namespace {

Task<> OpenComicAsync(ComicCellModel data) {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const auto popup = co_await PopupCreator::CreateAsync<ComicViewPopup>();
    SendAsync(ActionLogType::ComicAction, data.comicMaster->Id).Forget();
    try {
        co_await popup->ShowAsync(data);
    } catch (const Error&) {
        if (popup)
            popup->HideAsync().Forget();
        throw;
    }
}

} // namespace

void ComicThumbnailCell::UpdateData(const ComicCellModel& data) {
    _episodeName->SetText(data.comicMaster->EpisodeNumber);
    BindAsync(GetThumbnailAsync(data.comicMaster->Id), *_thumbnailImage, _loadImageCanceller.Token()).Forget();
    _button->OnClick().Clear();
    AddSE(_button->OnClick()).Subscribe([data] { OpenComicAsync(data).Forget(); });
}

Task<std::shared_ptr<Texture>> ComicThumbnailCell::GetThumbnailAsync(int id) {
    return TextureCache::Instance().GetOrLoadAsync(Format("ondemand/Comic/Thumbnail/thumbnail_{0:0000000}.jpg", id));
}

Task<> ComicViewPopup::ShowAsync(ComicCellModel data) {
    SetTitle(data.comicMaster->EpisodeNumber + ' ' + data.comicMaster->Title);
    const auto page = co_await GetComicContentAsync(data.comicMaster->Id);
    if (!page)
        throw Error("The comic could not be loaded.");
    _comicImage->SetTexture(page);
    _comicImage->gameObject().rect().SetSize(page->Size());
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

Task<std::shared_ptr<Texture>> ComicViewPopup::GetComicContentAsync(int id) {
    return TextureCache::Instance().GetOrLoadAsync(Format("ondemand/Comic/Content/comic_{0:0000000}.jpg", id));
}

Task<> ComicTopPresenter::InitializeAsync() {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Comic, DefinedGameTextType::ComicSelect);
    std::vector<ComicCellModel> comics;
    for (const auto& comic : ComicMaster::GetList())
        if (IsValidTerm(*comic))
            comics.push_back({comic});
    std::ranges::reverse(comics);
    _thumbnailListView->Initialize();
    _thumbnailListView->SetList(std::move(comics));
    SendAsync(ActionLogType::ComicAction, 0).Forget();
    return StandardSceneBase::InitializeAsync();
}

Task<> ComicViewPresenter::InitializeAsync() {
    _titleHeaderModule->UpdateData("ストーリー", "4コマ漫画");
    return StandardSceneBase::InitializeAsync();
}

} // namespace Zav
