"""Currencies and kinds of heroes: 48 x 48 units, centre 0,0."""
from icons import ICONS, star
from marks import HELPERS
from paper import *
from skills import feather, skull

RACES = {"Human": "#DDA274", "Elf": "#F5CFA8", "Orc": "#8DAE62", "DarkElf": "#9A86B6", "Undead": BONE}
JOBS = {"Fighter": HARM, "Paladin": ELEMENT["water"], "Rogue": "#5F5560", "Archer": HEALTH, "Mage": TIER["epic"], "Cleric": "#D9B98A", "Shaman": ELEMENT["earth"]}
STONES = {"EmberEye": HARM, "GoldTooth": "#D9C27A", "RootHeart": HEALTH, "StormJar": ELEMENT["wind"], "SunDial": "#D8CBB4", "TearStone": ELEMENT["water"]}

# What stands on books and signs of a job, in cream.
JOB_SIGNS = {
    "Fighter": [("flat", "0,-14* 4,-9* 4,4* 9,4* 9,8* 3,8* 3,14* -3,14* -3,8* -9,8* -9,4* -4,4* -4,-9*", CREAM)],
    "Paladin": [("flat", "-11,-11* 0,-14 11,-11* 11,2 0,14* -11,2", CREAM)],
    "Rogue": [("flat", "8,-14* 9,-4* -2,6* 1,9* -2,12* -6,8* -10,13* -13,10* -8,6* -11,2* -8,-1* -5,2*", CREAM)],
    "Archer": [("line", "-10,-11 8,-11 11,-8 11,10", CREAM, 4), ("line", "-10,-11* 11,10*", CREAM, 2), ("line", "-9,9* 9,-9*", CREAM, 3)],
    "Mage": [("flat", star(0, 0, 15, 5.5, 4), CREAM)],
    "Cleric": [("flat", "-4,-13* 4,-13* 4,-4* 13,-4* 13,4* 4,4* 4,13* -4,13* -4,4* -13,4* -13,-4* -4,-4*", CREAM)],
    "Shaman": [("flat", "0,-14* 8,0 0,14* -8,0", CREAM), ("flat", "-13,-8* -7,0 -13,8* -16,0", CREAM), ("flat", "13,-8* 16,0 13,8* 7,0", CREAM)],
}


def shield(color):
    return [("cut", "-18,-17* 0,-21 18,-17* 18,4 0,22* -18,4", color)]


def book(job):
    return [("cut", "-18,-17* -14,-21* 18,-21* 18,15* -18,15*", JOBS[job]), ("cut", "-18,12* 18,12* 18,20* -14,20* -18,17*", CREAM, (1, -1))] + scaled(JOB_SIGNS[job], .72, 1, -4)


def scaled(steps, size, x, y):
    """Flat shapes and lines made smaller and moved."""
    def moved(points):
        return " ".join(f"{x + float(a) * size:.1f},{y + float(b.strip('*')) * size:.1f}{'*' if b.endswith('*') else ''}" for a, b in (p.split(",") for p in points.split()))
    return [(kind, moved(points), color, *(width * size for width in more)) for kind, points, color, *more in steps]


def head(race):
    """A face of that race, with its ear."""
    skin = RACES[race]
    if race == "Undead":
        return skull(0, 0, 1) + [("line", "-3,11* -3,16*", INK, 2), ("line", "3,11* 3,16*", INK, 2)]
    ear = {"Human": oval(-14, 2, 5, 6), "Orc": "-8,6* -11,-5 -21,-9* -17,3 -10,8"}.get(race, "-6,7* -10,-5 -21,-12* -17,3 -9,9")
    tusks = [("cut", "-1,14* 5,14* 1,8*", CREAM, (0, 0), 2), ("cut", "10,14* 15,13* 14,7*", CREAM, (0, 0), 2)] if race == "Orc" else [("line", "2,11 6,13 10,11", INK, 2.5)]
    hair = {"Human": "#7A3F2A", "Elf": "#C98A6A", "Orc": "#3F3038", "DarkElf": "#ECE9F0"}[race]
    return [("cut", "2,-19 15,-16 20,-5 18,9 10,18 -2,18 -11,10 -14,-2 -10,-15", skin), ("flat", oval(3, 1, 2.6, 4), INK), ("flat", oval(13, 1, 2.3, 4), INK)] + tusks + [
        ("cut", "20,-4* 12,-9* 6,-5* -2,-9* -7,2* -15,3* -16,-12 -6,-22 10,-22 20,-14", hair, (2, -2)), ("cut", ear, skin, (1.5, -2))]


def shard(color):
    return [("cut", "-6,-21* 9,-13* 14,9* 2,21* -13,8* -14,-8*", color), ("flat", "-4,-16* 6,-11* 2,8* -8,3*", pale(color, .5))]


