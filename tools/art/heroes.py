"""Heroes: layered parts, so that one rig serves them all."""
import math

from paper import *

FRONT_HAND, REAR_HAND = (64, -50), (-38, -46)
SHOULDER = (24, -70)


def weapon(f, kind, accent):
    """Drawn in the hand's own frame: grip at 0,0, pointing up."""
    if kind == "sword":
        f.cut("-8,-14* 8,-14* 8,-76* 0,-94* -8,-76*", STEEL, (8, 0))
        f.cut(box(-19, -18, 38, 9, 4), accent, (2, -3))
        f.cut(box(-4, -9, 8, 20, 3), LEATHER, (2, 0))
    elif kind == "axe":
        f.rod("0,26 0,-78", WOOD)
        f.cut("4,-84* 26,-94 42,-82* 44,-58 36,-38* 22,-50 4,-50*", STEEL, (6, -4))
        f.cut("-4,-80* -22,-84* -18,-66 -22,-50* -4,-54*", STEEL, (4, -4))
    elif kind == "hammer":
        f.rod("0,24 0,-66", WOOD)
        f.cut(box(-30, -96, 60, 36, 7), STEEL, (5, -6))
        f.cut(box(-9, -98, 18, 40, 3), accent, (3, -3))
    elif kind == "dagger":
        f.cut("-6,-10* 7,-10* 8,-38 -2,-54* -7,-36", STEEL, (6, 0))
        f.cut(box(-12, -13, 24, 7, 3), accent, (2, -2))
        f.cut(box(-4, -7, 8, 15, 3), LEATHER, (2, 0))
    elif kind == "bow":
        f.line("-18,-58* -26,0* -18,58*", CREAM, 3)
        f.rod("-20,-60* -6,-50 6,-26 2,0 6,26 -6,50 -20,60*", WOOD, 8)
    elif kind == "orb":
        f.rod("0,52 0,-70", WOOD)
        f.rod("0,-68* -18,-80 -16,-102 -4,-112", WOOD, 6)
        f.cut(oval(4, -90, 15), pale(accent, .35), (4, -5), shade=accent)
        f.flat(oval(8, -95, 4), CREAM)
    elif kind == "sunstaff":
        f.rod("0,52 0,-66", BONE)
        f.cut(oval(0, -88, 22), accent)
        f.cut(oval(0, -88, 10), CREAM, (2, -2))
    elif kind == "lantern":
        f.rod("0,52 0,-96* 20,-104 30,-92*", "#6B5A63")
        f.cut("16,-86* 44,-86* 46,-56* 14,-56*", "#57606B", (3, -3))
        f.flat("30,-82* 40,-68 30,-58 20,-68", pale(accent, .55))
        f.flat("30,-74* 35,-66 30,-60 25,-66", CREAM)
    elif kind == "totem":
        f.rod("0,52 0,-50", WOOD)
        f.cut("-14,-48* -18,-74 -8,-92 8,-92 18,-74 14,-48*", BONE)
        f.flat(oval(-6, -72, 4, 6), INK), f.flat(oval(8, -72, 4, 6), INK)
        for x, a in ((-14, 30), (14, -30)):
            with f.at(x, -46, a):
                f.cut("0,0* 8,14 0,32* -8,14", accent, (3, -2))
    elif kind == "shield":
        f.cut("-26,-34* 0,-40 26,-34* 28,-2 16,24 0,38* -16,24 -28,-2", STEEL)
        f.cut("-17,-25* 0,-29 17,-25* 18,-3 10,15 0,25* -10,15 -18,-3", accent)
        f.cut("0,-18* 5,-5* 13,0* 5,5* 0,16* -5,5* -13,0* -5,-5*", CREAM, (2, -2), 0)


