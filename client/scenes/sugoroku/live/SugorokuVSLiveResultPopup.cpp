#include "client/scenes/sugoroku/live/SugorokuVSLiveResultPopup.h"

#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::SugorokuVSLiveResultPopup)

namespace Zav {

GrowthBattleEnemyMaster::EnemyClearStatus
SugorokuVSLiveResultPopup::SwitchEnemyClearStatus(SugorokuLiveResultFlag liveResultFlag) {
    using enum GrowthBattleEnemyMaster::EnemyClearStatus;
    return liveResultFlag == SugorokuLiveResultFlag::Success   ? Lose
           : liveResultFlag == SugorokuLiveResultFlag::Failure ? Clear
                                                               : BeforeClear;
}

Task<> SugorokuVSLiveResultPopup::ShowAsync(SugorokuLiveResultInfo resultInfo) {
    const auto enemy = resultInfo.GetEnemyMaster();
    const bool isStrongEnemy = enemy && enemy->IsStrongEnemy;
    const int enemyScore = resultInfo.LiveResult ? resultInfo.LiveResult->EnemyLiveResult.Score : 0;
    const bool isWin = resultInfo.Score > enemyScore;
    SetTitle(DefinedGameTextType::SugorokuVSLiveResultPopUpTitle);
    _playerResultText->SetText(std::to_string(resultInfo.Score));
    _enemyResultText->SetText(std::to_string(enemyScore));
    _playerNameText->SetText(Player::Data()->Profile->Nickname);
    const auto unit = resultInfo.LiveData.enemyUnitMaster();
    _enemyNameText->SetText(unit ? unit->EnemyName : "敵名");

    co_await AddCloseButtonAsync(DefinedGameTextType::Next, true);
    co_await TryAsync(*this, [=, this] { return LoadPicturesAsync(resultInfo, isWin); });
    _winAnimation->SetActive(isWin && !isStrongEnemy);
    _strongEnemyWinAnimation->SetActive(isWin && isStrongEnemy);
    _defeatAnimation->SetActive(!isWin);
    SoundPlayer::SE().Play(!isWin          ? OutgameSE::Growth2_Lose2
                           : isStrongEnemy ? OutgameSE::Growth3_Win
                                           : OutgameSE::Growth2_Win2);
    co_await ShowAsync();
    co_await WaitHideAsync();
}

Task<> SugorokuVSLiveResultPopup::LoadPicturesAsync(SugorokuLiveResultInfo result, bool isWin) {
    std::vector<Task<>> loads;
    for (size_t i = 0; i < _mainDeckIcons.size(); ++i) {
        const bool isHere = i < result.MainCards.size() && result.MainCards[i];
        _mainDeckIcons[i]->gameObject().SetActive(isHere);
        if (isHere)
            loads.push_back(
                BindAsync(LoadSDImageAsync(*result.MainCards[i], isWin ? Card::SDPose::Good : Card::SDPose::Bad, true),
                          *_mainDeckIcons[i], DestroyToken()));
    }
    if (const auto enemy = result.GetEnemyMaster()) {
        const auto load = [this](std::string path, RawImage& image) {
            return BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), image, DestroyToken());
        };
        const auto flag = result.LiveResult ? result.LiveResult->LiveResult : SugorokuLiveResultFlag::None;
        loads.push_back(load(enemy->GetBattleResultBackgroundTexturePath(*result.MapMaster), *_bg));
        loads.push_back(load(enemy->GetEnemyTexturePath(SwitchEnemyClearStatus(flag)), *_enemyIcon));
    }
    co_await WhenAll(std::move(loads));
}

} // namespace Zav
