#!/usr/bin/python3
"""cues.py [NAME...]: makes the short sounds in content/sounds (needs flac and oggenc). Tunes are text: note/length in sixteenths."""
import os, subprocess, sys
import numpy as np
import band
from band import SR, Fluid, attack, noise_sweep, pc, put, shape, write_wav

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "sounds")
RNG = np.random.default_rng(5)
T = lambda s: np.arange(int(s * SR)) / SR


def sine(f, s, decay, f2=None):
    t = T(s)
    f = f if f2 is None else f2 + (f - f2) * np.exp(-t / .03)
    x = np.sin(2 * np.pi * np.cumsum(np.broadcast_to(f, t.shape)) / SR) * np.exp(-t / decay)
    return np.stack([x, x])


def noise(s, decay, lo, hi):
    x = RNG.standard_normal((2, int(s * SR))) * np.exp(-T(s) / decay)
    return shape(x, lambda f: 1 / np.sqrt(1 + (lo / f) ** 6) / np.sqrt(1 + (f / hi) ** 6))


def horn(hertz, overtones=12):
    """a bright tone that follows an array of frequencies"""
    phase, edge = 2 * np.pi * np.cumsum(hertz) / SR, np.minimum(1, np.arange(len(hertz)) / 480)
    x = sum(np.sin(k * phase) / k for k in range(1, overtones + 1)) * edge * edge[::-1]
    return np.stack([x, x])


def mix(*parts):
    """(gain, sound, start in seconds)"""
    out = np.zeros((2, max(int(p[2] * SR) + p[1].shape[1] for p in parts)))
    for g, x, at in parts:
        put(out, x * g, int(at * SR))
    return out


def tune(program, text, bpm=120, vel=100, tail=.8, pan=0.0):
    """notes joined by + sound together; drums when program is 'kit'"""
    q, pos, parts = 15 / bpm, 0.0, []
    for tok in text.split():
        body, _, n = tok.partition("/")
        d = float(n) * q
        for i, p in enumerate(body.split("+")):
            if p != "-":
                f = Fluid(0 if program == "kit" else program, 128 if program == "kit" else 0)
                k = int(p) if program == "kit" else pc(p[:-1]) + 12 * (int(p[-1]) + 1)
                x = f.note(k, vel, max(.05, d * .95), d + tail)
                x = x[:, attack(x, .06, .03):]
                x[:, -2400:] *= np.linspace(1, 0, 2400)
                parts.append((1, x, pos))
        pos += d
    x = mix(*parts)
    return x * np.array([[1 - max(0, pan)], [1 + min(0, pan)]])


def room(x, s, amount):
    x = np.pad(x, ((0, 0), (0, int(s * SR))))
    return x + band.reverb(x, s, 6000) * amount


def crowd(s):
    """many short sung vowels through formants, a bed of breath, claps and a few whistles"""
    n = int(s * SR)
    out, t = np.zeros((2, n)), T(s)
    swell = np.minimum(1, t / .18) * np.clip((s - t) / (s * .55), 0, 1) ** 1.2
    for _ in range(70):
        d = RNG.uniform(.7, 1.9)
        u = T(d)
        f0 = RNG.choice([RNG.uniform(130, 230), RNG.uniform(240, 430)])
        f = f0 * (1 + .22 * np.sin(np.pi * u / d) + .02 * np.sin(2 * np.pi * RNG.uniform(4, 7) * u + RNG.uniform(0, 6)))
        saw = (np.cumsum(f) / SR + RNG.random()) % 1 * 2 - 1 + .25 * RNG.standard_normal(len(u))
        a, b = RNG.uniform(620, 900), RNG.uniform(1050, 1700)
        v = shape(np.stack([saw, saw]), lambda w: np.exp(-((w - a) / 170) ** 2) + .6 * np.exp(-((w - b) / 230) ** 2) + .2 * np.exp(-((w - 2800) / 500) ** 2) + .004)
        g = RNG.random()
        put(out, v * np.sin(np.pi * u / d) ** .7 * [[1 - g], [g]] * RNG.uniform(.4, 1), int(RNG.uniform(0, s * .55) * SR))
    out += noise(s, 99, 700, 4500) * .22
    for _ in range(170):
        g = RNG.random()
        put(out, noise(.05, .009, 800, 5000) * [[1 - g], [g]] * RNG.uniform(.8, 2.4), int(RNG.uniform(.1, s - .2) * SR))
    for at in (.5, 1.3):
        f = 1900 + 900 * np.sin(np.pi * np.minimum(1, T(.5) / .45)) ** 2
        w = np.sin(2 * np.pi * np.cumsum(f) / SR) * np.sin(np.pi * T(.5) / .5) * .35
        put(out, np.stack([w * .4, w]), int(at * SR))
    return room(out * swell, .8, .25)


