"""Reads the score of a song (content/songs/README.md describes the notation) and writes it as a MIDI file.

Positions and lengths are beats (quarter notes) from the start of the first bar.
"""
import math
import os
import re
import struct
import sys
from collections import namedtuple

BAR = 4
PITCH_CLASSES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
NAMES = "C C# D D# E F F# G G# A A# B".split()
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10),
          "sus4": (0, 5, 7), "sus2": (0, 2, 7), "7sus4": (0, 5, 7, 10), "add9": (0, 4, 7, 14), "maj9": (0, 4, 11, 14),
          "m9": (0, 3, 10, 14), "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "dim": (0, 3, 6), "m7b5": (0, 3, 6, 10),
          "9": (0, 4, 10, 14), "dim7": (0, 3, 6, 9)}
DRUMS = {"k": 36, "s": 38, "r": 37, "c": 39, "h": 42, "p": 44, "o": 46, "C": 49, "R": 51, "B": 53, "T": 54, "S": 70, "w": 77,
         "l": 41, "m": 45, "i": 48, "x": 57, "g": 81, "a": 62, "b": 63, "d": 64}
STROKES = {"X": 1.2, "x": 1.0, "o": .62, "-": .38}
PUSH, PULL, BRAKE, RISE, REVERSE, BOOM = EFFECTS = range(1, 7)
EFFECT_NAMES = dict(zip(("push", "pull", "brake", "rise", "rev", "boom"), EFFECTS))

Event = namedtuple("Event", "beat dur pitches vel mark")  # mark: signs of slurs and accents
Chord = namedtuple("Chord", "beat dur name root tones bass")


def pitch_class(name):
    return (PITCH_CLASSES[name[0]] + name.count("#") - name[1:].count("b")) % 12


