#!/usr/bin/python3
"""cues.py: makes the short sounds in content/sounds (needs flac). Tunes are text: note/length in sixteenths."""
import os, subprocess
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
)

if __name__ == "__main__":
    for name, (peak, make) in CUES.items():
        x = make()
        if name != "hold_loop":
            x = x[:, attack(x, .01, .03):]                                # starts at once
            loud = np.nonzero(np.abs(x).max(0) > .002 * np.abs(x).max())[0][-1]
            x = x[:, :loud + 480]
            x[:, -480:] *= np.linspace(1, 0, 480)
            x[:, :24] *= np.linspace(0, 1, 24)
        x = x / np.abs(x).max() * peak
        wav = os.path.join(OUT, name + ".wav")
        write_wav(wav, x)
        subprocess.run(["flac", "-s", "-8", "-f", "--delete-input-file", wav], check=True)
        at = int(np.argmax(np.abs(x).max(0) > .2 * peak)) / SR * 1000
        print(f"{name:14} {x.shape[1] / SR:5.2f} s  peak {20 * np.log10(peak):5.1f} dB  rises after {at:4.1f} ms")
