#!/usr/bin/python3
"""events.py [NAME...]: makes the sounds of the events in content/sounds/events, from the means of cues.py (needs flac and oggenc).

A sound has a loudness instead of a peak: that of its loudest tenth of a second, as levels.py measures it. Those below -17 dB are
taps and cards, around -13 dB what answers a player, around -9 dB what celebrates. Keys: the slot machine's are in A, those of
roulettes in E, those of rooms in C, all others in G, so that they fit the music that plays below them. What sounds over a song of
any key, as in the rave's votes, cut-ins and DJ sets, has no pitch, or a gliding one.
"""
import functools, os, subprocess, sys
import numpy as np
import band, cues, levels
from band import SR, attack, noise_sweep, put, shape, write_wav
from cues import T, mix, room, sine, swish, tune, unit

OUT = os.environ.get("OUT") or os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "sounds", "events")
MARIMBA, VIBES, BELLS, CELESTA, HARP, PIZZ, STRINGS, BRASS, TRUMPET, TROMBONE, KALIMBA, BASS = 12, 11, 9, 8, 46, 45, 48, 61, 56, 57, 108, 33


@functools.lru_cache(None)
class Player(band.Fluid):
    """one for each instrument; a note begins when the one before has faded"""
    def note(self, *a):
        x = super().note(*a)
        self.run(2 * SR)
        return x


cues.Fluid = Player


def noise(s, decay, lo, hi):
    """a knock comes from the middle: chance would push so short a noise to one side"""
    x = cues.noise(s, decay, lo, hi)
    return x if s > .12 else np.stack([x[0], x[0]])


def play(program, text, bpm=120, vel=100, tail=.5):
    x = tune(program, text, bpm, vel, tail)
    return unit(x / np.sqrt((x ** 2).sum(1, keepdims=True)))              # some instruments lean to one side


def drums(text, bpm=120, vel=100, tail=.8):
    return unit(tune("kit", text, bpm, vel, tail))


def thump(f=170, low=62, decay=.07):
    """a soft body with a knock that small speakers play, too"""
    return mix((.62, sine(f, decay * 6, decay, low), 0), (1.1, noise(.07, .013, 550, 2900), 0), (.55, sine(f * 5, .16, .035, f * 3.4), 0))


def coin(f=2349, length=.05):
    return mix(*((a, sine(f * r, .3, length * d), 0) for r, a, d in ((1, 1, 1.4), (1.61, .55, 1), (2.52, .25, .6))))


def coins(n, start, s, seed=1):
    """a handful that falls, thinning out"""
    r = np.random.default_rng(seed)
    notes = (1976, 2349, 2637, 3136)
    return mix(*((r.uniform(.3, 1), coin(notes[r.integers(4)] * r.choice((1, 1, .5)), r.uniform(.03, .06)) * [[a], [1.2 - a]], start + s * u)
                 for a, u in zip(r.uniform(.3, .9, n), np.sort(r.random(n)) ** 1.3)))


def ticks(n, s, f=1300, speed=1.0, gain=None):
    """n knocks in s seconds; they gain pace with a speed above 1 and lose it below"""
    u = 1 - (1 - np.arange(n) / n) ** speed if speed < 1 else (np.arange(n) / n) ** (1 / speed)
    return mix(*((gain(k / n) if gain else 1, mix((.7, sine(f, .05, .008, f * .8), 0), (.5, noise(.02, .003, 900, 5500), 0)), s * x) for k, x in enumerate(u)))


def people(s, f, bend, count=60, seed=2, vowel=(760, 1250), claps=0):
    """a short choir of a crowd: the voices begin together and bend"""
    r, n = np.random.default_rng(seed), int(s * SR)
    out = np.zeros((2, n))
    for _ in range(count):
        d = r.uniform(.65, .95) * s
        u = T(d)
        hz = r.choice((.5, 1, 1)) * f * r.uniform(.8, 1.25) * 2 ** (bend * (u / d) ** .8 / 12) * (1 + .015 * np.sin(2 * np.pi * r.uniform(4, 7) * u + r.uniform(0, 6)))
        saw = (np.cumsum(hz) / SR + r.random()) % 1 * 2 - 1 + .2 * r.standard_normal(len(u))
        a, b = vowel[0] * r.uniform(.88, 1.12), vowel[1] * r.uniform(.88, 1.12)
        v = shape(np.stack([saw, saw]), lambda w: np.exp(-((w - a) / 170) ** 2) + .6 * np.exp(-((w - b) / 240) ** 2) + .2 * np.exp(-((w - 2800) / 500) ** 2) + .004)
        g = r.random()
        put(out, v * np.minimum(1, u / .07) * np.clip((d - u) / (d * .6), 0, 1) ** 1.3 * [[1 - g], [g]] * r.uniform(.4, 1), int(r.uniform(0, .09) * SR))
    for _ in range(claps):
        g = r.random()
        put(out, noise(.05, .009, 800, 5000) * [[1 - g], [g]] * r.uniform(.8, 2.2), int(r.uniform(.08, .7) * s * SR))
    return unit(room(out, .6, .2))


def turned(program, text, speed, s, bpm=120):
    """an instrument on a record whose speed follows a function of 0 to 1"""
    x = play(program, text, bpm, tail=1)
    u = np.linspace(0, 1, int(s * SR), endpoint=False)
    pos = np.cumsum(np.vectorize(speed)(u))
    return np.stack([np.interp(pos, np.arange(x.shape[1]), c, right=0) for c in x])


