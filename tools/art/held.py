"""Weapons and other things that figures hold, pointing up, with the grip at 0,0."""
from parts import *


def sword(f, accent):
    f.cut("-8,-14* 8,-14* 8,-76* 0,-94* -8,-76*", STEEL, (8, 0))
    f.cut(box(-19, -18, 38, 9, 4), accent, (2, -3))
    f.cut(box(-4, -9, 8, 20, 3), LEATHER, (2, 0))


def axe(f, accent):
    f.rod("0,26 0,-78", WOOD)
    f.cut("4,-84* 26,-94 42,-82* 44,-58 36,-38* 22,-50 4,-50*", STEEL, (6, -4))
    f.cut("-4,-80* -22,-84* -18,-66 -22,-50* -4,-54*", STEEL, (4, -4))
    f.line("0,-34* 0,-22*", accent, 7)


def hammer(f, accent):
    f.rod("0,24 0,-66", WOOD)
    f.cut(box(-30, -96, 60, 36, 7), STEEL, (5, -6))
    f.cut(box(-9, -98, 18, 40, 3), accent, (3, -3))


def dagger(f, accent):
    f.cut("-6,-10* 7,-10* 8,-38 -2,-54* -7,-36", STEEL, (6, 0))
    f.cut(box(-12, -13, 24, 7, 3), accent, (2, -2))
    f.cut(box(-4, -7, 8, 15, 3), LEATHER, (2, 0))


def bow(f, accent):
    f.line("-18,-58* -26,0* -18,58*", CREAM, 3)
    f.rod("-20,-60* -6,-50 6,-26 2,0 6,26 -6,50 -20,60*", WOOD, 8)
    f.line("4,-34* 6,-26*", accent, 8), f.line("4,34* 6,26*", accent, 8)


def orb(f, accent):
    f.rod("0,52 0,-70", WOOD)
    f.rod("0,-68* -18,-80 -16,-102 -4,-112", WOOD, 6)
    f.cut(oval(4, -90, 15), pale(accent, .35), (4, -5), shade=accent)
    f.flat(oval(8, -95, 4), CREAM)


def sunstaff(f, accent):
    f.rod("0,52 0,-66", BONE)
    f.cut(oval(0, -88, 22), accent)
    f.cut(oval(0, -88, 10), CREAM, (2, -2))


def lantern(f, accent):
    f.rod("0,52 0,-96* 20,-104 30,-92*", "#6B5A63")
    f.cut("16,-86* 44,-86* 46,-56* 14,-56*", "#57606B", (3, -3))
    f.flat("30,-82* 40,-68 30,-58 20,-68", pale(accent, .55))
    f.flat("30,-74* 35,-66 30,-60 25,-66", CREAM)


def totem(f, accent):
    f.rod("0,52 0,-50", WOOD)
    f.cut("-14,-48* -18,-74 -8,-92 8,-92 18,-74 14,-48*", BONE)
    f.flat(oval(-6, -72, 4, 6), INK), f.flat(oval(8, -72, 4, 6), INK)
    for x, a in ((-14, 30), (14, -30)):
        with f.at(x, -46, a):
            f.cut("0,0* 8,14 0,32* -8,14", accent, (3, -2))


def shield(f, accent):
    f.cut("-26,-34* 0,-40 26,-34* 28,-2 16,24 0,38* -16,24 -28,-2", STEEL)
    f.cut("-17,-25* 0,-29 17,-25* 18,-3 10,15 0,25* -10,15 -18,-3", accent)
    f.cut("0,-18* 5,-5* 13,0* 5,5* 0,16* -5,5* -13,0* -5,-5*", CREAM, (2, -2), 0)


# Things in a hero's hand, by name, with the angle, in degrees from upright, at which the front hand holds them.
HELD = {"Sword": (sword, 28), "Axe": (axe, 20), "Hammer": (hammer, 24), "Dagger": (dagger, 50), "Bow": (bow, 20),
        "Orb": (orb, 11), "SunStaff": (sunstaff, 11), "Lantern": (lantern, 11), "Totem": (totem, 11)}


def in_front(make, turn):
    def draw_held(p):
        with p.at("FrontWeapon", 64, -50, turn) as f:
            make(f, ACCENT)
    return draw_held


for name, (make, turn) in HELD.items():
    part(f"weapon/{name}")(in_front(make, turn))


@part("offhand/Dagger")
def second_dagger(p):
    with p.at("RearWeapon", -38, -46, -38) as f:
        dagger(f, ACCENT)


@part("offhand/Shield")
def worn_shield(p):
    with p.at("Shield", -14, -42, 0, 1.05) as f:
        shield(f, ACCENT)
