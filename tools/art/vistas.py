"""The pages of the world map for wide windows: all lands of a page side by side below one sky, and a trail from left to right."""
import random
import re
from xml.etree import ElementTree

import paper
from maps import PAGES, TRAIL, woods
from lands import *

W, H = 2860, 1720            # most windows don't show the sky above 440
LAND = W // 4
TILES = 4                    # number of pictures into which the page is cut; they overlap a little
HORIZON = 745
STAGE, PLACE = (205, 440), (125, 262)   # half the width, and the height, that stages and places occupy on the ground


def sites(page):
    """
    Reads the positions of the stages, from left to right, and of the places from the template of a page. They are measured from the middle
    and from the lower edge.
    """
    stages, places = [], []
    for part in ElementTree.parse(paper.ROOT / "ui" / "map" / f"{page}Page.xml").getroot().iter():
        place = re.search(r"offset: (\S+) (\S+); size: (\d+)", next((child.get("shape") for child in part if child.tag == "WhenWide"), ""))
        if place:
            x, y, width = map(int, place.groups())
            (stages if width == 440 else places).append((x, y))
    return sorted(stages), places


def site(x, y):
    return W / 2 + x, H - y


def far_edge(x):
    """Returns the height at which the ground begins below the hills. It is the same line for all lands."""
    return HORIZON + 14 * math.sin(x / 120) + 9 * math.sin(x / 47 + 1)


def ground(n):
    """Returns the ground of a land. It reaches to the right edge of the page, and the next land covers a part of it."""
    left, side = n * LAND, -1 if n % 2 else 1
    bend = [(left + dx * side, HORIZON + (H - HORIZON) * t) for dx, t in ((60, 1.05), (-8, .88), (-62, .7), (-30, .5), (34, .3), (46, .12))] if n else [(-40, H + 40)]
    top = [(x, far_edge(x)) for x in range(left if n else -40, W + 80, 40)]
    first, *rest = (f"{x:.0f},{y:.0f}" for x, y in top)
    return " ".join([*(f"{x:.0f},{y:.0f}" for x, y in bend), first + "*", *rest, f"{W + 60},{H + 40}*"])


def hill(n, land):
    step = (LAND + 140) / (len(land.tops) - 1)
    points = " ".join(f"{n * LAND - 70 + i * step:.0f},{HORIZON - 96 + float(str(t).strip('*')):.0f}{'*' if str(t).endswith('*') else ''}" for i, t in enumerate(land.tops))
    return sheet(f"{n * LAND - 70},{H}* {points} {(n + 1) * LAND + 70},{H}*", land.hill)


def folds(n, land):
    """Draws the steps in which the ground rises. Their heights differ from land to land."""
    out = ""
    for k, at in enumerate((180, 400, 620, 820)):
        points = " ".join(f"{x},{HORIZON + at + 60 * (n % 2) + 30 * math.sin(x / 130 + n * 2 + k * 1.7):.0f}" for x in range(n * LAND - 200, (n + 1) * LAND + 201, 80))
        out += sheet(f"{n * LAND - 200},{H + 40}* {points} {(n + 1) * LAND + 200},{H + 40}*", mix(land.ground, land.hill, (at + 60) / 3400))
    return out


def way(stages):
    """Returns the trail. It passes the door of each stage in wide curves and continues beyond both edges."""
    doors = [(x, y - 100) for x, y in (site(*s) for s in stages)]
    points = [(-60, doors[0][1] + 40)]
    for a, b in zip(doors, doors[1:]):
        points += [a, *((a[0] + (b[0] - a[0]) * across, a[1] + (b[1] - a[1]) * up) for across, up in ((.38, .14), (.62, .86)))]
    return points + [doors[-1], (W + 60, doors[-1][1] - 60)]


def trail(points):
    d = curve(" ".join(f"{x:.0f},{y:.0f}" for x, y in points), False)
    line = lambda color, width, more="": f'<path d="{d}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" {more}/>'
    return line("#12303A", 50, 'stroke-opacity=".08"') + line(TRAIL, 34, 'stroke-dasharray="2 52"')


def grown(stages, places, lands, path):
    """
    Returns trees and plants for the free areas between stages, places and trail: drawings with the positions of their feet, the farthest
    first.
    """
    taken = [(*site(x, y), *STAGE) for x, y in stages] + [(*site(x, y), *PLACE) for x, y in places]
    stones = [(x1 + (x2 - x1) * k / 12, y1 + (y2 - y1) * k / 12) for (x1, y1), (x2, y2) in zip(path, path[1:]) for k in range(13)]
    dice, things = random.Random(7), []

    def is_free(x, y, reach, tall):
        return not (any(abs(x - a) < half + reach and b - height < y and y - tall < b for a, b, half, height in taken)
                    or any(abs(x - a) < reach + 44 and -30 < y - b < tall + 40 for a, b in stones)
                    or any(abs(x - a) < (reach + r) * .85 and abs(y - b) < 64 for _, a, b, r in things))

    for n, land in enumerate(lands):
        for k in range(480):
            y = dice.uniform(HORIZON + 90, H + 60)
            x, size = n * LAND + dice.uniform(20, LAND), .62 + .85 * (y - HORIZON) / (H - HORIZON) + dice.uniform(-.12, .12)
            if k < 400 and is_free(x, y, 46 * size, 112 * size):
                things.append((land.shape(x, y, size, land.trees[len(things) % len(land.trees)]), x, y, 46 * size))
            elif k >= 400 and is_free(x, y, 26, 20):
                draw, color = land.spots[k % len(land.spots)]
                things.append((draw(round(x), round(y), color), x, y, 26))
    return sorted(things, key=lambda thing: thing[2])


def tiles():
    """Returns all pictures of all pages by name, with their left edges."""
    for name, page in PAGES.items():
        stages, places = sites(name)
        lands = [land for _, land in reversed(page["lands"])]
        path = way(stages)
        things = grown(stages, places, lands, path)
        for tile in range(TILES):
            left, right = tile * W / TILES, (tile + 1) * W / TILES

            def draw(page=page, lands=lands, path=path, things=things, left=left, right=right):
                near = [(n, land) for n, land in enumerate(lands) if n * LAND - 120 < right and (n + 1) * LAND + 120 > left]
                out = sky(W + 8, HORIZON + 60, *page["sky"])
                out += "".join(cloud(x, y, s, mix(page["sky"][1], CREAM, .55)) for x, y, s in ((330, 545, 1.1), (1010, 520, 1.4), (1690, 560, 1), (2330, 530, 1.3), (620, 260, 1.6), (1980, 230, 1.4)))
                out += sheet(hills(W, H, [HORIZON - 130 + t for t in (30, -20, 40, -34, 20, -10, 44, -26, 34, -40, 26, 0, 36)]), page["far"])
                for n, land in near:
                    out += hill(n, land) + woods(land.shape, HORIZON - 10, [(n * LAND + x, dy, s) for x, dy, s in ((40, 10, .8), (150, 0, 1), (262, 14, .7), (380, 2, .95), (500, 10, .75), (610, 0, 1.05))], land.trees, lambda _: True)
                for n, land in near:
                    out += sheet(ground(n), land.ground) + clip(ground(n), folds(n, land))
                return out + trail(path) + "".join(drawing for drawing, x, _, reach in things if left - 20 < x + reach and x - reach < right + 20)
            yield f"{name}Wide{tile}", draw, left
