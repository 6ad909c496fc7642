/*
 * Draws a row of real notes into an image for the option screens. GetStageAsync creates one stage
 * with its own camera, texture and effect manager; UpdateNotesAsync then clears it, loads a
 * container for the chosen designs and copies a note out of it for each entry of
 * `_previewNoteTypes` that is in use. Derived previews change the list, note data, positions or
 * skipped entries, so the list must be set before the base update reads it. The stage is a
 * separate object, so the component switches and destroys it along with itself.
 */
#include "client/live/options/NotesDesignPreview.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/live/notes/Note.h"
#include "client/live/notes/NoteLine.h"
#include "client/live/notes/NotesContainer.h"
#include "client/live/stage/effects/TapEffectManagerBase.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/RenderTexture.h"
#include "engine/scene/Template.h"

namespace Zav {

/// Holds the objects of a preview outside every canvas.
class NotesPreviewStage : public Component {
  public:
    Ptr<engine::Camera> Camera;
    // Parent of the copied notes, lines and tails. Its children are destroyed at the start of each
    // update.
    Ptr<Transform> ObjectArea;
    Ptr<TapEffectManagerBase> EffectManager;

    FIELDS(Camera, ObjectArea, EffectManager)
};

} // namespace Zav

COMPONENT(Zav::NotesPreviewStage)
COMPONENT(Zav::NotesDesignPreview)
COMPONENT(Zav::OptionLiveAssistPreview)
COMPONENT(Zav::OptionLiveSkinPreview)
COMPONENT(Zav::LiveSESettingNotesDesignPreview)

