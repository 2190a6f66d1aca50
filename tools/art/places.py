"""Buildings and places of the kingdom and the world map: 96 x 96 units, feet 0,0."""
from paper import *

ROOF, STONE, PLASTER = HARM, "#BDB9B4", "#EAD9B8"


def door(f, x, w, h):
    f.cut(f"{x - w},0* {x - w},{-h} {x},{-h - w} {x + w},{-h} {x + w},0*", LEATHER, (2, -2), 3)


def flag(f, x, y, color):
    f.rod(f"{x},{y}* {x},{y - 26}*", WOOD, 3)
    f.cut(f"{x + 2},{y - 27}* {x + 20},{y - 22}* {x + 2},{y - 14}*", color, (1, -2), 3)


def shrine(f):
    f.cut("-40,0* -40,-10* 40,-10* 40,0*", STONE, (3, -3))
    f.cut("-32,-10* -32,-44 0,-80 32,-44 32,-10* 18,-10* 18,-40 0,-58 -18,-40 -18,-10*", STONE)
    f.cut("0,-12 -11,-22 -7,-36* -1,-30* 3,-50* 12,-24", "#DD6B3C", (2, -3))
    f.flat("0,-15 -5,-21 1,-34* 6,-21", "#FFD9A8")


def market(f):
    f.cut(box(-36, -34, 72, 34, 2), WOOD)
    f.cut(box(-28, -24, 56, 10, 2), CREAM, (2, -2), 3)
    f.rod("-36,-34* -36,-62*", WOOD, 4), f.rod("36,-34* 36,-62*", WOOD, 4)
    for i in range(5):
        x = -45 + i * 18
        f.cut(f"{x},-52* {x + 4},-80* {x + 18 - (4 if i == 4 else 0)},-80* {x + 18},-52* {x + 9},-43", (HARM, CREAM)[i % 2], (2, -3), 3)
    for x, c in ((-18, HARM), (0, HEALTH), (18, "#D9823F")):
        f.cut(oval(x, -38, 7), c, (2, -2), 3)


def arena(f):
    f.cut("-46,0* -46,-40 -30,-52 30,-52 46,-40 46,0*", PLASTER)
    for x in (-30, 30):
        f.flat(f"{x - 8},0* {x - 8},-18 {x},-26 {x + 8},-18 {x + 8},0*", INK)
    door(f, 0, 11, 20)
    f.cut("-48,-40 -30,-56 30,-56 48,-40 46,-34* 0,-46 -46,-34*", STONE, (2, -3))
    flag(f, -28, -54, HARM), flag(f, 22, -54, ELEMENT["water"])


def tower(f):
    f.cut("-22,0* -18,-62* 18,-62* 22,0*", STONE)
    f.cut("-26,-58* -26,-78* -14,-78* -14,-70* -6,-70* -6,-78* 6,-78* 6,-70* 14,-70* 14,-78* 26,-78* 26,-58*", STONE, (3, -3))
    door(f, 0, 8, 12)
    f.flat(box(-4, -46, 8, 14, 4), INK)
    flag(f, 0, -72, HARM)


def mine(f):
    f.cut("-48,0* -40,-34 -22,-44* -8,-72* 18,-66* 34,-36 48,0*", "#8C8790")
    f.flat("-20,0* -18,-28 0,-38 18,-28 20,0*", INK)
    f.rod("-20,0* -20,-34* 20,-34* 20,0*", WOOD, 6)
    f.cut("-12,-6* -14,-20* 14,-20* 12,-6*", STEEL, (2, -2), 3)
    f.cut("-10,-20* -5,-28* 3,-24* 8,-29* 11,-20*", pale(SKY, .3), (2, -2), 3)
    f.cut(oval(-7, -4, 4.5), LEATHER, (1, -1), 3), f.cut(oval(7, -4, 4.5), LEATHER, (1, -1), 3)


def castle(f):
    f.cut(box(-20, -44, 40, 44), STONE)
    for x in (-32, 32):
        f.cut(box(x - 12, -56, 24, 56), STONE)
        f.cut(f"{x - 17},-54* {x},-86* {x + 17},-54*", ROOF)
        f.flat(box(x - 3, -42, 6, 12, 3), INK)
    door(f, 0, 10, 14)
    flag(f, 0, -44, ELEMENT["wind"])


def smithy(f):
    f.cut(box(20, -78, 16, 40, 2), STONE, (3, -3))
    f.cut(box(-34, -40, 68, 40), PLASTER)
    f.cut("-46,-36* -26,-66* 26,-66* 46,-36*", "#5B6E78")
    f.flat("-24,0* -24,-20 -10,-28 4,-20 4,0*", INK)
    f.flat("-10,-2 -17,-8 -10,-21* -3,-8", "#DD6B3C")
    f.cut("8,-18* 34,-18* 28,-10* 24,-10* 28,0* 14,0* 18,-10* 12,-12*", STEEL, (2, -2), 3)


def camp(f):
    f.cut("-40,0* 0,-64* 40,0*", "#D8B98C")
    f.flat("-12,0* 0,-34* 12,0*", INK)
    f.line("-5,-70* 0,-62* 5,-70*", INK, 4)
    flag(f, 0, -62, HEALTH)


PLACES = dict(shrine=shrine, market=market, arena=arena, tower=tower, mine=mine, castle=castle, smithy=smithy, camp=camp)
