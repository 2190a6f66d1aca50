"""Icons: 48 x 48 units, centre 0,0."""
import math

from marks import HELPERS, MARKS
from paper import *


def star(x, y, outer, inner, n, turn=-90):
    spokes = [(math.radians(turn + i * 180 / n), inner if i % 2 else outer) for i in range(2 * n)]
    return " ".join(f"{x + math.cos(a) * r:.1f},{y + math.sin(a) * r:.1f}*" for a, r in spokes)


ROSE, VIOLET = "#C9557F", TIER["epic"]
ICONS = {
    # white, for any tint
    "mark": [("cut", "0,-18* 18,0* 0,18* -18,0*", "#FFFFFF", (0, 0))],
    "here": [("cut", "0,22* -8,10 -17,-3 -14,-17 0,-23 14,-17 17,-3 8,10", HARM), ("cut", oval(0, -6, 6.5), CREAM, (1, -1))],
    # currencies
    "gold": [("cut", oval(0, 0, 20), GOLD), ("flat", oval(0, 0, 13), GOLD_LOW, .55), ("flat", "0,-10* 8,0* 0,10* -8,0*", GOLD_LIGHT)],
    "gems": [("cut", "-12,-18* 12,-18* 21,-5* 0,20* -21,-5*", ROSE), ("flat", "-10,-15* 10,-15* 6,-5* -6,-5*", pale(ROSE, .6)), ("line", "-19,-5* 19,-5*", INK, 2.5)],
    "essence": [("cut", "-6,-19* 6,-19* 6,-7 18,9 10,20 -10,20 -18,9 -6,-7", CREAM), ("flat", "-15,5* 0,8 15,5* 14,12 8,17 -8,17 -14,12", ELEMENT["wind"]), ("cut", box(-9, -23, 18, 7, 2), WOOD, (1, -2))],
    "keys": [("cut", "-2,2* 3,-3* 21,14* 16,20* 11,15* 7,19* 3,15* 6,11*", GOLD, (2, -2)), ("cut", oval(-8, -8, 12), GOLD), ("cut", oval(-8, -8, 4), INK, (0, 0))],
    # stats
    "attack": [("cut", "21,-21* 20,-9* -4,13* -12,5* 10,-20*", STEEL), ("cut", "-17,-1* 1,17* -4,21* -21,4*", HARM, (1, -2)), ("cut", "-15,10* -10,15* -17,22* -22,17*", LEATHER, (1, -1))],
    "defence": [("cut", "-18,-16* 0,-21 18,-16* 18,4 0,22* -18,4", SKY), ("flat", "0,-15* 12,-12* 12,3 0,15*", pale(SKY, .6))],
    "health": [("cut", "0,20* -20,2 -18,-15 -8,-18 0,-9* 8,-18 18,-15 20,2", HARM), ("flat", oval(9, -9, 4, 3), CREAM, .8)],
    "speed": [("cut", "-21,16* -18,-6 2,-18 22,-20* 17,-10* 20,-7* 11,0* 14,4* 3,8* 5,13* -8,15", pale(ELEMENT["wind"], .45)), ("line", "-12,6 -4,-5 8,-10", INK, 2.5)],
    "crit": [("cut", star(0, 0, 22, 11, 8), "#DD6B3C"), ("flat", star(1, -1, 11, 5, 8), CREAM)],
    "magic": [("cut", star(-3, 3, 20, 7, 4), VIOLET), ("cut", star(14, -14, 9, 4, 4), pale(VIOLET), (1, -1))],
    "focus": [("cut", "-22,0* 0,-16 22,0* 0,16", CREAM), ("flat", oval(1, 0, 9), ELEMENT["water"]), ("flat", oval(1, 0, 4.5), INK), ("flat", oval(4, -4, 2.5), CREAM)],
    "luck": [("line", "0,2 3,14 9,21", INK, 5)] + [("cut", oval(x, y, 9.5), HEALTH, (2, -3)) for x, y in ((-8, 5), (9, 5), (-8, -11), (9, -11))] + [("flat", oval(0, -3, 6), dark(HEALTH, .15))],
    # menu
    "kingdom": [("cut", box(-11, -3, 22, 23), STEEL), ("cut", box(-21, -7, 13, 27), STEEL), ("cut", box(8, -7, 13, 27), STEEL), ("cut", "-24,-6* -14,-23* -5,-6*", HARM), ("cut", "5,-6* 14,-23* 24,-6*", HARM), ("flat", "-5,20* -5,9 0,5 5,9 5,20*", INK)],
    "heroes": [("cut", "-2,-16* -10,-25 -25,-17 -23,0* -14,-9", HARM), ("cut", "-17,20* -19,-6 0,-20 20,-6 19,9* 8,9* 6,20*", STEEL), ("flat", "3,-5* 18,-6* 18,2* 3,2*", INK)],
    "items": [("rod", "-9,-12* -7,-21 7,-21 9,-12*", LEATHER, 4), ("cut", box(-19, -10, 38, 30, 8), LEATHER), ("cut", "-20,-6 -14,-14 14,-14 20,-6 17,5* 0,9 -17,5*", mix(LEATHER, CREAM, .25)), ("cut", box(-4, 2, 8, 10, 2), CREAM, (1, -1))],
    "shrine": [("cut", "-20,20* -20,-4 0,-22 20,-4 20,20* 11,20* 11,0 0,-10 -11,0 -11,20*", STEEL), ("cut", "0,20 -7,12 0,-5* 7,12", "#DD6B3C", (1, -2))],
    "world": [("cut", "-21,-14* -7,-19* 7,-13* 21,-18* 21,14* 7,19* -7,13* -21,18*", pale(HEALTH, .35)), ("flat", "-7,-17* 7,-11* 7,17* -7,11*", HEALTH, .55), ("line", "-15,9* -9,3 0,5 5,-3", INK, 2.5), ("line", "9,-10* 16,-3*", HARM, 4), ("line", "16,-10* 9,-3*", HARM, 4)],
    "quests": [("cut", box(-15, -18, 30, 36, 2), CREAM), ("cut", box(-20, -22, 40, 9, 4), PAPER_EDGE, (1, -2)), ("cut", box(-20, 13, 40, 9, 4), PAPER_EDGE, (1, -2)), ("line", "-7,0* -2,6* 8,-6*", HARM, 4.5)],
    # helpers
    "settings": [("cut", " ".join(f"{math.cos(math.radians(a)) * r:.1f},{math.sin(math.radians(a)) * r:.1f}*" for k in range(8) for a, r in ((k * 45 - 15, 15), (k * 45 - 10, 22), (k * 45 + 10, 22), (k * 45 + 15, 15))), STEEL), ("cut", oval(0, 0, 6.5), TEAL, (0, 0))],
    "mail": [("cut", box(-21, -15, 42, 31, 4), CREAM), ("line", "-19,-12* 0,4* 19,-12*", INK, 3), ("cut", oval(0, 4, 6), HARM, (1, -1))],
    "time": [("cut", "-13,-17* 13,-17* 12,-6 3,0 12,6 13,17* -13,17* -12,6 -3,0 -12,-6", pale(SKY, .7)), ("flat", "-9,-8* 9,-8* 0,1*", "#D9A877"), ("flat", "-10,15* 0,5 10,15*", "#D9A877"), ("cut", box(-17, -22, 34, 7, 3), WOOD, (1, -2)), ("cut", box(-17, 15, 34, 7, 3), WOOD, (1, -2))],
    "lock": [("rod", "-9,-4* -9,-13 0,-20 9,-13 9,-4*", STEEL, 5), ("cut", box(-17, -5, 34, 26, 6), "#8C979B"), ("flat", oval(0, 5, 4), INK), ("flat", "-2,6* 2,6* 3,14* -3,14*", INK)],
    "lock-open": [("rod", "-9,-4* -9,-15 0,-23 9,-16*", STEEL, 5), ("cut", box(-17, -5, 34, 26, 6), "#8C979B"), ("flat", oval(0, 5, 4), INK), ("flat", "-2,6* 2,6* 3,14* -3,14*", INK)],
    "chest": [("cut", box(-21, -4, 42, 23, 3), WOOD), ("cut", "-21,-3* -21,-13 -13,-19 13,-19 21,-13 21,-3*", mix(WOOD, CREAM, .2)), ("cut", box(-5, -8, 10, 12, 2), GOLD, (1, -2))],
    "level up": [("cut", "0,-21* 20,1* 9,1* 9,20* -9,20* -9,1* -20,1*", HEALTH)],
    # elements
    "fire": [("cut", "0,20 -15,9 -10,-9* -4,-3* 3,-22* 15,3 11,15", ELEMENT["fire"]), ("flat", "1,16 -6,9 2,-3* 8,9", "#FFD9A8")],
    "water": [("cut", "0,-22* 15,5 0,20 -15,5", ELEMENT["water"]), ("flat", oval(5, 3, 3.5, 6), CREAM, .8)],
    "wind": [("cut", "-18,18* -15,-9 18,-19* 13,11 -8,14", ELEMENT["wind"]), ("line", "-15,15* 8,-9*", INK, 2.5)],
    "earth": [("cut", "-21,17* -7,-18* 1,-5* 8,-13* 21,17*", ELEMENT["earth"]), ("flat", "-7,-14* -2,-6* -6,-3* -11,-5*", CREAM)],
    # worn things
    "boots": [("cut", "-13,-20* 6,-20* 7,1* 20,8 20,19* -14,19* -12,0", LEATHER), ("cut", "-15,-20* 8,-20* 8,-12* -15,-12*", CREAM, (1, -1))],
    "ring": [("rod", "0,-7 13,6 0,19 -13,6 0,-7", STEEL, 5), ("cut", "-8,-20* 8,-20* 11,-13* 0,-3* -11,-13*", ELEMENT["wind"], (2, -2))],
    "tunic": [("cut", "-10,-19* 0,-14 10,-19* 22,-8* 14,2* 12,19* -12,19* -14,2* -22,-8*", ELEMENT["wind"]), ("line", "-11,8* 11,8*", INK, 4)],
    "cap": [("cut", "3,-11* -6,-22 -22,-20* -16,-11", ELEMENT["wind"], (1, -2)), ("rod", "4,-12* 7,-20*", WOOD, 3), ("cut", "-18,8* -17,-5 -6,-13 8,-13 18,-4 19,8*", LEATHER),
            ("cut", "-22,14* -21,5* 0,1 21,5* 22,14* 0,10", mix(LEATHER, CREAM, .35), (1, -2))],
    "bow": [("line", "-8,-20* -12,0* -8,20*", INK, 2), ("rod", "-8,-21* 6,-14 11,0 6,14 -8,21*", WOOD, 5), ("rod", "-20,0* 17,0*", CREAM, 2.5), ("cut", "14,-5* 23,0* 14,5*", STEEL, (1, -1))],
    **MARKS,
    **HELPERS,
}


class IconFigure(Figure):
    LINE, RIM = 3, 5

    def cut(self, shape, color, light=(2.5, -3), line=None, shade=None):
        super().cut(shape, color, light, line, shade)


def icon_figure(steps):
    f = IconFigure()
    for step, *parts in steps:
        getattr(f, step)(*parts)
    return f
