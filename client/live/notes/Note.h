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

/// The looks of a note besides the one of its design.
ENUM(NoteMaterialType, Original,
     PreBack, ///< waits behind a stop of the scrolling
     Disable, ///< assisted
     Empty)   ///< cannot be played any more

/// A note on its way down a lane. Long notes and slides are chains of notes, and the first one knows the rest.
///
/// Notes are cloned from the templates of a `NotesContainer`. The creator sets the fields below and the managers, then
/// calls `Initialize`.
class Note : public SoflanTimeContainer, public IEffectData {
  public:
    std::shared_ptr<NoteData> Data;
    NoteType VisualType = NoteType::Tap1; ///< whose skin it wears
    std::shared_ptr<const Zav::Lane> Lane;
    Ptr<Note> Next;
    Ptr<NoteLine> Line; ///< the band to `Next`; on a template, the prototype
    /// Notes of one time share a number above 0, and the bars between them.
    int DoubleLineId = 0;
    Ptr<Zav::DoubleLine> DoubleLine;
    int FingerId = -1; ///< the finger that holds it
    Ptr<Transform> ScaleObject;

    /// Once for each template: finds what the materials are for.
    void AttachRenderers();
    void SetManagers(Ptr<SoundManager> soundManager, Ptr<InputManager> inputManager);
    /// Leaves it inactive until `Show`. Without a scroll-speed map nothing waits behind a stop.
    void Initialize(NotesContainer& container, const NoteTimeManager* soflanManager);

    /// With the whole chain.
    void Show();
    void SetScale(float rate);
    /// Moves the whole chain to its position for the current time.
    void UpdateDefault() { UpdatePlace(false); }
    void UpdateDead() { UpdatePlace(true); }
    /// While held, it moves along the judgement line toward the next node's arrival point.
    void UpdateHolding();
    /// Replaces the node that its hold has reached.
    void CopyFrom(const Note& target);
    /// Destroys its object, and those of the rest of the chain.
    void Destroy();

    void SetOriginalMaterial();
    void SetDeadMaterial();
    Color GetColor() const;

    /// The judgement for the touch, or `None` when the touch does not apply to this note.
    Evaluation GetEvaluation(const Touch& touch) const;

    /// Seconds until its time; below 0 afterwards.
    float RemainingTime() const;
    /// Its time is less than half a frame away, or over.
    bool IsPassedJustTime() const;
    bool IsPassedMissTime() const;
    bool IsAssisted() const;
    bool IsAuto() const { return IsAssisted(); }
    bool HasLoopSE() const;
    /// How much of the way to `Next` has scrolled by, from 0 to 1.
    float NextSoflanRate() const;
    /// Whether the slider already stood on it a frame ago.
    bool IsSlideTargetFormerFrame() const;

    int EffectType() const override { return Data->EffectType; }
    float EffectParameter() const override;

    FIELDS(ScaleObject, optional(Line), optional(_scaleYObject), optional(_renderers))

  protected:
    /// The extra condition for a touch of a given phase to count.
    enum class Rule { Never, Always, AtJustTime };
    using Rules = std::array<Rule, 5>; ///< by `TouchPhase`

    virtual Rules SetupPredicates();

    Ptr<Transform> _scaleYObject; ///< grows with the height of the note only

  private:
    void UpdatePlace(bool isDead);
    bool Accepts(TouchPhase phase) const;
    void SetMaterials(NoteMaterialType type, const std::vector<std::shared_ptr<Material>>& materials);

    Ptr<SoundManager> _soundManager;
    Ptr<InputManager> _inputManager;
    Rules _predicates{};

    // By renderer
    std::vector<Ptr<WorldRenderer>> _renderers;
    std::vector<std::shared_ptr<Material>> _originalMaterials, _deadMaterials;
    NoteMaterialType _materialType = NoteMaterialType::Original;
    float _materialChangeTime = 0; ///< when it no longer waits; 0 for never
};

/// Any node of a long note but the first.
class LongAfterNote : public Note {
  protected:
    Rules SetupPredicates() override;
};

/// A node of a slide. The slider plays it, no single touch.
class SlideNote : public Note {
  public:
    void AttachSlideArrow(GameObject& arrow);

    MORE_FIELDS(Note, optional(_plainPicture), optional(_flickPicture))

  protected:
    Rules SetupPredicates() override;

  private:
    /// Shows how far the flick goes, and to which side.
    void SetupArrow();

    Ptr<GameObject> _plainPicture, _flickPicture; ///< where a design tells them apart
};

/// On a turntable.
class ScratchNote : public Note {
  protected:
    Rules SetupPredicates() override;
};

} // namespace Zav
