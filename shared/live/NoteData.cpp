/*
 * Keeps the two-way links between the notes of a chain consistent and classifies notes by type.
 * New links are made only in SetNext, and the destructor clears both sides, so no neighbour keeps
 * a pointer to a destroyed note.
 */
#include "shared/live/NoteData.h"

#include <unordered_map>

namespace Shared {

// NextId is copied although the pointers are not, which lets Copy rebuild the chain among the
// clones.
NoteData::NoteData(const NoteData& other)
    : Id(other.Id), LaneId(other.LaneId), Type(other.Type), Time(other.Time), OverallTime(other.OverallTime),
      NextId(other.NextId), Direction(other.Direction), EffectType(other.EffectType),
      EffectParameter(other.EffectParameter) {}

NoteData::~NoteData() {
    SetNext(nullptr);
    if (_prev)
        _prev->_next = nullptr;
}

void NoteData::SetNext(NoteData* next) {
    // Both old partners are released before the new pair is joined. With chains A-B and C-D,
    // linking A to D leaves B without a previous note and C without a next one.
    if (_next)
        _next->_prev = nullptr;
    _next = next;
    if (!next)
        return;
    if (next->_prev)
        next->_prev->_next = nullptr;
    next->_prev = this;
}

bool NoteData::IsPerfectOrBadType() const {
    return Type == NoteType::ScratchLeft || Type == NoteType::ScratchRight || (Type == NoteType::Slide && Direction);
}

NoteGroup NoteData::GetGroup() const {
    if (Type == NoteType::Slide)
        return NoteGroup::Slider;
    return Type >= NoteType::ScratchLeft && Type <= NoteType::StopEnd ? NoteGroup::Disc : NoteGroup::Tap;
}

NoteType NoteData::GetVisualNoteType(bool isSimpleMode) const {
    // The range checks here and in GetGroup depend on the declaration order of NoteType.
    if (!isSimpleMode || Type > NoteType::StopEnd)
        return Type;
    return Type == NoteType::StopStart ? NoteType::LongStart
           : Type == NoteType::StopEnd ? NoteType::LongEnd
                                       : NoteType::Tap2;
}

NoteList NoteDataExtensions::Copy(std::span<const std::shared_ptr<NoteData>> notes) {
    NoteList copies;
    copies.reserve(notes.size());
    std::unordered_map<int, NoteData*> byId;
    for (auto& note : notes)
        byId.try_emplace(note->Id, copies.emplace_back(note->Clone()).get());
    // Linking needs a second pass, since a successor may stand later in the list. For duplicate
    // ids, the first clone is the target.
    for (auto& copy : copies)
        if (auto next = byId.find(copy->NextId); copy->NextId != 0 && next != byId.end())
            copy->SetNext(next->second);
    return copies;
}

} // namespace Shared
