#include "client/scenes/gacha/top/GachaTopRemasterSelectPickUpView.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "framework/assetmanagement/RevisionManager.h"

COMPONENT(Zav::GachaTopRemasterSelectPickUpView)

namespace Zav {

void GachaTopRemasterSelectPickUpView::Render(GachaDrawMaster::Row master, std::vector<int> selectedCardIds) {
    _master = master;
    _selectedCardIds = std::move(selectedCardIds);
    const auto gacha = master ? master->Gacha() : nullptr;
    const bool isRemaster = gacha && gacha->IsRemasterGacha();
    const auto pickup = RemasterGachaPickupMaster::GetOrDefault(gacha ? gacha->Id : 0);
    const bool isFull = pickup && pickup->IsMaxSelected(_selectedCardIds);
    gameObject().SetActive(isRemaster && !isFull);
    _objBackground->SetActive(isRemaster && !isFull);
    _changeMemberButton->gameObject().SetActive(isRemaster && isFull);
    if (!isRemaster || isFull)
        return;
    const std::string path = Format(TextImageFilePath, gacha->Id);
    const CancellationToken token = _loadCanceller.Token();
    if (Zarodor::AssetManagement::RevisionManager::Instance().ServerItems().contains(path))
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_textImage, token).Forget();
    else
        BindSprite(_defaultTextImage, *_textImage);
}

Stream<GachaTopRemasterSelectPickUpView::Selection> GachaTopRemasterSelectPickUpView::OnClickSelectMember() const {
    return Stream<Selection>([this](Observer<Selection> observer) {
        const auto publish = [this, observer] { observer.next({_master, _selectedCardIds}); };
        const Disposable select = AddSE(_selectMemberButton->OnClick()).Subscribe(publish);
        const Disposable change = AddSE(_changeMemberButton->OnClick()).Subscribe(publish);
        return Disposable([select, change] { select.Dispose(), change.Dispose(); });
    });
}

} // namespace Zav
