#include "client/scenes/gacha/top/GachaTopSlidingWindow.h"

#include "client/app/OrGoWithout.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/gacha/bonuses/GachaBonusGauge.h"
#include "client/scenes/gacha/roulette/GachaTopRouletteView.h"
#include "engine/ui/layout/Layout.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/GachaDrawMaster.h"

COMPONENT(Zav::GachaTopSlidingWindow)

namespace Zav {

void GachaTopSlidingWindow::Start() {
    AddSE(_openButton->OnClick()).Subscribe([this] { Toggle(); });
}

Task<> GachaTopSlidingWindow::UpdateDataAsync(GachaMaster::Row master, std::shared_ptr<const GachaStatus> status) {
    using Zarodor::Extensions::GetOrDefault;
    constexpr float ButtonOffset = 38;

    const int request = ++_requests, id = master->Id;
    const bool isFestival = master->Type == GachaType::FesRoulette;
    if (isFestival) {
        co_await OrGoWithoutAsync(BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetFesRouletteBannerPath()),
                                            *_fesRouletteGachaBanner),
                                  "the banner of a festival");
        _fesRouletteGachaBanner->SetNativeSize();
    }
    if (request != _requests)
        co_return;
    _fesRouletteGachaBanner->gameObject().SetActive(isFestival);
    _gachaGauges->Render(*master, GetOrDefault(status->BonusCounts, id), GetOrDefault(status->SelectBonusCounts, id),
                         GetOrDefault(status->RandomBonusCounts, id), GetOrDefault(status->FesGachaGaugeAmounts, id));
    co_await _rouletteView->RenderAsync(master->GetDraws(), GetOrDefault(status->RouletteIds, id), status);
    if (request != _requests)
        co_return;
    const bool isShown = _gachaGauges->gameObject().IsActive() || _rouletteView->gameObject().IsActive();
    gameObject().SetActive(isShown);
    if (!isShown)
        co_return;
    Open();
    Layout::Rebuild(*_windowRect);
    Zarodor::Extensions::SetLocalPositionY(_openButton->transform(), _windowRect->Size().y + ButtonOffset);
}

} // namespace Zav
