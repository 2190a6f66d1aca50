"""The shrine at night, and the paper lantern from which heroes come. The paper is white, because the game tints it."""
from cast import standing
from icons import star
from lands import hills, sheet, sky, tree
from moods import mood_of
from paper import *
from props import drawn, light, stars

W, H = 1040, 620
STONE, ROOF = "#6F9A98", "#C4634A"
BODY = "-64,-92 -92,-40 -92,40 -64,92 64,92 92,40 92,-40 64,-92"


def lamp(x, y, s, color):
    """Draws a small lantern on its string."""
    return fill(box(x - 1.5, 0, 3, y - 22 * s), "#0E2B2E") + place(x, y, sheet("-16,-20 -22,0 -16,20 16,20 22,0 16,-20", color)
        + fill(box(-12, -25, 24, 7, 2), LEATHER) + fill(box(-12, 18, 24, 7, 2), LEATHER) + fill(oval(0, 0, 8, 13), CREAM, 'opacity=".7"'), s)


def post(x, y):
    """Draws a stone lamp beside the steps."""
    body = lambda a, b, c, d, color: sheet(f"{x - a},{y - b}* {x - c},{y - d}* {x + c},{y - d}* {x + a},{y - b}*", color)
    return (fill(oval(x, y - 74, 62), "#FFE9B8", 'opacity=".1"') + fill(oval(x, y - 74, 40), "#FFE9B8", 'opacity=".16"') + body(24, 0, 18, 12, STONE) + body(9, 12, 9, 50, dark(STONE, .15))
        + body(15, 50, 19, 60, STONE) + fill(box(x - 15, y - 88, 30, 28), "#FFD98A") + fill(oval(x, y - 74, 7, 10), CREAM) + body(30, 86, 8, 108, dark(STONE, .3)))


def great_lantern():
    """Draws the large lantern of the shrine, with its middle at 0,0."""
    ribs = "".join(f'<path d="M{-w},{y}Q0,{y + 14} {w},{y}" fill="none" stroke="#D9A066" stroke-width="4"/>' for y, w in ((-48, 84), (0, 92), (48, 84)))
    caps = fill(box(-52, -106, 104, 21, 7), LEATHER) + fill(box(-52, 84, 104, 21, 7), LEATHER)
    return (fill(box(-3, -170, 6, 66), LEATHER) + fill(oval(0, 0, 150), "#FFF3D2", 'opacity=".5"') + sheet(BODY, "#F7C98A") + fill(oval(0, 0, 54, 66), CREAM, 'opacity=".75"')
            + ribs + caps + sheet("-10,105* 10,105* 15,142 0,149 -15,142", HARM))


def hall():
    ridge = lambda tops, color: sheet(hills(W, H, [H - t for t in tops]), color)
    m = W / 2
    out = sky(W, H, "#143E4A", "#3F8079") + stars(((60, 60, 1), (176, 196, .8), (330, 40, 1.1), (392, 150, .7), (648, 160, .8), (700, 46, 1), (866, 196, .9), (985, 50, 1.1)))
    out += "".join(fill(oval(m, 300, r), "#FFE9B8", f'opacity="{o}"') for r, o in ((300, .1), (220, .13), (145, .2)))
    out += ridge((250, 300, 260, 320, 280, 250), "#2F6E6C") + ridge((190, 170, 210, 180, 220, 200, 180), "#275F60")
    for x, y, s in ((70, 470, 1.9), (180, 480, 1.3), (W - 60, 470, 2), (W - 180, 482, 1.25)):
        out += tree(x, y, s, "#1F5254")
    # The shrine: steps, four pillars, and a roof with raised ends.
    for half, top in ((300, 72), (256, 98), (214, 122)):
        out += sheet(f"{m - half},{H}* {m - half},{H - top}* {m + half},{H - top}* {m + half},{H}*", mix(STONE, CREAM, .1 + (300 - half) / 500))
    out += fill(f"{m - 88},{H - 122}* {m + 88},{H - 122}* {m + 150},{H}* {m - 150},{H}*", "#FFF3D2", 'opacity=".4"')
    out += fill(box(m - 150, H - 330, 300, 210), "#FFDD9C") + place(m, H - 228, great_lantern(), .62)
    for x in (-168, -104, 104, 168):
        out += sheet(f"{m + x - 15},{H - 121}* {m + x - 15},{H - 336}* {m + x + 15},{H - 336}* {m + x + 15},{H - 121}*", "#9C4F3E")
        out += fill(box(m + x - 19, H - 133, 38, 12, 3), "#7A3D33")
    out += fill(oval(m, H - 508, 9, 14), "#7A3D33")
    out += sheet(f"{m - 300},{H - 322}* {m - 200},{H - 350} {m - 96},{H - 452} {m},{H - 500}* {m + 96},{H - 452} {m + 200},{H - 350} {m + 300},{H - 322}* {m + 200},{H - 318} {m},{H - 336} {m - 200},{H - 318}", ROOF)
    for x, top in ((44, 470), (96, 432), (150, 386)):
        for side in (-1, 1):
            out += f'<path d="M{m + side * x * .55:g},{H - top - 4:g}Q{m + side * x:g},{H - top + 50:g} {m + side * (x + x * .35):g},{H - 338:g}" fill="none" stroke="{dark(ROOF, .18)}" stroke-width="4"/>'
    out += sheet(f"{m - 180},{H - 322}* {m - 120},{H - 338}* {m + 120},{H - 338}* {m + 180},{H - 322}*", dark(ROOF, .25))
    for x in (-248, 248):
        out += place(m + x, H - 322, lamp(0, 40, .85, "#F0CE92"))
    out += ridge((40, 34, 26, 22, 26, 36, 44), "#1B4A4C") + post(m - 318, H - 22) + post(m + 318, H - 22)
    return out + "".join(lamp(*at) for at in ((110, 120, 1.5, "#E39B7E"), (250, 70, 1.1, "#F0CE92"), (800, 76, 1.2, "#9FCBB4"), (930, 138, 1.6, "#E39B7E")))


