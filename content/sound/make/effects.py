"""The sound effects: dry, mono and short. Whatever rewards the player stays within C, D, E, G and A."""
from collections import namedtuple

import numpy as np
from scipy import signal

from studio import *

# Loudness of an effect, in LUFS. Music lies at -23.
LOUD, PLAIN, SMALL, FAINT = -11, -14, -18, -23
HIGHEST_PEAK = gain(-3)

Effect = namedtuple("Effect", "seconds level make loops", defaults=(False,))


def times(seconds):
    return np.arange(samples(seconds)) / RATE


def full(sound):
    return sound / np.abs(sound).max()


def struck(seconds):
    """An envelope that starts within 2 ms and has died away at its end."""
    t = times(seconds)
    return np.minimum(t / 0.002, 1) * np.exp(-4 * t / seconds) * (1 - t / seconds)


def swelling(seconds):
    """An envelope that is loudest after a third of its length."""
    return np.sin(np.pi * (times(seconds) / seconds) ** 0.63) ** 2


def curve(values, seconds):
    """Passes through the frequencies at even distances in time."""
    return np.exp(np.interp(times(seconds), np.linspace(0, seconds, len(values)), np.log(values)))


def glide(hertz, seconds, envelope=struck, wobble=0, overtones=0.15):
    """A tone that slides through the frequencies, with a vibrato of `wobble` Hz."""
    phase = 2 * np.pi * np.cumsum(curve(hertz, seconds) * (1 + 0.07 * np.sin(2 * np.pi * wobble * times(seconds)))) / RATE
    return full(sum(overtones ** n * np.sin((n + 1) * phase) for n in range(5)) * envelope(seconds))


def hiss(hertz, seconds, envelope=struck, octaves=0.6):
    """A band of noise whose middle slides through the frequencies."""
    noise = np.random.default_rng(int(sum(hertz))).normal(size=samples(seconds) + 1024)
    bins, moments, spectrum = signal.stft(noise, RATE, nperseg=1024, noverlap=896)
    middles = np.interp(moments, times(seconds), curve(hertz, seconds))
    band = np.exp(-0.5 * (np.log2((bins[:, None] + 1) / middles) / octaves) ** 2) / np.sqrt(middles)
    return full(fit(signal.istft(spectrum * band, RATE, nperseg=1024, noverlap=896)[1], seconds) * envelope(seconds))


def knock(hertz, seconds):
    """A piece of wood: the higher a partial, the sooner it dies."""
    partials = [(1, 1), (2.32, 0.5), (3.9, 0.25), (6.1, 0.1)]
    return mix(*((0, share, glide([hertz * ratio], seconds / ratio ** 0.7, overtones=0)) for ratio, share in partials))


def play(instrument, line, step=0.05):
    notes = [Note(start * step, max(length * step, 0.1), k, 105) for start, length, keys in read_line(line)[0] for k in keys]
    return full(perform(instrument, notes, 1.5).mean(axis=1))


def drum(drum_key):
    return full(perform(DRUMS, [Note(0, 0.3, drum_key, 110)], 1).mean(axis=1))


def mix(*layers):
    """Adds up layers of (start in seconds, gain, sound)."""
    total = np.zeros(max(samples(start) + len(sound) for start, _, sound in layers))
    for start, share, sound in layers:
        total[samples(start):samples(start) + len(sound)] += share * sound
    return full(total)


def rattle(hertz, gap, seconds):
    """One knock for each frequency, ever softer."""
    return mix(*((i * gap, 0.85 ** i, knock(tone, seconds)) for i, tone in enumerate(hertz)))


def whirr(hertz, turns, seconds):
    """Noise and a hum that pulse so many times. Everything in it has whole periods, so it loops."""
    t = times(seconds)
    bins = np.fft.rfftfreq(len(t), 1 / RATE)
    phases = np.random.default_rng(turns).uniform(0, 2 * np.pi, len(bins))
    noise = full(np.fft.irfft(np.exp(-2 * np.log2((bins + 1) / hertz) ** 2 + 1j * phases), len(t)))
    hum = np.sin(2 * np.pi * round(hertz / 3 * seconds) * t / seconds)
    return (noise + 0.12 * hum) * (0.1 + np.sin(np.pi * turns * t / seconds) ** 2)


