#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/live/NoteData.h"

namespace Zav {

class NotesContainer;
class NotesPreviewStage;

/// A preview with a row of real notes in the chosen designs. A separate camera draws them into `_image`.
class NotesDesignPreview : public Component {
  public:
    /// Starts an update and cancels the previous one.
    void Show(int notesDesignType, int sliderLineType, int sliderArrowType);
    /// Rebuilds the row. It stays empty if the token is cancelled.
    virtual Task<> UpdateNotesAsync(int notesDesignType, int sliderLineType, int sliderArrowType,
                                    CancellationToken token);

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(_image, optional(_autoArea), optional(_autoTextBase), _notesWidth, _viewWidth)

  protected:
    virtual std::shared_ptr<NoteData> CreateNoteData(int index, NoteType type) const;
    virtual Vector3 CalcNotesPosition(int index) const;
    virtual bool IsUnusedNote(int /*index*/) const { return false; }
    virtual bool ShowsSlideLine() const;

    /// Creates the stage on first use.
    Task<Ptr<NotesPreviewStage>> GetStageAsync();
    /// Hides notes that do not exist in simple mode, if that is on.
    void UseNotesOfMode();

    std::vector<NoteType> _previewNoteTypes = AllNotes();
    Ptr<NotesPreviewStage> _stage;
    Ptr<NotesContainer> _notesContainer;

  private:
    static std::vector<NoteType> AllNotes();
    void AddNote(int index);

    Ptr<RawImage> _image; ///< needs a fixed size
    Ptr<Transform> _autoArea;
    Ptr<GameObject> _autoTextBase; ///< the label above an assisted note
    float _notesWidth = 5;         ///< the distance between two notes
    float _viewWidth = 32;         ///< how much of the stage the image shows
    Zarodor::AutoCancellationTokenSource _canceller{*this};
    CancellationToken::Registration _destroyStage;
};

class OptionLiveAssistPreview : public NotesDesignPreview {
  public:
    Task<> UpdateNotesAsync(int notesDesignType, int sliderLineType, int sliderArrowType,
                            CancellationToken token) override {
        UseNotesOfMode();
        return NotesDesignPreview::UpdateNotesAsync(notesDesignType, sliderLineType, sliderArrowType, std::move(token));
    }
};

/// Also plays the tap effect.
class OptionLiveSkinPreview : public OptionLiveAssistPreview {
  public:
    Task<> UpdateEffectAsync(int tapEffectType, bool isPlayEffect);
    void PlayEffect();

    void Awake() override;
    void OnDisable() override;

    MORE_FIELDS(NotesDesignPreview, _playEffectButton)

  private:
    Ptr<Button> _playEffectButton;
};

/// Shows one note for each slot of a sound preset. Slots for touches without a note show grey notes.
class LiveSESettingNotesDesignPreview : public NotesDesignPreview {
  public:
    static constexpr float EmptyNoteMaterialColor = 0.5f;

    Task<> UpdateNotesAsync(int notesDesignType, int sliderLineType, int sliderArrowType,
                            CancellationToken token) override;
    /// Uses the default designs.
    Task<> UpdateNotesAsync(CancellationToken token) { return UpdateNotesAsync(0, 0, 0, std::move(token)); }

  protected:
    std::shared_ptr<NoteData> CreateNoteData(int index, NoteType type) const override;
    Vector3 CalcNotesPosition(int index) const override;
    bool IsUnusedNote(int index) const override;
    bool ShowsSlideLine() const override { return false; }
};

} // namespace Zav