def hold_loop():
    """exactly one second, ends where it begins"""
    t = T(1)
    trem = .75 + .25 * np.sin(2 * np.pi * 8 * t)
    l = sum(a * np.sin(2 * np.pi * f * t + p) for f, a, p in ((880, .5, 0), (1320, .35, 1), (1760, .2, 2), (2640, .12, 4)))
    r = sum(a * np.sin(2 * np.pi * f * t + p) for f, a, p in ((881, .5, 0), (1321, .35, 2), (1761, .2, 1), (2641, .12, 3)))
    spec = np.fft.rfft(RNG.standard_normal((2, SR)))
    f = np.fft.rfftfreq(SR, 1 / SR)
    air = np.fft.irfft(spec * np.exp(-((f - 5200) / 1500) ** 2), SR)     # circular, so it loops
    return np.stack([l, r]) * trem + air * .5


def scratch():
    a = Fluid(54).note(64, 110, .8, .9) + .8 * Fluid(61).note(52, 100, .8, .9)
    a = a[:, attack(a, .3, .2):] / np.abs(a).max() + .12 * RNG.standard_normal((2, a.shape[1]))[:, attack(a, .3, .2):]
    u = np.linspace(0, 1, int(.15 * SR), endpoint=False)
    pos = np.cumsum(2.6 * np.sin(np.pi * u ** .5) + .05) + 900
    x = np.stack([np.interp(pos, np.arange(a.shape[1]), c) for c in a])
    return shape(x * np.minimum(1, u * 60) * np.minimum(1, (1 - u) * 8), lambda f: 1 / np.sqrt(1 + (260 / f) ** 4))


def fog_horn():
    """a low D, a quarter tone flat, with a rattle; the far shore answers"""
    t = T(2.8)
    f = 73.42 * 2 ** (-.5 / 12) * (1 - .06 * np.exp(-t / .06) - .07 * np.clip((t - 2.5) / .3, 0, 1) ** 2)
    phase = 2 * np.pi * np.cumsum(f) / SR
    x = sum(np.sin(k * phase + k * k) / k ** .7 / (1 + (k / 9) ** 4) * (1 + 1.5 * np.exp(-(k - 4) ** 2 / 3)) for k in range(1, 30))
    rattle = noise(2.8, 99, 900, 2600) * np.maximum(0, np.sin(phase / 3)) ** 8 * np.clip(t - .4, 0, 1)
    x = (x + 2.5 * rattle) * np.minimum(1, t / .1) * np.clip((2.8 - t) / .3, 0, 1)
    return room(mix((1, x, 0), (.16, x[::-1], .62)), 2.4, .35)


def five_notes():
    """a trumpet's warm-up; the last note splits, finds itself again and sags"""
    a = tune(56, "A5/8", 100, 104, tail=.3)
    t = T(1.05)
    split = np.interp(t, (.16, .18, .27, .31), (0, 1, 1, 0))
    pos = np.cumsum(2 ** ((-3.2 * split - .5 * np.clip((t - .6) / .45, 0, 1) ** 2) / 12))
    last = np.stack([np.interp(pos, np.arange(a.shape[1]), c) for c in a]) * (1 - split * (.5 + .45 * np.sin(2 * np.pi * 63 * t)))
    last += noise(1.05, 99, 1200, 5000) * split * .18 * np.abs(a).max()
    return room(mix((1, tune(56, "A4/2 D5/2 F#5/2 E5/2", 100, 94, tail=.2), 0), (1, last * np.clip((1.05 - t) / .15, 0, 1), 1.2)), 1.4, .25)


def circular_noise(s, gain, sound=None):
    """noise, or the sound, through a filter that runs from the end into the start"""
    n = int(s * SR)
    return np.fft.irfft(np.fft.rfft(RNG.standard_normal((2, n)) if sound is None else sound) * gain(np.fft.rfftfreq(n, 1 / SR) + 1), n)


def specks(s, count):
    x = np.zeros((2, int(s * SR)))
    x[RNG.integers(0, 2, count), RNG.integers(0, x.shape[1], count)] = RNG.uniform(.4, 1, count) ** 4 * RNG.choice([-1, 1], count)
    return x


