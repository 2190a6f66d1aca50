"""The workshop from inside, with the smith at his anvil and his works on the wall. Narrow windows show the lower part."""
from cast import file_of, standing
from held import bow, hammer, orb, sword
from items import coat, mail, tinted, worn
from moods import mood_of
from props import *
from shrine import wish

W, H = 1008, 780
FLOOR = 706             # position of the smith
WALL, BEAM, STONES = "#A27B72", "#74503F", "#75616E"
PEN, SIZE = .62, 1.75
ANVIL = (530, FLOOR)


def bricks(x1, y1, x2, y2, color, width=62, height=30):
    """Draws some of the stones of a wall."""
    out = ""
    for n, y in enumerate(range(y1, y2, height)):
        for i, x in enumerate(range(x1 - (n % 2) * width // 2, x2, width)):
            if (i * 5 + n * 3) % 7 in (0, 3) and x >= x1 and x + width <= x2:
                out += fill(box(x + 4, y + 4, width - 8, height - 8, 5), color)
    return out


def glow(x, y, r):
    """Returns the light of the fire on the ground."""
    return "".join(fill(oval(x, y, r * k, r * k * .17), "#FFD9A0", f'opacity="{o}"') for k, o in ((1, .16), (.7, .18), (.42, .2)))


def hearth(x, base):
    """Draws a stone chimney with a fire."""
    flue = f"{x - 150},{base}* {x - 150},{base - 270}* {x - 104},{base - 350}* {x - 84},-40* {x + 84},-40* {x + 104},{base - 350}* {x + 150},{base - 270}* {x + 150},{base}*"
    ledge = lambda y, h: sheet(f"{x - 168},{y}* {x - 168},{y - h}* {x + 168},{y - h}* {x + 168},{y}*", pale(STONES, .2))
    mouth = f"{x - 96},{base}* {x - 96},{base - 110} {x},{base - 206} {x + 96},{base - 110} {x + 96},{base}*"
    out = sheet(flue, STONES) + clip(flue, bricks(x - 140, 20, x + 140, base, pale(STONES, .12))) + ledge(base - 252, 30)
    out += fill(mouth, "#3A2736") + clip(mouth, light(x, base - 30, 190, "#F2A25C", 1.7))
    f = Figure(0)
    with f.at(x, base - 6, 0, 1.7):
        f.flat("0,0 -34,-8 -38,-34* -26,-26* -22,-62* -6,-42* 4,-92* 18,-48* 28,-58* 36,-24 24,-2", EMBER), f.flat("0,0 -20,-8 -16,-30* -8,-22* 2,-58* 12,-24* 20,-12", GLOW), f.flat("0,0 -9,-8 2,-30* 10,-8", CREAM)
    return out + f.svg() + ledge(base + 10, 30)


def window(x, y):
    """Draws a window with an evening sky."""
    arch = lambda half, top, low: f"{x - half},{low}* {x - half},{y - 40} {x},{top} {x + half},{y - 40} {x + half},{low}*"
    view = sky(W, H, "#35566E", "#8FB0B4") + stars(((x - 26, y - 52, 1), (x + 30, y - 20, .8))) + land(W, H, *[y + 44 + (i % 3) * 16 for i in range(9)], "#3D6673")
    bars = fill(box(x - 4, y - 110, 8, 210), BEAM) + fill(box(x - 70, y - 4, 140, 8), BEAM)
    return sheet(arch(80, y - 124, y + 100), BEAM) + clip(arch(66, y - 108, y + 96), view + bars) + sheet(f"{x - 92},{y + 120}* {x - 92},{y + 98}* {x + 92},{y + 98}* {x + 92},{y + 120}*", pale(BEAM, .15))


def room():
    out = fill(box(0, 0, W, H), WALL) + bricks(340, 70, 990, 640, mix(WALL, DUSK, .08), 84, 40) + light(170, 560, 700, "#FFD09A", .75)
    out += sheet(f"-40,-40* {W + 40},-40* {W + 40},56* -40,56*", BEAM) + sheet(f"318,-40* 350,-40* 350,{H}* 318,{H}*", BEAM) + sheet(f"964,-40* 996,-40* 996,{H}* 964,{H}*", BEAM)
    return out + window(520, 354) + hearth(150, 650) + land(W, H, 644, 644, 644, 644, "#C89F80") + land(W, H, 752, 748, 754, 748, "#B48A6B") + glow(200, 706, 330)


def anvil(f):
    """Draws the anvil on its block. Its surface is 118 above the ground."""
    f.cut("-52,0* -46,-58* 46,-58* 52,0*", LEATHER, (6, -4)), f.line("-50,-16* 50,-16*", dark(LEATHER, .35), 5), f.line("-48,-42* 48,-42*", dark(LEATHER, .35), 5)
    f.cut("-40,-58* -30,-74* -18,-84* -18,-94* 18,-94* 18,-84* 30,-74* 40,-58*", "#7F8A92", (4, -4))
    f.cut("-62,-118* 96,-118* 74,-100 40,-92* -44,-92* -62,-104*", STEEL, (4, -5))


def blade(f):
    """Draws a glowing blade."""
    f.cut("-9,-8* 9,-8* 9,-92* 0,-116* -9,-92*", "#F08A4B", (4, 0), shade=HARM), f.flat("-3,-30* 4,-30* 4,-92* 0,-100* -3,-92*", GLOW)
    f.cut(box(-5, -12, 10, 34, 3), LEATHER, (2, 0))


def sparks(x, y):
    return "".join(place(x + a, y + b, fill("0,-9* 2.6,-2.6* 9,0* 2.6,2.6* 0,9* -2.6,2.6* -9,0* -2.6,-2.6*", c), s)
                   for a, b, s, c in ((-52, -40, 1.2, GLOW), (-16, -66, .9, CREAM), (26, -50, 1.3, GLOW), (62, -26, .9, CREAM), (92, -52, 1.1, GLOW), (58, -82, .8, CREAM)))


def thing(make, x, y, scale=SIZE, angle=0, owner="Bram"):
    """Draws an item with the smith's pen, in the colours of its owner."""
    f = Figure(PEN * SIZE / scale)
    with f.at(x, y, angle, scale):
        make(f)
    return tinted(f.svg(), file_of(owner).attrib)


def held_by(make, owner):
    return lambda f: make(f, PALETTE[file_of(owner).get("accent")])


def board(*things):
    """Draws the board with finished items on pegs."""
    return sheet("664,300* 664,264* 948,264* 948,300*", "#B98A5E") + "".join(fill(oval(x, 282, 7), INK) for x in (708, 806, 904)) + "".join(things)


def bench(f):
    """Draws the bench with a lamp."""
    for x in (-96, 96):
        f.rod(f"{x},-86* {x * 1.1:g},0*", WOOD, 11)
    f.cut(box(-126, -104, 252, 22, 5), "#C08A5A", (4, -4))
    with f.at(64, -182, 0, 1.5):
        storm_lamp(f)
    f.cut("-98,-104* -88,-128 -66,-140* -50,-126 -34,-132* -14,-104*", "#8FA0A8", (5, -4)), f.flat("-74,-130* -64,-134* -58,-120* -70,-116*", pale(SKY, .4))


def smith(piece):
    """Draws Bram as the smith."""
    out = fill(oval(300, FLOOR, 122, 16), NIGHT, 'opacity=".25"') + fill(oval(ANVIL[0] + 14, FLOOR, 122, 16), NIGHT, 'opacity=".25"') + fill(oval(820, FLOOR - 14, 140, 14), NIGHT, 'opacity=".25"')
    out += drawn(bench, 820, FLOOR - 14, 1, PEN * SIZE) + drawn(anvil, *ANVIL, 1.5, PEN * SIZE / 1.5) + piece
    strike = both(mood_of("Human", "Glad"), holding(lambda f: hammer(f, HARM)))
    return out + standing("Bram", 296, FLOOR, SIZE, pen=PEN, shadow=0, mood=strike, pose={"FrontArm": (-64, 10, -8), "Hand": (96,), "Head": (4,), "RearArm": (-14,)})


def weapons():
    wall = board(thing(held_by(sword, "Thessaly"), 708, 294, angle=180), thing(held_by(bow, "Lirael"), 806, 384), thing(held_by(orb, "Aldous"), 896, 404, 1.35))
    return room() + wall + smith(thing(blade, 490, FLOOR - 190, 1.35, 90) + sparks(570, FLOOR - 196))


def armour():
    wall = board(thing(coat, 722, 368, owner="Pip"), thing(worn("headgear/Hat"), 874, 540, 1.05, owner="Aldous"))
    return room() + wall + smith(thing(mail, 594, FLOOR - 246, 1.55, owner="Odile") + sparks(606, FLOOR - 326))


def order():
    """The workshop at night: the smith makes rare items by the light of a wish lantern."""
    out = room() + fill(box(0, 0, W, H), "#2A2448", 'opacity=".52"') + light(720, 420, 430, "#FFC79A", .85)
    return out + smith(thing(blade, 490, FLOOR - 190, 1.35, 90)) + drawn(lambda f: wish(f, 150), 720, -22, 2.4, .45)


WORKSHOP = {"Weapons": weapons, "Armour": armour, "Order": order}
