"""Small foes, facing left, with their feet at 0,0. Each figure sets its own colour for COAT."""
from parts import *

COAT = Tone("coat", "#8D5470")


def eyes(p, x1, x2, y, r=6, angry=True):
    for x, k in ((x1, .85), (x2, 1)):
        p["Eyes"].flat(oval(x, y, r * k, r * 1.5), INK)
        p["Eyes"].flat(oval(x - r * .3, y - r * .6, r * .35, r * .5), CREAM)
        p["EyesShut"].line(f"{x - r},{y}* {x},{y + r * .7} {x + r},{y}*", INK, 4)
    if angry:
        p["Face"].line(f"{x1 - r},{y - r * 2.4}* {x1 + r},{y - r * 1.8}*", INK, 4)
        p["Face"].line(f"{x2 - r},{y - r * 1.8}* {x2 + r + 2},{y - r * 2.6}*", INK, 4)


def feet(p, x1, x2, color=LEATHER):
    p["FrontFoot"].cut(f"{x1},-14 {x1 + 18},-14 {x1 + 20},0* {x1 - 8},0*", color)
    p["RearFoot"].cut(f"{x2},-14 {x2 + 18},-14 {x2 + 20},0* {x2 - 8},0*", color)


@part("foe/Capling")
def capling(p):
    feet(p, -30, 8)
    p["Body"].cut("-34,-66 30,-66 36,-34 26,-10 -26,-10 -38,-34", "#F0DDBB")
    f = p["Top"]
    f.cut("4,-126* 30,-158 58,-150* 44,-130 16,-122", "#7FA25A")
    f.cut("-72,-56* -62,-94 -26,-126 4,-138* 34,-124 62,-96 70,-56* 48,-64* 26,-50* 0,-62* -24,-50* -48,-64*", COAT)
    for band in ("-50,-84 -34,-100 -16,-110", "-26,-78 0,-86 26,-78", "24,-110 42,-98 54,-80"):
        f.line(band, pale(COAT, .6), 9)
    eyes(p, -24, 4, -38, 5.5, False)
    p["Face"].line("-29,-51* -19,-47*", INK, 4), p["Face"].line("-1,-47* 11,-52*", INK, 4)
    p["Face"].line("-18,-21* -10,-25 -2,-21*", INK, 3.5)


@part("foe/Burr")
def burr(p):
    feet(p, -26, 6)
    p["Back"].cut("-8,-96* -30,-136* -8,-122* 0,-150* 14,-122* 34,-134* 18,-94*", "#B5609A")
    ring = [(i * math.pi / 11, 62 if i % 2 else 46) for i in range(22)]
    f = p["Body"]
    f.cut(" ".join(f"{math.cos(a) * r + 2:.0f},{math.sin(a) * r * .92 - 58:.0f}*" for a, r in ring), COAT)
    f.cut(oval(-12, -52, 32, 28), "#DCE0A8")
    eyes(p, -28, 0, -56)
    p["Face"].cut("-26,-38* -2,-38* -8,-28 -20,-28", INK, line=0), p["Face"].flat("-22,-38* -15,-38* -18,-31*", CREAM)


@part("foe/Frostling")
def frostling(p):
    arm = p["RearArm"]
    arm.rod("38,-58* 60,-76* 72,-72*", WOOD, 6), arm.rod("60,-76* 64,-92*", WOOD, 6)
    p.pivots["RearArm"] = (38, -58)
    p["Back"].cut("-44,-84* -54,-126* -30,-114* -22,-150* -2,-120* 18,-152* 26,-114* 52,-128* 44,-84*", COAT)
    f = p["Body"]
    f.cut("-46,-30 -32,0* 34,0* 48,-30 36,-64 -34,-64", "#F4F7F2", shade="#A9C4D2")
    f.cut(oval(-2, -80, 44, 36), "#F4F7F2", shade="#A9C4D2")
    f.cut("-50,-58* 0,-48 44,-58* 46,-42* 0,-32 -48,-42*", "#9B4F62", (2, -3))
    eyes(p, -26, 4, -84)
    p["Face"].cut("-14,-76* -46,-68* -12,-66*", "#D9823F", (1, -2), 3)
    p["FrontArm"].rod("-40,-34* -66,-50* -74,-42*", WOOD, 6)
    p.pivots["FrontArm"] = (-40, -34)


@part("foe/Inkling")
def inkling(p):
    f = p["Body"]
    f.cut("-52,-10 -60,-44 -34,-92 -4,-122* 6,-92 44,-70 58,-34 50,-8 30,0* 18,-8* 4,0* -10,-8* -26,0*", COAT)
    f.flat("-34,-76 -22,-92 -14,-92 -24,-70", pale(COAT))
    p["Top"].cut(oval(34, -104, 9), COAT, (2, -3)), p["Top"].cut(oval(54, -122, 6), COAT, (2, -2))
    eyes(p, -26, 6, -50, 7)
    p["Face"].cut("-24,-30* 2,-30* -4,-18 -18,-18", INK, line=0), p["Face"].flat("-18,-30* -10,-30* -14,-23*", CREAM)