def body(f, job, accent, skin, cloth):
    """Legs, torso and what the job wears, without the arms."""
    trousers = mix(cloth, INK, .35)
    if job not in ("mage", "cleric"):
        boots = STEEL if job == "paladin" else LEATHER
        for x in (-25, 4):
            f.cut(f"{x},-36* {x + 20},-36* {x + 21},-14* {x},-14*", trousers)
            f.cut(f"{x - 2},-18* {x + 21},-18* {x + 23},-10 {x + 30},-2 {x + 27},0* {x - 2},0*", boots)
    tunic = "-25,-88 25,-88 33,-54 35,-24* 0,-20 -35,-24* -33,-54"
    if job == "fighter":
        f.cut(tunic, accent)
        f.cut("-27,-86 27,-86 33,-52* 0,-44 -33,-52*", STEEL)
        f.cut("-34,-50* 0,-42 34,-50* 35,-40* 0,-32 -35,-40*", LEATHER, (2, -3))
    elif job == "paladin":
        f.cut(tunic, STEEL)
        f.cut("-6,-84* 26,-84* 28,-22* 10,-16* -8,-22*", CREAM)
        f.cut("10,-70* 15,-57* 25,-52* 15,-47* 10,-34* 5,-47* -4,-52* 5,-57*", accent, (2, -2), 0)
    elif job == "rogue":
        f.cut(tunic, cloth)
        f.line("-24,-76* 30,-40*", LEATHER, 9)
        f.cut("-35,-44* 0,-37 35,-44* 35,-33* 0,-27 -35,-33*", accent, (2, -3))
    elif job == "archer":
        f.cut("-25,-88 25,-88 33,-54 39,-18* 20,-26* 2,-14* -16,-26* -39,-18* -33,-54", accent)
        f.cut("-26,-86 26,-86 32,-50* 0,-43 -32,-50*", LEATHER)
        f.line("-22,-82* 28,-54*", BONE, 5)
    elif job == "mage":
        f.cut("-24,-88 24,-88 36,-44 46,-2* 22,2 0,-2 -22,2 -46,-2* -36,-44", cloth)
        f.cut("-43,-14* -22,-9 0,-13 22,-9 43,-14* 46,-2* 22,2 0,-2 -22,2 -46,-2*", accent, (2, -3))
        f.cut("-34,-50* 0,-42 34,-50* 35,-40* 0,-32 -35,-40*", accent, (2, -3))
    elif job == "cleric":
        f.cut("-24,-88 24,-88 34,-44 42,-2* 0,3 -42,-2* -34,-44", CREAM, shade="#CDBBA6")
        f.cut("2,-86* 22,-86* 26,-12* 14,-4* 2,-12*", accent)
        f.flat("13,-70* 21,-56 13,-42* 5,-56", CREAM)
    elif job == "shaman":
        f.cut("-25,-88 25,-88 32,-54 30,-34* -30,-34* -32,-54", skin)
        f.cut("-36,-44* 36,-44* 42,-14* 28,-24* 14,-8* 0,-22* -14,-8* -28,-24* -42,-14*", accent)
        f.cut("-38,-90* 38,-90* 44,-66* 30,-72* 22,-56* 8,-68* -6,-54* -18,-68* -32,-56* -44,-68*", cloth)


def arm(f, side, sleeve, hand):
    if side == "rear":
        f.cut("-20,-86 -36,-76 -48,-52 -34,-42 -22,-58", sleeve)
        f.cut(oval(*REAR_HAND, 10), hand, (3, -3))
    else:
        f.cut("16,-83 40,-74 66,-61 62,-43 38,-48 18,-60", sleeve)
        f.cut(oval(*FRONT_HAND, 10), hand, (3, -3))


