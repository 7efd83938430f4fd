"""Turns a written score into sound.

A section has chords and a tune, bar by bar between "|"; a step is an eighth. The band's players each take the tune, the second
voice, or a pattern that follows the chords. Every player is set to a measured loudness, so the balance does not depend on the sound font.
"""
import re
from dataclasses import dataclass, field
from itertools import cycle

import numpy as np
from scipy import signal

from studio import *

MUSIC_LUFS, JINGLE_LUFS = -23, -16
# Seconds for which notes and room ring on after the last bar.
TAIL = 4

CHORDS = {
    "": (0, 4, 7), "m": (0, 3, 7), "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11),
    "dim": (0, 3, 6, 9), "sus": (0, 5, 7),
}


@dataclass
class Section:
    chords: str
    tune: str
    second: str = ""

    def ending(self, chords, tune):
        """This section with other last bars."""
        kept = -len(chords.split("|"))
        return Section("|".join(self.chords.split("|")[:kept] + [chords]), "|".join(self.tune.split("|")[:kept] + [tune]))

    def answered(self, second):
        """This section with a second voice."""
        return Section(self.chords, self.tune, second)


@dataclass
class Player:
    """`plays` gives notes in steps for a section; `level` is in dB beside the tune; `sections` are its places in the form, from 1."""
    instrument: Instrument
    plays: callable
    level: float
    sections: str = "123456"
    pan: float = 0


@dataclass
class Piece:
    tempo: int
    form: list
    players: list
    steps_in_bar: int = 8
    # The share of a beat that its first eighth takes.
    swing: float = 0.5
    # Seconds in which the room's echo dies away.
    room: float = 1.1
    intro: list = field(default_factory=list)

    def time(self, step):
        beat, within = divmod(step / 2, 1)
        return (beat + np.interp(within, [0, 0.5, 1], [0, self.swing, 1])) * 60 / self.tempo

    def steps(self, section):
        return len(section.chords.split("|")) * self.steps_in_bar