def engine(s, hz, rough=.5):
    """the putter of an old bus, far enough away to be friendly"""
    t = T(s)
    f = np.interp(t / s, np.linspace(0, 1, len(hz)), hz)
    phase = np.cumsum(f) / SR
    beat = np.exp(-(phase % 1) * 5)
    x = sum(np.sin(2 * np.pi * phase * k) / k ** .5 for k in (2, 3, 4, 6, 8, 12)) * (.4 + beat)
    return unit(shape(np.stack([x, x]) + noise(s, 99, 300, 1800) * beat * rough * 3, lambda w: 1 / np.sqrt(1 + (260 / w) ** 6) / np.sqrt(1 + (w / 2400) ** 4)))


def toot(notes, s):
    """a friendly two-tone horn"""
    return unit(mix(*((1, cues_horn(f * (1 - .03 * np.exp(-T(s) / .03))), 0) for f in notes)))


def cues_horn(hz):
    phase, edge = 2 * np.pi * np.cumsum(hz) / SR, np.minimum(1, np.arange(len(hz)) / 900)
    x = sum(np.sin(k * phase) / k ** 1.2 for k in range(1, 8)) * edge * edge[::-1]
    return np.stack([x, x])


def pan(x, where):
    """-1 left, 1 right"""
    return x * np.array([[np.sqrt((1 - where) / 2 + .15)], [np.sqrt((1 + where) / 2 + .15)]])


def reel(note):
    """a drum of pictures that falls into place"""
    return room(mix((.9, thump(190, 68, .05), 0), (.5, noise(.04, .007, 700, 4200), .012), (.62, play(MARIMBA, note + "/2", 150, 112, .25), .004), (.3, play(VIBES, note + "/2", 150, 100, .2), .004)), .25, .1)


def spin():
    """one second of turning reels; ends where it begins"""
    x, r = np.zeros((2, SR)), np.random.default_rng(4)
    for k in range(18):
        t = mix((.5, sine(880 + 110 * (k % 3), .05, .008, 700), 0), (.6, noise(.03, .005, 700, 4000), 0)) * r.uniform(.6, 1)
        i = np.arange(t.shape[1]) + k * SR // 18
        np.add.at(x, (slice(None), i % SR), pan(t, (k % 3 - 1) * .5))
    return x + cues.circular_noise(1, lambda f: np.exp(-(np.log(f / 1100) / .6) ** 2)) * .05


def up(k, tops=("B5/1 D6/3", "B5/1 D6/1 G6/3", "B5/1 D6/1 E6/1 G6/1 B6/4")):
    """what a member gains: small, middle, big"""
    runs = ("G5/1 A5/1 " + tops[0], "D5/1 G5/1 A5/1 " + tops[1], "G4/1 B4/1 D5/1 G5/1 A5/1 " + tops[2])
    parts = [(.7, play(KALIMBA, runs[k], 190, 104), 0), (.4, play(VIBES, runs[k], 190, 90), 0), (.16, swish((.35, .5, .8)[k], 600, 6000), 0)]
    if k > 0:
        parts += [(.4, play(HARP, "-/%d G4+D5/1 B5/1 D6/4" % (3 + 2 * (k - 1)), 190), 0)]
    if k > 1:
        parts += [(.75, play(BRASS, "-/5 G4+B4+D5/1 -/1 G4+B4+D5+G5/7", 190, 108), 0), (.45, drums("-/5 38/1 38/1 49+36/6", 190, tail=1.1), 0), (.3, play(BELLS, "-/7 B6/1 D7/1 G7/4", 190), 0)]
    return room(mix(*parts), (.5, .7, .9)[k], .2)


SIXTY = lambda text, **k: play(BRASS, text, 132, 112, **k)

