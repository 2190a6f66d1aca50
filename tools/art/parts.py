"""Parts of the figures. Each part draws into the layers of a rig, which sets their order and moves them."""
from contextlib import contextmanager

from paper import *

SKIN, CLOTH, HAIR = Tone("skin", "#F5CFA8"), Tone("cloth", "#6B5A62"), Tone("hair", "#7A3F2A")
ACCENT, SLEEVE = Tone("accent", ELEMENT["wind"]), Tone("sleeve", "#6B5A62")
PARTS = {}


class LayerFigure(Figure):
    """Notes in each stroke how much of its width is outline, so that figures that are shown large can be drawn with a thinner pen."""

    def _ink(self, line, core=0):
        return super()._ink(line, core) + (f' data-line="{line:g}"' if line else "")


class Part:
    def __init__(self):
        self.layers = {}
        self.pivots = {}  # pivots of layers that don't turn about the pivot of the rig's bone

    def __getitem__(self, layer):
        return self.layers.setdefault(layer, LayerFigure())

    @contextmanager
    def at(self, layer, *place):
        with self[layer].at(*place):
            yield self[layer]

    def svg(self):
        """Returns each layer twice: the wide outline behind the whole figure, and the visible shapes."""
        pivot = lambda name: ' data-pivot="{} {}"'.format(*self.pivots[name]) if name in self.pivots else ""
        return "".join(f'<g id="{name}-rim">{"".join(f.rim)}</g><g id="{name}"{pivot(name)}>{"".join(f.parts)}</g>' for name, f in self.layers.items())

    @property
    def bounds(self):
        corners = [f.bounds for f in self.layers.values()]
        return tuple(pick(c[i] for c in corners) for i, pick in enumerate((min, min, max, max)))


def part(name):
    """Registers a function that draws the part with this name."""
    def keep(draw):
        PARTS[name] = draw
        return draw
    return keep


def draw(name):
    p = Part()
    PARTS[name](p)
    return p
