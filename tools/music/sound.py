"""Sounds as arrays of two channels: instruments, filters, loudness, dynamics and files.

Needs Debian's python3-numpy, libfluidsynth3, fluid-soundfont-gm, vorbis-tools, flac and, to read files, ffmpeg.
"""
import ctypes
import math
import os
import subprocess
import sys
import tempfile
import wave

import numpy as np

SR = 48000  # samples a second
FONT = os.environ.get("SOUNDFONT", "/usr/share/sounds/sf2/FluidR3_GM.sf2")
DRUM_BANK = 128


class Fluid:
    """An instrument of libfluidsynth, without effects."""

    def __init__(self, program=0, bank=0):
        library = self.library = ctypes.CDLL("libfluidsynth.so.3")
        pointer, integer, number, text = ctypes.c_void_p, ctypes.c_int, ctypes.c_double, ctypes.c_char_p
        for name, result, *arguments in (
                ("new_fluid_settings", pointer),
                ("new_fluid_synth", pointer, pointer),
                ("fluid_settings_setnum", integer, pointer, text, number),
                ("fluid_settings_setint", integer, pointer, text, integer),
                ("fluid_synth_sfload", integer, pointer, text, integer),
                ("fluid_synth_program_select", integer, pointer, integer, integer, integer, integer),
                ("fluid_synth_noteon", integer, pointer, integer, integer, integer),
                ("fluid_synth_noteoff", integer, pointer, integer, integer),
                ("fluid_synth_set_interp_method", integer, pointer, integer, integer),
                ("fluid_synth_write_float", integer, pointer, integer, pointer, integer, integer, pointer, integer, integer)):
            function = getattr(library, name)
            function.restype, function.argtypes = result, arguments
        settings = library.new_fluid_settings()
        library.fluid_settings_setnum(settings, b"synth.sample-rate", SR)
        library.fluid_settings_setnum(settings, b"synth.gain", .5)
        library.fluid_settings_setint(settings, b"synth.reverb.active", 0)
        library.fluid_settings_setint(settings, b"synth.chorus.active", 0)
        self.synth = library.new_fluid_synth(settings)
        font = library.fluid_synth_sfload(self.synth, FONT.encode(), 0)
        if font < 0:
            sys.exit("sound font not found: " + FONT)
        library.fluid_synth_set_interp_method(self.synth, -1, 7)
        library.fluid_synth_program_select(self.synth, 0, font, bank, program)

    def press(self, pitch, velocity):
        self.library.fluid_synth_noteon(self.synth, 0, pitch, int(velocity))

    def release(self, pitch):
        self.library.fluid_synth_noteoff(self.synth, 0, pitch)

    def run(self, length):
        """Returns the next samples."""
        sound = np.zeros((2, length), np.float32)
        if length:
            left, right = (channel.ctypes.data for channel in sound)
            self.library.fluid_synth_write_float(self.synth, length, left, 0, 1, right, 0, 1)
        return sound

    def note(self, pitch, velocity, hold, total):
        """Plays a note that is held for some of its seconds."""
        self.press(pitch, velocity)
        held = self.run(int(hold * SR) // 64 * 64)
        self.release(pitch)
        return np.concatenate([held, self.run(max(64, int((total - hold) * SR) // 64 * 64))], 1)


# Cutting and joining

def attack(sound, level=.12, most=.02):
    """The samples before the sound starts."""
    start = np.abs(sound).max(0)[:int(.3 * SR)]
    return min(int(np.argmax(start > level * start.max())), int(most * SR))


def put(target, sound, start):
    """Adds a sound to another one, and cuts off what is outside."""
    if start < 0:
        sound, start = sound[:, -start:], 0
    length = min(sound.shape[1], target.shape[1] - start)
    if length > 0:
        target[:, start:start + length] += sound[:, :length]


def fade_out(sound, samples):
    sound[:, -samples:] *= np.linspace(1, 0, samples)


def resample(sound, positions):
    """The sound at these positions, as from a record that a hand moves."""
    return np.stack([np.interp(positions, np.arange(sound.shape[1]), channel) for channel in sound])


def noise_sweep(length, start, end, random):
    """A band of noise that glides between two frequencies."""
    sound = np.zeros((2, length + 2048))
    frequencies = np.fft.rfftfreq(1024, 1 / SR) + 1
    for position in range(0, length, 512):
        center = start * (end / start) ** (position / length)
        band = np.exp(-(np.log(frequencies / center) / .55) ** 2)
        for channel in sound:
            noise = np.fft.rfft(random.standard_normal(1024))
            channel[position:position + 1024] += np.fft.irfft(noise * band) * np.hanning(1024)
    return sound[:, :length]


# Filters

def low_cut(frequencies, limit, order=4):
    return 1 / np.sqrt(1 + (limit / frequencies) ** order)


def high_cut(frequencies, limit, order=4):
    return 1 / np.sqrt(1 + (frequencies / limit) ** order)


def shape(sound, gain):
    """Filters with a gain for each frequency: `gain` is a function of an array. The phase is minimal: nothing sounds before
    its time."""
    size = 32768
    cepstrum = np.fft.irfft(np.log(np.maximum(gain(np.fft.rfftfreq(size, 1 / SR) + 1), 1e-4)), size)
    cepstrum[1:size // 2] *= 2
    cepstrum[size // 2 + 1:] = 0
    return convolve(sound, np.fft.irfft(np.exp(np.fft.rfft(cepstrum)), size)[:size // 2])


def convolve(sound, response):
    total = sound.shape[1] + response.shape[-1]
    length = min(factor << max(0, math.ceil(math.log2(total / factor))) for factor in (1, 3, 5, 9, 15))  # fast to transform
    return np.fft.irfft(np.fft.rfft(sound, length) * np.fft.rfft(response, length), length)[:, :sound.shape[1]]


def reverb(sound, seconds, brightness):
    length = int(seconds * 1.4 * SR)
    response = np.random.default_rng(11).standard_normal((2, length)) * 10 ** (-3 * np.arange(length) / SR / seconds)
    response[:, :int(.012 * SR)] = 0
    response = shape(response, lambda f: low_cut(f, 220) / (1 + (f / brightness) ** 2))
    return convolve(sound, response / np.sqrt((response ** 2).sum(1, keepdims=True)))


# Loudness

def to_factor(decibels):
    return 10 ** (decibels / 20)


def k_weighting(frequencies):
    """How strongly listeners hear each frequency."""
    treble = (frequencies / 1500) ** 2
    return low_cut(frequencies, 38) * np.sqrt((1 + treble * 1.585 ** 2) / (1 + treble))


def loudness(sound):
    """In LUFS, of blocks of 0.4 s in steps of 0.1 s. Silence and quiet blocks do not count."""
    weighted = shape(sound, k_weighting)
    step = SR // 10
    count = weighted.shape[1] // step
    power = (weighted[:, :count * step] ** 2).reshape(2, count, step).mean(2).sum(0)
    power = np.convolve(power, np.ones(4) / 4, "valid")
    power = power[power > 10 ** ((-70 + .691) / 10)]
    if not len(power):
        return -99.0
    return -.691 + 10 * math.log10(power[power > power.mean() / 10].mean())


def compress(sound, threshold, ratio, attack_time=.02, release_time=.18):
    """Reduces what is louder than a threshold in decibels."""
    hop = 64
    count = sound.shape[1] // hop
    power = (sound[:, :count * hop] ** 2).reshape(2, count, hop).mean((0, 2))
    excess = np.maximum(0, 10 * np.log10(power + 1e-9) - threshold)
    rising, falling = (math.exp(-hop / SR / seconds) for seconds in (attack_time, release_time))
    reduction, followed = 0.0, np.empty_like(excess)
    for index, value in enumerate(excess):
        inertia = rising if value > reduction else falling
        reduction = inertia * reduction + (1 - inertia) * value
        followed[index] = reduction
    return sound * to_factor(-spread(followed * (1 - 1 / ratio), hop, sound.shape[1]))


def limit(sound, ceiling=.84):
    """Keeps peaks below a ceiling. It looks 3 ms ahead and adds no delay."""
    hop, ahead = 32, 6
    count = -(-sound.shape[1] // hop)
    padded = np.pad(sound, ((0, 0), (0, count * hop - sound.shape[1])))
    peaks = np.abs(padded).reshape(2, count, hop).max((0, 2))
    needed = np.pad(np.minimum(1, ceiling / np.maximum(peaks, 1e-9)), ahead, mode="edge")
    lowest = np.min([needed[start:start + count] for start in range(2 * ahead + 1)], 0)
    gain, gains = 1.0, np.empty(count)
    for index, value in enumerate(lowest):
        gain = value if value < gain else gain + (value - gain) * .012
        gains[index] = gain
    gains = np.convolve(np.pad(gains, ahead // 2, mode="edge"), np.ones(ahead + 1) / (ahead + 1), "valid")[:count]
    return np.clip(sound * spread(gains, hop, sound.shape[1]), -ceiling, ceiling)


def spread(values, hop, length):
    """Interpolates between values for blocks of `hop` samples."""
    return np.interp(np.arange(length), np.arange(len(values)) * hop + hop / 2, values)


# Files

def write_wav(path, sound):
    dither = np.random.default_rng(1).random(sound.shape) - .5
    samples = np.clip(np.round(sound * 32767 + dither), -32768, 32767).astype("<i2")
    with wave.open(path, "wb") as file:
        file.setnchannels(2)
        file.setsampwidth(2)
        file.setframerate(SR)
        file.writeframes(samples.T.tobytes())


def write_flac(path, sound):
    """`path` has no ending."""
    write_wav(path + ".wav", sound)
    subprocess.run(["flac", "-s", "-8", "-f", "--no-padding", "--delete-input-file", path + ".wav"], check=True)


def write_ogg(path, sound, quality):
    with tempfile.TemporaryDirectory() as folder:
        wav = os.path.join(folder, "sound.wav")
        write_wav(wav, sound)
        subprocess.run(["oggenc", "-Q", "-q", str(quality), "-s", "1", "-o", path, wav], check=True)


def read(path):
    command = ["ffmpeg", "-v", "error", "-i", path, "-f", "f32le", "-ac", "2", "-ar", str(SR), "-"]
    samples = subprocess.run(command, capture_output=True, check=True).stdout
    return np.frombuffer(samples, "<f4").reshape(-1, 2).T.astype(float)
