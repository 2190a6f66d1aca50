"""Bosses of the valley: tales that nobody has told for long. They face left, feet at 0,0."""
import math

from bosses import scowl, teeth
from keepers import GLOW, sided
from parts import *

STRAW, FUR = "#D8BE7C", "#6F5A62"


def fringe(f, top, bottom, color, edge=16, light=(5, -6)):
    """A skirt of straw or fur from one width to another, each as left, right and height; its lower edge is ragged."""
    (x1, x2, y), (a1, a2, b) = top, bottom
    n = max(4, round((a2 - a1) / 22))
    ragged = " ".join(f"{a2 - (a2 - a1) * i / n:.0f},{b - (edge if i % 2 else (i * 5) % 7)}*" for i in range(n + 1))
    f.cut(f"{x1},{y}* {x2},{y}* {ragged}", color, light)


@part("foe/Needlestack")
def needlestack(p):
    """Everybody looked for the needle. Nobody asked how the hay was."""
    for layer, x in (("FrontLeg", -40), ("RearLeg", 42)):
        p[layer].cut(f"{x - 17},-52* {x + 17},-52* {x + 20},0* {x - 34},0* {x - 30},-16 {x - 16},-20", "#8A6248", (3, -3))
    rear = p["RearArm"]
    rear.cut("70,-160* 104,-150 136,-108 150,-66* 134,-70* 132,-46* 116,-62* 104,-42* 98,-66* 72,-112", dark(STRAW, .1), (4, -4))
    rear.line("98,-126* 120,-84*", dark(STRAW, .35), 4)
    f = p["Body"]
    fringe(f, (-88, 90, -128), (-112, 114, -34), dark(STRAW, .08))
    fringe(f, (-66, 68, -200), (-100, 102, -92), STRAW)
    f.cut("-4,-292 22,-262 46,-218 78,-160* 58,-170* 48,-150* 26,-168* 8,-148* -12,-168* -34,-150* -50,-170* -74,-158* -50,-216 -28,-262", pale(STRAW, .25), (5, -6))
    f.line("-2,-262* -12,-222*", dark(STRAW, .3), 4), f.line("20,-232* 28,-196*", dark(STRAW, .3), 4), f.line("60,-112* 70,-84*", dark(STRAW, .35), 4), f.line("-78,-66* -84,-46*", dark(STRAW, .4), 4), f.line("42,-70* 48,-48*", dark(STRAW, .4), 4)
    scowl(p, ((-54, -134), (-4, -134)), "#FFF3C4", 16)
    f.line("-78,-158* -40,-146*", INK, 7), f.line("-20,-146* 18,-160*", INK, 7)
    teeth(f, "-60,-100* 6,-100* -2,-80* -50,-80*", (-46, -26, -8), -100, 7, 12)
    arm = p["FrontArm"]
    arm.cut("-150,-8* -158,-240 -150,-292 -140,-240*", STEEL, (3, 0)), arm.flat("-152,-224* -152,-258 -149,-262 -146,-258 -146,-224*", INK)
    arm.line("-149,-232* -176,-214 -186,-178 -170,-150 -182,-122", HARM, 5)
    arm.cut("-70,-160* -102,-152 -140,-126 -172,-112* -160,-96* -168,-82* -146,-82* -138,-68* -120,-84 -74,-112", STRAW, (4, -4))
    p.pivots.update(FrontArm=(-78, -138), RearArm=(80, -138))


