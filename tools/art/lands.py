"""Landscapes: sheets of cut paper that scroll at different speeds."""
import math

from paper import *


def sheet(shape, color):
    """One layer of cut paper: a stepped shadow on what lies behind, a lit edge, the flat colour."""
    d = as_path(shape)
    shadow = "".join(f'<path d="{d}" fill="none" stroke="#12303A" stroke-opacity="{o}" stroke-width="{w}" stroke-linejoin="round"/>' for w, o in ((20, .07), (10, .09)))
    return shadow + fill(d, pale(color, .55)) + f'<g transform="translate(0,4)">{fill(d, color)}</g>'


def hills(w, h, tops):
    """Rolling ridge through the given heights, spread evenly; tops with * are crisp peaks."""
    step = w / (len(tops) - 1)
    points = " ".join(f"{i * step:.0f},{str(t).strip('*')}{'*' if str(t).endswith('*') else ''}" for i, t in enumerate(tops))
    return f"-40,{h + 40}* -40,{str(tops[0]).strip('*')}* {points} {w + 40},{str(tops[-1]).strip('*')}* {w + 40},{h + 40}*"


def pine(x, y, s, color):
    return sheet(" ".join(f"{x + a * s:.0f},{y + b * s:.0f}*" for a, b in ((0, -100), (20, -66), (11, -68), (30, -34), (17, -36), (38, 0), (-38, 0), (-17, -36), (-30, -34), (-11, -68), (-20, -66))), color)


def tree(x, y, s, color):
    return fill(box(x - 5 * s, y - 40 * s, 10 * s, 44 * s), dark(color, .55)) + sheet(" ".join(f"{x + a * s:.0f},{y + b * s:.0f}" for a, b in ((0, -112), (30, -96), (40, -66), (24, -36), (-24, -36), (-40, -66), (-30, -96))), color)


def crystal(x, y, s, color):
    f = Figure()
    with f.at(x, y, 0, s):
        for a, k in ((-26, .7), (24, .8), (0, 1.15)):
            with f.at(0, 0, a, k):
                f.cut("-11,4* -12,-44* 0,-62* 12,-44* 11,4*", color, (7, -4), 0)
    return f.svg()


def sky(w, h, top, low):
    i = new_id()
    return (f'<linearGradient id="{i}" x1="0" y1="0" x2="0" y2="1"><stop stop-color="{top}"/><stop offset="1" stop-color="{low}"/></linearGradient>'
            + fill(box(0, 0, w, h), f"url(#{i})"))


def cloud(x, y, s, color=CREAM):
    return sheet(f"{x - 70 * s},{y}* {x - 62 * s},{y - 22 * s} {x - 34 * s},{y - 26 * s} {x - 12 * s},{y - 46 * s} {x + 20 * s},{y - 36 * s} {x + 36 * s},{y - 22 * s} {x + 64 * s},{y - 18 * s} {x + 72 * s},{y}*", color)


def boughs(w, color, slim=1.0, snow=False):
    """The nearest layer: leaves hanging into both upper corners, like the wings of a stage."""
    out = ""
    for side in (0, 1):
        leaves = ""
        for i, (x, y, a, s) in enumerate(((150, -14, -8, .7), (122, -12, 14, .85), (92, -8, -12, 1), (62, -6, 10, 1.15), (34, -6, -10, 1.3), (4, -4, 6, 1.6))):
            leaf = sheet(f"0,0* {15 * slim},24 0,58* {-15 * slim},24", mix(color, INK, .12 * (i % 2)))
            leaves += f'<g transform="translate({x},{y}) rotate({a}) scale({s})">{leaf}</g>'
        if snow:
            leaves += sheet("-20,-40* 190,-40* 176,2* 150,9 124,5 96,14 66,9 36,20 10,14 -20,26*", "#F4F7F4")
        out += place(w * side, 0, leaves, 1, bool(side))
    return out


# ---------------------------------------------------------------- layers of a lane
W, H = 1280, 330       # one turn of a layer; layers of a lane repeat, so both ends of a ridge have the same height
GROUND = H * .62       # where the ground begins that the parties stand on


def layer(*sheets):
    return lambda: "".join(s() if callable(s) else s for s in sheets)


def ridge(tops, color, h=H):
    return lambda: sheet(hills(W, h, tops), color)


def row(shape, places, *colors):
    """Trees in a row, none across the seam."""
    return lambda: "".join(shape(x, y, s, colors[i % len(colors)]) for i, (x, y, s) in enumerate(places))


def peaks():
    tops = ["150*", "70*", "136*", "44*", "128*", "96*", "150*", "58*", "118*", "84*", "150*"]
    caps = "".join(fill(f"{W * k - 26:.0f},{t + 32}* {W * k:.0f},{t + 5}* {W * k + 26:.0f},{t + 33}* {W * k + 8:.0f},{t + 26}* {W * k - 6:.0f},{t + 36}*", "#FBFAF4")
                   for k, t in ((.1, 70), (.3, 44), (.7, 58)))
    return sheet(hills(W, H, tops), "#BAD5DE") + caps


def sun(color, x=.55):
    return "".join(fill(oval(W * x, GROUND * .62, r), color, f'opacity="{o}"') for r, o in ((130, .25), (95, .35), (62, 1)))


