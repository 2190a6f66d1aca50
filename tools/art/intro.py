"""The pictures of the story before the first game: the lamp of Fablewick, and the lands through which heroes travel."""
from lands import cloud, pine
from props import *

W, H = 996, 1196
LONG = 1600              # size of a land that scrolls by; it is wider than its picture by the distance that its nearest layer moves
LAMP = (W / 2, 520)      # position of the light


def ridge(*tops_and_color):
    return land(W, H, *tops_and_color)


def house(x, y, s, wall, roof, lit=True):
    return (sheet(f"{x - 34 * s},{y + 90 * s}* {x - 34 * s},{y}* {x + 34 * s},{y}* {x + 34 * s},{y + 90 * s}*", wall)
            + sheet(f"{x - 46 * s},{y + 4}* {x},{y - 42 * s}* {x + 46 * s},{y + 4}*", roof) + fill(box(x - 9 * s, y + 14 * s, 18 * s, 22 * s, 6), GLOW if lit else "#33475A"))


HOUSES = ((82, 986, 1.5, 0), (250, 1040, 1.7, 1), (706, 1050, 1.5, 1), (868, 984, 1.7, 0))


def lamp_lit():
    out = sky(W, H, "#24506A", "#E8B58C") + stars(((120, 120, 1.9), (880, 180, 1.9), (300, 70, 1.4), (660, 90, 1.4), (90, 560, 1.3), (930, 620, 1.3)))
    x, y = LAMP
    for shape in (f"{x},{y}* -60,{y - 330}* -60,{y - 40}*", f"{x},{y}* {W + 60},{y - 330}* {W + 60},{y - 40}*"):
        out += fill(shape, "#FFE9B8", 'opacity=".5"')
    out += light(x, y, 400, "#FFE9B8", 1.4) + ridge(860, 800, 850, 790, 860, 810, 850, "#6FA09A") + ridge(960, 920, 980, 940, 990, 930, 960, "#4E8A7E")
    out += drawn(lamp_tower, x, 1130, 5, .26)
    out += "".join(house(a, b, s, PLASTER, (ROOF, "#5B6E78")[c]) for a, b, s, c in HOUSES)
    return out + ridge(1120, 1100, 1130, 1142, 1134, 1104, 1116, "#3F7A6F")


def eyes(x, y, s, color):
    """Draws the eyes of creatures in the dark."""
    return "".join(fill(oval(x + side * 15 * s, y, 9 * s, 12 * s), color) + fill(oval(x + side * 12 * s, y + 1, 3.5 * s, 7 * s), NIGHT) for side in (-1, 1))


def lamp_out():
    snow = "#DCE6EA"
    out = sky(W, H, "#142B3D", "#4A6C78") + stars(((120, 120, 1.9), (880, 180, 1.9), (300, 70, 1.4), (90, 480, 1.3), (930, 560, 1.3), (240, 330, 1.2)))
    out += ridge(860, 800, 850, 790, 860, 810, 850, "#35586A")
    for x, y, s in ((60, 966, 2.3), (170, 950, 1.7), (286, 944, 1.3), (716, 944, 1.4), (820, 954, 1.8), (946, 970, 2.4)):
        out += pine(x, y, s, "#21404F")
    out += eyes(118, 900, 1, GLOW) + eyes(880, 888, 1.1, GLOW) + eyes(764, 922, .7, GLOW) + eyes(236, 918, .65, GLOW)
    out += ridge(960, 920, 980, 940, 990, 930, 960, "#2C5560") + drawn(lambda f: lamp_tower(f, False), W / 2, 1130, 5, .26)
    out += "".join(house(a, b, s, "#93A2A6", snow, False) for a, b, s, c in HOUSES)
    puffs = ((586, 508, 22), (626, 456, 30), (652, 384, 40), (646, 292, 52), (688, 180, 68), (650, 40, 84))
    out += "".join(fill(oval(x, y, r + 8), NIGHT, 'opacity=".2"') for x, y, r in puffs) + "".join(fill(oval(x, y, r), "#B9C8C8") + fill(oval(x + r * .2, y - r * .2, r * .7), "#D5DEDA") for x, y, r in puffs)
    return out + ridge(1120, 1100, 1130, 1142, 1134, 1104, 1116, snow)