@part("foe/Molemount")
def molemount(p):
    """Somebody has made a mountain of his molehill. He lives up to it."""
    earth, rock, pink = "#8B6A50", "#8E93A0", "#E5A597"
    hill = p["Top"]
    hill.cut("-64,-112* -36,-196* -16,-190* 30,-306 44,-312 84,-236* 96,-242* 150,-116* 128,-60* -20,-60*", rock)
    hill.cut("2,-236* 30,-306 44,-312 78,-248* 64,-254* 56,-232* 40,-250* 26,-226* 18,-244*", CREAM, (4, -4), shade="#B9CAD2")
    hill.line("104,-200* 92,-166* 108,-140*", dark(rock, .45), 5), hill.line("-20,-176* -10,-156*", dark(rock, .45), 5)
    hill.rod("42,-308* 42,-350*", WOOD, 5), hill.cut("44,-350* 80,-340* 44,-326*", HARM, (2, -2), 3)
    for x, y, s in ((104, -166, 1), (126, -140, .8)):
        hill.cut(f"{x - 15 * s:.0f},{y + 6}* {x:.0f},{y - 38 * s:.0f}* {x + 15 * s:.0f},{y + 6}*", "#7FA25A", (3, -3), 3)
    p.pivots["Top"] = (30, -90)
    for layer, x in (("FrontLeg", -50), ("RearLeg", 62)):
        p[layer].cut(f"{x - 16},-34* {x + 18},-34* {x + 20},0* {x - 34},0* {x - 26},-16", pink, (3, -3))
    claw = "74,-122 112,-112 140,-78 150,-46* 168,-34* 146,-30* 154,-8* 132,-20* 126,2* 112,-20* 96,-26* 78,-66"
    p["RearArm"].cut(claw, pink, (4, -4)), p["RearArm"].cut("66,-136 106,-126 132,-90 118,-58* 96,-66* 70,-76", FUR, (4, -4))
    f = p["Body"]
    f.cut("-74,-130 -20,-168 50,-162 100,-120 106,-64 74,-26 -50,-26 -88,-62", FUR)
    f.cut("-50,-62 0,-76 52,-60 50,-32 0,-26 -44,-32", pale(FUR, .25), (3, -4), 0)
    f.cut("-40,-184 6,-166 14,-124 -14,-92 -68,-82 -120,-96* -134,-118* -92,-140 -72,-172", FUR)
    f.cut("-118,-132 -146,-130 -152,-108 -134,-94 -116,-102", pink, (3, -3))
    f.cut("-84,-92* -44,-94* -52,-74* -74,-74*", INK, line=0), f.cut("-80,-94* -64,-95* -66,-76* -78,-76*", CREAM, (2, -2), 3)
    for x, r in ((-78, 17), (-28, 20)):
        f.cut(oval(x, -136, r), "#DCEBEA", (3, -3), 5)
        p["Eyes"].flat(oval(x - 3, -135, 5, 6.5), INK), p["EyesShut"].line(f"{x - 8},-135* {x},-130 {x + 8},-135*", INK, 4)
    f.line("-62,-140* -48,-140*", INK, 6), f.line("-98,-164* -66,-156*", INK, 7), f.line("-44,-160* -6,-168*", INK, 7)
    with p.at("FrontArm", 58, -2, 0, .86) as arm:
        arm.cut(sided(claw, -1, -8), pink, (4, -4)), arm.cut("-60,-124 -96,-122 -136,-92 -130,-58* -104,-62* -66,-72", FUR, (4, -4))
    p.pivots.update(FrontArm=(0, -88), RearArm=(82, -108))


@part("foe/Tugroot")
def tugroot(p):
    """The turnip that everybody pulled. In the end it came out by itself."""
    white, purple, green = "#F3EBDD", "#A8618F", "#7FA25A"
    leaves = p["Top"]
    for points in ("0,-214* -40,-262 -92,-276* -84,-300 -112,-318 -78,-338 -46,-322 -16,-284*", "20,-214* 44,-262 104,-268* 98,-290 126,-306 96,-330 60,-316 28,-278*"):
        leaves.cut(points, dark(green, .12))
    leaves.cut("-14,-204* -24,-260 -44,-286 -26,-306 -34,-334 4,-352 38,-332 32,-304 48,-284 26,-256 22,-204*", green)
    leaves.line("4,-214* 2,-270 4,-322*", dark(green, .4), 5), leaves.line("-24,-244* -62,-294*", dark(green, .45), 4), leaves.line("32,-242* 78,-290*", dark(green, .45), 4)
    p.pivots["Top"] = (4, -208)
    for layer, x, bend in (("FrontLeg", -38, -20), ("RearLeg", 40, 14)):
        p[layer].cut(f"{x - 17},-50* {x + 17},-50* {x + 12 + bend * .3:.0f},-18 {x + 26 + bend},0* {x + bend},-6* {x - 18 + bend},0* {x - 10},-20", dark(white, .06), (4, -4))
    p["RearArm"].cut("84,-140* 118,-134 144,-100 146,-58 166,-34* 144,-38* 142,-14* 128,-34* 110,-22* 118,-58 108,-90 84,-100*", white, (4, -4))
    f = p["Body"]
    shape = "0,-224 70,-210 112,-160 106,-96 62,-46 4,-30 -56,-44 -104,-92 -112,-158 -68,-212"
    f.cut(shape, white)
    f.cut("0,-224 70,-210 112,-160 110,-136* 88,-146* 70,-128* 46,-148* 20,-132* -8,-150* -34,-134* -60,-150* -84,-132* -112,-142* -112,-158 -68,-212", purple)
    f.line("-46,-204 -14,-212", pale(purple, .5), 7)
    for y, a in ((-66, 5), (-56, 8)):
        f.rod(f"-96,{y - 12} -40,{y + a} 40,{y + a} 98,{y - 14}", "#C8A878", 6)
    f.rod("58,-52* 84,-28 78,-4 104,4", "#C8A878", 6), f.cut(oval(58, -54, 12), "#C8A878", (2, -2))
    scowl(p, ((-62, -128), (-10, -128)), "#E3F2C4", 17)
    f.line("-88,-156* -46,-144*", INK, 7), f.line("-28,-144* 14,-158*", INK, 7)
    teeth(f, "-68,-100* 2,-100* -6,-80* -58,-80*", (-54, -34, -14), -100, 7, 12)
    arm = p["FrontArm"]
    arm.cut("-84,-140* -122,-140 -152,-108 -160,-66 -182,-46* -160,-46* -160,-22* -142,-42* -126,-26* -132,-66 -116,-92 -86,-100*", white, (4, -4))
    p.pivots.update(FrontArm=(-94, -120), RearArm=(94, -120))


