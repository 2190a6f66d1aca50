"""Small foes of the far lands, facing left, with their feet at 0,0. Each figure sets its own colour for COAT."""
from creeps import COAT, eyes, feet
from parts import *

FLAME, EMBER, COAL, PEAT = "#FFE9A8", "#F2A04E", "#5A4A5C", "#6B7B62"


@part("foe/Lampsnail")
def lampsnail(p):
    """A snail with a dark lamp as its shell. COAT is the colour of the paper."""
    p["RearFoot"].cut("-8,-18 40,-22 84,-8 92,0* 10,0*", "#C9B48A")
    shell = p["Top"]
    shell.rod("26,-134* 30,-152 44,-150*", WOOD, 6)
    shell.cut("0,-22 -26,-52 -22,-96 4,-124 52,-124 80,-96 84,-50 58,-22", COAT)
    shell.flat(oval(28, -72, 34, 36), mix(COAT, FLAME, .7)), shell.flat(oval(28, -68, 17, 21), FLAME)
    for x, bend in ((4, -22), (28, 0), (52, 22)):
        shell.line(f"{x},-122 {x + bend},-74 {x},-24", dark(COAT, .35), 4)
    shell.cut("2,-122* 54,-122* 48,-136* 8,-136*", WOOD, (2, -2)), shell.cut("0,-26* 58,-26* 52,-14* 6,-14*", WOOD, (2, -2))
    p.pivots["Top"] = (26, -20)
    f = p["Body"]
    f.rod("-56,-66* -66,-92* -62,-104*", "#E6D3A6", 6), f.rod("-34,-66* -36,-94* -30,-106*", "#E6D3A6", 6)
    f.cut("-84,-38 -72,-66 -42,-74 -18,-58 -8,-30 14,-18 30,0* -58,0* -80,-14", "#E6D3A6")
    f.cut(oval(-62, -106, 7), CREAM, (1, -1), 3), f.cut(oval(-30, -108, 7), CREAM, (1, -1), 3)
    eyes(p, -64, -38, -42, 6, False)
    p["Face"].line("-71,-55* -59,-52*", INK, 4), p["Face"].line("-43,-52* -30,-56*", INK, 4)
    p["Face"].line("-58,-22* -50,-26 -42,-22*", INK, 3.5)


@part("foe/Wickfly")
def wickfly(p):
    """A fly that glows inside. COAT is the colour of the edges of the wings."""
    for layer, side in (("FrontWing", -1), ("RearWing", 1)):
        at = lambda points: " ".join(f"{side * x + 8},{y}{c}" for x, y, c in points)
        p[layer].cut(at(((4, -104, "*"), (14, -150, ""), (56, -172, ""), (74, -150, ""), (52, -112, ""), (12, -96, "*"))), pale(COAT, .55), shade=pale(COAT, .2))
        p[layer].line(at(((16, -110, "*"), (36, -136, ""), (58, -152, "*"))), COAT, 4)
    f = p["Body"]
    f.cut("6,-88 40,-92 74,-70 78,-40 54,-26 24,-38 4,-62", EMBER, shade="#C9743E")
    f.flat(oval(48, -58, 23, 21), FLAME), f.flat(oval(50, -58, 11, 10), CREAM)
    f.line("14,-88 28,-66 20,-46", INK, 4)
    f.line("-34,-108* -48,-128 -66,-128*", INK, 4), f.line("-16,-112* -22,-136 -38,-144*", INK, 4)
    f.flat(oval(-67, -128, 6), EMBER), f.flat(oval(-40, -145, 6), EMBER)
    f.cut("-52,-84 -40,-110 -10,-116 14,-100 18,-74 0,-54 -32,-54", dark(COAT, .35))
    eyes(p, -34, -6, -86, 8)
    p["Face"].cut("-32,-68* -8,-68* -14,-58 -26,-58", INK, line=0), p["Face"].flat("-26,-68* -18,-68* -22,-61*", CREAM)


