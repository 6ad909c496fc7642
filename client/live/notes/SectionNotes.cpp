/*
 * Rearranges the notes of one section in place and then merges them into the list of the whole
 * live. `GenerateSectionNoteDataList` must run first, because `AppendSection` sorts by the
 * `OverallTime` it sets. It walks from the last note to the first, so later notes already have
 * their final lanes while earlier ones still have their original lanes, and `FlickAimer` relies on
 * both. Running it twice on the same notes would mirror and shuffle them twice.
 */
#include "client/live/notes/SectionNotes.h"

#include "engine/core/Random.h"

#include <numeric>

namespace Zav {
namespace {

constexpr int FirstLane = 1, LastLane = 5; // without the turntables

bool IsDisc(const NoteData& note) { return note.GetGroup() == NoteGroup::Disc; }
bool IsSlide(const NoteData& note) { return note.Type == NoteType::Slide; }
int SignOf(int value) { return (value > 0) - (value < 0); }

// Scratches swap their type in either case. Other notes in the middle lanes keep their lane and
// direction when the lanes are shuffled, because the shuffle gives them new ones anyway. Discs are
// not moved by the shuffle, so they are always flipped here.
void Mirror(NoteData& note, bool areLanesShuffled) {
    if (note.Type == NoteType::ScratchLeft)
        note.Type = NoteType::ScratchRight;
    else if (note.Type == NoteType::ScratchRight)
        note.Type = NoteType::ScratchLeft;
    if (IsDisc(note) || !areLanesShuffled) {
        note.LaneId = Lane::Count - 1 - note.LaneId;
        note.Direction = -note.Direction;
    }
}

/// Adjusts the flick directions of a section whose lanes are shuffled. `ordered` begins with the last note.
class FlickAimer {
  public:
    FlickAimer(std::span<const std::shared_ptr<NoteData>> ordered, const NoteArrangement::LaneOrder& lanes)
        : _ordered(ordered), _lanes(lanes) {}

    /// In simple mode each flick points to the next slide.
    int CalcSimpleModeDirection(const NoteData& note) const {
        const NoteData* next = nullptr;
        // Slides at the same time as the note do not count. If several slides share the next time,
        // the first in `_ordered` wins, which is the one with the lowest original lane.
        for (const auto& other : _ordered)
            if (IsSlide(*other) && other->OverallTime > note.OverallTime &&
                (!next || other->OverallTime < next->OverallTime))
                next = other.get();
        if (next && next->LaneId != note.LaneId)
            return next->LaneId - note.LaneId;
        // Without a later slide in another lane, the flick keeps its side and is shortened to stay
        // within lanes 1 to 5: in lane 4 a direction of 3 becomes 1. At the edge it points to, it
        // turns back instead: in lane 5 a direction of 2 becomes -2.
        const bool isRight = note.Direction > 0;
        const int length = std::abs(note.Direction);
        if (isRight != (note.LaneId == (isRight ? LastLane : FirstLane)))
            return std::min(length, LastLane - note.LaneId);
        return -std::min(length, note.LaneId - FirstLane);
    }

    /// The last flick of the section still points to its original target lane, within the available lanes.
    void AimLast(NoteData& note, int oldLane) const {
        // Slides that share the latest time all count as last. A flick that `AimFlickBefore` has
        // turned has a later slide, so it is left alone here.
        if (!note.Direction || std::ranges::any_of(_ordered, [&](const auto& other) {
                return IsSlide(*other) && other->Time > note.Time;
            }))
            return;
        // An outward flick in an edge lane is handled first and crosses to the opposite edge, so
        // lane 5 gives -4. Otherwise the old target decides: a flick from lane 2 by 1 aims at lane
        // 3, and from new lane 4 that is -1. If the note now lies in its target lane, it keeps its
        // side, shortened to fit: 2 in lane 4 becomes 1.
        const int direction = note.Direction, target = oldLane + direction;
        if (note.LaneId == LastLane && direction > 0)
            note.Direction = FirstLane - LastLane;
        else if (note.LaneId == FirstLane && direction < 0)
            note.Direction = LastLane - FirstLane;
        else if (target != note.LaneId)
            note.Direction = target - note.LaneId;
        else
            note.Direction = SignOf(direction) * std::min(std::abs(direction), direction > 0 ? LastLane - note.LaneId
                                                                                             : note.LaneId - FirstLane);
    }

