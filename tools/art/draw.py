#!/usr/bin/env python3
"""Draws the game's vector art anew: python3 tools/art/draw.py [heroes|foes|icons|lands|effects|items|places|title ...]

Nothing but Python itself is needed. Each file keeps its size in design pixels and, as "data-pivot", the point that
stands on its object's place.
"""
import sys

import bodies, bosses, creeps, headgear, held, paper, parts, title, wilds
from effects import EFFECTS
from foes import FOES
from heroes import HEROES, SHOULDER, SIZE, hero
from icons import ICONS, icon_figure
from items import items
from lands import H, cut_layers
from places import PLACES

FLIGHT_SIZE = .62  # projectiles are small beside those who throw them
ART = paper.ROOT / "art"


def write(name, svg, x1, y1, x2, y2, scale=1.0, pivot=(0, 0)):
    file = ART / f"{name}.svg"
    file.parent.mkdir(parents=True, exist_ok=True)
    w, h = x2 - x1, y2 - y1
    file.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{x1:g} {y1:g} {w:g} {h:g}" width="{w * scale:g}" height="{h * scale:g}" '
                    f'data-pivot="{(pivot[0] - x1) * scale:g} {(pivot[1] - y1) * scale:g}">{svg}</svg>\n')


def rounded(svg, x, y, side):
    """Cut to a square with the round corners of a cell."""
    r = side * .13
    edge = f"M{x + r:g},{y:g}h{side - 2 * r:g}a{r:g},{r:g} 0 0 1 {r:g},{r:g}v{side - 2 * r:g}a{r:g},{r:g} 0 0 1 {-r:g},{r:g}h{2 * r - side:g}a{r:g},{r:g} 0 0 1 {-r:g},{-r:g}v{2 * r - side:g}a{r:g},{r:g} 0 0 1 {r:g},{-r:g}Z"
    return f'<clipPath id="cell"><path d="{edge}"/></clipPath><g clip-path="url(#cell)">{svg}</g>'


def draw_heroes():
    for name, traits in HEROES.items():
        paper.restart_ids()
        size = .74 * SIZE.get(traits["race"], 1)
        figure, arm = hero(**traits)
        # The arm's wide outline lies behind the whole figure.
        write(f"heroes/{name}/body", "".join(figure.rim + figure.parts), *figure.bounds, size)
        write(f"heroes/{name}/arm", "".join(arm.parts), *arm.bounds, size, SHOULDER)
        write(f"heroes/{name}/arm-rim", "".join(arm.rim), *arm.bounds, size, SHOULDER)
        whole = "".join(figure.rim + arm.rim + figure.parts + arm.parts)
        x1, y1, x2, y2 = (f(a, b) for f, a, b in zip((min, min, max, max), figure.bounds, arm.bounds))
        write(f"heroes/{name}/whole", whole, x1, y1, x2, y2)
        write(f"heroes/{name}/face", rounded(whole, -74, -206, 166), -74, -206, 92, -40)


def draw_parts():
    for name in parts.PARTS:
        paper.restart_ids()
        part = parts.draw(name)
        x1, y1, x2, y2 = part.bounds
        file = paper.ROOT / "figures" / "parts" / f"{name}.svg"
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{x1} {y1} {x2 - x1} {y2 - y1}">{part.svg()}</svg>\n')


def draw_foes():
    for name, (figure, size) in FOES.items():
        paper.restart_ids()
        f = figure()
        write(f"foes/{name}", f.svg(), *f.bounds, size * .74)
        x1, y1, x2, _ = f.bounds
        side = min(x2 - x1, 190)
        middle = (x1 + x2) / 2
        write(f"foes/{name}-face", rounded(f.svg(), middle - side / 2, y1, side), middle - side / 2, y1, middle + side / 2, y1 + side)


def draw_icons():
    for name in ICONS:
        paper.restart_ids()
        write(f"icons/{name.replace(' ', '-')}", icon_figure(name).svg(), -26, -26, 26, 26)


def draw_lands():
    for name, (svg, w, top, end) in cut_layers():
        paper.restart_ids()
        write(f"lands/{name}", svg(), 0, top, w, end, 1, (w / 2, H))


def draw_items():
    for name, svg, (x, y, side) in items():
        write(f"items/{name}", svg, x, y, x + side, y + side, 52 / side)


def draw_title():
    for name, make in title.LAYERS.items():
        paper.restart_ids()
        write(f"title/{name}", make(), 0, 0, title.W, title.H)


def draw_effects():
    for name, make in EFFECTS.items():
        paper.restart_ids()
        f = make()
        write(f"effects/{name}", f.svg(), *f.bounds, FLIGHT_SIZE if name.startswith(("orb", "arrow")) else 1)


def draw_places():
    for name, make in PLACES.items():
        paper.restart_ids()
        f = paper.Figure(.9)
        make(f)
        write(f"places/{name}", f.svg(), *f.bounds, 1.5)


DRAWINGS = {"parts": draw_parts, "heroes": draw_heroes, "foes": draw_foes, "icons": draw_icons, "lands": draw_lands, "effects": draw_effects, "items": draw_items, "places": draw_places, "title": draw_title}

if __name__ == "__main__":
    for kind in sys.argv[1:] or DRAWINGS:
        DRAWINGS[kind]()
