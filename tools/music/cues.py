#!/usr/bin/python3
"""cues.py [NAME...]: makes the short sounds in content/sounds. Tunes are text: note/length in sixteenths."""
import os
import sys

import numpy as np

from score import pitch_class
from sound import (
    DRUM_BANK,
    SR,
    Fluid,
    attack,
    fade_out,
    high_cut,
    low_cut,
    noise_sweep,
    put,
    resample,
    reverb,
    shape,
    write_flac,
    write_ogg,
)

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "sounds")
RNG = np.random.default_rng(5)


def T(seconds):
    """The time of each sample."""
    return np.arange(int(seconds * SR)) / SR


def both(channel):
    """The same sound from the left and the right."""
    return np.stack([channel, channel])


def sine(frequency, seconds, decay, end=None):
    """A tone that fades, and glides to another frequency."""
    time = T(seconds)
    if end is not None:
        frequency = end + (frequency - end) * np.exp(-time / 0.03)
    return both(np.sin(2 * np.pi * np.cumsum(np.broadcast_to(frequency, time.shape)) / SR) * np.exp(-time / decay))


def noise(seconds, decay, lowest, highest):
    sound = RNG.standard_normal((2, int(seconds * SR))) * np.exp(-T(seconds) / decay)
    return shape(sound, lambda f: low_cut(f, lowest, 6) * high_cut(f, highest, 6))


def horn(frequencies, overtones=12, falloff=1, edge=480):
    """A bright tone that follows an array of frequencies."""
    phase = 2 * np.pi * np.cumsum(frequencies) / SR
    rise = np.minimum(1, np.arange(len(frequencies)) / edge)
    return both(sum(np.sin(k * phase) / k**falloff for k in range(1, overtones + 1)) * rise * rise[::-1])


def mix(*parts):
    """Each part is (gain, sound, start in seconds)."""
    total = np.zeros((2, max(int(start * SR) + sound.shape[1] for _, sound, start in parts)))
    for gain, sound, start in parts:
        put(total, sound * gain, int(start * SR))
    return total


def tune(program, text, bpm=120, vel=100, tail=0.8, pan=0.0):
    """Notes joined by + sound together; 'kit' plays drums."""
    is_kit, sixteenth, start, parts = program == "kit", 15 / bpm, 0.0, []
    for token in text.split():
        notes, _, length = token.partition("/")
        seconds = float(length) * sixteenth
        for name in notes.split("+"):
            if name != "-":
                instrument = Fluid(0, DRUM_BANK) if is_kit else Fluid(program, 0)
                pitch = int(name) if is_kit else pitch_class(name[:-1]) + 12 * (int(name[-1]) + 1)
                sound = instrument.note(pitch, vel, max(0.05, seconds * 0.95), seconds + tail)
                sound = sound[:, attack(sound, 0.06, 0.03) :]
                fade_out(sound, 2400)
                parts.append((1, sound, start))
        start += seconds
    return mix(*parts) * np.array([[1 - max(0, pan)], [1 + min(0, pan)]])


def room(sound, seconds, amount):
    sound = np.pad(sound, ((0, 0), (0, int(seconds * SR))))
    return sound + reverb(sound, seconds, 6000) * amount


def in_room(size, *parts):
    """Mixes the parts in a room that echoes for some seconds, with a gain."""
    return room(mix(*parts), *size)


def rough_tone(random, frequencies, roughness):
    """What vocal cords make: a saw with some noise."""
    saw = (np.cumsum(frequencies) / SR + random.random()) % 1 * 2 - 1
    return both(saw + roughness * random.standard_normal(len(frequencies)))


def vowel(tone, first, second, width):
    """Filters a tone through the formants of a mouth."""
    formants = ((1, first, 170), (0.6, second, width), (0.2, 2800, 500))
    return shape(
        tone, lambda f: sum(gain * np.exp(-(((f - center) / spread) ** 2)) for gain, center, spread in formants) + 0.004
    )


