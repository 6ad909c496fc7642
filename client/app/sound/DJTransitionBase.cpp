/*
 * Chooses how one song section hands over to the next and sets both players along the way.
 * `Create` compares the two rows and returns a transition; `InvokeTransition` turns the next
 * song's time into a progress, asks that transition's `At` for both songs' settings and applies
 * them.
 */
#include "client/app/sound/DJTransitionBase.h"

#include "engine/sound/effects/Echo.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {
namespace {

constexpr std::string_view EchoBus = "DJEcho";

/// Returns how far `progress` is between `from` and `to`, from 0 to 1.
float Between(float from, float to, float progress) { return Clamp01((progress - from) / (to - from)); }
/// An equal-power crossfade: the total loudness stays constant.
float Loudness(float share) { return std::sin(share * Pi / 2); }

} // namespace

void DJTransitionBase::InvokeTransition(CuePlayer& bgmPlayer, CuePlayer& mixPlayer, float time) const {
    const float cue = NextSongCuePoint();
    // An empty range counts as finished, which also avoids dividing by zero.
    const auto [before, next] = At(_end > cue ? Clamp01((time - cue) / (_end - cue)) : 1);
    auto set = [](CuePlayer& player, const Sound& sound) {
        player.SetVolume(sound.volume);
        player.SetHighPass(sound.highPass);
        player.SetSend(EchoBus, sound.echo);
        player.Apply();
    };
    set(bgmPlayer, before);
    set(mixPlayer, next);
}

std::pair<DJTransitionBase::Sound, DJTransitionBase::Sound> LongMixTransition::At(float progress) const {
    constexpr float WithoutBass = 0.35f;
    const float swap = Between(0.45f, 0.55f, progress);
    // At progress 0.5 both songs have full volume and a high-pass of 0.175, halfway through
    // exchanging the bass.
    return {{.volume = Loudness(1 - Between(0.5f, 1, progress)), .highPass = WithoutBass * swap},
            {.volume = Loudness(Between(0, 0.5f, progress)), .highPass = WithoutBass * (1 - swap)}};
}

std::pair<DJTransitionBase::Sound, DJTransitionBase::Sound> CutInTransition::At(float progress) const {
    // One cut-in beat out of four gives a `_cut` of 0.75.
    if (progress >= _cut)
        return {{.volume = 0}, {}};
    return {{.highPass = 0.6f * Between(0, _cut, progress)}, {.volume = 0}};
}

EchoCutInTransition::EchoCutInTransition(const MusicMixMaster& previous, const MusicMixMaster& next)
    : DJTransitionBase(previous, next, 2, 1) {
    // Set on construction, so creating this transition changes the shared echo bus before the
    // first `InvokeTransition`. The repeats are half a beat apart.
    Mixer::Main().Bus(EchoBus).Get<Echo>().Set(
        {.seconds = previous.EndDiffTimeByBeats(1) / 2, .feedback = 0.6f, .level = 0.8f, .dry = 0});
}

std::pair<DJTransitionBase::Sound, DJTransitionBase::Sound> EchoCutInTransition::At(float progress) const {
    // Starts an eighth of a beat early, so that the first beat is heard in full.
    if (progress >= 1 - 1 / 16.f)
        return {{.volume = 0}, {}};
    return {{.volume = progress < 0.5f ? 1.f : 0.f, .echo = progress > 0.25f ? 1.f : 0.f}, {.volume = 0}};
}

std::shared_ptr<const DJTransitionBase> DJTransitionBuilder::Create(const MusicMixMaster& previous,
                                                                    const MusicMixMaster& next) {
    // The relative tempo change: 120 to 126 BPM gives 0.05. An unknown previous tempo becomes
    // infinite and ends in the echo transition.
    const float change = previous.EndTimeBpm > 0 ? next.StartTimeBpm / previous.EndTimeBpm - 1 : INFINITY;
    auto longMix = [&](int beats, float tempoRate) {
        return std::make_shared<LongMixTransition>(previous, next, beats, tempoRate);
    };
    if (!previous.EnableLongMixEnd || !next.EnableLongMixStart)
        return std::make_shared<EchoCutInTransition>(previous, next);
    // About twice the tempo, and below about half. Both checks must precede the next one, which
    // would also match them. From 120 to 240 BPM, the rate 0.5 gives a playing speed of 120 / (240
    // * 0.5) = 1.
    if (0.97f < change && change < 1.05f)
        return longMix(4, 0.5f);
    if (-0.525f < change && change < -0.485f)
        return longMix(4, 2);
    if (change > 0.2f || change < -0.12f)
        return std::make_shared<EchoCutInTransition>(previous, next);
    if (change > 0.1f || change < -0.06f)
        return std::make_shared<CutInTransition>(previous, next, 1, 4);
    // From 120 to 125 BPM the change is about 0.042, so matching keys get eight beats and others
    // four.
    const bool isFar = change > 0.05f || change < -0.03f || !previous.Music()->MatchesKeyOf(*next.Music());
    return longMix(isFar ? 4 : 8, 1);
}

} // namespace Zav
