"""Landscapes with shapes of their own: woods, canyon, volcano and the hall of trials."""
from lands import *


def mesas(base, color, *buttes):
    """Flat-topped rocks, each at x with half its width and its top; a second, lower step stands beside it."""
    points = "".join(f" {x - w - 26},{base}* {x - w - 16},{top + 34}* {x - w},{top + 32}* {x - w + 8},{top}* {x + w - 10},{top + 3}* {x + w},{base}*" for x, w, top in buttes)
    return lambda: sheet(f"-40,{H + 40}* -40,{base}*{points} {W + 40},{base}* {W + 40},{H + 40}*", color)


def cactus(x, y, s, color):
    shape = ((-7, 0, "*"), (-7, -34, ""), (-18, -36, ""), (-22, -46, ""), (-21, -64, ""), (-13, -64, ""), (-12, -50, "*"), (-7, -48, "*"), (-7, -84, ""), (0, -92, ""), (7, -84, ""),
             (7, -38, "*"), (14, -40, "*"), (14, -58, ""), (22, -58, ""), (23, -36, ""), (15, -28, ""), (7, -26, "*"), (7, 0, "*"))
    return sheet(" ".join(f"{x + a * s:.0f},{y + b * s:.0f}{c}" for a, b, c in shape), color)


def overhang(color):
    """Rock that reaches into both upper corners."""
    rock = lambda: sheet("-40,-40* 190,-40* 168,4* 140,8* 128,34* 96,30* 84,62* 58,56* 50,92* 22,88* 8,112* -40,116*", color) + sheet("-40,-40* 120,-40* 96,8* 70,10* 60,38* 30,36* 20,66* -40,70*", dark(color, .16))
    return lambda: rock() + place(1016, 0, rock(), 1, True)


def trunks(color, places, leaves, low):
    """Trees whose crowns close above."""
    def draw():
        out = "".join(sheet(f"{x - w},{H} {x - w * .8},{120} {x - w * 1.3},-20* {x + w * 1.3},-20* {x + w * .8},{120} {x + w},{H}", color) for x, w in places)
        bumps = " ".join(f"{i * 80},{low - (14 if i % 2 else -12)}" for i in range(1, 16))
        return out + sheet(f"-40,-40* -40,{low}* 0,{low} {bumps} {W},{low} {W + 40},{low}* {W + 40},-40*", leaves)
    return draw


def bush(x, y, s, color):
    return sheet(" ".join(f"{x + a * s:.0f},{y + b * s:.0f}{c}" for a, b, c in ((-44, 0, "*"), (-40, -24, ""), (-20, -26, "*"), (-8, -48, ""), (14, -42, ""), (20, -26, "*"), (40, -24, ""), (46, 0, "*"))), color)


def volcano(color):
    """Its fire stands where a lane seldom shows a party."""
    def draw():
        cone = sheet("-40,370* -40,176* 120,160* 300,176* 500,168* 720,136 800,64* 830,74* 868,72* 896,62* 980,136 1080,166* 1180,158* 1320,176* 1320,370*", color)
        return cone + fill("800,68* 830,78* 868,76* 896,66* 902,84 896,104 888,88* 880,90 884,128 872,152 864,104* 850,92 842,120 832,96* 816,92 806,110 796,84*", "#F08A4B") + fill("816,76* 830,81* 866,79* 884,74* 868,88* 836,90*", "#FFD9A8")
    return draw


def spire(x, y, s, color):
    return sheet(" ".join(f"{x + a * s:.0f},{y + b * s:.0f}*" for a, b in ((-34, 0), (-24, -40), (-14, -34), (-6, -92), (6, -70), (14, -78), (24, -30), (36, 0))), color) + \
        fill(f"{x - 4 * s:.0f},{y}* {x - 8 * s:.0f},{y - 24 * s:.0f}* {x + 2 * s:.0f},{y - 44 * s:.0f}* {x + 4 * s:.0f},{y - 22 * s:.0f}* {x + 10 * s:.0f},{y}*", "#F08A4B")


def arcade(wall, light):
    def draw():
        out = fill(box(0, 0, W, H), wall)
        for x in range(80, W, 160):
            out += sheet(f"{x - 42},{GROUND}* {x - 42},96 {x - 26},66 {x},54 {x + 26},66 {x + 42},96 {x + 42},{GROUND}*", light)
            out += fill(box(x - 2.5, 60, 5, GROUND - 60), wall) + fill(box(x - 40, 120, 80, 5), wall)
        return out
    return draw


def banner(x, y, s, color):
    return sheet(f"{x - 26},{y - 190}* {x + 26},{y - 190}* {x + 26},{y - 84}* {x},{y - 62}* {x - 26},{y - 84}*", color) + \
        fill(f"{x},{y - 160}* {x + 6},{y - 146}* {x + 18},{y - 138}* {x + 6},{y - 130}* {x},{y - 112}* {x - 6},{y - 130}* {x - 18},{y - 138}* {x - 6},{y - 146}*", CREAM)


