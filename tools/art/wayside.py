"""The place of the loot box: beside the road, among lost things. Narrow windows show the lower part."""
from props import *

W, H = 1008, 934


def signpost(f):
    f.rod("0,6* 0,-250*", WOOD, 13)
    f.cut("-18,-246* 96,-246* 120,-224* 96,-202* -18,-202*", "#C08A5A", (4, -4)), f.cut("18,-190* -84,-190* -106,-170* -84,-150* 18,-150*", "#B97F52", (4, -4))
    for line in ("6,-232* 74,-232*", "6,-217* 58,-217*", "-70,-177* -6,-177*", "-70,-163* -20,-163*"):
        f.line(line, dark(WOOD, .35), 4)


def boot(f):
    f.cut("-30,-92* 20,-92* 22,-40 66,-26 72,0* -28,0* -24,-46", LEATHER, (5, -5)), f.cut("-36,-98* 26,-98* 24,-78* -34,-78*", "#B98A5E", (3, -3)), f.line("-26,-10* 70,-10*", INK, 4)


def umbrella(f):
    f.rod("0,0* 0,104 16,116 28,102*", WOOD, 6)
    f.cut("-92,8* -74,-44 0,-78 74,-44 92,8* 62,-4 46,8* 22,-4 0,8* -22,-4 -46,8* -62,-4", HARM, (5, -5))
    f.line("-46,8* -26,-52 0,-76*", dark(HARM, .35), 4), f.line("46,8* 26,-52 0,-76*", dark(HARM, .35), 4)


def glove(f):
    f.cut("-26,30* -24,-10 -38,-26 -26,-40 -12,-24* -16,-62 -2,-66 4,-34* 12,-64 26,-58 22,-28* 34,-44 44,-34 30,-2 26,30*", ELEMENT["water"], (4, -4)), f.cut("-32,26* 32,26* 32,46* -32,46*", CREAM, (2, -3))


def wayside():
    ridge = lambda *tops_and_color: land(W, H, *tops_and_color)
    out = sky(W, H * .7, "#8FCBC6", "#FBE9C4") + "".join(fill(oval(W / 2, 450, r), "#FFF3D2", f'opacity="{o}"') for r, o in ((330, .3), (240, .4), (160, .8)))
    out += cloud(180, 300, 1.3) + cloud(850, 250, 1)
    out += ridge(610, 560, 600, 540, 600, 550, 610, "#B4D8C4") + ridge(680, 640, 660, 630, 664, 640, 676, "#9CCAB0")
    for x, y, s, c in ((60, 700, 1.9, "#6BA883"), (196, 690, 1.2, "#7FB48E"), (816, 690, 1.3, "#7FB48E"), (950, 704, 2, "#6BA883")):
        out += tree(x, y, s, c)
    out += ridge(704, 690, 712, 700, 708, 690, 704, "#B9D08F")
    out += fill(f"430,690* 560,692* 640,760 880,820 1060,{H + 40}* -60,{H + 40}* 120,820 380,760", "#EBDDB4") + f'<path d="{as_path("430,690* 380,760 120,820 -60,974*", False)}" fill="none" stroke="#D9C792" stroke-width="6"/>' \
        + f'<path d="{as_path("560,692* 640,760 880,820 1060,974*", False)}" fill="none" stroke="#D9C792" stroke-width="6"/>'
    for make, x, y, size, turn in ((signpost, 152, 786, 1, 0), (boot, 118, 898, .85, 0), (umbrella, 884, 722, .8, -24), (glove, 920, 872, .72, 16)):
        out += fill(oval(x, y + (92 if make is umbrella else 26 if make is glove else 2), 58, 8), NIGHT, 'opacity=".22"') + drawn(make, x, y, size, .75, turn)
    return out
