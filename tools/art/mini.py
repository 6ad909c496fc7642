"""The small big-headed figure, 400 x 500, in any outfit."""
from figure import *
MINI = load('mini')

def shorter(h):
    """Long hair ends at the waist of the small body."""
    f = lambda t: ' '.join(f"{p[0]},{80 + (p[1] - 80) * .42 if p[1] > 80 else p[1]}{'!' if p[2] else ''}" for p in pts(t))
    return {k: [x if x.startswith('cloud') else f(x) for x in v] if isinstance(v, list) else v if v.startswith('cloud') else f(v) for k, v in h.items()}

def mini(key, pose, outfit='stage'):
    p = MINI[pose]; c = CHARS[key]; o = OUTFITS[key][outfit]; h = shorter(HAIR[c['hairstyle']]); e = dict(EXPR[p['face']])
    m = dict(c, eyes=1.36 if c.get('lash', 1) > .5 else 1.26, jaw=1.05, chin=-9, mini=True, open=1.04 * c.get('open', 1), brow=c.get('brow', 1) * .95, glasses=None)
    u = o.get('outer') or {}; top = col(o['top']['colour']); oc = col(u.get('colour') or o['top']['colour']); bc = col(o['bottom']['colour'])
    long = u.get('sleeve', True) if u else True; sl = oc if (u and long) else top; short = not (u and long) and o['top'].get('sleeve') in ('short', 'rolled')
    w = 42 if c['build'] == 'slim' else 48; X = 200; M = lambda x, y: (X + x, y)
    fx = p['feet']; kn = p.get('knees', [fx[0], 430, fx[2], 430]); s = ''
    skirt = o['bottom']['kind'] == 'skirt'
    for i in (0, 2):   # legs and boots
        hip = M(-18 if i == 0 else 18, 386); k = M(kn[i], kn[i + 1]); f = M(fx[i], fx[i + 1] - 10); d = -1 if i == 0 else 1
        s += form(limb([hip, k, f], [36, 31, 27]), dark(bc, .5) if skirt else bc, dark(bc), (-8, 0)) + form(f'M{f[0]-15} {f[1]-16}H{f[0]+15}V{f[1]+2}Q{f[0]+15+d*9} {f[1]+18} {f[0]+8+d*9} {f[1]+18}H{f[0]-12+d*5}Q{f[0]-18+d*2} {f[1]+16} {f[0]-15} {f[1]-2}Z', PAL['ink'], PAL['night'], (-6, 0)) + rect(f[0] - 15, f[1] - 17, 30, 6, c['accent'], 3)
    b = shape([(X - 24, 284), (X + 24, 284), (X + w, 302), (X + w - 5, 350), (X + w, 398, 1), (X - w, 398, 1), (X - w + 5, 350), (X - w, 302)], top)
    if skirt: b = form([(X - w + 6, 352, 1), (X + w - 6, 352, 1), (X + w + 26, 428, 1), (X, 436), (X - w - 26, 428, 1)], bc, None, (-12, 0), line([(X - 12, 366), (X - 22, 430)], dark(bc), 4) + line([(X + 14, 366), (X + 22, 430)], dark(bc), 4)) + form([(X - 24, 284), (X + 24, 284), (X + w, 302), (X + w - 8, 362, 1), (X - w + 8, 362, 1), (X - w, 302)], top, None, (-9, 0))
    if u:
        hem = 398 + (26 if u['hem'] > 1100 else 0) - (10 if u['hem'] < 900 else 0); gap = 0 if u.get('closed') else 12
        for k in (-1, 1):
            b += form([(X + k * 20, 280, 1), (X + k * w, 300), (X + k * (w - 4), 350), (X + k * (w + 4), hem, 1), (X + k * (gap + 4 if gap else 0), hem, 1), (X + k * gap, 330)], oc, None, (-7, 0))
            if u.get('piping'): b += line([(X + k * max(gap, 1), 300), (X + k * gap, 340), (X + k * (gap + 4 if gap else 1), hem)], col(u['piping']), 4)
        if u.get('braid'): b += ''.join(line([(X - 24, y), (X + 24, y)], col(u['braid']), 5) for y in (318, 336, 354, 372))
    x = o.get('extras') or {}
    if 'sash' in x: b += rect(X - w + 4, 350, 2 * w - 8, 16, col(x['sash']), 4)
    if 'kerchief' in x: b += fill(f'M{X-30} 284H{X+30}L{X} 322Z', col(x['kerchief']))
    ar = ''
    for i in (0, 2):
        k = -1 if i == 0 else 1; S = M(k * (w - 9), 308); E = M(p['elbows'][i], p['elbows'][i + 1]); H = M(p['hands'][i], p['hands'][i + 1])
        mid = ((E[0] + H[0]) / 2, (E[1] + H[1]) / 2)
        d = math.dist(E, H); dx, dy = (H[0] - E[0]) / d, (H[1] - E[1]) / d
        ar += ell(H[0] + dx * 9, H[1] + dy * 9, 13, 13, c['skin']) + line([(H[0] + dx * 2, H[1] + dy * 2), (H[0] + dx * 8 - k * abs(dy) * 14, H[1] + dy * 8 + abs(dx) * -12)], c['skin'], 8)
        ar += form(limb([S, E, H], [27, 24, 20]), c['skin'], skin_shade(c['skin']), (-6, 0)) if short else ''
        ar += form(limb([S, E] if short else [S, E, mid, H], [29, 28] if short else [29, 27, 26, 25]), sl, None, (-7, -1))
    H = lambda q: g(q, f"rotate({p['tilt']},{X},280) translate({X + 2},192) scale(.765)")
    glass = g(glasses(c), 'translate(0,0) scale(1.08)') if c.get('glasses') else ''
    small = g(mouth(m, e['mouth']), 'translate(0,-6)')
    r = H(hair_back(m, h)) + s + b + ar + H(head(m, h) + small + eyes(m, e) + g(brows(m, e), 'translate(0,-9)') + glass + hair_front(m, h) + (headphones_on(PAL['mint']) if 'headphones' in x else ''))
    return ell(X, 488, 74 - p.get('lift', 0) * 2, 8, PAL['ink'], 'opacity=".22"') + g(r, f"translate(0,{-p.get('lift', 0)}) rotate({p['lean']},{X},470)")
