"""
An icon for each skill of the heroes: 48 x 48 units with the centre at 0,0. Several skills use the same small shapes in the colours of
different elements.
"""
from icons import star
from paper import *

FIRE, WATER, WIND, EARTH = (ELEMENT[name] for name in ("fire", "water", "wind", "earth"))
NIGHT, STONE, SKIN = "#4E5C86", "#A6A2AA", "#F5CFA8"


def flame(x=0, y=0, s=1.0, color=FIRE):
    at = lambda points: " ".join(f"{x + a * s:.1f},{y + b * s:.1f}{c}" for a, b, c in points)
    return [("cut", at(((0, 20, ""), (-15, 9, ""), (-10, -9, "*"), (-4, -3, "*"), (3, -22, "*"), (15, 3, ""), (11, 15, ""))), color),
            ("flat", at(((1, 16, ""), (-6, 9, ""), (2, -3, "*"), (8, 9, ""))), "#FFD9A8")]


def drop(x, y, s, color=WATER):
    return [("cut", f"{x},{y - 14 * s}* {x + 9 * s},{y + 3 * s} {x},{y + 12 * s} {x - 9 * s},{y + 3 * s}", color, (1.5, -2))]


def leaf(x, y, s, color=WIND, flip=1):
    return [("cut", f"{x - 12 * s * flip},{y + 12 * s}* {x - 10 * s * flip},{y - 6 * s} {x + 12 * s * flip},{y - 13 * s}* {x + 9 * s * flip},{y + 7 * s} {x - 5 * s * flip},{y + 9 * s}", color, (1.5, -2))]


def feather(color):
    return [("cut", "-17,18* -14,-2 2,-18 19,-20* 18,-6 8,2* 11,5* 0,10* 2,13* -9,15", color), ("line", "-20,22* -4,4 10,-10*", INK, 2.5)]


def gust(y, width, color=CREAM):
    return ("rod", f"{-width},{y}* {width - 6},{y} {width},{y - 5} {width - 4},{y - 10} {width - 10},{y - 7}*", color, 3.5)


def moon(x, y, s, color="#EADFB8"):
    return [("cut", f"{x + 4 * s},{y - 16 * s}* {x - 12 * s},{y - 9 * s} {x - 12 * s},{y + 9 * s} {x + 4 * s},{y + 16 * s}* {x - 2 * s},{y + 6 * s} {x - 2 * s},{y - 6 * s}", color, (1.5, -2))]


def wave(color=WATER, y=8):
    return [("cut", f"-22,{y} -14,{y - 7} -7,{y} 0,{y - 7} 7,{y} 14,{y - 7} 22,{y}* 22,21* -22,21*", color)]


def arrow(x1, y1, x2, y2):
    """Draws an arrow from the first point to the second, which is to its lower right."""
    return [("rod", f"{x1},{y1}* {x2},{y2}*", CREAM, 2.5), ("cut", f"{x2 + 5},{y2 + 5}* {x2 - 5},{y2 + 2}* {x2 + 2},{y2 - 5}*", STEEL, (1, -1), 2.5)]


def blade(color):
    return [("cut", "21,-21* 19,-9* -4,13* -12,5* 10,-20*", STEEL), ("cut", "-17,-1* 1,17* -4,21* -21,4*", color, (1, -2)), ("cut", "-15,10* -10,15* -17,22* -22,17*", LEATHER, (1, -1))]


def paw(color):
    return [("cut", "0,-2 12,8 10,19 0,17 -10,19 -12,8", color)] + [("cut", oval(x, y, 5.5, 7), color, (1.5, -2)) for x, y in ((-17, -2), (-7, -14), (7, -14), (17, -2))]


def bowl(color, soup):
    return [("cut", "-21,-1* 21,-1* 16,14 8,20 -8,20 -16,14", color), ("cut", oval(0, -1, 21, 6), soup, (1, -1)), ("line", "-7,-11 -4,-15 -8,-20", CREAM, 3.5), ("line", "6,-11 9,-15 5,-20", CREAM, 3.5)]


def heart(x, y, s, color=HARM):
    return [("cut", " ".join(f"{x + a * s:.1f},{y + b * s:.1f}{c}" for a, b, c in ((0, 20, "*"), (-20, 2, ""), (-18, -15, ""), (-8, -18, ""), (0, -9, "*"), (8, -18, ""), (18, -15, ""), (20, 2, ""))), color, (1.5, -2))]


def skull(x, y, s):
    return [("cut", " ".join(f"{x + a * s:.1f},{y + b * s:.1f}{c}" for a, b, c in ((-18, -6, ""), (-12, -19, ""), (12, -19, ""), (18, -6, ""), (14, 6, "*"), (9, 7, "*"), (9, 17, "*"), (-9, 17, "*"), (-9, 7, "*"), (-14, 6, "*"))), BONE, (1.5, -2)),
            ("flat", oval(x - 7 * s, y - 3 * s, 5 * s, 6 * s), INK), ("flat", oval(x + 8 * s, y - 3 * s, 5 * s, 6 * s), INK)]