def face(f, race, skin, mood):
    jaw = {"orc": "8,-168 42,-160 58,-132 60,-102 38,-84 0,-84 -26,-96 -36,-124 -24,-156",
           "undead": "8,-170 42,-162 56,-134 52,-110 44,-92* 30,-86 6,-86* -4,-98 -28,-102 -38,-126 -26,-158"}
    f.cut(jaw.get(race, "8,-168 40,-160 54,-132 51,-104 30,-87 2,-88 -22,-98 -34,-124 -24,-156"), skin)
    if race == "undead":
        for x, rx in ((12, 11), (41, 9)):
            f.flat(oval(x, -120, rx, 13), INK)
            f.flat(oval(x + 2, -119, rx * .48, 6), mood)
        f.flat("28,-107* 33,-98* 25,-98*", INK)
        f.line("10,-91* 42,-91*", INK, 3)
        for x in (18, 26, 34):
            f.line(f"{x},-95* {x},-88*", INK, 3)
        return
    for x, rx in ((13, 6), (40, 5)):
        f.flat(oval(x, -117, rx, 9.5), INK)
        f.flat(oval(x + 2, -121, rx * .4, 3), CREAM)
    f.flat(oval(0, -102, 8, 4.5), HARM, .3), f.flat(oval(47, -102, 5, 4.5), HARM, .3)
    brow = {"bold": ("4,-133* 20,-129*", "34,-129* 47,-133*"), "kind": ("4,-131* 12,-135 20,-132*", "34,-132* 41,-135 47,-131*"),
            "sly": ("3,-135* 20,-128*", "33,-128* 46,-132*")}[mood]
    for b in brow:
        f.line(b, INK, 4)
    if race == "orc":
        f.line("12,-97* 28,-94 44,-98*", INK, 4)
        f.cut("8,-96* 21,-94* 12,-112*", CREAM, (0, 0), 2.5), f.cut("35,-95* 47,-98* 45,-113*", CREAM, (0, 0), 2.5)
    else:
        f.line({"bold": "20,-100* 28,-97 36,-100*", "kind": "19,-101* 27,-95 35,-101*", "sly": "20,-98* 30,-97 38,-103*"}[mood], INK, 3.5)


def ear(f, race, skin):
    shape = {"human": "-4,-108 -8,-124 -22,-124 -24,-110 -12,-100",
             "orc": "-4,-110* -14,-128 -46,-136* -34,-112 -14,-100"}.get(race, "-2,-108* -12,-128 -70,-150* -42,-114 -14,-100")
    if race != "undead":
        f.cut(shape, skin, (3, -4))
        f.line("-10,-113 -20,-117", dark(skin, .45), 3.5)


HAIR_BACK = {
    "long": "-10,-170 -50,-148 -60,-110 -56,-80 -74,-48* -52,-54 -48,-32* -30,-44 -16,-34* -6,-70 10,-100",
    "tail": "-28,-158* -62,-176 -92,-150 -88,-110 -102,-84* -70,-92 -58,-120 -40,-136*",
    "braid": "-30,-130* -58,-118 -62,-92 -70,-70 -60,-50 -66,-28* -44,-34 -38,-58 -30,-88",
}
HAIR_FRONT = {
    "spiky": "58,-128* 48,-146* 34,-136* 24,-150* 8,-134* -4,-144* -8,-120* -18,-126* -24,-102* -36,-92* -38,-108* -54,-112* -46,-128* "
             "-62,-144* -46,-152* -52,-176* -30,-172* -24,-196* -2,-182* 16,-200* 26,-184* 50,-188* 50,-170* 66,-160*",
    "swept": "58,-124* 54,-142 38,-150* 18,-138 -2,-136* -6,-122 -12,-106* -30,-92 -44,-108 -47,-142 -28,-174 10,-186 44,-176 62,-150",
    "bangs": "58,-126* 46,-136* 42,-132* 30,-138* 24,-132* 12,-138* 4,-132* -6,-118* -8,-92* -30,-80* -50,-92 -50,-142 -28,-174 10,-186 44,-176 62,-150",
    "knot": "30,-164* 10,-158 -14,-150* -32,-140* -40,-156 -22,-176 -14,-182* -26,-202 -12,-222* 0,-208 16,-220* 20,-200 8,-182* 24,-176",
    "locks": "58,-128* 48,-144* 36,-136* 22,-146* 8,-132* -4,-138* -8,-112* -14,-84* -26,-72* -34,-84* -46,-66* -58,-80* -52,-140 -28,-174 10,-186 44,-176 62,-150",
}


