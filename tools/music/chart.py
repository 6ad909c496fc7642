#!/usr/bin/python3
"""chart.py: reads chart texts (form: content/songs/README.md).

  chart.py check CHART...          links, lanes, overlaps, fingers, density, distance to the arrangement
  chart.py show CHART [BAR [BARS]] lanes as rows, sixteenths as columns, four bars a line
"""
import os, sys
import band

TYPES = "Tap1 Tap2 ScratchLeft ScratchRight StopStart StopEnd LongStart LongMiddle LongEnd Slide".split()
FIELDS = ("Direction", "EffectType", "EffectParameter")
# shortest time between two notes and most notes in any second, by difficulty: guides for the checker
LIMITS = dict(Easy=(.30, 3), Normal=(.20, 5), Hard=(.12, 8), Expert=(.09, 11), Vantic=(.075, 14))


def beat(text):
    """'bar:beat' to quarter notes from 1:1; the beat may be a sum such as 2+1/3"""
    bar, _, b = text.partition(":")
    return (int(bar) - 1) * 4 + sum(float(n) / float(d or 1) for n, _, d in (p.partition("/") for p in (b or "1").split("+"))) - 1


class Chart:
    def __init__(self, path):
        self.path, self.soflan, self.chains, part = path, [], [], None
        self.difficulty = os.path.basename(path).removesuffix(".txt").capitalize()
        self.score = band.Score(os.path.join(os.path.dirname(os.path.abspath(path)), "..", "score.txt"))
        for no, line in enumerate(open(path, encoding="utf-8"), 1):
            line = line.split(";")[0].strip()
            if not line:
                continue
            try:
                if line in ("SoflanDataList", "NoteDataList"):
                    part = line
                elif part == "SoflanDataList":
                    b, m, f = line.split()
                    self.soflan.append((beat(b), float(m), int(f)))
                else:
                    chain = []
                    for node in line.split(">"):
                        b, t, lane, *more = node.split()
                        n = dict(beat=beat(b), Type=TYPES.index(t), LaneId=int(lane), line=no)
                        for m in more:
                            k, v = m.split("=")
                            if k not in FIELDS:
                                raise ValueError("unknown field " + k)
                            n[k] = float(v) if k == "EffectParameter" else int(v)
                        n["Time"] = self.score.time(n["beat"])
                        chain.append(n)
                    self.chains.append(chain)
            except Exception as e:
                sys.exit(f"{path}:{no}: {e!r}: {line}")

    def notes(self):
        return sorted((n for c in self.chains for n in c), key=lambda n: (n["Time"], n["LaneId"]))