def pillar(x, y, s, color):
    return sheet(f"{x - 30},{y}* {x - 30},{y - 16}* {x - 20},{y - 22}* {x - 20},20* {x - 34},8* {x - 34},-20* {x + 34},-20* {x + 34},8* {x + 20},20* {x + 20},{y - 22}* {x + 30},{y - 16}* {x + 30},{y}*", color)


def curtains(color):
    side = lambda: sheet("-40,-40* 210,-40* 196,6 150,30 108,34* 92,70 50,104 -40,120*", color) + sheet("-40,-40* 120,-40* 104,14 66,42* 50,70 -40,84*", dark(color, .2))
    return lambda: side() + place(1016, 0, side(), 1, True)


FLOOR = [GROUND - 10] * 7
THEMES.update({
    "forest": {
        "sky": layer(lambda: sky(W, H, "#A8D3B4", "#F1F0C8"), sun("#FFF8DA", .5)),
        "far": layer(trunks("#9CC6A4", ((70, 13), (190, 9), (330, 14), (470, 10), (640, 13), (770, 9), (900, 14), (1050, 10), (1190, 13)), "#93C09D", 66)),
        "hills": layer(trunks("#6FA685", ((130, 20), (400, 16), (560, 22), (840, 17), (1120, 21)), "#659E7D", 40)),
        "trees": layer(row(bush, ((60, 208, 1), (250, 210, .8), (480, 206, 1.1), (700, 210, .8), (940, 206, 1), (1190, 208, .9)), "#4F8A69", "#5C9974")),
        "ground": layer(ridge(GROUND_TOPS, "#A9C283"), ridge(FRONT_TOPS, "#91AE70")),
        "boughs": layer(lambda: boughs(1016, "#2F6B54", 1.2)),
    },
    "canyon": {
        "sky": layer(lambda: sky(W, H, "#8FC3C9", "#FBE6BE"), sun("#FFF3D2", .45), lambda: cloud(W * .16, 64, .8) + cloud(W * .74, 84, 1)),
        "far": layer(mesas(178, "#E6B48C", (170, 60, 92), (420, 40, 120), (690, 80, 70), (1010, 54, 104))),
        "hills": layer(mesas(190, "#D0875F", (60, 50, 128), (330, 70, 100), (600, 36, 146), (880, 64, 116), (1140, 50, 140))),
        "trees": layer(row(cactus, ((110, 210, .9), (300, 208, .6), (620, 210, .8), (860, 208, .65), (1130, 210, 1)), "#6B9B72", "#7FAC7E")),
        "ground": layer(ridge(GROUND_TOPS, "#EBC48F"), ridge(FRONT_TOPS, "#D8A871")),
        "boughs": layer(overhang("#9A5540")),
    },
    "volcano": {
        "sky": layer(lambda: sky(W, H, "#59466A", "#F0A679"), lambda: cloud(W * .655, 60, .7, "#8E7288") + cloud(W * .68, 34, 1.1, "#7B637D") + cloud(W * .3, 70, .8, "#9C7C8C") + cloud(W * .12, 90, .7, "#9C7C8C")),
        "far": layer(volcano("#8A5F72")),
        "hills": layer(rocks([168, 138, 176, 150, 182, 130, 170, 148, 180, 168], "#6C4B62")),
        "trees": layer(row(spire, ((80, 210, 1), (360, 208, .7), (560, 210, .85), (900, 208, .7), (1140, 210, 1.05)), "#513A50", "#5E445A")),
        "ground": layer(ridge(GROUND_TOPS, "#B79698"), ridge(FRONT_TOPS, "#9F7E86")),
        "boughs": layer(overhang("#463247")),
    },
    "hall": {
        "sky": layer(arcade("#B9AFC6", "#F3EBDD")),
        "far": layer(row(banner, ((160, 250, 1), (480, 250, 1), (800, 250, 1), (1120, 250, 1)), TEAL_LIGHT, "#A85A4C")),
        "hills": layer(row(pillar, ((320, 212, 1), (640, 212, 1), (960, 212, 1)), "#9A8FAF")),
        "trees": layer(lambda: sheet(f"-40,{GROUND + 10}* -40,188* {W + 40},188* {W + 40},{GROUND + 10}*", "#8578A0")),
        "ground": layer(ridge(FLOOR, "#DCD0CC"), lambda: "".join(fill(f"{x},{GROUND + 6}* {x + 4},{GROUND + 6}* {x - 36},{H}* {x - 44},{H}*", "#C7B9BC") for x in range(100, W, 128)), ridge([H - 26] * 7, "#C2B3BA")),
        "boughs": layer(curtains("#8C4350")),
    },
})
