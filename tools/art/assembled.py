"""Whole figures as single pictures, put together from their parts as the game does it."""
import re
from xml.etree import ElementTree

from parts import *

SHOULDER = (24, -70)
ARM = ("FrontWeapon", "FrontArm")


def tinted(svg, colours):
    """Puts the figure's colours where the parts leave them open; the pen is settled too."""
    def mixed(tone):
        name, *steps = tone[1].split("-")
        color = colours[name]
        for other, percent in zip(steps[::2], steps[1::2]):
            color = mix(color, "#" + other, int(percent) / 100)
        return color
    return re.sub(r"var\(--([\w-]+), #\w+\)", mixed, re.sub(' data-line="[^"]*"', "", svg))


class Assembled:
    """A figure of content/figures."""

    def __init__(self, file):
        root = ElementTree.parse(file).getroot()
        self.name, self.rig, self.scale = file.stem, root.get("rig"), float(root.get("scale"))
        self.parts = root.get("parts").split()
        self.face = [float(n) for n in root.get("face", "-74 -206 166").split()]
        self.colours = {name: PALETTE.get(value, value) for name, value in root.items() if PALETTE.get(value, value).startswith("#")}
        self.colours.setdefault("sleeve", self.colours.get("cloth"))

    def layers(self):
        """Name and drawing, back to front."""
        order = [layer.get("name") for layer in ElementTree.parse(ROOT / "figures" / "rigs" / f"{self.rig}.xml").getroot().iter("Layer") if layer.get("eyes") != "shut"]
        found = [item for part_name in self.parts for item in draw(part_name).layers.items() if item[0] in order]
        return sorted(found, key=lambda item: order.index(item[0]))

    def svg(self, layers, rims=True, faces=True):
        return tinted("".join("".join(f.rim) for _, f in layers if rims) + "".join("".join(f.parts) for _, f in layers if faces), self.colours)


def bounds(layers):
    corners = [f.bounds for _, f in layers]
    return tuple(pick(c[i] for c in corners) for i, pick in enumerate((min, min, max, max)))


def all_figures():
    return [Assembled(file) for file in sorted((ROOT / "figures").glob("*.xml"))]
