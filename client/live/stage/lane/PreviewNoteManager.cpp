/*
 * Previews play options with a single note that runs down the centre lane in a loop. The manager
 * loads the skin, copies a tap note from it and attaches the moving component; later option
 * changes are passed to both lanes and note.
 */
#include "client/live/stage/lane/PreviewNoteManager.h"

#include "client/live/notes/NotesContainer.h"
#include "client/live/play/LiveConfig.h"

COMPONENT(Zav::PreviewNote)
COMPONENT(Zav::PreviewNoteManager)

namespace Zav {

// ---- the note

void PreviewNote::Initialize(Ptr<Transform> scaleObject, const Option& option) {
    _scaleObject = scaleObject;
    UpdateOption(option);
    // One display time ahead gives a rate of 1, the far end of the lane.
    _justTime = Time::Now() + _displayTime;
    Update();
}

void PreviewNote::UpdateOption(const Option& option) {
    _displayTime = option.DisplayTime();
    _size = Vector3{1, option.LaneScale(), 1} * option.NoteSize;
}

void PreviewNote::Update() {
    // The note runs on past the judgement line for the miss time before it starts again.
    if (_justTime - Time::Now() < -LiveConfig::Instance().MissTime())
        _justTime = Time::Now() + _displayTime;
    // With a display time of 2, the rate is 0.25 half a second before the line and -0.25 half a
    // second after it.
    const float rate = float(_justTime - Time::Now()) / _displayTime;
    const Lane& lane = *LiveConfig::Instance().Lanes()[Lane::CenterId];
    transform().SetLocalPosition(lane.Position.LerpUnclamped(rate));
    _scaleObject->SetLocalScale(lane.Scale.LerpUnclamped(rate) * _size);
}

// ---- the preview

Task<> PreviewNoteManager::InitializeAsync(std::shared_ptr<const Option> shown) {
    _option = std::move(shown);
    UpdateOption();
    const Option option = ShownOption();
    const auto skin = co_await NotesContainer::LoadAsync(
        option.NotesDesignTypeClamped(), option.SliderLineTypeClamped(), option.SliderArrowTypeClamped(), _notes);
    // Done after the load, so that a note from an earlier call is removed right before its
    // replacement appears.
    StopUpdate();
    const Ptr<Note> note = Copy(skin->Get(NoteType::Tap1), _notes.Get());
    _note = note->gameObject().AddComponent<PreviewNote>();
    _note->Initialize(note->ScaleObject, ShownOption());
    note->gameObject().SetActive(true);
}

void PreviewNoteManager::UpdateOption() {
    _laneView->UpdateView(ShownOption());
    if (_note)
        _note->UpdateOption(ShownOption());
}

void PreviewNoteManager::StopUpdate() {
    if (_note)
        _note->gameObject().Destroy();
}

} // namespace Zav
