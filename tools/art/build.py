#!/usr/bin/python3
"""Draws the whole kit, or parts of it:  build.py [PART ...] [NAME ...]   (the parts: see PARTS below)

Every picture is an SVG text that functions put together from smaller ones: vec.py has the outlines and colours, shapes.py small
motifs, face.py, figure.py and legs.py the characters. The other files draw one part each.
Needs python3-yaml, python3-pil, librsvg2-bin and pngquant (Debian)."""
import io, itertools, os, re, subprocess, sys
from concurrent.futures import ThreadPoolExecutor
from PIL import Image
from cards import *
from covers import COVERS, logo
from mini import MINI, mini
import clubroom, emblems, events, items, overview, town
from shapes import box, each, place

OUT = os.path.normpath(os.path.join(HERE, '../../build/art'))  # copy from there what content/pictures needs
SHOWN = ['neutral', 'smile', 'surprised', 'sad', 'determined']
pool = ThreadPoolExecutor(6)


def output(*names):
    file = os.path.join(OUT, *names)
    os.makedirs(os.path.dirname(file), exist_ok=True)
    return file


def render(text, width):
    text = re.sub(
        r'(<(?:rect|ellipse|path|polygon) [^>]*? )opacity=("[.\d]+")', r'\1fill-opacity=\2 stroke-opacity=\2', text
    )  # spares the renderer a whole sheet for each shape
    return Image.open(
        io.BytesIO(
            subprocess.run(['rsvg-convert', '-w', str(width)], input=text.encode(), capture_output=True, check=True).stdout
        )
    ).convert('RGBA')


def save_png(image, file, small=True):
    image.save(file, optimize=True)
    if small:
        subprocess.run(
            ['pngquant', '--force', '--strip', '--speed', '2', '--quality', '70-100', '--ext', '.png', file], check=False
        )


def save_jpg(image, file, limit):
    for quality in range(93, 40, -4):
        image.convert('RGB').save(file, quality=quality, optimize=True)  # progressive ones take twice as long to decode
        if os.path.getsize(file) < limit * 1000:
            return


def save_yaml(data, file):
    yaml.safe_dump(data, open(file, 'w'), sort_keys=False, allow_unicode=True, default_flow_style=None, width=200)


def layer(drawing, file, top=0, height=1200):
    """Render one layer, cut it to its content; where it goes on the 900 x 1200 sheet."""
    image = render(svg(900, height, drawing, f'0 {top} 900 {height}'), 900)
    x0, y0, x1, y1 = image.getbbox() or (0, 0, 2, 2)
    box = (max(0, x0 - 2), max(0, y0 - 2), min(900, x1 + 2), min(height, y1 + 2))
    save_png(image.crop(box), file)
    return dict(
        file=os.path.relpath(file, output('characters', '')),
        at=[box[0], top + box[1]],
        size=[box[2] - box[0], box[3] - box[1]],
    )


