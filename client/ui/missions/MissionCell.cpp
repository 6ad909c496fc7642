/*
 * Shows one mission or panel reward as a list cell and handles its two buttons. The model answers
 * questions about progress by looking into the state data of the context, and UpdateData turns the
 * answers into texts, gauge and visible buttons. One button opens the mission's details or its
 * grade, the other claims the reward, shows it and reports back through the context's callbacks. A
 * model without a DetailMaster stands for a panel reward and carries its own state.
 */
#include "client/ui/missions/MissionCell.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/grades/GradeSelectPresenter.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/controls/Gauge.h"
#include "client/ui/missions/MissionDetailPopup.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IMissionService.h"

COMPONENT(Zav::MissionCell)
COMPONENT(Zav::MissionCellListView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrNull;

constexpr int PlaySongCommandId = 14; // the command that opens a song; its argument is the song id

// Text that isn't a number becomes 0 and is looked up as such. A song that is missing or outside
// its term is not available.
bool IsSongAvailable(const std::string& musicId) {
    const auto music = MusicMaster::GetOrDefault(std::atoi(musicId.c_str()));
    return music && IsValidTerm(*music);
}

Task<> ShowDetailAsync(MissionCellModel row, MissionCellContext context) {
    co_await ShowPopupAsync<MissionDetailPopup>(row.DetailMaster, row.GetMissionConditionValue(context), context,
                                                nullptr, context.IsMyMission);
}

// Row and context are taken by value, because the cell may be given other data while this waits
// for the server and the popups.
Task<> ReceiveAsync(MissionCellModel row, MissionCellContext context) {
    const auto service = ApiClient::Create<IMissionService>();
    auto claim = row.DetailMaster ? service.ReceiveDetailRewardAsync(row.DetailMaster->Id)
                                  : service.ReceivePanelRewardAsync(row.PanelId);
    // Remembered before the reply is awaited, to see afterwards whether the count has changed in
    // the meantime.
    const int waitingBefore = Player::GetNotificationCount(NotificationType::Mission);
    const Inventory inventory = co_await claim;
    Player::UpdateInventory(inventory);
    // If the count is still 3 after the claim, it is set to 2; a count of 0 stays 0. A count that
    // has already changed is left alone. Panel rewards don't affect it here.
    if (row.DetailMaster && Player::GetNotificationCount(NotificationType::Mission) == waitingBefore)
        // Estimated, without asking the server.
        Player::UpdateNotifications({{NotificationType::Mission, std::max(waitingBefore - 1, 0)}});
    if (context.CharacterModule)
        context.CharacterModule->TalkAsync(Live2DUIChatCategory::Mission, true).Forget();

    std::vector<Reward> rewards;
    for (const auto& reward : row.Rewards)
        rewards.push_back(ToReward(*reward));
    co_await RewardListPopup::ShowAsync(Text::AchievedRewards, "", std::move(rewards));
    co_await ConvertedRewardsPopup::ShowAsync(inventory);
    // The category's badge is lowered before OnCompleted runs. Both callbacks are optional.
    if (context.OnAddCategoryBadge)
        context.OnAddCategoryBadge(row.Category, -1);
    if (context.OnCompleted)
        co_await context.OnCompleted();
}

} // namespace

MissionCellModel::MissionCellModel(MissionDetailMaster::Row master, int currentValue) {
    // Without a master the members keep their defaults, and the model is treated as a panel
    // reward.
    if (!master)
        return;
    const auto panel = master->Panel();
    CurrentValue = currentValue;
    ConditionValue = master->ConditionValue();
    Category = panel->Group()->Category;
    Title = master->Title;
    GroupId = panel->GroupId;
    Rewards = master->Rewards();
    Step = panel->Step;
    Command = master->CommandMaster();
    CommandId = Command ? Command->Id : 0;
    CommandArgument = master->CommandArgument;
    // Moved last, since the lines above still read from master.
    DetailMaster = std::move(master);
}

MissionDetailState MissionCellModel::GetState(const MissionCellContext& context) const {
    // Panel rewards use the state stored in the model. Missions are looked up by group, panel and
    // mission, and a gap at any level gives a default state. The context's list must not be null.
    if (!DetailMaster)
        return {State, CurrentValue};
    const auto* group = GetOrNull(*context.MissionGroupStateDataList, GroupId);
    const auto* panel = group ? GetOrNull(group->Panels, DetailMaster->PanelId) : nullptr;
    const auto* detail = panel ? GetOrNull(panel->Values, DetailMaster->Id) : nullptr;
    return detail ? *detail : MissionDetailState();
}