def roof():
    spikes = [(0, 50), (30, 20), (62, 84), (96, 22), (128, 46), (170, 12), (230, 30), (300, 8), (420, 40), (470, 12), (560, 26), (640, 8), (730, 58), (770, 16),
              (880, 24), (980, 8), (1040, 36), (1100, 14), (1150, 62), (1188, 20), (1230, 80), (1280, 50)]
    return sheet("-40,-40* -40,50* " + " ".join(f"{x},{y}*" for x, y in spikes) + f" {W + 40},50* {W + 40},-40*", "#28465C")


def rocks(tops, color):
    return ridge([f"{t}*" for t in tops], color)


def vault(*openings):
    """Walls of rock, each with an opening of that half width and height; their ends meet in a pillar."""
    def draw():
        out = ""
        for n, (half, top, color) in enumerate(openings):
            edge = [(math.radians(k * 18), 1 + .035 * ((k * 7 + n * 5) % 3 - 1)) for k in range(11)]
            rock = " ".join(f"{W / 2 + math.cos(a) * half * j:.0f},{H * .95 - math.sin(a) * top * j:.0f}*" for a, j in edge)
            out += sheet(f"-40,-40* {W + 40},-40* {W + 40},{H + 40}* {W / 2 + half:.0f},{H + 40}* {rock} {W / 2 - half:.0f},{H + 40}* -40,{H + 40}*", color)
        return out
    return draw


def column(x, y, s, color):
    return sheet(" ".join(f"{x + a * s:.0f},{y + b * s:.0f}*" for a, b in ((-16, 0), (-12, -8), (-12, -112), (-20, -118), (-20, -130), (20, -130), (20, -118), (12, -112), (12, -8), (16, 0))), color)


GROVE = ((60, 206, .9), (190, 208, .65), (330, 204, .8), (560, 206, .6), (640, 204, .85), (820, 208, .7), (980, 204, .95), (1120, 206, .6), (1210, 206, .75))
GROUND_TOPS = [GROUND + d for d in (-14, -24, -6, -18, -4, -20, -14)]
FRONT_TOPS = [H + d for d in (-34, -22, -30, -16, -28, -20, -34)]


def open_land(top, low, light, far, hill, woods, ground, front, leaves, shape=tree, cream=CREAM):
    return {
        "sky": layer(lambda: sky(W, H, top, low), sun(light), lambda: cloud(W * .2, 74, 1, cream) + cloud(W * .8, 60, .8, cream)),
        "far": layer(ridge([130, 96, 138, 90, 128, 150, 104, 82, 130], far)),
        "hills": layer(ridge([150, 168, 136, 160, 178, 150, 166, 138, 150], hill)),
        "trees": layer(row(shape, GROVE, *woods)),
        "ground": layer(ridge(GROUND_TOPS, ground), ridge(FRONT_TOPS, front)),
        "boughs": layer(lambda: boughs(1016, leaves)),
    }


THEMES = {
    "meadow": open_land("#A9D6CF", "#F7E6C2", "#FFF3D2", "#A5CDB8", "#83B694", ("#5E9C78", "#6BA883"), "#B9CB83", "#A3BB70", "#3F7F66"),
    "orchard": open_land("#E9B9A0", "#FBE7C0", "#FFF0CC", "#DDB49A", "#C99A80", ("#B5654A", "#C77F55"), "#DCC38A", "#C9AC72", "#8E4A3C"),
    "arena": open_land("#8FA9C4", "#F1DCC8", "#FFF0DC", "#B9BFD0", "#A2A5BF", ("#CFC7BB", "#DAD2C4"), "#E2D5B8", "#CDBD9A", "#5A5480", column),
    "night": open_land("#33406B", "#8C86B0", "#F3ECD2", "#5F6795", "#4C5584", ("#3A446F", "#434E7C"), "#8890AE", "#757EA0", "#2B3358", pine, "#A9A9CB"),
    "pass": {
        "sky": layer(lambda: sky(W, H, "#9CC9DA", "#F6E2D6"), lambda: cloud(W * .33, 66, .8, "#F3F4EE")),
        "far": layer(peaks),
        "hills": layer(ridge([156, 176, 150, 172, 184, 158, 174, 150, 156], "#D3E4E6")),
        "trees": layer(row(pine, GROVE, "#4F8A92", "#6BA0A5")),
        "ground": layer(ridge(GROUND_TOPS, "#E6EEEC"), ridge(FRONT_TOPS, "#CFE0E4")),
        "boughs": layer(lambda: boughs(1016, "#3F7C86", .55, True)),
    },
    "cave": {
        "sky": layer(fill(box(0, 0, W, H), "#D5EBDD"), vault((274, 198, "#A8D3CB"), (345, 231, "#7DB0B4"))),
        "far": layer(vault((417, 261, "#5A8B9E"))),
        "hills": layer(vault((483, 287, "#426C85"))),
        "trees": layer(row(crystal, ((90, 210, 1.3), (420, 208, .9), (700, 210, 1.15), (1040, 210, 1.35)), "#C37BA6", "#6CC4B6")),
        "ground": layer(ridge(GROUND_TOPS, "#9DB0B7"), ridge(FRONT_TOPS, "#8498A5")),
        "roof": layer(roof),
    },
}


def cut_layers():
    """Every layer by name, cut to the height that it fills; the sky stands still, so it reaches over the whole lane."""
    tops = {"ground": int(GROUND) - 40, "boughs": 0, "roof": 0, "sky": 0}
    ends = {"boughs": 120, "roof": 110}
    for theme, layers in THEMES.items():
        for name, svg in layers.items():
            top = 0 if theme in ("cave", "forest", "hall") and name != "ground" else tops.get(name, 30)
            yield f"{theme}/{name}", (svg, 1016 if name == "boughs" else W, top, ends.get(name, H))