def headgear(f, kind, accent, cloth):
    if kind == "band":
        f.cut("60,-146* 30,-156 -8,-150 -47,-132* -48,-146* -10,-166 32,-170 62,-158*", accent, (2, -3))
    elif kind == "hat":
        f.cut("-40,-150* -36,-186 -70,-232* -20,-232 22,-206 44,-154*", cloth)
        f.cut("-42,-164* 0,-158 42,-170* 46,-150* 0,-138 -42,-146*", accent, (2, -4))
        f.cut("-76,-134* -40,-158 20,-162 82,-152* 60,-136 10,-134 -34,-130", cloth)
        f.cut("8,-196* 12,-186* 22,-182* 12,-178* 8,-168* 4,-178* -6,-182* 4,-186*", CREAM, (2, -2), 0)
    elif kind == "acorn":
        f.cut("8,-200* -12,-236 -56,-246 -92,-222* -62,-206 -30,-192", accent)
        f.line("-2,-204* -34,-222 -66,-224*", dark(accent, .45), 4)
        f.rod("12,-196* 12,-212 22,-222*", WOOD, 8)
        f.cut("-52,-140* -52,-168 -26,-194 10,-202 44,-192 64,-166 66,-142* 8,-158", LEATHER)
        for ridge in ("-34,-158* -22,-180 0,-196*", "-4,-164* 4,-182 16,-198*", "28,-164* 34,-178 38,-190*"):
            f.line(ridge, dark(LEATHER, .45), 4)
        f.cut("-58,-130* -60,-146* -40,-158 -18,-162 8,-167 34,-164 56,-158 74,-148* 72,-132* 54,-142 32,-148 8,-150 -18,-146 -40,-140", mix(LEATHER, CREAM, .35), (2, -4))
    elif kind == "hood":
        f.cut("58,-132* 38,-150 8,-148 -8,-124* -6,-100 4,-84* -24,-76 -50,-86 -56,-130 -46,-164 -78,-194* -16,-194 32,-188 60,-160", cloth)
    elif kind == "tulip":
        f.cut("-42,-148* -56,-186 -44,-222* -22,-206* 2,-238* 26,-208* 50,-226* 62,-190 52,-156* 8,-168", CREAM, shade="#CDBBA6")
        f.line("-22,-204* -14,-176", "#CDBBA6", 4), f.line("27,-206* 24,-178", "#CDBBA6", 4)
        f.cut("62,-144* 30,-158 -8,-152 -48,-130* -50,-148* -10,-170 32,-174 64,-160*", accent, (2, -3))
    elif kind == "flame":
        f.cut("-34,-150* -54,-176 -44,-210* -30,-194* -28,-226 -4,-250* -2,-222* 14,-212 20,-232* 44,-206 40,-182* 54,-192* 56,-168 44,-152* 8,-166", pale(accent, .25), shade=accent)
        f.flat("-20,-160* -26,-184 -8,-212* 2,-192 16,-198* 28,-178 26,-160* 4,-168", pale(accent, .75))
    elif kind == "helm":
        f.cut("-20,-184* -44,-214 -88,-206 -100,-164* -72,-178 -44,-156*", accent)
        f.cut("60,-138* 30,-146 4,-142* -2,-118 0,-96* -30,-88* -48,-110 -48,-148 -26,-180 10,-192 46,-180 62,-156", STEEL)
        f.cut("64,-136* 30,-144 0,-138* 0,-152* 30,-160 64,-150*", pale(STEEL), (2, -3))
    elif kind == "antlers":
        for rod in ("-36,-196* -64,-204 -72,-228", "-14,-168* -38,-198 -36,-232", "47,-198* 70,-206 78,-230", "28,-168* 50,-200 46,-232"):
            f.rod(rod, BONE, 8)
        f.cut("62,-138* 44,-150* 34,-142* 20,-152* 4,-140* -10,-146* -16,-122* -22,-104* -32,-112* -36,-88* -46,-100* -62,-82* -60,-104* -52,-130 -46,-154 -50,-178 -34,-184 -22,-174 10,-186 30,-180 44,-190 58,-180 56,-164 64,-150", cloth)
        f.cut("20,-176* 30,-164 20,-150* 10,-164", accent, (2, -3))
    elif kind == "feathers":
        for i, a in enumerate((-62, -34, -6, 22)):
            with f.at(-2, -156, a):
                f.cut("0,0* 15,-40 2,-78* -13,-40", (accent, CREAM)[i % 2], (5, -3))
        f.cut("62,-142* 30,-152 -8,-146 -48,-128* -49,-144* -10,-164 32,-168 63,-156*", LEATHER, (2, -3))
    elif kind == "flowers":
        for x, y, c in ((-34, -158, CREAM), (-10, -174, accent), (18, -178, CREAM), (44, -166, accent)):
            f.cut(oval(x, y, 14), c, (3, -4))
            f.flat(oval(x, y, 5), HARM if c == CREAM else CREAM)
    elif kind == "horns":
        f.cut("-36,-160* -66,-168 -84,-198 -80,-230* -62,-206 -44,-194 -22,-186*", BONE)
        f.cut("48,-172* 74,-178 90,-206 84,-236* 68,-212 52,-200 36,-190*", BONE)
        f.cut("62,-140* 30,-150 0,-146 -46,-130* -50,-156 -26,-186 10,-196 46,-186 64,-158", STEEL)
        f.cut("64,-138* 30,-146 -4,-142 -48,-126* -49,-142* -6,-160 32,-163 65,-153*", accent, (2, -3))
    elif kind == "wings":
        f.cut("-30,-146* -62,-166 -74,-206* -56,-196* -56,-226* -38,-204* -30,-222* -14,-168*", CREAM, shade="#CDBBA6")
        f.cut("46,-158* 56,-190 78,-222* 76,-196* 98,-206* 86,-178* 96,-172* 64,-146*", CREAM, shade="#CDBBA6")
        f.cut("62,-142* 30,-154 -8,-148 -47,-130* -48,-144* -10,-164 32,-168 63,-156*", accent, (2, -3))
    elif kind == "tricorn":
        f.cut("-30,-160* -22,-190 8,-200 38,-192 48,-166*", cloth)
        f.cut("-74,-168* -44,-158 -20,-164 6,-186* 34,-168 62,-166 90,-180* 84,-152 48,-142 8,-138 -36,-140 -66,-148", cloth)
        f.line("-66,-154* -30,-148 8,-146 48,-150 82,-158*", accent, 5)
        f.cut("-20,-166* -52,-196 -50,-236* -24,-222 -8,-194 -4,-172*", accent)
    elif kind == "straw":
        f.cut("-28,-154* -26,-188 8,-202 38,-190 46,-158*", "#D9B77E")
        f.cut("-28,-166* 8,-160 45,-168* 46,-154* 8,-146 -28,-152*", accent, (2, -3))
        f.cut("-78,-138* -48,-156 8,-162 64,-156 92,-142* 56,-136 8,-134 -40,-130", "#D9B77E")
        f.cut("36,-186* 58,-212 86,-216* 72,-190 48,-176*", CREAM, (2, -3))
    elif kind == "bandana":
        f.cut("-42,-136* -66,-150 -92,-140* -76,-130* -90,-112* -62,-118 -44,-126*", accent)
        f.cut("61,-140* 30,-150 -6,-146 -47,-126* -50,-152 -28,-180 8,-190 44,-182 62,-160", accent)
        for x, y in ((-22, -158), (8, -172), (38, -166)):
            f.flat(oval(x, y, 5), CREAM)
    elif kind == "moon":
        f.cut("6,-252* -34,-238 -46,-200 -14,-176 24,-184* -6,-194 -16,-218 -4,-238", pale(accent, .5), shade=accent)
        f.cut("62,-142* 30,-154 -8,-148 -47,-130* -48,-144* -10,-164 32,-168 63,-156*", accent, (2, -3))
        f.flat("14,-160* 20,-152 14,-144* 8,-152", CREAM)
    elif kind == "turban":
        f.cut("62,-144* 30,-152 -4,-146 -47,-126* -64,-152 -48,-190 4,-212 54,-198 74,-164", cloth)
        f.line("-50,-150* -10,-184 40,-196*", dark(cloth, .5), 4), f.line("-34,-138* 10,-168 66,-178*", dark(cloth, .5), 4)
        f.cut("18,-196* 34,-180 20,-162* 4,-180", accent, (3, -3))
        f.cut("14,-196* 0,-226 14,-256* 30,-226", CREAM, (3, -2))
    elif kind == "leaves":
        for i, (x, y, a) in enumerate(((-42, -140, -64), (-30, -164, -38), (-8, -176, -14), (16, -178, 10), (40, -170, 32), (56, -152, 56))):
            with f.at(x, y, a):
                f.cut("0,8* 15,-14 0,-44* -15,-14", (HEALTH, accent)[i % 2], (4, -3))
    elif kind == "mohawk":
        f.cut("-30,-146* -62,-178* -40,-176* -48,-212* -22,-194* -14,-232* 6,-202* 24,-236* 30,-200* 50,-212* 46,-180* 58,-170* 30,-166 0,-164", accent)
    elif kind == "fur":
        f.cut(oval(-36, -184, 16), cloth), f.cut(oval(50, -188, 15), cloth)
        f.cut("62,-132* 54,-144* 44,-138* 34,-150* 20,-142* 8,-148* -4,-128 -8,-104 2,-84* -12,-80* -20,-70* -32,-80* -46,-72* -52,-88* -64,-92* -58,-112* -68,-126* -58,-140* -60,-160* -44,-170* -34,-186* -16,-186* 4,-198* 24,-190* 44,-192* 54,-176* 68,-168* 64,-150* 70,-138*", cloth)
        f.flat(oval(0, -176, 5), INK), f.flat(oval(34, -178, 5), INK), f.flat("12,-166* 26,-167* 19,-158*", INK)
    elif kind == "tophat":
        f.cut("-26,-158* -36,-236* 8,-246 50,-238* 44,-162*", cloth)
        f.cut("-29,-176* 8,-168 45,-178* 45,-162* 8,-152 -27,-160*", accent, (2, -3))
        f.cut("-62,-142* -34,-158 8,-162 52,-158 78,-146* 48,-138 8,-134 -32,-134", cloth)
        f.cut("2,-206* 26,-208* 28,-188* 20,-178* 8,-178* 0,-188*", BONE, (2, -2), 3), f.flat(oval(9, -194, 3, 4), INK), f.flat(oval(20, -195, 3, 4), INK)
    elif kind == "crown":
        f.cut("58,-146* 66,-182* 44,-168* 34,-198* 16,-172* -4,-202* -14,-170* -38,-188* -40,-142* 8,-154", "#6F7883")