@part("foe/Dandylion")
def dandylion(p):
    """Somebody blew on him and made a wish. It takes a summer to grow that back."""
    fur, green, puff, petal = "#D9A45B", "#7FA25A", "#F1EEE4", "#EDBE45"
    ring = lambda x, y, n, outer, inner, sharp="", turn=0: " ".join(
        f"{x + r * math.cos(a):.0f},{y + r * math.sin(a):.0f}{sharp}" for i in range(2 * n) for r, a in [((inner, outer)[i % 2], turn + i * math.pi / n)])
    x, y = -10, -190
    mane = p["Top"]
    mane.cut(ring(x, y, 15, 126, 110), puff, (6, -6))
    for i in range(15):
        a = (i + .5) * math.tau / 15
        c, d = math.cos(a), math.sin(a)
        mane.line(f"{x + 70 * c:.0f},{y + 70 * d:.0f}* {x + 104 * c:.0f},{y + 104 * d:.0f}*", dark(puff, .28), 3)
        mane.flat(oval(x + 106 * c, y + 106 * d, 5), dark(puff, .18))
    p.pivots["Top"] = (x, y + 40)
    for layer, a in (("FrontLeg", -44), ("RearLeg", 46)):
        p[layer].cut(f"{a - 20},-50* {a + 20},-50* {a + 22},0* {a - 38},0* {a - 40},-16 {a - 22},-26", fur, (4, -4))
        p[layer].line(f"{a - 26},-2* {a - 25},-12*", INK, 3)
    leaf = "72,-130* 108,-146 122,-122* 146,-126 142,-100* 166,-92 150,-72* 164,-50 136,-54* 126,-36 112,-62* 92,-60 92,-84* 74,-88"
    p["RearArm"].cut(leaf, green, (4, -4)), p["RearArm"].line("84,-112* 120,-94 148,-66*", dark(green, .4), 4)
    f = p["Body"]
    f.cut("-56,-128 0,-142 62,-126 88,-84 72,-36 0,-26 -66,-36 -80,-84", fur)
    f.cut("-50,-92 -8,-100 26,-84 24,-42 -10,-32 -48,-42", pale(fur, .45), (3, -4), 0)
    f.cut(ring(x - 16, y + 4, 13, 88, 66, "*", .12), petal, (5, -5))
    f.cut("-92,-206 -62,-240 -8,-244 34,-214 38,-168 6,-134 -46,-128 -86,-150", fur)
    f.cut("-92,-172 -62,-180 -26,-170 -24,-140 -56,-126 -88,-138", pale(fur, .5), (3, -3))
    f.cut("-84,-184* -50,-184* -64,-164*", dark(fur, .6), (2, -2), 4)
    teeth(f, "-88,-154* -34,-154* -42,-136* -78,-136*", (-74, -60, -46), -154, 6, 12)
    scowl(p, ((-70, -200), (-18, -200)), "#FFF3C4", 15)
    f.line("-94,-224* -58,-214*", INK, 7), f.line("-36,-214* 4,-228*", INK, 7)
    arm = p["FrontArm"]
    arm.cut(sided(leaf, -1, 4), green, (4, -4)), arm.line("-80,-112* -116,-94 -144,-66*", dark(green, .4), 4)
    p.pivots.update(FrontArm=(-78, -110), RearArm=(82, -110))