@part("foe/Babbler")
def babbler(p):
    """A chattering bird. COAT is the colour of the beak."""
    sand = "#C98C62"
    for layer, side in (("FrontWing", -1), ("RearWing", 1)):
        at = lambda points: " ".join(f"{side * x + 6},{y}{c}" for x, y, c in points)
        p[layer].cut(at(((16, -96, "*"), (40, -138, ""), (88, -150, "*"), (80, -128, "*"), (98, -114, "*"), (80, -102, "*"), (88, -82, "*"), (58, -78, ""), (18, -66, "*"))), dark(sand, .2))
        p[layer].line(at(((80, -128, "*"), (56, -114, "*"))), dark(sand, .5), 4)
    f = p["Body"]
    f.cut("28,-66* 74,-58* 62,-48* 76,-36* 30,-42*", dark(sand, .2), (2, -2))
    f.cut("-8,-122* -14,-152* 4,-138* 14,-160* 22,-134* 40,-146* 32,-114*", COAT, (3, -3))
    f.cut("-34,-98 -6,-124 30,-118 48,-84 40,-50 8,-38 -26,-50 -42,-74", sand)
    f.cut("-22,-62 2,-72 28,-62 22,-44 4,-40 -16,-48", pale(sand, .5), (2, -3), 0)
    f.cut("-26,-92* -62,-110* -84,-92* -70,-88* -34,-80*", COAT, (2, -3))
    f.cut("-32,-76* -70,-72* -76,-56* -50,-54* -24,-62*", COAT, (2, -3))
    f.flat("-30,-80* -66,-86* -68,-74* -30,-74*", INK)
    eyes(p, -16, 12, -96, 7)


@part("foe/Coalkin")
def coalkin(p):
    """A glowing coal. COAT is the colour of the glow in its cracks."""
    p["Back"].cut("-30,-92* -34,-122 -14,-112* -4,-148* 14,-112* 32,-130* 34,-92*", COAT, shade=mix(COAT, HARM, .45))
    p["Back"].flat("-12,-92* -4,-124 8,-92*", FLAME)
    feet(p, -30, 10, dark(COAL, .3))
    f = p["Body"]
    f.cut("-50,-82* -20,-104* 24,-100* 54,-74* 56,-34* 32,-8* -26,-8* -56,-30* -60,-60*", COAL)
    f.flat("24,-100* 54,-74* 36,-66* 8,-84*", pale(COAL, .22))
    f.line("54,-60* 38,-52* 42,-36* 28,-26* 32,-10*", COAT, 6), f.line("42,-36* 56,-30*", COAT, 5), f.line("-20,-102* -12,-88* -24,-80*", COAT, 6)
    for x, r in ((-30, 8), (2, 9.5)):
        p["Eyes"].flat(oval(x, -56, r, r * 1.3), FLAME), p["Eyes"].flat(oval(x - 2, -56, r * .45, r * .75), INK)
        p["EyesShut"].line(f"{x - 8},-56* {x},-51 {x + 8},-56*", FLAME, 4)
    p["Face"].line("-42,-74* -22,-67*", INK, 5), p["Face"].line("-6,-67* 14,-75*", INK, 5)
    p["Face"].cut("-34,-36* 8,-36* 0,-20 -26,-20", FLAME, (0, 0), 3.5)
    for x in (-22, -10):
        p["Face"].flat(f"{x - 4},-36* {x + 4},-36* {x},-27*", COAL)
    for layer, side in (("RearArm", 1), ("FrontArm", -1)):
        p[layer].cut(" ".join(f"{side * x},{y}*" for x, y in ((50, -50), (68, -60), (80, -46), (74, -30), (54, -30))), COAL, (3, -3))
        p.pivots[layer] = (side * 50, -42)