class Score:
    def __init__(self, path):
        self.tempo = []  # (bar, beats a minute)
        self.tracks = {}  # name: options
        self.events = {}  # track: what it plays
        self.sections = []  # (name, first bar, number of bars)
        self.chords = []
        self.total = 0  # bars
        self.meta = {}  # all other words of the head
        self._bars, self._beats, self._transposition = {}, {}, 0
        with open(path, encoding="utf-8") as file:
            for number, line in enumerate(file, 1):
                line = line.split(" ;")[0].strip()
                if not line or line.startswith(";"):
                    continue
                try:
                    self._read(line)
                except Exception as error:
                    sys.exit(f"{path}:{number}: {error!r}: {line[:90]}")
        self.offset = float(self.meta.get("offset", 0.5))
        self.loop = self.meta.get("loop") == "yes"
        for name, events in self.events.items():
            self.events[name] = [event._replace(beat=self.swung(event.beat),
                                                dur=self.swung(event.beat + event.dur) - self.swung(event.beat))
                                 for event in events]

    # Reading

    def _read(self, line):
        key, _, rest = line.partition(" ")
        rest = rest.strip()
        if key == "tempo":
            bar, speed = rest.split()
            self.tempo.append((int(bar), float(speed)))
        elif key == "track":
            name, *options = rest.split()
            self.tracks[name] = dict(option.split("=") for option in options)
            self.events[name] = []
        elif key == "bar":
            name, _, notes = rest.partition("=")
            self._bars[name.strip()] = notes.strip()
        elif key == "beat":
            name, *lanes = rest.split()
            self._beats[name] = lanes
        elif key.startswith("["):
            name, bars, *transposition = line.strip("[]").split()
            self.sections.append((name, self.total + 1, int(bars)))
            self.total += int(bars)
            self._transposition = int(transposition[0]) if transposition else 0
        elif key == "chords":
            self._read_chords(rest)
        elif not self.sections:
            self.meta[key] = rest
        elif key in self.tracks:
            (self._read_drums if self.tracks[key]["voice"].startswith("kit") else self._read_notes)(key, rest)
        else:
            raise ValueError("unknown word " + key)

    def _bars_of(self, line):
        """Yields the first beat and the text of each bar of the section. '|' separates bars, '%' repeats the bar before, and
        '*n' repeats a bar; a short line starts again."""
        _, first, count = self.sections[-1]
        bars = []
        for text in line.split("|"):
            text = text.strip()
            repeated = re.fullmatch(r"(.*?)\s*\*(\d+)", text)
            text, times = (repeated[1], int(repeated[2])) if repeated else (text, 1)
            bars += [bars[-1] if text == "%" else text] * times
        if count % len(bars):
            raise ValueError(f"{len(bars)} bars do not fit {count}")
        for index in range(count):
            yield (first - 1 + index) * BAR, bars[index % len(bars)]

    def _read_chords(self, line):
        for start, bar in self._bars_of(line):
            names = bar.split()
            length = BAR / len(names)
            for index, name in enumerate(names):
                root, kind, bass = re.fullmatch(r"([A-G][#b]?)([^/]*)(?:/([A-G][#b]?))?", name).groups()
                root, bass = ((pitch_class(tone) + self._transposition) % 12 for tone in (root, bass or root))
                self.chords.append(Chord(start + index * length, length, name, root, CHORDS[kind], bass))

    def _read_drums(self, track, line):
        loudness = float(self.tracks[track].get("vel", 92))
        for start, bar in self._bars_of(line):
            if not bar.startswith("@"):
                continue
            for lane in (lane for pattern in bar.split() for lane in self._beats[pattern[1:]]):
                drum, strokes = lane.split(":")
                length = BAR / len(strokes)
                self.events[track] += [
                    Event(start + index * length, length, (DRUMS[drum],), min(127, loudness * STROKES[stroke]), "")
                    for index, stroke in enumerate(strokes) if stroke != "."]

    def _read_notes(self, track, line):
        events, loudness = self.events[track], float(self.tracks[track].get("vel", 92))
        is_slurred = False
        for start, bar in self._bars_of(line):
            if bar.startswith("@"):
                bar = self._bars[bar.split()[0][1:]]
            if bar == "-":  # a bar of rest
                continue
            beat = start
            for token in bar.split():
                body, _, rest = token.partition("/")
                length, signs = re.match(r"([\d.]+)(.*)", rest).groups()
                length = float(length) / 4
                mark = ("(" if body.startswith("(") else "~" if is_slurred else "") + signs
                is_slurred = (is_slurred or "(" in mark) and ")" not in mark
                body = body.lstrip("(")
                if body == "_":  # a tie
                    events[-1] = events[-1]._replace(dur=events[-1].dur + length, mark=events[-1].mark + mark)
                elif body != "-":
                    pitches = [pitch for tone in body.split("+") for pitch in self._pitches_of(tone, track, beat)]
                    stress = (1.13 if "!" in mark else 1) * (1 if beat % 1 == 0 else .94 if beat % .5 == 0 else .88)
                    events.append(Event(beat, length, tuple(pitches), min(127, loudness * stress), mark))
                beat += length
            if abs(beat - start - BAR) > 1e-6:
                raise ValueError(f"bar {start // BAR + 1} of {track} has {(beat - start) * 4:g}/16")

    def _pitches_of(self, tone, track, beat):
        options, chord = self.tracks[track], self.chord_at(beat)
        if re.fullmatch(r"[A-G][#b]?\d", tone):
            octave = int(tone[-1]) + 1 + int(options.get("oct", 0))
            return [pitch_class(tone[:-1]) + 12 * octave + self._transposition]
        if tone == "C":
            return self.voicing(chord, float(options.get("center", 62)))
        if re.fullmatch(r"v\d", tone):
            voicing = self.voicing(chord, float(options.get("center", 62)))
            octave, index = divmod(int(tone[1]) - 1, len(voicing))
            return [voicing[index] + 12 * octave]
        if re.fullmatch(r"b[1358l]", tone):
            return [self._bass(tone[1], chord, int(options.get("low", 28)), beat)]
        return [EFFECT_NAMES[tone]]

    def _bass(self, degree, chord, low, beat):
        """A tone of the chord above its bass; 'l' leads to the next bar's bass from below."""
        if degree == "l":
            following = self.chord_at(math.floor(beat / BAR + 1) * BAR + 1e-3) or chord
            leading = low + (following.bass - low) % 12 - 1
            return leading if leading >= low else leading + 12
        bass = low + (chord.bass - low) % 12
        if degree in "35" and chord.bass != chord.root:
            return bass + (0 if degree == "3" else 12)
        third = 3 if 3 in chord.tones else 5 if 5 in chord.tones and 4 not in chord.tones else 4
        return bass + {"1": 0, "3": third, "5": 7, "8": 12}[degree]

    # Harmony

    def chord_at(self, beat):
        return next((chord for chord in reversed(self.chords) if chord.beat <= beat + 1e-6), None)

    def voicing(self, chord, center):
        """The chord in close position around the centre, in rising order."""
        tones = sorted({(chord.root + tone) % 12 for tone in chord.tones})
        voicings = []
        for inversion in range(len(tones)):
            rising = tones[inversion:] + [tone + 12 for tone in tones[:inversion]]
            voicings += [[12 * octave + tone for tone in rising] for octave in range(2, 8)]
        return min(voicings, key=lambda pitches: abs(sum(pitches) / len(pitches) - center))

    # Times

    def swung(self, beat):
        """Where a written beat is played: with 'swing yes' the second eighth comes after two thirds of the beat."""
        if self.meta.get("swing") != "yes":
            return beat
        whole, part = beat // 1, beat % 1
        return whole + (part * 4 / 3 if part <= .5 else 2 / 3 + (part - .5) * 2 / 3)

    def step(self, beat):
        """The written sixteenth, counted from the start, of a played beat."""
        first = int(beat) * 4
        return min(range(first, first + 5), key=lambda step: abs(self.swung(step / 4) - beat))

    def time(self, beat):
        """Seconds in the audio file."""
        time, start, speed = self.offset, 0.0, self.tempo[0][1]
        for bar, next_speed in self.tempo[1:]:
            change = (bar - 1) * BAR
            if beat <= change:
                break
            time += (change - start) * 60 / speed
            start, speed = change, next_speed
        return time + (beat - start) * 60 / speed

    def place(self, beat):
        """Bar and beat, for messages."""
        return f"{int(beat // BAR) + 1}:{beat % BAR + 1:g}"

    def onsets(self):
        return sorted({round(event.beat, 4) for events in self.events.values() for event in events})

    def write_midi(self, path):
        """Writes a standard MIDI file with 480 ticks a beat and a track for each part."""
        speeds = [((bar - 1) * BAR * 480, b"\xff\x51\x03" + struct.pack(">I", round(6e7 / speed))[1:])
                  for bar, speed in self.tempo]
        channels = iter([channel for channel in range(16) if channel != 9] * 2)
        chunks = [midi_track("tempo", speeds)]
        for name, events in self.events.items():
            kind, _, program = self.tracks[name]["voice"].partition(":")
            channel = 9 if kind == "kit" else next(channels)
            messages = [(0, bytes([0xC0 | channel, int(program) if program.isdigit() else 80]))]
            for event in events:
                for pitch in event.pitches:
                    if pitch not in EFFECTS:
                        messages.append((round(event.beat * 480), bytes([0x90 | channel, pitch, int(event.vel)])))
                        messages.append((round((event.beat + event.dur) * 480) - 2, bytes([0x80 | channel, pitch, 0])))
            chunks.append(midi_track(name, messages))
        with open(path, "wb") as file:
            file.write(b"MThd" + struct.pack(">IHHH", 6, 1, len(chunks), 480) + b"".join(chunks))