@part("foe/Lastword")
def lastword(p):
    """A toad in a cave of echoes: it has been arguing for ages."""
    skin, throat = "#B58A5C", "#F1D9B4"
    p["RearLeg"].cut("44,-96 96,-92 124,-56 112,-24* 136,-4* 108,-8* 92,6* 76,-6* 40,0* 60,-34", dark(skin, .14))
    p["FrontLeg"].cut("-22,-50* -54,-50* -60,-14* -88,2* -60,-4* -46,6* -34,-4* -8,2* -22,-18*", skin, (4, -4))
    p["RearArm"].cut("66,-60* 36,-60* 30,-16* 2,2* 28,-4* 44,6* 56,-4* 80,2* 66,-18*", dark(skin, .14), (4, -4))
    f = p["Body"]
    f.cut("-40,-150 30,-178 92,-142 118,-84 92,-36 10,-24 -56,-40 -70,-100", skin)
    for x, y, r in ((64, -136, 12), (90, -104, 9), (48, -108, 8), (76, -70, 10), (34, -152, 8)):
        f.cut(oval(x, y, r, r * .85), "#7CA79B", (2, -3), 3)
    b = p["Belly"]
    b.cut("-64,-136 -8,-138 34,-104 30,-52 -14,-20 -78,-22 -124,-56 -120,-106", throat, shade="#D9AE8C")
    b.line("-108,-62 -80,-36 -34,-32", dark(throat, .25), 5), b.line("10,-108 16,-82", CREAM, 8)
    h = p["Head"]
    h.cut("-98,-150 -74,-196 -20,-206 38,-196 60,-154 34,-122 -24,-116 -84,-124", skin)
    for x, r in ((-54, 23), (8, 26)):
        h.cut(oval(x, -204, r), skin, (3, -4)), h.cut(oval(x - 2, -204, r * .68), "#F2E3A0", (2, -2), 3)
        p["Eyes"].flat(oval(x - 4, -204, r * .5, r * .22), INK), p["EyesShut"].flat(oval(x - 2, -204, r * .7), dark(skin, .12)), p["EyesShut"].line(f"{x - r * .6:.0f},-202* {x},-196 {x + r * .6:.0f},-202*", INK, 4)
    p["Face"].line("-82,-226* -36,-214*", INK, 7), p["Face"].line("-14,-214* 36,-230*", INK, 7)
    p["Face"].cut("-92,-148* -66,-156 -20,-152 30,-158 52,-150* 24,-128 -24,-122 -72,-130", INK, line=0)
    p["Face"].cut("-56,-136 -24,-144 8,-134 -20,-124", "#C9687A", (2, -2), 0)
    p.pivots.update(RearArm=(52, -56))


@part("foe/Bellows")
def bellows(p):
    """The organ of the hollow. It knows one note, and holds it."""
    stone, pipe = "#8A83A6", "#B9BFC9"
    pipes = p["Top"]
    for x, top, w in ((-64, -236, 15), (70, -246, 15), (-34, -284, 17), (40, -296, 17), (2, -336, 19)):
        pipes.cut(f"{x - w},-150* {x - w},{top}* {x + w},{top}* {x + w},-150*", pipe, (6, -2), shade="#7F8796")
        pipes.cut(oval(x, top, w + 2, 6), "#5E5876", (0, 0), 4), pipes.cut(f"{x - w * .6:.0f},-196* {x},-210 {x + w * .6:.0f},-196* {x + w * .5:.0f},-190* {x - w * .5:.0f},-190*", INK, (0, 0), 0)
    p.pivots["Top"] = (2, -170)
    for layer, x in (("FrontLeg", -46), ("RearLeg", 46)):
        p[layer].cut(f"{x - 24},-48* {x + 24},-48* {x + 32},0* {x - 36},0*", dark(stone, .14), (4, -4))
    fist = "82,-168* 122,-160 146,-120 142,-78* 152,-48 132,-22 102,-28 94,-60* 100,-100 80,-126*"
    p["RearArm"].cut(fist, dark(stone, .1))
    f = p["Body"]
    f.cut("-92,-186* -70,-172* -40,-190* -8,-174* 26,-192* 58,-174* 92,-188* 104,-120 98,-50* 60,-36* -60,-36* -100,-50* -106,-120", stone)
    for spike in ("-92,-50* -70,-50* -84,-18*", "66,-46* 92,-50* 82,-12*"):
        f.cut(spike, stone, (2, -3), 4)
    scowl(p, ((-54, -146), (-2, -146)), "#9CE6DA", 16)
    f.line("-80,-170* -38,-158*", INK, 7), f.line("-18,-158* 24,-172*", INK, 7)
    f.cut("-84,-112* 40,-112* 46,-66* -80,-66*", dark(stone, .4), (0, 0))
    for i in range(7):
        x = -78 + i * 16.5
        f.cut(f"{x:g},-106* {x + 15:g},-106* {x + 15:g},-72* {x:g},-72*", CREAM, (1, -2), 3)
    for i in (0, 1, 3, 4, 5):
        x = -68 + i * 16.5
        f.flat(f"{x:g},-107* {x + 10:g},-107* {x + 10:g},-90* {x:g},-90*", INK)
    f.line("70,-140* 56,-118* 72,-100*", dark(stone, .45), 5)
    p["FrontArm"].cut(sided(fist, -1, -4), stone)
    p.pivots.update(FrontArm=(-92, -148), RearArm=(92, -148))