CUES = dict(
    # name: (loudness, function)
    # Bingo
    bingo_ball=(-12.5, lambda: room(mix((.6, sine(330, .16, .035, 940), 0), (.4, noise(.03, .004, 900, 5000), 0), (.55, play(MARIMBA, "G5/1 D6/2", 260, 100, .25), .01),
                                        (.3, sine(420, .12, .028, 1180), .085), (.2, sine(470, .12, .025, 1320), .15)), .3, .12)),
    bingo_line=(-8.5, lambda: room(mix((.55, play(MARIMBA, "G5/1 A5/1 B5/1 D6/1 G6/4", 176), 0), (.8, SIXTY("-/3 G4+B4+D5/2 A4+C5+E5/1 B4+D5+G5/8"), 0), (.35, play(BELLS, "-/4 D6/1 G6/1 B6/1 D7/5", 132), 0),
                                       (.5, drums("38/1 38/1 38/1 49+36/3 36/8", 132, tail=1.2), 0), (.6, play(BASS, "-/3 G2/3 G2/8", 132), 0)), .9, .2)),
    bingo_reach=(-12, lambda: room(mix((.6, play(CELESTA, "B5/1 D6/1 B5/1 D6/1 B5/1 E6/1 D6/4", 170, 96), 0), (.4, play(VIBES, "G4+D5/10", 170, 80), 0), (.14, swish(.8, 700, 5000), 0)), .8, .22)),
    bingo_last=(-9.5, lambda: room(mix((.6, play(PIZZ, "D5/1 -/1 E5/1 -/1 G5/1 -/1 A5/1 B5/1 D6/4", 150, 108), 0), (.5, play(STRINGS, "-/2 D4+A4/6 D4+G4+C5/7", 150, 96, .5), 0), (.4, drums("41/2 41/2 41/2 41/1 41/1 49/5", 150, 84), 0),
                                       (.35, play(BELLS, "-/8 D6/1 G6/1 D7/4", 150), 0)), .8, .2)),
    bingo_full=(-8, lambda: room(mix((.8, SIXTY("G4+B4+D5/2 G4+B4+D5/1 G4+B4+D5/1 C5+E5+G5/3 D5+F#5+A5/1 D5+G5+B5/11"), 0), (.5, play(TRUMPET, "D5/2 D5/1 D5/1 G5/3 A5/1 B5/4 A5/1 B5/1 D6/5", 132), 0),
                                     (.4, play(BELLS, "-/8 G6/1 B6/1 D7/1 B6/1 G6/1 B6/1 D7/1 G7/4", 132), 0), (.6, drums("49+36/2 38/1 38/1 36/2 38/1 38/1 49+36+38/4 38/1 38/1 49+36/6", 132, tail=1.4), 0),
                                     (.6, play(BASS, "G2/4 C3/3 D3/1 G2/11", 132), 0), (.3, people(2.2, 330, 3, 50, 3, claps=60), 1.0)), 1, .2)),
    # Cards
    card_turn=(-19, lambda: mix((.45, swish(.08, 1000, 4600), 0), (.8, noise(.04, .007, 700, 5200), .07), (.45, sine(620, .07, .014, 520), .07))),
    card_deal=(-20.5, lambda: mix((.7, swish(.11, 3800, 900), 0), (.6, noise(.05, .009, 400, 2800), .09), (.4, sine(390, .07, .014, 300), .09))),
    card_pick=(-16.5, lambda: mix((.35, swish(.12, 900, 4200), 0), (.55, play(MARIMBA, "D6/1", 200, 84, .12), .035))),
    card_play=(-12.5, lambda: room(mix((.55, thump(210, 90, .035), 0), (.4, noise(.04, .007, 700, 4500), 0), (.7, play(MARIMBA, "G5/1 B5/2", 210, 104, .25), .01)), .25, .1)),
    cards_swap=(-14.5, lambda: mix((.6, ticks(15, .42, 900, 1.35, lambda u: .5 + .5 * u), 0), (.3, swish(.45, 700, 3800), 0), (.8, noise(.05, .009, 500, 4200), .45), (.6, play(MARIMBA, "D5/1 G5/2", 210, 90, .2), .45))),
    coins_drop=(-10, lambda: room(mix((.5, coins(34, 0, .75), 0), (.55, play(HARP, "G5/1 A5/1 B5/1 D6/1 E6/1 G6/3", 144, 96), .62), (.5, play(VIBES, "G5+B5+D6/4", 150, 92), 1.14), (.3, coins(7, 1.12, .3, 3), 0)), .6, .16)),
    hand_1=(-12.5, lambda: room(mix((.7, play(VIBES, "D5/1 G5/3", 170), 0), (.4, play(MARIMBA, "D5/1 G5/3", 170), 0), (.3, noise(.04, .007, 600, 4000), 0)), .5, .18)),
    hand_2=(-11.5, lambda: room(mix((.7, play(VIBES, "D5/1 G5/1 B5/3", 170), 0), (.45, play(MARIMBA, "D5/1 G5/1 B5/3", 170), 0), (.35, play(HARP, "-/2 G4+B4+D5/4", 170), 0)), .6, .18)),
    hand_3=(-10.5, lambda: room(mix((.6, play(VIBES, "D5/1 G5/1 B5/1 D6/4", 170), 0), (.6, play(BRASS, "-/3 G4+B4+D5/4", 170, 104), 0), (.3, play(BELLS, "-/3 D6/1 G6/3", 170), 0), (.3, drums("-/3 36+38/4", 170, tail=.4), 0)), .7, .18)),
    hand_4=(-8.5, lambda: room(mix((.5, play(VIBES, "D5/1 G5/1 B5/1 D6/1 G6/4", 160), 0), (.8, play(BRASS, "-/2 G4+B4+D5/1 G4+B4+D5/1 C5+E5+G5/2 D5+G5+B5/7", 160, 112), 0), (.4, play(BELLS, "-/6 G6/1 B6/1 D7/1 G7/4", 160), 0),
                                   (.5, drums("-/2 38/1 38/1 36+38/2 49+36/6", 160, tail=1.2), 0), (.2, coins(12, .9, .6, 5), 0)), .9, .2)),
    # Raid
    boss_in=(-8.5, lambda: room(mix((.8, thump(150, 46, .16), 0), (.7, play(TROMBONE, "E3+B3/3 G3+D4/3 A3+E4/2 B3+E4+G4/7", 150, 114), .02), (.55, play(BRASS, "-/8 E4+G4+B4/7", 150, 108), .02), (.5, drums("41+36/3 43+36/3 45/1 45/1 49+36/6", 150, tail=1.1), 0), (.3, swish(.8, 300, 5000), .05)), .9, .2)),
    boss_down=(-8.5, lambda: room(mix((.8, SIXTY("E4+G4+B4/2 D4+G4+B4/1 E4+A4+C5/1 F#4+A4+D5/4 G4+B4+D5+G5/9"), 0), (.4, play(TRUMPET, "B4/2 B4/1 C5/1 D5/3 F#5/1 G5/9", 132), 0), (.6, drums("36+38/2 38/1 38/1 36+38/2 38/1 38/1 49+36/8", 132, tail=1.2), 0),
                                      (.55, play(BASS, "E2/2 G2/1 A2/1 D2/4 G2/8", 132), 0), (.3, play(BELLS, "-/8 G6/1 B6/1 D7/5", 132), 0)), .9, .2)),
    boss_points=(-13.5, lambda: room(mix((.7, thump(230, 95, .045), 0), (.6, play(VIBES, "E5+B5/2", 160, 104, .3), 0), (.3, sine(988, .2, .05), 0)), .3, .12)),
    boss_hit=(-9.5, lambda: room(mix((1, thump(260, 55, .09), 0), (.8, noise(.16, .03, 350, 3800), 0), (.5, play(BRASS, "E4+B4/1", 150, 118, .15), 0), (.35, drums("38+36/2", 150, tail=.3), 0)), .5, .16)),
    # Goals of tours, towers and battles
    goal_reached=(-8.5, lambda: room(mix((.8, SIXTY("D4+G4+B4/2 E4+A4+C5/1 F#4+A4+D5/1 G4+B4+D5+G5/8"), 0), (.45, play(VIBES, "D5/1 G5/1 A5/1 B5/1 D6/5", 132), 0), (.5, drums("36+38/2 38/1 38/1 49+36/7", 132, tail=1.1), 0), (.3, play(BELLS, "-/4 G6/1 B6/1 D7/4", 132), 0)), .8, .2)),
    goal_missed=(-11.5, lambda: room(mix((.8, play(VIBES, "B4/2 A4/2 G4/1 E4/5", 130, 92), 0), (.55, play(MARIMBA, "B5/2 A5/2 G5/1 E5/5", 130, 92), 0), (.4, play(PIZZ, "E4+B4/2 D4+A4/2 -/1 E3+B3/5", 130, 96), 0), (.4, thump(140, 60, .08), .58), (.35, play(TROMBONE, "-/4 -/1 E3+G3+B3/5", 130, 74), 0)), .8, .2)),
    # Slot machine
    slot_lever=(-13, lambda: room(mix((.7, ticks(5, .2, 1000, .8), 0), (1, thump(180, 70, .06), .23), (.5, noise(.04, .007, 600, 4200), .23), (.35, sine(520, .25, .06, 700), .25), (.25, swish(.3, 500, 3500), .26)), .25, .1)),
    reel_spin=(-25, spin),
    reel_stop=(-12, lambda: reel("A5")),
    slot_jackpot=(-8, lambda: room(mix((.85, SIXTY("A4+C#5+E5/2 A4+C#5+E5/1 A4+C#5+E5/1 B4+E5+G#5/2 C#5+E5+A5/2 B4+E5+G#5/1 C#5+E5+A5/1 E5+A5+C#6/10"), 0), (.45, play(TRUMPET, "E5/2 E5/1 E5/1 G#5/2 A5/2 B5/2 C#6/4 B5/1 C#6/1 E6/4", 132), 0),
                                       (.6, drums("49+36/2 38/1 38/1 36/2 38/2 38/1 38/1 49+36/4 38/1 38/1 49+36/6", 132, tail=1.4), 0), (.6, play(BASS, "A2/4 E3/2 F#2/2 E2/2 A2/10", 132), 0),
                                       (.35, play(BELLS, "-/10 A6/1 C#7/1 E7/1 C#7/1 A6/1 C#7/1 E7/4", 132), 0), (.35, coins(55, 1.1, 1.9, 7), 0)), 1, .2)),
    slot_win=(-9.5, lambda: room(mix((.6, play(MARIMBA, "A5/1 C#6/1 E6/1 A6/4", 170), 0), (.6, play(BRASS, "-/3 A4+C#5+E5/1 -/1 A4+C#5+E5/5", 170, 104), 0), (.35, play(BELLS, "-/5 E6/1 A6/4", 170), 0), (.35, drums("-/3 38/1 38/1 36+38/4", 170, tail=.4), 0), (.3, coins(14, .45, .6, 9), 0)), .7, .18)),
    slot_lose=(-14.5, lambda: room(mix((.7, play(MARIMBA, "E5/1 C#5/1 B4/1 A4/3", 165, 88, .3), 0), (.4, play(PIZZ, "-/3 A3+E4/3", 165, 84, .3), 0), (.3, thump(150, 70, .05), .27)), .4, .14)),
    slot_reach=(-10.5, lambda: room(mix((.55, play(PIZZ, "E5/2 E5/2 F#5/1 F#5/1 A5/1 A5/1 B5/1 B5/1 C#6/4", 165, 106), 0), (.45, drums("41/2 41/2 41/1 41/1 41/1 41/1 41/1 41/1 49/4", 165, 86), 0), (.22, swish(1.15, 300, 6000), 0), (.4, play(STRINGS, "E4+B4/12", 165, 92), 0)), .7, .18)),
    slot_stamp=(-11.5, lambda: room(mix((1, thump(240, 80, .05), 0), (.7, noise(.09, .015, 400, 3400), 0), (.5, play(VIBES, "E5+A5/1 C#6/3", 200, 100), .05), (.25, play(BELLS, "-/1 E6/1 A6/3", 200), .05)), .5, .16)),
    slot_shutdown=(-9.5, lambda: room(mix((.8, turned(BRASS, "A4+C#5+E5/12", lambda u: max(0, 1 - u) ** 1.1 + .02, .85) * np.linspace(1, .2, int(.85 * SR)), 0), (.5, noise(.08, .014, 500, 5500), 0), (.9, thump(150, 48, .11), .84), (.4, noise(.1, .02, 400, 2600), .84)), .7, .18)),
    chance_full=(-10, lambda: room(mix((.6, play(HARP, "A4/1 B4/1 C#5/1 E5/1 F#5/1 A5/1 B5/1 C#6/1 E6/1 A6/5", 250, 104), 0), (.25, swish(.55, 400, 6500), 0), (.6, play(BRASS, "-/9 A4+C#5+E5/6", 250, 106), 0), (.6, thump(190, 65, .08), .54), (.35, play(BELLS, "-/9 E6/1 A6/5", 250), 0)), .7, .18)),
    chance_start=(-8.5, lambda: room(mix((.3, swish(.75, 300, 7000), 0), (.4, drums("38/1 38/1 38/1 38/1 38/1 38/1 38/1 49+36/3 38/1 49+36/8", 150, tail=1.3), 0), (.8, play(BRASS, "-/7 A4+C#5+E5/3 B4+E5+F#5/1 C#5+E5+A5/9", 150, 114), 0),
                                         (.45, play(81, "A4/1 E5/1 A5/1 C#6/1 E6/1 C#6/1 E6/1 A5/3 B5/1 C#6/8", 150, 84, .3), 0), (.35, play(BELLS, "-/11 E6/1 A6/1 C#7/1 E7/4", 150), 0), (.6, play(BASS, "-/7 A2/3 B2/1 A2/8", 150), 0)), .9, .2)),
    chance_end=(-11, lambda: room(mix((.65, play(VIBES, "E6/1 C#6/1 B5/1 A5/2 E5/1 A5/4", 140, 92), 0), (.45, play(HARP, "-/5 A3+E4/1 C#5/1 E5/4", 140, 92), 0), (.35, play(STRINGS, "-/3 E4+B4/3 E4+A4+C#5/5", 140, 78, .4), 0)), .8, .2)),
    medal=(-13, lambda: room(mix((.7, coin(1760, .11), 0), (.35, coin(2637, .08), .07), (.5, play(VIBES, "A5/3", 150, 90), 0)), .4, .14)),
    # Roulettes
    roulette_start=(-12, lambda: room(mix((.7, thump(200, 80, .04), 0), (.45, ticks(16, .62, 1150, .72, lambda u: 1 - .5 * u), .04), (.35, swish(.65, 600, 4500), .02)), .3, .1)),
    roulette_big=(-8.5, lambda: room(mix((.8, play(BRASS, "E4+G#4+B4/1 -/1 E4+G#4+B4/1 -/1 E4+G#4+B4+E5/8", 170, 112), 0), (.4, play(BELLS, "-/4 E6/1 G#6/1 B6/1 E7/4", 170), 0), (.45, drums("38/2 38/2 49+36/7", 170, tail=1.1), 0), (.4, play(HARP, "E4/1 B4/1 E5/1 G#5/1 B5+E6/6", 170), 0)), .8, .2)),
    roulette_small=(-10.5, lambda: room(mix((.7, play(VIBES, "B4/1 E5/1 G#5/1 B5/4", 170), 0), (.5, play(HARP, "-/3 E4+B4/1 G#5/4", 170), 0), (.4, thump(190, 80, .05), .26)), .7, .18)),
    roulette_boost=(-10.5, lambda: room(mix((.6, play(HARP, "E5/1 F#5/1 B5/1 E6/4", 220, 100), 0), (.5, play(BRASS, "-/3 E4+B4/5", 220, 100), 0), (.22, swish(.4, 500, 6000), 0), (.3, play(BELLS, "-/3 B6/1 E7/4", 220), 0)), .7, .18)),
    roulette_gift=(-10.5, lambda: room(mix((.65, play(CELESTA, "G#5/1 B5/1 E6/1 -/1 B5/1 E6/5", 190), 0), (.45, play(HARP, "E4/2 B4/2 E5+G#5/6", 190), 0), (.35, play(VIBES, "-/4 E5+B5/5", 190, 84), 0)), .7, .18)),
    # Rooms
    matched=(-9.5, lambda: room(mix((.6, play(MARIMBA, "G5/1 C6/1 -/1 G5/1 C6/1 E6/4", 170), 0), (.55, play(BRASS, "-/3 C4+E4+G4/1 -/1 C4+E4+G4+C5/5", 170, 106), 0), (.4, drums("37/1 37/1 -/1 38/1 38/1 36+38/4", 170, tail=.4), 0), (.3, play(BELLS, "-/5 G6/1 C7/4", 170), 0)), .7, .18)),
    player_in=(-14, lambda: room(mix((.7, play(VIBES, "E5/2 G5/4", 190, 92), 0), (.4, play(MARIMBA, "E5/2 G5/4", 190, 92), 0)), .5, .18)),
    song_chosen=(-10.5, lambda: room(mix((.6, play(MARIMBA, "C5/1 E5/1 G5/1 C6/3", 200), 0), (.55, play(HARP, "-/3 C4+G4/1 E5+C6/5", 200), 0), (.6, thump(190, 78, .05), .23), (.25, play(BELLS, "-/3 G6/4", 200), 0)), .6, .18)),
    # Growth map and board
    training_up=(-12, lambda: room(mix((.7, play(KALIMBA, "G5/1 B5/1 D6/1 G6/3", 230, 104), 0), (.45, play(VIBES, "G5/1 B5/1 D6/1 G6/3", 230, 88), 0), (.14, swish(.3, 700, 6000), 0)), .5, .18)),
    training_down=(-14, lambda: room(mix((.7, play(KALIMBA, "E5/1 D5/1 B4/1 G4/3", 200, 96), 0), (.45, play(VIBES, "E5/1 D5/1 B4/1 G4/3", 200, 78), 0), (.2, swish(.3, 3000, 500), 0)), .5, .16)),
    field_effect=(-13, lambda: room(mix((.6, play(CELESTA, "B5/1 E6/1 G6/3", 240, 92), 0), (.22, swish(.4, 500, 4500), 0), (.35, play(VIBES, "E5+B5/4", 150, 80), 0)), .6, .2)),
    growth_cutin=(-8.5, lambda: room(mix((.3, swish(.4, 400, 6000), 0), (.8, play(BRASS, "-/2 E4+G4+B4/2 D4+G4+B4/1 E4+A4+C5/1 E4+B4+D5/2 E4+B4+E5/8", 140, 114), 0), (.55, drums("-/2 36+38/2 38/1 38/1 36+38/2 49+36/7", 140, tail=1.2), 0),
                                         (.6, play(BASS, "-/2 E2/2 G2/1 A2/1 B2/2 E2/8", 140), 0), (.3, play(81, "-/8 E5+B5/2 -/1 E5+B5/4", 140, 80, .2), 0)), .8, .2)),
    block_change=(-14, lambda: room(mix((.6, thump(260, 130, .03), 0), (.7, play(MARIMBA, "D5/1 A5/2", 240, 98, .2), .03), (.25, swish(.18, 700, 4000), 0)), .3, .12)),
    growth_step=(-14.5, lambda: mix((.5, thump(230, 120, .025), 0), (.8, play(MARIMBA, "G5/1", 240, 96, .14), 0))),
    board_step=(-14.5, lambda: mix((.4, sine(300, .1, .022, 620), 0), (.5, noise(.025, .004, 700, 4000), 0), (.8, play(KALIMBA, "D6/1", 240, 100, .14), 0), (.35, play(MARIMBA, "D5/1", 240, 96, .14), 0))),
    growth_1=(-12, lambda: up(0)),
    growth_2=(-10.5, lambda: up(1)),
    growth_3=(-9, lambda: up(2)),
    smoke=(-12.5, lambda: room(mix((.9, noise(.55, .09, 250, 2600) * np.minimum(1, T(.55) / .012), 0), (.6, sine(240, .25, .05, 110), 0), (.35, noise(.5, .12, 1200, 4500) * np.minimum(1, T(.5) / .05), .03),
                                   (.6, play(CELESTA, "E6/1 B5/1 G6/3", 230, 92), .24)), .5, .16)),
    chest=(-11, lambda: room(mix((.5, noise(.03, .005, 900, 5000), 0), (.55, thump(230, 110, .03), .07), (.25, swish(.4, 500, 3000), .12), (.7, play(CELESTA, "G5/1 B5/1 D6/1 G6/4", 190, 100), .3), (.4, play(HARP, "G4/1 D5/1 B5/5", 190), .3)), .7, .18)),
    chest_rare=(-9, lambda: room(mix((.5, noise(.03, .005, 900, 5000), 0), (.55, thump(230, 110, .03), .07), (.3, swish(.6, 400, 6000), .1), (.6, play(HARP, "G4/1 B4/1 D5/1 G5/1 A5/1 B5/1 D6/1 G6/6", 210, 104), .28), (.6, play(BRASS, "-/7 G4+B4+D5/7", 210, 104), .28),
                                     (.4, play(BELLS, "-/7 D6/1 G6/1 B6/1 D7/5", 210), .28), (.3, drums("49+36/6", 210, 84, 1.1), .78)), .8, .2)),
    bus=(-10.5, lambda: room(mix((.42, toot((392, 494), .16), .1), (.42, toot((392, 494), .3), .34), (.5, engine(5.5, (9, 9, 11, 17, 22, 25, 26, 26, 25, 22, 17, 12, 9)) * np.interp(T(5.5), (0, .35, 1, 4.6, 5.5), (0, .8, 1, .85, 0)), .35),
                                 (.75, play(KALIMBA, "G5/2 D5/2 B4/2 D5/2 G5/2 D5/2 B5/2 D5/2 C5/2 E5/2 G5/2 E5/2 A5/2 E5/2 G5/2 E5/2 A4/2 D5/2 F#5/2 D5/2 A5/2 D5/2 F#5/2 A5/2 G5/5", 176, 100), 1),
                                 (.5, play(PIZZ, "G3/4 D4/4 G3/4 D4/4 C4/4 G3/4 C4/4 G3/4 D4/4 A3/4 D4/4 F#3/4 G3+D4/5", 176, 96), 1), (.3, noise(.4, .12, 900, 4500), 5.5), (.42, toot((392, 494), .2), 5.95)), .4, .1)),
    battle_won=(-9, lambda: room(mix((.75, SIXTY("G4+B4+D5/2 A4+C5+E5/2 B4+D5+G5/7"), 0), (.45, play(VIBES, "G5/1 A5/1 B5/1 D6/1 G6/5", 132), 0), (.5, drums("36+38/2 38/1 38/1 49+36/6", 132, tail=1), 0), (.3, play(BELLS, "-/4 B6/1 D7/4", 132), 0), (.5, play(BASS, "G2/2 A2/2 G2/6", 132), 0)), .8, .18)),
    battle_lost=(-12, lambda: room(mix((.7, play(VIBES, "D5/2 B4/2 A4/2 G4/5", 140, 88), 0), (.55, play(PIZZ, "G3+D4/2 -/2 E3+B3/2 G3+B3/5", 140, 92), 0), (.3, play(TROMBONE, "-/6 G3+B3+E4/5", 140, 70), 0)), .8, .2)),
    rival_won=(-8.5, lambda: room(mix((.8, SIXTY("E4+G4+B4/1 E4+G4+B4/1 -/1 F#4+A4+D5/1 -/1 G4+C5+E5/1 A4+D5+F#5/2 B4+D5+G5/10"), 0), (.45, play(TRUMPET, "B4/1 B4/1 -/1 D5/1 -/1 E5/1 F#5/2 G5/2 A5/2 B5/6", 132), 0), (.6, drums("36+38/1 38/1 -/1 36+38/1 -/1 38/1 38/1 38/1 49+36/4 49+36/6", 132, tail=1.3), 0),
                                      (.35, play(BELLS, "-/10 D6/1 G6/1 B6/1 D7/5", 132), 0), (.55, play(BASS, "E2/3 D2/2 C2/1 D2/2 G2/10", 132), 0), (.2, people(1.8, 320, 3, 40, 8, claps=50), 1)), .9, .2)),
    rival_lost=(-11.5, lambda: room(mix((.6, play(BRASS, "E4+G4+B4/2 D4+G4+A4/2 C4+E4+G4/2 B3+D4+E4/7", 130, 82), 0), (.5, play(VIBES, "B4/2 A4/2 G4/2 E4/6", 130, 88), 0), (.4, drums("41/2 41/2 41/2 36+41/6", 130, 78, .6), 0)), .9, .2)),
    strong_won=(-8.5, lambda: room(mix((.8, SIXTY("G4+B4+D5/3 G4+B4+D5/1 A4+C5+E5/2 A4+D5+F#5/2 B4+D5+G5/4 C5+E5+A5/2 D5+G5+B5/9"), 0), (.4, play(TRUMPET, "D5/3 D5/1 E5/2 F#5/2 G5/4 A5/2 B5/8", 132), 0), (.6, drums("49+36/3 38/1 36+38/2 38/1 38/1 49+36/4 38/1 38/1 49+36/7", 132, tail=1.4), 0),
                                       (.6, play(BASS, "G2/4 C2/2 D2/2 E2/4 C2/2 G2/9", 132), 0), (.35, play(BELLS, "-/14 G6/1 B6/1 D7/1 G7/5", 132), 0)), .9, .2)),
    board_goal=(-8.5, lambda: room(mix((.7, play(21, "G4/1 B4/1 D5/1 G5/1 -/1 E5/1 F#5/1 G5/1 A5/2 B5/1 A5/1 G5+B5+D6/8", 140, 100), 0), (.7, play(BRASS, "-/4 G4+B4+D5/2 -/2 C5+E5/2 A4+D5+F#5/2 B4+D5+G5/8", 140, 110), 0), (.55, drums("38/1 38/1 38/1 49+36/3 38/2 36/2 38/1 38/1 49+36/7", 140, tail=1.3), 0),
                                       (.35, play(BELLS, "-/12 D6/1 G6/1 B6/1 D7/5", 140), 0), (.55, play(BASS, "-/4 G2/4 C2/2 D2/2 G2/8", 140), 0), (.22, people(2, 320, 3, 50, 11, claps=70), 1.2)), .9, .2)),
    # Rave
    rave_flyers=(-9, lambda: room(mix((.4, pan(swish(.25, 700, 5000), -.8), 0), (1, pan(thump(210, 70, .07), -.6), .22), (.6, pan(noise(.07, .012, 500, 4800), -.6), .22), (.4, pan(swish(.25, 700, 5000), .8), .4), (1, pan(thump(190, 62, .07), .6), .62),
                                      (.6, pan(noise(.07, .012, 500, 4800), .6), .62), (.5, drums("36/2 38/1 36/1 36/1 38/1 38/1 49+36/6", 128, tail=1), .95), (.5, play(81, "-/4 D4+A4/1 -/1 D4+A4/1 D4+A4+D5/4", 128, 88, .3), .95)), .7, .18)),
    rave_go=(-12, lambda: room(mix((.6, swish(.5, 4500, 500), 0), (.5, turned(81, "D4+A4+D5/8", lambda u: .3 + 1.7 * u, .4) * np.linspace(.3, 1, int(.4 * SR)), 0), (.8, thump(200, 60, .08), .4)), .5, .15)),
    rave_dancer=(-14, lambda: room(mix((.6, swish(.3, 500, 5200), 0), (.7, thump(220, 90, .04), .22), (.35, noise(.05, .009, 700, 4500), .22)), .35, .12)),
    rave_vote=(-11.5, lambda: mix((.7, unit(cues.scratch()), 0), (.6, unit(cues.scratch())[:, ::-1], .155), (1, ticks(22, .66, 1150, 1.5, lambda u: .35 + .65 * u), .34), (.22, swish(.7, 500, 5500), .32))),
    rave_crowd=(-13, lambda: people(1.7, 330, 4, 70, 5, claps=60)),
    vote_won=(-9.5, lambda: room(mix((.9, thump(210, 60, .09), 0), (.6, drums("36+39/2 39/1 39/3", 128, tail=.4), 0), (.75, people(1.3, 350, 4, 60, 6, claps=45), .02)), .4, .12)),
    vote_lost=(-13, lambda: room(mix((.7, thump(150, 62, .08), 0), (.9, people(1.15, 300, -6, 45, 7, (620, 980)), .03), (.3, drums("41/2 43/4", 128, 84, .4), 0)), .4, .12)),
    trend_open=(-13.5, lambda: room(mix((.45, turned(MARIMBA, "D5/1 G5/1 A5/1 D6/3", lambda u: 1, .6, 240), 0), (.35, swish(.22, 500, 5000), 0), (.3, cues.scratch(), 0)), .3, .12)),
    trend_close=(-16.5, lambda: room(mix((.45, play(MARIMBA, "D6/1 A5/1 D5/3", 250, 84, .2), 0), (.4, swish(.2, 4500, 500), 0)), .25, .1)),
    skip=(-14, lambda: room(mix((.6, turned(MARIMBA, "G5/1 B5/1 D6/1 G5/1 B5/1 D6/1 G6/4", lambda u: 1 + 1.6 * u, .28, 300) * np.linspace(.5, 1, int(.28 * SR)), 0), (.5, swish(.28, 700, 5500), 0), (.6, thump(230, 95, .03), .27)), .25, .1)),
    # Towers, championships, stamp cards, votes for members
    start_cutin=(-8.5, lambda: room(mix((.3, swish(.5, 400, 6000), 0), (.45, play(HARP, "D4/1 G4/1 A4/1 D5/1 G5/1 A5/1 D6/1 G6/5", 250, 104), 0), (.8, play(BRASS, "-/4 D4+G4+B4/2 -/1 E4+A4+C5/1 D4+G4+B4+D5/8", 140, 112), 0), (.55, drums("-/4 36+38/2 38/1 38/1 49+36/7", 140, tail=1.1), 0)), .8, .2)),
    solo_cutin=(-13.5, lambda: room(mix((.6, swish(.24, 700, 5500), 0), (1, thump(230, 85, .05), .17), (.45, drums("39/2", 150, 96, .3), .17)), .4, .14)),
    cup=(-8.5, lambda: room(mix((.5, play(HARP, "D4/1 G4/1 B4/1 D5/1 G5/1 B5/1 D6/1 G6/6", 231, 104), 0), (.8, play(BRASS, "-/4 G4+B4+D5/3 E4+A4+C5/1 F#4+A4+D5/2 G4+B4+D5+G5/10", 132, 112), 0), (.4, play(14, "-/4 G4/6 G4/8", 132, 96, 1), 0), (.55, drums("-/4 49+36/3 38/1 38/1 38/1 49+36/8", 132, tail=1.4), 0),
                                (.35, play(BELLS, "-/10 D6/1 G6/1 B6/1 D7/5", 132), 0)), 1.1, .22)),
    stamp_card=(-11, lambda: room(mix((1, thump(240, 85, .05), 0), (.8, noise(.09, .015, 350, 3000), 0), (.6, play(VIBES, "G5/1 B5/1 D6/4", 200), .12), (.3, play(BELLS, "-/2 D6/1 G6/3", 200), .12)), .6, .18)),
    vote=(-12.5, lambda: room(mix((.5, swish(.14, 3500, 700), 0), (.7, thump(250, 110, .035), .11), (.65, play(KALIMBA, "G5/1 D6/3", 210, 104), .13), (.35, play(VIBES, "G5/1 D6/3", 210, 84), .13)), .45, .16)),
    vote_lead=(-9, lambda: room(mix((.6, play(VIBES, "D5/1 G5/1 A5/1 B5/1 D6/5", 170), 0), (.75, play(BRASS, "-/2 D4+G4+B4/1 -/1 G4+B4+D5/6", 170, 108), 0), (.3, play(BELLS, "-/4 D6/1 G6/1 B6/4", 170), 0), (.45, drums("-/2 38/1 38/1 49+36/5", 170, tail=1), 0)), .8, .2)),
    # DJ buttons
    dj_hit=(-12.5, lambda: room(mix((1, thump(240, 70, .07), 0), (.8, drums("39+38+36/2", 130, 118, .35), 0), (.5, noise(.12, .03, 600, 4200), 0)), .45, .16)),
    dj_down=(-11.5, lambda: room(mix((.8, swish(1.1, 5500, 350), 0), (.35, turned(81, "G4+D5/12", lambda u: 1.6 * (1 - u) ** 1.2 + .05, 1.0) * np.linspace(1, .3, SR), 0)), .5, .15)),
    dj_up=(-11.5, lambda: room(mix((.8, swish(1.1, 350, 5500), 0), (.35, turned(81, "G4+D5/12", lambda u: .3 + 1.4 * u ** 1.5, 1.0) * np.linspace(.2, 1, SR), 0)), .5, .15)),
    dj_laser=(-11, lambda: room(mix(*((.78 ** i, sine(2600, .16, .055, 330), .115 * i) for i in range(4))), .4, .18)),
    dj_horn=(-9.5, lambda: room(mix(*((1, toot((392, 466, 587), s), at) for at, s in ((0, .12), (.16, .12), (.32, .6)))), .5, .15)),
    dj_siren=(-11.5, lambda: room(cues_horn(660 - 190 * np.cos(2 * np.pi * 2 * T(1.5))), .5, .15)),
)
LOOPS = ("reel_spin",)