def rain(s=8):
    bed = circular_noise(s, lambda f: 1 / np.sqrt(1 + (200 / f) ** 4) / np.sqrt(1 + f / 500) / np.sqrt(1 + (f / 5500) ** 4))
    drops = sum(circular_noise(s, lambda f: np.exp(-(np.log(f / c) / .3) ** 2) * 40000 / c, specks(s, 260)) for c in (1100, 1800, 2900, 4400))
    return bed * (1 + .08 * np.sin(2 * np.pi * T(s) / s)) + drops


def static(s=4):
    radio = lambda f: 1 / np.sqrt(1 + (500 / f) ** 4) / np.sqrt(1 + (f / 6000) ** 6)
    flutter = circular_noise(s, lambda f: np.exp(-(f / 14) ** 2))[0]
    x = circular_noise(s, radio)[0] * (1 + .25 * flutter / flutter.std()) + 20 * circular_noise(s, radio, specks(s, 150)).sum(0)
    x = np.tanh(.6 * x) + .05 * np.sin(2 * np.pi * 2150 * T(s) + 90 * np.sin(2 * np.pi * T(s) / s))
    return np.stack([x, x])


def swish(s, f1, f2):
    return noise_sweep(int(s * SR), f1, f2, RNG) * np.sin(np.pi * T(s) / s)


def unit(x):
    return x / np.abs(x).max()