# ---------------------------------------------------------------- lands that go by, in layers
class Road:
    """Lands of the first valley, higher than in a lane."""

    def __init__(self, top, low, light, far, hill, woods, ground, way, front, flowers):
        self.top, self.low, self.light, self.hues, self.woods = top, low, light, (far, mix(far, hill, .5), hill), woods
        self.ground, self.way, self.front, self.flowers = ground, way, front, flowers

    def wide(self, tops, color):
        return sheet(hills(LONG, H, tops), color)

    def sky(self):
        rings = "".join(fill(oval(650, 430, r), self.light, f'opacity="{o}"') for r, o in ((330, .22), (235, .32), (150, 1)))
        return sky(W, H * .72, self.top, self.low) + rings + cloud(190, 250, 1.7) + cloud(840, 190, 1.2) + cloud(520, 120, .8)

    def far(self):
        return self.wide([600, 520, 610, 500, 590, 640, 530, 480, 600], self.hues[0]) + self.wide([680, 700, 630, 690, 720, 650, 690, 640, 680], self.hues[1])

    def hills(self):
        out = self.wide([770, 800, 740, 780, 812, 760, 790, 744, 770], self.hues[2])
        return out + "".join(tree(x, y, s, mix(self.woods[i % 2], self.hues[2], .45)) for i, (x, y, s) in enumerate(((120, 806, .9), (330, 790, 1.1), (560, 800, .8), (900, 806, 1), (1110, 800, .8), (1360, 790, 1.1), (1500, 800, .8))))

    def trees(self):
        places = ((70, 900, 2), (250, 890, 1.4), (470, 892, 1.9), (660, 886, 1.3), (840, 896, 2.2), (1060, 888, 1.5), (1250, 894, 2), (1450, 888, 1.4), (1560, 900, 1.9))
        return "".join(tree(x, y, s, self.woods[i % 2]) for i, (x, y, s) in enumerate(places))

    def way_by(self):
        out = self.wide([884, 868, 896, 880, 900, 872, 884], self.ground) + self.wide([966, 958, 972, 962, 970, 960, 966], self.way)
        out += "".join(fill(oval(x, y, r, r * .5), dark(self.way, .14)) for x, y, r in ((90, 1000, 13), (250, 1062, 17), (420, 1010, 10), (610, 1050, 15), (800, 1004, 12), (960, 1070, 16), (1130, 1016, 11), (1300, 1060, 16), (1480, 1010, 12)))
        out += self.wide([1104, 1116, 1098, 1120, 1100, 1114, 1104], self.front)
        for i, x in enumerate(range(60, LONG, 118)):
            y = 1146 + 16 * (i % 3)
            out += fill(box(x - 2, y, 4, 26), dark(self.front, .3)) + fill(oval(x, y, 9), self.flowers[i % 3]) + fill(oval(x, y, 3.5), EMBER)
        return out


ROADS = {
    "orchard": Road("#E9B9A0", "#FBE7C0", "#FFF0CC", "#DDB49A", "#C99A80", ("#B5654A", "#C77F55"), "#DCC38A", "#EFDDB0", "#C9AC72", ("#E7705A", CREAM, "#F0C48A")),
    "meadow": Road("#A9D6CF", "#F7E6C2", "#FFF3D2", "#A5CDB8", "#83B694", ("#5E9C78", "#6BA883"), "#B9CB83", "#EBDDB4", "#A3BB70", ("#E79BA4", CREAM, "#B9A3D6")),
}
# For each picture: its width, its upper edge and its lower edge.
PICTURES = {"lamp-lit": (lamp_lit, W, 0, H), "lamp-out": (lamp_out, W, 0, H)}
for name, road in ROADS.items():
    PICTURES |= {f"{name}/sky": (road.sky, W, 0, 861), f"{name}/far": (road.far, LONG, 440, 800), f"{name}/hills": (road.hills, LONG, 660, 920),
                 f"{name}/trees": (road.trees, LONG, 620, 920), f"{name}/ground": (road.way_by, LONG, 840, H)}
