"""Item icons, one for each item of content/items that belongs to a hero or is an artifact: "items/ID"."""
import re
from xml.etree import ElementTree

import held
from parts import *

HATS = {"AcornHood", "AntlerHide", "CloudTurban", "FlowerBand", "FuneralHat", "LeafCrown", "StarHat", "StrawHat", "TulipMitre", "RoyalRust", "DuskCloak", "SpottedScarf", "BearFavour",
        "FeatherShawl", "MoonBraid", "NightHabit"}
ROBES, SCARVES = {"FerrymansRobe", "OldVestment"}, {"SootScarf"}
MAILS = {"BridgeMail", "SwanMail", "HillShell", "RibPlate"}


class ItemFigure(Figure):
    LINE, RIM = 3, 5


def robe(f):
    f.cut("-16,-44* 16,-44* 26,-28 44,-2* 28,8* 24,0* 34,46* 0,52 -34,46* -24,0* -28,8* -44,-2* -26,-28", CLOTH)
    f.cut("-31,32* 0,38 31,32* 34,46* 0,52 -34,46*", ACCENT, (2, -3))
    f.cut("-24,-4* 0,2 24,-4* 25,6* 0,12 -25,6*", ACCENT, (2, -3))


def coat(f):
    f.cut("-18,-42* 0,-34 18,-42* 46,-20* 34,4* 25,-2* 27,42* -27,42* -25,-2* -34,4* -46,-20*", CLOTH)
    f.cut("-18,-42* 0,-34 18,-42* 8,-8* 8,42* -8,42* -8,-8*", ACCENT, (3, -3))
    f.line("-26,18* 26,18*", LEATHER, 8)


def mail(f):
    f.cut("-20,-42* 0,-32 20,-42* 34,-36 34,-8* 28,0* 28,40* 0,48 -28,40* -28,0* -34,-8* -34,-36", STEEL)
    f.cut("-29,12* 0,20 29,12* 29,24* 0,32 -29,24*", LEATHER, (2, -3))
    f.cut("0,-24* 6,-10* 18,-5* 6,0* 0,14* -6,0* -18,-5* -6,-10*", ACCENT, (2, -2), 2)


def scarf(f):
    f.cut("-8,4* 10,4* 26,48* 12,42* 2,50* -6,40*", ACCENT)
    f.cut("-42,-14 -20,-26 20,-26 42,-14 36,6 0,14 -36,6", ACCENT)
    f.flat("-22,-12 0,-18 22,-12 0,-6", dark(ACCENT, .5))


def ember_eye(f):
    f.cut("-42,0* 0,-32 42,0* 0,32", HARM)
    f.cut(oval(0, 0, 20), "#FFD9A8")
    f.flat("0,-18* 6,0 0,18* -6,0", INK)


def gold_tooth(f):
    f.cut("-26,-34 0,-26 26,-34 32,-8 20,38* 8,42 0,12* -8,42 -20,38* -32,-8", "#D9C27A")
    f.flat("10,-22* 20,-24* 22,-6* 14,-4*", CREAM)


def root_heart(f):
    f.cut("0,40* -38,4 -34,-30 -14,-34 0,-18* 14,-34 34,-30 38,4", LEATHER)
    f.line("-18,-10 -4,4 -8,22", "#C59A6C", 5), f.line("18,-12 6,0 10,16", "#C59A6C", 5)
    f.cut("0,-20* -4,-42 14,-54 28,-48* 16,-28", HEALTH, (2, -3))


def storm_jar(f):
    f.cut("-20,-28* 20,-28* 34,-6 34,30 22,42 -22,42 -34,30 -34,-6", pale(SKY, .55))
    f.flat("4,-16* -16,12* -2,12* -8,34* 16,4* 2,4* 10,-16*", ELEMENT["water"])
    f.cut(box(-22, -42, 44, 16, 4), WOOD, (2, -3))


def sun_dial(f):
    f.cut(oval(0, 14, 44, 26), "#BDB9B4")
    f.cut(oval(0, 8, 32, 18), CREAM, (2, -2))
    f.cut("-4,10* 24,10* -4,-40*", STEEL, (2, -2))


def tear_stone(f):
    f.cut("0,-46* 30,6 18,36 -18,36 -30,6", ELEMENT["water"])
    f.flat("2,-26* 16,6* 4,24* -12,8*", pale(ELEMENT["water"], .55))


ARTIFACTS = {"EmberEye": ember_eye, "GoldTooth": gold_tooth, "RootHeart": root_heart, "StormJar": storm_jar, "SunDial": sun_dial, "TearStone": tear_stone}


def drawn(make, side=100):
    """Twice: the first time tells how large it is, and so how thick its lines must be."""
    for _ in range(2):
        f = ItemFigure(side / 52)
        make(f)
        x1, y1, x2, y2 = f.bounds
        side = max(x2 - x1, y2 - y1) + 2
    return f.svg(), ((x1 + x2 - side) / 2, (y1 + y2 - side) / 2, side)


def tinted(svg, figure):
    """Puts the figure's colours where the parts leave them open; the pen is settled too."""
    colours = {name: PALETTE.get(value, value) for name, value in figure.items()}
    colours.setdefault("sleeve", colours.get("cloth"))
    def mixed(tone):
        name, *steps = tone[1].split("-")
        color = colours[name]
        for other, percent in zip(steps[::2], steps[1::2]):
            color = mix(color, "#" + other, int(percent) / 100)
        return color
    return re.sub(r"var\(--([\w-]+), #\w+\)", mixed, re.sub(' data-line="[^"]*"', "", svg))


def worn(part_name):
    """A hat lies in one figure, whatever layers it has on a head."""
    class Flat(dict):
        def __missing__(self, _):
            return self["f"]
    return lambda f: PARTS[part_name](Flat(f=f))


def items():
    for file in sorted((ROOT / "items").rglob("*.xml")):
        restart_ids()
        name, owner = file.stem, ElementTree.parse(file).getroot().get("owner")
        if name in ARTIFACTS:
            yield name, *drawn(ARTIFACTS[name])
        elif owner:
            figure = ElementTree.parse(ROOT / "figures" / f"{owner}.xml").getroot()
            parts = dict(p.split("/") for p in figure.get("parts").split())
            if file.parent.name == "weapons":
                make, _ = held.HELD[parts["weapon"]]
                def turned(f):
                    with f.at(0, 0, 38):
                        make(f, ACCENT)
                svg, view = drawn(turned)
            else:
                svg, view = drawn(worn(f"headgear/{parts['headgear']}") if name in HATS else robe if name in ROBES else scarf if name in SCARVES else mail if name in MAILS else coat)
            yield name, tinted(svg, figure), view
