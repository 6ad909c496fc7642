#!/usr/bin/python3
"""draft.py SONG_FOLDER: writes the first draft of all five charts from the score (it OVERWRITES charts/*.txt).

What is heard decides what is played: melody notes become taps, long melody notes holds, slurs slides, '>' marks flicks,
hand-moved records scratches; drums fill the rests. A beam search then gives lanes and thumbs: pitch goes left to
right, runs alternate thumbs, a holding thumb stays out of the other's way.
"""
import os, sys
import band

# gap: shortest time between taps; grid: allowed sixteenths; fill: silence after which a drum hit is taken
# hold: shortest hold in seconds; free: gap for the free thumb during a hold; dbl: how readily both thumbs hit together
LEVEL = dict(
    Easy=dict(gap=.72, grid=4, fill=1.7, hold=.80, free=0, free_slide=0, dbl=9, node=.55, scr=.9, disc=.3, burst=0),
    Normal=dict(gap=.40, grid=2, fill=1.1, hold=.60, free=0, free_slide=0, dbl=3, node=.38, scr=.42, disc=.25, burst=0),
    Hard=dict(gap=.24, grid=1, fill=.42, hold=.42, free=.55, free_slide=0, dbl=2.4, node=.2, scr=.2, disc=.15, burst=0),
    Expert=dict(gap=.155, grid=1, fill=.17, hold=.33, free=.30, free_slide=.6, dbl=1.45, node=.12, scr=.12, disc=.13, burst=0),
    Vantic=dict(gap=.125, grid=1, fill=.155, hold=.33, free=.20, free_slide=.4, dbl=.9, node=.1, scr=.1, disc=.12, burst=1))
ORDER = list(LEVEL)


