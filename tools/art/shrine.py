"""The shrine: its hall at night, and the paper lantern out of which heroes come. Its paper is white: the game gives it its colour."""
from lands import hills, sheet, sky, tree
from paper import *

W, H = 1040, 620
STONE, ROOF = "#6F9A98", "#C4634A"
BODY = "-64,-92 -92,-40 -92,40 -64,92 64,92 92,40 92,-40 64,-92"


def lamp(x, y, s, color):
    """A small lantern on its string."""
    return fill(box(x - 1.5, 0, 3, y - 22 * s), "#0E2B2E") + place(x, y, sheet("-16,-20 -22,0 -16,20 16,20 22,0 16,-20", color)
        + fill(box(-12, -25, 24, 7, 2), LEATHER) + fill(box(-12, 18, 24, 7, 2), LEATHER) + fill(oval(0, 0, 8, 13), CREAM, 'opacity=".7"'), s)


def hall():
    ridge = lambda tops, color: sheet(hills(W, H, [H - t for t in tops]), color)
    m = W / 2
    out = sky(W, H, "#17464D", "#3F8079") + "".join(fill(oval(m, 300, r), "#FFE9B8", f'opacity="{o}"') for r, o in ((300, .1), (220, .13), (145, .2)))
    out += ridge((250, 300, 260, 320, 280, 250), "#2F6E6C") + ridge((190, 170, 210, 180, 220, 200, 180), "#275F60")
    for x, y, s in ((70, 470, 1.9), (180, 480, 1.3), (W - 60, 470, 2), (W - 180, 482, 1.25)):
        out += tree(x, y, s, "#1F5254")
    # The shrine: steps, four pillars, a roof whose ends rise.
    for half, top in ((300, 72), (256, 98), (214, 122)):
        out += sheet(f"{m - half},{H}* {m - half},{H - top}* {m + half},{H - top}* {m + half},{H}*", mix(STONE, CREAM, .1 + (300 - half) / 500))
    out += fill(box(m - 150, H - 330, 300, 210), "#FFE2A6") + fill(oval(m, H - 190, 96, 76), "#FFF3D2")
    for x in (-168, -104, 104, 168):
        out += sheet(f"{m + x - 15},{H - 121}* {m + x - 15},{H - 336}* {m + x + 15},{H - 336}* {m + x + 15},{H - 121}*", "#9C4F3E")
    out += sheet(f"{m - 300},{H - 322}* {m - 200},{H - 350} {m - 96},{H - 452} {m},{H - 500}* {m + 96},{H - 452} {m + 200},{H - 350} {m + 300},{H - 322}* {m + 200},{H - 318} {m},{H - 336} {m - 200},{H - 318}", ROOF)
    out += sheet(f"{m - 180},{H - 322}* {m - 120},{H - 338}* {m + 120},{H - 338}* {m + 180},{H - 322}*", dark(ROOF, .25))
    out += ridge((40, 34, 26, 22, 26, 36, 44), "#1B4A4C")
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
