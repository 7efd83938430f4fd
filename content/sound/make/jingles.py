"""The jingles: a bar or two each. Those that celebrate keep their tune within C, D, E, G and A."""
from band import *


def fanfare(tempo, harmony, melody, claps):
    """Brass, marimba and clapping hands, for a victory."""
    return Piece(tempo, [Section(harmony, melody)], [
        Player(TRUMPET, tune(), 0), Player(MARIMBA, tune(1), -4, pan=0.3), Player(HORN, chords("X---X---"), -5, pan=-0.3),
        Player(TUBA, bass("1---1---"), -7), Player(DRUMS, beat(claps, CLAP, CYMBAL), -11)])


def sparkle(tempo, harmony, melody, lead):
    """Bells over a harp, for a gift or a record."""
    return Piece(tempo, [Section(harmony, melody)], [
        Player(lead, tune(), 0), Player(CELESTA, tune(), -5, pan=0.3), Player(HARP, chords("D---D---", "C4"), -5, pan=-0.3),
        Player(PIZZICATO, bass("1---8---"), -8)], room=1.4)


def sigh(tempo, harmony, melody, lead):
    """A falling line over the ukulele, for a loss."""
    return Piece(tempo, [Section(harmony, melody)], [
        Player(lead, tune(), 0), Player(UKULELE, chords("D---D---", "C4"), -6, pan=-0.3), Player(TUBA, bass("1---1---"), -7)])


JINGLES = {"jingle/" + name: piece for name, piece in {
    "cup_in": fanfare(150, "Gsus C", "G4:.5 A4:.5 C5 D5 G4 E5+C5:4", "X.X.o..."),
    "hole_in_one": fanfare(168, "C Am | Gsus C", "G4:.5 G4:.5 C5 E5 G5 A5:2 E5 C5 | D5 D5:.5 E5:.5 G5 A5 C6+G5:4", "o.X.X.X. XXXXo..."),
    "game_over": sigh(112, "Fm C", "C5 Ab4 F4 D4 E4:4", MUTED_TRUMPET),
    "jingle_cutin_clear_stage": fanfare(184, "C F | Gsus C", "E5 G5 E5 C5 A4 C5 D5:2 | G4 A4 C5 D5 C5+E5:4", "..X...X. X.XXo..."),
    "jingle_cutin_clear_course": fanfare(
        176, "C Am | F Gsus | C", "C5 C5:.5 C5:.5 E5 G5 E5:3 C5 | A4 C5 D5 A5 G5:2 D5:2 | E5 G5 C6+G5:6", "o.X...X. ..X.XXXX o......."),
    "jingle_cutin_newrec": sparkle(140, "Am7 C", "A5:.5 G5:.5 A5:.5 C6:.5 D6:.5 C6:.5 D6:.5 E6:.5 G6+E6:4", XYLOPHONE),
    "jingle_cutin_failed": sigh(120, "Dm Am", "F5 E5 D5 B4 A4:4", CLARINET),
    "jingle_cutin_tour_entry": fanfare(132, "C C", "G4 C5:.5 C5:.5 E5 C5 G5+E5:4", "X.XXo..."),
    "jingle_cutin_tour_finish": fanfare(152, "Am F | Gsus C", "E5:3 C5 A4 C5 A5:2 | G5:2 D5 E5:.5 D5:.5 C5+G4:4", "o...X... X.X.o..."),
    "jingle_roulette_reward_get_gold": sparkle(
        170, "C Am7 | Gsus C6", "C5:.5 D5:.5 E5:.5 G5:.5 A5:.5 C6:.5 D6 E6:2 C6 A5 | G5 C6 D6 G6 E6+C6:4", MUSIC_BOX),
    "jingle_roulette_reward_get_silver": sparkle(160, "Gsus C", "G5 D5 G5 A5 C6+E5:4", MARIMBA),
    "jingle_cutin_goal": fanfare(160, "F C", "A4 C5 A4 D5 C5+G4:4", "X..Xo..."),
    "jingle_cutin_hio": fanfare(180, "Am F | Gsus C", "A4 C5 E5 A5 C5 D5 A5:2 | G5 G5:.5 G5:.5 D5 G5 G5+E5:4", "X.X.X.X. X.XXo..."),
    "jingle_cutin_gameover": sigh(104, "E7 Am", "E4 D4 B3 G#3 A3:4", TROMBONE),
}.items()}