namespace Zav {
namespace {

// Offset from a note to the tail of its line, so a line runs straight up for 9 units.
constexpr Vector3 LineLength = {0, 9, 0};

} // namespace

std::vector<NoteType> NotesDesignPreview::AllNotes() {
    using enum NoteType;
    return {ScratchLeft, StopStart, Tap1, Tap2, LongStart, Slide};
}

void NotesDesignPreview::UseNotesOfMode() {
    using enum NoteType;
    _previewNoteTypes = AssistOption::Current().IsSimpleMode ? std::vector{Tap2, LongStart, Slide} : AllNotes();
}

void NotesDesignPreview::Show(int notesDesignType, int sliderLineType, int sliderArrowType) {
    UpdateNotesAsync(notesDesignType, sliderLineType, sliderArrowType, _canceller.Token()).Forget();
}

Task<Ptr<NotesPreviewStage>> NotesDesignPreview::GetStageAsync() {
    // Taken before the wait, because the component may be destroyed during it. The check after the
    // load then leaves before any member is touched.
    const CancellationToken destroyed = DestroyToken();
    const auto stage = co_await Template::LoadAsync<NotesPreviewStage>("live/options/PreviewStage");
    destroyed.ThrowIfCanceled();
    // Two first calls can both wait for the template. The later one must use the stage that the
    // earlier one made.
    if (_stage)
        co_return _stage;

    _stage = stage->Instantiate<NotesPreviewStage>();
    // The component may have been disabled during the load, when OnDisable had no stage to hide
    // yet.
    _stage->gameObject().SetActive(IsActiveAndEnabled());
    // Captures the stage itself and not `this`, since it runs when the component is being
    // destroyed.
    _destroyStage = destroyed.OnCancel([made = _stage] {
        if (made)
            made->gameObject().Destroy();
    });
    const Vector2 size = _image->rect().Size();
    const auto picture = std::make_shared<RenderTexture>(int(size.x), int(size.y), "NotesPreview");
    // The orthographic size is half the visible height. With a view width of 32 and an image of
    // 800 by 200 it is 32 * 200 / 800 / 2 = 4, so the camera sees 32 by 8 units without
    // distortion.
    _stage->Camera->SetOrthographicSize(_viewWidth * size.y / size.x / 2);
    _stage->Camera->SetTarget(picture);
    _image->SetTexture(picture);
    co_return _stage;
}

Task<> NotesDesignPreview::UpdateNotesAsync(int notesDesignType, int sliderLineType, int sliderArrowType,
                                            CancellationToken token) {
    const auto stage = co_await GetStageAsync();
    DestroyChildren(*stage->ObjectArea);
    if (_autoArea)
        DestroyChildren(*_autoArea);
    const auto container =
        co_await NotesContainer::LoadAsync(notesDesignType, sliderLineType, sliderArrowType, stage->ObjectArea);
    // A newer call to Show or the end of the stage may have overtaken this load. The container is
    // dropped before `_notesContainer` changes, so a late result cannot replace a newer row.
    if (token.IsCanceled() || !stage) {
        container->gameObject().Destroy();
        co_return;
    }
    _notesContainer = container;
    container->UpdateAutoMaterial(1);
    // A skipped entry still counts in the positions, so it leaves a gap and the other notes keep
    // their places.
    for (int i = 0; i < int(_previewNoteTypes.size()); ++i)
        if (!IsUnusedNote(i))
            AddNote(i);
}

void NotesDesignPreview::AddNote(int index) {
    const NoteType type = _previewNoteTypes[size_t(index)];
    const Vector3 position = CalcNotesPosition(index);
    const float size = Option::Current().NoteSize;
    Transform* area = _stage->ObjectArea.Get();
    const Note& original = _notesContainer->Get(type);

    Note& note = *original.gameObject().Copy(area).GetComponent<Note>();
    note.Data = CreateNoteData(index, type);
    note.Initialize(*_notesContainer, nullptr);
    note.transform().SetLocalPosition(position);
    note.transform().SetLocalScale({-1, 1, 1});
    note.ScaleObject->SetLocalScale({size, size, 1});
    note.gameObject().SetActive(true);

    if (note.IsAssisted() && _autoTextBase && _autoArea) {
        GameObject& label = _autoTextBase->Copy(_autoArea.Get());
        // Converts stage units to image units. At x = -12.5, with an image 800 wide and a view
        // width of 32, the label goes to -12.5 * 800 / 32 = -312.5.
        label.rect().SetAnchoredPosition(
            {position.x * _image->rect().Size().x / _viewWidth, label.rect().AnchoredPosition().y});
        label.SetActive(true);
    }
    // Only types whose original has a line get one. A line needs two ends, so an empty object
    // stands in for the next note.
    if (original.Line && (type != NoteType::Slide || ShowsSlideLine())) {
        Transform& tail = GameObject::Create("Tail", area).transform();
        tail.SetLocalPosition(position + LineLength);
        NoteLine& line = *original.Line->gameObject().Copy(area).GetComponent<NoteLine>();
        line.Prepare(note, tail);
        line.gameObject().SetActive(true);
    }
}

std::shared_ptr<NoteData> NotesDesignPreview::CreateNoteData(int, NoteType type) const {
    auto data = std::make_shared<NoteData>();
    data->Type = type;
    data->Direction = 2;
    return data;
}

// Centres the row on x = 0. Six notes at a distance of 5 run from 5 * (0 - 2.5) = -12.5 to 12.5.
Vector3 NotesDesignPreview::CalcNotesPosition(int index) const {
    return {_notesWidth * (float(index) - float(_previewNoteTypes.size() - 1) * 0.5f), 0, 0};
}

bool NotesDesignPreview::ShowsSlideLine() const { return !AssistOption::Current().IsSimpleMode; }

void NotesDesignPreview::OnEnable() {
    if (_stage)
        _stage->gameObject().SetActive(true);
}

void NotesDesignPreview::OnDisable() {
    if (_stage)
        _stage->gameObject().SetActive(false);
}

// ---- with tap effects

void OptionLiveSkinPreview::Awake() {
    _playEffectButton->OnClick().Subscribe([this] { PlayEffect(); });
}

void OptionLiveSkinPreview::OnDisable() {
    // Clears the effects while the stage is still active, so none are left when it is shown again.
    if (_stage)
        _stage->EffectManager->Clear();
    NotesDesignPreview::OnDisable();
}

Task<> OptionLiveSkinPreview::UpdateEffectAsync(int tapEffectType, bool isPlayEffect) {
    const auto stage = co_await GetStageAsync();
    co_await stage->EffectManager->InitializeAsync(tapEffectType, false);
    if (isPlayEffect)
        PlayEffect();
}

void OptionLiveSkinPreview::PlayEffect() {
    constexpr int AboveNotes = 6400; // in a song the note has gone when its effect appears below the next ones
    if (!_stage)
        return;
    // Uses the same index and position as AddNote, so each effect appears on its note.
    for (int i = 0; i < int(_previewNoteTypes.size()); ++i)
        _stage->EffectManager->PlayPerfect(_previewNoteTypes[size_t(i)], CalcNotesPosition(i));
    for (const Ptr<ParticleSystem>& part : _stage->EffectManager->GetComponentsInChildren<ParticleSystem>())
        part->SetSortingOrder(AboveNotes);
}

// ---- for sound presets

Task<> LiveSESettingNotesDesignPreview::UpdateNotesAsync(int notesDesignType, int sliderLineType, int sliderArrowType,
                                                         CancellationToken token) {
    using enum NoteType;
    // The order follows the sound slots, as CreateNoteData derives the slot from the index. The
    // fifth entry switches to Tap2 in simple mode because IsUnusedNote would hide a Tap1.
    _previewNoteTypes = {Tap1,        Tap2,     Slide, ScratchLeft, AssistOption::Current().IsSimpleMode ? Tap2 : Tap1,
                         ScratchLeft, LongStart};
    co_await NotesDesignPreview::UpdateNotesAsync(notesDesignType, sliderLineType, sliderArrowType, token);
    // Has to follow the base update, which replaces the container.
    if (_notesContainer)
        _notesContainer->UpdateEmptyMaterial(EmptyNoteMaterialColor);
}

std::shared_ptr<NoteData> LiveSESettingNotesDesignPreview::CreateNoteData(int index, NoteType type) const {
    auto data = NotesDesignPreview::CreateNoteData(index, type);
    // Slots are numbered one above the index, so the first note belongs to slot 1.
    const auto slot = LiveSECategory(index + 1);
    data->IsEmptyForLiveSESetting = slot == LiveSECategory::TapEmpty || slot == LiveSECategory::ScratchEmpty;
    return data;
}

Vector3 LiveSESettingNotesDesignPreview::CalcNotesPosition(int index) const {
    // Moves a slide to the left to make room for its arrow. As the third of seven notes at a
    // distance of 5, it lands at -5 - 1.5 = -6.5.
    const float arrowRoom = _previewNoteTypes[size_t(index)] == NoteType::Slide ? 1.5f : 0;
    return NotesDesignPreview::CalcNotesPosition(index) - Vector3{arrowRoom, 0, 0};
}

bool LiveSESettingNotesDesignPreview::IsUnusedNote(int index) const {
    using enum NoteType;
    const NoteType type = _previewNoteTypes[size_t(index)];
    return AssistOption::Current().IsSimpleMode && (type == Tap1 || type == ScratchLeft || type == ScratchRight);
}

} // namespace Zav
