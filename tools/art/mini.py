"""The small big-headed figure, 400 x 500, in any outfit."""
from figure import *

MINI = load_data('mini')


def shorter(hair):
    """Long hair ends at the waist of the small body."""

    def f(outline):
        return ' '.join(
            f"{point[0]},{80 + (point[1] - 80) * .42 if point[1] > 80 else point[1]}{'!' if point[2] else ''}"
            for point in parse_points(outline)
        )

    return {
        part: [outline if outline.startswith('cloud') else f(outline) for outline in outlines]
        if isinstance(outlines, list)
        else outlines
        if outlines.startswith('cloud')
        else f(outlines)
        for part, outlines in hair.items()
    }


def mini(key, pose, outfit='stage'):
    posture = MINI[pose]
    character = CHARACTERS[key]
    worn = OUTFITS[key][outfit]
    hair = shorter(HAIR[character['hairstyle']])
    expression = dict(EXPRESSIONS[posture['face']])
    small_character = dict(
        character,
        eyes=1.36 if character.get('lash', 1) > 0.5 else 1.26,
        jaw=1.05,
        chin=-9,
        mini=True,
        open=1.04 * character.get('open', 1),
        brow=character.get('brow', 1) * 0.95,
        glasses=None,
    )
    garment = worn.get('outer') or {}
    top_colour = named_colour(worn['top']['colour'])
    garment_colour = named_colour(garment.get('colour') or worn['top']['colour'])
    bottom_colour = named_colour(worn['bottom']['colour'])
    has_long_sleeves = garment.get('sleeve', True) if garment else True
    sleeve_colour = garment_colour if (garment and has_long_sleeves) else top_colour
    has_short_sleeves = not (garment and has_long_sleeves) and worn['top'].get('sleeve') in ('short', 'rolled')
    half_width = 42 if character['build'] == 'slim' else 48
    middle = 200

    def at(x, y):
        return (middle + x, y)

    feet = posture['feet']
    knees = posture.get('knees', [feet[0], 430, feet[2], 430])
    drawing = ''
    skirt = worn['bottom']['kind'] == 'skirt'
    for i in (0, 2):  # legs and boots
        hip = at(-18 if i == 0 else 18, 386)
        knee = at(knees[i], knees[i + 1])
        foot = at(feet[i], feet[i + 1] - 10)
        direction = -1 if i == 0 else 1
        drawing += (
            form(
                limb([hip, knee, foot], [36, 31, 27]),
                darker(bottom_colour, 0.5) if skirt else bottom_colour,
                darker(bottom_colour), (-8, 0),
            )
            + form(
                f'M{foot[0]-15} {foot[1]-16}H{foot[0]+15}V{foot[1]+2}Q{foot[0]+15+direction*9} {foot[1]+18} {foot[0]+8+direction*9} {foot[1]+18}H{foot[0]-12+direction*5}Q{foot[0]-18+direction*2} {foot[1]+16} {foot[0]-15} {foot[1]-2}Z',
                PALETTE['ink'], PALETTE['night'], (-6, 0),
            )
            + rect(foot[0] - 15, foot[1] - 17, 30, 6, character['accent'], 3)
        )
    body = shape(
        [
            (middle - 24, 284), (middle + 24, 284), (middle + half_width, 302), (middle + half_width - 5, 350),
            (middle + half_width, 398, 1), (middle - half_width, 398, 1), (middle - half_width + 5, 350),
            (middle - half_width, 302),
        ],
        top_colour,
    )
    if skirt:
        body = form(
            [
                (middle - half_width + 6, 352, 1), (middle + half_width - 6, 352, 1), (middle + half_width + 26, 428, 1),
                (middle, 436), (middle - half_width - 26, 428, 1),
            ],
            bottom_colour, None, (-12, 0),
            line([(middle - 12, 366), (middle - 22, 430)], darker(bottom_colour), 4)
            + line([(middle + 14, 366), (middle + 22, 430)], darker(bottom_colour), 4),
        ) + form(
            [
                (middle - 24, 284), (middle + 24, 284), (middle + half_width, 302), (middle + half_width - 8, 362, 1),
                (middle - half_width + 8, 362, 1), (middle - half_width, 302),
            ],
            top_colour, None, (-9, 0),
        )
    if worn['top'].get('stripe') and not garment and not worn.get('bib'):
        body += ''.join(
            line([(middle - half_width + 12, y), (middle + half_width - 12, y)], named_colour(worn['top']['stripe']), 4)
            for y in (312, 325, 338)
        )
    if garment:
        hem = 398 + (26 if garment['hem'] > 1100 else 0) - (10 if garment['hem'] < 900 else 0)
        opening = 0 if garment.get('closed') else 12
        for side in (-1, 1):
            body += form(
                [
                    (middle + side * 20, 280, 1), (middle + side * half_width, 300), (middle + side * (half_width - 4), 350),
                    (middle + side * (half_width + 4), hem, 1), (middle + side * (opening + 4 if opening else 0), hem, 1),
                    (middle + side * opening, 330),
                ],
                garment_colour, None, (-7, 0),
            )
            if garment.get('piping'):
                body += line(
                    [
                        (middle + side * max(opening, 1), 300), (middle + side * opening, 340),
                        (middle + side * (opening + 4 if opening else 1), hem),
                    ],
                    named_colour(garment['piping']), 4,
                )
        if garment.get('braid'):
            body += ''.join(
                line([(middle - 24, y), (middle + 24, y)], named_colour(garment['braid']), 5) for y in (318, 336, 354, 372)
            )
        if garment.get('bands'):
            body += rect(middle - half_width + 2, 344, 2 * half_width - 4, 12, named_colour(garment['bands']), 2)
        if garment.get('closed') and garment.get('button_distance'):
            body += ''.join(ellipse(middle, y, 3.5, 3.5, named_colour(garment['buttons'])) for y in range(312, 390, 15))
    extras = worn.get('extras') or {}
    if 'apron' in extras:
        apron = named_colour(extras['apron'])
        body += (
            form(
                [
                    (middle - 22, 308, 1), (middle + 22, 308, 1), (middle + 28, 352), (middle + half_width, 360, 1),
                    (middle + half_width + 8, 420, 1), (middle - half_width - 8, 420, 1), (middle - half_width, 360, 1),
                    (middle - 28, 352),
                ],
                apron, None, (-8, 0),
            )
            + line([(middle - half_width + 2, 356), (middle + half_width - 2, 356)], PALETTE['sun'], 6)
            + rect(middle - 20, 372, 40, 24, lighter(apron, 0.16), 5)
        )
    if 'scarf' in extras:
        cloth = named_colour(extras['scarf'])
        body += form(
            [(middle + 6, 300, 1), (middle + 26, 298, 1), (middle + 30, 372, 1), (middle + 8, 374, 1)], cloth, None, (-6, 0),
            rect(middle, 354, 40, 7, PALETTE['paper']),
        ) + form(
            [
                (middle - 36, 284), (middle, 290), (middle + 36, 284), (middle + 38, 304), (middle, 320), (middle - 38, 304),
            ],
            cloth, None, (-4, -6),
        )
    if 'sash' in extras:
        body += rect(middle - half_width + 4, 350, 2 * half_width - 8, 16, named_colour(extras['sash']), 4)
    if 'kerchief' in extras:
        body += fill(f'M{middle-30} 284H{middle+30}L{middle} 322Z', named_colour(extras['kerchief']))
    arms = ''
    for i in (0, 2):
        side = -1 if i == 0 else 1
        shoulder = at(side * (half_width - 9), 308)
        elbow = at(posture['elbows'][i], posture['elbows'][i + 1])
        hand = at(posture['hands'][i], posture['hands'][i + 1])
        forearm = ((elbow[0] + hand[0]) / 2, (elbow[1] + hand[1]) / 2)
        reach = math.dist(elbow, hand)
        x_step, y_step = (hand[0] - elbow[0]) / reach, (hand[1] - elbow[1]) / reach
        arms += ellipse(hand[0] + x_step * 9, hand[1] + y_step * 9, 13, 13, character['skin']) + line(
            [
                (hand[0] + x_step * 2, hand[1] + y_step * 2),
                (hand[0] + x_step * 8 - side * abs(y_step) * 14, hand[1] + y_step * 8 + abs(x_step) * -12),
            ],
            character['skin'], 8,
        )
        arms += (
            form(limb([shoulder, elbow, hand], [27, 24, 20]), character['skin'], skin_shade(character['skin']), (-6, 0))
            if has_short_sleeves
            else ''
        )
        arms += form(
            limb(
                [shoulder, elbow] if has_short_sleeves else [shoulder, elbow, forearm, hand],
                [29, 28] if has_short_sleeves else [29, 27, 26, 25],
            ),
            sleeve_colour, None, (-7, -1),
        )

    def on_shoulders(q):
        return group(q, f"rotate({posture['tilt']},{middle},280) translate({middle + 2},192) scale(.765)")

    spectacles = group(glasses(character), 'translate(0,0) scale(1.08)') if character.get('glasses') else ''
    small_mouth = group(mouth(small_character, expression['mouth']), 'translate(0,-6)')
    figure_drawing = (
        on_shoulders(hair_back(small_character, hair))
        + drawing
        + body
        + arms
        + on_shoulders(
            head(small_character, hair)
            + small_mouth
            + eyes(small_character, expression)
            + group(brows(small_character, expression), 'translate(0,-9)')
            + spectacles
            + hair_front(small_character, hair)
            + (headphones_on(PALETTE['mint']) if 'headphones' in extras else '')
        )
    )
    return ellipse(middle, 488, 74 - posture.get('lift', 0) * 2, 8, PALETTE['ink'], 'opacity=".22"') + group(
        figure_drawing, f"translate(0,{-posture.get('lift', 0)}) rotate({posture['lean']},{middle},470)"
    )
