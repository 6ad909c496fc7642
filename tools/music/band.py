#!/usr/bin/python3
"""band.py: reads a score (score.txt), writes MIDI and renders it with FluidSynth, mixes, masters, encodes.

  band.py render SCORE OUT.ogg   render, mix, master, encode (also writes OUT.mid)
  band.py check  SCORE           harmony check: melody against chords

content/songs/README.md describes the notation. Needs: python3-numpy, libfluidsynth3, fluid-soundfont-gm, vorbis-tools.
"""
import ctypes, math, os, re, struct, subprocess, sys, tempfile, wave
from collections import namedtuple
from concurrent.futures import ProcessPoolExecutor
import numpy as np

SR = 48000
FONT = os.environ.get("SOUNDFONT", "/usr/share/sounds/sf2/FluidR3_GM.sf2")
NAMES = dict(C=0, D=2, E=4, F=5, G=7, A=9, B=11)
QUAL = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10),
        "sus4": (0, 5, 7), "sus2": (0, 2, 7), "7sus4": (0, 5, 7, 10), "add9": (0, 4, 7, 14), "maj9": (0, 4, 11, 14),
        "m9": (0, 3, 10, 14), "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "dim": (0, 3, 6), "m7b5": (0, 3, 6, 10)}
DRUM = dict(k=36, s=38, r=37, c=39, h=42, p=44, o=46, C=49, R=51, B=53, T=54, S=70, w=77, l=41, m=45, i=48, x=57, g=81)
Ev = namedtuple("Ev", "beat dur pitches vel mark")      # beat: quarter notes from 1:1; mark: slur and accent signs
Chord = namedtuple("Chord", "beat dur name root tones bass")


def pc(s):
    return (NAMES[s[0]] + s.count("#") - s[1:].count("b")) % 12


def parse_chord(name, beat, dur, tr):
    m = re.fullmatch(r"([A-G][#b]?)([^/]*)(?:/([A-G][#b]?))?", name)
    root = (pc(m[1]) + tr) % 12
    return Chord(beat, dur, name, root, QUAL[m[2]], (pc(m[3]) + tr) % 12 if m[3] else root)


