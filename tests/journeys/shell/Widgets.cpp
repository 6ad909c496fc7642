#include "client/data/player/Player.h"
#include "client/ui/cards/LimitBreakIcon.h"
#include "client/ui/lists/ImageListView.h"
#include "client/ui/menu/InGameQualityPopup.h"
#include "client/ui/navigation/NavigationGadgets.h"
#include "client/ui/popups/ItemImageButton.h"
#include "client/ui/stamps/StampSelectModule.h"
#include "engine/device/DeviceStatus.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Canvas.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(InGameQualityPopup) { co_await (co_await PopupCreator::CreateAsync<InGameQualityPopup>())->ShowAsync(); }

PREVIEW(StampPicker) {
    const auto picker = co_await StampSelectModule::LoadAsync(true);
    picker->Initialize(true);
}

PREVIEW(ShellPopupElements) {
    const auto popup = co_await PopupCreator::CreateAsync<ZavPopupContentBase>();
    popup->transform().Find("MadeParts")->gameObject().SetActive(false);
    popup->SetTitle("Elements");
    (co_await popup->CreateComponentAsync<LimitBreakiconElement>())->Icon().SetIcon(Player::GetProfileDisplayCard(), 4);
    for (const bool isUsable : {true, false}) {
        const auto button = co_await popup->CreateComponentAsync<ItemImageButton>();
        button->AddImage(*StockMaster::Get(StockMaster::CoinId));
        button->SetText("Pay with coins");
        button->SetDisableText("Not enough");
        button->SetInteractable(isUsable);
    }
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
}

/// A card's display with every gadget and the birthday frame, filmed as premium cards are.
PREVIEW(NavigationGadgets) {
    Player::Data()->Profile->FavoriteCardConfig.EnableNavigationCard = true;
    DeviceStatus::Current().batteryLevel = 0.6f;
    co_await Preview::OpenAsync("./NavigationCard.scene",
                                Folders::BuiltInAssets().parent_path() / "tests/journeys/shell");
    GameObject& card = Preview::Stage().Find("Sample/Card")->gameObject();
    card.transform().SetParent(nullptr, Keep::Local);
    const auto texture = std::make_shared<RenderTexture>(1280, 720);
    card.GetComponentInChildren<Camera>()->SetTarget(texture);
    Preview::Stage().Find("Sample")->GetComponent<RawImage>()->SetTexture(texture);
    co_await Delay(0.1);
    card.GetComponentInChildren<NavigationGadgetCanvas>()->IsUnlockedGadget = true;
    Preview::Stage()
        .Find("Sample/Overlay")
        ->GetComponent<RawImage>()
        ->SetTexture(BirthdayFrameViewData::Instance().BirthdayFrameTexture());
}

} // namespace Zav
