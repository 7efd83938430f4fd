"""The scores. All are in C major or A minor, so that no reward clashes with them; band.py says how they are read."""
from band import *


def title():
    a = Section(
        "C | Em | F | G | C | Am | Dm7 | G7",
        """G4 C5 E5 G5:3 E5 G5 | B5:2 G5 E5:3 r G5 | A5:2 F5 C5:2 F5 A5 C6 | B5 A5 G5 D5:3 r:2 |
           G4 C5 E5 G5:3 E5 G5 | C6:2 A5 E5:3 C5 E5 | F5:2 A5 F5 E5 D5 C5:2 | D5:5 r:3""")
    b = Section(
        "F | G | Em | Am | Dm7 | Em7 | F D7 | G7",
        """A4:3 C5 F5:2 E5 F5 | G5:3 D5 B4:2 C5 D5 | E5:3 B4 G5:2 F5 G5 | A5:3 E5 C5:4 |
           D5 E5 F5:2 A5:2 F5:2 | E5 F5 G5:2 B5:2 G5:2 | A5:2 C6:2 A5:2 F#5:2 | G5:4 F5 D5 B4 r""")
    intro = Section("C | F G7", "G4 C5 E5 G5:2 E5 G5 C6 | A5 A5 r A5 G5:2 r:2", "E4:3 G4:5 | F4 F4 r C4 D4:2 r:2")
    answer = "E4:6 C4:2 | B3:4 E4:2 G4:2 | F4:4 C4:4 | D4:4 G4 F4 E4 D4 | E4:6 G4:2 | A4:4 E4:4 | F4:4 A4:4 | G4:4 F4:2 D4:2"
    return Piece(120, [a, a.ending("Dm7 G7 | C", "F5 A5 F5 D5 G5 F5 D5 B4 | C5:6 r:2"), b, a.answered(answer)], intro=[intro], players=[
        Player(MARIMBA, tune(), 0, "124"), Player(TRUMPET, tune(-1), -3, "2", 0.2), Player(FLUTE, tune(), -1, "3"),
        Player(CELESTA, tune(), -9, "4", 0.4), Player(HORN, second(), -5, pan=0.3), Player(HORN, chords("X-------", "E3"), -10, "3", 0.3),
        Player(UKULELE, chords("D-DU-UDU / D-DUD-D-", "C4"), -5, pan=-0.4), Player(UPRIGHT_BASS, bass("1--15-5- 1--15->-"), -4),
        Player(DRUMS, beat("..X...X. ..X..xX. / ..X.XxXx", CLAP), -13, "124", 0.2), Player(DRUMS, beat("X...X...", KICK), -14, "24"),
        Player(DRUMS, beat("xXxXxXxX", SHAKER), -19, "234", -0.5)])


def home():
    a = Section(
        "Cmaj7 | Am7 | Dm7 | G7 | Em7 | A7 | Dm7 | G7",
        """E5:2 G5 E5:3 D5 E5 | C5:3 A4:3 r:2 | F5:2 A5 F5:3 E5 F5 | D5:3 B4:3 r:2 |
           G5:2 B5 G5:3 E5 D5 | C#5:2 E5 A5:3 G5:2 | F5:2 D5 A4:2 C5 F5 E5 | D5:5 r:3""")
    b = Section(
        "F | Fm6 | Em7 | Am7 | D7 | D7 | Dm7 | G7",
        """r C5 F5 G5 A5:4 | Ab5:3 F5 D5:4 | r B4 E5 F5 G5:4 | E5:3 C5 A4:4 |
           r A4 D5 E5 F#5:2 A5:2 | C6:3 A5 F#5:2 E5:2 | F5:3 A5 D5:2 C5:2 | B4:2 D5:2 G4:2 r:2""")
    answer = "r:4 G4 A4 G4:2 | E4:4 r E4 G4 E4 | A4:6 F4:2 | F4:4 r G4 A4 B4 | B4:4 G4:4 | G4:4 E4:4 | F4:4 A4:4 | B4:3 A4 G4:2 F4:2"
    return Piece(100, [a, a.ending("Dm7 G7 | C6", "F5:2 A5 F5 D5 B4 G4 D5 | C5:5 r:3"), b, a.answered(answer)], swing=0.6, players=[
        Player(MARIMBA, tune(), 0, "124"), Player(VIBRAPHONE, tune(-1), -7, "2", 0.3), Player(CLARINET, tune(-1), -1, "3"),
        Player(CLARINET, second(), -7, pan=0.35), Player(MARIMBA, chords(".1.3.2.4", "C5"), -10, "3", 0.35),
        Player(UKULELE, chords("D-DU-UD-", "C4"), -5, pan=-0.4), Player(UPRIGHT_BASS, bass("1---5--- 1--15->-"), -4),
        Player(DRUMS, beat("..X...X.", RIM), -18, "234", 0.2), Player(DRUMS, beat("X.XxX.Xx", SHAKER), -20, pan=-0.3)])


