/*
 * Loads the cue sheets for the chosen note sounds and plays them through one player per stage
 * position. A note's type selects the sheet and its judgement selects the cue within it. Held
 * notes share a separate looping player, which is governed by a count of holds, so starts and
 * stops must come in pairs.
 */
#include "client/live/play/LiveSEPlayer.h"

#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/live/notes/Note.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/LiveSEMaster.h"

namespace Zav {
namespace {

// All other cues are numbered by judgement.
constexpr int LongEndCue = 0;
constexpr int LongLoopCue = 6;

} // namespace

LiveAcbContainer::LiveAcbContainer(const std::string& nonePath) {
    auto load = [this](LiveSECategory category, const std::string& name) {
        // A set of names suffices for the cleanup, because categories that share a sheet must
        // remove it only once.
        const auto& acb = _acbs[size_t(category)] = Zarodor::Sound::CriUtility::GetOrAddAcb(name, 0);
        _acbNames.insert(name);
        if (acb)
            acb->DecodeClips();
    };
    // A copy, because the list of presets tells the player which sounds have expired.
    auto chosen = Player::Data() ? Player::Data()->LiveSEs : OrderedMap<LiveSECategory, int>();
    Player::ValidateAvailableLivSEs(chosen);
    for (auto& [category, id] : chosen)
        load(category, LiveSEMaster::GetAcbPath(id));
    if (!nonePath.empty())
        load(LiveSECategory::None, nonePath);
}

// LiveSEPlayer declares its players after this container, so they are destroyed before the sheets
// are removed.
LiveAcbContainer::~LiveAcbContainer() {
    for (const std::string& name : _acbNames)
        CueSheets::Remove(name);
}

LiveSEPlayer::LiveSEPlayer(bool isStereo) : _isStereo(isStereo) {
    const auto& loop = _seAcb[LiveSECategory::LongLoop];
    for (int i = 0; i < PanCount; ++i) {
        // Spreads the players evenly from -45 to 45 in steps of 15; index 3 gets 0, which is why
        // mono output uses that one.
        _sePlayers[size_t(i)].SetPan(-45 + 90 * float(i) / (PanCount - 1));
        _sePlayers[size_t(i)].SetCue(loop, LongLoopCue); // also makes room for its sounds
    }
    _hasLongEnd = loop && loop->Find(LongEndCue);
    _loopSePlayer.SetCue(loop, LongLoopCue);
}

void LiveSEPlayer::Play(int pos, LiveSECategory category, Evaluation evaluation) {
    CuePlayer& player = _sePlayers[size_t(_isStereo ? pos : PanCount / 2)];
    const Evaluation heard = Option::Current().ModifyEvaluation(evaluation, JustPerfectViewType::SEOff);
    // One position plays one sound at a time. In mono all positions share a player, so each new
    // sound cuts off the last.
    player.StopAtOnce();
    if (player.SetCue(_seAcb[category], int(heard)))
        player.Start();
}

void LiveSEPlayer::Play(const Note& note, Evaluation evaluation) {
    Play(note.Lane->SoundIndex, CategoryOf(note), evaluation);
}

LiveSECategory LiveSEPlayer::CategoryOf(const Note& note) const {
    switch (note.Data->Type) {
    case NoteType::Tap1:
        return LiveSECategory::Tap1;
    case NoteType::ScratchLeft:
    case NoteType::ScratchRight:
    case NoteType::StopStart:
    case NoteType::StopEnd:
        return LiveSECategory::Scratch;
    case NoteType::LongEnd:
        return _hasLongEnd ? LiveSECategory::LongLoop : LiveSECategory::Tap2;
    case NoteType::Slide:
        return note.Data->Direction ? LiveSECategory::SliderFlick : LiveSECategory::Tap2;
    default:
        return LiveSECategory::Tap2;
    }
}

// With two overlapping holds the count goes 1, 2, 1, 0: the sound starts at the first step and
// stops at the last.
void LiveSEPlayer::PlayLoop() {
    if (_loopSeCount++ == 0)
        _loopSe = _loopSePlayer.Start();
}

void LiveSEPlayer::StopLoop() {
    if (_loopSeCount > 0 && --_loopSeCount == 0)
        _loopSe.Stop();
}

void LiveSEPlayer::Reset() {
    // With the count at zero, a late StopLoop for a hold from before the reset has no effect.
    _loopSeCount = 0;
    _loopSe.Stop();
}

} // namespace Zav