def check(path):
    ch, errs = Chart(path), []
    sc, diff = ch.score, ch.difficulty
    say = lambda n, t: errs.append(f"  line {n['line']} ({sc.bar_of(n['beat'])}): {t}")
    holds, heads = [], []
    for c in ch.chains:
        names = [TYPES[n["Type"]] for n in c]
        for a, b in zip(c, c[1:]):
            if b["beat"] <= a["beat"]:
                say(b, "a chain must run forward")
        kind = names[0]
        ok = (len(c) == 1 and kind in ("Tap1", "Tap2", "ScratchLeft", "ScratchRight") or names == ["StopStart", "StopEnd"]
              or len(c) > 1 and kind == "LongStart" and names[-1] == "LongEnd" and set(names[1:-1]) <= {"LongMiddle"}
              or set(names) == {"Slide"} and (len(c) > 1 or c[0].get("Direction")))
        if not ok:
            say(c[0], "no such chain: " + " > ".join(names))
        for n in c:
            t, lane, d = TYPES[n["Type"]], n["LaneId"], n.get("Direction", 0)
            disc = t in ("ScratchLeft", "ScratchRight", "StopStart", "StopEnd")
            if disc and lane not in (0, 6) or not disc and not 1 <= lane <= 5 or t == "ScratchLeft" and lane != 0 or t == "ScratchRight" and lane != 6:
                say(n, f"{t} on lane {lane}")
            if d and (t != "Slide" or not 1 <= lane + d <= 5 or n is not c[-1]):
                say(n, f"Direction {d} on {t} lane {lane}")
        heads.append((c[0]["Time"], c[0]["LaneId"], c[0]))
        if len(c) > 1:
            holds.append((c[0]["Time"], c[-1]["Time"], c))
    heads.sort(key=lambda h: h[:2])
    for i, (t, lane, n) in enumerate(heads):                      # fingers down at each head
        same = [h for h in heads[max(0, i - 4):i + 5] if abs(h[0] - t) < .004]
        busy = [h for h in holds if h[0] < t - .004 and h[1] > t + .004]
        if len(same) + len(busy) > 2:
            say(n, f"{len(same) + len(busy)} fingers at once")
        for h in busy:
            here = [x["LaneId"] for x in h[2]]
            if lane in here and n not in h[2]:
                say(n, f"lane {lane} is under a held chain")
            if h[2][0]["Type"] == 9 and n["Type"] == 9 and n not in h[2]:
                say(n, "two slides at once")
        for o in heads[i + 1:i + 4]:
            if o[1] == lane and o[0] - t < .11:
                say(o[2], f"same lane again after {1000 * (o[0] - t):.0f} ms")
    for a, b, c in holds:                                         # the thumb that stays free
        inside = [h for h in heads if a + .004 < h[0] < b - .004]
        for p, q in zip(inside, inside[1:]):
            if q[0] - p[0] < .14:
                say(q[2], "too quick for one thumb")
    ns = ch.notes()
    times = sorted({round(n["Time"], 4) for n in ns})
    gaps = [b - a for a, b in zip(times, times[1:])]
    dens = max(sum(t <= u < t + 1 for u in [n["Time"] for n in ns]) for t in times)
    gmin, dmax = LIMITS[diff]
    if min(gaps) < gmin - 1e-3:
        errs.append(f"  notes {min(gaps) * 1000:.0f} ms apart, guide for {diff} is {gmin * 1000:.0f}")
    if dens > dmax:
        errs.append(f"  {dens} notes in one second, guide for {diff} is {dmax}")
    on = [sc.time(b) for b in sc.onsets()] + [sc.time(e.beat + e.dur) for es in sc.events.values() for e in es if e.dur >= 1]
    on.sort()
    import bisect
    far = 0.0
    for n in ns:
        i = bisect.bisect(on, n["Time"])
        d = min(abs(n["Time"] - x) for x in on[max(0, i - 1):i + 1])
        far = max(far, d)
        if d > .002:
            say(n, f"{d * 1000:.0f} ms from anything heard")
    if times[0] < 2:
        errs.append(f"  first note at {times[0]:.2f} s: too early to read")
    k = dict(pairs=len(heads) - len({round(h[0], 4) for h in heads}))
    for n in ns:
        name = "flick" if n.get("Direction") else TYPES[n["Type"]].rstrip("12").replace("Left", "").replace("Right", "")
        k[name] = k.get(name, 0) + 1
    span = times[-1] - times[0]
    print(f"{sc.meta['title']:23} {diff:7} {len(ns):4} notes, {len(ns) / span:4.1f}/s, peak {dens:2}/s, gap {min(gaps) * 1000:3.0f} ms, "
          f"to onset {far * 1000:.1f} ms | " + " ".join(f"{a} {b}" for a, b in sorted(k.items())) + (f" | {len(errs)} PROBLEMS" if errs else " | ok"))
    print("\n".join(errs[:12])) if errs else None
    return not errs


def show(path, first=1, count=999):
    """o tap  < > scratch  S..E disc hold  [..:..] long  s-s slide  v flick"""
    ch = Chart(path)
    last = min(ch.score.total, first + count - 1)
    rows = [["." if i % 4 == 0 else " " for i in range(ch.score.total * 16 + 1)] for _ in range(7)]
    for c in ch.chains:
        for a, b in zip(c, c[1:]):
            p, q = round(a["beat"] * 4), round(b["beat"] * 4)
            for s in range(p + 1, q):
                rows[round(a["LaneId"] + (b["LaneId"] - a["LaneId"]) * (s - p) / (q - p))][s] = "-" if a["Type"] == 9 else "="
    for c in ch.chains:
        for n in c:
            rows[n["LaneId"]][round(n["beat"] * 4)] = "v" if n.get("Direction") else "oo<>SE[:]s"[n["Type"]]
    for b in range(first, last + 1, 4):
        name = next(x[0] for x in reversed(ch.score.sections) if x[1] <= b)
        print(f"bar {b} {name}")
        for lane in range(7):
            print(lane, "|".join("".join(rows[lane][(k - 1) * 16:k * 16]) for k in range(b, min(b + 4, last + 1))))


if __name__ == "__main__":
    if len(sys.argv) > 2 and sys.argv[1] == "show":
        sys.exit(show(sys.argv[2], *map(int, sys.argv[3:])))
    if len(sys.argv) > 2 and sys.argv[1] == "check":
        sys.exit(not all([check(p) for p in sys.argv[2:]]))
    sys.exit(__doc__)