def chord_at(section, step, steps_in_bar):
    """The pitch classes of the chord at this step, root first. The chords of a bar share it evenly; after the last bar comes the first."""
    bars = section.chords.split("|")
    names = bars[int(step // steps_in_bar) % len(bars)].split()
    root, kind = re.fullmatch(r"([A-G][#b]?)(.*)", names[int(step % steps_in_bar * len(names) / steps_in_bar)]).groups()
    return [(pitch_class(root) + interval) % 12 for interval in CHORDS[kind]]


def above(lowest, pitch):
    """The lowest key of this pitch class, from `lowest` up."""
    return lowest + (pitch - lowest) % 12


def written(voice, octaves=0, legato=0.92):
    """Plays the section's "tune" or its "second" voice."""
    def plays(section, piece):
        text = getattr(section, voice)
        if not text:
            return
        for bar in text.split("|"):
            if read_line(bar)[1] != piece.steps_in_bar:
                raise ValueError(f'The bar "{bar}" has not {piece.steps_in_bar} steps.')
        notes, steps = read_line(text.replace("|", " "))
        if steps != piece.steps(section):
            raise ValueError(f'"{text}" is not as long as its chords.')
        for start, length, keys in notes:
            for k in keys:
                yield Note(start, length * legato, k + 12 * octaves, 92 if start % 2 == 0 or length > 1 else 82)
    return plays


def tune(octaves=0, legato=0.92):
    return written("tune", octaves, legato)


def second(octaves=0):
    return written("second", octaves)


def strokes(pattern, section, piece):
    """The (step, length, sign) of a pattern of one sign for each step. "-" holds and "." rests.

    Its bars take turns, but one after "/" is kept for the section's last bar.
    """
    usual, _, fill = pattern.partition("/")
    count = piece.steps(section) // piece.steps_in_bar
    bars = [bar for bar, _ in zip(cycle(usual.split()), range(count))]
    bars[-1] = fill.strip() or bars[-1]
    if any(len(bar) != piece.steps_in_bar for bar in bars):
        raise ValueError(f'"{pattern}" does not fit the bars.')
    return [(found.start(), len(found[0]), found[0][0]) for found in re.finditer(r"[^.-]-*", "".join(bars))]


def bass(pattern):
    """1, 3, 5 and 8 are notes of the chord, and ">" leads to the next root. A chord that comes in mid-bar starts on its root."""
    def plays(section, piece):
        before = None
        for step, length, sign in strokes(pattern, section, piece):
            chord = chord_at(section, step, piece.steps_in_bar)
            root = above(key("C2"), chord[0])
            if chord != before:
                note = root
            elif sign == ">":
                goal = above(key("C2"), chord_at(section, step + length, piece.steps_in_bar)[0])
                # The nearest note of this chord that is not the goal itself.
                note = min((k for k in range(goal - 5, goal + 8) if k % 12 in chord and k != goal), key=lambda k: abs(k - goal))
            else:
                note = {"1": root, "3": above(root, chord[1]), "5": above(key("A1"), chord[2]), "8": root + 12}[sign]
            before = chord
            yield Note(step, length * 0.88, note, 98 if step % 4 == 0 else 88)
    return plays


def chords(pattern, lowest="G3"):
    """The chord within the octave from `lowest`: "D" and "U" strum down and up, "X" strikes it, and digits pick its notes from below."""
    def plays(section, piece):
        for step, length, sign in strokes(pattern, section, piece):
            keys = sorted(above(key(lowest), pitch) for pitch in chord_at(section, step, piece.steps_in_bar))
            if sign.isdigit():
                octave, index = divmod(int(sign) - 1, len(keys))
                yield Note(step, length * 0.95, keys[index] + 12 * octave, 84 if step % 2 == 0 else 74)
                continue
            for i, k in enumerate(keys[::-1] if sign == "U" else keys):
                late = 0 if sign == "X" else i * 0.04
                yield Note(step + late, length * 0.9 - late, k, 70 if sign == "U" else 84)
    return plays


def beat(pattern, drum_key, other_key=None):
    """"X" is a strong stroke and "x" a soft one; "o" strikes the other drum."""
    def plays(section, piece):
        for step, _, sign in strokes(pattern, section, piece):
            yield Note(step, 0.9, other_key if sign == "o" else drum_key, {"X": 100, "x": 72, "o": 90}[sign])
    return plays


def notes_of(player, piece, form):
    """The player's notes in seconds, a little uneven in time and strength as a person's are."""
    chance = np.random.default_rng(piece.players.index(player))
    notes, first = [], 0
    for place, section in enumerate(form, 1):
        for note in player.plays(section, piece) if str(place) in player.sections else []:
            start, end = piece.time(first + note.start), piece.time(first + note.start + note.length)
            notes.append(Note(start + chance.uniform(0, 0.008), end - start - 0.008, note.key, note.velocity + chance.integers(-5, 6)))
        first += piece.steps(section)
    return notes


def length_of(piece, form):
    return piece.time(sum(map(piece.steps, form)))


def in_room(sound, seconds):
    t = np.arange(samples(seconds)) / RATE
    noise = np.random.default_rng(1).normal(size=(len(t), 2))
    echo = signal.sosfilt(signal.butter(1, [250, 4000], "bandpass", fs=RATE, output="sos"), noise, axis=0)
    echo *= (gain(-60 * t / seconds) * (t > 0.018))[:, None]
    return sound + 0.3 * signal.oaconvolve(sound, echo / np.sqrt((echo ** 2).sum(axis=0) * 3), axes=0)[:len(sound)]


def record(piece, form):
    """The whole band, with what rings on after the last bar."""
    seconds = length_of(piece, form) + TAIL
    total = np.zeros((samples(seconds), 2))
    for player in piece.players:
        if notes := notes_of(player, piece, form):
            sound = perform(player.instrument, notes, seconds)
            # The sound font spreads some instruments wide; most of that is taken back before they are placed.
            sound = (0.7 * sound.mean(axis=1, keepdims=True) + 0.3 * sound) * np.sqrt([1 - player.pan, 1 + player.pan])
            total += sound * gain(player.level - loudness(sound))
    return in_room(signal.sosfilt(signal.butter(2, 35, "highpass", fs=RATE, output="sos"), total, axis=0), piece.room)


def render_loop(piece):
    """What rings on after the last bar is laid over the first, so the end joins the start."""
    sound, end = record(piece, piece.form), samples(length_of(piece, piece.form))
    sound[:len(sound) - end] += sound[end:]
    return sound[:end] * gain(MUSIC_LUFS - loudness(sound[:end]))


def render_intro(piece):
    """Ends on the loop's own last samples, so that the loop follows without a click. Both must end on the same chord."""
    sound = fit(record(piece, piece.intro), length_of(piece, piece.intro))
    sound *= gain(MUSIC_LUFS - loudness(sound))
    ending = render_loop(piece)[-len(sound):]
    return ending + fade_out(sound - ending, 0.15)


def render_jingle(piece, ringing=0.6):
    sound = fade_out(fit(record(piece, piece.form), length_of(piece, piece.form) + ringing), ringing)
    return sound * min(gain(JINGLE_LUFS - loudness(sound)), gain(-3) / np.abs(sound).max())
