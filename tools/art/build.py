#!/usr/bin/env python3
"""Draws the whole kit, or parts of it:  build.py [PART ...] [NAME ...]   (the parts: see PARTS below)
Needs python3-yaml, python3-pil, librsvg2-bin and pngquant (Debian)."""
import io, itertools, os, re, subprocess, sys
from concurrent.futures import ThreadPoolExecutor
from PIL import Image
from cards import *
from covers import COVERS, logo
from mini import MINI, mini
import clubroom, emblems, events, items, overview, town
from shapes import box, each, put

OUT = os.path.normpath(os.path.join(HERE, '../../build/art')) # copy from there what content/pictures needs
SHOWN = ['neutral', 'smile', 'surprised', 'sad', 'determined']
pool = ThreadPoolExecutor(6)

def path(*p):
    f = os.path.join(OUT, *p); os.makedirs(os.path.dirname(f), exist_ok=True); return f
def render(text, w):
    text = re.sub(r'(<(?:rect|ellipse|path|polygon) [^>]*? )opacity=("[.\d]+")', r'\1fill-opacity=\2 stroke-opacity=\2', text)   # spares the renderer a whole sheet for each shape
    return Image.open(io.BytesIO(subprocess.run(['rsvg-convert', '-w', str(w)], input=text.encode(), capture_output=True, check=True).stdout)).convert('RGBA')
def png(im, f, small=True):
    im.save(f, optimize=True)
    if small: subprocess.run(['pngquant', '--force', '--strip', '--speed', '2', '--quality', '70-100', '--ext', '.png', f], check=False)
def jpg(im, f, limit):
    for q in range(93, 40, -4):
        im.convert('RGB').save(f, quality=q, optimize=True)   # progressive ones take twice as long to decode
        if os.path.getsize(f) < limit * 1000: return
def dump(d, f): yaml.safe_dump(d, open(f, 'w'), sort_keys=False, allow_unicode=True, default_flow_style=None, width=200)

def layer(s, f):
    """Render one layer, cut it to its content; where it goes on the 900 x 1200 sheet."""
    im = render(svg(900, 1200, s), 900); x0, y0, x1, y1 = im.getbbox() or (0, 0, 2, 2)
    box = (max(0, x0 - 2), max(0, y0 - 2), min(900, x1 + 2), min(1200, y1 + 2)); png(im.crop(box), f)
    return dict(file=os.path.relpath(f, path('characters', '')), at=[box[0], box[1]], size=[box[2] - box[0], box[3] - box[1]])

def character(k):
    c = CHARS[k]; b = BUILD[c['build']]; d = {'outfits': {}, 'head': {}}; neck = [CX, 430]
    for o in OUTFITS[k]:
        open(path('characters', k, f'{o}.svg'), 'w').write(svg(900, 1200, flat(figure(k, o))))
        for e in SHOWN: png(render(svg(900, 1200, flat(figure(k, o, e))), 900), path('characters', k, f'{o}_{e}.png'))
        L = dict(figure(k, o)); a = d['outfits'][o] = {}
        for n, pv in (('body', [CX, 1200]), ('arm_left', [CX - b['sh'] + 36, 530]), ('arm_right', [CX + b['sh'] - 36, 530])):
            a[n] = dict(layer(L[n], path('characters', k, 'layers', f'{o}_{n}.png')), pivot=pv)
    for n in ('hair_back', 'head', 'hair_front'): d['head'][n] = dict(layer(L[n], path('characters', k, 'layers', n + '.png')), pivot=neck if n == 'head' else [HEAD[0], HEAD[1] - 130])
    H = lambda n, s, pv: d['head'].__setitem__(n, dict(layer(on_head(c, s), path('characters', k, 'layers', n + '.png')), pivot=pv))
    E, Mo = [HEAD[0] - 5, HEAD[1] + 13], [HEAD[0] - 12, HEAD[1] + 92]
    H('eyes_open', eyes(c, EXPR['neutral']), E); H('eyes_closed', eyes(c, EXPR['neutral'], True), E)
    H('brows', brows(c, EXPR['neutral']), E)
    for n, m in (('closed', 'neutral'), ('half', 'half'), ('open', 'open')): H('mouth_' + n, mouth(c, m), Mo)
    for e in SHOWN[1:]: H('eyes_' + e, eyes(c, EXPR[e]), E); H('brows_' + e, brows(c, EXPR[e]), E); H('mouth_' + e, mouth(c, EXPR[e]['mouth']), Mo)
    for p, o in itertools.product(MINI, OUTFITS[k]):
        png(render(svg(400, 500, mini(k, p, o)), 400), path('characters', k, f'mini_{p}.png' if o == 'stage' else f'mini_{p}_{o}.png'))
    return k, d

