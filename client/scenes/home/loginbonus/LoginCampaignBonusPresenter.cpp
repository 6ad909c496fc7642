/*
 * Plays the boards of the login campaigns one by one and lets the player look into the refill
 * bonuses behind them. ShowAsync orders the campaigns, fetches mission and progress data and
 * needed files, and then for each board draws it, shows the rewards if they are new, and waits for
 * a tap. _chain records the path from the current campaign to the refill board on screen: the
 * again button appends to it, the back button removes its last entry, and an empty chain hides
 * both buttons. _skip belongs to the current campaign and ends its animation early.
 */
#include "client/scenes/home/loginbonus/LoginCampaignBonusPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/home/loginbonus/LoginCampaignBonusView.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/missions/MissionDetailPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "engine/core/Finally.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

using Presenter = LoginCampaignBonusPresenter;
using Zarodor::Extensions::GetOrDefault;

constexpr float PauseBeforeNextStep = 0.5f;

int FindEventId(LoginBonusType type) {
    // An event bonus has the event's type plus 100, so bonus type 103 finds an event of type 3
    // whose term is valid. The result is 0 if there is none.
    constexpr int EventTypeOffset = 100;
    const auto event = EventMaster::FirstOrDefault(
        [type](auto& row) { return int(row->Type) + EventTypeOffset == int(type) && IsValidTerm(*row); });
    return event ? event->Id : 0;
}

/// Returns a bonus's refill bonus and the mission group that unlocks it; the group is null if either is missing.
std::pair<LoginBonusMaster::Row, MissionGroupMaster::Row> GetRefill(const LoginBonusMaster& bonus) {
    const auto refill = bonus.AgainLoginBonusId ? LoginBonusMaster::GetOrDefault(bonus.AgainLoginBonusId) : nullptr;
    const int groupId = refill ? refill->TargetMissionGroupId : 0;
    return {refill, groupId ? MissionGroupMaster::GetOrDefault(groupId) : nullptr};
}

template <class Master> std::vector<int> GetAllIds() {
    return Master::Select([](auto& row) { return row->Id; }).ToList();
}

Task<> NotifyPlayerAsync(GameText message) {
    co_await Popup(DefinedGameTextType::LoginCampaign).ShowOkPopupAsync(message, DefinedGameTextType::Close);
}

} // namespace

// Members are initialized in declaration order, so BonusMaster is ready when AllItemMasters reads
// it; the parameter has been moved from by then. With sequence 3, AvailableItemMasters keeps the
// rows whose Sequence is at most 3.
Presenter::LoginBonusData::LoginBonusData(LoginBonusMaster::Row bonusMaster, int eventId, int sequence)
    : BonusMaster(std::move(bonusMaster)), EventId(eventId), Sequence(sequence),
      AllItemMasters(BonusMaster->GetItems(eventId)), AvailableItemMasters(AllItemMasters) {
    std::erase_if(AvailableItemMasters, [sequence](auto& item) { return item->Sequence > sequence; });
}

std::vector<Presenter::LoginBonusData> Presenter::Arrange(const Sequences& bonuses) {
    std::map<int, int> remaining(bonuses.begin(), bonuses.end());
    std::vector<LoginBonusData> ordered;
    // Each round erases one entry, so the loop ends even if refill ids form a circle. If bonus 12
    // names 148 as its refill, the ids 12, 31 and 148 come out as 12, 148, 31.
    while (!remaining.empty()) {
        auto next = ordered.empty() ? remaining.end() : remaining.find(ordered.back().BonusMaster->AgainLoginBonusId);
        if (next == remaining.end())
            next = remaining.begin();
        if (const auto master = LoginBonusMaster::GetOrDefault(next->first))
            ordered.emplace_back(master, FindEventId(master->Type), next->second);
        remaining.erase(next);
    }
    return ordered;
}

bool Presenter::IsValidAgainLoginBonus(const LoginBonusMaster& x) {
    const auto [refill, group] = GetRefill(x);
    // A non-null group implies a non-null refill, because GetRefill reaches the group only through
    // the refill.
    return group && DateTimeHelper::Now() <= refill->EndDate;
}