def crowd(seconds):
    """Many short sung vowels, a bed of breath, claps and a few whistles."""
    total, time = np.zeros((2, int(seconds * SR))), T(seconds)
    swell = np.minimum(1, time / 0.18) * np.clip((seconds - time) / (seconds * 0.55), 0, 1) ** 1.2
    for _ in range(70):
        length = RNG.uniform(0.7, 1.9)
        part = T(length)
        pitch = RNG.choice([RNG.uniform(130, 230), RNG.uniform(240, 430)])
        vibrato = 0.02 * np.sin(2 * np.pi * RNG.uniform(4, 7) * part + RNG.uniform(0, 6))
        tone = rough_tone(RNG, pitch * (1 + 0.22 * np.sin(np.pi * part / length) + vibrato), 0.25)
        voice = vowel(tone, RNG.uniform(620, 900), RNG.uniform(1050, 1700), 230) * np.sin(np.pi * part / length) ** 0.7
        right = RNG.random()
        put(total, voice * [[1 - right], [right]] * RNG.uniform(0.4, 1), int(RNG.uniform(0, seconds * 0.55) * SR))
    total += noise(seconds, 99, 700, 4500) * 0.22
    for _ in range(170):
        right = RNG.random()
        sound = noise(0.05, 0.009, 800, 5000) * [[1 - right], [right]]
        put(total, sound * RNG.uniform(0.8, 2.4), int(RNG.uniform(0.1, seconds - 0.2) * SR))
    for start in (0.5, 1.3):
        frequencies = 1900 + 900 * np.sin(np.pi * np.minimum(1, T(0.5) / 0.45)) ** 2
        whistle = np.sin(2 * np.pi * np.cumsum(frequencies) / SR) * np.sin(np.pi * T(0.5) / 0.5) * 0.35
        put(total, np.stack([whistle * 0.4, whistle]), int(start * SR))
    return room(total * swell, 0.8, 0.25)


def hold_loop():
    """Exactly one second; it ends where it begins."""
    time = T(1)

    def chord(*partials):
        return sum(gain * np.sin(2 * np.pi * frequency * time + phase) for frequency, gain, phase in partials)

    left = chord((880, 0.5, 0), (1320, 0.35, 1), (1760, 0.2, 2), (2640, 0.12, 4))
    right = chord((881, 0.5, 0), (1321, 0.35, 2), (1761, 0.2, 1), (2641, 0.12, 3))
    air = circular_noise(1, lambda f: np.exp(-(((f - 5200) / 1500) ** 2)))
    return np.stack([left, right]) * (0.75 + 0.25 * np.sin(2 * np.pi * 8 * time)) + air * 0.5


def scratch():
    record = Fluid(54).note(64, 110, 0.8, 0.9) + 0.8 * Fluid(61).note(52, 100, 0.8, 0.9)
    start = attack(record, 0.3, 0.2)
    record = record[:, start:] / np.abs(record).max() + 0.12 * RNG.standard_normal(record.shape)[:, start:]
    progress = np.linspace(0, 1, int(0.15 * SR), endpoint=False)
    sound = resample(record, np.cumsum(2.6 * np.sin(np.pi * progress**0.5) + 0.05) + 900)
    return shape(sound * np.minimum(1, progress * 60) * np.minimum(1, (1 - progress) * 8), lambda f: low_cut(f, 260))


def fog_horn():
    """A low D, a quarter tone flat, with a rattle; the far shore answers."""
    time = T(2.8)
    bend = 1 - 0.06 * np.exp(-time / 0.06) - 0.07 * np.clip((time - 2.5) / 0.3, 0, 1) ** 2
    phase = 2 * np.pi * np.cumsum(73.42 * 2 ** (-0.5 / 12) * bend) / SR
    sound = sum(
        np.sin(k * phase + k * k) / k**0.7 / (1 + (k / 9) ** 4) * (1 + 1.5 * np.exp(-((k - 4) ** 2) / 3))
        for k in range(1, 30)
    )
    rattle = noise(2.8, 99, 900, 2600) * np.maximum(0, np.sin(phase / 3)) ** 8 * np.clip(time - 0.4, 0, 1)
    sound = (sound + 2.5 * rattle) * np.minimum(1, time / 0.1) * np.clip((2.8 - time) / 0.3, 0, 1)
    return in_room((2.4, 0.35), (1, sound, 0), (0.16, sound[::-1], 0.62))


