/*
 * Runs the status header: voltage, coins and diamonds, a plate with name, level and avatar, a shop
 * notice, and a loop of other players' scores. Player changes and a timer lead to UpdateInterval
 * for the amounts. The plate is merely marked as outdated by a change, and LateUpdate redraws it
 * once it can be seen. Gained experience is animated from _currentUserLevel to the level in the
 * profile. HidePlayerScore ends the score loop on a scene change, on closing and after a failure.
 */
#include "client/ui/modules/StatusHeaderModule.h"

#include "client/api/ApiClient.h"
#include "client/app/ColorPreset.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/ExpGaugeModel.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/saves/PlayerScoreReviewSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/VoltageGauge.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/PlayerScoreLoopView.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::StatusHeaderModuleBase)
COMPONENT(Zav::StatusHeaderModule)

namespace Zav {

namespace {

/// False on a screen that was opened directly, before a login.
bool HasPlayer() { return Player::Data() && Player::Data()->Profile; }

/// False while a screen hides the module with `CanvasHider`.
bool IsShown(const Ptr<FadeModuleBase>& module) {
    // A null module ends the test before anything is read from it, and counts as not shown.
    return module && module->gameObject().IsActive() && module->GetComponent<CanvasGroup>()->BlocksHits();
}

} // namespace

Task<> StatusHeaderModuleBase::InitializeAsync() {
    // Fills in the values at once, without waiting for the first event.
    UpdateInterval();
    // The timer is for what changes with time, such as voltage and campaigns.
    Merge(Player::OnChange(), EveryFrame().Latest(UpdateIntervalMilliseconds))
        .Subscribe([this] { UpdateInterval(); })
        .AddTo(*this);
    return FadeModuleBase::InitializeAsync();
}

void StatusHeaderModuleBase::UpdateDiamondText() {
    if (Player::Data())
        _diamondText->SetText(ToCommaString(Player::GetDiamondNum()));
}

Task<> StatusHeaderModule::InitializeAsync() {
    if (HasPlayer()) {
        // Set before the gauge update, so that the first one goes from the current level to itself
        // and not from a default level.
        _currentUserLevel = Player::Data()->Profile->Level;
        UpdateExpGaugeAsync().Forget();
        RenderNavigationUI(FavoriteCardHelper::GetUiNavigationCardOrDefault().get());
    }
    Player::OnChange().Subscribe([this] { _isPlateOutdated = true; }).AddTo(*this);
    AddSE(_voltagePurchaseButton->OnClick()).Subscribe([] { ShowVoltageRecoveryPopupAsync().Forget(); });
    return StatusHeaderModuleBase::InitializeAsync();
}

Task<> StatusHeaderModule::OnChangeSceneAsync() {
    SetInteractable(!TutorialManager::IsTutorialInProgress());
    HideShopNoticeBadge();
    HidePlayerScore();
    UpdateInterval();
    return Done();
}

std::function<void()> StatusHeaderModule::SaveState() {
    return [this, isInteractable = _voltagePurchaseButton->IsInteractable(), hasNotice = _shopNoticeObj->IsActive(),
            hasScores = _scoreLoopView->gameObject().IsActive()] {
        SetInteractable(isInteractable);
        hasNotice ? ShowShopNoticeBadge() : HideShopNoticeBadge();
        // Ends a running loop before a new one may start, so that two loops do not write to the
        // same view.
        HidePlayerScore();
        if (hasScores)
            ShowPlayerScoreAsync().Forget();
    };
}

Task<> StatusHeaderModule::CloseAsync() {
    HidePlayerScore();
    return StatusHeaderModuleBase::CloseAsync();
}

// ---- voltage, coins and diamonds

Task<StaminaRecoveryChoices> StatusHeaderModule::ShowVoltageRecoveryPopupAsync(bool showRehearsalButton) {
    // There is no instance here, so the header is looked up when the callback runs. By then the
    // screen may have none.
    return StaminaRecoveryUseCase::ShowStaminaRecoveryPopupAsync(StaminaCategory::Voltage, showRehearsalButton, [] {
        if (auto header = SceneManager::GetModule<StatusHeaderModule>())
            header->_onRecoverVoltageByDiamond.Publish();
    });
}

void StatusHeaderModule::UpdateInterval() {
    constexpr auto Voltage = StaminaCategory::Voltage;
    // Without a voltage entry the whole group is hidden, and the coin and diamond texts are not
    // updated either.
    _stocks->SetActive(Player::Data() && Player::Data()->Staminas.contains(Voltage));
    if (!_stocks->IsActive())
        return;
    // Rounds up to whole minutes, so the time does not read 0:00 while seconds remain: 61.2
    // minutes become 62, shown as 1:02.
    const int minutes = int(std::ceil(PlayerStamina().GetMaxRecoveryTime(Voltage).TotalMinutes()));
    _voltageTimeText->SetText(Format("{0}:{1:00}", minutes / 60, minutes % 60));
    SetInt(*_voltageText, GetVoltage());
    SetInt(*_voltageMaxText, StaminaManager::MaxCount(Voltage));
    _voltageGauge->SetValue(GetVoltage());
    UpdateDiamondText();
    UpdateCoinText();
}

void StatusHeaderModule::UpdateCoinText() {
    const int coins = Player::GetCoinNum();
    const auto stock = StockMaster::GetOrDefault(StockMaster::CoinId);
    _coinText->SetText(ToCommaString(coins));
    // Reaching the limit exactly already counts: with a MaxAmount of 1000, 999 coins keep the
    // usual colour and 1000 change it. Without a stock row the usual colour is used.
    _coinText->SetColor(stock && coins >= stock->MaxAmount ? ColorPreset::MaxAmount : ColorPreset::Coin);
}

// ---- name and level

void StatusHeaderModule::LateUpdate() {
    // The plate gives way to the title and the back button, so it is wanted only while neither of
    // them is shown.
    const bool isWanted = HasPlayer() && IsShown(*this) && !IsShown(SceneManager::GetModule<TitleHeaderModule>()) &&
                          !IsShown(SceneManager::GetModule<BackButtonModule>());
    // During a screen change the corner may be free only temporarily, so the plate is shown after its end.
    const float direction = !isWanted ? -1 : SceneManager::IsLoading() ? 0 : 1;
    // A full fade takes FadeTime. If that is 0.2 and the frame took 0.05, alpha moves by 0.25. A
    // direction of 0 holds the current value.
    const float alpha = Clamp01(_plate->Alpha() + direction * Time::RealDelta() / FadeTime);
    _plate->SetAlpha(alpha);
    _plate->gameObject().SetActive(alpha > 0);
    // The exchange must stay last: it clears the flag, and a change made while the plate is hidden
    // would otherwise be lost. As isWanted includes HasPlayer, UpdatePlate can read the profile
    // without a test.
    if (isWanted && alpha > 0 && std::exchange(_isPlateOutdated, false))
        UpdatePlate();
}

void StatusHeaderModule::UpdatePlate() {
    const auto& profile = *Player::Data()->Profile;
    _nameText->SetText(profile.Nickname);
    // Other player changes leave the experience as it was and start no animation. The method
    // called here stores the new level itself.
    if (profile.Level.Exp != _currentUserLevel.Exp)
        UpdateExpGaugeAsync().Forget();
    if (const auto card = Player::GetProfileDisplayCard()) {
        const std::pair avatar(card->Id, card->IllustType);
        // The exchange returns the previous pair, so the icon is loaded only if the card or its
        // illustration has changed.
        if (std::exchange(_shownAvatar, avatar) != avatar)
            BindAsync(LoadIconImageAsync(*card), *_avatar, DestroyToken()).Forget();
    }
}

Task<ExpDiffModel> StatusHeaderModule::UpdateExpGaugeAsync(CancellationToken cancellationToken) {
    constexpr float Seconds = 1, FadeSeconds = 0.1f, GainStartY = -80, GainEndY = -120;
    const Level after = Player::Data()->Profile->Level;
    // The stored level is replaced right away, so an update that begins during this animation does
    // not count the same gain again.
    const ExpDiffModel model(std::exchange(_currentUserLevel, after), after, UserExpMaster::LevelToExp);
    // Finishes a running animation before the new values are set, since its later steps would draw
    // over them.
    _expAnimation.Complete();
    SetInt(*_rankText, after.Value);
    // The rank text already shows the new level, while the gauge starts from the old progress.
    SetGauge(model, 0);

    Sequence sequence;
    sequence.Append(Tween::Progress(Seconds, [this, model](float t) { SetGauge(model, t); }));
    if (model.GetExp() > 0) {
        RectTransform& rect = _expDiffText->rect();
        _expDiffText->SetText(Format("+{0}", model.GetExp()));
        rect.SetAnchoredPosition({rect.AnchoredPosition().x, GainStartY});
        // The move and the fade-in run beside the gauge. The fade-out is inserted at 1 - 0.1 = 0.9
        // seconds, so it ends together with the move.
        sequence.Join(AnchoredMoveToY(rect, GainEndY, Seconds))
            .Join(FadeTo(*_expDiffText, 1, FadeSeconds))
            .Insert(Seconds - FadeSeconds, FadeTo(*_expDiffText, 0, FadeSeconds));
    }
    _expAnimation = sequence.TieTo(*this);
    co_await sequence.Wait(cancellationToken, WhenCanceled::CompleteQuietly);
    co_return model;
}

void StatusHeaderModule::SetGauge(const ExpDiffModel& model, float t) {
    // At the maximum level the gauge is full and the text is "--". If that level is reached by
    // this gain, this applies only at t = 1, so that the gauge still runs up to it.
    const bool isMax = model.Before.IsMaxLevel || (t == 1 && model.After.IsMaxLevel);
    // Level and progress form one number, and its fraction fills the gauge. From 3.5 to 5.25, t =
    // 0.5 gives 4.375, shown as 37%. The gauge thus starts again from empty at each new level.
    const float progress = isMax ? 1 : std::fmod(model.Lerp(&ExpGaugeModel::LevelAndProgress, t), 1.f);
    _expText->SetText(isMax ? "--" : Format("{0}%", int(progress * 100)));
    _expGauge->SetFillAmount(progress);
}

// ---- the shop's campaign

void StatusHeaderModule::ShowShopNoticeBadge() {
    const auto notice = CampaignNoticeMaster::FirstOrDefault(
        [](const auto& row) { return row->Category == CampaignNoticeCategory::ShopStatusHeader && IsValidTerm(*row); });
    // Hiding also stops the text of a notice that was shown before.
    if (!notice || TutorialManager::IsTutorialInProgress())
        return HideShopNoticeBadge();
    _shopNoticeObj->SetActive(true);
    PlayMarquee(*_shopNoticeText, notice->Description, _shopNoticeLoopTextCanceller.Token());
}

void StatusHeaderModule::HideShopNoticeBadge() {
    _shopNoticeLoopTextCanceller.Cancel();
    _shopNoticeObj->SetActive(false);
}

// ---- other players' high scores

Task<> StatusHeaderModule::ShowPlayerScoreAsync() {
    const TimeSpan sinceLike = DateTimeHelper::Now() - PlayerScoreReviewSaveData::Load().LastReviewDateTime();
    // The tap hint is left out for players whose last like is less than TapAnimationPlayPeriod
    // days old.
    _scoreLoopView->SetActiveTapEffect(sinceLike.TotalDays() >= TapAnimationPlayPeriod);
    const CancellationToken token = _showCancelTokenSource.Token();
    // A cancellation and a failed request both arrive here as exceptions, and the token tells them
    // apart.
    try {
        co_await CyclePlayerScoresAsync(token);
    } catch (const std::exception&) {
        if (!token.IsCanceled()) // otherwise the line is already hidden, or belongs to a newer call
            HidePlayerScore();
    }
}

Task<> StatusHeaderModule::CyclePlayerScoresAsync(CancellationToken token) {
    // Each round fetches the scores again. The loop ends with an empty list or with an exception
    // from the request or the token.
    for (;;) {
        const auto scores =
            co_await ApiClient::Create<IUserService>().GetUsersScoreAchievementsData(Player::Data()->Profile->Id);
        // The view may have been closed during the request, and must not be activated again in
        // that case.
        token.ThrowIfCanceled();
        _scoreLoopView->gameObject().SetActive(true);
        if (scores.empty()) {
            _scoreLoopView->OnClick().Clear();
            _scoreLoopView->SetActiveTapEffect(false);
            // The fixed text gets the same token, so HidePlayerScore ends it too, although this
            // loop is over.
            _scoreLoopView->PlayFixedTextAsync(token).Forget();
            co_return;
        }
        for (const auto& [userId, score] : scores) {
            const bool isReviewed = score.IsLikeAvailable == LikeAvailable::IsAlreadyLike;
            _currentUserIdx = userId;
            _scoreLoopView->SetInteractable(!isReviewed);
            // Without this, a tap would also send likes to the players of earlier lines.
            _scoreLoopView->OnClick().Clear();
            AddSE(_scoreLoopView->OnClick()).Subscribe([this, userId, score] {
                SendLikeAsync(userId, [this, score] {
                    _scoreLoopView->SetTextAfterReview(score.UserName, score.AchievementData);
                }).Forget();
            });
            co_await _scoreLoopView->PlayAsync(score.UserName, score.AchievementData, isReviewed, token);
        }
    }
}

Task<> StatusHeaderModule::SendLikeAsync(int64_t userId, std::function<void()> showAsLiked) {
    // Cleared before the request, so that a second tap while it runs does not send another like.
    _scoreLoopView->OnClick().Clear();
    co_await ApiClient::Create<IHomeService>().SendLikeAsync(userId, LikeCategory::HighScore);
    PlayerScoreReviewSaveData::Load().SaveLastReviewDateTime(DateTimeHelper::Now());
    // The header may be gone after the request. The time of the like is saved before this test
    // because it does not depend on the view.
    if (!IsAlive())
        co_return;
    _scoreLoopView->SetActiveTapEffect(false);
    // The loop may have moved on to another player meanwhile, and that player's line must not be
    // replaced.
    if (_currentUserIdx == userId)
        showAsLiked();
}

void StatusHeaderModule::HidePlayerScore() {
    // A like that is still being sent then no longer matches in SendLikeAsync and leaves the text
    // alone.
    _currentUserIdx = 0;
    // Stopping the text is not enough, because the loop would go on to its next line.
    _showCancelTokenSource.Cancel();
    _scoreLoopView->OnClick().Clear();
    _scoreLoopView->Stop();
    _scoreLoopView->CloseView();
}

} // namespace Zav
