/*
 * Takes a button through its lock, its unlocking and the navigation of the beginner missions.
 * SetLock disables the button if its master row has no unlock record.
 * RenderAfterSceneOpenFinishedAsync must come later, because it relies on that result: it checks
 * the condition, has the server record the unlock, plays the animation and then registers the
 * button for navigation. A press on a button that holds a step id records the step, first in the
 * client's data and then on the server, and asks the manager for the next one.
 */
#include "client/app/tutorial/TutorialButton.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/app/tutorial/TutorialButtonFullscreenMask.h"
#include "client/app/tutorial/TutorialButtonLockLayer.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/core/Finally.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::TutorialButton)

namespace Zav {
namespace {

constexpr float Margin = 10;
constexpr int HeadersSortingOrder = 10;

bool IsRecorded(int id, RecordedTutorialButtonCategory category) {
    return std::ranges::any_of(Player::Data()->TutorialButtonRecords, [&](const TutorialButtonRecord& record) {
        return record.Id == id && record.Category == category;
    });
}

// Changes only the client's player data, which IsRecorded and the navigation manager read. The
// server is told by a separate call.
void Record(int id, RecordedTutorialButtonCategory category) {
    if (!IsRecorded(id, category))
        Player::Edit().TutorialButtonRecords.push_back({id, category});
}

// Takes back what Record added for a press that the server did not accept. Lock records with the
// same ids are kept.
void ForgetNavigation(const std::vector<int>& ids) {
    std::erase_if(Player::Edit().TutorialButtonRecords, [&](const TutorialButtonRecord& record) {
        return record.Category == RecordedTutorialButtonCategory::Navigation &&
               std::ranges::find(ids, record.Id) != ids.end();
    });
}

} // namespace

void TutorialButton::InitializePopup(Ptr<Transform> popup) {
    _thisPopup = std::move(popup);
    _thisButton = GetComponent<Button>();
}

// ---- the lock

void TutorialButton::SetLock() {
    if (std::exchange(_setLockDone, true))
        return;
    _thisButton = GetComponent<Button>();
    _relatedLockMaster =
        TutorialButtonMaster::FirstOrDefault([this](const auto& row) { return row->ButtonType == _buttonType; });
    // Without a master row there is nothing to unlock, so the button stays as the screen has set
    // it.
    if (!_relatedLockMaster || !Player::Data())
        return;
    _isLock = !IsRecorded(_relatedLockMaster->Id, RecordedTutorialButtonCategory::Lock);
    if (!_isLock)
        return;
    _unrecordedMasterId = _relatedLockMaster->Id;
    // The screen may have disabled the button for its own reasons, so unlocking restores this
    // value instead of simply enabling the button.
    _formerInteractable = _thisButton->IsInteractable();
    _thisButton->SetInteractable(false);
    if (_lockLayer) {
        _lockLayer->gameObject().SetActive(true);
        _lockLayer->SetLockText(*_relatedLockMaster);
    }
    for (const auto& other : _otherObjectsOnButton)
        other->SetAlpha(0);
}

// Needs _relatedLockMaster, which is set whenever _isLock is true. The meaning of the value
// depends on the block type: for Rank it is a level, so 10 is met from level 10 on; for
// MissionProgress it is the id of a mission.
Task<bool> TutorialButton::IsReachedAsync() const {
    const int value = _relatedLockMaster->Value;
    if (_relatedLockMaster->BlockType == TutorialButtonBlockType::Rank)
        co_return Player::Data()->Profile->Level.Value >= value;
    if (_relatedLockMaster->BlockType != TutorialButtonBlockType::MissionProgress)
        co_return false;
    const auto mission = MissionDetailMaster::GetOrDefault(value);
    // Being the next mission counts only while the mission's term is valid. Having completed it
    // counts after the term as well, through the call below.
    if (mission && IsValidTerm(*mission->Panel()->Group(), DateTimeHelper::Now()) &&
        co_await Player::TutorialMissionInfo().IsNextMissionAsync(value))
        co_return true;
    co_return co_await Player::TutorialMissionInfo().IsTutorialMissionCompleteAsync(value);
}

Task<> TutorialButton::RenderAfterSceneOpenFinishedAsync() {
    if (std::exchange(_sceneOpenFinishedProcessDone, true))
        co_return;
    if (_isLock) {
        // If the condition is not met, the button stays locked and is not registered for
        // navigation. The flag above keeps this object from checking again, so a new chance comes
        // with a new button.
        if (!co_await IsReachedAsync() || !_lockLayer)
            co_return;
        co_await UnlockAsync();
    }
    CheckAndSetNavigator();
}

Task<> TutorialButton::UnlockAsync() {
    // If this fails, the button is unlocked on a later visit. If the button is destroyed meanwhile, the task ends here.
    co_await ApiClient::Create<IUserService>().RecordUnlockedButtonAsync(_unrecordedMasterId,
                                                                         RecordedTutorialButtonCategory::Lock);
    // The server has accepted the unlock at this point. Recording it before the animation means
    // that a button destroyed while it plays is not locked again next time.
    Record(std::exchange(_unrecordedMasterId, 0), RecordedTutorialButtonCategory::Lock);
    TutorialButtonFullscreenMaskManager::SetMask(*_thisButton);
    // Tells OnDestroy to take down the mask if the button goes away during the animation, since
    // the lines after the wait do not run then and the cover would stay on the screen.
    _playingUnlockAnimation = true;
    co_await _lockLayer->PlayUnlockAnimationAsync();
    _playingUnlockAnimation = false;
    TutorialButtonFullscreenMaskManager::EndMask();

    _isLock = false;
    _thisButton->SetInteractable(_formerInteractable);
    _lockLayer->gameObject().SetActive(false);
    for (const auto& other : _otherObjectsOnButton)
        other->SetAlpha(1);
}

// ---- the beginner missions' navigation

void TutorialButton::CheckAndSetNavigator() {
    if (HomePresenter::IsShowBeginnersButton())
        BeginnerMissionNavigationDisplayManager::CheckAndAddButton(this);
}

// Ends the former subscription first. SetNaviId and ShowNavigator may both run for one button, and
// a press must not be handled twice.
void TutorialButton::ListenToClicks() {
    _click.Dispose();
    _click = GetComponent<Button>()->OnClick().Subscribe([this] { OnClickMethodWrapperAsync(); });
}

// Used for a step whose turn has not come. An unknown id changes nothing, so an earlier step id
// stays in force.
void TutorialButton::SetNaviId(int naviMasterId) {
    if (!TutorialNavigationMaster::GetOrDefault(naviMasterId))
        return;
    _naviId = naviMasterId;
    ListenToClicks();
}

void TutorialButton::ShowNavigator(bool showCover, int naviMasterId) {
    DestroyNavigator();
    _naviId = naviMasterId;
    const auto step = TutorialNavigationMaster::GetOrDefault(naviMasterId);
    const auto side = GetForceNavigatorPositionType(step ? step->ButtonType : TutorialButtonType::None);
    const auto button = GetComponent<Button>();
    if (_thisPopup)
        _navigatorObj = TutorialNavigator::ShowForPopup(_thisPopup, button, Margin, showCover, side);
    else {
        // The headers overlap the screen and would hide the arrow, so the navigator is drawn above them.
        const auto canvas = Canvas::Of(transform());
        // A canvas order of 0 gives max(0, 10) + 2 = 12, and an order of 30 gives 32.
        const int order = std::max(canvas ? canvas->SortingOrder() : 0, HeadersSortingOrder) + 2;
        _navigatorObj = TutorialNavigator::Show(button, "", Margin, showCover, "", order, side);
    }
    ListenToClicks();
}

Task<> TutorialButton::OnClickMethodAsync() {
    const auto step = TutorialNavigationMaster::GetOrDefault(_naviId);
    if (!step)
        co_return;
    std::vector<int> ids;
    // Collects the earlier steps of the same mission that were skipped, which then complete
    // together with this one. If step 5 is pressed while 3 is recorded and 4 is not, the list
    // becomes 4 and then 5.
    for (const auto& row : TutorialNavigationMaster::GetList())
        if (row->Id < step->Id && row->MissionId == step->MissionId &&
            !IsRecorded(row->Id, RecordedTutorialButtonCategory::Navigation))
            ids.push_back(row->Id);
    // These two buttons are on every screen, so pressing them does not complete skipped steps.
    if (!ids.empty() &&
        (_buttonType == TutorialButtonType::Home_BeginnersMission || _buttonType == TutorialButtonType::Header_Home))
        co_return;

    // A press opens another screen, which must know of the step before the server responds.
    ids.push_back(_naviId);
    for (int id : ids)
        Record(id, RecordedTutorialButtonCategory::Navigation);
    auto service = ApiClient::Create<IUserService>();
    constexpr auto Category = RecordedTutorialButtonCategory::Navigation;
    // The handler has its own copy of the ids. If the call fails with an RpcException, they are
    // all withdrawn, so that the steps count as open again.
    co_await OnError<RpcException>(ids.size() > 1 ? service.BulkRecordUnlockedButtonsAsync(ids, Category)
                                                  : service.RecordUnlockedButtonAsync(ids.front(), Category),
                                   [ids] { ForgetNavigation(ids); });
    // Has to be cleared before the search, which may give this same button its next step; clearing
    // it afterwards would wipe out the new id.
    _naviId = 0;
    BeginnerMissionNavigationDisplayManager::ShowNaviTrial(true);
}

void TutorialButton::DestroyNavigator() {
    if (_navigatorObj)
        _navigatorObj->gameObject().Destroy();
}

void TutorialButton::OnDisable() {
    DestroyNavigator();
    // For this type the navigation moves on as soon as the button is hidden, without waiting for a
    // press.
    if (_buttonType == TutorialButtonType::Tour_Start)
        BeginnerMissionNavigationDisplayManager::ShowNaviTrial(true);
}

void TutorialButton::OnDestroy() {
    _click.Dispose(); // the missions' screen takes it from a button that stays
    DestroyNavigator();
    if (std::exchange(_playingUnlockAnimation, false))
        TutorialButtonFullscreenMaskManager::EndMask();
}

} // namespace Zav