def sack(color):
    return [("cut", "-16,19* -20,4 -8,-6 8,-6 20,4 16,19*", "#A98A66"), ("line", "-9,-7* 9,-7*", INK, 5), ("cut", "-10,-9* -14,-19* -4,-15* 2,-20* 6,-14* 14,-18* 10,-9*", "#A98A66", (1, -2)), ("cut", "0,0* 7,8* 0,16* -7,8*", color, (1, -2), 2.5)]


def sigil(race):
    return [("cut", "0,-22* 20,-11* 20,11* 0,22* -20,11* -20,-11*", RACES[race]), ("flat", "0,-16* 14,-8* 14,8* 0,16* -14,8* -14,-8*", dark(RACES[race], .35))] + {
        "Human": scaled([("flat", "-18,14* -21,-10* -9,-1* 0,-16* 9,-1* 21,-10* 18,14*", CREAM)], .5, 0, 0),
        "Elf": [("flat", "-8,9* -7,-4 8,-9* 6,5 -3,7", CREAM)],
        "Orc": [("flat", "-9,-6* -3,8* -11,4*", CREAM), ("flat", "9,-6* 3,8* 11,4*", CREAM)],
        "DarkElf": [("flat", "4,-11* -7,-6 -7,6 4,11* 0,4 0,-4", CREAM)],
        "Undead": [("flat", "-8,-3 -5,-9 5,-9 8,-3 5,4* 4,9* -4,9* -5,4*", CREAM), ("flat", oval(-3, -2, 2, 2.5), INK), ("flat", oval(3, -2, 2, 2.5), INK)],
    }[race]


def gem(tier):
    color = TIER[tier]
    return [("cut", "0,-21* 18,-7* 12,18* -12,18* -18,-7*", color), ("flat", "0,-15* 12,-5* 0,2* -12,-5*", pale(color, .6)), ("flat", "0,2* 12,-5* 8,14* 0,14*", pale(color, .25))]


CURRENCIES = {
    **{f"{job}Book": book(job) for job in JOBS},
    **{f"{race}Sigil": sigil(race) for race in RACES},
    **{f"{element.capitalize()}Shard": shard(color) for element, color in ELEMENT.items()},
    **{f"{artifact}Dust": sack(color) for artifact, color in STONES.items()},
    "Ore": HELPERS["ore"], "Rune": HELPERS["rune"], "Gold": ICONS["gold"], "Gem": ICONS["gems"], "Essence": ICONS["essence"], "SanctumKey": ICONS["keys"],
    "SummonTicket": HELPERS["ticket"],
    "WishTicket": [("line", "0,-23* 0,-16*", INK, 2.5), ("cut", "-11,-14 -16,0 -11,14 11,14 16,0 11,-14", ELEMENT["fire"], (2, -2)), ("cut", "-9,-18* 9,-18* 9,-12* -9,-12*", LEATHER, (1, -1)), ("cut", "-9,12* 9,12* 9,18* -9,18*", LEATHER, (1, -1)), ("flat", star(0, 0, 9, 4, 5), CREAM)],
    "ArenaTicket": [("cut", "-22,-12* 22,-12* 22,-5* 17,0 22,5* 22,12* -22,12* -22,5* -17,0 -22,-5*", "#8FB7CE"), ("line", "-12,-8* -12,8*", INK, 2), ("line", "-4,-6* 8,6*", INK, 3), ("line", "8,-6* -4,6*", INK, 3)],
    "WeaponParts": [("cut", "-20,18* -8,4* -12,0* 8,-20* 18,-18* 19,-9* 0,11* -4,7* -15,20*", STEEL), ("line", "-2,-6* 6,2*", INK, 2.5)],
    "ArmorParts": [("cut", "-18,-16* -6,-20* 0,-10* 5,-14* 18,-8* 15,2* 18,16* 4,12* -3,20* -6,10* -18,14* -14,0*", STEEL), ("flat", oval(-10, -10, 2.5), INK), ("flat", oval(11, -3, 2.5), INK), ("flat", oval(-10, 7, 2.5), INK)],
    "Mileage": [("cut", "0,21* -15,2 -13,-14 0,-21 13,-14 15,2", ELEMENT["wind"]), ("cut", oval(0, -6, 6.5), CREAM, (1, -1))],
    "AccountExp": [("cut", star(0, 2, 22, 10.5, 5), ELEMENT["wind"])],
    "AccountLevel": ICONS["level up"],
}
KINDS = {
    **{job: shield(color) + JOB_SIGNS[job] for job, color in JOBS.items()},
    **{race: head(race) for race in RACES},
    **{tier.capitalize(): gem(tier) for tier in TIER},
    **{element.capitalize(): ICONS[element] for element in ELEMENT},
    "Plain": [("cut", "0,-19* 15,0* 0,19* -15,0*", PAPER_EDGE)],
    "Light": feather(CREAM),
}