def hero(race, job, element, skin, cloth, hair="", hair_color=INK, gear="", main="", off="", mood="bold", beard="", pen=1):
    """The figure without its front arm, and that arm with what it holds."""
    f, accent = Figure(pen), ELEMENT[element]
    # Behind the body
    if job == "cleric":
        rays = [(math.cos(i * math.pi / 12), math.sin(i * math.pi / 12), 78 if i % 2 else 66) for i in range(24)]
        f.cut(" ".join(f"{-2 + x * r:.0f},{-136 + y * r:.0f}*" for x, y, r in rays), pale(accent, .45))
    if job == "paladin":
        f.cut("-16,-88* -46,-70 -66,-18* -40,-22* -22,-8* 10,-40*", accent)
    for style in hair.split():
        if style in HAIR_BACK:
            f.cut(HAIR_BACK[style], hair_color)
    if job == "archer":
        with f.at(-36, -60, -30):
            for x in (-9, 1, 10):
                f.cut(f"{x},-30* {x - 7},-40* {x - 5},-56* {x},-50* {x + 6},-56* {x + 7},-40*", CREAM, (2, -1))
            f.cut(box(-15, -34, 30, 58, 7), LEATHER)
    if off and off != "shield":
        with f.at(*REAR_HAND, -38):
            weapon(f, off, accent)
    # Body and rear arm
    body(f, job, accent, skin, cloth)
    sleeve = {"paladin": STEEL, "cleric": CREAM, "shaman": skin, "fighter": skin if race == "orc" else cloth, "archer": cloth}.get(job, cloth)
    glove = skin if job in ("mage", "cleric", "shaman", "archer") else LEATHER
    arm(f, "rear", sleeve, glove)
    if job in ("fighter", "paladin"):
        f.cut("-14,-92 -34,-94 -50,-78 -48,-62* -18,-68*", STEEL)
    # Head
    face(f, race, skin, pale(accent, .4) if race == "undead" else mood)
    if beard:
        f.cut("-10,-108* 8,-98 24,-104* 40,-98 54,-108* 56,-84 40,-62 22,-42* 4,-60 -10,-80", beard)
        f.line("20,-92* 28,-89 36,-92*", INK, 3.5)
    if job == "rogue" and gear == "hood":
        f.cut("-8,-106* 24,-100 54,-108* 50,-90 28,-80 2,-82", accent, (3, -4))
    for style in hair.split():
        if style in HAIR_FRONT:
            f.cut(HAIR_FRONT[style], hair_color)
    covers_ears = gear in ("hood", "helm", "acorn", "fur")
    if covers_ears:
        headgear(f, gear, accent, cloth)
    if gear not in ("helm", "fur"):
        ear(f, race, skin)
    if not covers_ears:
        headgear(f, gear, accent, cloth)
    if job == "rogue":
        f.cut("-30,-92 8,-82 40,-88* 44,-74 20,-66 -20,-70 -44,-72 -92,-54* -82,-74* -98,-88* -56,-90", accent)
    if off == "shield":
        with f.at(-14, -42, 0, 1.05):
            weapon(f, "shield", accent)
    # The front arm turns about the shoulder
    a = Figure(pen)
    with a.at(*FRONT_HAND, {"sword": 28, "axe": 20, "dagger": 50, "bow": 20, "hammer": 24}.get(main, 11)):
        weapon(a, main, accent)
    arm(a, "front", sleeve, glove)
    return f, a