@part("foe/Lastbutton")
def lastbutton(p):
    """A dragon who once slept on gold. It has a button left, and guards it."""
    scale, belly, wing = "#4F9C8C", "#EBDDB0", "#C77F6A"
    ground = p["Ground"]
    ground.cut(oval(-112, -9, 40, 13), "#D98A7E", (2, -3)), ground.cut(oval(-112, -12, 26, 7), "#B9655F", (0, 0), 3)
    for x in (-120, -104):
        ground.flat(oval(x, -12, 4, 2.2), INK)
    tail = p["Tail"]
    tail.cut("76,-84 128,-70 160,-92 176,-136* 190,-158* 158,-168* 150,-140* 160,-142* 146,-112 116,-102 88,-118", scale, (4, -4))
    p["FarHind"].cut("74,-70* 110,-64 112,-28 122,0* 70,0* 78,-28", dark(scale, .2), (4, -4))
    p["NearHind"].cut("22,-78 70,-92 96,-58 76,-24* 84,0* 22,0* 38,-20 18,-44", scale)
    p["FarFore"].cut("-30,-80* -4,-76* -10,-30 -4,0* -52,0* -42,-16 -36,-36", dark(scale, .2), (4, -4))
    p["NearFore"].cut("-66,-84* -34,-80* -44,-34 -40,-4* -92,-8* -78,-24 -72,-40", scale, (4, -4))
    f = p["Body"]
    f.cut("10,-140* 14,-214 52,-262 116,-286* 108,-254* 152,-246* 126,-218* 152,-194* 112,-184* 110,-152* 72,-152* 48,-122*", wing)
    for bone in ("108,-254* 34,-140*", "126,-218* 44,-138*", "112,-184* 56,-134*"):
        f.line(bone, dark(wing, .4), 5)
    f.cut("-82,-178 -50,-196 -26,-166 -12,-132 44,-140 96,-112 100,-70 62,-44 -16,-40 -62,-56 -84,-104", scale)
    f.cut("-84,-168 -60,-158 -54,-110 -28,-70 24,-52 -16,-40 -62,-56 -86,-104", belly, (2, -3), 3)
    for y, x1, x2 in ((-138, -82, -62), (-112, -82, -56), (-86, -76, -40)):
        f.line(f"{x1},{y}* {x2},{y + 4}*", dark(belly, .35), 4)
    for x, y, a in ((-30, -174, -38), (-6, -142, -24), (26, -138, 4)):
        with f.at(x, y, a):
            f.cut("-12,4* 2,-22* 14,4*", wing, (2, -2), 3)
    back = p["HeadBack"]
    back.cut("-54,-216* -30,-268 2,-284* -8,-248 -22,-206*", belly, (3, -3))
    head = p["Head"]
    head.cut("-44,-160 -26,-196 -46,-230 -86,-236 -118,-216 -160,-206 -180,-184 -172,-162* -132,-150 -84,-146", scale)
    head.cut("-74,-230* -62,-274 -36,-296* -40,-256 -44,-224*", belly, (3, -3))
    head.cut("-176,-166* -132,-168 -100,-178* -96,-160 -124,-146 -160,-150", INK, line=0)
    for x in (-158, -138, -118):
        head.flat(f"{x - 7},-168* {x + 7},-170* {x},-155*", CREAM)
    head.flat(oval(-164, -188, 5, 4), INK), head.cut("-36,-200* -8,-206* -22,-190* -2,-180* -32,-176*", wing, (2, -2), 3)
    head.cut(oval(-92, -200, 15, 14), "#F6E6A6", (1, -2), 4)
    p["Eyes"].flat(oval(-95, -199, 4.5, 11), INK), p["EyesShut"].flat(oval(-92, -200, 14, 13), scale), p["EyesShut"].line("-104,-198* -92,-192 -80,-198*", INK, 5)
    p["Face"].line("-114,-222* -74,-214*", INK, 7)


