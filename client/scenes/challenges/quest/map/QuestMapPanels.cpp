/*
 * Shows what lies ahead on a tour: the next notable reward with its distance, the selected block's
 * song and its mission. Each panel is refreshed as a whole from QuestBlockData. The mission panel
 * keeps a copy of the data, passes it on to the song view, and hands the copy to QuestCheckPopup
 * when the info button is clicked.
 */
#include "client/scenes/challenges/quest/map/QuestMapPanels.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/challenges/quest/popups/QuestCheckPopup.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/OptionPresetMaster.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::QuestMapHotReward)
COMPONENT(Zav::QuestMusicView)
COMPONENT(Zav::QuestMapMissionPanel)

namespace Zav {

void QuestMapHotReward::Render(const std::vector<QuestBlockData>& dataList) {
    const auto isOpen = [](const QuestBlockData& block) { return block.Status != QuestBlockUnlockStatus::Cleared; };
    const auto next = std::ranges::find_if(dataList, isOpen);
    gameObject().SetActive(next != dataList.end());
    if (next == dataList.end())
        return;
    auto target = std::ranges::find_if(
        dataList, [&](const QuestBlockData& block) { return isOpen(block) && block.Master->IsHotFirstReward; });
    // With no hot reward ahead, the last block is the goal. The list can't be empty here, since an
    // open block was found.
    if (target == dataList.end())
        target = dataList.end() - 1;
    // Counts the goal itself: with the first open block at index 2 and the goal at 4, 4 - 2 + 1 =
    // 3 blocks are left.
    _textBlockCount->SetText(Format(DefinedGameTextType::QuestMapHotRewardLeftCount, int(target - next) + 1));
    const auto rewards = target->Master->FirstRewards();
    _rewardIcon->gameObject().SetActive(!rewards.empty());
    if (!rewards.empty())
        _rewardIcon->SetIconAsync(ToReward(*rewards.front()), false, _loadCanceller.Token()).Forget();
}

// ---- the song

void QuestMusicView::SetData(const QuestBlockData& data) {
    const QuestBlockMaster& block = *data.Master;
    const auto map = block.Map();
    const auto chart = ChartMaster::GetOrDefault(data.RealChartId());
    // The level needs three things: a tour with fixed charts, a chart ID on the block itself and a
    // chart that was found.
    const bool isFixed = map->HasFixedChart() && block.ChartId > 0 && chart;
    _level->gameObject().SetActive(isFixed);
    _difficultyLabel->gameObject().SetActive(isFixed);
    if (isFixed) {
        _level->SetText(chart->LevelText());
        _difficultyLabel->SetData(int(chart->Difficulty));
    }
    // This asks only whether the player chooses the song, so a jacket may appear without a level.
    if (chart && !map->EnableMusicSelect)
        ShowMusic(*chart);
    else {
        ShowName(ToText(DefinedGameTextType::QuestMapSelectMusic));
        // Otherwise a jacket still loading for the last block would cover the empty picture.
        _loadJacketCanceller.Cancel();
        _jacketImage->SetTexture(_emptyJacketSprite);
    }
    _lengthText->SetText(block.ChartSection == ChartSectionType::Full ? "Full" : "Short");
    const auto assist = block.AssistOption();
    _assistImage->gameObject().SetActive(assist != nullptr);
    if (assist)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(assist->GetTexturePath()), *_assistImage, DestroyToken())
            .Forget();
}

void QuestMusicView::ShowMusic(const ChartMaster& chart) {
    const auto music = chart.Music();
    ShowName(music->GetNameOrHiddenString(DateTimeHelper::Now()));
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_jacketImage,
              _loadJacketCanceller.Token())
        .Forget();
}

void QuestMusicView::ShowName(const std::string& name) {
    PlayMarquee(*_musicName, name, _musicNameLoopTextCanceller.Token());
}

// ---- the mission

void QuestMapMissionPanel::Awake() {
    // Connected once: _data is read at the click, so the popup gets the block set last.
    SetShowPopup<QuestCheckPopup>(AddSE(_infoButton->OnClick()),
                                  [this](QuestCheckPopup& popup) { return popup.ShowAsync(_data); });
}

void QuestMapMissionPanel::SetData(const QuestBlockData& data) {
    _data = data;
    _musicView->SetData(data);
    _infoButton->gameObject().SetActive(!data.Master->Map()->EnableMusicSelect);
    // The number is formatted first and then put into the condition's text, 1234567 as 1,234,567.
    _missionText->SetText(Format(Zarodor::Helpers::EnumHelper::GetName(data.Master->ConditionType),
                                 Format("{0:#,##0}", data.Master->ConditionValue)));
}

} // namespace Zav
