#!/usr/bin/python3
"""events.py [NAME...]: makes the sounds of the events in content/sounds/events, from the means of cues.py.

A sound has a loudness instead of a peak: that of its loudest tenth of a second, as levels.py measures it. Those below -17 dB are
taps and cards, around -13 dB what answers a player, around -9 dB what celebrates. Keys: the slot machine's are in A, those of
roulettes in E, those of rooms in C, all others in G, so that they fit the music that plays below them. What sounds over a song of
any key, as in the rave's votes, cut-ins and DJ sets, has no pitch, or a gliding one.
"""
import functools
import os
import sys

import numpy as np

import cues
import levels
from cues import T, both, horn, in_room, mix, rough_tone, room, sine, swish, trim, tune, unit, vowel
from sound import (
    SR,
    Fluid,
    attack,
    high_cut,
    k_weighting,
    limit,
    low_cut,
    noise_sweep,
    put,
    resample,
    shape,
    to_factor,
    write_flac,
    write_ogg,
)

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "sounds", "events")
CELESTA, BELLS, VIBES, MARIMBA = 8, 9, 11, 12
BASS, PIZZ, HARP, STRINGS = 33, 45, 46, 48
TRUMPET, TROMBONE, BRASS, KALIMBA = 56, 57, 61, 108


@functools.lru_cache(None)
class Player(Fluid):
    """There is one for each instrument; a note begins when the one before has faded."""

    def note(self, *arguments):
        sound = super().note(*arguments)
        self.run(2 * SR)
        return sound


cues.Fluid = Player  # for `tune`


def noise(seconds, decay, lowest, highest):
    """A knock comes from the middle: chance would push so short a noise to one side."""
    sound = cues.noise(seconds, decay, lowest, highest)
    return sound if seconds > 0.12 else both(sound[0])


def play(program, text, bpm=120, vel=100, tail=0.5):
    sound = tune(program, text, bpm, vel, tail)
    return unit(sound / np.sqrt((sound**2).sum(1, keepdims=True)))  # some instruments lean to one side


def drums(text, bpm=120, vel=100, tail=0.8):
    return unit(tune("kit", text, bpm, vel, tail))


def thump(start=170, end=62, decay=0.07):
    """A soft body with a knock that small speakers play, too."""
    return mix(
        (0.62, sine(start, decay * 6, decay, end), 0),
        (1.1, noise(0.07, 0.013, 550, 2900), 0),
        (0.55, sine(start * 5, 0.16, 0.035, start * 3.4), 0),
    )


def coin(frequency=2349, length=0.05):
    partials = ((1, 1, 1.4), (1.61, 0.55, 1), (2.52, 0.25, 0.6))
    return mix(*((gain, sine(frequency * ratio, 0.3, length * decay), 0) for ratio, gain, decay in partials))


def coins(count, start, seconds, seed=1):
    """A handful that falls, thinning out."""
    random = np.random.default_rng(seed)
    notes = (1976, 2349, 2637, 3136)
    places, times = random.uniform(0.3, 0.9, count), np.sort(random.random(count)) ** 1.3

    def fall(place, time):
        gain = random.uniform(0.3, 1)
        sound = coin(notes[random.integers(4)] * random.choice((1, 1, 0.5)), random.uniform(0.03, 0.06))
        return gain, sound * [[place], [1.2 - place]], start + seconds * time

    return mix(*(fall(place, time) for place, time in zip(places, times)))


def ticks(count, seconds, frequency=1300, speed=1.0, gain=None):
    """Knocks that gain pace with a speed above 1 and lose it below. `gain` is a function of 0 to 1."""
    progress = np.arange(count) / count
    times = 1 - (1 - progress) ** speed if speed < 1 else progress ** (1 / speed)

    def knock():
        return mix((0.7, sine(frequency, 0.05, 0.008, frequency * 0.8), 0), (0.5, noise(0.02, 0.003, 900, 5500), 0))

    return mix(*((gain(part) if gain else 1, knock(), seconds * time) for part, time in zip(progress, times)))


def people(seconds, pitch, bend, count=60, seed=2, formants=(760, 1250), claps=0):
    """A short choir of a crowd: the voices begin together and bend by some semitones."""
    random, total = np.random.default_rng(seed), np.zeros((2, int(seconds * SR)))
    for _ in range(count):
        length = random.uniform(0.65, 0.95) * seconds
        time = T(length)
        frequencies = (
            random.choice((0.5, 1, 1)) * pitch * random.uniform(0.8, 1.25) * 2 ** (bend * (time / length) ** 0.8 / 12)
        )
        vibrato = np.sin(2 * np.pi * random.uniform(4, 7) * time + random.uniform(0, 6))
        tone = rough_tone(random, frequencies * (1 + 0.015 * vibrato), 0.2)
        voice = vowel(tone, formants[0] * random.uniform(0.88, 1.12), formants[1] * random.uniform(0.88, 1.12), 240)
        voice *= np.minimum(1, time / 0.07) * np.clip((length - time) / (length * 0.6), 0, 1) ** 1.3
        right = random.random()
        put(total, voice * [[1 - right], [right]] * random.uniform(0.4, 1), int(random.uniform(0, 0.09) * SR))
    for _ in range(claps):
        right = random.random()
        clap = noise(0.05, 0.009, 800, 5000) * [[1 - right], [right]] * random.uniform(0.8, 2.2)
        put(total, clap, int(random.uniform(0.08, 0.7) * seconds * SR))
    return unit(room(total, 0.6, 0.2))


def turned(program, text, speed, seconds, bpm=120):
    """An instrument on a record whose speed follows a function of 0 to 1."""
    sound = play(program, text, bpm, tail=1)
    positions = np.cumsum([speed(part) for part in np.linspace(0, 1, int(seconds * SR), endpoint=False)])
    return resample(sound, positions) * (positions <= sound.shape[1] - 1)