Task<> Presenter::ShowLoginCampaignAsync() {
    // Stays empty if the date has changed. The handler cannot show the message itself, since
    // co_await is not allowed in a catch block, so the empty value carries the result out.
    std::optional<Sequences> bonuses;
    try {
        bonuses = co_await ApiClient::Create<IHomeService>().GetLoginBonusProgressAsync();
    } catch (const RpcException& error) {
        if (!error.Is(ApiStatusCode::DateHasChanged))
            throw;
    }
    if (!bonuses) {
        co_await NotifyPlayerAsync(StatusCodeMessageHelper::GetMessage(int(ApiStatusCode::DateHasChanged)));
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
        co_return;
    }
    if (bonuses->empty())
        co_return co_await NotifyPlayerAsync(DefinedGameTextType::NoLoginCampaigns);

    const int firstId = bonuses->begin()->first;
    const auto module = co_await SceneManager::LoadModuleAsync<Presenter>(
        [firstId](Presenter& board) { return board.InitializeAsync(firstId); });
    const Disposing renewal = PostponeRenewal(*module);
    // Unloads the module whether the boards end normally or by an exception. The pointer is tested
    // because the module may have been destroyed in the meantime.
    co_await Finally(module->ShowAsync(*bonuses, true),
                     [module] { return module ? SceneManager::UnloadModuleAsync(module) : Done(); });
}

Task<> Presenter::InitializeAsync(int id) {
    // Reads _skip at the time of the tap, so it reaches the source that ShowCampaignAsync created
    // for the current board.
    _skipButton->OnClick().Subscribe([this] { _skip.Cancel(); });
    AddSE(_againButton->OnClick()).Subscribe([this] { ShowAgainBonusAsync().Forget(); });
    AddSE(_backButton->OnClick()).Subscribe([this] { GoBackAsync().Forget(); });
    AndroidBackKey::RegisterClickCallback({_backButton, _nextButton});
    _view->Initialize();
    const auto master = LoginBonusMaster::GetOrDefault(id);
    return master ? _view->ShowBackgroundAsync(*master, 0, nullptr) : Done();
}

Task<> Presenter::ShowAsync(Sequences bonuses, bool isShowOnly) {
    const auto campaigns = Arrange(bonuses);
    co_await FetchAsync(campaigns);
    for (const auto& data : campaigns)
        co_await ShowCampaignAsync(data, isShowOnly);
}

Task<> Presenter::FetchAsync(std::vector<LoginBonusData> campaigns) {
    // Both answers must be stored before the first board: UpdateChainButtons reads the completed
    // groups, and GoBackAsync reads the progress.
    _completedGroups =
        co_await ApiClient::Create<IMissionService>().GetGroupsAllCompletedAsync(GetAllIds<MissionGroupMaster>());
    _progresses =
        co_await ApiClient::Create<IUserService>().GetLoginBonusProgressesAsync(GetAllIds<LoginBonusMaster>());
    std::vector<std::string> paths;
    for (const auto& data : campaigns)
        std::ranges::copy(LoginCampaignBonusView::GetLoginBonusResourcesPath(*data.BonusMaster,
                                                                             int(data.AvailableItemMasters.size())),
                          std::back_inserter(paths));
    co_await DownloadModule::DownloadAsync(
        Zarodor::AssetManagement::RevisionManager::Instance().GetNeedsDownloadFiles(paths),
        {.UIType = DownloadUIType::Tips});
}

Task<> Presenter::ShowCampaignAsync(LoginBonusData data, bool isShowOnly) {
    // A cancelled source stays cancelled, so each campaign gets a new one; otherwise one skip
    // would also cut short the boards that follow.
    _skip = CancellationSource();
    _chain.clear();
    UpdateChainButtons();
    co_await DrawAsync(data, isShowOnly);
    if (!isShowOnly && !data.AvailableItemMasters.empty()) {
        std::vector<Reward> rewards;
        for (const auto& row : data.AvailableItemMasters.back()->Rewards())
            rewards.push_back(ToReward(*row));
        co_await RewardListPopup::ShowAsync(DefinedGameTextType::ReceiveComplete, DefinedGameTextType::ReceivedPresents,
                                            std::move(rewards));
    }
    _chain = {data};
    UpdateChainButtons();
    co_await WaitForTapAsync();
    _chain.clear();
    UpdateChainButtons();
    if (co_await _view->TryShowNextStepBonus(data.BonusMaster, int(data.AvailableItemMasters.size()))) {
        co_await Delay(PauseBeforeNextStep, DestroyToken());
        co_await WaitForTapAsync();
    }
}