def eye(color):
    return [("cut", "-22,0* 0,-16 22,0* 0,16", CREAM), ("flat", oval(1, 0, 9), color), ("flat", oval(1, 0, 4.5), INK), ("flat", oval(4, -4, 2.5), CREAM)]


def crown(color, y=0):
    return [("cut", f"-18,{y + 14}* -21,{y - 10}* -9,{y - 1}* 0,{y - 16}* 9,{y - 1}* 21,{y - 10}* 18,{y + 14}*", color)]


SKILLS = {
    # fighters
    "ForgeStrike": [("cut", "-20,6* 21,6* 14,13* 8,13* 11,20* -11,20* -8,13* -14,13*", "#6F7883"), ("rod", "-13,-17* 3,-6*", WOOD, 4), ("cut", "0,-12* 9,-19* 17,-6* 8,0*", STEEL, (1, -2)), ("flat", star(-11, -1, 7, 3, 4), "#F08A4B")],
    "WarmHands": flame(0, -6, .75) + [("cut", "-22,4* -14,4* -6,13 0,14* 0,21* -12,21 -20,15", SKIN, (1, -2)), ("cut", "22,4* 14,4* 6,13 0,14* 0,21* 12,21 20,15", SKIN, (1, -2))],
    "Oakfeller": [("cut", box(-18, 4, 36, 16, 4), WOOD), ("cut", oval(15, 12, 6, 8), "#E6C79A", (1, -1), 2.5), ("rod", "-18,-18* -4,4*", LEATHER, 4), ("cut", "-18,-20* -4,-22 4,-14* -2,-4 -10,-8*", STEEL, (1.5, -2))],
    "DeepRoots": [("line", "0,0 -8,10 -17,13 -20,20", LEATHER, 5), ("line", "0,0 1,12 -3,21", LEATHER, 5), ("line", "0,0 9,10 17,12 20,20", LEATHER, 5), ("cut", "0,-22 18,-14 18,0 6,5 -6,5 -18,0 -18,-14", HEALTH)],
    "BreakerCut": wave(WATER, 4) + blade(WATER),
    "SeaLegs": [("cut", "-9,-21* 7,-21* 7,-1* 18,5 19,13* -11,13* -10,-3", LEATHER)] + wave(WATER, 14),
    "HollowGale": [gust(-9, 20), gust(4, 15), gust(17, 20)] + [("rod", "-6,20* 4,-14*", WOOD, 4), ("cut", "2,-20* 14,-17 19,-6* 10,-4 1,-7*", STEEL, (1.5, -2))],
    "LightBones": [("cut", "-18,8 -10,6* 6,-10* 8,-18 16,-18 17,-11 21,-5 14,-1 10,-6* -6,10* -7,18 -14,20 -16,14 -21,12", BONE), gust(-14, 8), gust(20, 18)],
    # paladins
    "WellBell": [("cut", "0,-20 11,-14 13,4 20,13* -20,13* -13,4 -11,-14", WATER), ("cut", oval(0, 15, 5), STEEL, (1, -1)), ("line", "-7,-8 -8,2", CREAM, 3)],
    "StillWater": [("line", oval(0, 11, 20, 8), WATER, 4), ("line", oval(0, 11, 10, 4), WATER, 3.5)] + drop(0, -7, 1.05),
    "LastDecree": [("cut", "-14,-18* 16,-18* 16,16* -14,16*", CREAM), ("cut", box(-18, -22, 36, 8, 4), PAPER_EDGE, (1, -1)), ("line", "-8,-8* 9,-8*", FADED, 3), ("line", "-8,-1* 6,-1*", FADED, 3), ("cut", star(6, 13, 10, 7, 7), HARM, (1, -1))],
    "OldCrown": crown("#6F7883") + [("cut", "0,-1* 5,5* 0,11* -5,5*", FIRE, (1, -1), 2)],
    "Hillfall": [("cut", "-22,20* -12,0 0,-6 12,0 22,20*", "#8FAE62"), ("cut", "-12,-10* -6,-21* 8,-21* 13,-11* 4,-3* -7,-3*", STONE, (2, -2)), ("line", "-18,-16* -18,-8*", INK, 3), ("line", "19,-18* 19,-10*", INK, 3)],
    "StandingStone": [("cut", "-11,20* -14,-10 -4,-21 9,-18 13,-4 12,20*", STONE), ("line", "-3,8* -3,-8* 5,-2* -3,3*", EARTH, 4), ("line", "-21,20* 21,20*", HEALTH, 5)],
    "SwanDive": [("cut", "-21,-8* -6,-16 6,-8 20,-20* 18,-2 12,4* 15,7* 6,12 -4,20* -2,8 -10,2", CREAM, (2, -3), None, "#CDBBA6"), ("cut", "-4,20* -2,10* 4,14*", "#D9823F", (1, -1), 2.5)],
    "FeatherOath": feather(CREAM) + heart(12, 13, .42),
    # rogues
    "QuietKnife": moon(-7, -4, 1.1) + [("cut", "20,-20* 19,-7* 4,9* -3,2* 10,-18*", STEEL), ("cut", "-6,1* 5,12* 1,15* -9,5*", WIND, (1, -1)), ("cut", "-5,9* -1,13* -8,20* -12,16*", LEATHER, (1, -1))],
    "HalfShadow": [("cut", oval(0, 0, 19), CREAM), ("flat", "0,-17* 0,17* -12,13 -17,0 -12,-13", INK), ("flat", oval(7, -3, 2.5, 4), INK), ("flat", oval(-7, -3, 2.5, 4), CREAM)],
    "SparkFlurry": [("cut", star(-7, 6, 15, 6, 5), "#F08A4B"), ("cut", star(12, -11, 10, 4, 5), "#FFD9A8", (1, -1)), ("cut", star(14, 14, 6, 2.5, 4), "#FFD9A8", (1, -1), 2.5)],
    "ShortFuse": [("cut", oval(-3, 5, 16), "#4A4452"), ("flat", oval(2, -1, 4, 3), CREAM, .6), ("line", "7,-8 12,-15 18,-14", WOOD, 4), ("cut", star(18, -15, 7, 3, 5), "#F08A4B", (1, -1), 2)],
    "AnkleBiter": [("cut", "-8,-21* 10,-21* 10,-2* 21,5 21,15* -9,15* -8,-3", LEATHER), ("cut", "-22,-12* -2,-6* -3,-1* -8,-4* -10,1* -15,-3* -17,2* -22,-2*", CREAM, (1, -1), 2.5),
                   ("cut", "-22,16* -2,8* -3,3* -8,6* -10,2* -15,7* -17,4* -22,9*", CREAM, (1, -1), 2.5)],
    "Slippery": [("cut", "-21,-2 -8,-13 8,-10 14,-2* 22,-11* 21,10* 13,3* 4,11 -10,10", WATER), ("flat", oval(-11, -3, 2.5), INK), ("line", "-1,-7 2,0 -1,6", INK, 2.5)] + drop(-14, 17, .4) + drop(4, 18, .4),
    "GraveTap": [("cut", "-13,18* -13,-8 0,-20 13,-8 13,18*", STONE), ("line", "0,-9* 0,6*", INK, 3.5), ("line", "-6,-3* 6,-3*", INK, 3.5), ("cut", "-21,20* -14,12 0,15 14,12 21,20*", EARTH, (1, -2))],
    "DugIn": [("cut", "-22,19* -14,6 0,2 14,6 22,19*", EARTH), ("rod", "10,-20* 2,2*", WOOD, 4), ("cut", "-6,-1* 7,4* 3,15 -5,12*", STEEL, (1, -2))],
    # archers
    "Leafstorm": leaf(-9, -8, .8) + leaf(10, 0, .9, HEALTH, -1) + leaf(-6, 13, .65) + [("line", "-20,4 -10,0", CREAM, 3), ("line", "4,-18 14,-17", CREAM, 3)],
    "TrueEye": eye(WIND),
    "Moonrain": moon(-8, -8, .8) + arrow(-2, -18, 12, -4) + arrow(-12, 0, 2, 14) + arrow(4, 0, 16, 12),
    "NightTide": moon(2, -9, .75) + wave(NIGHT, 8),
    "HotHandful": arrow(-18, -8, 0, 10) + arrow(-10, -16, 8, 2) + arrow(-2, -20, 16, -6) + flame(12, 11, .5),
    "LuckySquint": [("cut", "-22,2* 0,-10 22,2* 0,11", CREAM), ("flat", oval(1, 1, 7), FIRE), ("flat", oval(1, 1, 3.5), INK), ("line", "-21,-9* 0,-18 20,-8*", INK, 4)],
    "HarvestVolley": [("line", "-8,21 -4,0 -5,-16", "#C9A057", 4)] + [("cut", f"{-5 + d * 7},{y - 4}* {-5 + d * 13},{y - 11} {-5 + d * 3},{y - 13}* {-5 + d},{y - 3}", "#E0BC6E", (1, -1), 2.5) for y in (4, -5, -14 + 8) for d in (-1, 1)] + arrow(2, -16, 15, 6),
    "FieldEyes": [("cut", oval(-10, 6, 11), LEATHER), ("cut", oval(11, 6, 11), LEATHER), ("cut", oval(-10, 6, 6), pale(SKY, .4), (1, -1), 2.5), ("cut", oval(11, 6, 6), pale(SKY, .4), (1, -1), 2.5), ("cut", "-14,-6* -11,-17* -3,-17* -2,-4*", WOOD, (1, -1)), ("cut", "14,-6* 11,-17* 4,-17* 2,-4*", WOOD, (1, -1))],
}