def five_notes():
    """A trumpet's warm-up; the last note splits, finds itself again and sags."""
    note = tune(56, "A5/8", 100, 104, tail=0.3)
    time = T(1.05)
    split = np.interp(time, (0.16, 0.18, 0.27, 0.31), (0, 1, 1, 0))
    sag = np.clip((time - 0.6) / 0.45, 0, 1) ** 2
    last = resample(note, np.cumsum(2 ** ((-3.2 * split - 0.5 * sag) / 12)))
    last *= 1 - split * (0.5 + 0.45 * np.sin(2 * np.pi * 63 * time))
    last += noise(1.05, 99, 1200, 5000) * split * 0.18 * np.abs(note).max()
    first = tune(56, "A4/2 D5/2 F#5/2 E5/2", 100, 94, tail=0.2)
    return in_room((1.4, 0.25), (1, first, 0), (1, last * np.clip((1.05 - time) / 0.15, 0, 1), 1.2))


def circular_noise(seconds, gain, sound=None):
    """Noise, or the sound, through a filter that runs from the end into the start."""
    length = int(seconds * SR)
    spectrum = np.fft.rfft(RNG.standard_normal((2, length)) if sound is None else sound)
    return np.fft.irfft(spectrum * gain(np.fft.rfftfreq(length, 1 / SR) + 1), length)


def specks(seconds, count):
    sound = np.zeros((2, int(seconds * SR)))
    peaks = RNG.uniform(0.4, 1, count) ** 4 * RNG.choice([-1, 1], count)
    sound[RNG.integers(0, 2, count), RNG.integers(0, sound.shape[1], count)] = peaks
    return sound


def rain(seconds=8):
    bed = circular_noise(seconds, lambda f: low_cut(f, 200) / np.sqrt(1 + f / 500) * high_cut(f, 5500))
    drops = sum(
        circular_noise(
            seconds, lambda f: np.exp(-((np.log(f / center) / 0.3) ** 2)) * 40000 / center, specks(seconds, 260)
        )
        for center in (1100, 1800, 2900, 4400)
    )
    return bed * (1 + 0.08 * np.sin(2 * np.pi * T(seconds) / seconds)) + drops


def static(seconds=4):
    def radio(f):
        return low_cut(f, 500) * high_cut(f, 6000, 6)

    flutter = circular_noise(seconds, lambda f: np.exp(-((f / 14) ** 2)))[0]
    sound = circular_noise(seconds, radio)[0] * (1 + 0.25 * flutter / flutter.std())
    sound = np.tanh(0.6 * (sound + 20 * circular_noise(seconds, radio, specks(seconds, 150)).sum(0)))
    whistle = np.sin(2 * np.pi * 2150 * T(seconds) + 90 * np.sin(2 * np.pi * T(seconds) / seconds))
    return both(sound + 0.05 * whistle)


def swish(seconds, start, end):
    return noise_sweep(int(seconds * SR), start, end, RNG) * np.sin(np.pi * T(seconds) / seconds)


def unit(sound):
    return sound / np.abs(sound).max()