    /// Turns the flick before a slide toward the slide's first node, unless it would then continue its own slide's
    /// direction.
    void AimFlickBefore(const NoteData& first) const {
        // Only the first node of a chain turns a flick, and an end without a direction stays
        // without one.
        NoteData* end = FindBefore(first) ? nullptr : FindLastEndEdgeSlider(first);
        if (!end || !end->Direction)
            return;
        NoteData& flick = *end;
        // The flick is earlier than `first` and not processed yet, so its lane must be looked up
        // in the new order. `first` already has its new lane.
        const int lane = _lanes[size_t(flick.LaneId)];
        int direction = first.LaneId - lane;
        // A positive product means that the slide was already moving toward the next one. For
        // example, a slide from lane 2 to 3 with the next one in lane 5 gives 2 * 1, so the flick
        // becomes -2 and points to lane 1.
        const NoteData* before = FindBefore(flick);
        if (before && IsSlide(*before) && before->Time < flick.Time &&
            direction * (lane - _lanes[size_t(before->LaneId)]) >= 1)
            direction = direction > 0 ? -std::min(direction, lane - FirstLane) : std::min(-direction, LastLane - lane);
        flick.Direction = direction;
    }

  private:
    /// Returns the last slide that has ended before this note; null if there is none.
    NoteData* FindLastEndEdgeSlider(const NoteData& note) const {
        // The list starts with the latest note, so the first match is the slide that ended last.
        const auto found = std::ranges::find_if(
            _ordered, [&](const auto& other) { return IsSlide(*other) && other->Time < note.Time && !other->Next(); });
        return found == _ordered.end() ? nullptr : found->get();
    }

    /// Returns the previous node of the chain; null if the section begins with this note.
    const NoteData* FindBefore(const NoteData& note) const {
        // Chains link only forward, so the previous node is the one whose `Next` is this note.
        const auto found = std::ranges::find(_ordered, &note, &NoteData::Next);
        return found == _ordered.end() ? nullptr : found->get();
    }

    // Both members refer to the caller's data, so an aimer must not outlive the note list or the
    // lane order.
    std::span<const std::shared_ptr<NoteData>> _ordered;
    const NoteArrangement::LaneOrder& _lanes;
};

} // namespace

NoteArrangement::LaneOrder NoteArrangement::ShuffleLanes(uint32_t seed) {
    LaneOrder lanes;
    std::iota(lanes.begin(), lanes.end(), 0);
    Random random(seed);
    // Swapping within lanes 1 to 5 keeps the order a permutation, so no two lanes end up in the
    // same place. The outer lanes keep their own numbers.
    for (int lane = FirstLane; lane <= LastLane; ++lane)
        std::swap(lanes[size_t(random.Int(FirstLane, LastLane + 1))], lanes[size_t(lane)]);
    return lanes;
}

void GenerateSectionNoteDataList(NoteList& notes, const SectionTime& time, const NoteArrangement& arrangement) {
    // In reverse order: a note that turns the flick before it needs that flick's original lane.
    NoteList ordered = notes;
    std::ranges::stable_sort(ordered, [](const auto& a, const auto& b) {
        return std::pair(-a->Time, a->LaneId) < std::pair(-b->Time, b->LaneId);
    });
    for (const auto& note : ordered) {
        if (arrangement.IsMirrored)
            Mirror(*note, arrangement.Lanes.has_value());
        note->OverallTime = time.Convert(note->Time);
        if (!arrangement.Lanes)
            continue;
        // This is read after mirroring and before shuffling, as `AimLast` needs the lane from
        // which the flick's direction was meant.
        const int oldLane = note->LaneId;
        note->LaneId = (*arrangement.Lanes)[size_t(oldLane)];
        if (!IsSlide(*note))
            continue;
        const FlickAimer aimer(ordered, *arrangement.Lanes);
        if (arrangement.IsSimpleMode) {
            note->Direction = aimer.CalcSimpleModeDirection(*note);
            continue;
        }
        aimer.AimLast(*note, oldLane);
        aimer.AimFlickBefore(*note);
    }
}

void AppendSection(NoteList& liveNotes, NoteList section) {
    std::ranges::stable_sort(section, [](const auto& a, const auto& b) {
        return std::pair(a->OverallTime, a->LaneId) < std::pair(b->OverallTime, b->LaneId);
    });
    const std::unordered_set<const NoteData*> members = [&] {
        std::unordered_set<const NoteData*> notes;
        for (const auto& note : section)
            notes.insert(note.get());
        return notes;
    }();
    for (const auto& note : section) {
        note->Id = int(liveNotes.size());
        liveNotes.push_back(note);
    }
    // A second pass is needed because `NextId` copies the number of a later note, which must have
    // been assigned already. A `NextId` of 0 means that the chain ends.
    for (const auto& note : section) {
        if (!members.contains(note->Next()))
            note->SetNext(nullptr);
        note->NextId = note->Next() ? note->Next()->Id : 0;
    }
}

} // namespace Zav
