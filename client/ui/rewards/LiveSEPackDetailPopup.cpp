#include "client/ui/rewards/LiveSEPackDetailPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/saves/LiveSEPackSaveData.h"
#include "client/ui/controls/Marquee.h"
#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::LiveSEPackDetailPopup)

namespace Zav {

void BindPackImage(const LiveSEPackMaster::Row& pack, Graphic& image) {
    BindAsync(pack ? TextureCache::Instance().GetOrLoadAsync(pack->GetTexturePath()) : Done(std::shared_ptr<Texture>()),
              image, image.DestroyToken())
        .Forget();
}

void ShowPackLimit(Label& label, std::optional<DateTime> end) {
    label.transform().Parent()->gameObject().SetActive(end.has_value());
    if (end)
        label.SetText(Format(DefinedGameTextType::EndAt, DateTimeHelper::ToStringJP(*end, "MM/dd HH:mm")));
}

Task<> LiveSEPackDetailPopup::ShowAsync(LiveSEPackMaster::Row master) {
    const LiveSEPackModel model(master, Player::Data()->Inventory.LiveSEPacks.contains(master->Id),
                                LiveSEPackSaveData::LoadShared()->HasNewLiveSEPack({master->Id}));
    co_await ShowPopupAsync<LiveSEPackDetailPopup>(model);
}

Task<> LiveSEPackDetailPopup::ShowAsync(LiveSEPackModel model) {
    SetTitle(DefinedGameTextType::LiveSEPackDetail);
    BindPackImage(model.Master, *_jacketImage);
    _packName->SetText(model.Master->Name);
    _categoryName->SetText(Zarodor::Helpers::EnumHelper::GetName(model.Master->Category));
    _summary->SetText(model.Master->Summary);
    ShowPackLimit(*_availableLimiText, model.GetAvailableLimit());
    ShowPackLimit(*_purchaseLimiText, model.GetPurchaseLimit());
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
    PlayMarquee(*_packName, DestroyToken());
}

} // namespace Zav
