"""Races, faces and outfits of the heroes, facing right. The feet are at 0,0, the eyes at y -118 and the top of the head at y -172."""
from parts import *

JAWS = {"Human": "8,-168 40,-160 54,-132 51,-104 30,-87 2,-88 -22,-98 -34,-124 -24,-156",
        "Orc": "8,-168 42,-160 58,-132 60,-102 38,-84 0,-84 -26,-96 -36,-124 -24,-156",
        "Undead": "8,-170 42,-162 56,-134 52,-110 44,-92* 30,-86 6,-86* -4,-98 -28,-102 -38,-126 -26,-158"}
JAWS["Elf"] = JAWS["Human"]
EARS = {"Human": "-4,-108 -8,-124 -22,-124 -24,-110 -12,-100", "Orc": "-4,-110* -14,-128 -46,-136* -34,-112 -14,-100", "Elf": "-2,-108* -12,-128 -70,-150* -42,-114 -14,-100"}


def living(race):
    def draw_race(p):
        p["Head"].cut(JAWS[race], SKIN)
        p["Head"].flat(oval(0, -102, 8, 4.5), HARM, .3), p["Head"].flat(oval(47, -102, 5, 4.5), HARM, .3)
        for x, rx in ((13, 6), (40, 5)):
            p["Eyes"].flat(oval(x, -117, rx, 9.5), INK)
            p["Eyes"].flat(oval(x + 2, -121, rx * .4, 3), CREAM)
            p["EyesShut"].line(f"{x - rx - 2},-116* {x},-111 {x + rx + 2},-116*", INK, 4)
        if race == "Orc":
            mouth = p["Mouth"]
            mouth.line("12,-97* 28,-94 44,-98*", INK, 4)
            mouth.cut("8,-96* 21,-94* 12,-112*", CREAM, (0, 0), 2.5), mouth.cut("35,-95* 47,-98* 45,-113*", CREAM, (0, 0), 2.5)
        p["Ear"].cut(EARS[race], SKIN, (3, -4))
        p["Ear"].line("-10,-113 -20,-117", dark(SKIN, .45), 3.5)
    return draw_race


for race in ("Human", "Elf", "Orc"):
    part(f"race/{race}")(living(race))


@part("race/Undead")
def undead(p):
    f = p["Head"]
    f.cut(JAWS["Undead"], SKIN)
    for x, rx in ((12, 11), (41, 9)):
        f.flat(oval(x, -120, rx, 13), INK)
        p["Eyes"].flat(oval(x + 2, -119, rx * .48, 6), pale(ACCENT, .4))
        p["EyesShut"].line(f"{x - rx * .4},-119* {x + rx * .6},-119*", pale(ACCENT, .2), 2.5)
    f.flat("28,-107* 33,-98* 25,-98*", INK)
    f.line("10,-91* 42,-91*", INK, 3)
    for x in (18, 26, 34):
        f.line(f"{x},-95* {x},-88*", INK, 3)


BROWS = {"Bold": ("4,-133* 20,-129*", "34,-129* 47,-133*"), "Kind": ("4,-131* 12,-135 20,-132*", "34,-132* 41,-135 47,-131*"),
         "Sly": ("3,-135* 20,-128*", "33,-128* 46,-132*")}
MOUTHS = {"Bold": "20,-100* 28,-97 36,-100*", "Kind": "19,-101* 27,-95 35,-101*", "Sly": "20,-98* 30,-97 38,-103*"}
for mood in BROWS:
    part(f"brow/{mood}")(lambda p, mood=mood: [p["Brow"].line(b, INK, 4) for b in BROWS[mood]])
    part(f"mouth/{mood}")(lambda p, mood=mood: p["Mouth"].line(MOUTHS[mood], INK, 3.5))


@part("beard/Long")
def long_beard(p):
    p["Beard"].cut("-10,-108* 8,-98 24,-104* 40,-98 54,-108* 56,-84 40,-62 22,-42* 4,-60 -10,-80", HAIR)
    p["Beard"].line("20,-92* 28,-89 36,-92*", INK, 3.5)


@part("beard/Short")
def short_beard(p):
    p["Beard"].cut("-14,-112* 6,-98 24,-105* 40,-98 54,-110* 56,-94 44,-80 24,-74* 4,-80 -12,-94", HAIR)
    p["Beard"].line("20,-92* 28,-89 36,-92*", INK, 3.5)


TUNIC = "-25,-88 25,-88 33,-54 35,-24* 0,-20 -35,-24* -33,-54"


def legs(p, boots, trousers=None):
    trousers = trousers or mix(CLOTH, INK, .35)
    for layer, x in (("RearLeg", -25), ("FrontLeg", 4)):
        p[layer].cut(f"{x},-36* {x + 20},-36* {x + 21},-14* {x},-14*", trousers)
        p[layer].cut(f"{x - 2},-18* {x + 21},-18* {x + 23},-10 {x + 30},-2 {x + 27},0* {x - 2},0*", boots)


def slippers(p):
    """Draws the feet below a robe. They are only visible while the robe swings."""
    for layer, x in (("RearLeg", -22), ("FrontLeg", 6)):
        p[layer].cut(f"{x},-26* {x + 14},-26* {x + 16},-12 {x + 24},-4 {x + 20},-2* {x},-2*", LEATHER)


