"""The pages of the world map: sheets of cut paper, the far ones above, and a trail that leads up through all lands."""
from lands import *

W = 1920          # as wide as the widest window shows; phones see the middle 1080
LEFT = (W - 1080) / 2
TILE = 700        # a page is cut into pictures of this height
TRAIL = "#F6E9C6"


def ridge(y, tops, color, bottom):
    return sheet(hills(W, bottom, [f"{y + float(str(t).strip('*')):g}{'*' if str(t).endswith('*') else ''}" for t in tops]), color)


def woods(shape, y, places, colors):
    return "".join(shape(x, y + dy, s, colors[i % len(colors)]) for i, (x, dy, s) in enumerate(places))


def pillar(x, y, s, color):
    return sheet(" ".join(f"{x + a * s:.0f},{y + b * s:.0f}*" for a, b in ((-30, 0), (-26, -70), (-18, -92), (14, -96), (24, -66), (32, 0))), color)


BEHIND = ((90, 34, 1.1), (210, 22, .8), (330, 30, 1), (470, 20, .7), (660, 34, .9), (1010, 22, .75), (1290, 34, .95), (1480, 24, 1.1), (1610, 28, .8), (1740, 36, 1.15), (1860, 26, .8))
FRONT = ((60, 330, 1.5), (180, 380, 1.2), (440, 520, .8), (1450, 350, .8), (1530, 470, 1.1), (1700, 330, 1.5), (1840, 420, 1.3))
ROUND = [60, 20, 74, 34, 66, 10, 58, 26, 70]
STEEP = ["80*", "16*", "70*", "4*", "62*", "26*", "84*", "12*", "70*", "30*", "80*"]


class Land:
    def __init__(self, hill, ground, shape, trees, tops=ROUND):
        self.hill, self.ground, self.shape, self.trees, self.tops = hill, ground, shape, trees, tops

    def draw(self, y, bottom, trail):
        crest = [t + 70 for t in (14, 40, 4, 30, 46, 12, 34, 6, 24)]
        floor = hills(W, bottom, [y + t for t in crest])
        return (ridge(y, self.tops, self.hill, bottom) + woods(self.shape, y + 70, BEHIND, self.trees) + sheet(floor, self.ground)
                + clip(floor, trail) + woods(self.shape, y, FRONT, self.trees))


PAGES = {
    # the lands from the top of the page down, each with its height; the trail's points are where the stages stand
    "FirstValley": dict(sky=("#9CC9DA", "#F9E8CB"), far="#C9D6D2", lands=(
        (300, Land("#C99A80", "#E2C98F", tree, ("#D9823F", "#C9653A", "#E0A04E"))),
        (880, Land("#BCD6DC", "#E9F0EE", pine, ("#4F8A92", "#6BA0A5"), STEEP)),
        (1460, Land("#426C85", "#7FA3AE", crystal, ("#C37BA6", "#6CC4B6", "#8FE0CF"), STEEP)),
        (2040, Land("#83B694", "#B9CB83", tree, ("#5E9C78", "#6BA883")))), height=2800,
        trail="540,2900 430,2680 360,2440 560,2200 740,1880 660,1640 400,1500 330,1280 460,1040 730,900 740,700 600,480 540,300 560,200"),
    "FarLands": dict(sky=("#2F3A66", "#C8A9B8"), far="#5F6795", lands=(
        (300, Land("#4C5584", "#8890AE", pine, ("#3A446F", "#434E7C"))),
        (880, Land("#54404C", "#8A6D70", pillar, ("#5C4650", "#6B515B"), STEEP)),
        (1460, Land("#B9694A", "#E0A877", pillar, ("#C97B55", "#B9694A"), STEEP)),
        (2040, Land("#3F7F5E", "#8DB57B", tree, ("#356B52", "#3F7F5E")))), height=2800,
        trail="540,2900 650,2680 720,2440 520,2200 340,1880 420,1640 680,1500 750,1280 620,1040 350,900 340,700 480,480 540,300 520,200"),
}


def trail(points):
    d = curve(" ".join(f"{float(p.split(',')[0]) + LEFT:g},{p.split(',')[1]}" for p in points.split()), False)
    line = lambda color, width, more="": f'<path d="{d}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" {more}/>'
    return line("#12303A", 50, 'stroke-opacity=".08"') + line(TRAIL, 34, 'stroke-dasharray="2 52"')


def tiles():
    """Every picture of every page by name, with its upper edge; each holds only the lands that reach into it."""
    for name, page in PAGES.items():
        path, height = trail(page["trail"]), page["height"]
        for n, top in enumerate(range(0, height, TILE)):
            def draw(top=top, page=page, path=path, height=height):
                out = sky(W, 460, *page["sky"]) + cloud(640, 150, 1.5) + cloud(1290, 110, 1.2) + ridge(190, STEEP, page["far"], 520) if top < 460 else ""
                lands = page["lands"]
                for i, (y, land) in enumerate(lands):
                    bottom = lands[i + 1][0] + 160 if i + 1 < len(lands) else height
                    if y - 160 < top + TILE and bottom + 40 > top:
                        out += land.draw(y, bottom, path)
                return out
            yield f"{name}{n}", draw, top
