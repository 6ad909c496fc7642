#include "client/scenes/events/birthday/BirthdayPagePresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/saves/BirthdayPageSaveData.h"
#include "client/scenes/events/EventPieces.h"
#include "client/scenes/events/birthday/EventBirthdayModule.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

using Text = DefinedGameTextType;

Task<> BirthdayPagePresenter::LoadAsync(BirthdayPageMaster::Row master) {
    return OpenScreenAsync<BirthdayPagePresenter>(master);
}

Task<> BirthdayPagePresenter::InitializeAsync(BirthdayPageMaster::Row master) {
    _master = std::move(master);
    _overrideBGMFilePath = GetMusicPath(_master->BGMPath);
    _titleHeaderModule->gameObject().SetActive(false);
    LoadTopPiecesAsync(_master->TopPath, _backContainer, _frontContainer).Forget();
    ShowBackgroundAsync().Forget();
    co_await LoadModuleAsync();
}

Task<> BirthdayPagePresenter::LoadModuleAsync() {
    const auto render = [screen = Ptr<BirthdayPagePresenter>(*this)] {
        if (screen)
            screen->RenderNavigationUI();
    };
    _module = co_await SceneManager::LoadModuleAsync<EventBirthdayModule>(
        [page = _master, render](EventBirthdayModule& module) { return module.InitializeAsync(page, render); });
}

Task<> BirthdayPagePresenter::ShowBackgroundAsync() {
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(_master->BirthdayPageBackgroundUrl()), *_background,
                       DestroyToken());
    ShowPeriod();
}

void BirthdayPagePresenter::ShowPeriod() {
    if (const auto& place = _master->BirthdayDatePositions; place.size() >= 2)
        Zarodor::Extensions::SetLocalPositionXY(_period->transform(), float(place[0]), float(place[1]));
    const char* format =
        _master->StartDate.Year() == _master->EndDate.Year() ? "{0:MM/dd HH:mm}" : "{0:yyyy/MM/dd HH:mm}";
    _period->SetText(
        Format(Text::DateTimeFromXToY, Format(format, _master->StartDate), Format(format, _master->EndDate)));
}

Task<> BirthdayPagePresenter::OpenAsync() { return WhenAll(StandardSceneBase::OpenAsync(), _module->ShowAsync()); }

Task<> BirthdayPagePresenter::FinishOpenAsync() {
    co_await StandardSceneBase::FinishOpenAsync();
    co_await OfferTrialAsync();
}

Task<> BirthdayPagePresenter::OfferTrialAsync() {
    auto record = BirthdayPageSaveData::Load();
    const auto card = _master->NVCard();
    if (!card || _master->IsHideNavigationToggle() || record.IsDisplayed(_master->Id) ||
        !_master->IsValidNVTrialTerm(DateTimeHelper::Now()))
        co_return;
    record.SetDisplayed(_master->Id);
    if (co_await Popup().ShowOkCancelPopupAsync(Format(Text::BirthdayNavigationPopupText, card->Character()->FullName),
                                                Text::BirthdayNavigationNo, Text::BirthdayNavigationYes))
        _module->UpdateToggle(true);
}

class BirthdayPageDebugStarter : public ZavDebugStarter<BirthdayPagePresenter> {
    Task<> InitializeAsync(BirthdayPagePresenter& screen) override {
        return screen.InitializeAsync(BirthdayPageMaster::GetList().ToList().at(0));
    }
};

} // namespace Zav

COMPONENT(Zav::BirthdayPagePresenter)
COMPONENT(Zav::BirthdayPageDebugStarter)

// The value contains the id of the page.
HREF_TARGET(Scene, "BirthdayPage", [](const Zav::HrefValue& value) {
    using namespace Zav;
    const auto page = BirthdayPageMaster::GetOrDefault(value.Number(1).value_or(0));
    return page && IsValidTerm(*page) ? BirthdayPagePresenter::LoadAsync(page)
                                      : Popup().ShowOkPopupAsync(Text::EventEnded);
})