def result():
    a = Section(
        "C | F | C | G | Am | F | D7 | G",
        """C5 r E5 G5 r E5 G5:2 | A5 r A5 C6 r A5 F5:2 | G5 r E5 C5 r E5 G5 E5 | D5:2 G5:2 D5:2 r:2 |
           E5 r A5 C6 r A5 E5:2 | F5 r A5 C6 r D6 C6:2 | A5:2 F#5 D5 r E5 F#5 A5 | G5:4 r:4""")
    b = Section(
        "Am | Em | F | C | Dm | Am | F | Gsus G",
        """E5:4 C5:2 E5:2 | G5:6 E5:2 | F5:3 G5 A5:2 F5:2 | E5:6 r:2 | D5:4 F5:2 A5:2 | C6:4 A5:2 E5:2 | F5:2 A5:2 C6:2 A5:2 | G5:6 r:2""")
    answer = "E4:4 G4:4 | A4:4 F4:4 | E4:4 C4:4 | B3:4 r D4 G4 B4 | A4:4 E4:4 | F4:4 A4:4 | F#4:4 A4:4 | B4:2 G4 G4 A4 G4 F4 D4"
    return Piece(126, [a, a.ending("F G | C", "A5 F5 A5 C6 B5 G5 A5 B5 | C6:4 r:4"), b, a.answered(answer)], players=[
        Player(XYLOPHONE, tune(), -5, "24", 0.3), Player(MARIMBA, tune(), 0, "124"), Player(TRUMPET, tune(-1), -1, "3"),
        Player(HORN, second(), -5, pan=0.3), Player(CELESTA, chords("1234.3..", "C5"), -10, "3", 0.4),
        Player(UKULELE, chords("D.DUD.DU", "C4"), -5, pan=-0.4), Player(TUBA, bass("1-..5-.. 1-..5->-"), -6),
        Player(DRUMS, beat("..X...X. ..XX..X. / X.X.XXX.", CLAP), -12, "124"), Player(DRUMS, beat("x.X.x.Xx", TAMBOURINE), -19, "234", -0.3)])


