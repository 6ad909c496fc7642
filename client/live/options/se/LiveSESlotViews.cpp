/*
 * Plays and shows the sounds in a preset's slots. A button looks up the evaluation view above it
 * at each pointer event and hands it its sound and its image's transform: a press starts a looping
 * sound, a release or exit ends it, and a click plays other sounds a frame later. All buttons
 * below one view share its player, cue sheet and place in the cycle of judgements.
 */
#include "client/live/options/se/LiveSESlotViews.h"

#include "client/api/RpcException.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/ui/rewards/LiveSEPackDetailPopup.h"
#include "framework/helpers/EnumHelper.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::LiveSESettingEvaluationView)
COMPONENT(Zav::LiveSEButton)
COMPONENT(Zav::LiveSEFavoriteCell)
COMPONENT(Zav::LiveSEFavoriteListView)
COMPONENT(Zav::LiveSEFavoriteView)

namespace Zav {

// A change of sound or button restarts the cycle of judgements, but only a new sound needs another
// cue sheet. Both comparisons must come before the members are overwritten.
void LiveSESettingEvaluationView::Prepare(const LiveSEMaster::Row& master, Ptr<RectTransform> showTransform) {
    if (master != _master || showTransform != _showTransform)
        _index = 0;
    if (master != _master)
        _sheet = Zarodor::Sound::CriUtility::GetOrAddAcb(LiveSEMaster::GetAcbPath(master->Id), 0);
    _master = master;
    _showTransform = showTransform;
}

void LiveSESettingEvaluationView::Play(const LiveSEMaster::Row& master, Ptr<RectTransform> showTransform) {
    // Taking the flag also clears it, so one call is skipped and the cycle stays where it was.
    if (std::exchange(_isPaused, false))
        return;
    Prepare(master, showTransform);
    // Sounds of touches without a note have only one cue.
    if (_sePlayer.SetCue(_sheet, int(_evaluations[_index])) || _sePlayer.SetCue(_sheet, int(Evaluation::Perfect))) {
        _sePlayer.SetLooping(false);
        _sePlayer.Start();
    }
    ShowEvaluation();
    // Advances only after the word is shown, so sound and word come from the same entry. With
    // three judgements, taps give 0, 1, 2 and then 0 again.
    _index = (_index + 1) % _evaluations.size();
}

void LiveSESettingEvaluationView::ShowEvaluation() {
    constexpr float Seconds = 0.5f;
    _evaluateImage->SetSprite(_evaluateSprites.at(_index));
    const Rect button = _showTransform->Rect(); // the word stands beside it
    _evaluateImage->transform().SetPosition(
        _showTransform->LocalToWorld().Point({button.x + button.width, button.y + button.height / 2}));
    _fade.Stop();
    // The factor 4 keeps the word opaque until progress 0.75: at 0.5 it gives 2, clamped to 1, and
    // at 0.9 it gives 0.4.
    _fade = Tween::Progress(Seconds, [image = _evaluateImage](float progress) {
        if (image)
            image->SetAlpha(Clamp01((1 - progress) * 4));
    });
}

void LiveSESettingEvaluationView::BeginLongLoop(const LiveSEMaster::Row& master, Ptr<RectTransform> showTransform) {
    Prepare(master, showTransform);
    _playback.Stop();
    if (_sePlayer.SetCue(_sheet, int(Evaluation::None))) {
        _sePlayer.SetLooping(true);
        _playback = _sePlayer.Start();
    }
}

void LiveSESettingEvaluationView::EndLongLoop(Ptr<RectTransform> showTransform) {
    // Leaving the button and lifting the finger both end up here. Emptying the handle first means
    // that only the first of them gets the loop to stop.
    const Playback loop = std::exchange(_playback, {});
    if (loop.Status() == PlaybackStatus::Removed)
        return;
    loop.Stop();
    // The JustPerfect cue is only looked for here; the cue that sounds is the one Play picks.
    // Without a transform the loop just stops.
    if (showTransform && _master->IsLongLoop() && _sheet && _sheet->Find(int(Evaluation::JustPerfect)))
        Play(_master, showTransform);
}

void LiveSEButton::SetData(LiveSEMaster::Row master) {
    _master = std::move(master);
    const size_t category = size_t(_master ? _master->Category : LiveSECategory::None);
    const auto sprite = category < _buttonImages.size() ? _buttonImages[category] : nullptr;
    _buttonImage->SetSprite(sprite);
    _buttonImage->SetEnabled(sprite != nullptr);
    _buttonText->SetText(_master ? _master->Name : "");
}

void LiveSEButton::PointerDown(const PointerEvent& event) {
    SingleTouchButton::PointerDown(event);
    if (const auto view = EvaluationView(); view && CanReact() && _master && _master->IsLongLoop())
        view->BeginLongLoop(_master, _buttonImage->rect());
}

void LiveSEButton::PointerUp(const PointerEvent& event) {
    SingleTouchButton::PointerUp(event);
    // CanReact is not asked here, so a loop begun earlier ends even if the button has stopped
    // reacting meanwhile.
    if (const auto view = EvaluationView())
        view->EndLongLoop(_buttonImage->rect());
}

void LiveSEButton::PointerExit(const PointerEvent& event) {
    SingleTouchButton::PointerExit(event);
    if (const auto view = EvaluationView())
        view->EndLongLoop(nullptr);
}

void LiveSEButton::PointerClick(const PointerEvent& event) {
    if (CanReact())
        PlayNextFrameAsync().Forget();
    SingleTouchButton::PointerClick(event);
}

/// Waits a frame, because the click's listeners may first set the button's sound or pause the view.
Task<> LiveSEButton::PlayNextFrameAsync() {
    co_await NextFrame(DestroyToken());
    if (const auto view = EvaluationView(); view && _master && !_master->IsLongLoop())
        view->Play(_master, _buttonImage->rect());
}

void LiveSEFavoriteCell::Awake() { _lock->Initialize(true, DefinedGameTextType::ManualModeRequiredText); }

void LiveSEFavoriteCell::SetData(const LiveSEModel& seModel) {
    using enum LiveSECategory;
    FavoriteGridCell::SetData(seModel);
    BindPackImage(seModel.Master ? seModel.Master->LiveSEPackMaster() : nullptr, *_packImage);
    _seButton->SetData(seModel.Master);
    _categoryName->SetText(Zarodor::Helpers::EnumHelper::GetName(seModel.Slot));
    // The lock follows the category of the assigned sound, not that of the slot, so an empty slot
    // passes false.
    const LiveSECategory category = seModel.Master ? seModel.Master->Category : None;
    _lock->ChangeValue(AssistOption::Current().IsSimpleMode &&
                       (category == Tap1 || category == Scratch || category == ScratchEmpty));
}

// A null target enables the button without selecting it; a fitting one does both, and any other
// disables and unselects it.
void LiveSEFavoriteCell::SetButtonInteractable(const LiveSEMaster::Row& target) {
    const bool fits = target && Model.Accepts(*target);
    FavoriteGridCell::SetButtonInteractable(!target || fits);
    Select(fits);
}

void LiveSEFavoriteListView::RenderSettable(const LiveSEMaster::Row& target) {
    for (const auto& cell : GetComponentsInChildren<LiveSEFavoriteCell>())
        cell->SetButtonInteractable(target);
}

void LiveSEFavoriteView::Initialize(const LiveSE& preset) {
    // Must precede ResetName, which writes the stored name into the input field.
    _savedName = preset.Name;
    ResetName();
    AddSE(_recommendButton->OnClick());
    AddSE(_saveButton->OnClick());
}

Task<bool> TryLiveSECallAsync(Task<> call) {
    return OrShowErrorAsync(std::move(call), {{ApiStatusCode::StringLengthNotCorrect,
                                               Format(DefinedGameTextType::LiveSEPresetNameLengthLimit,
                                                      GetValue(CommonValueType::LiveSEPresetNameMaxLength))}});
}

} // namespace Zav
