/*
 * Drives the parts that stay in place while the result screens change: the full combo icon, the
 * score rank, the button group and the achievement popups. SetData prepares the module for a
 * screen and fades the group out, and ShowNextAsync later fades it back in and accepts taps again.
 * Both keep their tween in _groupFade, so a new fade stops the one before it. Ranks are drawn by
 * ResultRank, which borrows this module's icon, particle and sprites. The achievement methods
 * collect lines of text and hand them to ShowAchievePopupAsync.
 */
#include "client/live/results/LiveResultCommonModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/map/MapModel.h"
#include "client/data/music/ChartModel.h"
#include "client/data/player/Player.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/ResultRank.h"
#include "client/live/results/growth/EventGrowthBattleResults.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/views/MultiScoreData.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/Template.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/StockMaster.h"

COMPONENT(Zav::LiveResultCommonModule)

namespace Zav {

using Zarodor::Extensions::DistinctBy;
using Zarodor::Extensions::GetOrDefault;

DEFINE_FIELDS(LiveResultCommonModule, _info, _fullComboAnimation, _fullComboIcon, _assistFullComboSprite,
              _scoreRankIcon, _soloScoreRankIconMini, _multiScoreRankIconMini, _scoreRankParticle,
              _multiScoreRankSprites, _technicalScoreRankSprites, _nextButtonGroup, _nextButton, _backButton,
              _defaultHomeButton, _tutorialHomeButton, _sugorokuMapButton, _againButton, _eventButton, _liveModeButton,
              _homeNewBadge, _backButtonText, _backButtonImage, _primaryButtonColor, _primaryTextColor)

void LiveResultCommonModule::Awake() {
    FadeModuleBase::Awake();
    // The group starts transparent as well as inactive, so that the first ShowNextAsync has
    // something to fade in from.
    _nextButtonGroup->SetAlpha(0);
    HideNext();
    MapModel::DeleteInstance(); // the live may have unlocked stories
    // Next comes first, because beside the exits it continues a run that these give up.
    AndroidBackKey::RegisterClickCallback(
        {_nextButton, _sugorokuMapButton, _backButton, _tutorialHomeButton, _defaultHomeButton});
}

void LiveResultCommonModule::OnDestroy() {
    // Without this check, closing the results would turn notifications on again in the middle of
    // that live.
    if (!SceneManager::GetModule<LiveMainPresenter>()) // the next live of a series has started
        RemoteNotificationManager::ResumeDisplayNotification();
}

void LiveResultCommonModule::SetData(const LiveResultData& data) {
    // The icon is for single songs, not for a whole grade.
    _fullComboIcon->gameObject().SetActive(IsFullCombo(data.PrevClearRank) && !data.IsGradeTotal());
    // CreateFromDJSimulator fills in no charts, so there may be no song to show.
    if (!data.LiveStartInfo->Charts.empty()) {
        // PlayFullComboAnimationAsync reveals this same icon later, so the sprite follows the rank
        // of this live, while the visibility above follows the previous rank.
        if (data.LiveModel->ClearRank() == ClearRank::AssistFullCombo)
            _fullComboIcon->SetSprite(_assistFullComboSprite);
        _info->SetData(data.LiveStartInfo);
    }
    // The group stays active until the fade ends, so taps are refused at once. Otherwise a tap
    // during the fade would still reach the listener of the last screen.
    _nextButtonGroup->SetInteractable(false);
    _nextButton->SetInteractable(false);
    _groupFade.Stop();
    // The tween is kept so that ShowNextAsync can stop it. Left running, its completion would
    // deactivate the group that had just been shown.
    _groupFade = FadeTo(*_nextButtonGroup, 0, FadeTime).OnComplete([this] { HideNext(); });
}

void LiveResultCommonModule::ToggleChartInfoView(bool isActive) { SetActiveFromParent(*_info, isActive); }

// The battle matters on the first call alone: later calls return the same instance, whatever
// battle they pass. An opponent without a master row gets the normal animation.
IEventGrowthBattleResult& LiveResultCommonModule::GrowthAnimation(const LiveStartGrowthInfo& battle) {
    // The type_identity argument carries no data. It lets the call deduce T, which is awkward to
    // name explicitly on a generic lambda.
    const auto create = [this]<class T>(std::type_identity<T>, const char* path) {
        _growthAnimation = AssetStore::BuiltIn()->Load<Template>(path)->Instantiate<T>(&transform());
    };
    const auto enemy = battle.BattleEnemyMaster();
    if (!_growthAnimation && enemy && enemy->EnemyType != GrowthEnemyType::Normal)
        create(std::type_identity<EventGrowthBattleResult>(), "live/results/growth/BattleResult");
    else if (!_growthAnimation)
        create(std::type_identity<EventGrowthNormalBattleResult>(), "live/results/growth/NormalBattleResult");
    // A cast to a reference throws std::bad_cast when the component lacks the interface, so
    // callers need no null check.
    return dynamic_cast<IEventGrowthBattleResult&>(*_growthAnimation);
}

// ---- ranks

void ResultRank::Show(const LiveResultData& data, ScoreViewType scoreViewType, bool isMulti, bool isGradeTotal) const {
    const LiveStartInfo& live = *data.LiveStartInfo;
    const LiveRules rules = live.Mode().GetRules(live);
    if (!rules.HasScoreRank)
        return;
    SetActiveFromParent(Icon, true);
    // A whole grade has no letter rank, just passed or failed, and it counts as passed while any
    // HP is left.
    if (isGradeTotal) {
        const bool isPassed = data.LiveModel->HP() > 0;
        Icon.ShowGradeIcon(isPassed);
        return Sparkle.SetActive(isPassed);
    }
    const auto show = [&](ScoreRank rank, const RankIcon::Sprites& sprites) {
        Icon.SetUp(rank, scoreViewType, sprites);
        Sparkle.SetActive(rank >= ScoreRank::S);
    };
    const LiveModel& model = *data.LiveModel;
    // The order of the cases matters. The room's rank wins even when the technical score is asked
    // for, and a multiplayer request without a MultiScore falls through to the player's own rank.
    if (isMulti && data.MultiScore)
        show(data.MultiScore->ScoreRank(), MultiSprites);
    else if (scoreViewType == ScoreViewType::TechnicalScore)
        show(LiveCalculator::GetTechnicalScoreRank(model.TechnicalScore()), TechnicalSprites);
    else if (rules.Goal == LiveGoal::Target) // here the model's target is the score to reach
        show(LiveCalculator::GetScoreRank(model.Score(), live.GetTargetScore()), {});
    else
        show(model.ScoreRank(), {});
}

void LiveResultCommonModule::ShowScoreRank(const LiveResultData& data, ScoreViewType scoreViewType, bool isMulti,
                                           bool isGradeTotal) {
    ResultRank{*_scoreRankIcon, *_scoreRankParticle, _multiScoreRankSprites, _technicalScoreRankSprites}.Show(
        data, scoreViewType, isMulti, isGradeTotal);
}

void LiveResultCommonModule::ShowMiniScoreRank(const LiveResultData& data) {
    if (!data.MultiScore)
        return ShowScoreRank(data);
    SetActiveFromParent(*_scoreRankIcon, false);
    _multiScoreRankIconMini->SetUp(data.MultiScore->ScoreRank());
    _soloScoreRankIconMini->SetUp(data.LiveModel->ScoreRank());
    SetActiveFromParent(*_soloScoreRankIconMini, true);
}

void LiveResultCommonModule::HideScoreRank() {
    SetActiveFromParent(*_scoreRankIcon, false);
    SetActiveFromParent(*_soloScoreRankIconMini, false);
}

Task<> LiveResultCommonModule::PlayFullComboAnimationAsync(CancellationToken token) {
    // Taken before the wait, because the module may be destroyed during it and its members must
    // not be touched then.
    const CancellationToken destroyed = DestroyToken();
    co_await PlayOrSkipAsync(_fullComboAnimation, token);
    // Throws if the module is gone, before the two lines below use its fields.
    destroyed.ThrowIfCanceled();
    _fullComboAnimation->gameObject().SetActive(false);
    _fullComboIcon->gameObject().SetActive(true);
}

// ---- the Next button

Tween LiveResultCommonModule::ShowNextAsync() {
    _nextButtonGroup->gameObject().SetActive(true);
    _nextButtonGroup->SetInteractable(true);
    // Undoes both locks from SetData. Taps count from the start of the fade, not from its end.
    _nextButton->SetInteractable(true);
    _groupFade.Stop();
    return _groupFade = FadeTo(*_nextButtonGroup, 1, FadeTime);
}

void LiveResultCommonModule::HideNext() { _nextButtonGroup->gameObject().SetActive(false); }

const Event<>& LiveResultCommonModule::OnTapNext() {
    // Screens share this button, so the handler of the last one has to go first, or a single tap
    // would run both.
    _nextButton->OnClick().Clear();
    return AddSE(_nextButton->OnClick());
}

// ---- achievements

Task<> LiveResultCommonModule::ShowAchievePopupAsync(std::vector<std::string> achieves) {
    // Callers may pass an empty list: the task then completes without opening a popup.
    if (achieves.empty())
        return Done();
    return Popup(DefinedGameTextType::AchievedRewards)
        .ShowOkPopupAsync(Format(DefinedGameTextType::MedleyClearCountRewardHeader, Join(achieves, "\n")));
}

Task<> LiveResultCommonModule::ShowMedleyAchievePopupAsync(Data data) {
    std::vector<std::string> lines;
    // A medley can contain the same chart twice, and its rewards must be listed once. Charts 5, 7,
    // 5 give two rounds of this loop.
    for (const auto& chart : DistinctBy(data->LiveModel->Charts, [](auto& chart) { return chart->Master->Id; })) {
        const ChartMaster& master = *chart->Master;
        // The player's records were already updated by LiveResultData::CreateAsync, so this is the
        // newer record, while the chart's model still holds the earlier one. GetAchieves takes
        // them in that order, and the rows that are completed by the difference come back as
        // JustComplete.
        const auto current = GetOrDefault(Player::Data()->ChartClearInfos, master.Id);
        for (const auto& [row, state] : master.GetAchieves(chart->ClearInfo.get(), current.get()))
            if (state == AchieveState::JustComplete)
                lines.push_back(Format(DefinedGameTextType::MedleyClearCountReward, ToText(master.Difficulty),
                                       master.Music()->Name, row->Value, row->RewardStock()->Name, row->RewardAmount));
    }
    return ShowAchievePopupAsync(std::move(lines));
}

Task<> LiveResultCommonModule::ShowDJSimulatorAchievePopupAsync(Data data) {
    std::vector<std::string> lines;
    // UpdateRecords has already summed the amounts by stock, so a stock takes one line however
    // many songs awarded it.
    for (const auto& [stockId, amount] : data->AchievementRewards)
        lines.push_back(Format(DefinedGameTextType::NameAndNum, StockMaster::Get(stockId)->Name, amount));
    return ShowAchievePopupAsync(std::move(lines));
}

} // namespace Zav