@part("foe/Whatsisname")
def whatsisname(p):
    """Everybody has heard of him. Nobody remembers what he is called."""
    fur, face = "#E4EDF2", "#8FB0C8"
    shade = "#A9BFCF"
    for layer, x in (("FrontLeg", -46), ("RearLeg", 50)):
        p[layer].cut(f"{x - 26},-60* {x + 28},-60* {x + 34},-22* {x + 24},-26* {x + 22},0* {x - 40},0* {x - 34},-18 {x - 24},-24* {x - 36},-30*", fur, (4, -4), shade=shade)
    arm = "76,-208* 118,-208 150,-172 158,-120* 172,-118* 160,-92* 172,-84* 156,-62* 158,-34 134,-14 106,-26 102,-58* 90,-60* 100,-84* 86,-92* 96,-116* 78,-140*"
    p["RearArm"].cut(arm, fur, shade=shade), p["RearArm"].cut("158,-48 152,-20 132,-8 108,-20 104,-46 130,-56", face, (3, -4))
    f = p["Body"]
    for side in (-1, 1):
        f.cut(sided("44,-236* 82,-250 96,-284 88,-306* 120,-276 116,-236 80,-208*", side, 2), "#C9B48A", (3, -4))
    f.cut("-26,-262* -8,-276* 2,-262* 18,-280* 28,-258* 62,-250 90,-214* 108,-210* 100,-190* 116,-166* 104,-150* 120,-122* 106,-108* 116,-76* 98,-72* 92,-42* 66,-52* 44,-30* 16,-46* -8,-28* -34,-46* -60,-30* -78,-50* -98,-46* -98,-74* -114,-82* -104,-108* -116,-124* -104,-150* -112,-168* -98,-186* -100,-210* -82,-216 -56,-248", fur, shade=shade)
    f.cut("-74,-176 -62,-212 -26,-222 -8,-208 16,-222 44,-208 50,-170 26,-136 -18,-128 -58,-142", face, (4, -4))
    scowl(p, ((-42, -178), (6, -178)), "#F4F7F2", 16)
    f.line("-66,-202* -26,-190*", INK, 7), f.line("-8,-190* 30,-204*", INK, 7)
    f.cut("-48,-150* 16,-152* 10,-138 -14,-132 -40,-138", INK, line=0)
    for x in (-38, 2):
        f.flat(f"{x - 6},-137* {x + 6},-137* {x},-151*", CREAM)
    with f.at(44, -88, -7):
        f.cut("-34,-22* 34,-22* 34,22* -34,22*", CREAM, (2, -3)), f.flat("-32,-20* 32,-20* 32,-9* -32,-9*", HARM)
        f.line("-8,0 -2,-5 6,-1 0,8* 0,9*", INK, 4), f.flat(oval(0, 16, 2.6), INK)
    with p.at("FrontArm", 0, 0) as a:
        a.cut(sided(arm, -1, 2), fur, shade=shade), a.cut(sided("158,-48 152,-20 132,-8 108,-20 104,-46 130,-56", -1, 2), face, (3, -4))
    p.pivots.update(FrontArm=(-92, -184), RearArm=(94, -184))


