/*
 * Runs the fever of a live as a state machine: None, Prepare, Ready, Active, Disabled. Update
 * moves it along by the sound manager's time, while OnEvaluated fills the gauge during Prepare.
 * Ready is reached through fever support or the room's message that all users are available;
 * otherwise Prepare ends in Disabled. SetData must supply the times and the needed count first.
 */
#include "client/live/score/FeverManager.h"

#include "client/data/live/PassiveSkillData.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/play/LiveConfig.h"
#include "client/live/play/SoundManager.h"

COMPONENT(Zav::FeverManager)

namespace Zav {
namespace {

/// The fraction of the notes that a fever usually contains. Its score multiplier is then 2.
constexpr float UsualNoteRate = 0.28f;

/// The fewer notes a fever contains, the higher its multiplier.
float GetMultiplier(float noteRate) {
    // A rate of 0.28 gives 2, and half of it, 0.14, gives 2 * 2^0.6, about 3.03. A fever without
    // notes gets 1, below the lower clamp, and avoids the division by zero.
    return noteRate <= 0 ? 1 : std::clamp(2 * std::pow(UsualNoteRate / noteRate, 0.6f), 1.1f, 5.0f);
}

} // namespace

void FeverManager::SetData(std::vector<float> noteTimes, float prepareTime, float beginTime, float endTime,
                           std::shared_ptr<const PassiveSkillData> passiveData) {
    const PassiveSkillData passive = passiveData ? *passiveData : PassiveSkillData();
    _prepareTime = prepareTime;
    _finishPrepareTime = beginTime - LiveConfig::Instance().FeverMargin();
    _beginTime = beginTime;
    _endTime = endTime;

    const auto gaugeNotes = float(
        std::ranges::count_if(noteTimes, [&](float time) { return prepareTime < time && time < _finishPrepareTime; }));
    // The needed share grows with the number of notes up to 80%. With 50 notes and a passive
    // multiplier of 1 it is 0.75 * 50 = 37.5, rounded up to 38.
    _needCount = int(std::ceil(std::min(0.8f, 0.5f + 0.005f * gaugeNotes) * passive.FeverGaugeMultiplier * gaugeNotes));
    _currentCount = 0;

    const auto feverNotes =
        float(std::ranges::count_if(noteTimes, [&](float time) { return beginTime <= time && time < endTime; }));
    _multiplier = GetMultiplier(noteTimes.empty() ? 0 : feverNotes / float(noteTimes.size())) * passive.FeverMultiplier;
    _hasFeverSupport = passive.HasFeverSupport;
}

void FeverManager::SetHolder(Ptr<MultiConnectionHolderModule> holder) {
    _holder = holder;
    holder->Receiver->OnReceiveFeverAvailable()
        .Subscribe([this](int64_t userId) {
            if (const int index = _holder->GetUserIndex(userId); index >= 0 && _status != FeverStatus::Disabled)
                _onUserFilled.Publish(index);
        })
        .AddTo(*this);
    holder->Receiver->OnAllUserFeverAvailable()
        .Subscribe([this, isHeard = false]() mutable {
            // Only the first message counts, since a repeated one would set an active fever back
            // to Ready.
            if (!std::exchange(isHeard, true))
                SetStatus(FeverStatus::Ready);
        })
        .AddTo(*this);
    SetStatus(FeverStatus::None);
}

void FeverManager::SetStatus(FeverStatus status) {
    _status = status;
    _onStatusChanged.Publish(status);
}

void FeverManager::Update() {
    const float now = _soundManager->Time();
    if (_status == FeverStatus::None && now > _prepareTime)
        SetStatus(FeverStatus::Prepare);
    if (_status == FeverStatus::Prepare && now > _finishPrepareTime)
        SetStatus(FeverStatus::Disabled);
    if (_status == FeverStatus::Ready && now > _beginTime)
        SetStatus(FeverStatus::Active);
    if (_status == FeverStatus::Active && now > _endTime)
        SetStatus(FeverStatus::Disabled);
}

void FeverManager::OnEvaluated(Note&, Evaluation evaluation) {
    // The order matters: notes are counted only during Prepare and only if Perfect or better.
    // Testing for equality fires once, though later notes still raise the count. A needed count of
    // 0 never matches, because the first note already makes it 1.
    if (_status != FeverStatus::Prepare || evaluation > Evaluation::Perfect || ++_currentCount != _needCount)
        return;
    _onFilled.Publish();
    if (_holder && _holder->Client)
        SendToRoom(_holder->Client->SendFeverAvailableAsync());
    if (_hasFeverSupport)
        SetStatus(FeverStatus::Ready);
}

float FeverManager::Progress() const {
    // The count can pass the needed number, hence the limit of 1.
    return _needCount > 0 ? std::min(float(_currentCount) / float(_needCount), 1.0f) : 0;
}

// Also true shortly before Prepare, within the given number of seconds, but not in Ready.
bool FeverManager::WillDisplayAnimation(float seconds) const {
    const float untilPrepare = _prepareTime - _soundManager->Time();
    return _status == FeverStatus::Prepare || _status == FeverStatus::Active ||
           (_status == FeverStatus::None && untilPrepare > 0 && untilPrepare < seconds);
}

} // namespace Zav