def draw_character(key):
    who = CHARACTERS[key]
    build = BUILDS[who['build']]
    layers = {'outfits': {}, 'head': {}}
    neck = [CX, 430]
    for outfit in OUTFITS[key]:
        open(output('characters', key, f'{outfit}.svg'), 'w').write(svg(900, 1200, flat(figure(key, outfit))))
        for expression in SHOWN:
            save_png(
                render(svg(900, 1200, flat(figure(key, outfit, expression))), 900),
                output('characters', key, f'{outfit}_{expression}.png'),
            )
        drawn = dict(figure(key, outfit))
        entries = layers['outfits'][outfit] = {}
        for name, pivot in (
            ('body', [CX, 1200]), ('arm_left', [CX - build['shoulder'] + 36, 530]),
            ('arm_right', [CX + build['shoulder'] - 36, 530]),
        ):
            entries[name] = dict(layer(drawn[name], output('characters', key, 'layers', f'{outfit}_{name}.png')), pivot=pivot)
        # What is below the sheet; the body covers its upper edge.
        file = output('characters', key, 'layers', f'{outfit}_legs.png')
        entries['legs'] = dict(layer(drawn['body'], file, 1180, 760), pivot=[CX, 1200])
    for name in ('hair_back', 'head', 'hair_front'):
        layers['head'][name] = dict(
            layer(drawn[name], output('characters', key, 'layers', name + '.png')),
            pivot=neck if name == 'head' else [HEAD[0], HEAD[1] - 130],
        )

    def add_to_head(name, drawing, pivot):
        file = output('characters', key, 'layers', name + '.png')
        layers['head'][name] = dict(layer(on_head(who, drawing), file), pivot=pivot)

    eyes_at, mouth_at = [HEAD[0] - 5, HEAD[1] + 13], [HEAD[0] - 12, HEAD[1] + 92]
    add_to_head('eyes_open', eyes(who, EXPRESSIONS['neutral']), eyes_at)
    add_to_head('eyes_closed', eyes(who, EXPRESSIONS['neutral'], True), eyes_at)
    add_to_head('brows', brows(who, EXPRESSIONS['neutral']), eyes_at)
    for name, kind in (('closed', 'neutral'), ('half', 'half'), ('open', 'open')):
        add_to_head('mouth_' + name, mouth(who, kind), mouth_at)
    for expression in SHOWN[1:]:
        add_to_head('eyes_' + expression, eyes(who, EXPRESSIONS[expression]), eyes_at)
        add_to_head('brows_' + expression, brows(who, EXPRESSIONS[expression]), eyes_at)
        add_to_head('mouth_' + expression, mouth(who, EXPRESSIONS[expression]['mouth']), mouth_at)
    for pose, outfit in itertools.product(MINI, OUTFITS[key]):
        save_png(
            render(svg(400, 500, mini(key, pose, outfit)), 400),
            output('characters', key, f'mini_{pose}.png' if outfit == 'stage' else f'mini_{pose}_{outfit}.png'),
        )
    return key, layers


def draw_characters(only):
    file = output('characters', 'layers.yaml')
    old = (yaml.safe_load(open(file)) or {}).get('characters', {}) if os.path.exists(file) else {}
    old.update(pool.map(draw_character, [key for key in CHARACTERS if not only or key in only]))
    save_yaml(
        {
            'sheet': [900, 1200],
            'order': [
                'hair_back', 'legs', 'body', 'arm_left', 'arm_right', 'head', 'mouth_*', 'eyes_*', 'brows*', 'hair_front',
            ],
            'parents': {
                'body': None,
                'legs': 'body',
                'arm_left': 'body',
                'arm_right': 'body',
                'head': 'body',
                'hair_back': 'head',
                'hair_front': 'head',
                'eyes_*': 'head',
                'brows*': 'head',
                'mouth_*': 'head',
            },
            'characters': {key: old[key] for key in CHARACTERS if key in old},
        },
        file,
    )
    save_yaml(
        {
            key: {name: who[name] for name in ('name', 'unit', 'instrument', 'portrait', 'colours')}
            for key, who in CHARACTERS.items()
        },
        output('characters', 'characters.yaml'),
    )


def draw_card(key):
    data = CARDS[key]
    image = render(svg(1280, 720, card(data), '4 3 1272 715'), 1280)
    save_jpg(image, output('cards', key + '.jpg'), 250)
    actor = data['actors'][data.get('icon_of', 0)]
    side = min(720, (data.get('icon_size', 410)) * actor['scale'])
    dx, dy = data.get('icon_shift', (0, 0))
    x = min(max(0, actor['at'][0] + dx - side / 2), 1280 - side)
    y = min(max(0, actor['at'][1] + dy - side / 2), 720 - side)
    save_png(
        image.convert('RGB').crop((round(x), round(y), round(x + side), round(y + side))).resize((256, 256), Image.LANCZOS),
        output('cards', key + '_icon.png'), False,
    )


CARDS = load_data('cards')


def draw_cards(only):
    list(pool.map(draw_card, [key for key in CARDS if not only or key in only]))
    save_yaml(
        {
            key: {
                'title': data['title'],
                'characters': [actor['who'] for actor in data['actors']],
                'scene': data['scene'],
                'face': data['actors'][data.get('icon_of', 0)]['at'],
                **{name: data[name] for name in ('rarity',) if name in data},
            }
            for key, data in CARDS.items()
        },
        output('cards', 'cards.yaml'),
    )