def engine(seconds, speeds, rough=0.5):
    """The putter of an old bus, far enough away to be friendly."""
    time = T(seconds)
    phase = np.cumsum(np.interp(time / seconds, np.linspace(0, 1, len(speeds)), speeds)) / SR
    beat = np.exp(-(phase % 1) * 5)
    hum = sum(np.sin(2 * np.pi * phase * k) / k**0.5 for k in (2, 3, 4, 6, 8, 12)) * (0.4 + beat)
    rattle = noise(seconds, 99, 300, 1800) * beat * rough * 3
    return unit(shape(both(hum) + rattle, lambda f: low_cut(f, 260, 6) * high_cut(f, 2400)))


def siren(frequencies):
    return horn(frequencies, 7, 1.2, 900)


def toot(notes, seconds):
    """A friendly two-tone horn."""
    return unit(mix(*((1, siren(note * (1 - 0.03 * np.exp(-T(seconds) / 0.03))), 0) for note in notes)))


def pan(sound, place):
    """-1 is left, 1 is right."""
    return sound * np.array([[np.sqrt((1 - place) / 2 + 0.15)], [np.sqrt((1 + place) / 2 + 0.15)]])


def reel(note):
    """A drum of pictures that falls into place."""
    return in_room(
        (0.25, 0.1),
        (0.9, thump(190, 68, 0.05), 0),
        (0.5, noise(0.04, 0.007, 700, 4200), 0.012),
        (0.62, play(MARIMBA, note + "/2", 150, 112, 0.25), 0.004),
        (0.3, play(VIBES, note + "/2", 150, 100, 0.2), 0.004),
    )


def spin():
    """One second of turning reels; it ends where it begins."""
    total, random = np.zeros((2, SR)), np.random.default_rng(4)
    for index in range(18):
        reel_of_three = index % 3
        tick = mix((0.5, sine(880 + 110 * reel_of_three, 0.05, 0.008, 700), 0), (0.6, noise(0.03, 0.005, 700, 4000), 0))
        positions = np.arange(tick.shape[1]) + index * SR // 18
        sound = pan(tick * random.uniform(0.6, 1), (reel_of_three - 1) * 0.5)
        np.add.at(total, (slice(None), positions % SR), sound)
    return total + cues.circular_noise(1, lambda f: np.exp(-((np.log(f / 1100) / 0.6) ** 2))) * 0.05


def growth(size):
    """What a member gains: 0 is small, 2 is big."""
    melody = (
        "G5/1 A5/1 B5/1 D6/3",
        "D5/1 G5/1 A5/1 B5/1 D6/1 G6/3",
        "G4/1 B4/1 D5/1 G5/1 A5/1 B5/1 D6/1 E6/1 G6/1 B6/4",
    )[size]
    parts = [
        (0.7, play(KALIMBA, melody, 190, 104), 0),
        (0.4, play(VIBES, melody, 190, 90), 0),
        (0.16, swish((0.35, 0.5, 0.8)[size], 600, 6000), 0),
    ]
    if size > 0:
        parts.append((0.4, play(HARP, f"-/{1 + 2 * size} G4+D5/1 B5/1 D6/4", 190), 0))
    if size > 1:
        parts += [
            (0.75, play(BRASS, "-/5 G4+B4+D5/1 -/1 G4+B4+D5+G5/7", 190, 108), 0),
            (0.45, drums("-/5 38/1 38/1 49+36/6", 190, tail=1.1), 0),
            (0.3, play(BELLS, "-/7 B6/1 D7/1 G7/4", 190), 0),
        ]
    return in_room(((0.5, 0.7, 0.9)[size], 0.2), *parts)


def fanfare(text):
    return play(BRASS, text, 132, 112)


