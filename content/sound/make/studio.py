"""Plays notes on the instruments of a sound font, measures loudness and writes Ogg files.

A signal is an array of samples at RATE; a stereo one has two columns.
"""
import re
import subprocess
import tempfile
from collections import namedtuple
from pathlib import Path

import mido
import numpy as np
import soundfile
from scipy import signal

RATE = 48000
SOUND_FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"

Instrument = namedtuple("Instrument", "program bank channel", defaults=(0, 0))
# Start and length are in seconds; key and velocity as in MIDI.
Note = namedtuple("Note", "start length key velocity")

# Below F#6 the glockenspiel has more clang than pitch.
CELESTA, GLOCKENSPIEL, MUSIC_BOX, VIBRAPHONE, MARIMBA, XYLOPHONE = map(Instrument, range(8, 14))
TRUMPET, TROMBONE, TUBA, MUTED_TRUMPET, HORN, BRASS = map(Instrument, range(56, 62))
GUITAR, UPRIGHT_BASS, ELECTRIC_BASS = map(Instrument, (24, 32, 33))
PIZZICATO, HARP, TIMPANI, STRINGS, CLARINET, FLUTE, STEEL_DRUM = map(Instrument, (45, 46, 47, 49, 71, 73, 114))
UKULELE = Instrument(24, bank=8)
DRUMS = Instrument(0, channel=9)
KICK, RIM, SNARE, CLAP, HI_HAT, CYMBAL, RIDE, TAMBOURINE = 36, 37, 38, 39, 42, 49, 51, 54
HIGH_BONGO, LOW_BONGO, HIGH_BLOCK, LOW_BLOCK, SHAKER, SLEIGH_BELLS = 60, 61, 76, 77, 82, 83


def samples(seconds):
    return round(seconds * RATE)


def pitch_class(name):
    """Semitones above C: "F#" is 6."""
    return "C D EF G A B".index(name[0]) + {"": 0, "#": 1, "b": -1}[name[1:]]


def key(name):
    """The MIDI key of a note: "C4" is 60."""
    return pitch_class(name[:-1]) + 12 * (int(name[-1]) + 1)


def perform(instrument, notes, seconds):
    """The notes in dry stereo, exactly so many seconds long."""
    channel = instrument.channel
    events = [(note.start, 1, note.key, int(np.clip(note.velocity, 1, 127))) for note in notes]
    events += [(note.start + note.length, 0, note.key, 0) for note in notes]
    track = mido.MidiTrack([
        mido.Message("control_change", channel=channel, control=0, value=instrument.bank),
        mido.Message("program_change", channel=channel, program=instrument.program)])
    now = 0
    for time, _, note, velocity in sorted(events):
        tick = round(max(time, 0) * 1000)
        track.append(mido.Message("note_on", channel=channel, note=note, velocity=velocity, time=tick - now))
        now = tick
    track.append(mido.MetaMessage("end_of_track", time=max(0, round(seconds * 1000) - now)))
    with tempfile.TemporaryDirectory() as folder:
        # At the default tempo a tick is a millisecond.
        mido.MidiFile(tracks=[track], ticks_per_beat=500).save(f"{folder}/notes.mid")
        subprocess.run(["fluidsynth", "-niq", "-R0", "-C0", f"-r{RATE}", "-Ofloat", "-o", "synth.dynamic-sample-loading=1",
                        "-F", f"{folder}/notes.wav", SOUND_FONT, f"{folder}/notes.mid"], check=True, capture_output=True)
        played = soundfile.read(f"{folder}/notes.wav")[0]
    if np.abs(played).max() < 1e-4:
        raise ValueError(f"{instrument} has no sound for these notes.")
    return fit(played, seconds)


def fit(sound, seconds):
    """Cuts the sound to this length, or fills it up with silence."""
    fitted = np.zeros((samples(seconds),) + sound.shape[1:])
    fitted[:len(sound)] = sound[:len(fitted)]
    return fitted


def fade_out(sound, seconds):
    gains = np.ones(len(sound))
    gains[-samples(seconds):] = np.cos(np.linspace(0, np.pi / 2, samples(seconds))) ** 2
    return (sound.T * gains).T


def gain(decibels):
    return 10 ** (decibels / 20)


def block_powers(sound, seconds):
    """The K-weighted power (ITU-R BS.1770) of overlapping blocks. The game plays mono on both sides, so it counts twice."""
    weighting = [[1.53512485958697, -2.69169618940638, 1.19839281085285, 1, -1.69065929318241, 0.73248077421585],
                 [1, -2, 1, 1, -1.99004745483398, 0.99007225036621]]
    squares = signal.sosfilt(weighting, sound, axis=0) ** 2
    size = samples(seconds)
    sums = np.cumsum(np.concatenate([[0], squares.sum(axis=1) if sound.ndim == 2 else squares * 2, np.zeros(size)]))
    return np.maximum((sums[size:] - sums[:-size])[::size // 4] / size, 1e-20)


def lufs(power):
    return -0.691 + 10 * np.log10(power)


def loudness(sound):
    """Integrated loudness in LUFS; rests do not count."""
    powers = block_powers(sound, 0.4)
    powers = powers[powers > powers.max() * 1e-5]
    return lufs(powers[powers > powers.mean() / 10].mean())


def punch(sound):
    """The loudness of the loudest tenth of a second, in LUFS: the measure for sounds too short to integrate."""
    return lufs(block_powers(sound, 0.1).max())


def write(path, sound, quality):
    """Writes Ogg Vorbis. The same sound gives the same bytes."""
    if np.abs(sound).max() > gain(-1):
        raise ValueError(f"{path} would clip.")
    Path(path).parent.mkdir(parents=True, exist_ok=True)
    subprocess.run(["oggenc", "-Q", "-r", f"-C{sound.ndim}", f"-R{RATE}", f"-q{quality}", "--serial=1", "-o", str(path), "-"],
                   input=np.round(sound * 32767).astype("<i2").tobytes(), check=True)


def read_line(text):
    """Reads notes such as "C5 E5:2 r C5+G5:.5" as (start, length, keys), in steps, and gives their whole length too.

    A note lasts one step unless a number follows it; "r" is a rest, and "+" joins notes that sound together.
    """
    notes, now = [], 0
    for word in text.split():
        names, length = re.fullmatch(r"([^:]+):?(.*)", word).groups()
        length = float(length or 1)
        if names != "r":
            notes.append((now, length, [key(name) for name in names.split("+")]))
        now += length
    return notes, now
