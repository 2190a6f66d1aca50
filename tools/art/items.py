"""Draws an icon for each weapon, armour and artifact in content/items, as "items/ID"."""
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


class ArmFigure(ItemFigure):
    """Draws weapons. They are long and thin, and new ones are shown as large as heroes."""
    LINE, RIM = 2, 3.6


def bow(f, accent):
    """Draws a bow with its string and an arrow, because it would look like a bent stick otherwise."""
    f.rod("-24,-66* -24,66*", CREAM, 2)
    f.cut("-29,-74* -10,-62 8,-42 17,-20 18,0 17,20 8,42 -10,62 -29,74* -25,62* -8,46 2,22 4,0 2,-22 -8,-46 -25,-62*", WOOD, (4, -3))
    f.rod("-24,0* 48,0*", BONE, 3)
    f.cut("42,-11* 66,0* 42,11* 47,0*", STEEL, (2, -3))
    f.cut("-44,-10* -27,-10* -18,0* -27,10* -44,10* -36,0*", accent, (2, -3))
    f.cut(box(2, -13, 18, 26, 5), accent, (3, -3))


def knives(f, accent):
    """Draws two crossed knives. Like all weapons here, they are turned once more when they are drawn."""
    for side in (-1, 1):
        with f.at(0, 0, -TURN), f.at(side * 21, 24, side * -38):
            held.dagger(f, accent)


def sun(f, accent):
    f.rod("0,52 0,-60", BONE, 8)
    f.cut(oval(0, -86, 29), accent, (5, -5))
    f.cut(oval(0, -86, 15), CREAM, (3, -3), shade=pale(accent, .6))


def crescent(f, accent):
    f.rod("0,52 0,-56", BONE, 8)
    f.cut("20,-124* -12,-118 -31,-90 -14,-62 20,-54* 2,-72 -3,-89 2,-106", accent, (5, -4))


def dew(f, accent):
    f.rod("0,52 0,-56", BONE, 8)
    f.cut("0,-128* 24,-90 16,-66 0,-59 -16,-66 -24,-90", accent, (5, -5))
    f.flat("-3,-104 -13,-86 -8,-74 -4,-86", CREAM)


def ladle(f, accent):
    f.rod("0,52 0,-62", BONE, 8)
    f.cut("-34,-96* 34,-96* 30,-74 14,-60 0,-57 -14,-60 -30,-74", STEEL, (6, -5))
    f.cut(oval(0, -96, 34, 9), accent, (3, -2))


def hanging_lantern(f, accent):
    f.rod("0,52 0,-84 8,-98 26,-100 34,-86*", WOOD, 8)
    f.cut("14,-82* 54,-82* 60,-34* 8,-34*", "#57606B", (4, -4))
    f.cut("20,-74* 48,-74* 51,-42* 17,-42*", pale(accent, .7), (0, 0))
    f.flat("34,-70* 43,-54 34,-44 25,-54", GOLD_LIGHT)


# Weapons in the hands of heroes are only a few pixels large. These functions draw the same weapons as large pictures.
ARMS = {"Bow": bow, "Dagger": knives, "SunStaff": sun, "Lantern": hanging_lantern, "LadleStaff": ladle, "CrescentStaff": crescent, "DewStaff": dew}
TURN = 38


def robe(f):
    f.cut("-16,-44* 16,-44* 26,-28 44,-2* 28,8* 24,0* 34,46* 0,52 -34,46* -24,0* -28,8* -44,-2* -26,-28", CLOTH)
    f.cut("-31,32* 0,38 31,32* 34,46* 0,52 -34,46*", ACCENT, (2, -3))
    f.cut("-24,-4* 0,2 24,-4* 25,6* 0,12 -25,6*", ACCENT, (2, -3))


