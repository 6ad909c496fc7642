#include "client/scenes/events/rave/battle/RaveMainPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/player/Player.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/scenes/events/rave/battle/RaveResultPresenter.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::RaveMainPresenter)

namespace Zav {
namespace {

bool IsSkipped() { return RavePlaySkipSaveData::Load().IsSkipPlay; }

Task<std::shared_ptr<Texture>> LoadJacketAsync(int musicId) {
    const auto music = MusicMaster::GetOrDefault(musicId);
    if (!music)
        return Done(std::shared_ptr<Texture>());
    return TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now()));
}

} // namespace

// ---- before the screen opens

Task<> RaveMainPresenter::InitializeInternalAsync() {
    _raveMainAnimationDirector->SetupColor(_playerColor, _enemyColor);
    co_await OrLeaveEmptyAsync(PrepareAsync());
    _stage->ResetWinEffect();
    SoundPlayer::SE().Play(OutgameSE::RaveCrowd2_Short);
}

Task<> RaveMainPresenter::PrepareAsync() {
    const auto turn = size_t(_data->MusicCount);
    _stage->SetPlayerJackets(nullptr);
    _stage->SetEnemyJackets(nullptr);
    std::vector<Task<>> loads;
    loads.push_back(_stage->SetBackgroundAsync(_data->ClubId(), _playerColor, _enemyColor));
    if (!IsSkipped()) {
        loads.push_back(DressAsync());
        auto own = LoadJacketAsync(_data->Result.UserTurns.at(turn).MusicId);
        auto other = LoadJacketAsync(_data->Result.NPCTurns.at(turn).MusicId);
        _stage->SetPlayerJackets(co_await own);
        _stage->SetEnemyJackets(co_await other);
    }
    co_await WhenAll(std::move(loads));
}

Task<> RaveMainPresenter::DressAsync() {
    std::vector<int> clothIds;
    const auto add = [&](RaveDeckHelper::Cards cards, const OrderedMap<int, int>& clothes) {
        cards.resize(RaveBackgroundModule::PlayerCharacterLength);
        for (const auto& card : cards)
            clothIds.push_back(card ? card->Master()->GetClothCardId(clothes) : 0);
    };
    add(RaveDeckHelper::GetDeckCardFromDeckIndex(_data->ClubId(), _data->MusicCount), Player::Data()->CharacterClothes);
    add(RaveDeckHelper::GetCardFromDeckIndex(_data->Model->CardDatas, _data->MusicCount), {});
    return _stage->SetCharacterAsync(std::move(clothIds));
}

// ---- the show

Task<> RaveMainPresenter::OpenAsync() {
    Task<> opening = RaveMainPresenterBase::OpenAsync();
    // The introduction of a later song hides the screen before it with all its modules, and so the stage.
    co_await NextFrame(DestroyToken());
    _stage->gameObject().SetActive(true);
    co_await std::move(opening);
}

Task<> RaveMainPresenter::FinishOpenAsync() {
    return RunAsync([this] { return IsSkipped() ? SkipAsync() : ShowAsync(); });
}

Task<> RaveMainPresenter::ShowAsync() {
    using Theme = RaveMainAnimationDirector::VotingTheme;
    co_await _stage->ShowAsync();
    const RaveScore score(_data->Result, _data->MusicCount);
    const int status = score.ResultStatus();
    PlayPreviewOfWinnerAsync(status).Forget();
    for (const auto& [theme, own, other] : {std::tuple{Theme::Music, score.User.MusicScore, score.Npc.MusicScore},
                                            {Theme::Member, score.User.MemberScore, score.Npc.MemberScore},
                                            {Theme::Performance, score.User.PlayScore, score.Npc.PlayScore}})
        co_await _raveMainAnimationDirector->PlayVotingAnimation(theme, _stage, own, other);
    _stage->SetFinalResult(status);
    co_await _raveMainAnimationDirector->PlayResultAnimation(status);
    _stage->HideAsync().Forget();
    co_await LoadAsync<RaveResultPresenter>(_data);
}

Task<> RaveMainPresenter::PlayPreviewOfWinnerAsync(int resultStatus) {
    constexpr double Pause = 0.5;
    const CancellationToken token = _previewCanceller.Token();
    const auto& turns = resultStatus < 0 ? _data->Result.NPCTurns : _data->Result.UserTurns;
    const auto music = MusicMaster::GetOrDefault(turns.at(size_t(_data->MusicCount)).MusicId);
    co_await Delay(Pause, token);
    if (music)
        co_await PlayPreviewAsync(music, token);
}

Task<> RaveMainPresenter::SkipAsync() {
    _data->MusicCount = _data->PartyDeckCount;
    co_await _raveMainAnimationDirector->PlayResultAnimation(_data->IsWin() ? 1 : -1);
    co_await LoadRaveResultsAsync(_data);
}

} // namespace Zav