@part("foe/Cinder")
def cinder(p):
    f = p["Body"]
    f.cut("-44,-8 -52,-44 -38,-74* -34,-112* -14,-94* 0,-146* 22,-106* 40,-126* 42,-76 52,-40 44,-8 0,2", pale(COAT, .2), shade=COAT)
    f.flat("-28,-12 -32,-46 -14,-70* -4,-54* 8,-92* 20,-58 28,-30 22,-10", "#FFD9A8")
    eyes(p, -20, 8, -40)
    p["Face"].line("-16,-20* -6,-16 4,-20*", INK, 3.5)


@part("foe/Nipper")
def nipper(p):
    for layer, side in (("FrontFoot", -1), ("RearFoot", 1)):
        for x in (22, 40):
            p[layer].rod(f"{side * x},-26* {side * (x + 16)},-16* {side * (x + 14)},-2*", COAT, 7)
    for layer, side in (("RearArm", 1), ("FrontArm", -1)):
        f = p[layer]
        f.rod(f"{side * 44},-44* {side * 66},-58*", COAT, 9)
        f.cut(" ".join(f"{side * x},{y}{c}" for x, y, c in ((56, -62, ""), (54, -92, ""), (74, -108, "*"), (72, -86, "*"), (94, -100, "*"), (96, -76, ""), (78, -58, ""))), COAT)
        p.pivots[layer] = (side * 44, -44)
    f = p["Body"]
    f.cut("-56,-34 -44,-62 0,-74 44,-62 56,-34 36,-12 -36,-12", COAT)
    f.cut("-42,-30* 0,-24 42,-30* 32,-14 -32,-14", "#F0DDBB")
    for x in (18, 34):
        f.flat(oval(x, -54, 5, 4), pale(COAT, .4))
    p["Top"].rod("-28,-64* -30,-84*", COAT, 6), p["Top"].rod("4,-66* 6,-86*", COAT, 6)
    p["Top"].cut(oval(-30, -90, 12), CREAM, (2, -2)), p["Top"].cut(oval(6, -92, 13), CREAM, (2, -2))
    eyes(p, -33, 3, -90, 5, False)
    p["Face"].line("-20,-42* -10,-46 0,-42*", INK, 4)


@part("foe/Glimwing")
def glimwing(p):
    p["RearWing"].cut("10,-92* 40,-136 92,-140* 84,-112* 100,-88* 72,-90* 66,-68* 44,-80* 14,-62*", dark(COAT, .22))
    p["FrontWing"].cut("-14,-92* -40,-132 -88,-130* -80,-106* -94,-84* -68,-86* -60,-66* -42,-78* -12,-62*", dark(COAT, .22))
    f = p["Body"]
    f.cut("-34,-104* -40,-148* -10,-122* 12,-122* 40,-150* 36,-104*", COAT)
    f.cut(oval(0, -84, 40, 38), COAT)
    f.cut("-14,-116* -2,-146* 10,-116* -2,-106*", "#7CCBC0", (3, -3))
    eyes(p, -20, 10, -88, 7)
    p["Face"].cut("-18,-68* -8,-66* -14,-54*", CREAM, (1, -1), 3), p["Face"].cut("4,-66* 14,-69* 10,-56*", CREAM, (1, -1), 3)


@part("foe/Bumblet")
def bumblet(p):
    p["RearWing"].cut("8,-112* 20,-150 52,-166 66,-146 44,-116 14,-106*", "#DCEBE6", shade="#B4CFD0")
    p["FrontWing"].cut("-2,-112* -20,-152 -2,-176 22,-160 18,-124 8,-108*", "#DCEBE6", shade="#B4CFD0")
    f = p["Body"]
    f.cut("52,-78* 82,-70* 54,-62*", STEEL, (2, -2))
    f.cut(oval(8, -74, 50, 40), COAT)
    for x, h in ((14, 36), (36, 30)):
        f.line(f"{x},{-74 - h} {x + 8},-74 {x},{-74 + h}", mix(COAT, INK, .75), 12)
    f.cut(oval(-24, -76, 30, 31), pale(COAT, .45))
    f.line("-32,-104* -40,-124 -54,-126*", INK, 4), f.line("-18,-106* -20,-128 -32,-136*", INK, 4)
    f.flat(oval(-55, -126, 5), INK), f.flat(oval(-33, -136, 5), INK)
    eyes(p, -40, -14, -78, 6)
    p["Face"].line("-36,-60* -28,-56 -20,-60*", INK, 3.5)