@part("foe/Wrongway")
def wrongway(p):
    """The signpost of the pass. Its names have run off, as ink does, and it points with all the more conviction."""
    post, board, snow, ink = "#9A7658", "#C99F70", "#F4F7F2", "#4E5C86"
    p["Ground"].cut("-74,0* -66,-24 -36,-38 0,-44 40,-36 70,-22 78,0*", snow, shade="#A9C4D2")
    f = p["Body"]
    f.cut("-34,-18* -30,-236* 34,-236* 38,-18*", post)
    f.line("20,-222* 22,-180*", dark(post, .4), 4), f.line("-20,-62* -18,-36*", dark(post, .4), 4), f.line("22,-74* 24,-40*", dark(post, .4), 4)

    def sign(layer, points, drops):
        p[layer].cut(points, board, (4, -4))
        for x, y, h in drops:
            p[layer].cut(f"{x - 6},{y} {x + 6},{y} {x + 7},{y + h} {x},{y + h + 9} {x - 7},{y + h}", ink, (1, -2), 3)

    sign("RearArm", "26,-196* 128,-206* 164,-178* 130,-150* 30,-146*", ((70, -186, 18), (98, -182, 30)))
    p["RearArm"].cut("24,-198* 30,-212 62,-208 90,-216 128,-208* 126,-200* 70,-200*", snow, (2, -3), shade="#A9C4D2")
    sign("FrontArm", "-22,-158* -120,-178* -166,-152* -128,-116* -26,-108*", ((-64, -152, 12), (-92, -152, 26)))
    p["FrontArm"].cut("-20,-160* -28,-174 -60,-178 -90,-188 -122,-180* -120,-170* -70,-164*", snow, (2, -3), shade="#A9C4D2")
    h = p["Head"]
    h.cut("-62,-262* 48,-272* 82,-240* 52,-196* -60,-190*", board, (4, -4))
    h.cut("-66,-258* -56,-284 -26,-300 8,-304 38,-296 56,-268* 34,-258* 18,-264* 0,-250* -18,-262* -40,-248*", snow, (4, -5), shade="#A9C4D2")
    for x in (-32, 12):
        h.flat(oval(x, -232, 14, 13), INK), p["Eyes"].flat(oval(x - 2, -231, 7, 7), "#BFE3F5"), p["EyesShut"].line(f"{x - 7},-231* {x + 7},-231*", "#BFE3F5", 4)
    p["Face"].line("-54,-252* -18,-244*", INK, 6), p["Face"].line("0,-244* 36,-256*", INK, 6)
    p["Face"].line("-38,-206* -24,-212 -8,-206 8,-212 24,-207*", INK, 5)
    p.pivots.update(FrontArm=(-22, -134), RearArm=(26, -170))


@part("foe/Latecoach")
def latecoach(p):
    """It was a coach until midnight. It still means to be in time for the ball."""
    skin, rim = "#DC8442", "#9B4F62"
    top = p["Top"]
    top.cut("-14,-220* -18,-252 -40,-268* -30,-284* 2,-270 14,-220*", "#7FA25A", (3, -3))
    top.rod("6,-236* 40,-262 62,-244 52,-226 38,-236", "#7FA25A", 5)
    p.pivots["Top"] = (0, -214)
    for layer, x, r in (("RearLeg", 66, 42), ("FrontLeg", -62, 42)):
        w = p[layer]
        w.cut(oval(x, -r, r), rim, (4, -4)), w.cut(oval(x, -r, r * .72), dark("#E6D3AE", .1), (3, -3))
        for k in range(4):
            a = math.pi * k / 4 + .2
            w.line(f"{x - math.cos(a) * r * .7:.0f},{-r - math.sin(a) * r * .7:.0f}* {x + math.cos(a) * r * .7:.0f},{-r + math.sin(a) * r * .7:.0f}*", rim, 6)
        w.cut(oval(x, -r, 9), CREAM, (1, -2))
        p.pivots[layer] = (x, -r)
    lamp = p["RearArm"]
    lamp.rod("92,-150* 132,-168 140,-150*", INK, 4)
    lamp.cut("124,-146* 156,-146* 160,-124 152,-104* 128,-104* 120,-124", GLOW, (2, -3)), lamp.cut("122,-152* 158,-152* 162,-142* 118,-142*", rim, (1, -2), 3)
    f = p["Body"]
    for shape in ("-40,-216 -96,-196 -122,-140 -104,-76 -50,-56 -20,-90 -20,-190", "40,-216 98,-196 122,-140 104,-76 50,-56 20,-90 20,-190"):
        f.cut(shape, dark(skin, .1))
    f.cut("-30,-222 -68,-188 -80,-136 -66,-80 -24,-54 26,-54 66,-80 80,-136 66,-188 30,-222 0,-212", skin)
    f.line("-26,-212 -40,-176*", dark(skin, .3), 5), f.line("28,-212 42,-178*", dark(skin, .3), 5), f.line("0,-208* 0,-184*", dark(skin, .3), 5)
    for points in ("-66,-166* -20,-148* -34,-128 -58,-132*", "50,-170* 4,-148* 16,-128 44,-134*"):
        f.cut(points, INK, (0, 0), 3)
    for x in (-44, 26):
        p["Eyes"].flat(oval(x, -143, 8, 8), GLOW), p["EyesShut"].line(f"{x - 9},-142* {x + 9},-142*", GLOW, 4)
    f.cut("-74,-112* -52,-104* -40,-112* -20,-100* 0,-110* 20,-100* 36,-110* 58,-112* 40,-78* 26,-86* 12,-70* -10,-80* -28,-70* -46,-84* -58,-80*", GLOW, (0, 0), 4)
    f.flat("-40,-88* -20,-80* 6,-82* 24,-90* 10,-94 -20,-92", "#F08A4B")
    f.rod("-112,-62* -60,-46 60,-46 114,-62*", rim, 8)
    arm = p["FrontArm"]
    arm.rod("-96,-140* -128,-160 -140,-134*", "#7FA25A", 6)
    arm.cut(oval(-142, -112, 26), CREAM, (3, -3)), arm.line("-142,-112* -142,-130*", INK, 4), arm.line("-142,-112* -132,-120*", INK, 4), arm.flat(oval(-142, -112, 3.5), INK)
    p.pivots.update(FrontArm=(-98, -140), RearArm=(94, -150))


