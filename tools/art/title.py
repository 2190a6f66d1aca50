"""
The picture behind the title: a castle over a valley. Phones show an area of 1080 x 1920; in wide windows the landscape continues on both
sides.
"""
from lands import *

W, H = 1080, 1920
SIDE = 1700
STONE, ROOF = "#C9D5CB", "#D98468"


def tower(x, y, w, h, roof=ROOF):
    """Draws a tower with the middle of its foot at x, y."""
    return (sheet(f"{x - w / 2},{y}* {x - w / 2},{y - h}* {x + w / 2},{y - h}* {x + w / 2},{y}*", STONE)
            + sheet(f"{x - w / 2 - 14},{y - h + 4}* {x},{y - h - w * 1.5}* {x + w / 2 + 14},{y - h + 4}*", roof)
            + fill(box(x - 8, y - h + 34, 16, 34, 8), "#6E9C93"))


def flag(x, y, color):
    return fill(box(x - 2.5, y - 60, 5, 64), "#8A7462") + sheet(f"{x + 2},{y - 60}* {x + 46},{y - 50} {x + 30},{y - 40} {x + 48},{y - 28} {x + 2},{y - 26}*", color)


def castle():
    out = flag(540, 806, TEAL_LIGHT) + tower(540, 1190, 100, 240)
    out += tower(420, 1200, 74, 190) + tower(664, 1200, 74, 170)
    wall = "".join(f" {x},{1056 if i % 2 else 1036}* {x + 24},{1056 if i % 2 else 1036}*" for i, x in enumerate(range(372, 704, 24)))
    out += sheet(f"372,1230*{wall} 708,1230*", mix(STONE, CREAM, .3))
    out += tower(350, 1230, 84, 216) + tower(730, 1230, 84, 216)
    return out + sheet("504,1230* 504,1150 522,1116 540,1108 558,1116 576,1150 576,1230*", "#5E8C84")


def across(items):
    """Repeats items on both sides of the valley. Each repetition mirrors the one beside it."""
    return [(i * W + (W - x if i % 2 else x), *rest) for i in range(-2, 3) for x, *rest in items]


def ridge(tops, color):
    """Draws a ridge. The heights are for the width of a phone and continue mirrored on both sides."""
    wide = tops[:1] + [t for i in range(5) for t in (tops[1:] if i % 2 == 0 else tops[-2::-1])]
    return place(-2 * W, 0, sheet(hills(5 * W, H, wide), color))


def path():
    return fill("520,1226* 562,1226* 600,1290 520,1360 470,1440 640,1560 820,1700 900,1960* 560,1960* 600,1740 470,1590 380,1450 440,1350 520,1290", "#E9DDB0")


def meadow():
    woods = across(((90, 1500, 2, "#5E9C78"), (230, 1500, 1.4, "#6BA883"), (960, 1500, 2.1, "#5E9C78"), (830, 1490, 1.3, "#6BA883")))
    return "".join(tree(*t) for t in woods) + ridge([1490, 1470, 1520, 1500, 1530, 1480, 1500], "#A9C57F")


def air():
    i = new_id()
    return (f'<linearGradient id="{i}" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#8CCBC7"/><stop offset="1" stop-color="#FBEBC8"/></linearGradient>'
            + fill(box(-SIDE, 0, W + 2 * SIDE, H), f"url(#{i})") + "".join(fill(oval(700, 700, r), "#FFF3D2", f'opacity="{o}"') for r, o in ((420, .22), (310, .32), (200, 1))))


def land():
    clouds = "".join(cloud(*c) for c in ((190, 710, 2.1), (890, 625, 1.6), (430, 535, 1.1), (-420, 480, 1.9), (-1120, 640, 2.4), (1560, 660, 2.2), (2240, 440, 1.8)))
    far = ridge([1060, 960, 1040, 920, 1010, 1080, 960, 1020], "#B4D8C4") + ridge([1130, 1170, 1090, 1150, 1120, 1180, 1100, 1150], "#9CCAB0")
    middle = castle() + ridge([1260, 1230, 1220, 1214, 1214, 1222, 1236, 1270], "#8FC08F") + ridge([1320, 1350, 1380, 1340, 1370, 1330, 1300], "#9DC588")
    near = ridge([1800, 1840, 1862, 1880, 1870, 1836, 1790], "#5C9974") + ridge([1860, 1886, 1900, 1908, 1902, 1884, 1850], "#3F7F66")
    return air() + clouds + far + middle + path() + meadow() + near


def leaves():
    """Draws leaves for the upper left corner. The game mirrors them for the upper right corner."""
    return "".join(
        f'<g transform="translate({x},{y}) rotate({a}) scale({s})">{sheet("0,0* 18,24 0,62* -18,24", mix("#2F6B54", INK, .12 * (i % 2)))}</g>'
        for i, (x, y, a, s) in enumerate(((420, -26, -10, 1.7), (350, -20, 12, 2.1), (270, -16, -12, 2.6), (190, -16, 10, 3), (110, -14, -8, 3.5), (24, -10, 8, 4.2))))


# For each layer: its left, upper, right and lower edge.
LAYERS = {"land": (land, -SIDE, 0, W + SIDE, H), "leaves": (leaves, 0, 0, 480, 280)}
