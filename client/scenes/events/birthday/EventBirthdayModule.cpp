#include "client/scenes/events/birthday/EventBirthdayModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/data/saves/BirthdayPageSaveData.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"

COMPONENT(Zav::EventBirthdayModule)

namespace Zav {

Task<> EventBirthdayModule::InitializeAsync(BirthdayPageMaster::Row master, std::function<void()> renderMenuButton) {
    co_await EventModuleBase::InitializeAsync();
    _master = std::move(master);
    BindLinks();
    BindTrial(std::move(renderMenuButton));
}

void EventBirthdayModule::BindLinks() {
    const auto shop = _master->ExchangeShop();
    _exchangeShopButton->gameObject().SetActive(shop != nullptr);
    AddSE(_exchangeShopButton->OnClick()).Subscribe([shop] {
        ExchangeShopListPresenter::LoadShopAsync(shop).Forget();
    });

    const auto tour = _master->Tours();
    _tourButton->gameObject().SetActive(tour != nullptr);
    AddSE(_tourButton->OnClick()).Subscribe([tour] { QuestMapPresenter::LoadAsync(tour).Forget(); });
    _tourTutorialButton->SetLock();

    const auto gacha = _master->Gacha();
    _gachaButton->gameObject().SetActive(gacha != nullptr);
    if (gacha)
        GachaSaveData::Load().UpdateFirstGachaId(gacha->Id);
    AddSE(_gachaButton->OnClick()).Subscribe([] { GachaTopPresenter::LoadAsync({}).Forget(); });
}

void EventBirthdayModule::BindTrial(std::function<void()> onChange) {
    const bool isHidden = _master->IsHideNavigationToggle() || !_master->NVCard();
    _naviButton->gameObject().SetActive(!isHidden);
    _naviToggle->gameObject().SetActive(!isHidden);
    if (isHidden)
        return;
    const bool isOpen = _master->IsValidNVTrialTerm(DateTimeHelper::Now());
    _naviButton->SetInteractable(isOpen);
    _naviToggle->SetInteractable(isOpen);
    for (const auto& object : {_normalToggleText, _normalToggleImageGroup})
        object->SetActive(isOpen);
    for (const auto& object : {_disabledToggleText, _disabledToggImageGroup})
        object->SetActive(!isOpen);

    _naviToggle->SetOn(BirthdayPageSaveData::Load().NavigationTrialBirthdayPageId == _master->Id);
    AddSE(_naviButton->OnClick()).Subscribe([this] { UpdateToggle(!_naviToggle->IsOn()); });
    _naviToggle->OnChanged().Subscribe([id = _master->Id, onChange](bool isOn) {
        BirthdayPageSaveData::Load().SaveNavigationTrialCardId(isOn ? id : 0);
        onChange();
    });
}

} // namespace Zav