def tour_menu():
    """A march."""
    a = Section(
        "C | G | Am | Em | F | C | Dm | G",
        """C5:2 G4 C5 E5:3 C5 | D5:2 G4 B4 D5:4 | E5:2 A4 C5 E5:2 A5:2 | G5:6 E5:2 |
           A5:3 G5 F5:2 A5:2 | G5:3 E5 C5:2 E5:2 | F5:2 E5 D5 A4:2 D5:2 | B4:4 G4:2 r:2""")
    b = Section(
        "Am | F | G | C | Am | D7 | G | G7",
        """r:2 E5 E5 A5:2 G5 E5 | F5:2 C5:2 A4:4 | r:2 D5 D5 G5:2 F5 D5 | E5:2 C5:2 G4:4 |
           A4 B4 C5 D5 E5:2 A5:2 | F#5:3 E5 D5:2 A5:2 | G5:2 D5 G5 B5:2 A5:2 | G5:2 F5:2 D5:2 B4:2""")
    answer = "r:4 G5 A5 G5 E5 | G5:4 B5 A5 G5:2 | A5:4 C6:4 | B5:2 G5 B5 E6:4 | C6:4 A5:2 C6:2 | E6:4 C6:2 G5:2 | A5:4 F5:2 A5:2 | G5:4 r:4"
    return Piece(108, [a, a.ending("F G | C", "F5:2 A5 F5 D5:2 G5:2 | C5:6 r:2"), b, a.answered(answer)], room=1.4, players=[
        Player(HORN, tune(-1), 0, "124"), Player(MARIMBA, tune(), -4, "23", 0.2), Player(FLUTE, tune(), -2, "3"),
        Player(CELESTA, second(), -7, pan=0.4), Player(PIZZICATO, chords("..X...X. ..X..XX."), -7, pan=-0.4),
        Player(STRINGS, chords("X-------"), -12, "34", -0.2), Player(TUBA, bass("1-..5-.. 1-..5->-"), -6),
        Player(DRUMS, beat("X.xxX.x. X.xxXxx. / XxxxXxXx", SNARE), -18, "234", 0.2)])


def contest():
    """For the play of tours and battles."""
    a = Section(
        "Am | Am | F | G | Am | C | Dm | E7",
        """A4 r C5 E5 r A5 G5 E5 | A5:3 E5:3 r:2 | A4 r C5 F5 r A5 G5 F5 | G5:3 D5:3 r:2 |
           A4 r C5 E5 r A5 B5 C6 | G5:3 E5:2 C5 E5 G5 | F5:2 D5 A5:2 F5 E5 D5 | E5:3 G#5:3 B5:2""")
    b = Section(
        "F | G | C | Am | Dm | G | C F | E7",
        """C5:3 F5:3 A5:2 | B5:3 G5:3 D5:2 | E5:3 G5:3 C6:2 | A5:6 r:2 |
           D5:3 F5:3 A5:2 | G5:3 B5:3 G5:2 | C6:2 G5:2 A5:2 F5:2 | E5 E5 r E5 G#5:2 r:2""")
    c = Section(
        "Dm | Am | Dm | Am | F | G | E7 | E7",
        """D5 F5 A5 F5 D5 r r:2 | r:4 E5 C5 A4 r | D5 F5 A5 D6 A5 r r:2 | r:4 C6 A5 E5 r |
           F5 C5 F5 A5 F5 A5 C6 A5 | G5 D5 G5 B5 G5 B5 D6 B5 | E6:2 D6 B5 G#5 E5 D5 B4 | E5:2 r:6""",
        "r:5 D4 F4 D4 | E4:3 r:5 | r:5 F4 A4 F4 | E4:3 r:5 | A3:8 | B3:8 | G#3:4 B3:4 | E4:2 r E4 D4 B3 G#3 B3")
    closed = a.ending("Dm E7 | Am", "F5 A5 F5 D5 E5 G#5 B5 G#5 | A5:4 r:4")
    answer = "E4:8 | r:3 C4:2 E4 A4 G4 | F4:8 | r:3 B3:2 D4 G4 F4 | E4:8 | E4:4 G4:4 | A4:4 F4:4 | G#4:4 E4:4"
    return Piece(138, [a, closed, b, c, a.answered(answer)], players=[
        Player(MARIMBA, tune(), 0, "1245"), Player(BRASS, tune(-1), -2, "23", 0.15), Player(XYLOPHONE, tune(), -7, "35", 0.4),
        Player(TROMBONE, second(), -5, pan=0.3), Player(UKULELE, chords("D.UD.UDU", "C4"), -6, pan=-0.4),
        Player(ELECTRIC_BASS, bass("1-.1.18. 1-.15.>-"), -4), Player(DRUMS, beat("X..xX...", KICK), -11, "1235"),
        Player(DRUMS, beat("..X...X. / ..X.XXXX", CLAP), -12), Player(DRUMS, beat("xXxXxXxX", HI_HAT), -20, "235", -0.3),
        Player(DRUMS, beat("X.xo.xo. X.xoXxoo", HIGH_BONGO, LOW_BONGO), -14, "45", 0.4)])