bool MissionCellModel::IsMissionComplete(const MissionCellContext& context) const {
    // A mission with condition 10 is complete at a value of 10, but not at 7. For a panel only
    // JustComplete counts, so a panel whose reward was received gives false here.
    return DetailMaster ? GetState(context).Value >= ConditionValue : State == AchieveState::JustComplete;
}

int MissionCellModel::GetMissionConditionValue(const MissionCellContext& context) const {
    return GetState(context).Value;
}

bool MissionCellModel::IsMissionRewardReceived(const MissionCellContext& context) const {
    return GetState(context).State == AchieveState::Completed;
}

bool MissionCellModel::IsStepOpen(const MissionCellContext& context) const {
    const auto* group = GetOrNull(*context.MissionGroupStateDataList, GroupId);
    // If the group has reached step 2, steps 1 and 2 are open and step 3 is closed. A group
    // without state data counts as closed.
    return group && group->Step >= Step;
}

bool MissionCellModel::IsRewardWaiting(const MissionCellContext& context) const {
    if (!context.IsMyMission || !IsStepOpen(context))
        return false;
    // Chart missions go by the recorded state alone; the others compare the value with the
    // condition.
    if (Category == MissionCategory::Chart)
        return GetState(context).State == AchieveState::JustComplete;
    return IsMissionComplete(context) && !IsMissionRewardReceived(context);
}

void MissionCell::Awake() {
    AddSE(_button->OnClick()).Subscribe([this] { Challenge(); });
    AddSE(_receiveButton->OnClick()).Subscribe([this] { RequestReceiveAsync().Forget(); });
}

void MissionCell::UpdateData(const MissionCellModel& data) {
    // Stored first, because the helpers called below read _model rather than the parameter.
    _model = data;
    const MissionCellContext& context = Context();
    // Chart missions never show the cover for received rewards, and keep their challenge button
    // unless a reward is waiting.
    const bool isReceived = data.IsMissionRewardReceived(context) && data.Category != MissionCategory::Chart;
    const bool isOpen = data.IsStepOpen(context), isWaiting = data.IsRewardWaiting(context);

    _title->SetText(data.Title);
    const CancellationToken token = _rewardCanceller.Token();
    _rewardIcon->gameObject().SetActive(!data.Rewards.empty());
    if (!data.Rewards.empty())
        _rewardIcon->SetIconAsync(ToReward(*data.Rewards.front()), false, token).Forget();
    _getCover->SetActive(isReceived);
    SetActiveFromParent(*_notArrivalText, !isOpen);
    if (!isOpen)
        _notArrivalText->SetText(GetClosedStepText());

    _receiveButton->gameObject().SetActive(isWaiting);
    // At most one of the two buttons is visible. On the player's own missions a waiting reward
    // shows the receive button, a received one shows neither, and the rest show the challenge
    // button. On another player's missions no reward is ever waiting, so the button for details
    // remains.
    _button->gameObject().SetActive(!context.IsMyMission || (!isReceived && !isWaiting));
    _button->SetInteractable(CanChallenge());
    _buttonText->SetText(ToText(!context.IsMyMission ? Text::Detail : isOpen ? Text::Challenge : Text::ChallengeClose));

    // Progress beyond the goal is cut off: 12 of 10 is shown as 10/10 with a full gauge. A
    // condition of 0 also fills the gauge, which avoids a division by zero.
    const int value = std::min(data.GetMissionConditionValue(context), data.ConditionValue);
    _gauge->SetFillAmount(data.ConditionValue > 0 ? float(value) / float(data.ConditionValue) : 1);
    _gaugeValueText->SetText(Format("{0}/{1}", value, data.ConditionValue));

    OverwriteImagesAsync().Forget();
    // Must follow the SetInteractable call above, because the dimming depends on whether the
    // button can be pressed.
    OverwriteColors();
}