CUES = dict(
    # name: (peak, function)
    tap=(
        0.50,
        lambda: mix(
            (0.8, sine(980, 0.09, 0.018, 760), 0),
            (0.5, noise(0.05, 0.005, 1800, 9000), 0),
            (0.35, tune("kit", "37/1", tail=0.06), 0),
        ),
    ),
    tap_perfect=(
        0.60,
        lambda: mix(
            (0.7, sine(1180, 0.12, 0.022, 880), 0),
            (0.5, noise(0.05, 0.005, 2200, 12000), 0),
            (0.30, sine(2640, 0.25, 0.06), 0.004),
            (0.18, sine(3960, 0.25, 0.05), 0.004),
            (0.35, tune("kit", "37/1", tail=0.06), 0),
        ),
    ),
    flick=(
        0.55,
        lambda: mix(
            (0.9, noise_sweep(int(0.13 * SR), 1200, 9000, RNG) * np.exp(-T(0.13) / 0.05), 0),
            (0.45, sine(900, 0.14, 0.04, 2300), 0),
            (0.3, noise(0.03, 0.003, 2500, 12000), 0),
        ),
    ),
    scratch=(0.60, scratch),
    hold_loop=(0.18, hold_loop),
    hold_end=(
        0.45,
        lambda: mix(
            (0.6, sine(1320, 0.3, 0.07), 0),
            (0.4, sine(1980, 0.3, 0.06), 0.03),
            (0.25, noise(0.04, 0.005, 3000, 12000), 0),
        ),
    ),
    # Joins the sound of the best hits.
    glint=(0.16, lambda: mix((1, sine(3520, 0.2, 0.05), 0), (0.7, sine(5274, 0.2, 0.06), 0.03))),
    miss=(0.40, lambda: mix((0.9, sine(210, 0.2, 0.05, 95), 0), (0.5, noise(0.12, 0.03, 90, 900), 0))),
    full_combo=(
        0.85,
        lambda: in_room(
            (1.0, 0.2),
            (0.9, tune(61, "G4+B4+D5/2 G4+B4+D5/1 A4+C5+E5/1 B4+D5+G5/4 C5+E5+G5/2 D5+F#5+A5/2 D5+G5+B5/10", 132), 0),
            (0.6, tune(56, "D5/2 D5/1 E5/1 G5/4 G5/2 A5/2 B5/10", 132), 0),
            (0.5, tune(9, "-/12 D6/1 G6/1 B6/1 D7/6", 132), 0),
            (0.8, tune("kit", "49+36/2 38/1 38/1 36+38/4 36+48/2 38+45/2 49+36+38/8", 132, tail=1.6), 0),
            (0.7, tune(33, "G2/4 G2/4 C3/2 D3/2 G2/10", 132), 0),
        ),
    ),
    cheer=(0.75, lambda: crowd(3.4)),
    button_ok=(
        0.50,
        lambda: in_room(
            (0.25, 0.12), (0.8, tune(12, "G5/1 D6/2", 170, tail=0.25), 0), (0.25, sine(1175, 0.2, 0.05), 0.09)
        ),
    ),
    button_cancel=(0.42, lambda: room(tune(12, "D5/1 A4/2", 170, 84, tail=0.25), 0.25, 0.10)),
    popup_open=(
        0.45,
        lambda: in_room(
            (0.3, 0.15),
            (0.6, tune(11, "D5/1 A5/1 E6/2", 240, 88, tail=0.35), 0),
            (0.35, noise_sweep(int(0.2 * SR), 500, 6000, RNG) * np.sin(np.pi * T(0.2) / 0.2), 0),
        ),
    ),
    popup_close=(
        0.38,
        lambda: in_room(
            (0.25, 0.12),
            (0.6, tune(11, "E6/1 A5/1 D5/2", 260, 78, tail=0.25), 0),
            (0.3, noise_sweep(int(0.16 * SR), 5000, 400, RNG) * np.sin(np.pi * T(0.16) / 0.16), 0),
        ),
    ),
    level_up=(
        0.75,
        lambda: in_room(
            (0.8, 0.2),
            (0.7, tune(61, "D5/1 F#5/1 A5/1 -/1 D5+F#5+A5+D6/7", 140), 0),
            (0.6, tune(11, "D5/1 F#5/1 A5/1 D6/1 F#6/1 A6/1 D7/4", 140), 0),
            (0.5, tune("kit", "36/4 49+36/4", 140, tail=1.2), 0),
        ),
    ),
    reward=(
        0.65,
        lambda: in_room(
            (0.9, 0.25),
            (0.8, tune(9, "E6/1 G6/1 B6/1 E7/5", 150, 92), 0),
            (0.5, tune(46, "C5/1 E5/1 G5/1 B5+E6/5", 150), 0),
        ),
    ),
    error=(
        0.45,
        lambda: mix(
            (0.7, tune(80, "Bb3+E4/1 -/0.5 Bb3+E4/2", 150, 84, tail=0.08), 0),
            (0.4, sine(160, 0.1, 0.04), 0),
            (0.4, sine(160, 0.12, 0.05), 0.15),
        ),
    ),
    fog_horn=(0.70, fog_horn),
    five_notes=(0.55, five_notes),
    rain=(0.35, rain),
    static=(0.16, static),
    tab=(
        0.36,
        lambda: mix(
            (0.8, sine(660, 0.1, 0.02, 880), 0),
            (0.3, sine(1760, 0.06, 0.012), 0),
            (0.2, noise(0.02, 0.003, 1500, 7000), 0),
        ),
    ),
    list_tick=(0.22, lambda: mix((0.7, sine(1480, 0.03, 0.005), 0), (0.3, noise(0.015, 0.002, 2000, 8000), 0))),
    item_open=(  # dozens of them, 50 ms apart
        0.18,
        lambda: mix((0.7, sine(1320, 0.07, 0.014, 1570), 0), (0.25, noise(0.02, 0.003, 1500, 8000), 0)),
    ),
    count_tick=(0.22, lambda: mix((0.8, sine(1760, 0.04, 0.009), 0), (0.25, sine(3520, 0.03, 0.006), 0))),
    stamp=(
        0.65,
        lambda: in_room(
            (0.2, 0.1),
            (1, sine(240, 0.2, 0.04, 90), 0),
            (0.9, noise(0.1, 0.016, 250, 2600), 0),
            (0.25, noise(0.04, 0.006, 1500, 6000), 0.11),
        ),
    ),
    coin=(
        0.42,
        lambda: mix(
            *[
                (g * a, sine(f, 0.4, d), at)
                for g, at in ((1, 0), (0.6, 0.075), (0.3, 0.125))
                for f, a, d in ((2349, 1, 0.07), (3790, 0.6, 0.05), (5920, 0.35, 0.03), (8130, 0.2, 0.015))
            ]
        ),
    ),
    # The openings of a draw.
    beacon=(
        0.55,
        lambda: in_room(
            (0.9, 0.2),
            (0.5, unit(tune(46, "D4/1 A4/1 D5/1 F#5/1 A5+D6/8", 150, tail=0.5)), 0),
            (0.35, unit(tune(89, "D3+A3+D4/12", 150, tail=0.5)), 0),
            (0.25, swish(0.9, 200, 5000), 0),
            (0.4, sine(73.4, 1.2, 0.4), 0),
        ),
    ),
    countdown=(
        0.60,
        lambda: in_room(
            (0.6, 0.2),
            (0.8, sine(240, 0.5, 0.10, 73.4), 0),
            (0.4, unit(tune(11, "D5+A5/3", 125, tail=0.3)), 0),
            (0.35, noise(0.09, 0.014, 500, 7000), 0),
        ),
    ),
    thunder=(
        0.85,
        lambda: in_room(
            (1.0, 0.25),
            (0.9, noise(1.4, 0.22, 60, 2600), 0.02),
            (0.6, noise(0.12, 0.02, 900, 12000), 0),
            (0.8, sine(160, 1.1, 0.25, 38), 0),
            (0.35, unit(tune(61, "D4+A4+D5/2 F#4+A4+D5+F#5/8", 170)), 0.06),
        ),
    ),
    next_member=(
        0.55,
        lambda: in_room(
            (0.9, 0.2),
            (0.35, swish(0.5, 250, 7000), 0),
            (0.5, unit(tune(48, "D4+A4+E5/8", 125, tail=0.4)), 0.25),
            (0.5, sine(130, 0.6, 0.14, 55), 0.3),
            (0.3, unit(tune(46, "-/2 A4/1 D5/1 E5/1 A5/4", 150)), 0.1),
        ),
    ),
    power_off=(
        0.70,
        lambda: in_room(
            (1.0, 0.2),
            (0.6, horn(440 * 2 ** (-4.5 * T(1.3) ** 1.4), 6) * np.linspace(1, 0, int(1.3 * SR)) ** 0.5, 0.05),
            (0.8, noise(0.07, 0.012, 400, 9000), 0),
            (0.9, sine(120, 0.7, 0.2, 32), 1.2),
        ),
    ),
    star=(
        0.38,
        lambda: in_room(
            (0.5, 0.2), (0.7, unit(tune(9, "B6/1 E7/3", 260, tail=0.4)), 0), (0.25, sine(2637, 0.2, 0.05), 0)
        ),
    ),
    name_in=(
        0.45,
        lambda: mix(
            (0.5, swish(0.2, 900, 8000), 0),
            (0.7, sine(220, 0.2, 0.04, 90), 0.16),
            (0.4, noise(0.05, 0.008, 700, 8000), 0.16),
        ),
    ),
    card_flip=(
        0.40,
        lambda: mix(
            (0.5, swish(0.09, 1200, 5000), 0),
            (0.8, noise(0.04, 0.006, 900, 7000), 0.08),
            (0.3, sine(420, 0.05, 0.01), 0.08),
        ),
    ),
    reveal_1=(
        0.50,
        lambda: in_room(
            (0.5, 0.18), (0.8, unit(tune(11, "B4/1 E5+B5/4", 150, tail=0.3)), 0), (0.2, swish(0.14, 900, 5000), 0)
        ),
    ),
    reveal_2=(
        0.68,
        lambda: in_room(
            (0.8, 0.22),
            (0.6, unit(tune(46, "E4/1 B4/1 E5/1 G#5+B5/6", 190, tail=0.5)), 0),
            (0.5, unit(tune(8, "-/3 E6+B6/2 F#6/1 G#6/5", 190, tail=0.5)), 0),
            (0.35, unit(tune(61, "-/3 E4+G#4+B4/6", 190, tail=0.3)), 0),
            (0.2, swish(0.25, 700, 7000), 0),
        ),
    ),
    reveal_3=(
        0.88,
        lambda: in_room(
            (1.1, 0.22),
            (0.5, unit(tune(46, "C4/1 G4/1 C5/1 E5/1 D5/1 F#5/1 A5/1 D6/1 E6/8", 200)), 0),
            (0.2, swish(0.6, 400, 9000), 0),
            (0.8, unit(tune(61, "C4+E4+G4/4 D4+F#4+A4/4 E4+G#4+B4+E5/16", 200, 112)), 0),
            (0.4, unit(tune(56, "-/8 B5/16", 200)), 0),
            (0.4, unit(tune(9, "-/8 E6/2 G#6/2 B6/2 F#7/2 E7/8", 200)), 0),
            (0.6, unit(tune("kit", "-/8 49+36/8", 200, tail=1.5)), 0),
            (0.5, sine(140, 1.2, 0.3, 41.2), 0.6),
        ),
    ),
    # The stages of a draw: their pictures follow these times.
    logo_lanterns=(
        0.80,
        lambda: in_room(
            (0.9, 0.2),
            (0.25, swish(0.7, 300, 8000), 0),
            (0.6, unit(tune(21, "D5/1 E5/1 G5/1 A5/1 B5/1 D6/1 G5+B5+D6/9", 125, tail=0.5)), 0),
            (0.7, unit(tune(61, "-/6 G4+B4+D5/4 A4+C5+E5/2 B4+D5+G5/6", 125, 110)), 0),
            (0.4, unit(tune(9, "-/6 G6/1 B6/1 D7/1 G7/6", 125)), 0),
            (0.5, unit(tune("kit", "-/4 38/1 38/1 49+36/6", 125, tail=1.2)), 0),
        ),
    ),
    logo_tidewire=(
        0.80,
        lambda: in_room(
            (1.0, 0.22),
            (0.3, swish(0.7, 200, 10000), 0),
            (0.5, unit(tune(81, "D5/1 A5/1 D6/1 F5/1 C6/1 F6/1 D5+A5+F6/9", 125, 90, tail=0.4)), 0),
            (0.5, unit(tune(89, "-/6 D4+A4+F5/6 C4+G4+E5/4", 125, tail=0.8)), 0),
            (0.35, unit(tune(98, "-/6 A6/1 F6/1 D6/1 A5/6", 125)), 0),
            (0.7, sine(150, 1.3, 0.35, 36.7), 0.72),
            (0.4, unit(tune("kit", "-/6 49+36/6", 125, tail=1.2)), 0),
        ),
    ),
    logo_guests=(
        0.75,
        lambda: in_room(
            (0.9, 0.2),
            (0.3, swish(0.7, 300, 9000), 0),
            (0.6, unit(tune(46, "C5/1 E5/1 G5/1 A5/1 C6/1 E6/1 G6/8", 125, tail=0.5)), 0),
            (0.6, unit(tune(61, "-/6 C4+G4+E5/8", 125, 104)), 0),
            (0.5, unit(tune("kit", "-/6 49+36/6", 125, tail=1.2)), 0),
        ),
    ),
    question=(
        0.80,
        lambda: in_room(
            (0.7, 0.2),
            *(
                (0.8, unit(tune(61, chord, 125, 112, tail=0.3)), at)
                for at, chord in ((0.2, "E4+B4/2"), (0.65, "F4+C5/2"), (1.1, "G#4+D5+F5/5"))
            ),
            *((0.7, sine(190, 0.5, 0.12, 52), at) for at in (0.2, 0.65, 1.1)),
            *((0.35, noise(0.12, 0.02, 400, 7000), at) for at in (0.2, 0.65, 1.1)),
            (0.4, swish(0.6, 400, 11000), 1.95),
        ),
    ),
    anniversary=(
        0.88,
        lambda: in_room(
            (1.2, 0.22),
            (0.3, swish(0.45, 300, 8000), 0),
            (0.3, swish(0.45, 300, 8000), 1.2),
            (
                0.4,
                unit(tune(46, "E4/1 B4/1 E5/1 G#5/1 B5/1 E6/5 F#4/1 C#5/1 F#5/1 A#5/1 C#6/1 F#6/1 G#5/1 B5/1", 125)),
                0.3,
            ),
            (0.6, sine(170, 0.6, 0.16, 55), 0.3),
            (0.6, sine(180, 0.6, 0.16, 58), 1.27),
            (0.8, unit(tune(61, "E4+G#4+B4/3 E4+G#4+B4/1 F#4+A4+C#5/4 G#4+B4+E5/14", 125, 116)), 2.7),
            (0.45, unit(tune(56, "-/8 B5/3 C#6/1 E6/10", 125)), 2.7),
            (0.4, unit(tune(9, "G#6/1 B6/1 E7/6 B6/1 E7/1 G#7/6", 125)), 2.7),
            (0.7, unit(tune("kit", "49+36/4 38/2 38/1 38/1 49+36/8", 125, tail=1.6)), 2.7),
            (0.5, sine(140, 1.4, 0.35, 41.2), 2.7),
        ),
    ),
    clock_left=(0.40, lambda: room(tune("kit", "77/1", 120, tail=0.1, pan=-0.5), 0.3, 0.15)),
    clock_right=(0.40, lambda: room(tune("kit", "76/1", 120, tail=0.1, pan=0.5), 0.3, 0.15)),
    interference=(
        0.45,
        lambda: mix(
            *(
                (1, noise(s, 9, lo, hi), at)
                for at, s, lo, hi in (
                    (0, 0.12, 900, 9000),
                    (0.16, 0.06, 200, 3000),
                    (0.3, 0.22, 1500, 12000),
                    (0.6, 0.4, 300, 9000),
                )
            ),
            (0.3, horn(np.repeat(RNG.uniform(200, 2400, 20), SR // 20), 3), 0),
        ),
    ),
    wheel_tick=(
        0.32,
        lambda: mix(
            (0.7, sine(1050, 0.04, 0.006, 820), 0),
            (0.4, sine(2480, 0.02, 0.003), 0),
            (0.4, noise(0.015, 0.002, 1000, 6000), 0),
        ),
    ),
    rank_up=(
        0.80,
        lambda: in_room(
            (0.8, 0.2),
            (0.7, unit(tune(56, "Bb4/1 Eb5/1 F5/2 Eb5/1 F5/1 Bb5/8", 126, tail=0.4)), 0),
            (0.7, unit(tune(61, "Eb4+G4/2 F4+A4/4 Bb3+D4+F4+Bb4/8", 126, tail=0.4)), 0),
            (0.55, unit(tune("kit", "38/1 38/1 36+38/2 38/1 38/1 49+36/6", 126, tail=1.1)), 0),
            (0.3, unit(tune(9, "-/6 Bb6/1 D7/1 F7/4", 126)), 0),
        ),
    ),
    unlock=(
        0.60,
        lambda: in_room(
            (0.6, 0.18),
            (0.5, noise(0.03, 0.004, 1500, 7000), 0),
            (0.3, sine(1900, 0.05, 0.01), 0),
            (0.7, noise(0.05, 0.008, 500, 5000), 0.1),
            (0.6, sine(330, 0.1, 0.02, 210), 0.1),
            (0.8, unit(tune(8, "A5/1 C#6/1 E6/1 A6/4", 200, tail=0.4)), 0.2),
        ),
    ),
    whoosh=(0.40, lambda: room(swish(0.35, 500, 7000), 0.4, 0.15)),
    sweep_up=(0.55, lambda: room(swish(1.2, 200, 12000), 0.5, 0.15)),
    laser=(0.50, lambda: in_room((0.4, 0.2), *((0.8**i, sine(4200, 0.16, 0.06, 260), 0.11 * i) for i in range(3)))),
)
LOOPS = ("hold_loop", "rain", "static")
TIMED = ("logo_lanterns", "logo_tidewire", "logo_guests", "question", "anniversary")  # timelines count from their start
LONG = ("fog_horn", "five_notes", "rain", "static", "sweep_up")  # these are Ogg


def trim(sound, lowest, fade):
    """Cuts off the silence at the end."""
    loudness = np.abs(sound).max(0)
    last = np.nonzero(loudness > lowest * loudness.max())[0][-1]
    sound = sound[:, : last + 480]
    sound[:, -len(fade) :] *= fade
    sound[:, :24] *= np.linspace(0, 1, 24)
    return sound


def main(names):
    for name, (peak, make) in CUES.items():
        if names and name not in names:
            continue
        sound = make()
        if name not in LOOPS:
            if name not in TIMED:
                sound = sound[:, attack(sound, 0.01, 0.03) :]  # starts at once
            sound = trim(sound, 0.002, np.linspace(1, 0, 480))
        sound = unit(sound) * peak
        if name in LONG:
            write_ogg(os.path.join(OUT, name + ".ogg"), sound, 5)
        else:
            write_flac(os.path.join(OUT, name), sound)
        rise = int(np.argmax(np.abs(sound).max(0) > 0.2 * peak)) / SR * 1000
        print(f"{name:14} {sound.shape[1] / SR:5.2f} s  peak {20 * np.log10(peak):5.1f} dB  rises after {rise:4.1f} ms")


if __name__ == "__main__":
    main(sys.argv[1:])
