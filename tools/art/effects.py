"""Projectiles, flashes and other effects in battles: flat shapes without an outline, drawn around their own centre."""
from icons import star
from paper import *


def flats(*parts):
    def make():
        f = Figure()
        for shape, color, *opacity in parts:
            f.flat(shape, color, *opacity)
        return f
    return make


LEAF = "0,12* 9,-2 0,-14* -9,-2"


def slash(color):
    return flats(("-46,-62* 14,-46 40,2 12,48 -40,66* 2,34 16,2 -2,-34", color), ("-24,-52* 16,-36 33,2 14,38 -20,56* 12,28 22,2 8,-30", CREAM))


def burst(color):
    return flats((star(0, 0, 48, 22, 9), color), (star(0, 0, 28, 13, 9, -70), CREAM))


def orb(color):
    return flats((oval(0, 0, 20), color), ("-58,0* -14,-17 -6,0 -14,17", color, .6), (oval(4, -3, 11), pale(color, .6)), (oval(8, -7, 4), CREAM))


def arrow():
    f = Figure(.6)
    f.rod("-44,0* 30,0*", WOOD, 5)
    f.cut("28,-9* 50,0* 28,9*", STEEL, (2, -2))
    f.cut("-52,-10* -34,-10* -26,0* -34,10* -52,10* -44,0*", CREAM, (2, -2))
    return f


def by_element(name, make):
    return {f"{name}-{element}": make(color) for element, color in ELEMENT.items()}


EFFECTS = {
    **by_element("slash", lambda c: slash(pale(c, .3))),
    **by_element("burst", burst),
    **by_element("orb", orb),
    "arrow": arrow,
    "shadow": flats((oval(0, 0, 42, 7.5), "#12303A", .28)),
    "spark": flats((star(0, 0, 12, 4, 4), CREAM)),
    "dust": flats((oval(0, 0, 9), CREAM, .7)),
    "leaf": flats((LEAF, HEALTH)),
    "leaf-amber": flats((LEAF, "#D8763F")),
    "scrap-blue": flats(("-9,-6* 8,-5* 9,6* -8,5*", TIER["rare"])),
    "scrap-cream": flats(("-8,-7* 9,-3* 8,7* -9,3*", CREAM)),
    "scrap-red": flats(("-10,-4* 7,-7* 10,4* -7,7*", HARM)),
    "plus": flats(("-4,-12* 4,-12* 4,-4* 12,-4* 12,4* 4,4* 4,12* -4,12* -4,4* -12,4* -12,-4* -4,-4*", "#C9F2B4")),
    "snow": flats((oval(0, 0, 4), "#FFFFFF", .85)),
    "star": flats((star(0, 0, 14, 6, 5), CREAM)),
    "drop": flats(("0,-15* 10,3 0,14 -10,3", pale(ELEMENT["water"], .2)), (oval(3, 3, 2.5, 4), CREAM, .8)),
    "rock": flats(("-13,6* -9,-8* 3,-12* 13,-3* 10,10* -6,11*", dark(ELEMENT["earth"], .2)), ("-7,-6* 3,-10* 11,-2* 4,5* -5,3*", pale(ELEMENT["earth"], .25))),
    "bolt": flats(("6,-44* -20,4* -3,4* -12,44* 20,-8* 3,-8* 18,-44*", "#8FD3E2"), ("6,-34* -10,-1* 4,-1* -3,22* 11,-13* -3,-13* 10,-34*", CREAM)),
    "smoke": flats(("-20,10 -24,-2 -14,-12 -4,-18 10,-16 20,-8 24,4 16,14 0,17", "#8E8490", .75), ("-12,2 -8,-9 4,-12 14,-4 10,6 -2,9", "#B9AFB6", .75)),
    "shield": lambda: _shield(),
    "ring": lambda: _ring(),
    "light": flats((oval(0, 0, 84), "#F6C544", .35), (oval(0, 0, 64), "#FFE9A8", .6)),
    "hindered": lambda: _hindered(),
    "tail": lambda: _tail(),
}


def _shield():
    """Draws a bubble that is large enough for a hero."""
    f = Figure()
    f.flat(oval(0, 0, 70, 84), pale(SKY, .3), .22)
    f.line(oval(0, 0, 70, 84), pale(SKY, .6), 5)
    f.line("-48,-34 -34,-56 -14,-68", CREAM, 7)
    return f


def _ring():
    f = Figure()
    f.line(oval(0, 0, 40, 12), CREAM, 5)
    return f


def _hindered():
    """Draws an arrow that points down, shown beside fighters who are hindered by a rule."""
    shape = "0,12* 11,-1* 5,-1* 5,-12* -5,-12* -5,-1* -11,-1* 0,12*"
    f = Figure()
    f.flat(shape, HARM)
    f.line(shape, INK, 5)
    return f


def _tail():
    """Draws the tail of a balloon. Its outline continues that of the balloon."""
    f = Figure()
    f.flat("-13,29* -4,53* 13,29*", CREAM)
    f.line("-11.6,32.5* -4,53* 10.6,32.5*", INK, 4.5)
    return f
