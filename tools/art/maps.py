"""The pages of the world map: sheets of cut paper, with distant ones at the top, and a trail that leads up through all lands."""
from lands import *

W = 1920          # as wide as the widest window; phones show the middle 1080
LEFT = (W - 1080) / 2
TILE = 350        # a page is cut into pictures of this height, which are drawn when they scroll into view
TRAIL = "#F6E9C6"


def ridge(y, tops, color, bottom):
    return sheet(hills(W, bottom, [f"{y + float(str(t).strip('*')):g}{'*' if str(t).endswith('*') else ''}" for t in tops]), color)


def woods(shape, y, places, colors, seen):
    return "".join(shape(x, y + dy, s, colors[i % len(colors)]) for i, (x, dy, s) in enumerate(places) if seen(y + dy))


def pillar(x, y, s, color):
    return sheet(" ".join(f"{x + a * s:.0f},{y + b * s:.0f}*" for a, b in ((-30, 0), (-26, -70), (-18, -92), (14, -96), (24, -66), (32, 0))), color)


BEHIND = ((90, 34, 1.1), (210, 22, .8), (330, 30, 1), (470, 20, .7), (660, 34, .9), (1010, 22, .75), (1290, 34, .95), (1480, 24, 1.1), (1610, 28, .8), (1740, 36, 1.15), (1860, 26, .8))
# positions beside the trail, for a land whose stage is on the right
GROVE = ((30, 300, 1.4), (150, 400, 1.1), (260, 300, 1.5), (340, 470, 1.2), (452, 212, .8), (500, 196, .62), (470, 470, 1.25), (560, 500, .9), (640, 452, .7), (1440, 300, .8),
         (1490, 330, 1), (1450, 500, .9), (1530, 470, 1.1), (1700, 330, 1.5), (1840, 420, 1.3))
SPOTS = ((560, 230), (690, 300), (640, 392), (742, 420), (880, 190), (1120, 520), (1250, 500), (1390, 420), (1370, 230), (470, 330), (800, 520))
ROUND = [60, 20, 74, 34, 66, 10, 58, 26, 70]
STEEP = ["80*", "16*", "70*", "4*", "62*", "26*", "84*", "12*", "70*", "30*", "80*"]


def flower(x, y, color):
    return "".join(fill(oval(x + dx, y + dy, 6), color) for dx, dy in ((-6, 0), (6, 0), (0, -6), (0, 6))) + fill(oval(x, y, 4), "#F6D36B")


def stone(x, y, color):
    return sheet(f"{x - 20},{y}* {x - 14},{y - 13} {x + 2},{y - 18} {x + 16},{y - 10} {x + 22},{y}*", color)


def tuft(x, y, color):
    return fill(f"{x - 13},{y}* {x - 15},{y - 14}* {x - 6},{y - 5}* {x},{y - 20}* {x + 6},{y - 5}* {x + 15},{y - 13}* {x + 12},{y}*", color)


class Land:
    def __init__(self, hill, ground, shape, trees, spots, tops=ROUND, on_left=False):
        self.hill, self.ground, self.shape, self.trees, self.spots, self.tops, self.on_left = hill, ground, shape, trees, spots, tops, on_left

    def draw(self, y, bottom, trail, seen):
        floor = hills(W, bottom, [y + t for t in (84, 110, 74, 100, 116, 82, 104, 76, 94)])
        fold = lambda at, t: sheet(hills(W, bottom, [y + at + t * k for k in (0, 34, 62, 40, 8, -14, 6, 44, 70)]), mix(self.ground, self.hill, at / 2600))
        side = lambda places: [(W - p[0], *p[1:]) for p in places] if self.on_left else places
        spots = "".join(draw(x, y + dy, color) for (x, dy), (draw, color) in zip(side(SPOTS), self.spots * 4) if seen(y + dy))
        return (ridge(y, self.tops, self.hill, bottom) + woods(self.shape, y + 70, BEHIND, self.trees, seen) + sheet(floor, self.ground) + fold(250, 1) + fold(430, -1)
                + clip(floor, trail) + spots + woods(self.shape, y, sorted(side(GROVE), key=lambda p: p[1]), self.trees, seen))