def characters(only):
    f = path('characters', 'layers.yaml'); old = (yaml.safe_load(open(f)) or {}).get('characters', {}) if os.path.exists(f) else {}
    old.update(pool.map(character, [k for k in CHARS if not only or k in only]))
    dump({'sheet': [900, 1200], 'order': ['hair_back', 'body', 'arm_left', 'arm_right', 'head', 'mouth_*', 'eyes_*', 'brows*', 'hair_front'],
          'parents': {'body': None, 'arm_left': 'body', 'arm_right': 'body', 'head': 'body', 'hair_back': 'head', 'hair_front': 'head', 'eyes_*': 'head', 'brows*': 'head', 'mouth_*': 'head'},
          'characters': {k: old[k] for k in CHARS if k in old}}, f)
    dump({k: {n: c[n] for n in ('name', 'unit', 'instrument', 'portrait', 'colours')} for k, c in CHARS.items()}, path('characters', 'characters.yaml'))

def one_card(k):
    d = CARDS[k]; im = render(svg(1280, 720, card(d), '4 3 1272 715'), 1280); jpg(im, path('cards', k + '.jpg'), 250)
    a = d['actors'][d.get('icon_of', 0)]; s = min(720, (d.get('icon_size', 410)) * a['scale']); dx, dy = d.get('icon_shift', (0, 0))
    x = min(max(0, a['at'][0] + dx - s / 2), 1280 - s); y = min(max(0, a['at'][1] + dy - s / 2), 720 - s)
    png(im.convert('RGB').crop((round(x), round(y), round(x + s), round(y + s))).resize((256, 256), Image.LANCZOS), path('cards', k + '_icon.png'), False)
CARDS = load('cards')
def cards_(only):
    list(pool.map(one_card, [k for k in CARDS if not only or k in only]))
    dump({k: {'title': d['title'], 'characters': [a['who'] for a in d['actors']], 'scene': d['scene'], 'face': d['actors'][d.get('icon_of', 0)]['at'], **{n: d[n] for n in ('rarity',) if n in d}} for k, d in CARDS.items()}, path('cards', 'cards.yaml'))

def one_background(k):
    L = SCENES[k](); jpg(render(svg(1920, 1080, ''.join(s for _, s in L)), 1920), path('backgrounds', k + '.jpg'), 350)
    for i, (n, s) in enumerate(L):
        im = render(svg(1920, 1080, s), 1920); f = path('backgrounds', 'layers', f'{k}_{i}_{n}')
        jpg(im, f + '.jpg', 350) if i == 0 else png(im, f + '.png')
def backgrounds(only): list(pool.map(one_background, [k for k in SCENES if not only or k in only]))
def jackets(only):
    for k, f in COVERS.items():
        if not only or k in only: png(render(svg(512, 512, f()), 512).convert('RGB'), path('jackets', k + '.png'), False)
def logos(_):
    for n, a in (('on_dark', ()), ('on_light', (I, V))):
        s = svg(612, 330, logo(*a)); open(path('logo', f'zav_{n}.svg'), 'w').write(s); png(render(s, 1224), path('logo', f'zav_{n}.png'))

def wanted(names, only): return [k for k in names if not only or k in only]
def centred(s, w, h, f, k=1):
    """Save what is drawn around the origin of a w x h sheet, k times as large."""
    png(render(svg(w, h, s, f'{-w / 2} {-h / 2} {w} {h}'), round(w * k)), f)

def items_(only): list(pool.map(lambda k: centred(items.icon(k), 256, 256, path('items', k + '.png')), wanted(items.ITEMS, only)))

def view(s, v, k=1): return render(svg(v[2], v[3], s, '%s %s %s %s' % tuple(v)), round(v[2] * k))
def cut(s, v, f):
    """Render the part v of a drawing and cut it to its content; left, top, width and height of what is left."""
    im = view(s, v); b = im.getchannel('A').point(lambda a: 255 * (a > 2)).getbbox(); png(im.crop(b), f)
    return [v[0] + b[0], v[1] + b[1], b[2] - b[0], b[3] - b[1]]
def standing(who, pose, x, y, k): return g(mini(who, pose), f'translate({x},{y}) scale({k}) translate(-200,-486)')