def arms(p, sleeve, glove):
    p["RearArm"].cut("-20,-86 -36,-76 -48,-52 -34,-42 -22,-58", sleeve)
    p["RearArm"].cut(oval(-38, -46, 10), glove, (3, -3))
    p["FrontArm"].cut("16,-83 40,-74 66,-61 62,-43 38,-48 18,-60", sleeve)
    p["FrontArm"].cut(oval(64, -50, 10), glove, (3, -3))


def pauldron(p):
    p["Pauldron"].cut("-14,-92 -34,-94 -50,-78 -48,-62* -18,-68*", STEEL)


@part("outfit/Fighter")
def fighter(p):
    legs(p, LEATHER)
    f = p["Torso"]
    f.cut(TUNIC, ACCENT)
    f.cut("-27,-86 27,-86 33,-52* 0,-44 -33,-52*", STEEL)
    f.cut("-34,-50* 0,-42 34,-50* 35,-40* 0,-32 -35,-40*", LEATHER, (2, -3))
    arms(p, SLEEVE, LEATHER)
    pauldron(p)


@part("outfit/Paladin")
def paladin(p):
    p["Cape"].cut("-16,-88* -46,-70 -66,-18* -40,-22* -22,-8* 10,-40*", ACCENT)
    legs(p, STEEL)
    f = p["Torso"]
    f.cut(TUNIC, STEEL)
    f.cut("-6,-84* 26,-84* 28,-22* 10,-16* -8,-22*", CREAM)
    f.cut("10,-70* 15,-57* 25,-52* 15,-47* 10,-34* 5,-47* -4,-52* 5,-57*", ACCENT, (2, -2), 0)
    arms(p, STEEL, LEATHER)
    pauldron(p)


@part("outfit/Rogue")
def rogue(p):
    legs(p, LEATHER)
    f = p["Torso"]
    f.cut(TUNIC, CLOTH)
    f.line("-24,-76* 30,-40*", LEATHER, 9)
    f.cut("-35,-44* 0,-37 35,-44* 35,-33* 0,-27 -35,-33*", ACCENT, (2, -3))
    p["ScarfTail"].cut("-26,-90* -56,-90 -98,-88* -82,-74* -92,-54* -44,-70 -24,-70*", ACCENT)
    p["Scarf"].cut("-38,-88 -30,-92 8,-82 40,-88* 44,-74 20,-66 -20,-68 -38,-72", ACCENT)
    arms(p, CLOTH, LEATHER)


@part("outfit/Archer")
def archer(p):
    with p.at("Quiver", -36, -60, -30) as f:
        for x in (-9, 1, 10):
            f.cut(f"{x},-30* {x - 7},-40* {x - 5},-56* {x},-50* {x + 6},-56* {x + 7},-40*", CREAM, (2, -1))
        f.cut(box(-15, -34, 30, 58, 7), LEATHER)
    legs(p, LEATHER)
    f = p["Torso"]
    f.cut("-25,-88 25,-88 33,-54 39,-18* 20,-26* 2,-14* -16,-26* -39,-18* -33,-54", ACCENT)
    f.cut("-26,-86 26,-86 32,-50* 0,-43 -32,-50*", LEATHER)
    f.line("-22,-82* 28,-54*", BONE, 5)
    arms(p, CLOTH, SKIN)


@part("outfit/Mage")
def mage(p):
    slippers(p)
    f = p["Torso"]
    f.cut("-24,-88 24,-88 36,-44 46,-2* 22,2 0,-2 -22,2 -46,-2* -36,-44", CLOTH)
    f.cut("-43,-14* -22,-9 0,-13 22,-9 43,-14* 46,-2* 22,2 0,-2 -22,2 -46,-2*", ACCENT, (2, -3))
    f.cut("-34,-50* 0,-42 34,-50* 35,-40* 0,-32 -35,-40*", ACCENT, (2, -3))
    arms(p, CLOTH, SKIN)


@part("outfit/Cleric")
def cleric(p):
    rays = [(math.cos(i * math.pi / 12), math.sin(i * math.pi / 12), 78 if i % 2 else 66) for i in range(24)]
    p["Halo"].cut(" ".join(f"{-2 + x * r:.0f},{-136 + y * r:.0f}*" for x, y, r in rays), pale(ACCENT, .45))
    slippers(p)
    f = p["Torso"]
    f.cut("-24,-88 24,-88 34,-44 42,-2* 0,3 -42,-2* -34,-44", CREAM, shade="#CDBBA6")
    f.cut("2,-86* 22,-86* 26,-12* 14,-4* 2,-12*", ACCENT)
    f.flat("13,-70* 21,-56 13,-42* 5,-56", CREAM)
    arms(p, CREAM, SKIN)


@part("outfit/Shaman")
def shaman(p):
    legs(p, LEATHER)
    f = p["Torso"]
    f.cut("-25,-88 25,-88 32,-54 30,-34* -30,-34* -32,-54", SKIN)
    f.cut("-36,-44* 36,-44* 42,-14* 28,-24* 14,-8* 0,-22* -14,-8* -28,-24* -42,-14*", ACCENT)
    f.cut("-38,-90* 38,-90* 44,-66* 30,-72* 22,-56* 8,-68* -6,-54* -18,-68* -32,-56* -44,-68*", CLOTH)
    arms(p, SKIN, SKIN)
