"""Everything below the waist. Coordinates: 0 is the middle of the figure, y as on its sheet; the soles stand at FLOOR."""
from vec import *

KNEE, HEM, SKIRT_HEM, FLOOR = 1462, 1832, 1390, 1900
SHOES = dict(loafer=(90, 28), sneaker=(140, 30), boot=(206, 34), wellington=(330, 54))  # height, and half the width at the top


class Leg:
    """One leg, from the hip to where its foot stands. Points are (outwards, y[, corner])."""

    def __init__(self, side, build):
        self.side, self.thick, self.hip, self.waist = side, build['arm'], build['hip'], build['waist']
        self.foot = build['shoulder'] * (0.43 if side < 0 else 0.5)
        self.knee = (self.hip / 2 + self.foot) / 2 + 2

    def middle(self, y):
        return self.knee + (self.foot - self.knee) * (y - KNEE) / (HEM - KNEE)

    def place(self, *points):
        return [(self.side * x, *rest) for x, *rest in points]

    def bare(self, colour):
        """Also in tights."""
        knee, foot, thick, shade = self.knee, self.foot, self.thick, skin_shade(colour)
        outline = self.place(
            (knee + 54, 1200, 1), (knee + thick * 0.88, 1340), (knee + thick * 0.7, KNEE), (knee + thick * 0.84, KNEE + 106),
            (foot + thick * 0.5, FLOOR - 130), (foot + thick * 0.5, FLOOR - 40, 1), (foot - thick * 0.46, FLOOR - 40, 1),
            (foot - thick * 0.46, FLOOR - 130), (knee - thick * 0.7, KNEE + 124), (knee - thick * 0.64, KNEE),
            (knee - thick * 0.84, 1340), (knee - 50, 1200, 1),
        )
        x = self.side * knee
        fold = line([(x - 20, KNEE + 10), (x - 2, KNEE + 18), (x + 14, KNEE + 12)], shade, 4)
        return form(outline, colour, shade, (-12, 0), fold)

    def trousers(self, colour, hem):
        knee, thick, end, shade = self.knee, self.thick, self.middle(hem), darker(colour)
        outline = self.place(
            (-6, 804, 1), (self.waist + 4, 804, 1), (self.hip + 4, 980), (self.hip + 2, 1210, 1), (knee + thick * 0.92, KNEE),
            (end + thick * 0.8, hem, 1), (end, hem + 9), (end - thick * 0.74, hem, 1), (knee - thick * 0.86, KNEE), (10, 1290),
            (0, 1210, 1), (0, 1070, 1),
        )
        left, right = self.side * knee - thick * 0.86, self.side * end + thick * 0.8
        folds = (
            line([(left, KNEE - 16), (left + 30, KNEE - 4), (left + 52, KNEE - 8)], shade, 4)
            + line([(left, KNEE + 14), (left + 30, KNEE + 20)], shade, 4)
            + line([(right - 20, hem - 44), (right - 46, hem - 30), (right - 64, hem - 32)], shade, 4)
            + line([(right - 20, hem - 20), (right - 40, hem - 12)], shade, 4)
        )
        return form(outline, colour, shade, (-16, 0), folds)

    def shoe(self, kind, colour, trim):
        """Seen from the front, with the tip turned outwards."""
        height, half = SHOES[kind]
        shade, tip = darker(colour), 0.75 if self.side < 0 else 1

        def at(*points):
            return self.place(*((self.foot + (x * tip if x > 55 else x), FLOOR - y, *rest) for x, y, *rest in points))

        ankle = self.middle(FLOOR - height) - self.foot
        shaft = [(ankle - half, height, 1), (ankle + half, height, 1)]
        if kind == 'loafer':
            shaft.insert(1, (2, height - 24))
        if height > 200:
            shaft = [(-35, 116), (ankle - half + 3, 200)] + shaft + [(ankle + half - 2, 200), (37, 116)]
        upper = at((-42, 15, 1), *shaft, (42, 76), (76, 48), (82, 15, 1))
        sole = at((-44, 22, 1), (84, 22, 1), (84, 9), (70, 0), (20, -3), (-30, 0), (-45, 9))
        inner = ''
        if kind == 'sneaker':
            inner += shape(at((22, 8, 1), (28, 46), (56, 60), (100, 50, 1), (100, 8, 1)), trim)
        if kind in ('sneaker', 'boot'):
            inner += ''.join(line(at((-8 + i * 7, 112 - i * 17), (26 + i * 7, 117 - i * 17)), trim, 5) for i in range(3))
        if kind == 'wellington':
            gloss = [(self.side * self.middle(y) - 26, y) for y in (FLOOR - height + 46, FLOOR - 170)]
            inner += rect(-300, FLOOR - height, 600, 20, trim) + line(gloss, lighter(colour, 0.5), 7)
        bottom = trim if kind == 'sneaker' else darker(shade)
        return form(upper, colour, shade, (-12, -3), inner) + form(sole, bottom, darker(bottom), (-6, -5))


def skirt(build, colour):
    hip, hem, shade = build['hip'], SKIRT_HEM, darker(colour)
    width = hip + 52 + (hem - 1210) * 0.15
    right = [(build['waist'] + 4, 800, 1), (hip + 8, 960), (hip + 52, 1210, 1), (width, hem, 1)]

    def pleat(x, y, *slopes):
        return shape([(x, y, 1)] + [(x + slope * (hem + 30 - y), hem + 30, 1) for slope in slopes], shade, 'opacity=".7"')

    return form(
        right + [(0, hem + 20)] + [(-x, *rest) for x, *rest in right[::-1]], colour, shade, (-22, 0),
        pleat(-60, 840, -36 / 370, -6 / 370) + pleat(10, 840, -18 / 370, 24 / 370) + pleat(66, 870, 14 / 340, 54 / 340),
    ) + rect(-build['waist'] - 6, 796, build['waist'] * 2 + 12, 24, shade, 6)


def shadow():
    """On the floor."""
    name, night = f'sh{new_id()}', PALETTE['night']
    return (
        f'<radialGradient id="{name}"><stop offset=".4" stop-color="{night}" stop-opacity=".45"/>'
        f'<stop offset="1" stop-color="{night}" stop-opacity="0"/></radialGradient>'
        + ellipse(12, FLOOR - 10, 180, 30, f'url(#{name})')
    )


def lower(outfit, build, skin):
    garment, shoes = outfit['bottom'], outfit['shoes']
    colour = named_colour(garment['colour'])
    drawing = shadow()
    for leg in Leg(-1, build), Leg(1, build):
        shoe = leg.shoe(shoes['kind'], named_colour(shoes['colour']), named_colour(shoes.get('trim', 'paper')))
        if garment['kind'] == 'skirt':
            drawing += leg.bare(named_colour(garment.get('legs', skin))) + shoe
        elif shoes['kind'] == 'wellington':
            drawing += leg.trousers(colour, FLOOR - SHOES['wellington'][0] + 20) + shoe
        else:
            drawing += shoe + leg.trousers(colour, HEM)
    if garment['kind'] == 'skirt':
        return drawing + skirt(build, colour)
    shade = darker(colour)
    return (
        drawing
        + line([(0, 840), (0, 1212)], shade, 5)
        + line([(-4, 1066), (-46, 1050)], shade, 4)
        + line([(4, 1066), (48, 1046)], shade, 4)
    )
