"""Draws paper cut-outs. Contains the palette, curves and figures that all art of the game uses."""
import math
import re
from contextlib import contextmanager
from pathlib import Path
from xml.etree import ElementTree

ROOT = Path(__file__).resolve().parents[2] / "content"
PALETTE = {colour.get("name"): colour.get("value") for colour in ElementTree.parse(ROOT / "art" / "palette.xml").getroot()}
INK, PARCHMENT, PAPER_LOW, PAPER_EDGE, FADED = (PALETTE[name] for name in ("Ink", "Parchment", "Well", "Edge", "Faded"))
TEAL, TEAL_DEEP, TEAL_LIGHT, CREAM, DUSK = (PALETTE[name] for name in ("Teal", "TealDeep", "TealLight", "Cream", "Dusk"))
GOLD, GOLD_LIGHT, GOLD_LOW = (PALETTE[name] for name in ("Gold", "GoldLight", "GoldLip"))
HEALTH, HARM, SKY = (PALETTE[name] for name in ("Life", "Foe", "Glass"))
STEEL, BONE, LEATHER, WOOD = (PALETTE[name] for name in ("Steel", "Bone", "Leather", "Wood"))
ELEMENT = {name.lower(): PALETTE[name] for name in ("Fire", "Water", "Wind", "Earth")}
TIER = {name.lower(): PALETTE[name] for name in ("Common", "Fine", "Rare", "Epic", "Mythic")}


class Tone(str):
    """A colour that each figure sets itself. The sample is used when the file is opened on its own."""

    def __new__(cls, name, sample):
        tone = super().__new__(cls, f"var(--{name}, {sample})")
        tone.name, tone.sample = name, sample
        return tone


def mix(a, b, t):
    if isinstance(a, Tone):
        return Tone(f"{a.name}-{b[1:]}-{round(t * 100)}", mix(a.sample, b, t))
    pair = zip(*[[int(c[i:i + 2], 16) for i in (1, 3, 5)] for c in (a, b)])
    return "#" + "".join(f"{round(x + (y - x) * t):02X}" for x, y in pair)


def dark(c, t=.3):
    return mix(c, DUSK, t)


def pale(c, t=.5):
    return mix(c, CREAM, t)


_ids = iter(range(10 ** 6))


def restart_ids():
    """Restarts the numbering of ids. Each file has its own numbers, so that a change in one file doesn't change others."""
    global _ids
    _ids = iter(range(10 ** 6))


def curve(points, closed=True):
    """Returns a path through "x,y x,y* ...". It is smooth at plain points, and has a sharp corner at points with *."""
    pts = [(*map(float, p.strip("*").split(",")), p.endswith("*")) for p in points.split()]
    n = len(pts)
    at = (lambda i: pts[i % n]) if closed else (lambda i: pts[max(0, min(n - 1, i))])
    d = f"M{pts[0][0]:g},{pts[0][1]:g}"
    for i in range(n if closed else n - 1):
        p0, p1, p2, p3 = at(i - 1), at(i), at(i + 1), at(i + 2)
        a = p1[:2] if p1[2] else [p1[k] + (p2[k] - p0[k]) / 6 for k in (0, 1)]
        b = p2[:2] if p2[2] else [p2[k] - (p3[k] - p1[k]) / 6 for k in (0, 1)]
        d += f"C{a[0]:.1f},{a[1]:.1f} {b[0]:.1f},{b[1]:.1f} {p2[0]:g},{p2[1]:g}"
    return d + ("Z" if closed else "")


def oval(x, y, rx, ry=None):
    ry = ry or rx
    return f"M{x - rx:g},{y:g}a{rx:g},{ry:g} 0 1 0 {2 * rx:g},0a{rx:g},{ry:g} 0 1 0 {-2 * rx:g},0Z"


def box(x, y, w, h, r=0):
    r = min(r, w / 2, h / 2)
    return (f"M{x + r:g},{y:g}h{w - 2 * r:g}a{r:g},{r:g} 0 0 1 {r:g},{r:g}v{h - 2 * r:g}a{r:g},{r:g} 0 0 1 {-r:g},{r:g}"
            f"h{2 * r - w:g}a{r:g},{r:g} 0 0 1 {-r:g},{-r:g}v{2 * r - h:g}a{r:g},{r:g} 0 0 1 {r:g},{-r:g}Z")


def as_path(shape, closed=True):
    return shape if shape[0] == "M" else curve(shape, closed)


def fill(shape, color, more=""):
    return f'<path d="{as_path(shape)}" fill="{color}" {more}/>'


def new_id():
    return f"i{next(_ids)}"


def clip(shape, inner):
    i = new_id()
    return f'<clipPath id="{i}"><path d="{as_path(shape)}"/></clipPath><g clip-path="url(#{i})">{inner}</g>'


def place(x, y, inner, scale=1.0, flip=False):
    return f'<g transform="translate({x:g},{y:g}) scale({-scale if flip else scale:g},{scale:g})">{inner}</g>'