class Score:
    def __init__(self, path):
        self.tempo, self.offset, self.tracks, self.sections, self.chords = [], 0.5, {}, [], []
        self.meta, self.bars, self.beats, self.events, self.tail = {}, {}, {}, {}, 3.0
        bar, tr, sec = 1, 0, None
        for n, line in enumerate(open(path, encoding="utf-8"), 1):
            line = line.split(" ;")[0].strip()
            if not line or line[0] == ";":
                continue
            key, _, rest = line.partition(" ")
            rest = rest.strip()
            try:
                if key == "tempo":
                    b, bpm = rest.split()
                    self.tempo.append((int(b), float(bpm)))
                elif key == "track":
                    name, *opts = rest.split()
                    self.tracks[name] = dict(o.split("=") for o in opts)
                    self.events[name] = []
                elif key == "bar":
                    name, _, body = rest.partition("=")
                    self.bars[name.strip()] = body.strip()
                elif key == "beat":
                    name, *lanes = rest.split()
                    self.beats[name] = lanes
                elif key.startswith("["):
                    f = line.strip("[]").split()
                    sec = (f[0], bar, int(f[1]))
                    tr = int(f[2]) if len(f) > 2 else 0
                    self.sections.append(sec)
                    bar += sec[2]
                elif key == "chords":
                    for i, b in enumerate(self.expand(rest, sec)):
                        cs = b.split()
                        for j, c in enumerate(cs):
                            d = 4 / len(cs)
                            self.chords.append(parse_chord(c, (sec[1] - 1 + i) * 4 + j * d, d, tr))
                elif sec and key in self.tracks:
                    self.part(key, rest, sec, tr)
                elif not sec:
                    self.meta[key] = rest
                else:
                    raise ValueError("unknown word " + key)
            except Exception as e:
                sys.exit(f"{path}:{n}: {e!r}: {line[:90]}")
        self.total = bar - 1
        self.offset = float(self.meta.get("offset", 0.5))
        self.loop = self.meta.get("loop") == "yes"

    def expand(self, text, sec):
        """bars of a line: '|' separates, '%' repeats the bar before, '*n' repeats a bar; a short line starts again"""
        out = []
        for b in text.split("|"):
            b = b.strip()
            m = re.fullmatch(r"(.*?)\s*\*(\d+)", b)
            b, n = (m[1], int(m[2])) if m else (b, 1)
            out += [out[-1] if b == "%" else b] * n
        if sec[2] % len(out):
            raise ValueError(f"{len(out)} bars do not fit {sec[2]}")
        return out * (sec[2] // len(out))

    def chord_at(self, beat):
        last = None
        for c in self.chords:
            if c.beat > beat + 1e-6:
                break
            last = c
        return last

    def voicing(self, c, center):
        """close position around the centre, chord tones in rising order"""
        best = None
        tones = sorted({(c.root + t) % 12 for t in c.tones})
        for k in range(len(tones)):
            for o in range(2, 8):
                v = [12 * o + tones[(k + i) % len(tones)] for i in range(len(tones))]
                for i in range(1, len(v)):
                    while v[i] < v[i - 1]:
                        v[i] += 12
                d = abs(sum(v) / len(v) - center)
                if best is None or d < best[0]:
                    best = (d, v)
        return best[1]

    def part(self, name, text, sec, tr):
        t = self.tracks[name]
        drum, out = t["voice"].startswith("kit"), self.events[name]
        base, slur = float(t.get("vel", 92)), False
        for i, b in enumerate(self.expand(text, sec)):
            start = (sec[1] - 1 + i) * 4
            names = [x[1:] for x in b.split()] if b.startswith("@") else None
            if drum:
                for nm in names or []:
                    for lane in self.beats[nm]:
                        key, grid = lane.split(":")
                        step = 4 / len(grid)
                        for j, ch in enumerate(grid):
                            if ch != ".":
                                v = {"X": 1.2, "x": 1.0, "o": .62, "-": .38}[ch]
                                out.append(Ev(start + j * step, step, (DRUM[key],), min(127, base * v), ""))
                continue
            if names:
                b = self.bars[names[0]]
            if b == "-":                                              # a bar of rest
                continue
            pos = 0.0
            slur = i > 0 and slur
            for tok in b.split():
                body, _, ln = tok.partition("/")
                m = re.match(r"([\d.]+)(.*)", ln)
                d, tail = float(m[1]) / 4, m[2]
                mark = ("(" if body.startswith("(") else "~" if slur else "") + tail
                slur = (slur or "(" in mark) and ")" not in mark
                body = body.lstrip("(")
                at = start + pos
                pos += d
                if body == "-":
                    continue
                if body == "_":                                       # tie
                    e = out[-1]
                    out[-1] = e._replace(dur=e.dur + d, mark=e.mark + mark)
                    continue
                c = self.chord_at(at)
                ps = []
                for p in body.split("+"):
                    if re.fullmatch(r"[A-G][#b]?\d", p):
                        ps.append(pc(p[:-1]) + 12 * (int(p[-1]) + 1) + tr + 12 * int(t.get("oct", 0)))
                    elif p == "C":
                        ps += self.voicing(c, float(t.get("center", 62)))
                    elif re.fullmatch(r"v\d", p):
                        v = self.voicing(c, float(t.get("center", 62)))
                        k = int(p[1]) - 1
                        ps.append(v[k % len(v)] + 12 * (k // len(v)))
                    elif re.fullmatch(r"b[1358l]", p):
                        low = int(t.get("low", 28))
                        r = low + (c.bass - low) % 12
                        third = 3 if 3 in c.tones else 5 if 5 in c.tones and 4 not in c.tones else 4
                        if p[1] == "l":
                            n = self.chord_at(math.floor(at / 4 + 1) * 4 + 1e-3) or c
                            r = low + (n.bass - low) % 12 - 1
                            ps.append(r if r >= low else r + 12)
                        else:
                            up = {"1": 0, "3": third, "5": 7, "8": 12}[p[1]]
                            if c.bass != c.root and p[1] in "35":
                                up = 0 if p[1] == "3" else 12
                            ps.append(r + up)
                    else:
                        ps.append({"push": 1, "pull": 2, "brake": 3, "rise": 4, "rev": 5, "boom": 6}[p])
                acc = 1.13 if "!" in mark else 1.0
                acc *= 1.0 if at % 1 == 0 else .94 if at % .5 == 0 else .88
                out.append(Ev(at, d, tuple(ps), min(127, base * acc), mark))
            if abs(pos - 4) > 1e-6:
                raise ValueError(f"bar {i + 1} of {name} in {sec[0]} has {pos * 4:g}/16")

    def time(self, beat):
        """seconds in the audio file of a beat counted from 1:1"""
        t, at, bpm = self.offset, 0.0, self.tempo[0][1]
        for b, v in self.tempo[1:]:
            if beat <= (b - 1) * 4:
                break
            t += ((b - 1) * 4 - at) * 60 / bpm
            at, bpm = (b - 1) * 4, v
        return t + (beat - at) * 60 / bpm

    def bpm(self, beat):
        return [v for b, v in self.tempo if (b - 1) * 4 <= beat + 1e-6][-1]

    def bar_of(self, beat):
        return f"{int(beat // 4) + 1}:{beat % 4 + 1:g}"

    def onsets(self, voices=None):
        return sorted({round(e.beat, 4) for n, es in self.events.items() if voices is None or n in voices for e in es})

    def midi(self, path):
        """standard MIDI file, 480 ticks a beat"""
        def var(n):
            o = [n & 127]
            while n > 127:
                n >>= 7
                o.insert(0, n & 127 | 128)
            return bytes(o)
        chunks = []
        head = [((b - 1) * 1920, b"\xff\x51\x03" + struct.pack(">I", round(6e7 / v))[1:]) for b, v in self.tempo]
        rows = [("tempo", head)]
        chans = iter([0, 1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 12, 13, 14, 15] * 2)
        for n, es in self.events.items():
            kind, _, num = self.tracks[n]["voice"].partition(":")
            ch = 9 if kind == "kit" else next(chans)
            r = [(0, bytes([192 | ch, int(num) if num.isdigit() else 80]))]
            for e in es:
                for p in e.pitches:
                    if p > 12:
                        r.append((round(e.beat * 480), bytes([144 | ch, p, int(e.vel)])))
                        r.append((round((e.beat + e.dur) * 480) - 2, bytes([128 | ch, p, 0])))
            rows.append((n, r))
        for n, r in rows:
            data, last = b"\0\xff\x03" + var(len(n)) + n.encode(), 0
            for t, m in sorted(r, key=lambda x: x[0]):
                data += var(t - last) + m
                last = t
            data += b"\0\xff\x2f\0"
            chunks.append(b"MTrk" + struct.pack(">I", len(data)) + data)
        with open(path, "wb") as f:
            f.write(b"MThd" + struct.pack(">IHHH", 6, 1, len(chunks), 480) + b"".join(chunks))


# ---------------------------------------------------------------- sound sources
class Fluid:
    """libfluidsynth, dry, driven to within 32 samples of every event"""
    def __init__(self, program=0, bank=0):
        L = self.L = ctypes.CDLL("libfluidsynth.so.3")
        P, I, D, S = ctypes.c_void_p, ctypes.c_int, ctypes.c_double, ctypes.c_char_p
        for f, r, a in (("new_fluid_settings", P, []), ("new_fluid_synth", P, [P]), ("fluid_settings_setnum", I, [P, S, D]),
                        ("fluid_settings_setint", I, [P, S, I]), ("fluid_synth_sfload", I, [P, S, I]),
                        ("fluid_synth_program_select", I, [P, I, I, I, I]), ("fluid_synth_noteon", I, [P, I, I, I]),
                        ("fluid_synth_noteoff", I, [P, I, I]), ("fluid_synth_cc", I, [P, I, I, I]),
                        ("fluid_synth_set_interp_method", I, [P, I, I]),
                        ("fluid_synth_write_float", I, [P, I, P, I, I, P, I, I])):
            g = getattr(L, f)
            g.restype, g.argtypes = r, a
        s = L.new_fluid_settings()
        L.fluid_settings_setnum(s, b"synth.sample-rate", SR)
        L.fluid_settings_setnum(s, b"synth.gain", .5)
        L.fluid_settings_setint(s, b"synth.reverb.active", 0)
        L.fluid_settings_setint(s, b"synth.chorus.active", 0)
        self.s = L.new_fluid_synth(s)
        font = L.fluid_synth_sfload(self.s, FONT.encode(), 0)
        if font < 0:
            sys.exit("sound font not found: " + FONT)
        L.fluid_synth_set_interp_method(self.s, -1, 7)
        L.fluid_synth_program_select(self.s, 0, font, bank, program)

    def run(self, n):
        a = np.zeros((2, n), np.float32)
        if n:
            self.L.fluid_synth_write_float(self.s, n, a[0].ctypes.data, 0, 1, a[1].ctypes.data, 0, 1)
        return a

    def note(self, p, v, hold, total):
        self.L.fluid_synth_noteon(self.s, 0, p, int(v))
        a = self.run(int(hold * SR) // 64 * 64)
        self.L.fluid_synth_noteoff(self.s, 0, p)
        return np.concatenate([a, self.run(max(64, int((total - hold) * SR) // 64 * 64))], 1)


def attack(x, level=.12, cap=.02):
    """samples before the sound starts"""
    e = np.abs(x).max(0)[:int(.3 * SR)]
    return min(int(np.argmax(e > level * e.max())), int(cap * SR))


def put(out, x, at):
    if at < 0:
        x, at = x[:, -at:], 0
    n = min(x.shape[1], out.shape[1] - at)
    if n > 0:
        out[:, at:at + n] += x[:, :n]


def gate(e, opts):
    if ")" not in e.mark and ("(" in e.mark or "~" in e.mark):
        return 1.04
    return float(opts.get("gate", .92))


def play_gm(sc, opts, evs, n):
    f = Fluid(int(opts["voice"].split(":")[1]))
    early = float(opts.get("early", 0)) / 1000
    q = []
    for e in evs:
        for k, p in enumerate(e.pitches):
            roll = k * float(opts.get("roll", 0)) / 1000
            on = max(0, round((sc.time(e.beat) - early + roll) * SR / 64))
            off = max(on + 2, round((sc.time(e.beat + e.dur * gate(e, opts)) - early) * SR / 64))
            q += [(on, 1, p, e.vel), (off, 0, p, 0)]
    q.sort(key=lambda x: (x[0], x[1]))
    parts, at = [], 0
    for t, on, p, v in q:
        if t * 64 > n:
            break
        parts.append(f.run((t - at) * 64))
        at = t
        f.L.fluid_synth_noteon(f.s, 0, p, int(v)) if on else f.L.fluid_synth_noteoff(f.s, 0, p)
    parts.append(f.run(max(64, n - at * 64)))
    return np.concatenate(parts, 1)[:, :n]


def play_kit(sc, opts, evs, n):
    f, cache, out = Fluid(int(opts["voice"].split(":")[1]), 128), {}, np.zeros((2, n), np.float32)
    hats = sorted(e.beat for e in evs if e.pitches[0] in (42, 44, 46))
    for e in evs:
        p, v = e.pitches[0], int(e.vel / 6) * 6 + 3
        if (p, v) not in cache:
            x = f.note(p, v, .1, 2.6 if p in (49, 57, 51, 46) else 1.2)
            f.run(SR)
            x = x[:, attack(x):]
            x[:, -4800:] *= np.linspace(1, 0, 4800)
            cache[p, v] = x
        x = cache[p, v]
        if p == 46:
            nxt = [h for h in hats if h > e.beat + .01]
            if nxt:
                k = int((sc.time(nxt[0]) - sc.time(e.beat)) * SR)
                if k + 960 < x.shape[1]:
                    x = x[:, :k + 960].copy()
                    x[:, -960:] *= np.linspace(1, 0, 960)
        put(out, x, round(sc.time(e.beat) * SR))
    return out


def table(f0, cut, odd=False):
    """one cycle of a band-limited saw (or square) through a low-pass at cut Hz"""
    k = np.arange(1, max(2, int(17000 / f0)))
    a = 1 / k / np.sqrt(1 + (k * f0 / cut) ** 4)
    if odd:
        a = a * (k % 2)
    spec = np.zeros(1025, complex)
    k, a = k[k < 1024], a[k < 1024]
    spec[k] = -1j * a * 1024
    w = np.fft.irfft(spec, 2048)
    return np.append(w, w[0])


def play_saw(sc, opts, evs, n):
    """detuned stack: cut=dark,bright  env=attack,decay(brightness),release  voices, spread in cents"""
    out, rng, cache = np.zeros((2, n), np.float32), np.random.default_rng(7), {}
    dark, bright = map(float, opts.get("cut", "900,6000").split(","))
    at, dec, rel = (float(x) / 1000 for x in opts.get("env", "4,180,90").split(","))
    nv, spread = int(opts.get("voices", 5)), float(opts.get("spread", 11))
    odd, fade = opts["voice"] == "square", float(opts.get("fade", 0)) / 1000
    for e in evs:
        d = (sc.time(e.beat + e.dur * gate(e, opts)) - sc.time(e.beat))
        m = int((d + rel) * SR)
        t = np.arange(m) / SR
        env = np.minimum(t / at, 1) * np.clip((d + rel - t) / rel, 0, 1) ** 2 if d > 0 else 0
        if fade:
            env = env * np.exp(-t / fade)
        b = np.exp(-t / dec)
        vib = 1 + .0035 * np.sin(2 * np.pi * 5.4 * t) * np.clip((t - .22) / .3, 0, 1) if opts.get("vib") else None
        for p in e.pitches:
            f0 = 440 * 2 ** ((p - 69) / 12)
            key = (p, m)
            if key not in cache:
                lo, hi = table(f0, dark, odd), table(f0, bright, odd)
                x = np.zeros((2, m))
                for i in range(nv):
                    u = 0 if nv == 1 else 2 * i / (nv - 1) - 1
                    f = f0 * 2 ** (u * spread / 1200)
                    ph = (rng.random() + (np.cumsum(f * vib) / SR if vib is not None else f * t)) % 1 * 2048
                    j = ph.astype(int)
                    fr = ph - j
                    a = lo[j] * (1 - fr) + lo[j + 1] * fr
                    h = hi[j] * (1 - fr) + hi[j + 1] * fr
                    s = (a + (h - a) * b) * env
                    g = (u * (1 if i % 2 else -1) * .8 + 1) / 2
                    x += np.outer([math.sqrt(1 - g), math.sqrt(g)], s)
                cache[key] = (x / math.sqrt(nv)).astype(np.float32)
            put(out, cache[key] * (e.vel / 100) ** 1.5, round(sc.time(e.beat) * SR))
    return out


def noise_sweep(m, f1, f2, rng):
    """band of noise that glides from f1 to f2 Hz"""
    hop, out = 512, np.zeros((2, m + 2048))
    fr = np.fft.rfftfreq(1024, 1 / SR) + 1
    for i in range(0, m, hop):
        c = f1 * (f2 / f1) ** (i / m)
        shape = np.exp(-(np.log(fr / c) / .55) ** 2)
        for ch in 0, 1:
            out[ch, i:i + 1024] += np.fft.irfft(np.fft.rfft(rng.standard_normal(1024)) * shape) * np.hanning(1024)
    return out[:, :m]


def play_fx(sc, opts, evs, n):
    """push, pull: a record moved by hand; brake: a record stopped; rise: noise sweep; rev: cymbal backwards; boom: low hit"""
    out, rng = np.zeros((2, n), np.float32), np.random.default_rng(3)
    a = Fluid(54).note(64, 110, 1.2, 1.4) + .8 * Fluid(61).note(52, 100, 1.2, 1.4) + .5 * Fluid(61).note(59, 100, 1.2, 1.4)
    a = a[:, attack(a, .3, .2):]
    a = a / np.abs(a).max() + .12 * rng.standard_normal(a.shape) * np.linspace(1, .3, a.shape[1])
    crash = Fluid(0, 128).note(49, 100, .1, 2.5)
    crash = crash / np.abs(crash).max()
    grid = np.arange(a.shape[1])
    for e in evs:
        kind = e.pitches[0]
        t0 = sc.time(e.beat)
        m = int((sc.time(e.beat + e.dur) - t0) * SR)
        u = np.linspace(0, 1, m, endpoint=False)
        if kind in (1, 2):
            m = min(m, int(.2 * SR))
            u = np.linspace(0, 1, m, endpoint=False)
            speed = (2.3 if kind == 1 else 2.9) * np.sin(np.pi * u ** .55) + .05
            pos = np.cumsum(speed)
            pos = pos if kind == 1 else pos[-1] - pos
            x = np.stack([np.interp(pos + 900, grid, c) for c in a]) * np.minimum(1, u * m / 60) * np.minimum(1, (1 - u) * 12)
        elif kind == 3:
            ch = sc.chord_at(e.beat)
            s = sum(Fluid(81).note(p, 100, 2.5, 2.6) + Fluid(62).note(p, 100, 2.5, 2.6) for p in sc.voicing(ch, 60))
            s = s[:, attack(s):] / np.abs(s).max()
            pos = np.cumsum(np.clip(1 - u * 1.04, 0, 1) ** 1.3)
            x = np.stack([np.interp(pos, np.arange(s.shape[1]), c) for c in s]) * (1 - u) ** .3
        elif kind == 4:
            x = noise_sweep(m, 300, 9000, rng) * u ** 1.7 * 1.4
            x[:, -200:] *= np.linspace(1, 0, 200)
        elif kind == 5:
            x = np.zeros((2, m))
            r = crash[:, :m][:, ::-1]
            x[:, m - r.shape[1]:] = r
            x *= u ** .5
        else:
            t = np.arange(m) / SR
            s = np.sin(2 * np.pi * (42 * t + 60 * .09 * (1 - np.exp(-t / .09)))) * np.exp(-t / .5)
            x = np.stack([s, s]) * .9
        put(out, x.astype(np.float32), round(t0 * SR))
    return out


# ---------------------------------------------------------------- mixing
def shape(x, gain):
    """minimum-phase filter with the given gain(frequencies): no delay, nothing sounds before its time"""
    m = 32768
    c = np.fft.irfft(np.log(np.maximum(gain(np.fft.rfftfreq(m, 1 / SR) + 1), 1e-4)), m)
    c[1:m // 2] *= 2
    c[m // 2 + 1:] = 0
    h = np.fft.irfft(np.exp(np.fft.rfft(c)), m)[:m // 2]
    n = fast_length(x.shape[1] + m // 2)
    return np.fft.irfft(np.fft.rfft(x, n) * np.fft.rfft(h, n), n)[:, :x.shape[1]]


def fast_length(n):
    return min(f << max(0, math.ceil(math.log2(n / f))) for f in (1, 3, 5, 9, 15))


def kweight(f):
    hp = 1 / np.sqrt(1 + (38 / f) ** 4)
    return hp * np.sqrt((1 + (f / 1500) ** 2 * 1.585 ** 2) / (1 + (f / 1500) ** 2))


def loudness(x, rel=-10.0):
    """gated loudness after the usual K weighting, LUFS (0.4 s blocks, 0.1 s steps)"""
    y = shape(x, kweight)
    h = SR // 10
    k = y.shape[1] // h
    p = (y[:, :k * h] ** 2).reshape(2, k, h).mean(2).sum(0)
    p = np.convolve(p, np.ones(4) / 4, "valid")
    p = p[p > 10 ** ((-70 + .691) / 10)]
    if not len(p):
        return -99.0
    p = p[p > p.mean() * 10 ** (rel / 10)]
    return -.691 + 10 * math.log10(p.mean())


def stem(args):
    path, name = args
    sc = Score(path)
    o, ev = sc.tracks[name], sc.events[name]
    n = int((sc.time(sc.total * 4) + (4 if sc.loop else sc.tail)) * SR)
    if not ev:
        return name, None
    kind = o["voice"].split(":")[0]
    x = dict(gm=play_gm, kit=play_kit, saw=play_saw, square=play_saw, fx=play_fx)[kind](sc, o, ev, n)
    hp, lp = float(o.get("hp", 25)), float(o.get("lp", 20000))
    bells = [tuple(map(float, b.split(":"))) for b in o["eq"].split(",")] if "eq" in o else []

    def g(f):
        r = 1 / np.sqrt(1 + (hp / f) ** 4) / np.sqrt(1 + (f / lp) ** 4)
        for c, db in bells:
            r = r * 10 ** (db / 20 * np.exp(-(np.log2(f / c) / .8) ** 2))
        return r
    x = shape(x, g)
    x *= 10 ** ((float(o.get("level", -20)) - loudness(x)) / 20)         # level: loudness while the part plays
    pan = float(o.get("pan", 0))
    x[0] *= math.sqrt(1 - pan) if pan > 0 else 1
    x[1] *= math.sqrt(1 + pan) if pan < 0 else 1
    if "duck" in o:                                                       # breathe with the kick drum
        e = np.ones(n)
        curve = 1 - float(o["duck"]) * np.exp(-np.linspace(0, 4, int(.3 * SR)))
        for d, evs in sc.events.items():
            for k in evs:
                if k.pitches[0] == 36 and sc.tracks[d]["voice"].startswith("kit"):
                    i = round(sc.time(k.beat) * SR)
                    m = min(len(curve), n - i)
                    e[i:i + m] = np.minimum(e[i:i + m], curve[:m])
        x *= e
    return name, x.astype(np.float32)


def reverb(x, seconds, bright):
    m = int(seconds * 1.4 * SR)
    r = np.random.default_rng(11).standard_normal((2, m)) * 10 ** (-3 * np.arange(m) / SR / seconds)
    r[:, :int(.012 * SR)] = 0
    r = shape(r, lambda f: 1 / np.sqrt(1 + (220 / f) ** 4) / (1 + (f / bright) ** 2))
    r /= np.sqrt((r ** 2).sum(1, keepdims=True))
    n = fast_length(x.shape[1] + m)
    return np.fft.irfft(np.fft.rfft(x, n) * np.fft.rfft(r, n), n)[:, :x.shape[1]]


def envelope(level, attack_s, release_s, hop):
    """one-pole follower over a control signal, in Python (one step a hop)"""
    a, r = math.exp(-hop / SR / attack_s), math.exp(-hop / SR / release_s)
    y, out = 0.0, np.empty_like(level)
    for i, v in enumerate(level):
        c = a if v > y else r
        y = c * y + (1 - c) * v
        out[i] = y
    return out


def compress(x, thresh, ratio, at=.02, rel=.18, hop=64):
    k = x.shape[1] // hop
    p = 10 * np.log10((x[:, :k * hop] ** 2).reshape(2, k, hop).mean((0, 2)) + 1e-9)
    over = envelope(np.maximum(0, p - thresh), at, rel, hop) * (1 - 1 / ratio)
    return x * 10 ** (-np.interp(np.arange(x.shape[1]), np.arange(k) * hop + hop / 2, over) / 20)


def limit(x, ceiling=.84, hop=32):
    """peak limiter that looks 3 ms ahead and adds no delay"""
    k = -(-x.shape[1] // hop)
    pk = np.abs(np.pad(x, ((0, 0), (0, k * hop - x.shape[1])))).reshape(2, k, hop).max((0, 2))
    need = np.minimum(1, ceiling / np.maximum(pk, 1e-9))
    w = 6
    pad = np.pad(need, w, mode="edge")
    low = np.min([pad[i:i + k] for i in range(2 * w + 1)], 0)
    g, out = 1.0, np.empty(k)
    for i, v in enumerate(low):
        g = v if v < g else g + (v - g) * .012
        out[i] = g
    out = np.convolve(np.pad(out, w // 2, mode="edge"), np.ones(w + 1) / (w + 1), "valid")[:k]
    return np.clip(x * np.interp(np.arange(x.shape[1]), np.arange(k) * hop + hop / 2, out), -ceiling, ceiling)


def write_wav(path, x):
    d = np.random.default_rng(1).random(x.shape) - .5
    with wave.open(path, "wb") as w:
        w.setnchannels(2), w.setsampwidth(2), w.setframerate(SR)
        w.writeframes(np.clip(np.round(x * 32767 + d), -32768, 32767).astype("<i2").T.tobytes())


def encode(x, out, q):
    with tempfile.TemporaryDirectory() as d:
        wav = os.path.join(d, "a.wav")
        write_wav(wav, x)
        subprocess.run(["oggenc", "-Q", "-q", str(q), "-s", "1", "-o", out, wav], check=True)


def render(path, out):
    sc = Score(path)
    with ProcessPoolExecutor(6) as ex:
        stems = {n: x for n, x in ex.map(stem, [(path, n) for n in sc.tracks]) if x is not None}
    if os.environ.get("STEMS"):
        for n, x in stems.items():
            np.save(os.path.join(os.environ["STEMS"], n + ".npy"), x.astype(np.float16))
    n = next(iter(stems.values())).shape[1]
    mix, wet = np.zeros((2, n)), np.zeros((2, n))
    for name, x in stems.items():
        o = sc.tracks[name]
        mix += x
        wet += x * float(o.get("rev", .12))
        if "echo" in o:                                                   # dotted-eighth ping-pong
            d = int(.75 * 60 / sc.tempo[0][1] * SR)
            for i in range(1, 4):
                e = np.zeros_like(x)
                e[:, d * i:] = (x if i % 2 else x[::-1])[:, :-d * i] * float(o["echo"]) * .55 ** (i - 1)
                e[i % 2] *= .45
                mix += e
                wet += e * .3
    mix += reverb(wet, float(sc.meta.get("room", 1.6)), 5200)
    end = int(round(sc.time(sc.total * 4) * SR))
    if sc.loop:                                                           # the tail goes under the start
        start = int(round(sc.offset * SR))
        tail, head = mix[:, end:], mix[:, :start]
        mix = mix[:, start:end].copy()
        mix[:, :tail.shape[1]] += tail
        mix[:, -start:] += head
    target = float(sc.meta.get("loudness", -13.5))
    mix *= 10 ** ((-16 - loudness(mix)) / 20)
    twice = np.concatenate([mix, mix], 1) if sc.loop else mix
    twice = compress(twice, -19, 2.0)
    twice *= 10 ** ((target - loudness(twice)) / 20)
    twice, gain = np.tanh(twice * .55) / .55, 1.0
    for _ in range(3):
        done = limit(twice * gain)
        gain *= 10 ** ((target - loudness(done)) / 20)
    twice = done
    mix = twice[:, mix.shape[1]:] if sc.loop else twice
    if not sc.loop:
        f = int(1.6 * SR)
        mix[:, -f:] *= np.cos(np.linspace(0, np.pi / 2, f)) ** 2
    encode(mix, out, sc.meta.get("quality", "4.5"))
    sc.midi(os.path.splitext(out)[0] + ".mid")
    print(f"{os.path.basename(out)}: {mix.shape[1] / SR:.3f} s, {loudness(mix):.1f} LUFS, peak {20 * math.log10(np.abs(mix).max()):.1f} dB, "
          f"{os.path.getsize(out) / 1e6:.2f} MB")


def check(path):
    """melody notes that clash: a long or stressed note one semitone from a chord tone, or outside chord and scale"""
    sc, bad, total, inside = Score(path), 0, 0, 0
    for n, es in sc.events.items():
        if not sc.tracks[n].get("role") in ("melody", "harmony"):
            continue
        for e in es:
            seen = set()
            for c in sc.chords:
                if c.beat >= e.beat + e.dur - 1e-6 or c.beat + c.dur <= e.beat + 1e-6:
                    continue
                span = min(c.beat + c.dur, e.beat + e.dur) - max(c.beat, e.beat)
                tones = {(c.root + t) % 12 for t in c.tones}
                for p in e.pitches:
                    total += 1
                    if p % 12 in tones:
                        inside += 1
                        continue
                    heavy = span >= 1 or (e.beat % 1 == 0 and span >= .75)
                    rub = (p - 1) % 12 in tones
                    if heavy and rub and c.name not in seen:
                        seen.add(c.name)
                        bad += 1
                        print(f"  {sc.bar_of(e.beat)} {n} pitch {p} ({'C C# D D# E F F# G G# A A# B'.split()[p % 12]}) over {c.name}, {span:g} beats")
    parts = [(e.beat, e.beat + e.dur, p, n) for n, es in sc.events.items() if sc.tracks[n].get("role") in ("melody", "harmony") for e in es for p in e.pitches]
    for a in parts:                                                       # two melodies a semitone apart at once
        for b in parts:
            if a[3] < b[3] and abs(a[2] - b[2]) % 12 in (1, 11) and min(a[1], b[1]) - max(a[0], b[0]) >= .5:
                bad += 1
                print(f"  {sc.bar_of(max(a[0], b[0]))} {a[3]} {a[2]} against {b[3]} {b[2]}")
    print(f"{os.path.basename(os.path.dirname(os.path.abspath(path)))}/{os.path.basename(path)}: {total} melody notes, {100 * inside / max(1, total):.0f} % chord tones, {bad} clashes")


if __name__ == "__main__":
    if len(sys.argv) == 4 and sys.argv[1] == "render":
        render(sys.argv[2], sys.argv[3])
    elif len(sys.argv) == 3 and sys.argv[1] == "check":
        check(sys.argv[2])
    else:
        sys.exit(__doc__)