def club_piece(theme, spot):
    T = clubroom.THEMES[theme]; draw = getattr(T, spot); s = draw(); f = path('club', theme, spot); d = {'name': draw.__doc__}
    if spot == 'background': b = clubroom.ROOM; jpg(view(s, b), f + '.jpg', 330)
    elif spot in clubroom.SHEET: b = clubroom.SHEET[spot]; png(view(s, b), f + '.png')
    else: b = cut(s, (0, 0, 960, 1080) if spot == 'frame' else clubroom.ROOM, f + '.png')
    if spot not in clubroom.SHEET: d['at'] = [b[0] + b[2] / 2, b[1] + b[3] / 2]
    side = max(b[2:]) * 1.14; usual = {'background': (460, 0, 1000), 'monitor': (670, 60, 580)}.get(spot, (b[0] + (b[2] - side) / 2, b[1] + (b[3] - side) / 2, side))
    x, y, side = getattr(draw, 'view', usual)
    tile = grect(0, 0, 256, 256, list(enumerate(T.tile))) + g(s, f'scale({256 / side}) translate({-x},{-y})')
    png(view(clip(box(0, 0, 256, 256, 30), tile), (0, 0, 256, 256)), f + '_icon.png')
    return spot, dict(d, size=list(b[2:]))
def club_preview(theme):
    T = clubroom.THEMES[theme]; L = [(500, each(lambda who, pose, x: standing(who, pose, x, 784, .44), clubroom.DANCERS))]
    for spot, (_, order) in clubroom.SPOTS.items():
        s = getattr(T, spot)(); s = {'booth': put(s, 867, 757, .27), 'disc': put(s, 100, 1000, .62)}.get(spot, s)
        L.append((order, s + g(s, 'translate(1920,0) scale(-1,1)') if spot in clubroom.MIRRORED + ('disc',) else s))
    jpg(view(''.join(s for _, s in sorted(L, key=lambda q: q[0])), (0, 0, 1920, 1080)), path('club', f'{theme}_preview.jpg'), 260)
def club_(_):
    themes = {t: dict(pool.map(lambda spot: club_piece(t, spot), clubroom.SPOTS)) for t in clubroom.THEMES}; list(pool.map(club_preview, themes))
    dump({'spots': {k: dict(ids=i, order=o, mirrored=k in clubroom.MIRRORED) for k, (i, o) in clubroom.SPOTS.items()}, 'themes': themes}, path('club', 'club.yaml'))

def town_object(k):
    x, y, w, h = cut(put(town.OBJECTS[k](), k=2), (-500, -840, 1000, 1080), path('town', 'objects', k + '.png'))
    return k, dict(size=[w, h], foot=[-x, y + h])
def town_place(k):
    whole = (0, 0, town.TW, town.TH)
    if k == 'overview': return jpg(view(overview.overview(), whole, 2), path('town', 'overview.jpg'), 950)
    d = town.PLACES[k]; s = flat(town.DRAW[k]()); jpg(view(s, whole, 2), path('town', k + '.jpg'), 750); x, y, side = d['icon']
    jpg(view(s + town.furnished(k), (x, y, side, side), 256 / side), path('town', k + '_icon.jpg'), 30); who = itertools.cycle(CHARS)
    jpg(view(s + town.furnished(k, [(y, standing(next(who), 'idle', x, y, .4)) for spot in d['spots'] for x, y in spot]), whole, .75), path('town', k + '_preview.jpg'), 260)
def town_(only):
    list(pool.map(town_place, wanted([*town.PLACES, 'overview'], only))); up = lambda x, y: [round(2 * x), round(2 * (town.TH - y))]; places = {}
    for k, d in town.PLACES.items():
        places[k] = dict(name=d['name'], on_overview=up(*d['pin']), **{n: [[up(*p) for p in row] for row in d[n]] for n in ('spots', 'walks')}, objects=[[o, *up(x, y)] for o, x, y in d['objects']])
        if 'screen' in d: x, y, w, h = d['screen']; places[k]['screen'] = dict(middle=up(x + w / 2, y + h / 2), size=[2 * w, 2 * h])
    dump(dict(size=[2 * town.TW, 2 * town.TH], figure_scale=.8, places=places, objects=dict(pool.map(town_object, town.OBJECTS))), path('town', 'town.yaml'))

def small_pictures(folder, A, only):
    list(pool.map(lambda k: centred(*A[k][:3], path(folder, k + '.png'), A[k][3]), [k for k in A if not only or set(k.split('/')) & set(only)]))

PARTS = dict(characters=characters, cards=cards_, backgrounds=backgrounds, jackets=jackets, logo=logos, items=items_, club=club_, town=town_,
             emblems=lambda only: small_pictures('emblems', emblems.pictures(), only), events=lambda only: small_pictures('events', events.pictures(), only))
if __name__ == '__main__':
    A = sys.argv[1:]; only = [a for a in A if a not in PARTS]
    for n, f in PARTS.items():
        if n in A or not [a for a in A if a in PARTS]: f(only); print(n, 'done')