CUES = dict(
    # name: (loudness, function)
    # Bingo
    bingo_ball=(
        -12.5,
        lambda: in_room(
            (0.3, 0.12),
            (0.6, sine(330, 0.16, 0.035, 940), 0),
            (0.4, noise(0.03, 0.004, 900, 5000), 0),
            (0.55, play(MARIMBA, "G5/1 D6/2", 260, 100, 0.25), 0.01),
            (0.3, sine(420, 0.12, 0.028, 1180), 0.085),
            (0.2, sine(470, 0.12, 0.025, 1320), 0.15),
        ),
    ),
    bingo_line=(
        -8.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.55, play(MARIMBA, "G5/1 A5/1 B5/1 D6/1 G6/4", 176), 0),
            (0.8, fanfare("-/3 G4+B4+D5/2 A4+C5+E5/1 B4+D5+G5/8"), 0),
            (0.35, play(BELLS, "-/4 D6/1 G6/1 B6/1 D7/5", 132), 0),
            (0.5, drums("38/1 38/1 38/1 49+36/3 36/8", 132, tail=1.2), 0),
            (0.6, play(BASS, "-/3 G2/3 G2/8", 132), 0),
        ),
    ),
    bingo_reach=(
        -12,
        lambda: in_room(
            (0.8, 0.22),
            (0.6, play(CELESTA, "B5/1 D6/1 B5/1 D6/1 B5/1 E6/1 D6/4", 170, 96), 0),
            (0.4, play(VIBES, "G4+D5/10", 170, 80), 0),
            (0.14, swish(0.8, 700, 5000), 0),
        ),
    ),
    bingo_last=(
        -9.5,
        lambda: in_room(
            (0.8, 0.2),
            (0.6, play(PIZZ, "D5/1 -/1 E5/1 -/1 G5/1 -/1 A5/1 B5/1 D6/4", 150, 108), 0),
            (0.5, play(STRINGS, "-/2 D4+A4/6 D4+G4+C5/7", 150, 96, 0.5), 0),
            (0.4, drums("41/2 41/2 41/2 41/1 41/1 49/5", 150, 84), 0),
            (0.35, play(BELLS, "-/8 D6/1 G6/1 D7/4", 150), 0),
        ),
    ),
    bingo_full=(
        -8,
        lambda: in_room(
            (1, 0.2),
            (0.8, fanfare("G4+B4+D5/2 G4+B4+D5/1 G4+B4+D5/1 C5+E5+G5/3 D5+F#5+A5/1 D5+G5+B5/11"), 0),
            (0.5, play(TRUMPET, "D5/2 D5/1 D5/1 G5/3 A5/1 B5/4 A5/1 B5/1 D6/5", 132), 0),
            (0.4, play(BELLS, "-/8 G6/1 B6/1 D7/1 B6/1 G6/1 B6/1 D7/1 G7/4", 132), 0),
            (0.6, drums("49+36/2 38/1 38/1 36/2 38/1 38/1 49+36+38/4 38/1 38/1 49+36/6", 132, tail=1.4), 0),
            (0.6, play(BASS, "G2/4 C3/3 D3/1 G2/11", 132), 0),
            (0.3, people(2.2, 330, 3, 50, 3, claps=60), 1.0),
        ),
    ),
    # Cards
    card_turn=(
        -19,
        lambda: mix(
            (0.45, swish(0.08, 1000, 4600), 0),
            (0.8, noise(0.04, 0.007, 700, 5200), 0.07),
            (0.45, sine(620, 0.07, 0.014, 520), 0.07),
        ),
    ),
    card_deal=(
        -20.5,
        lambda: mix(
            (0.7, swish(0.11, 3800, 900), 0),
            (0.6, noise(0.05, 0.009, 400, 2800), 0.09),
            (0.4, sine(390, 0.07, 0.014, 300), 0.09),
        ),
    ),
    card_pick=(
        -16.5,
        lambda: mix((0.35, swish(0.12, 900, 4200), 0), (0.55, play(MARIMBA, "D6/1", 200, 84, 0.12), 0.035)),
    ),
    card_play=(
        -12.5,
        lambda: in_room(
            (0.25, 0.1),
            (0.55, thump(210, 90, 0.035), 0),
            (0.4, noise(0.04, 0.007, 700, 4500), 0),
            (0.7, play(MARIMBA, "G5/1 B5/2", 210, 104, 0.25), 0.01),
        ),
    ),
    coins_drop=(
        -10,
        lambda: in_room(
            (0.6, 0.16),
            (0.5, coins(34, 0, 0.75), 0),
            (0.55, play(HARP, "G5/1 A5/1 B5/1 D6/1 E6/1 G6/3", 144, 96), 0.62),
            (0.5, play(VIBES, "G5+B5+D6/4", 150, 92), 1.14),
            (0.3, coins(7, 1.12, 0.3, 3), 0),
        ),
    ),
    hand_1=(
        -12.5,
        lambda: in_room(
            (0.5, 0.18),
            (0.7, play(VIBES, "D5/1 G5/3", 170), 0),
            (0.4, play(MARIMBA, "D5/1 G5/3", 170), 0),
            (0.3, noise(0.04, 0.007, 600, 4000), 0),
        ),
    ),
    hand_2=(
        -11.5,
        lambda: in_room(
            (0.6, 0.18),
            (0.7, play(VIBES, "D5/1 G5/1 B5/3", 170), 0),
            (0.45, play(MARIMBA, "D5/1 G5/1 B5/3", 170), 0),
            (0.35, play(HARP, "-/2 G4+B4+D5/4", 170), 0),
        ),
    ),
    hand_3=(
        -10.5,
        lambda: in_room(
            (0.7, 0.18),
            (0.6, play(VIBES, "D5/1 G5/1 B5/1 D6/4", 170), 0),
            (0.6, play(BRASS, "-/3 G4+B4+D5/4", 170, 104), 0),
            (0.3, play(BELLS, "-/3 D6/1 G6/3", 170), 0),
            (0.3, drums("-/3 36+38/4", 170, tail=0.4), 0),
        ),
    ),
    hand_4=(
        -8.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.5, play(VIBES, "D5/1 G5/1 B5/1 D6/1 G6/4", 160), 0),
            (0.8, play(BRASS, "-/2 G4+B4+D5/1 G4+B4+D5/1 C5+E5+G5/2 D5+G5+B5/7", 160, 112), 0),
            (0.4, play(BELLS, "-/6 G6/1 B6/1 D7/1 G7/4", 160), 0),
            (0.5, drums("-/2 38/1 38/1 36+38/2 49+36/6", 160, tail=1.2), 0),
            (0.2, coins(12, 0.9, 0.6, 5), 0),
        ),
    ),
    # Raid
    boss_in=(
        -8.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.8, thump(150, 46, 0.16), 0),
            (0.7, play(TROMBONE, "E3+B3/3 G3+D4/3 A3+E4/2 B3+E4+G4/7", 150, 114), 0.02),
            (0.55, play(BRASS, "-/8 E4+G4+B4/7", 150, 108), 0.02),
            (0.5, drums("41+36/3 43+36/3 45/1 45/1 49+36/6", 150, tail=1.1), 0),
            (0.3, swish(0.8, 300, 5000), 0.05),
        ),
    ),
    boss_down=(
        -8.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.8, fanfare("E4+G4+B4/2 D4+G4+B4/1 E4+A4+C5/1 F#4+A4+D5/4 G4+B4+D5+G5/9"), 0),
            (0.4, play(TRUMPET, "B4/2 B4/1 C5/1 D5/3 F#5/1 G5/9", 132), 0),
            (0.6, drums("36+38/2 38/1 38/1 36+38/2 38/1 38/1 49+36/8", 132, tail=1.2), 0),
            (0.55, play(BASS, "E2/2 G2/1 A2/1 D2/4 G2/8", 132), 0),
            (0.3, play(BELLS, "-/8 G6/1 B6/1 D7/5", 132), 0),
        ),
    ),
    boss_points=(
        -13.5,
        lambda: in_room(
            (0.3, 0.12),
            (0.7, thump(230, 95, 0.045), 0),
            (0.6, play(VIBES, "E5+B5/2", 160, 104, 0.3), 0),
            (0.3, sine(988, 0.2, 0.05), 0),
        ),
    ),
    boss_hit=(
        -9.5,
        lambda: in_room(
            (0.5, 0.16),
            (1, thump(260, 55, 0.09), 0),
            (0.8, noise(0.16, 0.03, 350, 3800), 0),
            (0.5, play(BRASS, "E4+B4/1", 150, 118, 0.15), 0),
            (0.35, drums("38+36/2", 150, tail=0.3), 0),
        ),
    ),
    # Goals of tours, towers and battles
    goal_reached=(
        -8.5,
        lambda: in_room(
            (0.8, 0.2),
            (0.8, fanfare("D4+G4+B4/2 E4+A4+C5/1 F#4+A4+D5/1 G4+B4+D5+G5/8"), 0),
            (0.45, play(VIBES, "D5/1 G5/1 A5/1 B5/1 D6/5", 132), 0),
            (0.5, drums("36+38/2 38/1 38/1 49+36/7", 132, tail=1.1), 0),
            (0.3, play(BELLS, "-/4 G6/1 B6/1 D7/4", 132), 0),
        ),
    ),
    goal_missed=(
        -11.5,
        lambda: in_room(
            (0.8, 0.2),
            (0.8, play(VIBES, "B4/2 A4/2 G4/1 E4/5", 130, 92), 0),
            (0.55, play(MARIMBA, "B5/2 A5/2 G5/1 E5/5", 130, 92), 0),
            (0.4, play(PIZZ, "E4+B4/2 D4+A4/2 -/1 E3+B3/5", 130, 96), 0),
            (0.4, thump(140, 60, 0.08), 0.58),
            (0.35, play(TROMBONE, "-/4 -/1 E3+G3+B3/5", 130, 74), 0),
        ),
    ),
    # Slot machine
    slot_lever=(
        -13,
        lambda: in_room(
            (0.25, 0.1),
            (0.7, ticks(5, 0.2, 1000, 0.8), 0),
            (1, thump(180, 70, 0.06), 0.23),
            (0.5, noise(0.04, 0.007, 600, 4200), 0.23),
            (0.35, sine(520, 0.25, 0.06, 700), 0.25),
            (0.25, swish(0.3, 500, 3500), 0.26),
        ),
    ),
    reel_spin=(-25, spin),
    reel_stop=(-12, lambda: reel("A5")),
    slot_jackpot=(
        -8,
        lambda: in_room(
            (1, 0.2),
            (
                0.85,
                fanfare(
                    "A4+C#5+E5/2 A4+C#5+E5/1 A4+C#5+E5/1 B4+E5+G#5/2 C#5+E5+A5/2 B4+E5+G#5/1 C#5+E5+A5/1 E5+A5+C#6/10"
                ),
                0,
            ),
            (0.45, play(TRUMPET, "E5/2 E5/1 E5/1 G#5/2 A5/2 B5/2 C#6/4 B5/1 C#6/1 E6/4", 132), 0),
            (0.6, drums("49+36/2 38/1 38/1 36/2 38/2 38/1 38/1 49+36/4 38/1 38/1 49+36/6", 132, tail=1.4), 0),
            (0.6, play(BASS, "A2/4 E3/2 F#2/2 E2/2 A2/10", 132), 0),
            (0.35, play(BELLS, "-/10 A6/1 C#7/1 E7/1 C#7/1 A6/1 C#7/1 E7/4", 132), 0),
            (0.35, coins(55, 1.1, 1.9, 7), 0),
        ),
    ),
    slot_win=(
        -9.5,
        lambda: in_room(
            (0.7, 0.18),
            (0.6, play(MARIMBA, "A5/1 C#6/1 E6/1 A6/4", 170), 0),
            (0.6, play(BRASS, "-/3 A4+C#5+E5/1 -/1 A4+C#5+E5/5", 170, 104), 0),
            (0.35, play(BELLS, "-/5 E6/1 A6/4", 170), 0),
            (0.35, drums("-/3 38/1 38/1 36+38/4", 170, tail=0.4), 0),
            (0.3, coins(14, 0.45, 0.6, 9), 0),
        ),
    ),
    slot_lose=(
        -14.5,
        lambda: in_room(
            (0.4, 0.14),
            (0.7, play(MARIMBA, "E5/1 C#5/1 B4/1 A4/3", 165, 88, 0.3), 0),
            (0.4, play(PIZZ, "-/3 A3+E4/3", 165, 84, 0.3), 0),
            (0.3, thump(150, 70, 0.05), 0.27),
        ),
    ),
    slot_reach=(
        -10.5,
        lambda: in_room(
            (0.7, 0.18),
            (0.55, play(PIZZ, "E5/2 E5/2 F#5/1 F#5/1 A5/1 A5/1 B5/1 B5/1 C#6/4", 165, 106), 0),
            (0.45, drums("41/2 41/2 41/1 41/1 41/1 41/1 41/1 41/1 49/4", 165, 86), 0),
            (0.22, swish(1.15, 300, 6000), 0),
            (0.4, play(STRINGS, "E4+B4/12", 165, 92), 0),
        ),
    ),
    slot_stamp=(
        -11.5,
        lambda: in_room(
            (0.5, 0.16),
            (1, thump(240, 80, 0.05), 0),
            (0.7, noise(0.09, 0.015, 400, 3400), 0),
            (0.5, play(VIBES, "E5+A5/1 C#6/3", 200, 100), 0.05),
            (0.25, play(BELLS, "-/1 E6/1 A6/3", 200), 0.05),
        ),
    ),
    slot_shutdown=(
        -9.5,
        lambda: in_room(
            (0.7, 0.18),
            (
                0.8,
                turned(BRASS, "A4+C#5+E5/12", lambda u: max(0, 1 - u) ** 1.1 + 0.02, 0.85)
                * np.linspace(1, 0.2, int(0.85 * SR)),
                0,
            ),
            (0.5, noise(0.08, 0.014, 500, 5500), 0),
            (0.9, thump(150, 48, 0.11), 0.84),
            (0.4, noise(0.1, 0.02, 400, 2600), 0.84),
        ),
    ),
    chance_full=(
        -10,
        lambda: in_room(
            (0.7, 0.18),
            (0.6, play(HARP, "A4/1 B4/1 C#5/1 E5/1 F#5/1 A5/1 B5/1 C#6/1 E6/1 A6/5", 250, 104), 0),
            (0.25, swish(0.55, 400, 6500), 0),
            (0.6, play(BRASS, "-/9 A4+C#5+E5/6", 250, 106), 0),
            (0.6, thump(190, 65, 0.08), 0.54),
            (0.35, play(BELLS, "-/9 E6/1 A6/5", 250), 0),
        ),
    ),
    chance_start=(
        -8.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.3, swish(0.75, 300, 7000), 0),
            (0.4, drums("38/1 38/1 38/1 38/1 38/1 38/1 38/1 49+36/3 38/1 49+36/8", 150, tail=1.3), 0),
            (0.8, play(BRASS, "-/7 A4+C#5+E5/3 B4+E5+F#5/1 C#5+E5+A5/9", 150, 114), 0),
            (0.45, play(81, "A4/1 E5/1 A5/1 C#6/1 E6/1 C#6/1 E6/1 A5/3 B5/1 C#6/8", 150, 84, 0.3), 0),
            (0.35, play(BELLS, "-/11 E6/1 A6/1 C#7/1 E7/4", 150), 0),
            (0.6, play(BASS, "-/7 A2/3 B2/1 A2/8", 150), 0),
        ),
    ),
    chance_end=(
        -11,
        lambda: in_room(
            (0.8, 0.2),
            (0.65, play(VIBES, "E6/1 C#6/1 B5/1 A5/2 E5/1 A5/4", 140, 92), 0),
            (0.45, play(HARP, "-/5 A3+E4/1 C#5/1 E5/4", 140, 92), 0),
            (0.35, play(STRINGS, "-/3 E4+B4/3 E4+A4+C#5/5", 140, 78, 0.4), 0),
        ),
    ),
    medal=(
        -13,
        lambda: in_room(
            (0.4, 0.14),
            (0.7, coin(1760, 0.11), 0),
            (0.35, coin(2637, 0.08), 0.07),
            (0.5, play(VIBES, "A5/3", 150, 90), 0),
        ),
    ),
    # Roulettes
    roulette_start=(
        -12,
        lambda: in_room(
            (0.3, 0.1),
            (0.7, thump(200, 80, 0.04), 0),
            (0.45, ticks(16, 0.62, 1150, 0.72, lambda u: 1 - 0.5 * u), 0.04),
            (0.35, swish(0.65, 600, 4500), 0.02),
        ),
    ),
    roulette_big=(
        -8.5,
        lambda: in_room(
            (0.8, 0.2),
            (0.8, play(BRASS, "E4+G#4+B4/1 -/1 E4+G#4+B4/1 -/1 E4+G#4+B4+E5/8", 170, 112), 0),
            (0.4, play(BELLS, "-/4 E6/1 G#6/1 B6/1 E7/4", 170), 0),
            (0.45, drums("38/2 38/2 49+36/7", 170, tail=1.1), 0),
            (0.4, play(HARP, "E4/1 B4/1 E5/1 G#5/1 B5+E6/6", 170), 0),
        ),
    ),
    roulette_small=(
        -10.5,
        lambda: in_room(
            (0.7, 0.18),
            (0.7, play(VIBES, "B4/1 E5/1 G#5/1 B5/4", 170), 0),
            (0.5, play(HARP, "-/3 E4+B4/1 G#5/4", 170), 0),
            (0.4, thump(190, 80, 0.05), 0.26),
        ),
    ),
    roulette_boost=(
        -10.5,
        lambda: in_room(
            (0.7, 0.18),
            (0.6, play(HARP, "E5/1 F#5/1 B5/1 E6/4", 220, 100), 0),
            (0.5, play(BRASS, "-/3 E4+B4/5", 220, 100), 0),
            (0.22, swish(0.4, 500, 6000), 0),
            (0.3, play(BELLS, "-/3 B6/1 E7/4", 220), 0),
        ),
    ),
    roulette_gift=(
        -10.5,
        lambda: in_room(
            (0.7, 0.18),
            (0.65, play(CELESTA, "G#5/1 B5/1 E6/1 -/1 B5/1 E6/5", 190), 0),
            (0.45, play(HARP, "E4/2 B4/2 E5+G#5/6", 190), 0),
            (0.35, play(VIBES, "-/4 E5+B5/5", 190, 84), 0),
        ),
    ),
    # Rooms
    matched=(
        -9.5,
        lambda: in_room(
            (0.7, 0.18),
            (0.6, play(MARIMBA, "G5/1 C6/1 -/1 G5/1 C6/1 E6/4", 170), 0),
            (0.55, play(BRASS, "-/3 C4+E4+G4/1 -/1 C4+E4+G4+C5/5", 170, 106), 0),
            (0.4, drums("37/1 37/1 -/1 38/1 38/1 36+38/4", 170, tail=0.4), 0),
            (0.3, play(BELLS, "-/5 G6/1 C7/4", 170), 0),
        ),
    ),
    # Growth map and board
    training_up=(
        -12,
        lambda: in_room(
            (0.5, 0.18),
            (0.7, play(KALIMBA, "G5/1 B5/1 D6/1 G6/3", 230, 104), 0),
            (0.45, play(VIBES, "G5/1 B5/1 D6/1 G6/3", 230, 88), 0),
            (0.14, swish(0.3, 700, 6000), 0),
        ),
    ),
    training_down=(
        -14,
        lambda: in_room(
            (0.5, 0.16),
            (0.7, play(KALIMBA, "E5/1 D5/1 B4/1 G4/3", 200, 96), 0),
            (0.45, play(VIBES, "E5/1 D5/1 B4/1 G4/3", 200, 78), 0),
            (0.2, swish(0.3, 3000, 500), 0),
        ),
    ),
    growth_cutin=(
        -8.5,
        lambda: in_room(
            (0.8, 0.2),
            (0.3, swish(0.4, 400, 6000), 0),
            (0.8, play(BRASS, "-/2 E4+G4+B4/2 D4+G4+B4/1 E4+A4+C5/1 E4+B4+D5/2 E4+B4+E5/8", 140, 114), 0),
            (0.55, drums("-/2 36+38/2 38/1 38/1 36+38/2 49+36/7", 140, tail=1.2), 0),
            (0.6, play(BASS, "-/2 E2/2 G2/1 A2/1 B2/2 E2/8", 140), 0),
            (0.3, play(81, "-/8 E5+B5/2 -/1 E5+B5/4", 140, 80, 0.2), 0),
        ),
    ),
    block_change=(
        -14,
        lambda: in_room(
            (0.3, 0.12),
            (0.6, thump(260, 130, 0.03), 0),
            (0.7, play(MARIMBA, "D5/1 A5/2", 240, 98, 0.2), 0.03),
            (0.25, swish(0.18, 700, 4000), 0),
        ),
    ),
    growth_step=(-14.5, lambda: mix((0.5, thump(230, 120, 0.025), 0), (0.8, play(MARIMBA, "G5/1", 240, 96, 0.14), 0))),
    board_step=(
        -14.5,
        lambda: mix(
            (0.4, sine(300, 0.1, 0.022, 620), 0),
            (0.5, noise(0.025, 0.004, 700, 4000), 0),
            (0.8, play(KALIMBA, "D6/1", 240, 100, 0.14), 0),
            (0.35, play(MARIMBA, "D5/1", 240, 96, 0.14), 0),
        ),
    ),
    growth_1=(-12, lambda: growth(0)),
    growth_2=(-10.5, lambda: growth(1)),
    growth_3=(-9, lambda: growth(2)),
    smoke=(
        -12.5,
        lambda: in_room(
            (0.5, 0.16),
            (0.9, noise(0.55, 0.09, 250, 2600) * np.minimum(1, T(0.55) / 0.012), 0),
            (0.6, sine(240, 0.25, 0.05, 110), 0),
            (0.35, noise(0.5, 0.12, 1200, 4500) * np.minimum(1, T(0.5) / 0.05), 0.03),
            (0.6, play(CELESTA, "E6/1 B5/1 G6/3", 230, 92), 0.24),
        ),
    ),
    chest=(
        -11,
        lambda: in_room(
            (0.7, 0.18),
            (0.5, noise(0.03, 0.005, 900, 5000), 0),
            (0.55, thump(230, 110, 0.03), 0.07),
            (0.25, swish(0.4, 500, 3000), 0.12),
            (0.7, play(CELESTA, "G5/1 B5/1 D6/1 G6/4", 190, 100), 0.3),
            (0.4, play(HARP, "G4/1 D5/1 B5/5", 190), 0.3),
        ),
    ),
    chest_rare=(
        -9,
        lambda: in_room(
            (0.8, 0.2),
            (0.5, noise(0.03, 0.005, 900, 5000), 0),
            (0.55, thump(230, 110, 0.03), 0.07),
            (0.3, swish(0.6, 400, 6000), 0.1),
            (0.6, play(HARP, "G4/1 B4/1 D5/1 G5/1 A5/1 B5/1 D6/1 G6/6", 210, 104), 0.28),
            (0.6, play(BRASS, "-/7 G4+B4+D5/7", 210, 104), 0.28),
            (0.4, play(BELLS, "-/7 D6/1 G6/1 B6/1 D7/5", 210), 0.28),
            (0.3, drums("49+36/6", 210, 84, 1.1), 0.78),
        ),
    ),
    bus=(
        -10.5,
        lambda: in_room(
            (0.4, 0.1),
            (0.42, toot((392, 494), 0.16), 0.1),
            (0.42, toot((392, 494), 0.3), 0.34),
            (
                0.5,
                engine(5.5, (9, 9, 11, 17, 22, 25, 26, 26, 25, 22, 17, 12, 9))
                * np.interp(T(5.5), (0, 0.35, 1, 4.6, 5.5), (0, 0.8, 1, 0.85, 0)),
                0.35,
            ),
            (
                0.75,
                play(
                    KALIMBA,
                    "G5/2 D5/2 B4/2 D5/2 G5/2 D5/2 B5/2 D5/2 C5/2 E5/2 G5/2 E5/2 A5/2 E5/2 G5/2 E5/2 A4/2 D5/2 F#5/2 D5/2 A5/2 D5/2 F#5/2 A5/2 G5/5",
                    176,
                    100,
                ),
                1,
            ),
            (0.5, play(PIZZ, "G3/4 D4/4 G3/4 D4/4 C4/4 G3/4 C4/4 G3/4 D4/4 A3/4 D4/4 F#3/4 G3+D4/5", 176, 96), 1),
            (0.3, noise(0.4, 0.12, 900, 4500), 5.5),
            (0.42, toot((392, 494), 0.2), 5.95),
        ),
    ),
    battle_won=(
        -9,
        lambda: in_room(
            (0.8, 0.18),
            (0.75, fanfare("G4+B4+D5/2 A4+C5+E5/2 B4+D5+G5/7"), 0),
            (0.45, play(VIBES, "G5/1 A5/1 B5/1 D6/1 G6/5", 132), 0),
            (0.5, drums("36+38/2 38/1 38/1 49+36/6", 132, tail=1), 0),
            (0.3, play(BELLS, "-/4 B6/1 D7/4", 132), 0),
            (0.5, play(BASS, "G2/2 A2/2 G2/6", 132), 0),
        ),
    ),
    battle_lost=(
        -12,
        lambda: in_room(
            (0.8, 0.2),
            (0.7, play(VIBES, "D5/2 B4/2 A4/2 G4/5", 140, 88), 0),
            (0.55, play(PIZZ, "G3+D4/2 -/2 E3+B3/2 G3+B3/5", 140, 92), 0),
            (0.3, play(TROMBONE, "-/6 G3+B3+E4/5", 140, 70), 0),
        ),
    ),
    rival_won=(
        -8.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.8, fanfare("E4+G4+B4/1 E4+G4+B4/1 -/1 F#4+A4+D5/1 -/1 G4+C5+E5/1 A4+D5+F#5/2 B4+D5+G5/10"), 0),
            (0.45, play(TRUMPET, "B4/1 B4/1 -/1 D5/1 -/1 E5/1 F#5/2 G5/2 A5/2 B5/6", 132), 0),
            (0.6, drums("36+38/1 38/1 -/1 36+38/1 -/1 38/1 38/1 38/1 49+36/4 49+36/6", 132, tail=1.3), 0),
            (0.35, play(BELLS, "-/10 D6/1 G6/1 B6/1 D7/5", 132), 0),
            (0.55, play(BASS, "E2/3 D2/2 C2/1 D2/2 G2/10", 132), 0),
            (0.2, people(1.8, 320, 3, 40, 8, claps=50), 1),
        ),
    ),
    rival_lost=(
        -11.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.6, play(BRASS, "E4+G4+B4/2 D4+G4+A4/2 C4+E4+G4/2 B3+D4+E4/7", 130, 82), 0),
            (0.5, play(VIBES, "B4/2 A4/2 G4/2 E4/6", 130, 88), 0),
            (0.4, drums("41/2 41/2 41/2 36+41/6", 130, 78, 0.6), 0),
        ),
    ),
    strong_won=(
        -8.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.8, fanfare("G4+B4+D5/3 G4+B4+D5/1 A4+C5+E5/2 A4+D5+F#5/2 B4+D5+G5/4 C5+E5+A5/2 D5+G5+B5/9"), 0),
            (0.4, play(TRUMPET, "D5/3 D5/1 E5/2 F#5/2 G5/4 A5/2 B5/8", 132), 0),
            (0.6, drums("49+36/3 38/1 36+38/2 38/1 38/1 49+36/4 38/1 38/1 49+36/7", 132, tail=1.4), 0),
            (0.6, play(BASS, "G2/4 C2/2 D2/2 E2/4 C2/2 G2/9", 132), 0),
            (0.35, play(BELLS, "-/14 G6/1 B6/1 D7/1 G7/5", 132), 0),
        ),
    ),
    board_goal=(
        -8.5,
        lambda: in_room(
            (0.9, 0.2),
            (0.7, play(21, "G4/1 B4/1 D5/1 G5/1 -/1 E5/1 F#5/1 G5/1 A5/2 B5/1 A5/1 G5+B5+D6/8", 140, 100), 0),
            (0.7, play(BRASS, "-/4 G4+B4+D5/2 -/2 C5+E5/2 A4+D5+F#5/2 B4+D5+G5/8", 140, 110), 0),
            (0.55, drums("38/1 38/1 38/1 49+36/3 38/2 36/2 38/1 38/1 49+36/7", 140, tail=1.3), 0),
            (0.35, play(BELLS, "-/12 D6/1 G6/1 B6/1 D7/5", 140), 0),
            (0.55, play(BASS, "-/4 G2/4 C2/2 D2/2 G2/8", 140), 0),
            (0.22, people(2, 320, 3, 50, 11, claps=70), 1.2),
        ),
    ),
    # Rave
    rave_flyers=(
        -9,
        lambda: in_room(
            (0.7, 0.18),
            (0.4, pan(swish(0.25, 700, 5000), -0.8), 0),
            (1, pan(thump(210, 70, 0.07), -0.6), 0.22),
            (0.6, pan(noise(0.07, 0.012, 500, 4800), -0.6), 0.22),
            (0.4, pan(swish(0.25, 700, 5000), 0.8), 0.4),
            (1, pan(thump(190, 62, 0.07), 0.6), 0.62),
            (0.6, pan(noise(0.07, 0.012, 500, 4800), 0.6), 0.62),
            (0.5, drums("36/2 38/1 36/1 36/1 38/1 38/1 49+36/6", 128, tail=1), 0.95),
            (0.5, play(81, "-/4 D4+A4/1 -/1 D4+A4/1 D4+A4+D5/4", 128, 88, 0.3), 0.95),
        ),
    ),
    rave_go=(
        -12,
        lambda: in_room(
            (0.5, 0.15),
            (0.6, swish(0.5, 4500, 500), 0),
            (0.5, turned(81, "D4+A4+D5/8", lambda u: 0.3 + 1.7 * u, 0.4) * np.linspace(0.3, 1, int(0.4 * SR)), 0),
            (0.8, thump(200, 60, 0.08), 0.4),
        ),
    ),
    rave_dancer=(
        -14,
        lambda: in_room(
            (0.35, 0.12),
            (0.6, swish(0.3, 500, 5200), 0),
            (0.7, thump(220, 90, 0.04), 0.22),
            (0.35, noise(0.05, 0.009, 700, 4500), 0.22),
        ),
    ),
    rave_vote=(
        -11.5,
        lambda: mix(
            (0.7, unit(cues.scratch()), 0),
            (0.6, unit(cues.scratch())[:, ::-1], 0.155),
            (1, ticks(22, 0.66, 1150, 1.5, lambda u: 0.35 + 0.65 * u), 0.34),
            (0.22, swish(0.7, 500, 5500), 0.32),
        ),
    ),
    rave_crowd=(-13, lambda: people(1.7, 330, 4, 70, 5, claps=60)),
    vote_won=(
        -9.5,
        lambda: in_room(
            (0.4, 0.12),
            (0.9, thump(210, 60, 0.09), 0),
            (0.6, drums("36+39/2 39/1 39/3", 128, tail=0.4), 0),
            (0.75, people(1.3, 350, 4, 60, 6, claps=45), 0.02),
        ),
    ),
    vote_lost=(
        -13,
        lambda: in_room(
            (0.4, 0.12),
            (0.7, thump(150, 62, 0.08), 0),
            (0.9, people(1.15, 300, -6, 45, 7, (620, 980)), 0.03),
            (0.3, drums("41/2 43/4", 128, 84, 0.4), 0),
        ),
    ),
    trend_open=(
        -13.5,
        lambda: in_room(
            (0.3, 0.12),
            (0.45, turned(MARIMBA, "D5/1 G5/1 A5/1 D6/3", lambda u: 1, 0.6, 240), 0),
            (0.35, swish(0.22, 500, 5000), 0),
            (0.3, cues.scratch(), 0),
        ),
    ),
    trend_close=(
        -16.5,
        lambda: in_room(
            (0.25, 0.1), (0.45, play(MARIMBA, "D6/1 A5/1 D5/3", 250, 84, 0.2), 0), (0.4, swish(0.2, 4500, 500), 0)
        ),
    ),
    # Towers, championships, stamp cards, votes for members
    start_cutin=(
        -8.5,
        lambda: in_room(
            (0.8, 0.2),
            (0.3, swish(0.5, 400, 6000), 0),
            (0.45, play(HARP, "D4/1 G4/1 A4/1 D5/1 G5/1 A5/1 D6/1 G6/5", 250, 104), 0),
            (0.8, play(BRASS, "-/4 D4+G4+B4/2 -/1 E4+A4+C5/1 D4+G4+B4+D5/8", 140, 112), 0),
            (0.55, drums("-/4 36+38/2 38/1 38/1 49+36/7", 140, tail=1.1), 0),
        ),
    ),
    solo_cutin=(
        -13.5,
        lambda: in_room(
            (0.4, 0.14),
            (0.6, swish(0.24, 700, 5500), 0),
            (1, thump(230, 85, 0.05), 0.17),
            (0.45, drums("39/2", 150, 96, 0.3), 0.17),
        ),
    ),
    cup=(
        -8.5,
        lambda: in_room(
            (1.1, 0.22),
            (0.5, play(HARP, "D4/1 G4/1 B4/1 D5/1 G5/1 B5/1 D6/1 G6/6", 231, 104), 0),
            (0.8, play(BRASS, "-/4 G4+B4+D5/3 E4+A4+C5/1 F#4+A4+D5/2 G4+B4+D5+G5/10", 132, 112), 0),
            (0.4, play(14, "-/4 G4/6 G4/8", 132, 96, 1), 0),
            (0.55, drums("-/4 49+36/3 38/1 38/1 38/1 49+36/8", 132, tail=1.4), 0),
            (0.35, play(BELLS, "-/10 D6/1 G6/1 B6/1 D7/5", 132), 0),
        ),
    ),
    stamp_card=(
        -11,
        lambda: in_room(
            (0.6, 0.18),
            (1, thump(240, 85, 0.05), 0),
            (0.8, noise(0.09, 0.015, 350, 3000), 0),
            (0.6, play(VIBES, "G5/1 B5/1 D6/4", 200), 0.12),
            (0.3, play(BELLS, "-/2 D6/1 G6/3", 200), 0.12),
        ),
    ),
    vote=(
        -12.5,
        lambda: in_room(
            (0.45, 0.16),
            (0.5, swish(0.14, 3500, 700), 0),
            (0.7, thump(250, 110, 0.035), 0.11),
            (0.65, play(KALIMBA, "G5/1 D6/3", 210, 104), 0.13),
            (0.35, play(VIBES, "G5/1 D6/3", 210, 84), 0.13),
        ),
    ),
    vote_lead=(
        -9,
        lambda: in_room(
            (0.8, 0.2),
            (0.6, play(VIBES, "D5/1 G5/1 A5/1 B5/1 D6/5", 170), 0),
            (0.75, play(BRASS, "-/2 D4+G4+B4/1 -/1 G4+B4+D5/6", 170, 108), 0),
            (0.3, play(BELLS, "-/4 D6/1 G6/1 B6/4", 170), 0),
            (0.45, drums("-/2 38/1 38/1 49+36/5", 170, tail=1), 0),
        ),
    ),
    # DJ buttons
    dj_hit=(
        -12.5,
        lambda: in_room(
            (0.45, 0.16),
            (1, thump(240, 70, 0.07), 0),
            (0.8, drums("39+38+36/2", 130, 118, 0.35), 0),
            (0.5, noise(0.12, 0.03, 600, 4200), 0),
        ),
    ),
    dj_down=(
        -11.5,
        lambda: in_room(
            (0.5, 0.15),
            (0.8, swish(1.1, 5500, 350), 0),
            (0.35, turned(81, "G4+D5/12", lambda u: 1.6 * (1 - u) ** 1.2 + 0.05, 1.0) * np.linspace(1, 0.3, SR), 0),
        ),
    ),
    dj_up=(
        -11.5,
        lambda: in_room(
            (0.5, 0.15),
            (0.8, swish(1.1, 350, 5500), 0),
            (0.35, turned(81, "G4+D5/12", lambda u: 0.3 + 1.4 * u**1.5, 1.0) * np.linspace(0.2, 1, SR), 0),
        ),
    ),
    dj_laser=(
        -11,
        lambda: in_room((0.4, 0.18), *((0.78**i, sine(2600, 0.16, 0.055, 330), 0.115 * i) for i in range(4))),
    ),
    dj_horn=(
        -9.5,
        lambda: in_room(
            (0.5, 0.15), *((1, toot((392, 466, 587), s), at) for at, s in ((0, 0.12), (0.16, 0.12), (0.32, 0.6)))
        ),
    ),
    dj_siren=(-11.5, lambda: room(siren(660 - 190 * np.cos(2 * np.pi * 2 * T(1.5))), 0.5, 0.15)),
)
LOOPS = ("reel_spin",)