def draw_background(key):
    layers = SCENES[key]()
    save_jpg(render(svg(1920, 1080, ''.join(drawing for _, drawing in layers)), 1920), output('backgrounds', key + '.jpg'), 350)
    for i, (name, drawing) in enumerate(layers):
        image = render(svg(1920, 1080, drawing), 1920)
        file = output('backgrounds', 'layers', f'{key}_{i}_{name}')
        save_jpg(image, file + '.jpg', 350) if i == 0 else save_png(image, file + '.png')


def draw_backgrounds(only):
    list(pool.map(draw_background, [key for key in SCENES if not only or key in only]))


def draw_jackets(only):
    for key, draw in COVERS.items():
        if not only or key in only:
            save_png(render(svg(512, 512, draw()), 512).convert('RGB'), output('jackets', key + '.png'), False)


def draw_logos(_):
    for name, colours in (('on_dark', ()), ('on_light', (INK, VIOLET))):
        drawing = svg(612, 330, logo(*colours))
        open(output('logo', f'zav_{name}.svg'), 'w').write(drawing)
        save_png(render(drawing, 1224), output('logo', f'zav_{name}.png'))


def wanted(names, only):
    return [name for name in names if not only or name in only]


def save_centred(drawing, width, height, file, scale=1):
    """Save what is drawn around the origin of a w x h sheet, k times as large."""
    save_png(render(svg(width, height, drawing, f'{-width / 2} {-height / 2} {width} {height}'), round(width * scale)), file)


def draw_items(only):
    list(
        pool.map(lambda key: save_centred(items.icon(key), 256, 256, output('items', key + '.png')), wanted(items.ITEMS, only))
    )


def view(drawing, area, scale=1):
    return render(svg(area[2], area[3], drawing, '%s %s %s %s' % tuple(area)), round(area[2] * scale))


def save_cut(drawing, area, file):
    """Render the part v of a drawing and cut it to its content; left, top, width and height of what is left."""
    image = view(drawing, area)
    bounds = image.getchannel('A').point(lambda a: 255 * (a > 2)).getbbox()
    save_png(image.crop(bounds), file)
    return [area[0] + bounds[0], area[1] + bounds[1], bounds[2] - bounds[0], bounds[3] - bounds[1]]


def standing(who, pose, x, y, scale):
    return group(mini(who, pose), f'translate({x},{y}) scale({scale}) translate(-200,-486)')


def draw_club_piece(theme, spot):
    room = clubroom.THEMES[theme]
    draw = getattr(room, spot)
    drawing = draw()
    file = output('club', theme, spot)
    data = {'name': draw.__doc__}
    if spot == 'background':
        bounds = clubroom.ROOM
        save_jpg(view(drawing, bounds), file + '.jpg', 330)
    elif spot in clubroom.SHEET:
        bounds = clubroom.SHEET[spot]
        save_png(view(drawing, bounds), file + '.png')
    else:
        bounds = save_cut(drawing, (0, 0, 960, 1080) if spot == 'frame' else clubroom.ROOM, file + '.png')
    if spot not in clubroom.SHEET:
        data['at'] = [bounds[0] + bounds[2] / 2, bounds[1] + bounds[3] / 2]
    side = max(bounds[2:]) * 1.14
    usual = {'background': (460, 0, 1000), 'monitor': (670, 60, 580)}.get(
        spot, (bounds[0] + (bounds[2] - side) / 2, bounds[1] + (bounds[3] - side) / 2, side)
    )
    x, y, side = getattr(draw, 'view', usual)
    tile = gradient_rect(0, 0, 256, 256, list(enumerate(room.tile))) + group(
        drawing, f'scale({256 / side}) translate({-x},{-y})'
    )
    save_png(view(clip(box(0, 0, 256, 256, 30), tile), (0, 0, 256, 256)), file + '_icon.png')
    return spot, dict(data, size=list(bounds[2:]))


