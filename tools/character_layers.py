"""Shared by the tools that make figures and puppets: the layers of a character, and the atlas into which they are packed."""
import json, math, os, sys
from PIL import Image


def smooth(start, end, x):
    """Smoothstep: rises from 0 at `start` to 1 at `end`."""
    t = min(1, max(0, (x - start) / (end - start)))
    return t * t * (3 - 2 * t)


def tidy(number):
    """Rounds to three decimals; a whole number becomes an integer."""
    number = round(number, 3)
    return int(number) if number == int(number) else number


class Layer:
    """An image and its position in the figure, in pixels from the middle of the sheet's lower edge, with y up."""

    def __init__(self, art, entry, sheet):
        self.image = Image.open(os.path.join(art, 'characters', entry['file'])).convert('RGBA')
        self.place = lambda x, y: (x - sheet[0] / 2, sheet[1] - y)
        self.width, self.height = entry['size']
        self.x, top = self.place(*entry['at'])
        self.y = top - self.height
        self.pivot = self.place(*entry['pivot'])

    def is_filled(self, x, y, size):
        """Whether a square of the figure has any visible pixels."""
        left, top = x - self.x, self.y + self.height - y - size
        box = [round(v) for v in (left - 1, top - 1, left + size + 1, top + size + 1)]
        return self.image.getchannel('A').crop(box).getbbox() is not None

    def joint(self):
        """The positions of an arm's elbow and hand: half-way and farthest from the shoulder, measured inside the arm."""
        step = 4
        alpha = self.image.getchannel('A').resize((self.width // step, self.height // step)).load()
        place = lambda dot: (self.x + dot[0] * step, self.y + self.height - dot[1] * step)
        inside = {(x, y) for x in range(self.width // step) for y in range(self.height // step) if alpha[x, y] > 128}
        ways = {min(inside, key=lambda dot: math.dist(place(dot), self.pivot)): 0}
        for x, y in (reached := list(ways)):
            for near in ((x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)):
                if near in inside and near not in ways:
                    ways[near] = ways[x, y] + 1
                    reached.append(near)
        hand = reached[-1]
        middle = [place(dot) for dot in reached if abs(ways[dot] - ways[hand] / 2) < 2]
        return tuple(round(sum(axis) / len(middle)) for axis in zip(*middle)), place(hand)


def pack(layers, scale, name, folder, gap=2, quantize=True):
    """Packs the images onto one page, and writes the page with its atlas text. The tall ones stand in rows; smaller ones
    fill the space below them."""
    images = {n: l.image.resize((max(1, round(l.width * scale)), max(1, round(l.height * scale))), Image.LANCZOS)
              for n, l in layers.items()}
    for side in (128, 256, 512, 1024, 2048):
        places, columns, x, row, height, width = {}, [], gap, gap, gap, 0
        for n, image in sorted(images.items(), key=lambda i: -i[1].height):
            column = next((c for c in columns if image.width <= c['width'] and c['y'] + image.height < c['end']), None)
            if not column:
                if x + image.width + gap > side:
                    x, row = gap, height
                height = max(height, row + image.height + gap)
                columns.append(column := {'x': x, 'y': row, 'width': image.width, 'end': height})
                x += image.width + gap
                width = max(width, x)
            places[n] = (column['x'], column['y'])
            column['y'] += image.height + gap
        if height <= side:
            break
    page = Image.new('RGBA', (width, height))
    text = f'A figure made by tools/{os.path.basename(sys.argv[0])}\n{name}.png\nsize: {width}, {height}\n'
    for n, image in images.items():
        page.paste(image, places[n])
        text += f'{n}\n  place: {places[n][0]}, {places[n][1]}, {image.width}, {image.height}\n'
    if quantize:
        page = page.quantize(255, method=Image.Quantize.FASTOCTREE)
    page.save(os.path.join(folder, name + '.png'), optimize=True)
    write(folder, name + '.atlas', text)


def write(folder, name, text):
    os.makedirs(os.path.dirname(os.path.join(folder, name)), exist_ok=True)
    with open(os.path.join(folder, name), 'w') as file:
        file.write(text)


def net(layer, bone, bones, weigh, size=48):
    """A mesh of squares over the visible part of a layer. `weigh` returns the weights of `bones` at a position."""
    columns, rows = (math.ceil(n / size) for n in (layer.width, layer.height))
    step = max(layer.width / columns, layer.height / rows)
    corners, points, weights, triangles = {}, [], [], []

    def corner(column, row):
        if (column, row) not in corners:
            u, v = min(1, column * step / layer.width), min(1, row * step / layer.height)
            x, y = layer.x + u * layer.width, layer.y + v * layer.height
            corners[column, row] = len(points)
            points.append([tidy(n) for n in (x - bone[0], y - bone[1], u, v)])
            weights.append([tidy(w) for w in weigh(x, y)])
        return corners[column, row]

    for row in range(rows):
        for column in range(columns):
            if layer.is_filled(layer.x + column * step, layer.y + row * step, step):
                a, b, c, d = (corner(column + x, row + y) for x, y in ((0, 0), (0, 1), (1, 1), (1, 0)))
                triangles += [[a, b, c], [a, c, d]]
    return {'points': points, 'triangles': triangles, 'bones': bones, 'weights': weights}


def lines(value, indent=''):
    """JSON with one line for each value that fits; meshes get a line for each of their lists."""
    text = json.dumps(value)
    if len(text) < 120 or not isinstance(value, (dict, list)) or isinstance(value, list) and isinstance(value[0], list):
        return text
    inner = indent + '  '
    if isinstance(value, dict):
        return '{\n' + ',\n'.join(f'{inner}{json.dumps(k)}: {lines(v, inner)}' for k, v in value.items()) + f'\n{indent}}}'
    return '[\n' + ',\n'.join(inner + lines(v, inner) for v in value) + f'\n{indent}]'


def sway(size, length, start=0.0):
    """Keys that swing to one side and back. `start` is the phase: 0 is one side, 0.5 the other."""
    times = sorted({0, length} | {length * ((k / 2 - start) % 1) for k in range(2)})
    return [[tidy(t), tidy(size * math.cos(2 * math.pi * (t / length + start)))] for t in times]