void MissionCell::OverwriteColors() {
    if (!_colorOverwriter)
        return;
    const auto rows = MissionColorOverwriter::GetRows(_model.GroupId);
    // The reset comes before the new colors and before the dimming, which multiplies whatever
    // color the label has at that point.
    _colorOverwriter->ResetOverwriteColors();
    _colorOverwriter->OverwriteColors(rows);
    const auto dim = [&](const Button& button, Label& label, MissionColorChangeType type) {
        constexpr float Dimmed = 1 / 1.5f;
        // Labels are dimmed here only if the group has a color row for that button. Alpha is
        // scaled too, so 0.9 becomes 0.6.
        if (!button.IsInteractable() && std::ranges::any_of(rows, [&](auto& row) { return row->ChangeType == type; }))
            label.SetColor(label.Color() * Color(Dimmed, Dimmed, Dimmed, Dimmed));
    };
    dim(*_button, *_buttonText, MissionColorChangeType::ChallengeButton);
    dim(*_receiveButton, *_receiveButtonText, MissionColorChangeType::ReceiveButton);
}

bool MissionCell::CanChallenge() const {
    // In these cases the button leads to details or a grade, so a mission to show is all it needs,
    // even if its step is closed.
    if (!Context().IsMyMission || (_model.Category == MissionCategory::Chart && _model.DetailMaster))
        return _model.DetailMaster != nullptr;
    // A song command is refused if its song can't be played now. One without an argument skips
    // this test.
    if (_model.CommandId == PlaySongCommandId && !_model.CommandArgument.empty() &&
        !IsSongAvailable(_model.CommandArgument))
        return false;
    return _model.IsStepOpen(Context()) && _model.CommandId != 0;
}

// The text names the step before this one: a mission of step 3 asks for step 2. If the player's
// mileage rank is too low as well, the lowest permitted rank is added, which requires the panel's
// list of ranks not to be empty.
std::string MissionCell::GetClosedStepText() const {
    const auto panel =
        MissionPanelMaster::GetOrDefault(_model.DetailMaster ? _model.DetailMaster->PanelId : _model.PanelId);
    if (!panel || panel->IsPlayableMileageRank(Context().MileageRank))
        return Format(Text::ChallengeCloseStep, _model.Step - 1);
    return Format(Text::ChallengeCloseStepAndMileage,
                  Zarodor::Helpers::EnumHelper::GetName(std::ranges::min(panel->MileageRanks)), _model.Step - 1);
}

void MissionCell::Challenge() {
    const MissionCellContext& context = Context();
    if (!_model.DetailMaster)
        return;
    // Only the player's own chart missions are matched with a grade. If none refers to this
    // mission, the detail popup opens instead.
    const auto grade =
        context.IsMyMission && _model.Category == MissionCategory::Chart
            ? GradeMusicListMaster::FirstOrDefault([&](auto& row) { return row->MissionId == _model.DetailMaster->Id; })
            : nullptr;
    if (grade)
        GradeSelectPresenter::OpenGradeAsync(grade->Id).Forget();
    else
        ShowDetailAsync(_model, context).Forget();
}

Task<> MissionCell::RequestReceiveAsync() {
    // A second press during a claim finds the flag already set and ends here, so the reward isn't
    // requested twice.
    if (std::exchange(_isReceiving, true))
        co_return;
    // Clears the flag however the coroutine ends, also by an exception. Otherwise the button would
    // stay dead after a failed claim.
    const Disposing end = Disposable([this] { _isReceiving = false; });
    co_await ReceiveAsync(_model, Context());
}

Task<> MissionCell::OverwriteImagesAsync() {
    const CancellationToken token = _overwriteCanceller.Token();
    // ToList fixes the rows now, so a later change of _model doesn't affect the loop.
    const auto rows =
        MissionUIImageOverwriteMaster::Where([this](auto& row) { return row->GroupId == _model.GroupId; }).ToList();
    for (const auto& row : rows) {
        if (size_t(row->ResourceType) >= _overwriteImages.size())
            break;
        // The slot is found by the numeric value of the resource type, so the order of
        // _overwriteImages must match that enum. Empty slots are skipped.
        const Ptr<Image> image = _overwriteImages[size_t(row->ResourceType)];
        if (!image)
            continue;
        co_await OverwriteImageAsync(*image, Format("ondemand/mission_UI_resources/{0}.png", row->OverwriteFileName),
                                     token);
        // The cell may have moved on to other data during the load, so cancellation is checked
        // before the image is touched again.
        token.ThrowIfCanceled();
        if (row->ResourceType == MissionUIImageOverwriteType::ButtonStamp)
            image->SetNativeSize();
    }
}

} // namespace Zav
