"""The camp of an expedition at night. The screens add the heroes around the fire."""
from lands import pine
from props import *

W, H = 1620, 1100        # the lobby of expeditions shows the middle 1008
GROUND = 690             # the height at which the tent stands
FIRE = (W / 2, 900)


def ridge(*tops_and_color):
    return land(W, H, *tops_and_color)


def tent(f):
    """Draws the open tent with a light inside. The middle of its doorway is at 0,0."""
    for x, y, a, b in ((-228, -296, -420, 16), (-2, -296, 232, 22)):
        f.line(f"{x},{y}* {a},{b}*", INK, 3.5), f.rod(f"{a + (8 if a < 0 else -8)},{b - 18}* {a},{b + 12}*", WOOD, 6)
    f.rod("-226,-290* -226,-430*", WOOD, 9)
    f.cut("-220,-432* -112,-402* -220,-362*", ELEMENT["wind"], (3, -5), 3.5)
    f.cut("-346,0* -228,-300* -2,-300* 120,0*", "#E3C28F", (9, -7))
    f.flat("-335,-32* -327,-50* 100,-50* 107,-32*", "#C98F5E")
    f.line("-300,-118* -74,-118*", "#C9A673", 4), f.line("-268,-200* -42,-200*", "#C9A673", 4)
    f.cut("-232,-176* -178,-184* -170,-136* -226,-130*", "#BFD3A0", (3, -3), 3)
    f.cut("-120,0* -2,-300* 120,0*", pale(HARM, .25), (8, -6), 3.5)
    f.cut("-62,0* -2,-206* 62,0*", "#FFD98A", (0, 0), 3.5)
    f.flat("-36,0* -2,-130* 36,0*", CREAM, .75)
    f.cut("-62,0* -2,-206* -24,-96 -86,0*", pale(HARM, .5), (4, -4), 3), f.cut("62,0* -2,-206* 26,-96 88,0*", pale(HARM, .5), (4, -4), 3)


def glow(x, y, r, color="#FFD9A0"):
    """Returns the light of the fire on the ground."""
    return "".join(fill(oval(x, y, r * k, r * k * .42), color, f'opacity="{o}"') for k, o in ((1, .13), (.74, .15), (.46, .2)))


def camp():
    out = sky(W, H * .6, "#2C3763", "#938AB4") + moon(1054, 330, 74)
    out += stars(((60, 300, 1), (150, 120, 1.2), (270, 220, .8), (376, 150, 1.2), (636, 130, .9), (746, 250, 1.2), (906, 120, 1), (896, 260, .8), (1086, 130, 1.3), (1236, 240, 1), (476, 250, .8), (366, 390, .8), (866, 340, .7), (1370, 130, .9), (1470, 280, 1.2), (1580, 150, .8)))
    out += ridge(470, 440, 480, 500, 440, 486, 420, 470, 430, 480, 450, 490, 440, 460, "#5F6795") + ridge(540, 556, 530, 560, 530, 566, 520, 548, 510, 556, 530, 560, 526, 550, "#4C5584")
    for x, y, s, c in ((20, 656, 2.2, "#3A446F"), (120, 650, 1.4, "#434E7C"), (214, 654, 1.8, "#3A446F"), (336, 660, 2.1, "#3A446F"), (434, 650, 1.5, "#434E7C"), (520, 646, 1.1, "#3A446F"), (1006, 644, 1.2, "#434E7C"), (1092, 650, 1.7, "#3A446F"), (1192, 656, 1.35, "#434E7C"), (1282, 664, 2.2, "#3A446F"), (1394, 650, 1.3, "#434E7C"), (1486, 654, 1.9, "#3A446F"), (1590, 656, 1.5, "#434E7C")):
        out += pine(x, y, s, c)
    out += ridge(636, 630, 634, 626, 640, 630, 642, 628, 636, 632, "#8890AE") + ridge(800, 808, 796, 790, 806, 812, 800, 794, 802, 796, "#7F89A8") + ridge(1000, 1012, 1024, 1034, 1036, 1030, 1020, 1010, 1004, "#757EA0")
    return out + glow(*FIRE, 520) + fill(oval(W / 2 - 112, GROUND + 8, 250, 24), NIGHT, 'opacity=".25"') + drawn(tent, W / 2, GROUND, 1, .9)