@part("foe/Crumblehouse")
def crumblehouse(p):
    """Two children have nibbled at it. It has been nibbling back ever since."""
    cake, icing, pink = "#A96F45", "#FBF1E2", "#D9768C"
    for layer, x in (("FrontLeg", -44), ("RearLeg", 48)):
        p[layer].rod(f"{x},-58* {x - 8},-32* {x},-8*", "#D9A05A", 9)
        p[layer].cut(f"{x - 8},-14* {x + 10},-14* {x + 24},0* {x + 4},-4* {x - 4},0* {x - 12},-4* {x - 34},0*", "#D9A05A", (2, -3))
    top = p["Top"]
    top.cut("44,-312* 82,-312* 82,-220* 44,-236*", dark(cake, .12)), top.cut("36,-326 62,-336 90,-326 90,-306* 76,-298* 62,-310* 48,-298* 36,-306*", icing, (3, -3), shade="#D8C3BC")
    p.pivots["Top"] = (62, -230)
    cane = lambda layer, side: (p[layer].rod(sided("92,-132* 136,-120 148,-84 148,-30*", side), CREAM, 14),
                                [p[layer].line(sided(points, side), HARM, 7) for points in ("108,-134* 114,-118*", "130,-120* 126,-106*", "154,-94* 142,-84*", "155,-68* 142,-58*", "155,-42* 142,-32*")])
    cane("RearArm", 1)
    f = p["Body"]
    f.cut("-88,-174* 0,-236* 88,-174* 96,-50* -94,-50*", cake)
    f.cut("0,-290 30,-270* 76,-218 126,-158* 112,-136* 96,-146* 80,-128* 62,-150* 0,-212* -62,-150* -80,-128* -96,-146* -112,-136* -126,-158* -78,-216 -30,-268*", icing, shade="#D8C3BC")
    for x, y, c in ((-92, -168, pink), (-62, -204, "#7FA25A"), (-30, -240, HARM), (4, -268, "#5E9CC4"), (36, -238, pink), (66, -206, HARM), (94, -170, "#7FA25A")):
        f.cut(oval(x, y, 10), c, (2, -3), 3)
    for x in (-44, 12):
        f.cut(box(x - 20, -166, 40, 36, 5), icing, (0, 0)), f.cut(box(x - 14, -160, 28, 24, 3), GLOW, (0, 0), 3)
        p["Eyes"].flat(oval(x - 4, -147, 5, 9), INK), p["EyesShut"].cut(box(x - 14, -160, 28, 24, 3), pink, (0, 0), 3)
    f.line("-72,-184* -26,-172*", INK, 7), f.line("-6,-172* 40,-186*", INK, 7)
    f.cut("-66,-56* -68,-96 -48,-118 -14,-122 20,-118 38,-96 36,-56*", icing, (0, 0)), f.cut("-54,-54* -56,-92 -40,-106 -14,-110 12,-106 26,-92 24,-54*", INK, (0, 0), 3)
    f.flat("-42,-54* -44,-76 -26,-66* -14,-92 -2,-68* 12,-78 14,-54*", "#F08A4B"), f.flat("-24,-54* -14,-76 0,-54*", GLOW)
    for x in (-40, -22, -4, 12):
        f.flat(f"{x - 7},-107* {x + 7},-107* {x},-92*", CREAM)
    f.cut(oval(66, -92, 12), pink, (2, -3), 3)
    cane("FrontArm", -1)
    p.pivots.update(FrontArm=(-92, -130), RearArm=(92, -130))
