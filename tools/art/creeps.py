"""Small foes, facing left, feet at 0,0. A figure's coat gives them their colour."""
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