def coat(f):
    f.cut("-18,-42* 0,-34 18,-42* 46,-20* 34,4* 25,-2* 27,42* -27,42* -25,-2* -34,4* -46,-20*", CLOTH)
    f.cut("-18,-42* 0,-34 18,-42* 8,-8* 8,42* -8,42* -8,-8*", ACCENT, (3, -3))
    f.line("-26,18* 26,18*", LEATHER, 8)


def apron(f):
    f.rod("-18,-34* -13,-58 13,-58 18,-34*", LEATHER, 5)
    f.rod("-36,0* -58,12*", LEATHER, 5), f.rod("36,0* 58,12*", LEATHER, 5)
    f.cut("-21,-40* 21,-40* 24,-10 40,-4* 42,50* 0,55 -42,50* -40,-4* -24,-10", LEATHER)
    f.cut("-22,10* 22,10* 20,32* -20,32*", pale(LEATHER, .2), (2, -3))
    f.flat(oval(-9, -22, 5, 4), dark(LEATHER, .65)), f.flat(oval(29, 40, 6, 5), dark(LEATHER, .65)), f.flat(oval(11, -8, 3), dark(LEATHER, .65))


def captains_coat(f):
    coat(f)
    for y in (-24, -8, 6, 31):
        f.flat(oval(-14, y, 3.2), GOLD_LIGHT), f.flat(oval(14, y, 3.2), GOLD_LIGHT)


def patched_coat(f):
    coat(f)
    f.cut("11,22* 24,20* 25,35* 13,36*", LEATHER, (2, -2), 2), f.cut("-40,-18* -29,-25* -24,-14* -35,-7*", LEATHER, (2, -2), 2), f.cut("-24,-10* -12,-9* -13,4* -25,3*", ACCENT, (2, -2), 2)


def vest(f):
    f.cut("-22,-42* 0,-20* 22,-42* 36,-34 28,-6 32,46* -32,46* -28,-6 -36,-34", CLOTH)
    for x, top in ((-20, -20), (-10, -4), (12, -2), (21, -18)):
        f.line(f"{x},{top} {x + 2},{top + 18} {x - 1},42", dark(CLOTH, .45), 3)
    f.line("0,-20* 0,46*", INK, 3)
    f.cut("-6,-14* 0,-26 10,-30* 8,-18 0,-10", ACCENT, (2, -2), 2)


def wraps(f):
    f.cut("-34,-40* 34,-40* 38,-14 29,8 32,46* -32,46* -29,8 -38,-14", CLOTH)
    for y in range(-30, 46, 15):
        f.line(f"-26,{y + 7} 26,{y - 3}", pale(CLOTH, .3), 5)
    f.cut("-24,30* -12,28* -8,58* -16,52* -24,60*", pale(CLOTH, .3), (2, -2))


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


COATS = {"LeatherApron": apron, "CaptainsCoat": captains_coat, "PatchedCoat": patched_coat, "BarkVest": vest, "DirtWraps": wraps}


def drawn(make, side=100, kind=ItemFigure):
    """Draws the item twice: the first drawing shows how large it is, which determines the width of the lines in the second."""
    for _ in range(2):
        f = kind(side / 52)
        make(f)
        x1, y1, x2, y2 = f.bounds
        side = max(x2 - x1, y2 - y1) + 2
    return f.svg(), ((x1 + x2 - side) / 2, (y1 + y2 - side) / 2, side)


def tinted(svg, figure):
    """Replaces the placeholders for colours with those of the figure, and sets the width of the lines."""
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
    """Returns a piece of headgear as a single drawing, although it consists of several layers on a head."""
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
                make = ARMS.get(name) or ARMS.get(parts["weapon"]) or held.HELD[parts["weapon"]][0]
                def turned(f):
                    with f.at(0, 0, TURN):
                        make(f, ACCENT)
                svg, view = drawn(turned, kind=ArmFigure)
            else:
                svg, view = drawn(worn(f"headgear/{parts['headgear']}") if name in HATS else robe if name in ROBES else scarf if name in SCARVES else mail if name in MAILS else COATS[name])
            yield name, tinted(svg, figure), view