def ring(note):
    """The bell is an octave above the marimba: in unison the two would beat."""
    bell = note[:-1] + str(int(note[-1]) + 1)
    return Effect(0.39, LOUD - 1, lambda: mix((0, 1, play(MARIMBA, f"{note}:6")), (0, 0.35, play(CELESTA, f"{bell}:6"))))


def wind(strength):
    seconds, low = 0.7 + 0.2 * strength, 250 + 110 * strength
    gust = [low, low * 1.9, low * 1.4, low * 1.7, low]
    return Effect(seconds, FAINT + 2 * strength, lambda: mix(
        (0, 1, hiss(gust, seconds, swelling)), (0, 0.25 * strength, hiss([tone * 2 for tone in gust], seconds, swelling, octaves=0.06))))


INTERFACE = {
    "se_select": Effect(0.07, SMALL, lambda: mix((0, 1, knock(880, 0.07)), (0, 0.5, glide([520, 780], 0.05)))),
    "se_cancel": Effect(0.12, SMALL, lambda: mix((0, 1, glide([660, 330], 0.12)), (0, 0.4, knock(587, 0.05)))),
    "se_ui_select_ok": Effect(0.25, PLAIN, lambda: play(MARIMBA, "G5 C6:3", 0.06)),
    "se_ui_select_no": Effect(0.25, PLAIN - 2, lambda: play(MARIMBA, "G4 D4:3", 0.07)),
    "se_roulette": Effect(2.1, SMALL, lambda: mix(
        *[(2 * (i / 36) ** 0.72, 1, knock([784, 880, 1047, 1175, 1319, 1568][i // 6], 0.05)) for i in range(36)],
        (1.3, 0.5, hiss([900, 5000], 0.75, swelling)))),
    "se_paging": Effect(0.14, SMALL - 2, lambda: mix((0, 1, hiss([1200, 3600], 0.11, swelling)), (0.08, 0.5, knock(1175, 0.05)))),
    "se_play": Effect(0.38, PLAIN, lambda: mix((0, 1, play(UKULELE, "C4+G4:4", 0.08)), (0, 1, play(MARIMBA, "C5 E5 G5 C6:4", 0.04)))),
    "outin_go": Effect(0.39, LOUD, lambda: mix(
        (0, 1, play(BRASS, "G4+D4 C5+G4+E4:2.5", 0.09)), (0.09, 0.5, drum(CLAP)), (0, 0.3, hiss([600, 4000], 0.35, swelling)))),
    "se_missionclear": Effect(0.39, PLAIN, lambda: mix((0, 1, play(CELESTA, "E5 G5 A5 C6+E6:5", 0.045)), (0.13, 0.3, drum(TAMBOURINE)))),
}

UNLOCKING = {
    "se_release_stage": Effect(0.39, PLAIN, lambda: mix((0, 0.7, rattle([1400, 1900], 0.04, 0.04)), (0.09, 1, play(MARIMBA, "G5 C6+E6:4")))),
    "se_release_course": Effect(0.7, PLAIN, lambda: mix(
        (0, 0.7, rattle([1100, 1400, 1900], 0.04, 0.04)), (0.13, 1, play(MARIMBA, "C5 E5 G5 A5 C6:5")), (0.33, 0.5, play(CELESTA, "E6+G6:6")))),
    "se_release_area": Effect(1.1, LOUD, lambda: mix(
        (0, 0.6, rattle([800, 1100, 1400], 0.05, 0.05)), (0.14, 0.8, play(HARP, "C4 E4 G4 A4 C5 D5 E5 G5 A5 C6:9", 0.03)),
        (0.42, 1, play(BRASS, "E4+G4+C5:9")), (0.42, 0.4, play(GLOCKENSPIEL, "C7:9")))),
}

AIMING = {
    # Played up to an octave lower or higher, many times in a pull.
    "aiming_one": Effect(0.03, FAINT - 1, lambda: knock(1047, 0.03)),
    "se_select_pull": Effect(0.08, SMALL, lambda: glide([330, 587], 0.08)),
    "se_release_pull": Effect(0.08, SMALL - 2, lambda: glide([523, 294], 0.08)),
    "se_ready_pull": Effect(0.12, SMALL, lambda: rattle([784, 1175], 0.04, 0.08)),
    "se_cancel_pull": Effect(0.16, SMALL, lambda: glide([440, 196], 0.16, wobble=28, overtones=0.3)),
    "se_replace_ability": Effect(0.14, SMALL, lambda: mix((0, 0.6, hiss([2400, 1200], 0.07, swelling)), (0.05, 1, knock(659, 0.09)))),
    "shot": Effect(0.22, LOUD, lambda: mix(
        (0, 1, knock(620, 0.11)), (0, 0.9, glide([260, 110], 0.16)), (0, 0.5, hiss([3200], 0.02)), (0.01, 0.2, hiss([2200, 700], 0.2, swelling)))),
}

PLAYING = {
    **{f"ability_get{i}": ring(note) for i, note in enumerate("C5 D5 E5 G5 A5 C6 D6 E6".split(), 1)},
    "ability_use": Effect(0.38, LOUD, lambda: mix(
        (0, 0.7, glide([262, 1047], 0.2, swelling, overtones=0.4)), (0, 0.4, hiss([700, 5000], 0.3, swelling)),
        (0.12, 1, play(CELESTA, "G5 C6:4")))),
    "shot_yell": Effect(0.16, PLAIN, lambda: mix((0, 1, drum(CLAP)), (0, 0.7, glide([440, 880], 0.14, overtones=0.4)))),
    "shot_fly_spin": Effect(0.36, LOUD, lambda: mix(
        (0, 1, knock(700, 0.1)), (0, 0.7, glide([260, 120], 0.12)), (0.01, 0.45, glide([500, 1500], 0.34, swelling, wobble=24)))),
    "shot_fly_spin_effect": Effect(1, FAINT - 1, lambda: whirr(1570, 14, 1), loops=True),
    "shot_spin_effect": Effect(1, FAINT - 1, lambda: whirr(590, 10, 1), loops=True),
    "bound_ground": Effect(0.14, PLAIN - 2, lambda: mix((0, 1, glide([250, 120], 0.14, overtones=0.3)), (0, 0.35, hiss([900], 0.05)))),
    "bound_landing": Effect(0.22, PLAIN, lambda: mix((0, 1, glide([200, 75], 0.22, overtones=0.4)), (0, 0.4, hiss([1300, 400], 0.16)))),
    "bound_bumper": Effect(0.3, PLAIN, lambda: mix((0, 1, glide([170, 392, 440], 0.3, wobble=22, overtones=0.4)), (0, 0.6, knock(330, 0.06)))),
    "bound_pole": Effect(0.14, PLAIN, lambda: mix((0, 1, knock(440, 0.14)), (0, 0.5, glide([200, 140], 0.08)))),
    "cup_appear": Effect(0.39, LOUD, lambda: mix((0, 1, glide([130, 523], 0.14, overtones=0.3)), (0.06, 0.9, play(CELESTA, "G5 C6 E6 G6:4", 0.04)))),
    # The ball rattles down the cup and comes to rest.
    "cup_in_golo": Effect(0.39, LOUD, lambda: mix(
        (0, 1, knock(587, 0.1)), (0.1, 0.8, knock(523, 0.09)), (0.17, 0.7, rattle([440, 392, 392], 0.04, 0.08)),
        (0.17, 0.8, glide([196, 131], 0.22)))),
    "cup_in_failed": Effect(0.38, PLAIN - 2, lambda: mix(
        (0, 0.6, knock(740, 0.06)), (0.02, 1, glide([494, 523, 311], 0.36, swelling, overtones=0.4)))),
    "ob_splash": Effect(0.6, PLAIN, lambda: mix(
        (0, 0.9, glide([140, 520], 0.12)), (0.02, 1, hiss([2600, 1500, 900], 0.55, octaves=1.1)),
        *((0.16 + 0.07 * i, 0.3 * 0.8 ** i, glide([tone, tone * 1.7], 0.06)) for i, tone in enumerate([700, 1050, 820, 1300, 960])))),
    "ob_return": Effect(0.32, PLAIN, lambda: mix((0, 0.6, glide([1320, 520], 0.2, swelling)), (0.18, 1, play(MARIMBA, "C5+G4:3")))),
    "lost_stamina": Effect(0.3, SMALL, lambda: play(PIZZICATO, "E4 A3:2", 0.09)),
    "game_start": Effect(0.39, LOUD, lambda: mix(
        (0, 1, play(TRUMPET, "G4 A4 C5+E5:3", 0.07)), (0, 0.6, play(MARIMBA, "G5 A5 C6:3", 0.07)), (0.14, 0.5, drum(CLAP)))),
    "item_appear": Effect(0.36, PLAIN, lambda: mix((0, 0.8, glide([392, 880], 0.07)), (0.04, 1, play(CELESTA, "A5 D6 G6:4", 0.045)))),
    **{f"wind{strength}": wind(strength) for strength in (1, 2, 3)},
}

OBSTACLES = {
    "warp_in": Effect(0.38, PLAIN, lambda: glide([1047, 262, 1568], 0.38, swelling, wobble=30, overtones=0.3)),
    "conveyor_inside": Effect(0.39, SMALL, lambda: mix(
        (0, 1, rattle([330, 392] * 4, 0.045, 0.05)), (0, 0.3, glide([82, 131, 131], 0.39, swelling, overtones=0.7)))),
    "conveyor_out": Effect(0.2, SMALL, lambda: mix((0, 1, rattle([392, 262], 0.06, 0.1)), (0, 0.3, glide([131, 73], 0.2, overtones=0.7)))),
    "dash": Effect(0.3, PLAIN, lambda: mix((0, 1, hiss([600, 4500], 0.3, swelling)), (0, 0.6, glide([220, 1320], 0.22, overtones=0.55)))),
    "jump": Effect(0.34, PLAIN, lambda: glide([196, 587, 880], 0.34, wobble=17, overtones=0.35)),
    "turn": Effect(0.2, SMALL, lambda: mix((0, 1, glide([523, 880, 659], 0.18, swelling)), (0, 0.6, hiss([1200, 2800, 1400], 0.2, swelling)))),
    "air": Effect(0.39, PLAIN - 2, lambda: hiss([400, 1300, 2400], 0.39, swelling, octaves=0.45)),
    "sand": Effect(0.26, SMALL, lambda: mix((0, 1, hiss([3600, 1700], 0.26, octaves=0.8)), (0, 0.6, glide([150, 80], 0.09)))),
    "thorns": Effect(0.24, PLAIN, lambda: mix(
        (0, 0.8, rattle([2100, 2700], 0.02, 0.03)), (0.02, 1, glide([932, 415], 0.22, wobble=45, overtones=0.6)))),
    "cannon": Effect(0.39, LOUD, lambda: mix((0, 1, glide([190, 60, 45], 0.39, overtones=0.5)), (0, 0.9, hiss([1500, 250], 0.35, octaves=1.2)))),
    "drum": Effect(0.38, LOUD, lambda: mix((0, 1, play(TIMPANI, "C3:6")), (0, 0.6, glide([131, 220], 0.25)), (0, 0.4, drum(LOW_BONGO)))),
    "break": Effect(0.36, LOUD, lambda: mix(
        (0, 1, hiss([2000, 900], 0.14, octaves=1.2)), (0, 0.9, knock(190, 0.18)),
        (0.04, 0.7, rattle([610, 930, 480, 1150, 720, 860], 0.045, 0.07)))),
}

EFFECTS = {
    folder + name: effect
    for folder, effects in [
        ("se/common/", INTERFACE), ("se/single/", UNLOCKING), ("se/ingame/hud/", AIMING), ("se/ingame/", PLAYING),
        ("se/ingame/obstacle_", OBSTACLES),
        ("se/", {"se_result_success": Effect(0.39, PLAIN, lambda: play(MARIMBA, "G4+C5 A4+D5 C5+E5 E5+G5+C6:4", 0.055))})]
    for name, effect in effects.items()
}


def render(effect):
    sound = effect.make()
    if not effect.loops:
        # The synthesizer answers a few milliseconds late.
        sound = sound[max(0, np.argmax(np.abs(sound) > 0.003) - 8):]
        sound = fade_out(fit(signal.sosfilt(signal.butter(2, 35, "highpass", fs=RATE, output="sos"), sound), effect.seconds), effect.seconds / 3)
    sound = sound * gain(effect.level - punch(sound))
    # The crack of a knock is rounded off, so that its body can be loud enough.
    return HIGHEST_PEAK * np.tanh(sound / HIGHEST_PEAK) if np.abs(sound).max() > HIGHEST_PEAK else sound