def extent(d):
    """Returns the corners of a path made by this module. The area can be slightly too large at curves."""
    x = y = 0
    xs, ys = [], []
    for command, rest in re.findall(r"([MCahvZ])([^MCahvZ]*)", d):
        n = [float(v) for v in re.findall(r"-?[\d.]+", rest)]
        if command in "MC":
            xs += n[::2]
            ys += n[1::2]
            x, y = n[-2], n[-1]
        elif command in "hv":
            x, y = (x + n[0], y) if command == "h" else (x, y + n[0])
        elif command == "a":
            if n[6] == 0:
                ys += [y - n[1], y + n[1]]
            x, y = x + n[5], y + n[6]
        if n:
            xs.append(x)
            ys.append(y)
    return min(xs), min(ys), max(xs), max(ys)


def transformed(frame, x, y):
    """Returns a point after the transformations of "translate(..) rotate(..) scale(..)" groups."""
    for kind, rest in reversed(re.findall(r"(\w+)\(([^)]*)\)", frame)):
        n = [float(v) for v in rest.split(",")]
        if kind == "translate":
            x, y = x + n[0], y + n[1]
        elif kind == "scale":
            x, y = x * n[0], y * n[-1]
        else:
            c, s = math.cos(math.radians(n[0])), math.sin(math.radians(n[0]))
            x, y = x * c - y * s, x * s + y * c
    return x, y


class Figure:
    """A cut-out: parts from back to front, with one wide outline behind all of them."""
    LINE, RIM = 4, 10

    def __init__(self, pen=1):
        """
        Creates an empty figure. With a "pen" below 1, the outline is thinner; use that for figures that are shown large, so that the
        outline is 3 to 6 pixels wide on the screen.
        """
        self.rim, self.parts, self.frame, self.pen, self.corners = [], [], "", pen, []

    def _reach(self, d, width=0):
        """Extends the bounds of the figure."""
        x1, y1, x2, y2 = extent(d)
        w = width / 2
        self.corners += [transformed(self.frame, x, y) for x in (x1 - w, x2 + w) for y in (y1 - w, y2 + w)]

    @property
    def bounds(self):
        xs, ys = zip(*self.corners)
        return math.floor(min(xs)) - 1, math.floor(min(ys)) - 1, math.ceil(max(xs)) + 1, math.ceil(max(ys)) + 1

    def _add(self, svg, rim=""):
        wrap = (lambda s: f'<g transform="{self.frame}">{s}</g>') if self.frame else (lambda s: s)
        self.parts.append(wrap(svg))
        if rim:
            self.rim.append(wrap(rim))

    @contextmanager
    def at(self, x, y, angle=0, scale=1):
        before = self.frame
        self.frame = f"{before} translate({x},{y}) rotate({angle}) scale({scale})"
        yield
        self.frame = before

    def _ink(self, line, core=0):
        """Returns the attributes of a line. The pen only changes the outline, not the shape inside."""
        return f'stroke="{INK}" stroke-width="{core + line * self.pen}"'

    def cut(self, shape, color, light=(7, -7), line=None, shade=None):
        """Draws a shape in two flat tones: in its dark tone, and above that in its light tone, moved towards the light."""
        d, line = as_path(shape), self.LINE if line is None else line
        self._reach(d, self.RIM * self.pen if line else 0)
        lit = f'<path d="{d}" transform="translate({light[0]},{light[1]})" fill="{color}"/>'
        edge = f'<path d="{d}" fill="none" {self._ink(line)} stroke-linejoin="round"/>' if line else ""
        self._add(fill(d, shade or dark(color)) + clip(d, lit) + edge,
                  f'<path d="{d}" fill="none" {self._ink(self.RIM)} stroke-linejoin="round"/>' if line else "")

    def flat(self, shape, color, opacity=1):
        self._reach(as_path(shape))
        self._add(fill(shape, color, f'opacity="{opacity}"' if opacity < 1 else ""))

    def line(self, shape, color=INK, width=4):
        self._reach(as_path(shape, False), width)
        self._add(self._stroke(shape, self._ink(width) if color == INK else f'stroke="{color}" stroke-width="{width}"'))

    def rod(self, shape, color, width=7):
        """Draws a thin shape with an outline, such as a staff, a bow or an antler."""
        self._reach(as_path(shape, False), width + self.RIM * self.pen)
        self._add(self._stroke(shape, self._ink(self.LINE * 1.5, width)) + self._stroke(shape, f'stroke="{color}" stroke-width="{width}"'),
                  self._stroke(shape, self._ink(self.RIM, width)))

    @staticmethod
    def _stroke(shape, pen):
        return f'<path d="{as_path(shape, False)}" fill="none" {pen} stroke-linecap="round" stroke-linejoin="round"/>'

    def svg(self):
        return "<g>" + "".join(self.rim + self.parts) + "</g>"