PAGES = {
    # The lands from the top of the page to the bottom, with their heights. The points of the trail are the positions of the stages.
    "FirstValley": dict(sky=("#9CC9DA", "#F9E8CB"), far="#C9D6D2", lands=(
        (300, Land("#C99A80", "#E2C98F", tree, ("#D9823F", "#C9653A", "#E0A04E"), [(tuft, "#C7A45E"), (flower, "#D4705A"), (tuft, "#C7A45E")])),
        (880, Land("#BCD6DC", "#E9F0EE", pine, ("#4F8A92", "#6BA0A5"), [(stone, "#C3D2D8"), (tuft, "#B9D0D4")], STEEP, True)),
        (1460, Land("#426C85", "#7FA3AE", crystal, ("#C37BA6", "#6CC4B6", "#8FE0CF"), [(stone, "#5F8797"), (tuft, "#8FE0CF"), (stone, "#94B4BC")], STEEP)),
        (2040, Land("#83B694", "#B9CB83", tree, ("#5E9C78", "#6BA883"), [(flower, "#E79BA4"), (tuft, "#93AE62"), (flower, "#FFF8E6"), (tuft, "#93AE62")], on_left=True))), height=2800,
        trail="540,2900 430,2680 360,2440 560,2200 740,1880 660,1640 400,1500 330,1280 460,1040 730,900 740,700 600,480 540,300 560,200"),
    "FarLands": dict(sky=("#2F3A66", "#C8A9B8"), far="#5F6795", lands=(
        (300, Land("#4C5584", "#8890AE", pine, ("#3A446F", "#434E7C"), [(tuft, "#6F79A0"), (flower, "#D9D2EC"), (stone, "#A0A7C4")], on_left=True)),
        (880, Land("#54404C", "#8A6D70", pillar, ("#5C4650", "#6B515B"), [(stone, "#6B515B"), (tuft, "#E8693A"), (stone, "#A3868A")], STEEP)),
        (1460, Land("#B9694A", "#E0A877", pillar, ("#C97B55", "#B9694A"), [(stone, "#C98A5E"), (tuft, "#7C9A62"), (stone, "#EBC096")], STEEP, True)),
        (2040, Land("#3F7F5E", "#8DB57B", tree, ("#356B52", "#3F7F5E"), [(flower, "#FFD98A"), (tuft, "#6E9A6B"), (flower, "#D4705A"), (tuft, "#6E9A6B")]))), height=2800,
        trail="540,2900 650,2680 720,2440 520,2200 340,1880 420,1640 680,1500 750,1280 620,1040 350,900 340,700 480,480 540,300 520,200"),
}


def trail(points):
    d = curve(" ".join(f"{float(p.split(',')[0]) + LEFT:g},{p.split(',')[1]}" for p in points.split()), False)
    line = lambda color, width, more="": f'<path d="{d}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" {more}/>'
    return line("#12303A", 50, 'stroke-opacity=".08"') + line(TRAIL, 34, 'stroke-dasharray="2 52"')


def tiles():
    """Returns all pictures of all pages by name, with their upper edges. Each only contains the lands that it shows."""
    for name, page in PAGES.items():
        path, height = trail(page["trail"]), page["height"]
        for n, top in enumerate(range(0, height, TILE)):
            def draw(top=top, page=page, path=path, height=height):
                out = sky(W, 460, *page["sky"]) + cloud(640, 150, 1.5) + cloud(1290, 110, 1.2) + ridge(190, STEEP, page["far"], 520) if top < 460 else ""
                lands = page["lands"]
                for i, (y, land) in enumerate(lands):
                    bottom = lands[i + 1][0] + 160 if i + 1 < len(lands) else height
                    if y - 160 < top + TILE and bottom + 40 > top:
                        out += land.draw(y, bottom, path, lambda foot: top - 20 < foot < top + TILE + 240)
                return out
            yield f"{name}{n}", draw, top


def veil():
    """Draws the clouds in front of a locked place, 420 x 150."""
    return cloud(110, 118, 1.35, "#F3F1E6") + cloud(318, 122, 1.3, "#F3F1E6") + cloud(214, 142, 1.7)