@part("foe/Ashwing")
def ashwing(p):
    """A burning bat. COAT is the colour of the fire."""
    for layer, side in (("FrontWing", -1), ("RearWing", 1)):
        at = lambda points: " ".join(f"{side * x},{y}{c}" for x, y, c in points)
        p[layer].cut(at(((12, -96, "*"), (34, -134, ""), (70, -160, "*"), (68, -136, "*"), (100, -132, "*"), (84, -112, "*"), (98, -88, "*"), (70, -90, "*"), (60, -68, "*"), (42, -82, "*"), (12, -66, "*"))), COAT, shade=mix(COAT, HARM, .5))
        p[layer].flat(at(((18, -90, "*"), (42, -122, ""), (60, -130, "*"), (56, -104, "*"), (40, -92, "*"))), FLAME, .75)
    f = p["Body"]
    f.cut("14,-56* 34,-30 26,-8* 12,-22* 2,-6* -4,-28* -14,-54*", COAT, (3, -3), shade=mix(COAT, HARM, .5))
    f.cut("-30,-104* -38,-146* -12,-122* 12,-122* 38,-148* 32,-104*", COAL, (3, -3))
    f.cut(oval(0, -84, 39, 37), COAL)
    f.cut("-14,-62 0,-70 16,-62 12,-50 0,-47 -10,-50", mix(COAL, EMBER, .5), (2, -3), 0)
    for x, r in ((-20, 7.5), (10, 9)):
        p["Eyes"].flat(oval(x, -90, r, r * 1.35), FLAME), p["Eyes"].flat(oval(x - 2, -90, r * .4, r * .8), INK)
        p["EyesShut"].line(f"{x - 8},-90* {x},-85 {x + 8},-90*", FLAME, 4)
    p["Face"].line("-31,-108* -12,-101*", INK, 5), p["Face"].line("2,-101* 22,-109*", INK, 5)
    p["Face"].cut("-16,-70* -6,-70* -12,-58*", CREAM, (1, -1), 3), p["Face"].cut("4,-70* 14,-70* 9,-58*", CREAM, (1, -1), 3)


@part("foe/Bogling")
def bogling(p):
    """A creature of mud and moss. COAT is the colour of the moss."""
    reeds = p["Back"]
    for x, lean, top in ((-18, -8, -156), (8, 2, -172), (32, 12, -152)):
        reeds.rod(f"{x},-100* {x + lean * .5},-130 {x + lean},{top}*", "#8DA35E", 5)
        reeds.rod(f"{x + lean},{top + 4}* {x + lean * 1.2},{top - 18}*", WOOD, 11)
    feet(p, -32, 12, dark(PEAT, .2))
    f = p["Body"]
    f.cut("-54,-14 -60,-52 -42,-92 0,-108 44,-94 62,-54 54,-12 26,-4* 14,-12* -2,-2* -20,-12* -34,-4*", PEAT)
    f.cut("-58,-74 -42,-98 0,-114 46,-100 62,-72 54,-58* 42,-74* 32,-54* 18,-74* 2,-62* -10,-78* -26,-60* -38,-76* -50,-58*", COAT, (3, -3))
    f.cut(oval(34, -36, 9, 7), "#DCE6E0", (2, -2), 3), f.cut(oval(14, -22, 6, 5), "#DCE6E0", (1, -1), 3)
    eyes(p, -34, -2, -46, 7.5, False)
    p["Face"].cut("-44,-26* 6,-28* 2,-14 -14,-10 -36,-13", INK, line=0)
    p["Face"].flat("-34,-27* -24,-27* -29,-18*", CREAM), p["Face"].flat("-10,-28* 0,-28* -5,-19*", CREAM)
    for layer, side in (("RearArm", 1), ("FrontArm", -1)):
        p[layer].cut(" ".join(f"{side * x},{y}{c}" for x, y, c in ((50, -54, ""), (70, -48, ""), (82, -24, ""), (80, -8, "*"), (70, -18, "*"), (64, -6, "*"), (56, -18, "*"), (48, -30, ""))), PEAT, (3, -3))
        p.pivots[layer] = (side * 52, -46)


@part("foe/Wisp")
def wisp(p):
    """A will-o'-the-wisp. COAT is the colour of the glow."""
    for layer, side in (("FrontWing", -1), ("RearWing", 1)):
        at = lambda points: " ".join(f"{side * x},{y}{c}" for x, y, c in points)
        p[layer].cut(at(((30, -92, "*"), (58, -116, ""), (86, -104, "*"), (72, -98, "*"), (84, -78, "*"), (56, -72, ""), (32, -70, "*"))), pale(COAT, .35), (3, -3), shade=COAT)
    f = p["Body"]
    f.cut("-42,-78 -36,-112 -10,-132 4,-170* 22,-148* 18,-130 40,-108 44,-74 36,-44* 28,-22* 16,-40* 4,-14* -8,-40* -22,-26* -28,-48*", pale(COAT, .3), shade=COAT)
    f.flat("-26,-76 -22,-104 0,-120 22,-104 28,-74 14,-52 -12,-52", CREAM, .8)
    eyes(p, -16, 12, -88, 7.5, False)
    p["Face"].line("-28,-104* -14,-108*", INK, 4), p["Face"].line("6,-108* 20,-104*", INK, 4)
    p["Face"].cut(oval(-3, -64, 5, 7), INK, line=0)
