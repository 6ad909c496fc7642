#pragma once
#include "engine/core/Fields.h"
#include "shared/live/Enums.h"

#include <memory>
#include <span>

namespace Shared {

/// One note of a chart. The notes of a chain (a long note, a slide, a held disc) know their neighbours.
///
/// Links are two-way: unlinking or destroying a note also clears its neighbours' links. Notes are held by
/// `std::shared_ptr`; links own nothing.
class NoteData {
  public:
    int Id = 0;     ///< its index in the list
    int LaneId = 0; ///< 0 to 6; the discs are the outer ones
    NoteType Type = NoteType::Tap1;
    float Time = 0;        ///< in seconds of the song
    float OverallTime = 0; ///< in seconds of the live, once its notes are prepared
    int NextId = 0;        ///< 0 for none
    int Direction = 0;     ///< how many lanes a flick reaches, to the right when positive
    int EffectType = 0;
    float EffectParameter = 0;
    bool IsEmptyForLiveSESetting = false; ///< drawn hollow, in the preview of the sound settings

    NoteData() = default;
    /// Copies have no links and no preview flag.
    NoteData(const NoteData& other);
    NoteData& operator=(const NoteData&) = delete;
    ~NoteData();

    std::shared_ptr<NoteData> Clone() const { return std::make_shared<NoteData>(*this); }

    NoteData* Prev() const { return _prev; }
    NoteData* Next() const { return _next; }
    /// Unlinks both notes from their previous neighbours on this side; null just ends the chain here.
    void SetNext(NoteData* next);

    /// A scratch or a flick: hit perfectly or not at all.
    bool IsPerfectOrBadType() const;
    NoteGroup GetGroup() const;
    /// The type whose look the note has.
    NoteType GetVisualNoteType(bool isSimpleMode) const;

  private:
    NoteData* _prev = nullptr;
    NoteData* _next = nullptr;

    FIELDS(Id, LaneId, Type, Time, NextId, Direction, EffectType, EffectParameter)
};

using NoteList = std::vector<std::shared_ptr<NoteData>>;

namespace NoteDataExtensions {
/// Clones the notes and links them by `NextId`, where the list contains that note.
NoteList Copy(std::span<const std::shared_ptr<NoteData>> notes);
} // namespace NoteDataExtensions

} // namespace Shared