def build(sc, name, quiet):
    L, T = LEVEL[name], lambda s: sc.time(s / 4)
    rank = ORDER.index(name)
    total = sc.total * 16
    sec_of = [next(s for s in reversed(sc.sections) if s[1] <= b // 16 + 1) for b in range(total)]
    mel, drum, stab, fx, crash = {}, {}, {}, {}, set()
    for n, es in sc.events.items():
        o = sc.tracks[n]
        for e in es:
            s = round(e.beat * 4)
            if o.get("role") == "melody":
                mel.setdefault(s, e)
            elif o["voice"].startswith("kit"):
                w = {49: 3, 38: 2, 39: 2, 37: 1.6, 36: 1.5, 45: 1.8, 48: 1.8, 41: 1.8}.get(e.pitches[0], .4)
                if w == 3:
                    crash.add(s)
                drum[s] = drum.get(s, 0) + w * (1.15 if e.vel > 105 else 1 if e.vel > 70 else .6)
            elif o["voice"] == "fx" and e.pitches[0] in (1, 2, 3):
                fx[s] = e
            elif n in ("stabs", "brass", "gtrL", "strum", "piano", "keys"):
                stab[s] = 1.5
            elif n in ("gtr", "clean", "arp", "bass") and rank == 4:
                stab.setdefault(s, .8)
    heard = {round(b * 4) for b in sc.onsets()}

    def want(s):                                                   # lane that the pitch asks for, within its two bars
        ps = [mel[u].pitches[0] for u in range(s // 32 * 32, s // 32 * 32 + 32) if u in mel]
        return 1 + 4 * (mel[s].pitches[0] - min(ps) + (5 - min(5, max(ps) - min(ps))) / 2) / max(5, max(ps) - min(ps))
    start = quiet * 16
    items, busy = [], []                                           # busy: (from, to, kind) in sixteenths

    # slides from slurs
    group = []
    for s in sorted(mel):
        m = mel[s].mark
        if "(" in m:
            group = [s]
        elif group and "~" in m:
            group.append(s)
        if group and ")" in m:
            if T(group[-1]) - T(group[0]) < L["node"] * .7:         # too short at this level: a tap
                busy.append((group[1], group[-1], "mute"))
                group = []
                continue
            nodes = [group[0]]
            for g in group[1:]:
                if T(g) - T(nodes[-1]) >= L["node"] or g == group[-1]:
                    nodes.append(g)
            if len(nodes) > 2 and T(nodes[-1]) - T(nodes[-2]) < L["node"]:
                nodes.pop(-2)
            flick = ">" in m and rank > 0
            if group[0] >= start:
                lanes = [round(want(nodes[0]))]
                for a, b in zip(nodes, nodes[1:]):
                    d = mel[b].pitches[0] - mel[a].pitches[0]
                    step = (abs(d) + 2) // 3 if rank else 1
                    lanes.append(lanes[-1] + max(-2, min(2, (d > 0) - (d < 0)) * max(1, min(2, step)) if d else 0))
                while max(lanes) > 5:
                    lanes = [max(1, x - 1) for x in lanes]
                while min(lanes) < 1:
                    lanes = [min(5, x + 1) for x in lanes]
                end = nodes[-1]
                tail = end + mel[end].dur * 4
                if not flick and mel[end].dur >= 2 and T(tail) - T(end) > .8:   # a long last note is held
                    stop = int(tail) - 4
                    if stop in heard and stop > end:
                        nodes.append(stop)
                        lanes.append(lanes[-1])
                items.append(dict(s=nodes[0], end=nodes[-1], kind="slide", nodes=nodes, lanes=lanes, flick=flick))
                busy.append((nodes[0], nodes[-1], "slide"))
            busy.append((group[0], group[-1], "mute"))
            group = []
    # single flicks
    for s in sorted(mel):
        if ">" in mel[s].mark and ")" not in mel[s].mark and rank > 0 and s >= start:
            up = next((mel[u].pitches[0] - mel[s].pitches[0] for u in sorted(mel) if u > s), 1)
            items.append(dict(s=s, end=s, kind="slide", way=1 if up >= 0 else -1, nodes=[s], lanes=[max(1, min(5, round(want(s))))], flick=True))
            busy.append((s, s, "slide"))
    # records: scratches and stops
    last = -99
    for s in sorted(fx):
        p = fx[s].pitches[0]
        bar = (s // 16 + 1) * 16
        if s < start or p != 3 and (bar in mel or bar in crash) and T(bar) - T(s) < (.5, .4, .26, 0, 0)[rank]:
            continue                                               # leave room for the downbeat
        if p == 3:
            if rank >= 2:
                items.append(dict(s=s, end=s + 8, kind="stop"))
                busy.append((s, s + 7, "stop"))
        elif T(s) - last >= L["scr"] - 1e-3 and s % min(2 if rank > 2 else L["grid"], 4) == 0 or rank == 4 and T(s) - last >= .1:
            items.append(dict(s=s, end=s, kind="scratch", left=p == 1))
            last = T(s)
        busy.append((s - .5, s + .5, "scratch"))

    # candidates for taps and holds
    def clash(s, kinds, pad):
        return any(k in kinds and T(a) - pad < T(s) < T(b) + pad for a, b, k in busy)
    cand = []
    for s in range(start, total):
        if s % L["grid"]:
            continue
        metre = 2 if s % 16 == 0 else 1.4 if s % 8 == 0 else 1.1 if s % 4 == 0 else .5 if s % 2 == 0 else 0
        m = mel.get(s)
        if m and not clash(s, ("mute",), .001):
            cand.append((4 + metre + min(2, m.dur) * .4, s, "mel"))
        elif s in heard and (drum.get(s, 0) >= 1.3 or stab.get(s) and s % (4, 4, 2, 1, 1)[rank] == 0):
            alone = not any(u in mel for u in range(s // 16 * 16, s // 16 * 16 + 16))
            cand.append((metre + drum.get(s, 0) * .4 + stab.get(s, 0) * (1.6 if alone else .4), s, "drum"))
    taken = []

    def near(s, gap):
        return any(abs(T(s) - T(u)) < gap - 1e-3 for u in taken)
    holds = []
    for w, s, kind in sorted(cand, key=lambda c: (-c[0], c[1])):
        if kind != "mel" or near(s, L["gap"]) or clash(s, ("slide",), L["gap"] * .8) or clash(s, ("stop",), .1) or clash(s, ("scratch",), L["disc"]):
            continue
        taken.append(s)
    for s in sorted(taken):
        d = mel[s].dur * 4
        if d >= 8 and T(s + d) - T(s) >= L["hold"]:
            nxt = min([u for u in taken if u > s] + [x["s"] for x in items if x["s"] > s] + [total])
            end = int(s + d)
            room = (.4, .3, .22, .2, .2)[rank]
            while end > s and (end not in heard or end % 2 or T(nxt) - T(end) < room):
                end -= 1
            if end - s >= 4 and T(end) - T(s) >= L["hold"] * .75:
                holds.append((s, end))
    hold_at = dict(holds)
    # holds silence what the free thumb may not play
    def held(s):
        return next(((a, b) for a, b in holds if a < s <= b or a < s and T(s) - T(b) < min(.2, L["gap"])), None)
    for s in sorted(taken):
        h = held(s)
        if h and (not L["free"] or T(s) - T(h[0]) < L["free"] * .9):
            taken.remove(s)
            hold_at.pop(s, None)
    # drums fill the gaps, on the beat first
    for w, s, kind in sorted(cand, key=lambda c: (-c[0], c[1])):
        if kind != "drum":
            continue
        h = held(s)
        gap = max(L["fill"] * dict(intro=1.6, verse=1.35, break_=1.6, outro=1.2, last=.9).get(sec_of[s][0].replace("break", "break_"), 1), L["gap"])
        if h:
            if not L["free"] or s == h[1]:
                continue
            gap = max(L["free"], L["gap"])

        if clash(s, ("stop",), .1):
            continue
        if clash(s, ("slide",), max(L["gap"], .2)):
            if not L["free_slide"] or drum.get(s, 0) < 1.9 or s % 4:
                continue
            if any(x["kind"] == "stop" and x["s"] <= s <= x["end"] or x["kind"] == "slide" and s in (x["s"], x["end"]) for x in items):
                continue
            gap = L["free_slide"]
        if near(s, gap) or clash(s, ("scratch",), L["disc"]):
            continue
        if any(abs(T(s) - T(b)) < min(L["gap"], .2) for a, b in holds if b != s):
            continue
        taken.append(s)
    # short bursts of the drum fills in the hardest chart
    if L["burst"]:
        for s in range(start, total):
            run = s % 32 >= 28 and s in heard and T(s + 1) - T(s) > .1 and sec_of[s][0] in ("chorus", "last", "tag", "drop")
            if (drum.get(s, 0) >= 1.9 or run) and s % 16 >= 8 and s not in taken and not near(s, .084) and not held(s) \
                    and not clash(s, ("slide", "scratch", "stop"), .16) and sum(abs(T(s) - T(u)) < .42 for u in taken) < 8:
                taken.append(s)
    taken.sort()
    for i, s in enumerate(taken):
        both = 0
        if s in crash or s % 16 == 0 and s // 16 + 1 == sec_of[s][1]:
            both += 3
        if s in mel and s % 16 == 0:
            both += 1.1
        if s in mel and s % 4 == 0 and drum.get(s, 0) >= 1.9:
            both += .9
        both += dict(verse=-.3, intro=-.3, last=.35, tag=.35).get(sec_of[s][0], -.3 if sec_of[s][0] == "break" else 0)
        if s in mel and stab.get(s):
            both += .4
        room = min([T(s) - T(u) for u in taken[max(0, i - 1):i]] + [T(u) - T(s) for u in taken[i + 1:i + 2]] + [9])
        dbl = both >= L["dbl"] and room >= max(.16, L["gap"] * .9) and not held(s) and not clash(s, ("slide", "scratch"), .3)
        tune = s in mel and not clash(s, ("mute",), .001)
        items.append(dict(s=s, end=hold_at.get(s, s), kind="hold" if s in hold_at else "tap", dbl=dbl,
                          want=want(s) if tune else None, pitch=mel[s].pitches[0] if tune else None))
    items.sort(key=lambda x: (x["s"], x["end"]))
    worth, keep, least = dict(scratch=0, tap=1, hold=2, stop=3, slide=4), [], (.41, .28, .15, .1, .08)[rank]
    for x in items:
        while keep and x["s"] > keep[-1]["s"] and T(x["s"]) - T(keep[-1]["end"]) < least - 1e-3 and rank < 2:
            if worth[x["kind"]] <= worth[keep[-1]["kind"]]:
                x = None
                break
            keep.pop()
        if x:
            keep.append(x)
    items = keep
    return place(sc, items, name), items


def place(sc, items, name):
    """beam search: a state is (cost, per thumb (last time, lane, free from, lanes under it), last lane and pitch, choices)"""
    T = lambda s: sc.time(s / 4)
    beam = [(0.0, ((-9, 2, -9, ()), (-9, 4, -9, ())), (3, None), None)]
    wide = .9 if name in ("Easy", "Normal") else 1.0

    def use(cost, hands, h, t, lane, end, lanes):
        """one thumb takes a note; returns new cost and thumbs, or none"""
        last, was, free, _ = hands[h]
        if t < free:
            return None
        dt = max(.03, t - last)
        cost += (.17 / dt) ** 2 * 1.6 + (abs(lane - was) * .07 / dt if dt < .4 else 0) + (.45 if lane == was else 0)
        if lane == was and dt < .16:
            cost += 6
        side = (lane - 3) * (1 if h else -1)                       # >= 0: own half
        cost += .35 if side == 0 else 0 if side > 0 else 1.4 if side == -1 else 7
        o = hands[1 - h]
        if t < o[2]:                                               # the other thumb is holding
            span = o[3]
            if lane in span or (lane < max(span) if h else lane > min(span)):
                cost += 14
        elif t - o[0] < .35 and (lane < o[1] if h else lane > o[1]):
            cost += 4
        if lane == o[1] and t - o[0] < .2:
            cost += 6
        new = list(hands)
        new[h] = (end, lanes[-1] if lanes else lane, end + (.11 if end > t else 0), lanes)
        return cost, tuple(new)
    for it in items:
        t, end, out = T(it["s"]), T(it["end"]), []
        for cost, hands, (prev, pp), back in beam:
            opts = []
            if it["kind"] == "scratch":
                for h, lane in ((0, 0), (1, 6)):
                    r = use(cost + (0 if (h == 0) == it["left"] else 1.5), hands, h, t, 1 if h == 0 else 5, t, ())
                    if r:
                        opts.append((*r, [lane], prev, pp))
            elif it["kind"] == "stop":
                for h, lane in ((0, 0), (1, 6)):
                    r = use(cost, hands, h, t, 1 if h == 0 else 5, end, (lane,))
                    if r:
                        opts.append((*r, [lane], prev, pp))
            elif it["kind"] == "slide":
                ls, mid = it["lanes"], sum(it["lanes"]) / len(it["lanes"])
                for h in 0, 1:
                    r = use(cost + abs(mid - (2 if h == 0 else 4)) * .3, hands, h, t, ls[0], end, tuple(range(min(ls), max(ls) + 1)))
                    if r:
                        x = list(r[1])
                        x[h] = (end, ls[-1], end + .11, x[h][3])
                        opts.append((r[0], tuple(x), ls, ls[-1], None))
            else:
                for lane in range(1, 6):
                    c = cost
                    if it["want"] is not None:
                        c += abs(lane - it["want"]) ** 1.6 * .55 * wide
                        if pp is not None:
                            d = it["pitch"] - pp
                            if d and (lane - prev) * d <= 0:
                                c += .7 if lane == prev else 1.4
                            elif d == 0 and lane != prev:
                                c += .5
                    else:
                        c += .25 * abs(lane - (6 - prev)) + (.8 if lane == prev else 0)
                    for h in 0, 1:
                        r = use(c, hands, h, t, lane, end, (lane,) if end > t else ())
                        if not r:
                            continue
                        opts.append((r[0] + (3 if it["dbl"] else 0), r[1], [lane], lane, it["pitch"]))
                        if it["dbl"]:
                            for l2 in range(1, 6):
                                if (l2 > lane) == (h == 0) and l2 != lane and abs(l2 - lane) > 1:
                                    q = use(r[0] + .3 * abs(l2 + lane - 6) - .2, r[1], 1 - h, t, l2, t, ())
                                    if q:
                                        opts.append((*q, [lane, l2], lane, it["pitch"]))
                if it["pitch"] is None:
                    opts.append((cost + 5, hands, None, prev, pp))
            out += [(c, hs, (p, q), (back, lanes)) for c, hs, lanes, p, q in opts]
        if not out:                                                # no thumb left: the note is dropped
            out = [(c, hs, lp, (back, None)) for c, hs, lp, back in beam]
        out.sort(key=lambda x: x[0])
        seen, beam = set(), []
        for x in out:
            k = (x[1], x[2])
            if k not in seen:
                seen.add(k)
                beam.append(x)
                if len(beam) >= 90:
                    break
    back, res = beam[0][3], []
    while back:
        back, lanes = back
        res.append(lanes)
    return res[::-1]


def write(folder, sc, name, soflan, quiet):
    lanes, items = build(sc, name, quiet)
    at = lambda s: f"{s // 16 + 1}:{s % 16 / 4 + 1:g}"
    rank, rows = ORDER.index(name), []
    heard = {round(b * 4) for b in sc.onsets()}
    for k, (it, ls) in enumerate(zip(items, lanes)):
        if ls is None:
            continue
        s = it["s"]
        if it["kind"] == "scratch":
            rows.append((s, f"{at(s)} Scratch{'Left' if ls[0] == 0 else 'Right'} {ls[0]}"))
        elif it["kind"] == "stop":
            rows.append((s, f"{at(s)} StopStart {ls[0]} > {at(it['end'])} StopEnd {ls[0]}"))
        elif it["kind"] == "slide":
            nodes, out = it["nodes"], []
            for i, (n, lane) in enumerate(zip(nodes, ls)):
                fx = f" EffectType=1 EffectParameter={(lane - 1) / 4:g}" if len(nodes) > 1 and i < len(nodes) - 1 else ""
                if it["flick"] and i == len(nodes) - 1:
                    way = (ls[-1] - ls[-2]) if len(ls) > 1 else it["way"]
                    way = 1 if way >= 0 else -1
                    room = 5 - lane if way > 0 else lane - 1
                    if room < 1:
                        way, room = -way, 4
                    fx = f" Direction={way * min(room, 2 if rank > 2 else 1)}"
                out.append(f"{at(n)} Slide {lane}{fx}")
            rows.append((s, " > ".join(out)))
        else:
            tap = "Tap1" if s % 2 == 0 else "Tap2"
            if it["kind"] == "hold":
                end, lane, mids = it["end"], ls[0], []
                nxt = next((x for x in lanes[k + 1:k + 2] if x), [lane])[0]
                crowd = any(s <= x["s"] <= end for x in items[k + 1:k + 6]) or len(ls) > 1
                shift = 0 if crowd or rank < 1 else (nxt > lane) - (nxt < lane)
                step = 4 if rank < 2 else 2 if band_fast(sc, s) else 4
                if end - s >= 8 and rank >= 1:
                    mid = s + (end - s) // 2 // 4 * 4 or s + 4
                    if mid in heard and s < mid < end:
                        mids.append(f"{at(mid)} LongMiddle {lane}")
                to = min(5, max(1, lane + shift))
                rows.append((s, " > ".join([f"{at(s)} LongStart {lane}", *mids, f"{at(end)} LongEnd {to}"])))
            else:
                rows.append((s, f"{at(s)} {tap} {ls[0]}"))
            if len(ls) > 1:
                rows.append((s, f"{at(s)} {tap} {ls[1]}"))
    os.makedirs(os.path.join(folder, "charts"), exist_ok=True)
    with open(os.path.join(folder, "charts", f"{name.lower()}.txt"), "w") as f:
        if soflan and name == "Vantic":
            f.write("SoflanDataList\n" + "\n".join(soflan) + "\n\n")
        f.write("NoteDataList")
        sec = None
        for s, r in rows:
            now = next(x for x in reversed(sc.sections) if x[1] <= s // 16 + 1)
            if now != sec:
                f.write(f"\n; {now[0]}, bars {now[1]} to {now[1] + now[2] - 1}\n")
                sec = now
            f.write(r + "\n")


def band_fast(sc, s):
    return sc.bpm(s / 4) > 150


if __name__ == "__main__":
    folder = sys.argv[1]
    sc = band.Score(os.path.join(folder, "score.txt"))
    soflan = [x.strip() for x in sc.meta.get("soflan", "").split(",") if x.strip()]
    for name in ORDER:
        write(folder, sc, name, soflan, int(sc.meta.get("quiet", 2)) + (1 if name == "Easy" else 0))