def isle_play():
    """A calypso."""
    a = Section(
        "C | F | G | C | C | F | Dm7 | G",
        """E5 G5 r E5 C5:2 D5 E5 | F5 A5 r F5 C5:3 r | D5 G5 r D5 B4:2 C5 D5 | E5:2 C5 G4:3 r:2 |
           E5 G5 r E5 C6:2 B5 C6 | A5 C6 r A5 F5:3 r | F5 A5 r F5 D5:2 E5 F5 | G5:3 D5:3 r:2""")
    b = Section(
        "Am | Em | F | C | Dm | Am | D7 | G7",
        """A5:3 E5:3 C5:2 | B4:3 E5:3 G5:2 | A5:3 F5:2 G5 A5 F5 | G5:6 r:2 |
           F5:3 D5:3 A4:2 | C5:3 E5:3 A5:2 | F#5:3 A5:2 F#5 E5 D5 | G5:2 r G5 F5 D5 B4 r""")
    c = Section(
        "F | C | G | C | F | C | G | G7",
        """r:2 A4 C5 F5:2 r:2 | r:2 G4 C5 E5:2 r:2 | r D5 r B4 r G4 B4 D5 | C5:3 E5:3 r:2 |
           r:2 C5 F5 A5:2 r:2 | r:2 C5 E5 G5:2 r:2 | r B5 r G5 r D5 G5 A5 | B5:2 G5:2 F5:2 D5:2""")
    closed = a.ending("G7 | C", "G5 B5 r G5 F5:2 D5 B4 | C5:4 r:4")
    answer = "G4:6 E4:2 | A4:4 r A4 G4 F4 | G4:6 D4:2 | E4:4 r E4 F4 G4 | G4:4 E4:4 | F4:4 r F4 G4 A4 | B4:4 G4:4 | E4:4 r G4 A4 G4"
    return Piece(116, [a, closed, b, c, closed.answered(answer)], players=[
        Player(MARIMBA, tune(), 0, "125"), Player(STEEL_DRUM, tune(-1), -7, "2", 0.3), Player(FLUTE, tune(), -1, "3"),
        Player(UKULELE, tune(), -1, "4", 0.1), Player(MARIMBA, chords("1..3..2.", "G3"), -7, "34", 0.35), Player(CLARINET, second(), -7, pan=0.35),
        Player(UKULELE, chords("D-DU-UDU D-DU-UD-", "C4"), -5, "1235", -0.4), Player(UPRIGHT_BASS, bass("1--3--5- 1--5-->-"), -4),
        Player(DRUMS, beat("XxxXxxXx", SHAKER), -19, pan=-0.3), Player(DRUMS, beat("..X...X.", CLAP), -15, "245"),
        Player(DRUMS, beat("X..x..o. X..xo.oo / XxXxo.oo", HIGH_BONGO, LOW_BONGO), -15, "2345", 0.4)])


