#pragma once
#include "client/app/sound/IEffectData.h"
#include "client/app/sound/SoflanTimeContainer.h"
#include "client/live/play/Lane.h"
#include "engine/draw/WorldRenderer.h"
#include "shared/live/NoteData.h"

namespace Zav {

class DoubleLine;
class InputManager;
class LiveConfig;
class NoteLine;
class NotesContainer;

/// The states of a note that change its material. `Original` is the unchanged design.
ENUM(NoteMaterialType, Original,
     PreBack, ///< waiting for a scroll stop to end
     Disable, ///< assisted
     Empty)   ///< can no longer be played

/// A note moving down a lane. Long notes and slides are chains of notes; the first one updates the rest.
///
/// Notes are cloned from the templates of a `NotesContainer`. The creator sets the fields below and the managers, then
/// calls `Initialize`.
class Note : public SoflanTimeContainer, public IEffectData {
  public:
    std::shared_ptr<NoteData> Data;
    NoteType VisualType = NoteType::Tap1; ///< the type whose design is shown
    std::shared_ptr<const Zav::Lane> Lane;
    Ptr<Note> Next;
    Ptr<NoteLine> Line; ///< the line to `Next`; on a template, the prototype
    /// Simultaneous notes share a number above 0, and are connected by a `DoubleLine`.
    int DoubleLineId = 0;
    Ptr<Zav::DoubleLine> DoubleLine;
    int FingerId = -1; ///< the finger that holds it
    Ptr<Transform> ScaleObject;

    /// Call once for each template: determines the role of each material.
    void AttachRenderers();
    void SetManagers(Ptr<SoundManager> soundManager, Ptr<InputManager> inputManager);
    /// Sets up the note, which stays inactive until `Show`. Without a `soflanManager`, the note never waits for a
    /// scroll stop.
    void Initialize(NotesContainer& container, const NoteTimeManager* soflanManager);

    /// Activates the whole chain.
    void Show();
    void SetScale(float rate);
    /// Moves the whole chain to its position for the current time.
    void UpdateDefault() { UpdateNotePosition(false); }
    void UpdateDead() { UpdateNotePosition(true); }
    /// Moves the held note along the judgement line toward the position where the next node will arrive.
    void UpdateHolding();
    /// Takes over the data of the node that the hold has reached.
    void CopyFrom(const Note& target);
    /// Destroys this note's object and the rest of the chain.
    void Destroy();

    void SetOriginalMaterial();
    void SetDeadMaterial();
    Color GetColor() const;

    /// The judgement for the touch, or `None` when the touch does not apply to this note.
    Evaluation GetEvaluation(const Touch& touch) const;

    /// Seconds until the note's time; negative afterwards.
    float RemainingTime() const;
    /// Whether the note's time is less than half a frame away, or past.
    bool IsPassedJustTime() const;
    bool IsPassedMissTime() const;
    bool IsAssisted() const;
    bool IsAuto() const { return IsAssisted(); }
    bool HasLoopSE() const;
    /// The scrolled part of the distance to `Next`, from 0 to 1.
    float NextSoflanRate() const;
    /// Whether the slider was already on the note in the previous frame.
    bool IsSlideTargetFormerFrame() const;

    int EffectType() const override { return Data->EffectType; }
    float EffectParameter() const override;

    FIELDS(ScaleObject, optional(Line), optional(_scaleYObject), optional(_renderers))

  protected:
    /// The extra condition for a touch of a given phase to count.
    enum class Rule { Never, Always, AtJustTime };
    using Rules = std::array<Rule, 5>; ///< by `TouchPhase`

    virtual Rules SetupPredicates();

    Ptr<Transform> _scaleYObject; ///< scaled in height only

  private:
    void UpdateNotePosition(bool isDead);
    bool Accepts(TouchPhase phase) const;
    void SetMaterials(NoteMaterialType type, const std::vector<std::shared_ptr<Material>>& materials);

    Ptr<SoundManager> _soundManager;
    Ptr<InputManager> _inputManager;
    Rules _predicates{};

    // By renderer:
    std::vector<Ptr<WorldRenderer>> _renderers;
    std::vector<std::shared_ptr<Material>> _originalMaterials, _deadMaterials;
    NoteMaterialType _materialType = NoteMaterialType::Original;
    float _materialChangeTime = 0; ///< the time when the note stops waiting; 0 for never
};

/// Any node of a long note except the first.
class LongAfterNote : public Note {
  protected:
    Rules SetupPredicates() override;
};

/// A node of a slide. It is hit by the slider instead of a single touch.
class SlideNote : public Note {
  public:
    void AttachSlideArrow(GameObject& arrow);

    MORE_FIELDS(Note, optional(_plainPicture), optional(_flickPicture))

  protected:
    Rules SetupPredicates() override;

  private:
    /// Shows the distance and direction of the flick.
    void SetupArrow();

    Ptr<GameObject> _plainPicture, _flickPicture; ///< for designs with separate images
};

/// A note on a turntable.
class ScratchNote : public Note {
  protected:
    Rules SetupPredicates() override;
};

} // namespace Zav