def main(names):
    for name, (loudness, make) in CUES.items():
        if names and name not in names:
            continue
        cues.RNG = np.random.default_rng(5)  # a sound does not depend on those before it
        sound = make()
        if name not in LOOPS:
            sound = shape(sound, lambda f: low_cut(f, 45) * high_cut(f, 13000))
            sound = sound[:, attack(sound, 0.01, 0.03) :]  # starts at once
            sound = trim(sound, 0.003, np.linspace(1, 0, 960) ** 2)
        sound *= to_factor(loudness - levels.loudest(sound, k_weighting))
        if np.abs(sound).max() > 0.85:
            sound = limit(sound, 0.85)
        path = os.path.join(OUT, name)
        if sound.shape[1] > 1.1 * SR and name not in LOOPS:
            # The codec smears something before an attack, which needs 2 ms.
            write_ogg(path + ".ogg", np.pad(sound, ((0, 0), (96, 0))), 4)
        else:
            write_flac(path, sound)
        seconds, peak, loud, small, rise, *_ = levels.measure(sound)
        print(
            f"{name:16} {seconds:5.2f} s  peak {peak:5.1f}  loud {loud:5.1f}  small {small:5.1f}  rises after {rise:5.1f} ms",
            flush=True,
        )


if __name__ == "__main__":
    main(sys.argv[1:])