def midi_number(number):
    """Seven bits a byte, the highest first."""
    data = [number & 127]
    while number > 127:
        number >>= 7
        data.insert(0, number & 127 | 128)
    return bytes(data)


def midi_track(name, messages):
    data, last = b"\0\xff\x03" + midi_number(len(name)) + name.encode(), 0
    for tick, message in sorted(messages, key=lambda entry: entry[0]):
        data += midi_number(tick - last) + message
        last = tick
    data += b"\0\xff\x2f\0"
    return b"MTrk" + struct.pack(">I", len(data)) + data


# The check of the harmony

def check(path):
    """Prints melody notes that clash with a chord or with another melody."""
    score = Score(path)
    parts = {name: events for name, events in score.events.items()
             if score.tracks[name].get("role") in ("melody", "harmony")}
    counts = {"notes": 0, "chord tones": 0}
    clashes = [*clashes_with_chords(score, parts, counts), *clashes_between(score, parts)]
    for clash in clashes:
        print("  " + clash)
    folder, file = os.path.split(os.path.abspath(path))
    print(f"{os.path.basename(folder)}/{file}: {counts['notes']} melody notes, "
          f"{100 * counts['chord tones'] / max(1, counts['notes']):.0f} % chord tones, {len(clashes)} clashes")


def clashes_with_chords(score, parts, counts):
    """Yields long or stressed notes that are a semitone above a tone of the chord."""
    for name, events in parts.items():
        for event in events:
            reported = set()
            for chord in score.chords:
                span = min(chord.beat + chord.dur, event.beat + event.dur) - max(chord.beat, event.beat)
                if span <= 1e-6:
                    continue
                tones = {(chord.root + tone) % 12 for tone in chord.tones}
                is_heavy = span >= 1 or (event.beat % 1 == 0 and span >= .75)
                for pitch in event.pitches:
                    counts["notes"] += 1
                    if pitch % 12 in tones:
                        counts["chord tones"] += 1
                    elif is_heavy and (pitch - 1) % 12 in tones and chord.name not in reported:
                        reported.add(chord.name)
                        yield (f"{score.place(event.beat)} {name} pitch {pitch} ({NAMES[pitch % 12]}) over {chord.name}, "
                               f"{span:g} beats")


def clashes_between(score, parts):
    """Yields notes of two melodies that sound together, a semitone apart."""
    notes = [(name, event, pitch) for name, events in parts.items() for event in events for pitch in event.pitches]
    for name, event, pitch in notes:
        for other_name, other, other_pitch in notes:
            start = max(event.beat, other.beat)
            end = min(event.beat + event.dur, other.beat + other.dur)
            if name < other_name and abs(pitch - other_pitch) % 12 in (1, 11) and end - start >= .5:
                yield f"{score.place(start)} {name} {pitch} against {other_name} {other_pitch}"