if __name__ == "__main__":
    os.makedirs(OUT, exist_ok=True)
    for name, (loud, make) in CUES.items():
        if sys.argv[1:] and name not in sys.argv:
            continue
        cues.RNG = np.random.default_rng(5)                               # a sound does not depend on those before it
        x = make()
        x = shape(x, lambda f: 1 / np.sqrt(1 + (45 / f) ** 4) / np.sqrt(1 + (f / 13000) ** 4)) if name not in LOOPS else x
        if name not in LOOPS:
            x = x[:, attack(x, .01, .03):]                                # starts at once
            last = np.nonzero(np.abs(x).max(0) > .003 * np.abs(x).max())[0][-1]
            x = x[:, :last + 480]
            x[:, -960:] *= np.linspace(1, 0, 960) ** 2
            x[:, :24] *= np.linspace(0, 1, 24)
        x *= 10 ** ((loud - levels.loudest(x, band.kweight)) / 20)
        x = band.limit(x, .85) if np.abs(x).max() > .85 else x
        path = os.path.join(OUT, name)
        if x.shape[1] > 1.1 * SR and name not in LOOPS:
            band.encode(np.pad(x, ((0, 0), (96, 0))), path + ".ogg", 4)   # the 2 ms leave room for what the codec smears before an attack
        else:
            write_wav(path + ".wav", x)
            subprocess.run(["flac", "-s", "-8", "-f", "--no-padding", "--delete-input-file", path + ".wav"], check=True)
        print("{:16} {:5.2f} s  peak {:5.1f}  loud {:5.1f}  small {:5.1f}  rises after {:5.1f} ms".format(name, *levels.measure(x)[:5]), flush=True)