Task<> Presenter::DrawAsync(LoginBonusData data, bool isSkipAnimation) {
    return _view->UpdateAsync(EventMaster::GetOrDefault(data.EventId), data.BonusMaster, data.AllItemMasters,
                              data.AvailableItemMasters, isSkipAnimation, _skip.Token());
}

Task<> Presenter::WaitForTapAsync() {
    co_await FadeTo(*_tapToNextCanvasGroup, 1, TapToNextFadeDuration).Wait(DestroyToken());
    _nextButton->gameObject().SetActive(true);
    _skipButton->gameObject().SetActive(false);
    co_await _nextButton->OnClick().First(DestroyToken());
    _nextButton->gameObject().SetActive(false);
    _skipButton->gameObject().SetActive(true);
    _tapToNextCanvasGroup->SetAlpha(0);
}

// ---- refill bonuses

bool Presenter::IsCompleted(const MissionGroupMaster& group) const { return GetOrDefault(_completedGroups, group.Id); }

void Presenter::UpdateChainButtons() {
    _backButton->gameObject().SetActive(_chain.size() > 1);
    const auto shown = _chain.empty() ? nullptr : _chain.back().BonusMaster;
    const auto group = shown ? GetRefill(*shown).second : nullptr;
    // The end date of the refill counts only on the campaign's own board; further down the chain
    // the group alone decides.
    _againButton->gameObject().SetActive(group && (_chain.size() > 1 || IsValidAgainLoginBonus(*shown)));
    if (!group)
        return;
    // If the group's term is not valid and its missions are not completed, the button can be
    // visible but not pressed.
    _againButton->SetInteractable(IsValidTerm(*group) || IsCompleted(*group));
    _againButton->gameObject().rect().SetAnchoredPosition(
        LoginCampaignBonusView::ToPosition(shown->AgainButtonPosition));
}

// Relies on UpdateChainButtons: the button is shown only while the chain is not empty and the
// group exists, so neither is tested here. Until the group is completed, a tap opens its missions
// instead of the refill board.
Task<> Presenter::ShowAgainBonusAsync() {
    const auto [refill, group] = GetRefill(*_chain.back().BonusMaster);
    if (!IsCompleted(*group)) {
        co_return co_await ShowPopupAsync<AgainLoginBonusMissionPopup>(group);
    }
    // Sequence 0 means that no day has been received, so with days counted from 1 the refill board
    // has no stamps.
    _chain.emplace_back(refill, 0, 0);
    UpdateChainButtons();
    co_await DrawAsync(_chain.back(), true);
}

Task<> Presenter::GoBackAsync() {
    // The back button is shown only with at least two entries, so one remains after the removal.
    _chain.pop_back();
    UpdateChainButtons();
    const LoginBonusData& shown = _chain.back();
    const auto progress = Zarodor::Extensions::GetNullable(_progresses, shown.BonusMaster->Id);
    // On the campaign's own board the fetched progress takes precedence over the stored day;
    // refill boards keep theirs.
    const int sequence = _chain.size() == 1 && progress ? progress->Sequence : shown.Sequence;
    return DrawAsync({shown.BonusMaster, shown.EventId, sequence}, true);
}

class LoginCampaignBonusDebugStarter : public ZavDebugStarter<Presenter> {
  protected:
    Task<> InitializeAsync(Presenter& screen) override {
        Task<> initialized = screen.InitializeAsync(12);
        // Left running, so that the returned task covers the initialization and not the taps on
        // the boards.
        screen.ShowAsync({{148, 1}, {12, 1}, {31, 4}}, false).Forget();
        return initialized;
    }
};

} // namespace Zav

COMPONENT(Zav::LoginCampaignBonusPresenter)
COMPONENT(Zav::LoginCampaignBonusDebugStarter)
HREF_TARGET(Popup, "LoginCampaign",
            [](const Zav::HrefValue&) { return Zav::LoginCampaignBonusPresenter::ShowLoginCampaignAsync(); })