def isle_menu():
    a = Section(
        "C | Em | F | C | Dm7 | G7 | C Am | Dm7 G7",
        """E5:2 G5:2 E5 D5 C5:2 | B4:3 E5 G4:4 | A4:2 C5:2 F5 G5 A5:2 | G5:6 r:2 |
           F5:2 A5:2 F5 E5 D5:2 | B4:3 D5 G5:3 F5 | E5:2 G5:2 C5:2 E5:2 | D5:6 r:2""")
    b = Section(
        "F | G | Em | Am | F | Em | Dm7 | Gsus G",
        """r:2 A5:2 C6:3 A5 | B5:2 G5:2 D5:4 | r:2 G5:2 B5:3 G5 | A5:2 E5:2 C5:4 |
           A4 C5 F5:2 A5:3 F5 | G5:2 E5:2 B4:4 | A4 C5 D5:2 F5:2 A5:2 | G5:6 r:2""")
    closed = a.ending("Dm7 G7 | C", "F5:2 D5:2 B4:2 D5:2 | C5:6 r:2")
    answer = "G4:8 | G4:4 E4:4 | F4:8 | E4:4 r C4 E4 G4 | A4:8 | G4:4 D4:4 | F4:8 | E4:6 r:2"
    return Piece(84, [a, b, closed.answered(answer)], swing=0.56, players=[
        Player(MARIMBA, tune(), 0, "13"), Player(FLUTE, tune(), -2, "2"), Player(FLUTE, second(), -8, pan=0.35),
        Player(UKULELE, chords("13231323", "C4"), -6, "13", -0.4), Player(UKULELE, chords("D--U-UD-", "C4"), -6, "2", -0.4),
        Player(VIBRAPHONE, chords("X---X---"), -13, "23", 0.3), Player(UPRIGHT_BASS, bass("1---5--- 1---5->-"), -5),
        Player(DRUMS, beat("..Xx..X.", SHAKER), -22, "23", 0.3)])


def harbour_play():
    a = Section(
        "C6 | C6 | A7 | A7 | D7 | G7 | C6 A7 | Dm7 G7",
        """r G4 A4 C5 E5:2 C5 E5 | r D#5 E5 C5 A4 G4:3 | r A4 C#5 E5 G5:2 E5 G5 | r F#5 G5 E5 C#5 A4:3 |
           F#5:2 A5 F#5 r D5 E5 F#5 | G5:2 F5 D5 r B4 C5 D5 | E5 G5 r E5 C#5:2 A4:2 | D5 F5 r D5:3 r:2""")
    b = Section(
        "F6 | F#dim | C6 | C7 | F6 | Fm6 | D7 | G7",
        """A5:3 F5 D5:2 C5:2 | D#5:3 F#5 A5:4 | G5:3 E5 C5:2 A4:2 | Bb4:3 C5 E5:2 G5:2 |
           A5 A5 r F5 D5:2 F5:2 | Ab5 Ab5 r F5 D5:2 C5:2 | A4 C5 D5 F#5 A5:2 F#5:2 | G5:2 r G5 r:4""")
    c = Section(
        "Am | E7 | Am | A7 | Dm | Am | D7 | G7",
        """A5 r E5 r A5 r E5 r | G#5 r E5 r B5 G#5 E5 r | A5 r E5 r C6 r A5 r | G5 E5 C#5 E5 A5:2 r:2 |
           F5 r D5 r A5 r F5 r | E5 r C5 r A5 E5 C5 r | D5 F#5 A5 C6 A5 F#5 D5 r | G5 r F5 r D5 r B4 r""")
    closed = a.ending("Dm7 G7 | C6", "F5 A5 r F5 D5 B4 G4 B4 | C5:3 r:5")
    answer = "E4:6 r:2 | r:5 E4 D4 C4 | C#4:6 r:2 | r:5 G4 E4 C#4 | C4:6 r:2 | B3:6 r:2 | C4:4 E4:4 | F4:3 r:2 G3 A3 B3"
    return Piece(132, [a, closed, b, c, a.answered(answer)], swing=0.65, players=[
        Player(MUTED_TRUMPET, tune(), -2, "1"), Player(TRUMPET, tune(), -1, "25"), Player(CLARINET, tune(), -1, "3"),
        Player(XYLOPHONE, tune(), -1, "4"), Player(TROMBONE, second(), -5, pan=0.35), Player(BRASS, chords("X..X.... ...X-..."), -9, "235", 0.3),
        Player(GUITAR, chords("X.X.X.X.", "E3"), -9, pan=-0.4), Player(UPRIGHT_BASS, bass("1-3-5-3- 8-5-3->-"), -3),
        Player(DRUMS, beat("X.o.X.o. X.o.Xxo. / XxoxXxo.", HIGH_BLOCK, LOW_BLOCK), -13, "1345", 0.45),
        Player(DRUMS, beat("x.Xxx.Xx", RIDE), -19, "235", -0.3)])


