#include "client/ui/missions/MissionDetailPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/PopupTutorialButton.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/stocks/UsingNumberGauge.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::MissionDetailPopup)
COMPONENT(Zav::AgainLoginBonusMissionPopup)

namespace Zav {
namespace {

constexpr int QuestCommandIds[] = {20, 85};
constexpr int ClubCommandIds[] = {7, 13, 15, 28, 83};
constexpr const char* DateFormat = "{0:yyyy/MM/dd HH:mm}";

bool Contains(std::span<const int> ids, int id) { return std::ranges::find(ids, id) != ids.end(); }

/// Returns the tutorial button that opens the same feature. While that is locked, the mission's button is locked too.
TutorialButtonType GetLockedButton(int commandId) {
    return Contains(QuestCommandIds, commandId)  ? TutorialButtonType::LiveSelect_Tours
           : Contains(ClubCommandIds, commandId) ? TutorialButtonType::Home_Club
                                                 : TutorialButtonType::None;
}

std::string ReplaceAll(std::string text, std::string_view from, std::string_view to) {
    for (size_t at = 0; !from.empty() && (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

std::string GetOpenPeriod(const IMissionDetail& detail) {
    const auto* mission = dynamic_cast<const MissionDetailMaster*>(&detail);
    const auto group = mission ? mission->Panel()->Group() : nullptr;
    if (!group || group->Category != MissionCategory::TimeLimited)
        return ToText(DefinedGameTextType::None);
    const auto [start, end] = group->GetMissionOpenPeriod(DateTimeHelper::Now());
    return Format(DefinedGameTextType::CommonRange, Format(DateFormat, start), Format(DateFormat, end));
}

} // namespace

std::string IMissionDetailExtensions::GetMissionDescription(const IMissionDetail& detail, const IMissionData& data) {
    const auto music =
        detail.IsChallengeMusicMission() ? MusicMaster::GetOrDefault(data.ChallengeMusicId) : MusicMaster::Row();
    return music ? ReplaceAll(detail.Description, ToText(DefinedGameTextType::ChallengeMusicPlaceholder), music->Name)
                 : detail.Description;
}

std::string IMissionDetailExtensions::GetMissionLink(const IMissionDetail& detail, const IMissionData& data) {
    const auto command = detail.CommandMaster();
    if (!command || command->Id == 0)
        return "";
    const std::string& link = command->Command;
    if (link.find("SingleMusicSelect") != std::string::npos) {
        if (!dynamic_cast<const MissionDetailMaster*>(&detail))
            return link;
        if (detail.IsChallengeMusicMission())
            return link + Format(",{0},1", data.ChallengeMusicId);
        if (detail.ConditionValues.size() > 1) // the ten thousands digit of the condition's id is the difficulty
            return link + Format(",{0},{1}", detail.ConditionValues[1], detail.ConditionId / 10000 % 10);
    }
    return detail.CommandArgument.empty() ? link : link + "," + detail.CommandArgument;
}

Task<> MissionDetailPopup::ShowAsync(RowOf<IMissionDetail> detail, int currentValue, IMissionData data,
                                     std::function<void()> onMoveScene, bool isMyMission) {
    SetTitle(detail->Title);
    const std::string description = IMissionDetailExtensions::GetMissionDescription(*detail, data);
    _description->gameObject().SetActive(!description.empty());
    _description->SetText(description);
    _gauge->SetData(currentValue, detail->ConditionValue(), true);
    _openPeriod->SetText(GetOpenPeriod(*detail));
    ShowReward(*detail);

    if (!IsInFirstTutorial())
        co_await AddCloseButtonAsync();
    if (const std::string link = IMissionDetailExtensions::GetMissionLink(*detail, data); isMyMission && !link.empty())
        co_await AddJumpButtonAsync(detail->CommandMaster(), link, std::move(onMoveScene));
    co_await ShowAsync();
    co_await WaitHideAsync();
}

void MissionDetailPopup::ShowReward(const IMissionDetail& detail) {
    Reward reward;
    if (const auto row = detail.GetRewardMaster()) {
        reward = ToReward(*row);
        _rewardName->SetText(reward.NameAndNum());
    } else if (const auto* mission = dynamic_cast<const CharacterMissionMaster*>(&detail)) {
        reward = mission->CreateDigRankReward();
        _rewardName->SetText(reward.Name());
    }
    _rewardIcon->gameObject().SetActive(reward.Id != 0);
    if (reward.Id != 0)
        _rewardIcon->SetIconAsync(reward).Forget();
}

Task<> MissionDetailPopup::AddJumpButtonAsync(CommandMaster::Row master, std::string link,
                                              std::function<void()> onMoveScene) {
    const TutorialButtonType type = GetLockedButton(master->Id);
    Ptr<ButtonElement> element;
    Ptr<TutorialButtonElement> tutorialElement;
    if (type != TutorialButtonType::None)
        element = tutorialElement = co_await AddBottomTutorialButtonAsync(true);
    else
        element = co_await AddBottomButtonAsync(true);
    element->SetText(master->Title);
    AddSE(element->Button().OnClick()).Subscribe([this, command = CustomHrefCommand::Create(link), onMoveScene] {
        command.Execute();
        if (command.HrefType() != CustomHrefType::Scene)
            return;
        if (onMoveScene)
            onMoveScene();
        HideAsync().Forget();
    });
    if (tutorialElement)
        JoinTutorial(*tutorialElement, type, *this);
}

Task<> AgainLoginBonusMissionPopup::ShowAsync(MissionGroupMaster::Row master) {
    SetTitle(DefinedGameTextType::AgainLoginBonus);
    _description->SetText(Format(DefinedGameTextType::AgainLoginBonusMission, master->Name));
    _openPeriod->SetText(ToText(DefinedGameTextType::To) + " " + Format(DateFormat, master->EndDate));
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
