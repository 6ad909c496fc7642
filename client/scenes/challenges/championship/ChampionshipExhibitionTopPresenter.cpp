#include "client/scenes/challenges/championship/ChampionshipExhibitionTopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/ScreenMusic.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/challenges/championship/ChampionshipSetlistSelectPresenter.h"
#include "engine/animation/AnimationEvent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IChampionshipService.h"

namespace Zav {

class ChampionshipExhibitionTopDebugStarter : public ZavDebugStarter<ChampionshipExhibitionTopPresenter> {
    Task<> InitializeAsync(ChampionshipExhibitionTopPresenter& screen) override {
        return screen.InitializeAsync(ChampionshipLeagueMaster::FirstOrDefault([](auto& league) {
                                          return league->LeagueType == ChampionshipLeagueType::Exhibition;
                                      })->Championship());
    }
};

} // namespace Zav

COMPONENT(Zav::ChampionshipExhibitionTopAnimator)
COMPONENT(Zav::ChampionshipExhibitionTopPresenter)
COMPONENT(Zav::ChampionshipExhibitionTopDebugStarter)
ANIMATION_EVENT(Zav::ChampionshipExhibitionTopAnimator, ShowUIForSignal)

namespace Zav {

Task<> ChampionshipExhibitionTopAnimator::PlayAsync(CancellationToken cancellationToken) {
    SoundPlayer::SE().Play(OutgameSE::ChampionshipExhibitionTop);
    _topAnimator->Play();
    co_await Until([this] { return _canShowUIs || !_topAnimator->IsPlaying(); }, cancellationToken);
}

Task<> ChampionshipExhibitionTopPresenter::InitializeAsync(ChampionshipMaster::Row master) {
    _master = master;
    _fadeCover->gameObject().SetActive(true);
    _uiCanvas->SetAlpha(0);
    _animator->Initialize();
    const ChampionshipStatus status =
        co_await ApiClient::Create<IChampionshipService>().GetStatusWithRankAsync(master->Id);
    SetLoadScene<ChampionshipSetlistSelectPresenter>(
        AddSE(_liveButton->OnClick()),
        [status](ChampionshipSetlistSelectPresenter& screen) { return screen.InitializeAsync(status); });
    const auto league = ChampionshipLeagueMaster::FindExhibition(master->Id);
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(league->GetExhibitionBannerPath()), *_banner);
    co_await FadeModuleBase::InitializeAsync();
}

Task<> ChampionshipExhibitionTopPresenter::FinishOpenAsync() {
    co_await FadeModuleBase::FinishOpenAsync();
    {
        constexpr float UncoverTime = 0.5f;
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        co_await FadeTo(*_fadeCover, 0, UncoverTime).Wait();
        _fadeCover->gameObject().SetActive(false);
        co_await _animator->PlayAsync({});
    }
    PlaceBanner();
    SoundPlayer::BGM().Play(GetMusicPath(_master->BGMPath), 0, 0, 0);
    FadeTo(*_uiCanvas, 1, FadeTime);
}

void ChampionshipExhibitionTopPresenter::PlaceBanner() {
    const Vector3 onScreen = _animCamera->WorldToScreen(_bannerPosTrans->Position());
    if (const auto place = Canvas::ToLocal({onScreen.x, onScreen.y}, *_banner->transform().Parent()))
        _banner->transform().SetLocalPosition({place->x, place->y, 0});
}

} // namespace Zav