def harbour_menu():
    a = Section(
        "C6 | E7 | Am7 | C7 | F6 | C6 A7 | D7 | G7",
        """G4 A4 C5 E5:5 | D5 E5 D5 B4:3 G#4:2 | A4 C5 E5 G5:5 | E5 G5 E5 C5:3 Bb4:2 |
           A4 C5 F5 A5:3 F5:2 | G5:3 E5 C#5:2 E5:2 | F#5:2 E5 D5:3 A4:2 | B4:2 D5:3 r:3""")
    b = Section(
        "Dm7 | G7 | Em7 | A7 | Dm7 | Fm6 | Em7 A7 | Dm7 G7",
        """r:2 F5:2 A5:2 F5 D5 | B4:3 D5 F5:4 | r:2 G5:2 B5:2 G5 E5 | C#5:3 E5 G5:4 |
           A5:3 F5 D5:2 F5:2 | Ab5:3 F5 C5:2 D5:2 | E5:2 G5:2 E5:2 C#5:2 | D5:2 F5:2 B4:2 r:2""")
    closed = a.ending("Dm7 G7 | C6", "F5:2 D5 A4 B4:2 D5:2 | C5:5 r:3")
    answer = "r:4 G5 E5 A5 G5 | G#5:4 E5:4 | r:4 C6 A5 E6 C6 | Bb5:4 G5:4 | r:4 D6 C6 A5 C6 | C6:4 A5:4 | A5:4 G5:4 | E5 G5 A5 C6:3 r:2"
    return Piece(88, [a, b, closed.answered(answer)], swing=0.65, players=[
        Player(CLARINET, tune(), -1, "1"), Player(VIBRAPHONE, tune(), 0, "2"), Player(TROMBONE, tune(-1), -1, "3"),
        Player(VIBRAPHONE, second(), -7, pan=0.35), Player(HORN, chords("X---X---", "E3"), -12, "2", 0.3),
        Player(GUITAR, chords("..D-..D-", "E3"), -8, pan=-0.4), Player(UPRIGHT_BASS, bass("1---5--- 1---5->-"), -4),
        Player(DRUMS, beat("x.o.x.o.", HIGH_BLOCK, LOW_BLOCK), -18, pan=0.45)])