def draw_club_preview(theme):
    room = clubroom.THEMES[theme]
    layers = [(500, each(lambda who, pose, x: standing(who, pose, x, 784, 0.44), clubroom.DANCERS))]
    for spot, (_, order) in clubroom.SPOTS.items():
        drawing = getattr(room, spot)()
        drawing = {'booth': place(drawing, 867, 757, 0.27), 'disc': place(drawing, 100, 1000, 0.62)}.get(spot, drawing)
        layers.append(
            (
                order,
                drawing + group(drawing, 'translate(1920,0) scale(-1,1)') if spot in clubroom.MIRRORED + ('disc',) else drawing,
            )
        )
    save_jpg(
        view(''.join(drawing for _, drawing in sorted(layers, key=lambda q: q[0])), (0, 0, 1920, 1080)),
        output('club', f'{theme}_preview.jpg'), 260,
    )


def draw_club(_):
    themes = {theme: dict(pool.map(lambda spot: draw_club_piece(theme, spot), clubroom.SPOTS)) for theme in clubroom.THEMES}
    list(pool.map(draw_club_preview, themes))
    save_yaml(
        {
            'spots': {
                k: dict(ids=ids, order=order, mirrored=k in clubroom.MIRRORED) for k, (ids, order) in clubroom.SPOTS.items()
            },
            'themes': themes,
        },
        output('club', 'club.yaml'),
    )


def draw_town_object(key):
    x, y, w, h = save_cut(
        place(town.OBJECTS[key](), scale=2), (-500, -840, 1000, 1080), output('town', 'objects', key + '.png')
    )
    return key, dict(size=[w, h], foot=[-x, y + h])


def draw_town_place(key):
    whole = (0, 0, town.TOWN_WIDTH, town.TOWN_HEIGHT)
    if key == 'overview':
        return save_jpg(view(overview.overview(), whole, 2), output('town', 'overview.jpg'), 950)
    place = town.PLACES[key]
    drawing = flat(town.DRAW[key]())
    save_jpg(view(drawing, whole, 2), output('town', key + '.jpg'), 750)
    x, y, side = place['icon']
    save_jpg(view(drawing + town.furnished(key), (x, y, side, side), 256 / side), output('town', key + '_icon.jpg'), 30)
    who = itertools.cycle(CHARACTERS)
    save_jpg(
        view(
            drawing
            + town.furnished(key, [(y, standing(next(who), 'idle', x, y, 0.4)) for spot in place['spots'] for x, y in spot]),
            whole, 0.75,
        ),
        output('town', key + '_preview.jpg'), 260,
    )


def draw_town(only):
    list(pool.map(draw_town_place, wanted([*town.PLACES, 'overview'], only)))

    def up(x, y):
        return [round(2 * x), round(2 * (town.TOWN_HEIGHT - y))]

    places = {}
    for key, place in town.PLACES.items():
        places[key] = dict(
            name=place['name'],
            on_overview=up(*place['pin']),
            **{name: [[up(*point) for point in row] for row in place[name]] for name in ('spots', 'walks')},
            objects=[[name, *up(x, y)] for name, x, y in place['objects']],
        )
        if 'screen' in place:
            x, y, w, h = place['screen']
            places[key]['screen'] = dict(middle=up(x + w / 2, y + h / 2), size=[2 * w, 2 * h])
    save_yaml(
        dict(
            size=[2 * town.TOWN_WIDTH, 2 * town.TOWN_HEIGHT],
            figure_scale=0.8,
            places=places,
            objects=dict(pool.map(draw_town_object, town.OBJECTS)),
        ),
        output('town', 'town.yaml'),
    )


def draw_small_pictures(folder, pictures, only):
    list(
        pool.map(
            lambda key: save_centred(*pictures[key][:3], output(folder, key + '.png'), pictures[key][3]),
            [key for key in pictures if not only or set(key.split('/')) & set(only)],
        )
    )


PARTS = dict(
    characters=draw_characters,
    cards=draw_cards,
    backgrounds=draw_backgrounds,
    jackets=draw_jackets,
    logo=draw_logos,
    items=draw_items,
    club=draw_club,
    town=draw_town,
    emblems=lambda only: draw_small_pictures('emblems', emblems.pictures(), only),
    events=lambda only: draw_small_pictures('events', events.pictures(), only),
)
if __name__ == '__main__':
    if '--help' in sys.argv:
        sys.exit(__doc__)
    parts = [argument for argument in sys.argv[1:] if argument in PARTS]
    names = [argument for argument in sys.argv[1:] if argument not in PARTS]
    for part in parts or PARTS:
        PARTS[part](names)
        print(part, 'done')
