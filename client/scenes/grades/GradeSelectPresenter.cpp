/*
 * Runs the grade selection screen. InitializeAsync loads the mission panel states and the highest
 * grade passed, puts the states in a context shared with the list, builds the rows highest first,
 * picks the initial row and only then starts listening. A selection passes through Select to the
 * list and the info view. After the screen has opened, GetRewardAsync claims the rewards for
 * grades just passed, replaces the shared panel states, plays the effects and shows the popups.
 * Much here relies on the row order: the row at the previous index is the next grade up.
 */
#include "client/scenes/grades/GradeSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/grades/GradeDeckSelectPresenter.h"
#include "client/scenes/grades/GradeIcon.h"
#include "client/scenes/grades/GradeSelectInfoView.h"
#include "client/scenes/grades/GradeSelectListView.h"
#include "client/scenes/grades/SuccessMaxGradeListPopUp.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IGradeService.h"
#include "shared/services/IMissionService.h"

namespace Zav {

class GradeSelectDebugStarter : public ZavDebugStarter<GradeSelectPresenter> {};

} // namespace Zav

COMPONENT(Zav::GradeSelectPresenter)
COMPONENT(Zav::GradeSelectDebugStarter)

namespace Zav {
namespace {

using Zarodor::Input::InputBlockController;

// Keeps the missions of chart groups whose term is valid. The result can include missions without
// a grade; FindGrade returns null for those, and CreateListCellModels drops them.
std::vector<MissionDetailMaster::Row> FindGradeMissions() {
    std::vector<MissionDetailMaster::Row> missions;
    for (const auto& mission : MissionDetailMaster::GetList())
        if (const auto group = mission->Panel()->Group();
            group->Category == MissionCategory::Chart && IsValidTerm(*group))
            missions.push_back(mission);
    return missions;
}

GradeMusicListMaster::Row FindGrade(const MissionDetailMaster& mission) {
    return GradeMusicListMaster::FirstOrDefault([&](auto& grade) { return grade->MissionId == mission.Id; });
}

// Takes the season from the first mission that has a grade, which relies on the running grades
// sharing one season. 0 means that there is none.
int GetSeasonId(const std::vector<MissionDetailMaster::Row>& missions) {
    for (const auto& mission : missions)
        if (const auto grade = FindGrade(*mission))
            return grade->SeasonId;
    return 0;
}

} // namespace

// ---- opening

Task<GradeSelectPresenter::PanelStates> GradeSelectPresenter::LoadPanelStatesAsync() {
    PanelStates states;
    const auto response = co_await ApiClient::Create<IMissionService>().GetMissionDetailsAsync(MissionCategory::Chart);
    for (const auto& [id, group] : response.Groups)
        for (const auto& [panelId, panel] : group.Panels)
            states[panelId] = panel;
    co_return states;
}

Task<> GradeSelectPresenter::OpenGradeAsync(int gradeId) {
    GradeSelectListCellContext context;
    context.GradePanelStates = co_await LoadPanelStatesAsync();
    // A grade that is locked, or whose mission is not among the current ones, leads to the
    // selection screen instead of the deck screen.
    const bool isOpen = std::ranges::any_of(CreateListCellModels(FindGradeMissions()), [&](const GradeRow& row) {
        return row->GradeMaster->Id == gradeId && row->IsArrivalGrade(context);
    });
    if (isOpen)
        co_await OpenScreenAsync<GradeDeckSelectPresenter>(gradeId);
    else
        co_await SceneManager::LoadSceneAsync<GradeSelectPresenter>();
}

Task<> GradeSelectPresenter::InitializeAsync() {
    RenewWithTermsOf<GradeSeasonMaster>(*this);
    _characterModule->HideMessageWindowAsync().Forget(); // a line from the previous screen would hide behind the panels
    PanelStates states = co_await LoadPanelStatesAsync();
    const auto highest =
        (co_await ApiClient::Create<IGradeService>().GetSuccessMaxGradeAsync()).value_or(GetSuccessMaxGradeResponse());
    // Remembered for GetRewardAsync, which runs after the screen has opened. This must happen
    // before the states are moved into the context below.
    for (const auto& [id, panel] : states)
        if (panel.State == AchieveState::JustComplete)
            _receiveRewardGrades.push_back(panel);

    const Missions missions = FindGradeMissions();
    OrderedMap<int, int> friends;
    if (const int seasonId = GetSeasonId(missions)) // otherwise no season is running, and the list is empty
        friends = co_await ApiClient::Create<IGradeService>().GetSuccessGradeFriendNumAsync(seasonId);
    _context = std::make_shared<GradeSelectListCellContext>();
    _context->GradeSuccessFriendList = std::move(friends);
    _context->GradePanelStates = std::move(states);

    std::vector<GradeRow> rows = CreateListCellModels(missions);
    // CreateListCellModels builds from the lowest grade up, because each row needs the one before
    // it, while the list and the background take the highest first.
    std::ranges::reverse(rows);
    _selectedModel = FindFirstSelected(rows, highest.MaxGradeStep);

    // The shared modules change last, so that a failed load leaves the previous screen as it was.
    co_await _gradeSelectInfoView->Initialize(_selectedModel);
    _titleHeaderModule->UpdateData(DefinedGameTextType::GradeSelect, DefinedGameTextType::GradeSelectDescription);
    _backgroundModule->SetGradeBackgroundView(rows, _context);
    SetGradeList(rows, _context);
    _gradeSelectInfoView->gameObject().SetActive(_selectedModel != nullptr);
    if (_selectedModel) {
        MoveToSelectCell(_selectedModel);
        // Initialize filled the view before the button's state was set. This sets the state and
        // then the info again, so the button's text fits.
        SetGradeInfo(_selectedModel, *_context);
    }
    _reachedHighestGradeView->SetData(highest.MaxGradeStep, highest.SuccessCount);
    Listen(rows);
    co_await StandardSceneBase::InitializeAsync();
}

GradeRow GradeSelectPresenter::FindFirstSelected(const std::vector<GradeRow>& rows, int maxGradeStep) const {
    // A grade just passed wins, so that the list stands at it when the rewards are played. With
    // several, the highest is found first.
    const auto passed = std::ranges::find_if(rows, [this](const GradeRow& row) {
        return _context->GetState(*row->DetailMaster) == AchieveState::JustComplete;
    });
    if (passed != rows.end())
        return *passed;
    // Selects the grade above the highest one passed, or the next unlocked one below it.
    const auto highest =
        std::ranges::find_if(rows, [&](const GradeRow& row) { return row->GradeMaster->GradeStep == maxGradeStep; });
    // Without a row for the highest step, `next` stays 0. Otherwise it is the grade one row up, or
    // the same one at the top. With rows 4, 3, 2, 1 and 2 passed, `next` is 3; if 3 is still
    // locked and 2 is open, 2 is chosen. The test uses Grade because GradeStep does not rise
    // steadily along the list.
    int next = 0;
    if (highest != rows.end())
        next = (highest == rows.begin() ? *highest : *(highest - 1))->GradeMaster->Grade;
    const auto open = std::ranges::find_if(
        rows, [&](const GradeRow& row) { return row->IsArrivalGrade(*_context) && row->GradeMaster->Grade <= next; });
    if (open != rows.end())
        return *open;
    // Falls back to the lowest grade, or to null when there are no rows.
    return rows.empty() ? nullptr : rows.back();
}

std::vector<GradeRow> GradeSelectPresenter::CreateListCellModels(const Missions& details) {
    std::vector<std::pair<MissionDetailMaster::Row, GradeMusicListMaster::Row>> grades;
    for (const auto& detail : details)
        if (const auto grade = FindGrade(*detail))
            grades.emplace_back(detail, grade);
    // The steps count down to 1, then up again from the one after `GradeSwitchValue`.
    std::ranges::stable_sort(grades, {}, [](const auto& entry) {
        // The sort key makes the climb ascending. If the switch value were 10, steps 10, 9 and 1
        // would get the keys -10, -9 and -1, and steps 11 and 12 would keep theirs, giving the
        // order 10, 9, 1, 11, 12.
        const int step = entry.second->GradeStep;
        return step <= GradeSelectConstVariable::GradeSwitchValue ? -step : step;
    });
    std::vector<GradeRow> rows;
    MissionDetailMaster::Row previous;
    for (const auto& [detail, grade] : grades) {
        // `previous` is the mission of the grade one place below, null for the first. It later
        // lets a cell tell that passing that grade unlocks it.
        rows.push_back(std::make_shared<GradeSelectListCellModel>(detail, grade, previous));
        previous = detail;
    }
    return rows;
}

// ---- the list

void GradeSelectPresenter::SetGradeList(std::vector<GradeRow> models,
                                        std::shared_ptr<GradeSelectListCellContext> context) {
    _gradeSelectListView->Initialize(std::move(context));
    _gradeSelectListView->SetList(std::move(models));
}

void GradeSelectPresenter::Listen(const std::vector<GradeRow>& rows) {
    SetShowPopup<SuccessMaxGradeListPopUp>(AddSE(_reachedHighestGradeView->OnClickedReachedHighestGradeButton()))
        .AddTo(*this);
    _context->JustCompleteModel
        .Subscribe([this](const GradeRow& row) {
            if (row)
                _backgroundModule->UpdateTowerGraphic(*row);
        })
        .AddTo(*this);
    _onRewardEffectCompleted
        .Subscribe([this] {
            const auto& shown = *_gradeSelectListView->DataList();
            // Moves one grade up: a selected row at index 3 gives way to index 2, and the top row
            // stays.
            if (const auto row = std::ranges::find(shown, _selectedModel); row != shown.end()) {
                const GradeRow next = row == shown.begin() ? *row : *(row - 1);
                MoveToSelectCell(next);
                SetGradeInfo(next, *_context);
            }
        })
        .AddTo(*this);
    AddSE(_gradeSelectListView->OnSelected()).Subscribe([this](const GradeRow& row) { Select(row); }).AddTo(*this);

    // A grade is hidden with all grades above it, if the player has not yet started on its unlock conditions.
    const auto hidden = std::ranges::find_if(rows.rbegin(), rows.rend(), [this](const GradeRow& row) {
        return std::ranges::any_of(row->GradeMaster->OpenConditionMissionDetails(), [this](auto& mission) {
            return _context->GetState(*mission) == AchieveState::None;
        });
    });
    const auto limit = hidden == rows.rend() ? nullptr : *hidden;
    const Ptr<ScrollView> scroll = _gradeSelectListView->GradeList();
    const auto follow = [this, limit, scroll](Vector2 position) {
        // The context is read on each move, so the limit falls away once the rewards have unlocked
        // that grade.
        if (limit && !limit->IsArrivalGrade(*_context)) {
            const float cut = _gradeSelectListView->GetLimitContentPosition(limit, position.x, position.y).y;
            // The list is moved back first, because GetBuildingPosition reads its actual position
            // and not the value passed to AlignBackground.
            if (cut < position.y)
                scroll->SetNormalizedY(cut);
            position.y = cut;
        }
        AlignBackground(position.y);
    };
    scroll->OnMoved().Subscribe(follow).AddTo(*this);
    // Applied once now, so the limit and the backgrounds are in place before the first scroll.
    follow(scroll->NormalizedPosition());
}

void GradeSelectPresenter::AlignBackground(float position) {
    if (!_backgroundModule)
        return;
    _backgroundModule->GradeListBackground()->SetNormalizedY(position);
    _backgroundModule->GradeSkyBackground()->SetNormalizedY(position);
    _backgroundModule->GradeBuildingBackground()->SetAnchoredPosition(GetBuildingPosition());
}

Vector2 GradeSelectPresenter::GetBuildingPosition() const {
    const ScrollView& list = *_gradeSelectListView->GradeList();
    const float height = list.Content()->Size().y - list.Viewport().Size().y;
    // Moves the building by the distance scrolled from the bottom. With a content height of 3000
    // and a viewport of 1000, position 0.25 gives -500, and the bottom gives 0.
    return {0, -height * list.NormalizedPosition().y};
}

void GradeSelectPresenter::MoveToSelectCell(const GradeRow& model) { _gradeSelectListView->MoveToSelectCell(model); }

void GradeSelectPresenter::Select(const GradeRow& model) {
    _selectedModel = model;
    MoveToSelectCell(model);
    SetGradeInfo(model, *_context);
}

void GradeSelectPresenter::SetGradeInfo(const GradeRow& model, const GradeSelectListCellContext& context) {
    const Button& challenge = *_gradeSelectInfoView->ChallengeButton();
    _gradeSelectInfoView->ChallengeButton()->SetInteractable(model->IsArrivalGrade(context));
    // Drops the handler of the earlier selection. Handlers would otherwise pile up, and one press
    // would open the deck screen for each grade selected so far.
    challenge.OnClick().Clear();
    AddSE(challenge.OnClick()).Subscribe([grade = model->GradeMaster] {
        if (grade)
            OpenScreenAsync<GradeDeckSelectPresenter>(grade->Id).Forget();
    });
    _gradeSelectInfoView->SetInfo(*model);
}

// ---- the rewards of grades that were just passed

Task<> GradeSelectPresenter::FinishOpenAsync() {
    co_await StandardSceneBase::FinishOpenAsync();
    // Held until this coroutine ends, so input stays blocked while the effects play.
    // GetRewardAsync lifts the block for its popups.
    const auto block = InputBlockController::BlockWithUsing();
    co_await _characterModule->ShowRandomAsync(Live2DUIPosition::Left);
    co_await _characterModule->HideMessageWindowAsync();
    _characterModule->SetSortOrder(0);
    co_await GetRewardAsync();
}

Task<> GradeSelectPresenter::GetRewardAsync() {
    Missions passed;
    for (const auto& mission : MissionDetailMaster::GetList())
        for (const MissionPanelState& panel : _receiveRewardGrades)
            if (const auto state = panel.Values.find(mission->Id);
                state != panel.Values.end() && state->second.State == AchieveState::JustComplete)
                passed.push_back(mission);
    // Emptied before the first wait, so another call does not claim the same rewards again.
    _receiveRewardGrades.clear();
    if (passed.empty())
        co_return;

    PanelStates states = co_await LoadPanelStatesAsync();
    std::vector<Reward> rewards;
    ConvertedRewardsPopup::Conversions conversions;
    std::vector<int> refusals;
    for (const auto& mission : passed) {
        // Marked before the request, so a refused reward also leaves the panel completed in the
        // states for the effect.
        states[mission->PanelId].State = AchieveState::Completed;
        try {
            const Inventory received =
                co_await ApiClient::Create<IMissionService>().ReceiveDetailRewardAsync(mission->Id);
            Player::UpdateInventory(received);
            std::ranges::copy(received.ConvertedRewards, std::back_inserter(conversions));
            for (const auto& row : mission->Rewards())
                rewards.push_back(ToReward(*row));
        } catch (const RpcException& error) {
            // An exception handler cannot co_await, so the status is kept and its popup follows
            // after the reward list.
            if (error.StatusCode() != int(ApiStatusCode::RewardLimitExceed)) // then it can be received later
                refusals.push_back(error.StatusCode());
        }
    }

    co_await TryAsync(this, [&] { return PlayReceiveRewardEffect(std::move(states), passed); });
    co_await Delay(0.1, DestroyToken());
    const auto unblocked = InputBlockController::ForceReleaseTemporary();
    co_await RewardListPopup::ShowAsync(DefinedGameTextType::AchievedRewards, "", std::move(rewards));
    SelectNextGrade();
    for (int status : refusals)
        co_await Popup().ShowApiErrorPopupAsync(status);
    co_await ConvertedRewardsPopup::ShowAsync(std::move(conversions));
    _characterModule->TalkAsync(Live2DUIChatCategory::Mission, true).Forget();
}

Task<> GradeSelectPresenter::PlayReceiveRewardEffect(PanelStates gradePanelStates, Missions receiveGradeDetails) {
    // Must come first: cells check the shared context to see whether the next grade is now open.
    _context->GradePanelStates = std::move(gradePanelStates);
    std::vector<GradeRow> rows;
    for (const GradeRow& row : _gradeSelectListView->DataList())
        if (std::ranges::any_of(receiveGradeDetails,
                                [&](auto& mission) { return mission->Id == row->DetailMaster->Id; }))
            rows.push_back(row);
    return _gradeSelectListView->PlayRewardEffect(std::move(rows));
}

} // namespace Zav