CUES = dict(
    # name: (peak, function)
    tap=(.50, lambda: mix((.8, sine(980, .09, .018, 760), 0), (.5, noise(.05, .005, 1800, 9000), 0), (.35, tune("kit", "37/1", tail=.06), 0))),
    tap_perfect=(.60, lambda: mix((.7, sine(1180, .12, .022, 880), 0), (.5, noise(.05, .005, 2200, 12000), 0), (.30, sine(2640, .25, .06), .004),
                                  (.18, sine(3960, .25, .05), .004), (.35, tune("kit", "37/1", tail=.06), 0))),
    flick=(.55, lambda: mix((.9, noise_sweep(int(.13 * SR), 1200, 9000, RNG) * np.exp(-T(.13) / .05), 0), (.45, sine(900, .14, .04, 2300), 0), (.3, noise(.03, .003, 2500, 12000), 0))),
    scratch=(.60, scratch),
    hold_loop=(.18, hold_loop),
    hold_end=(.45, lambda: mix((.6, sine(1320, .3, .07), 0), (.4, sine(1980, .3, .06), .03), (.25, noise(.04, .005, 3000, 12000), 0))),
    miss=(.40, lambda: mix((.9, sine(210, .2, .05, 95), 0), (.5, noise(.12, .03, 90, 900), 0))),
    full_combo=(.85, lambda: room(mix((.9, tune(61, "G4+B4+D5/2 G4+B4+D5/1 A4+C5+E5/1 B4+D5+G5/4 C5+E5+G5/2 D5+F#5+A5/2 D5+G5+B5/10", 132), 0), (.6, tune(56, "D5/2 D5/1 E5/1 G5/4 G5/2 A5/2 B5/10", 132), 0),
                                      (.5, tune(9, "-/12 D6/1 G6/1 B6/1 D7/6", 132), 0), (.8, tune("kit", "49+36/2 38/1 38/1 36+38/4 36+48/2 38+45/2 49+36+38/8", 132, tail=1.6), 0), (.7, tune(33, "G2/4 G2/4 C3/2 D3/2 G2/10", 132), 0)), 1.0, .2)),
    cheer=(.75, lambda: crowd(3.4)),
    button_ok=(.50, lambda: room(mix((.8, tune(12, "G5/1 D6/2", 170, tail=.25), 0), (.25, sine(1175, .2, .05), .09)), .25, .12)),
    button_cancel=(.42, lambda: room(tune(12, "D5/1 A4/2", 170, 84, tail=.25), .25, .10)),
    popup_open=(.45, lambda: room(mix((.6, tune(11, "D5/1 A5/1 E6/2", 240, 88, tail=.35), 0), (.35, noise_sweep(int(.2 * SR), 500, 6000, RNG) * np.sin(np.pi * T(.2) / .2), 0)), .3, .15)),
    popup_close=(.38, lambda: room(mix((.6, tune(11, "E6/1 A5/1 D5/2", 260, 78, tail=.25), 0), (.3, noise_sweep(int(.16 * SR), 5000, 400, RNG) * np.sin(np.pi * T(.16) / .16), 0)), .25, .12)),
    level_up=(.75, lambda: room(mix((.7, tune(61, "D5/1 F#5/1 A5/1 -/1 D5+F#5+A5+D6/7", 140), 0), (.6, tune(11, "D5/1 F#5/1 A5/1 D6/1 F#6/1 A6/1 D7/4", 140), 0), (.5, tune("kit", "36/4 49+36/4", 140, tail=1.2), 0)), .8, .2)),
    reward=(.65, lambda: room(mix((.8, tune(9, "E6/1 G6/1 B6/1 E7/5", 150, 92), 0), (.5, tune(46, "C5/1 E5/1 G5/1 B5+E6/5", 150), 0)), .9, .25)),
    error=(.45, lambda: mix((.7, tune(80, "Bb3+E4/1 -/0.5 Bb3+E4/2", 150, 84, tail=.08), 0), (.4, sine(160, .1, .04), 0), (.4, sine(160, .12, .05), .15))),
    fog_horn=(.70, fog_horn),
    five_notes=(.55, five_notes),
    rain=(.35, rain),
    static=(.16, static),
    tab=(.36, lambda: mix((.8, sine(660, .1, .02, 880), 0), (.3, sine(1760, .06, .012), 0), (.2, noise(.02, .003, 1500, 7000), 0))),
    list_tick=(.22, lambda: mix((.7, sine(1480, .03, .005), 0), (.3, noise(.015, .002, 2000, 8000), 0))),
    count_tick=(.22, lambda: mix((.8, sine(1760, .04, .009), 0), (.25, sine(3520, .03, .006), 0))),
    stamp=(.65, lambda: room(mix((1, sine(240, .2, .04, 90), 0), (.9, noise(.1, .016, 250, 2600), 0), (.25, noise(.04, .006, 1500, 6000), .11)), .2, .1)),
    coin=(.42, lambda: mix(*[(g * a, sine(f, .4, d), at) for g, at in ((1, 0), (.6, .075), (.3, .125)) for f, a, d in ((2349, 1, .07), (3790, .6, .05), (5920, .35, .03), (8130, .2, .015))])),
    # The openings of a draw.
    beacon=(.55, lambda: room(mix((.5, unit(tune(46, "D4/1 A4/1 D5/1 F#5/1 A5+D6/8", 150, tail=.5)), 0), (.35, unit(tune(89, "D3+A3+D4/12", 150, tail=.5)), 0), (.25, swish(.9, 200, 5000), 0), (.4, sine(73.4, 1.2, .4), 0)), .9, .2)),
    countdown=(.60, lambda: room(mix((.8, sine(240, .5, .10, 73.4), 0), (.4, unit(tune(11, "D5+A5/3", 125, tail=.3)), 0), (.35, noise(.09, .014, 500, 7000), 0)), .6, .2)),
    thunder=(.85, lambda: room(mix((.9, noise(1.4, .22, 60, 2600), .02), (.6, noise(.12, .02, 900, 12000), 0), (.8, sine(160, 1.1, .25, 38), 0),
                                   (.35, unit(tune(61, "D4+A4+D5/2 F#4+A4+D5+F#5/8", 170)), .06)), 1.0, .25)),
    next_member=(.55, lambda: room(mix((.35, swish(.5, 250, 7000), 0), (.5, unit(tune(48, "D4+A4+E5/8", 125, tail=.4)), .25), (.5, sine(130, .6, .14, 55), .3), (.3, unit(tune(46, "-/2 A4/1 D5/1 E5/1 A5/4", 150)), .1)), .9, .2)),
    power_off=(.70, lambda: room(mix((.6, horn(440 * 2 ** (-4.5 * T(1.3) ** 1.4), 6) * np.linspace(1, 0, int(1.3 * SR)) ** .5, .05), (.8, noise(.07, .012, 400, 9000), 0), (.9, sine(120, .7, .2, 32), 1.2)), 1.0, .2)),
    star=(.38, lambda: room(mix((.7, unit(tune(9, "B6/1 E7/3", 260, tail=.4)), 0), (.25, sine(2637, .2, .05), 0)), .5, .2)),
    name_in=(.45, lambda: mix((.5, swish(.2, 900, 8000), 0), (.7, sine(220, .2, .04, 90), .16), (.4, noise(.05, .008, 700, 8000), .16))),
    card_flip=(.40, lambda: mix((.5, swish(.09, 1200, 5000), 0), (.8, noise(.04, .006, 900, 7000), .08), (.3, sine(420, .05, .01), .08))),
    reveal_1=(.50, lambda: room(mix((.8, unit(tune(11, "B4/1 E5+B5/4", 150, tail=.3)), 0), (.2, swish(.14, 900, 5000), 0)), .5, .18)),
    reveal_2=(.68, lambda: room(mix((.6, unit(tune(46, "E4/1 B4/1 E5/1 G#5+B5/6", 190, tail=.5)), 0), (.5, unit(tune(8, "-/3 E6+B6/2 F#6/1 G#6/5", 190, tail=.5)), 0),
                                    (.35, unit(tune(61, "-/3 E4+G#4+B4/6", 190, tail=.3)), 0), (.2, swish(.25, 700, 7000), 0)), .8, .22)),
    reveal_3=(.88, lambda: room(mix((.5, unit(tune(46, "C4/1 G4/1 C5/1 E5/1 D5/1 F#5/1 A5/1 D6/1 E6/8", 200)), 0), (.2, swish(.6, 400, 9000), 0),
                                    (.8, unit(tune(61, "C4+E4+G4/4 D4+F#4+A4/4 E4+G#4+B4+E5/16", 200, 112)), 0), (.4, unit(tune(56, "-/8 B5/16", 200)), 0),
                                    (.4, unit(tune(9, "-/8 E6/2 G#6/2 B6/2 F#7/2 E7/8", 200)), 0), (.6, unit(tune("kit", "-/8 49+36/8", 200, tail=1.5)), 0), (.5, sine(140, 1.2, .3, 41.2), .6)), 1.1, .22)),
    # The stages of a draw: their pictures follow these times.
    logo_lanterns=(.80, lambda: room(mix((.25, swish(.7, 300, 8000), 0), (.6, unit(tune(21, "D5/1 E5/1 G5/1 A5/1 B5/1 D6/1 G5+B5+D6/9", 125, tail=.5)), 0), (.7, unit(tune(61, "-/6 G4+B4+D5/4 A4+C5+E5/2 B4+D5+G5/6", 125, 110)), 0),
                                         (.4, unit(tune(9, "-/6 G6/1 B6/1 D7/1 G7/6", 125)), 0), (.5, unit(tune("kit", "-/4 38/1 38/1 49+36/6", 125, tail=1.2)), 0)), .9, .2)),
    logo_tidewire=(.80, lambda: room(mix((.3, swish(.7, 200, 10000), 0), (.5, unit(tune(81, "D5/1 A5/1 D6/1 F5/1 C6/1 F6/1 D5+A5+F6/9", 125, 90, tail=.4)), 0), (.5, unit(tune(89, "-/6 D4+A4+F5/6 C4+G4+E5/4", 125, tail=.8)), 0),
                                         (.35, unit(tune(98, "-/6 A6/1 F6/1 D6/1 A5/6", 125)), 0), (.7, sine(150, 1.3, .35, 36.7), .72), (.4, unit(tune("kit", "-/6 49+36/6", 125, tail=1.2)), 0)), 1.0, .22)),
    logo_guests=(.75, lambda: room(mix((.3, swish(.7, 300, 9000), 0), (.6, unit(tune(46, "C5/1 E5/1 G5/1 A5/1 C6/1 E6/1 G6/8", 125, tail=.5)), 0), (.6, unit(tune(61, "-/6 C4+G4+E5/8", 125, 104)), 0), (.5, unit(tune("kit", "-/6 49+36/6", 125, tail=1.2)), 0)), .9, .2)),
    question=(.80, lambda: room(mix(*((.8, unit(tune(61, chord, 125, 112, tail=.3)), at) for at, chord in ((.2, "E4+B4/2"), (.65, "F4+C5/2"), (1.1, "G#4+D5+F5/5"))), *((.7, sine(190, .5, .12, 52), at) for at in (.2, .65, 1.1)),
                                    *((.35, noise(.12, .02, 400, 7000), at) for at in (.2, .65, 1.1)), (.4, swish(.6, 400, 11000), 1.95)), .7, .2)),
    anniversary=(.88, lambda: room(mix((.3, swish(.45, 300, 8000), 0), (.3, swish(.45, 300, 8000), 1.2), (.4, unit(tune(46, "E4/1 B4/1 E5/1 G#5/1 B5/1 E6/5 F#4/1 C#5/1 F#5/1 A#5/1 C#6/1 F#6/1 G#5/1 B5/1", 125)), .3),
                                       (.6, sine(170, .6, .16, 55), .3), (.6, sine(180, .6, .16, 58), 1.27), (.8, unit(tune(61, "E4+G#4+B4/3 E4+G#4+B4/1 F#4+A4+C#5/4 G#4+B4+E5/14", 125, 116)), 2.7),
                                       (.45, unit(tune(56, "-/8 B5/3 C#6/1 E6/10", 125)), 2.7), (.4, unit(tune(9, "G#6/1 B6/1 E7/6 B6/1 E7/1 G#7/6", 125)), 2.7), (.7, unit(tune("kit", "49+36/4 38/2 38/1 38/1 49+36/8", 125, tail=1.6)), 2.7), (.5, sine(140, 1.4, .35, 41.2), 2.7)), 1.2, .22)),
    clock_left=(.40, lambda: room(tune("kit", "77/1", 120, tail=.1, pan=-.5), .3, .15)),
    clock_right=(.40, lambda: room(tune("kit", "76/1", 120, tail=.1, pan=.5), .3, .15)),
    interference=(.45, lambda: mix(*((1, noise(s, 9, lo, hi), at) for at, s, lo, hi in ((0, .12, 900, 9000), (.16, .06, 200, 3000), (.3, .22, 1500, 12000), (.6, .4, 300, 9000))), (.3, horn(np.repeat(RNG.uniform(200, 2400, 20), SR // 20), 3), 0))),
    wheel_tick=(.32, lambda: mix((.7, sine(1050, .04, .006, 820), 0), (.4, sine(2480, .02, .003), 0), (.4, noise(.015, .002, 1000, 6000), 0))),
    rank_up=(.80, lambda: room(mix((.7, unit(tune(56, "Bb4/1 Eb5/1 F5/2 Eb5/1 F5/1 Bb5/8", 126, tail=.4)), 0), (.7, unit(tune(61, "Eb4+G4/2 F4+A4/4 Bb3+D4+F4+Bb4/8", 126, tail=.4)), 0),
                                   (.55, unit(tune("kit", "38/1 38/1 36+38/2 38/1 38/1 49+36/6", 126, tail=1.1)), 0), (.3, unit(tune(9, "-/6 Bb6/1 D7/1 F7/4", 126)), 0)), .8, .2)),
    unlock=(.60, lambda: room(mix((.5, noise(.03, .004, 1500, 7000), 0), (.3, sine(1900, .05, .01), 0), (.7, noise(.05, .008, 500, 5000), .1), (.6, sine(330, .1, .02, 210), .1),
                                  (.8, unit(tune(8, "A5/1 C#6/1 E6/1 A6/4", 200, tail=.4)), .2)), .6, .18)),
    whoosh=(.40, lambda: room(swish(.35, 500, 7000), .4, .15)),
    sweep_up=(.55, lambda: room(swish(1.2, 200, 12000), .5, .15)),
    laser=(.50, lambda: room(mix(*((.8 ** i, sine(4200, .16, .06, 260), .11 * i) for i in range(3))), .4, .2)),
)
LOOPS = ("hold_loop", "rain", "static")
TIMED = ("logo_lanterns", "logo_tidewire", "logo_guests", "question", "anniversary")  # timelines count from their start
LONG = ("fog_horn", "five_notes", "rain", "static", "sweep_up")  # these are Ogg

if __name__ == "__main__":
    for name, (peak, make) in CUES.items():
        if sys.argv[1:] and name not in sys.argv:
            continue
        x = make()
        if name not in LOOPS:
            if name not in TIMED:
                x = x[:, attack(x, .01, .03):]                            # starts at once
            loud = np.nonzero(np.abs(x).max(0) > .002 * np.abs(x).max())[0][-1]
            x = x[:, :loud + 480]
            x[:, -480:] *= np.linspace(1, 0, 480)
            x[:, :24] *= np.linspace(0, 1, 24)
        x = x / np.abs(x).max() * peak
        if name in LONG:
            band.encode(x, os.path.join(OUT, name + ".ogg"), 5)
        else:
            wav = os.path.join(OUT, name + ".wav")
            write_wav(wav, x)
            subprocess.run(["flac", "-s", "-8", "-f", "--no-padding", "--delete-input-file", wav], check=True)
        at = int(np.argmax(np.abs(x).max(0) > .2 * peak)) / SR * 1000
        print(f"{name:14} {x.shape[1] / SR:5.2f} s  peak {20 * np.log10(peak):5.1f} dB  rises after {at:4.1f} ms")