@part("foe/Puffclock")
def puffclock(p):
    """A dandelion clock. COAT is the colour of the fluff."""
    feet(p, -24, 4, "#7FA25A")
    p["Body"].cut("-14,-8* -12,-60* 12,-60* 14,-8*", "#7FA25A", (3, -3))
    for layer, side in (("RearArm", 1), ("FrontArm", -1)):
        p[layer].cut(" ".join(f"{side * x},{y}{c}" for x, y, c in ((8, -34, "*"), (30, -48, ""), (58, -40, "*"), (46, -32, "*"), (50, -22, "*"), (26, -22, ""))), "#7FA25A", (2, -3))
        p.pivots[layer] = (side * 10, -30)
    f = p["Top"]
    for i in range(13):
        a = math.tau * i / 13 + .1
        x, y = math.cos(a), math.sin(a)
        f.rod(f"{x * 40:.0f},{-92 + y * 40:.0f}* {x * 62:.0f},{-92 + y * 62:.0f}*", CREAM, 3), f.cut(oval(round(x * 66), round(-92 + y * 66), 7), CREAM, (1, -1), 3)
    f.cut(oval(0, -92, 46), COAT)
    eyes(p, -22, 8, -94, 7)
    p["Face"].line("-18,-72* -8,-78 4,-72*", INK, 4)


@part("foe/Dripling")
def dripling(p):
    """A small stalagmite under a drop of water. COAT is the colour of the stone."""
    feet(p, -34, 12, dark(COAT, .3))
    f = p["Body"]
    f.cut("-58,-14 -50,-50* -40,-54* -34,-94* -22,-98* -8,-166 4,-172 14,-150 24,-104* 36,-98* 42,-56* 54,-50* 60,-14 24,-4 -26,-4", COAT)
    f.line("-32,-92* -8,-84 22,-98*", dark(COAT, .3), 5), f.line("10,-56* 30,-52 48,-54*", dark(COAT, .3), 5)
    f.flat("-2,-160 6,-162 10,-140 4,-118 -6,-124", pale(COAT, .5))
    drop = p["Top"]
    drop.cut("2,-206* 14,-186 8,-174 -6,-174 -10,-186", "#7CCBC0", (2, -3), 3)
    eyes(p, -28, 2, -68, 7)
    p["Face"].cut("-32,-42* 8,-43* 2,-28 -24,-28", INK, line=0)
    for x in (-24, -6):
        p["Face"].flat(f"{x - 5},-43* {x + 5},-43* {x},-32*", CREAM)


@part("foe/Oddmitten")
def oddmitten(p):
    """A lost mitten. COAT is the colour of the wool."""
    feet(p, -28, 8, dark(COAT, .3))
    p["RearArm"].cut("26,-62* 48,-92 72,-96 82,-78 68,-50 34,-34*", COAT)
    p.pivots["RearArm"] = (34, -50)
    f = p["Body"]
    f.cut("-42,-12* -44,-96 -30,-134 -2,-146 28,-134 42,-96 42,-12*", COAT)
    f.line("-40,-104* -26,-114* -12,-104* 2,-114* 16,-104* 30,-114* 40,-106*", CREAM, 5)
    f.cut(box(-50, -30, 100, 26, 10), CREAM, (3, -4))
    for x in (-34, -18, -2, 14, 30):
        f.line(f"{x},-24* {x},-10*", "#C9BBA6", 4)
    f.rod("40,-10 66,-2 88,-14 104,-4*", COAT, 4)
    eyes(p, -24, 4, -74, 7, False)
    p["Face"].line("-34,-92* -18,-96*", INK, 4), p["Face"].line("-2,-96* 14,-92*", INK, 4)
    p["Face"].line("-22,-48* -12,-54 0,-48*", INK, 4)


@part("foe/Corebiter")
def corebiter(p):
    """An apple with a worm inside. COAT is the colour of the peel."""
    feet(p, -28, 8)
    f = p["Body"]
    f.cut("0,-108* -28,-120 -58,-98 -62,-58 -42,-18 -16,-8 2,-14 20,-8 46,-18 64,-58 58,-98 28,-120", COAT)
    f.line("36,-102 48,-88", pale(COAT, .6), 7)
    f.cut("30,-62 50,-70 66,-60* 60,-30 40,-24* 34,-34* 24,-40*", "#F4E6C0", (2, -2))
    t = p["Top"]
    t.rod("0,-106* 4,-132 -6,-142*", WOOD, 6), t.cut("4,-126* 18,-150 46,-148* 34,-128 18,-120*", "#7FA25A", (2, -3))
    worm = p["RearArm"]
    worm.cut("40,-46* 62,-42 74,-62 70,-88 84,-104 100,-92 98,-62 84,-34 58,-24 42,-28*", "#A9BF6A", (3, -3))
    worm.flat(oval(82, -90, 4, 5.5), INK), worm.flat(oval(93, -88, 4, 5.5), INK)
    p.pivots["RearArm"] = (46, -38)
    eyes(p, -34, -4, -66, 7)
    p["Face"].cut("-38,-42* 2,-42* -6,-26 -30,-26", INK, line=0), p["Face"].flat("-30,-42* -20,-42* -25,-33*", CREAM), p["Face"].flat("-14,-42* -4,-42* -9,-33*", CREAM)
