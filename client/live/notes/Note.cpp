/*
 * Moves, colours and judges the notes of a live. Notes that belong together form a chain through
 * Next, and showing, moving and destroying walk it from the note they are called on. Renderers,
 * Data and managers have to be in place first: Initialize picks the materials and the touch rules
 * from them, and hides the note until Show. Times are compared with the sound manager's clock, so
 * movement and judgement follow the song.
 */
#include "client/live/notes/Note.h"

#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/live/notes/NoteLine.h"
#include "client/live/notes/NotesContainer.h"
#include "client/live/play/InputManager.h"
#include "client/live/play/LiveConfig.h"
#include "client/live/play/SoundManager.h"
#include "engine/animation/Animation.h"
#include "engine/core/Time.h"
#include "engine/draw/Screen.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::Note)
COMPONENT(Zav::LongAfterNote)
COMPONENT(Zav::SlideNote)
COMPONENT(Zav::ScratchNote)

namespace Zav {
namespace {

/// Returns how far `position` is from `from` to `to`, clamped to 0 to 1; 0 when both are equal.
float GetProgress(float position, float from, float to) {
    // This works in both directions: at 3 on the way from 4 to 2 it is -1 / -2 = 0.5.
    // EffectParameter needs that when the next note lies further left.
    return from == to ? 0 : Clamp01((position - from) / (to - from));
}

} // namespace

// ---- creation

void Note::AttachRenderers() { _renderers = GetComponentsInChildren<WorldRenderer>(true); }

void Note::SetManagers(Ptr<SoundManager> soundManager, Ptr<InputManager> inputManager) {
    _soundManager = soundManager;
    _inputManager = inputManager;
}

void Note::Initialize(NotesContainer& container, const NoteTimeManager* soflanManager) {
    if (!Data)
        return;
    _predicates = SetupPredicates();

    _materialType = NoteMaterialType::Original;
    _materialChangeTime = 0;
    // An assisted note keeps a change time of 0, so UpdateNotePosition does not switch it to its
    // original material when a soflan ends.
    if (IsAssisted())
        _materialType = NoteMaterialType::Disable;
    else if (soflanManager && Lane->Soflanable) {
        _materialChangeTime = soflanManager->GetLastMinus(Time());
        if (_materialChangeTime > 0)
            _materialType = NoteMaterialType::PreBack;
    }
    if (Data->IsEmptyForLiveSESetting)
        _materialType = NoteMaterialType::Empty;

    // Both material lists run parallel to the renderers, as SetMaterials uses one index for them.
    // AttachRenderers must therefore have run before.
    for (const Ptr<WorldRenderer>& renderer : _renderers) {
        const std::shared_ptr<Material> original = renderer->GetMaterial();
        _originalMaterials.push_back(original);
        if (_materialType != NoteMaterialType::Original)
            renderer->SetMaterial(container.GetMaterial(original, _materialType));
        _deadMaterials.push_back(container.GetMaterial(original, NoteMaterialType::Empty));
    }
    gameObject().SetActive(false);
}

// By touch phase: which touches can hit the note.

Note::Rules Note::SetupPredicates() { return {Rule::Always}; }

Note::Rules ScratchNote::SetupPredicates() { return {Rule::Never, Rule::Always}; }

Note::Rules LongAfterNote::SetupPredicates() {
    // Lifting the finger hits the last note of a chain. Before that it is refused, and
    // GetEvaluation turns it into a miss.
    const Rule whenLifted = Data->Next() ? Rule::Never : Rule::Always;
    return {Rule::Never, Rule::AtJustTime, Rule::AtJustTime, whenLifted, whenLifted};
}

Note::Rules SlideNote::SetupPredicates() {
    // Initialize calls this once Data is known, so an arrow has to be attached before Initialize
    // to get its direction.
    SetupArrow();
    return {};
}

void SlideNote::AttachSlideArrow(GameObject& arrow) {
    _scaleYObject = &arrow.transform();
    arrow.transform().SetParent(&transform(), Keep::Local);
    arrow.transform().SetLocalPosition({});
}

void SlideNote::SetupArrow() {
    const int direction = Data->Direction;
    if (_plainPicture && _flickPicture) {
        _plainPicture->SetActive(direction == 0);
        _flickPicture->SetActive(direction != 0);
    }
    if (direction > 0) // the images point to the left
        Zarodor::Extensions::SetLocalScaleX(transform(), -1);
    if (!_scaleYObject)
        return;
    _scaleYObject->gameObject().SetActive(direction != 0);
    if (const auto animation = _scaleYObject->GetComponent<Animation>(); animation && direction != 0) {
        const auto& lengths = animation->States();
        // The size of the direction picks the clip, counted from 1, and larger ones take the last.
        // With 3 states, -1 gives index 0 and 5 gives index 2. The animation needs at least one
        // state.
        animation->SetClip(lengths[std::min(size_t(std::abs(direction)), lengths.size()) - 1]->GetClip());
        animation->Rewind();
    }
}

// ---- movement

void Note::Show() {
    for (Ptr<Note> note(this); note; note = note->Next) {
        note->gameObject().SetActive(true);
        // A line leads to the next note, so the last note of the chain has none to show.
        if (note->Next)
            note->Line->gameObject().SetActive(true);
        if (note->DoubleLine)
            note->DoubleLine->gameObject().SetActive(true);
    }
}

void Note::SetScale(float rate) {
    const Option& option = Option::Current();
    // The rate is not clamped, so a note keeps changing its size beyond either end of the lane.
    Vector3 scale = Lane->Scale.LerpUnclamped(rate) * option.NoteSize;
    scale.y *= option.LaneScale(); // scales with the lane width
    ScaleObject->SetLocalScale(scale);
    if (_scaleYObject)
        Zarodor::Extensions::SetLocalScaleY(*_scaleYObject, scale.y);
}

void Note::UpdateNotePosition(bool isDead) {
    for (Note* note = this; note; note = note->Next.Get()) {
        const float rate = note->Lane->GetRate(*_soundManager, *note);
        note->transform().SetLocalPosition(note->Lane->Position.LerpUnclamped(rate));
        note->SetScale(rate);
        // Death goes before a pending change of material, which would otherwise bring back the
        // original look.
        if (isDead)
            note->SetDeadMaterial();
        else if (note->_materialChangeTime > 0 && note->_materialChangeTime < _soundManager->Time())
            note->SetOriginalMaterial();
    }
}

void Note::UpdateHolding() {
    const Vector3 start = Lane->Position.From, goal = Next->Lane->Position.From;
    // The held note glides from its own lane to the next one's. The rate is clamped, so it waits
    // there until the next note takes over. From x -2 to 4, a rate of 0.5 gives 1.
    Vector3 position = engine::Lerp(start, goal, NextSoflanRate());
    // On a slide the player's slider decides the x position, and the computed one is dropped.
    if (Data->Type == NoteType::Slide)
        position.x = _inputManager->SliderObjectPositionX();
    transform().SetLocalPosition(position);
    Next->UpdateDefault();
}

// Lets this note take over the place of one further on: in a chain A, B, C, calling it on A with B
// links A directly to C. The target itself is left as it is, and both notes need a line.
void Note::CopyFrom(const Note& target) {
    Line->CopyTailFrom(*target.Line);
    Next = target.Next;
    Data->LaneId = target.Data->LaneId;
    // A target without an effect type leaves the running one in place, though its parameter is
    // still taken over.
    if (target.Data->EffectType > 0)
        Data->EffectType = target.Data->EffectType;
    Data->EffectParameter = target.Data->EffectParameter;
    CopyTime(target);
    Lane = target.Lane;
    DoubleLineId = target.DoubleLineId;
    DoubleLine = target.DoubleLine;
}

void Note::Destroy() {
    for (Ptr<Note> note(this); note;) {
        // Read before the note is destroyed, as the link belongs to it.
        const Ptr<Note> next = note->Next;
        note->gameObject().Destroy();
        note = next;
    }
}

// ---- appearance

void Note::SetMaterials(NoteMaterialType type, const std::vector<std::shared_ptr<Material>>& materials) {
    // UpdateNotePosition asks for the dead material on each call, so a repeated request has to
    // cost nothing.
    if (_materialType == type)
        return;
    _materialType = type;
    // Cancels a change that is still pending, so it cannot replace the material set here.
    _materialChangeTime = 0;
    for (size_t i = 0; i < _renderers.size(); ++i)
        _renderers[i]->SetMaterial(materials[i]);
}

void Note::SetOriginalMaterial() { SetMaterials(NoteMaterialType::Original, _originalMaterials); }
void Note::SetDeadMaterial() { SetMaterials(NoteMaterialType::Empty, _deadMaterials); }

// Takes the first renderer for the whole note, so there must be at least one.
Color Note::GetColor() const { return _renderers.front()->GetMaterial()->GetColor("_Color"); }

// ---- judgement

bool Note::Accepts(TouchPhase phase) const {
    const Rule rule = _predicates[size_t(phase)];
    return rule == Rule::Always || (rule == Rule::AtJustTime && IsPassedJustTime());
}

Evaluation Note::GetEvaluation(const Touch& touch) const {
    if (Accepts(touch.phase) && Lane->IsTarget(touch)) {
        // When in a frame it was touched is unknown. After a long one, the player is not to blame for that.
        const bool isOfThisFrame = RemainingTime() <= 0 && RemainingTime() > -engine::Time::Delta();
        // At 0.016 seconds per frame, a note that was due 0.01 seconds ago is still a JustPerfect.
        return isOfThisFrame ? Evaluation::JustPerfect : LiveConfig::Instance().GetEvaluation(*this);
    }
    // A touch that does not fit leaves the note open, unless the finger was lifted or the time for
    // a hit has run out.
    return touch.IsUp() || IsPassedMissTime() ? Evaluation::Miss : Evaluation::None;
}

// Positive before the note is due and negative after it.
float Note::RemainingTime() const { return Time() - _soundManager->Time(); }

// Half a frame early already counts, which picks the frame nearest to the note. At 60 frames per
// second that is about 0.008 seconds before its time.
bool Note::IsPassedJustTime() const { return RemainingTime() < 0.5f / float(Screen::FrameRate()); }

bool Note::IsPassedMissTime() const { return RemainingTime() < -LiveConfig::Instance().MissTime(); }

bool Note::IsAssisted() const {
    const AssistOption& assist = AssistOption::Current();
    switch (Data->GetGroup()) {
    case NoteGroup::Disc:
        return assist.ScratchViaMode();
    case NoteGroup::Slider:
        return assist.SliderViaMode();
    default:
        return assist.TapViaMode();
    }
}

bool Note::HasLoopSE() const { return Data->Type == NoteType::LongStart || Data->Type == NoteType::LongMiddle; }

float Note::NextSoflanRate() const {
    // Measured in soflan time and not in song time, so the glide follows the chart's changes of
    // speed. Needs a next note.
    return GetProgress(_soundManager->SoflanTime(), SoflanTime(), Next->SoflanTime());
}

bool Note::IsSlideTargetFormerFrame() const { return _inputManager->IsSlideTargetFormerFrame(*this); }

float Note::EffectParameter() const {
    const float from = Data->EffectParameter, to = Next->Data->EffectParameter;
    const float here = Lane->Position.From.x, there = Next->Lane->Position.From.x;
    // Between notes of one lane x does not change, so time has to measure the progress. Otherwise
    // the note's own position does, which on a slide follows the player: at x 1 between -2 and 2,
    // parameters 0 and 1 give 0.75.
    return engine::Lerp(from, to,
                        Lane == Next->Lane ? GetProgress(_soundManager->Time(), Time(), Next->Time())
                                           : GetProgress(transform().LocalPosition().x, here, there));
}

} // namespace Zav