def peaks_play():
    """A waltz."""
    a = Section(
        "Am | Am | Dm | Am | F | C | Dm | E7 | Am | C | F | C | Dm | Am | E7 | Am",
        """E5:2 A5:2 B5:2 | C6:3 B5 A5:2 | F5:2 A5:2 D6:2 | C6:4 E5:2 | F5 G5 A5:2 C6:2 | G5:3 E5 C5:2 | D5 E5 F5:2 A5:2 | G#5:4 r:2 |
           E5:2 A5:2 C6:2 | E6:3 D6 C6:2 | A5:2 C6:2 F6:2 | E6:4 G5:2 | F5 A5 D6:2 F5:2 | E5 A5 C6:2 E5:2 | D5 E5 G#5:2 B5:2 | A5:4 r:2""")
    b = Section(
        "C | G | Am | Em | F | C | D7 | G | C | G | Am | Em | F | Dm | E7 | E7",
        """G5:4 E5:2 | D5:4 G5:2 | C6:3 B5 A5:2 | G5:6 | A5:4 F5:2 | E5:2 G5:2 C6:2 | A5:3 F#5 D5:2 | G5:4 r:2 |
           E5:2 G5:2 C6:2 | D6:4 B5:2 | C6:2 A5:2 E5:2 | B5:4 G5:2 | A5:3 G5 F5:2 | D5:2 F5:2 A5:2 | B5:4 G#5:2 | E5:4 r:2""")
    answer = """A4:6 | E4:6 | F4:4 A4:2 | A4:4 G4:2 | F4:6 | E4:6 | F4:4 D4:2 | E4:2 G#4:2 B4:2 |
                C5:6 | G4:6 | A4:6 | G4:4 E4:2 | F4:6 | E4:6 | G#4:6 | A4:4 r:2"""
    return Piece(150, [a, a.answered(answer), b, a.answered(answer)], steps_in_bar=6, room=1.9, players=[
        Player(CELESTA, tune(), 0, "124"), Player(FLUTE, tune(), -1, "3"), Player(MUSIC_BOX, tune(), -9, "4", 0.4),
        Player(CLARINET, second(), -8, "2", 0.35), Player(HORN, second(), -6, "4", 0.3), Player(CELESTA, chords("123432", "C5"), -10, "3", 0.35),
        Player(HARP, chords("..X-X-"), -7, pan=-0.4), Player(STRINGS, chords("X-----"), -12, "34", -0.2),
        Player(PIZZICATO, bass("1---.. 1---.. 1---.. 1--->-"), -5), Player(DRUMS, beat("..x.x.", SLEIGH_BELLS), -22, "34", 0.4)])


def peaks_menu():
    """A slow waltz."""
    a = Section(
        "Am | F | C | G | Am | Dm | F | E7",
        "A5:4 E5:2 | F5:2 A5:2 C6:2 | G5:4 E5:2 | D5:4 r:2 | C5 E5 A5:2 C6:2 | D6:3 A5 F5:2 | A5:2 G5:2 F5:2 | E5:4 r:2")
    b = Section(
        "F | G | Em | Am | Dm | G | C | E7",
        "C5:2 F5:2 A5:2 | B5:4 G5:2 | B4:2 E5:2 G5:2 | A5:4 E5:2 | F5:3 E5 D5:2 | B4:2 D5:2 G5:2 | E5:3 D5 C5:2 | B4:4 r:2")
    closed = a.ending("E7 | Am", "B5:2 G#5:2 E5:2 | A5:4 r:2")
    c = b.ending("Dm | Am | E7 | E7", "D5:2 F5:2 A5:2 | C6:4 A5:2 | B5:3 G#5 E5:2 | D5:2 B4:2 r:2")
    answer = "C5:6 | A4:6 | G4:4 C5:2 | B4:4 G4:2 | A4:6 | F4:6 | G#4:6 | A4:4 r:2"
    return Piece(104, [a, closed, b, c, closed.answered(answer)], steps_in_bar=6, room=2.2, players=[
        Player(CELESTA, tune(), 0, "1245"), Player(MUSIC_BOX, tune(), -8, "25", 0.35), Player(FLUTE, tune(), -2, "3"),
        Player(FLUTE, second(), -8, pan=0.3), Player(HARP, chords("123432", "E3"), -7, pan=-0.4),
        Player(STRINGS, chords("X-----"), -12, "345", 0.2), Player(UPRIGHT_BASS, bass("1-----"), -7)])


MUSIC = {"bgm/bgm_" + name: score() for name, score in {
    "title": title, "home": home, "stage_result": result, "tour_outgame": tour_menu, "tour_ingame": contest,
    "machi_ingame": isle_play, "selectstage": isle_menu,
    "harbour_ingame": harbour_play, "harbour_outgame": harbour_menu,
    "peaks_ingame": peaks_play, "peaks_outgame": peaks_menu,
}.items()}