SIZE = {"orc": 1.08, "elf": .98}
FAIR, TAN, DEEP, DUSK, GREEN = "#F5CFA8", "#DDA274", "#9C6546", "#9A86B6", "#8DAE62"
HEROES = {
    "Bram": dict(race="human", job="fighter", element="fire", skin=TAN, cloth="#5B6E78", hair="spiky", hair_color="#7A3F2A", gear="band", main="sword"),
    "Grunda": dict(race="orc", job="fighter", element="earth", skin=GREEN, cloth="#6B5346", hair="knot", hair_color="#3F3038", main="axe"),
    "Thessaly": dict(race="elf", job="fighter", element="water", skin=DEEP, cloth="#4F6A80", hair="tail bangs", hair_color="#3B3A4C", gear="band", main="sword", off="shield"),
    "Rook": dict(race="undead", job="fighter", element="wind", skin=BONE, cloth="#4C5A5C", gear="horns", main="axe"),
    "Odile": dict(race="human", job="paladin", element="water", skin=DEEP, cloth="#55708A", hair="braid", hair_color="#5A3328", gear="helm", main="hammer", off="shield", mood="kind"),
    "Ossus": dict(race="undead", job="paladin", element="fire", skin=BONE, cloth="#5D5360", gear="crown", main="sword", off="shield"),
    "Brannoch": dict(race="orc", job="paladin", element="earth", skin=GREEN, cloth="#6B5346", gear="horns", main="hammer", off="shield"),
    "Ysolde": dict(race="elf", job="paladin", element="wind", skin=FAIR, cloth="#6E8C86", hair="long swept", hair_color="#D8B98C", gear="wings", main="sword", off="shield", mood="kind"),
    "Nyx": dict(race="dark elf", job="rogue", element="wind", skin=DUSK, cloth="#4B4560", gear="hood", main="dagger", off="dagger", mood="sly"),
    "Tamsin": dict(race="elf", job="rogue", element="fire", skin=FAIR, cloth="#5F5560", hair="tail swept", hair_color="#B4543A", main="dagger", off="dagger", mood="sly"),
    "Pip": dict(race="human", job="rogue", element="water", skin=TAN, cloth="#3F5468", hair="braid", hair_color="#4A3027", gear="tricorn", main="dagger", off="dagger", mood="sly"),
    "Marrow": dict(race="undead", job="rogue", element="earth", skin=BONE, cloth="#5B4A44", gear="mohawk", main="dagger", off="dagger"),
    "Lirael": dict(race="elf", job="archer", element="wind", skin=FAIR, cloth="#E6DAC2", hair="braid swept", hair_color="#C98A6A", gear="acorn", main="bow", mood="kind"),
    "Vesper": dict(race="dark elf", job="archer", element="water", skin=DUSK, cloth="#4A4A6A", hair="tail bangs", hair_color="#ECE9F0", main="bow", mood="sly"),
    "Hob": dict(race="orc", job="archer", element="fire", skin=GREEN, cloth="#5A4A40", gear="bandana", main="bow"),
    "Wren": dict(race="human", job="archer", element="earth", skin=DEEP, cloth="#7A6A4E", hair="braid bangs", hair_color="#2F2630", gear="straw", main="bow", mood="kind"),
    "Aldous": dict(race="human", job="mage", element="fire", skin=FAIR, cloth="#6B3B52", gear="hat", main="orb", beard="#EFE9DC", mood="kind"),
    "Morrow": dict(race="undead", job="mage", element="water", skin=BONE, cloth="#3F4A66", gear="flame", main="lantern"),
    "Ilvane": dict(race="dark elf", job="mage", element="wind", skin=DUSK, cloth="#3E5A62", hair="long", hair_color="#ECE9F0", gear="turban", main="orb", mood="sly"),
    "Briar": dict(race="elf", job="mage", element="earth", skin=TAN, cloth="#5E5140", hair="long bangs", hair_color="#8A4B34", gear="leaves", main="orb", mood="kind"),
    "Seren": dict(race="elf", job="cleric", element="water", skin=FAIR, cloth=CREAM, hair="long swept", hair_color="#A8673F", gear="tulip", main="sunstaff", mood="kind"),
    "Mugwort": dict(race="orc", job="cleric", element="earth", skin=GREEN, cloth=CREAM, hair="long bangs", hair_color="#5B3A4A", gear="flowers", main="sunstaff", mood="kind"),
    "Anselm": dict(race="human", job="cleric", element="fire", skin=DEEP, cloth=CREAM, hair="swept", hair_color="#E9E4DA", gear="band", main="sunstaff", beard="#E9E4DA", mood="kind"),
    "Selka": dict(race="dark elf", job="cleric", element="wind", skin=DUSK, cloth=CREAM, hair="long bangs", hair_color="#53406B", gear="moon", main="sunstaff", mood="kind"),
    "Karrog": dict(race="orc", job="shaman", element="fire", skin=GREEN, cloth="#6E5A50", gear="antlers", main="totem"),
    "Isha": dict(race="dark elf", job="shaman", element="wind", skin=DUSK, cloth="#5A4F74", hair="locks", hair_color="#ECE9F0", gear="feathers", main="totem", mood="kind"),
    "Tove": dict(race="human", job="shaman", element="water", skin=FAIR, cloth="#8A6A55", gear="fur", main="totem", mood="kind"),
    "Grimble": dict(race="undead", job="shaman", element="earth", skin=BONE, cloth="#4E3F4A", gear="tophat", main="totem"),
}