def lantern(f):
    f.rod("0,-240* 0,-112*", WOOD, 5)
    f.flat(oval(0, 0, 46, 58), CREAM, .35)
    f.line(curve(BODY), INK, 9)
    for y, w in ((-48, 88), (0, 93), (48, 88)):
        f.line(f"{-w},{y} 0,{y + 9} {w},{y}", "#8A6A4A", 4)
    f.cut(box(-56, -114, 112, 26, 8), WOOD, (3, -4))
    f.cut(box(-56, 88, 112, 26, 8), WOOD, (3, -4))
    f.cut("-12,114* 12,114* 18,164 0,172 -18,164", HARM, (3, -3))


WISHES = (1008, 780)    # narrow windows show its lower part


def token(f, string):
    """Draws a token, which players get for each summon, on a string that begins at 0,0."""
    f.line(f"0,0* 0,{string + 6}*", INK, 3)
    with f.at(0, string + 21):
        f.cut("0,30* -21,3 -18,-20 0,-30 18,-20 21,3", ELEMENT["wind"], (4, -3)), f.cut(oval(0, -8, 9), CREAM, (1, -1), 3)


def wish(f, string):
    f.line(f"0,0* 0,{string + 4}*", INK, 3)
    with f.at(0, string + 34):
        f.cut("-23,-28 -33,0 -23,28 23,28 33,0 23,-28", HARM, (4, -4)), f.flat(star(0, 0, 19, 8.5, 5), CREAM)
        f.cut(box(-19, -38, 38, 13, 4), LEATHER, (2, -2)), f.cut(box(-19, 25, 38, 13, 4), LEATHER, (2, -2))


def letter(f):
    """Draws an invitation, 80 wide."""
    f.cut("-42,-8* 0,-40* 42,-8* 42,40* -42,40*", dark(TIER["epic"], .4)), f.cut(box(-29, -46, 58, 60, 3), CREAM, (2, -3))
    f.flat("0,-36* 6,-22* 20,-16* 6,-10* 0,4* -6,-10* -20,-16* -6,-22*", TIER["epic"])
    f.cut("-42,-8* 0,22* 42,-8* 42,40* -42,40*", TIER["epic"], (3, -3)), f.line("-40,38* -8,17*", INK, 4), f.line("40,38* 8,17*", INK, 4)


def wishes():
    """The tree beside the shrine, with a token for each summon. Many tokens make a wish."""
    w, h = WISHES
    ridge = lambda tops, color: sheet(hills(w, h, tops), color)
    out = sky(w, h, "#143E4A", "#3F8079") + light(w / 2, 500, 560, "#FFE9B8", 1.2)
    out += stars(((70, 250, 1.1), (150, 330, .8), (240, 60, 1), (60, 90, .8), (930, 260, 1), (964, 380, .8), (900, 90, 1.1)))
    out += ridge((560, 520, 570, 530, 560, 500, 540), "#2F6E6C") + ridge((620, 610, 590, 616, 600, 620, 606), "#275F60")
    for x, y, s in ((64, 660, 1.7), (946, 664, 1.9)):
        out += tree(x, y, s, "#1F5254")
    out += ridge((668, 660, 664, 658, 666, 660, 668), "#2E6A5E")
    out += sheet("420,684* 456,590 440,260* 580,260* 560,590 602,684* 540,672* 508,688*", "#5B4A50")
    for x, y, rx, ry, c in ((206, 214, 190, 120, "#2B7568"), (806, 210, 190, 122, "#2B7568"), (506, 120, 320, 170, "#348073"), (370, 280, 170, 84, "#3F8F7E"), (650, 276, 176, 86, "#3F8F7E")):
        out += sheet(oval(x, y, rx, ry), c)
    for x, y in ((150, 430), (706, 476), (884, 420)):
        out += light(x, y, 100, "#FFC79A", .9)
    f = Figure(.9)
    for make, x, y, string in ((token, 70, 280, 64), (wish, 150, 316, 80), (token, 421, 362, 34), (token, 640, 360, 40), (wish, 706, 354, 88), (token, 772, 330, 48), (token, 828, 322, 112), (wish, 884, 304, 82), (token, 948, 268, 60)):
        with f.at(x, y):
            make(f, string)
    out += f.svg() + fill(oval(690, 716, 60, 9), "#12303A", 'opacity=".3"') + drawn(letter, 690, 672, 1.15, .85, 8)
    out += standing("Seren", 318, 712, 1.45, pen=.75, mood=mood_of("Elf", "Glad"), pose={"FrontArm": (-78, 10, -8), "Head": (-8,)}, without=("FrontWeapon",))
    return out + ridge((752, 744, 756, 746, 758, 746, 752), "#1B4A4C")
