#!/usr/bin/env python3
"""Draws the game's vector art anew: python3 tools/art/draw.py [parts|icons|items|effects|lands|places|shrine|stages|title ...]

Nothing but Python itself is needed. Each file keeps its size in design pixels and, as "data-pivot", the point that
stands on its object's place.
"""
import sys

import bodies, bosses, creeps, headgear, held, maps, paper, parts, shrine, stages, title, wilds
from effects import EFFECTS
from icons import ICONS, icon_figure
from items import items
from landmarks import LANDMARKS
from lands import H, cut_layers
from places import PLACES
from skills import SKILLS
from spells import SPELLS
from tokens import CURRENCIES, KINDS

FLIGHT_SIZE = .62  # projectiles are small beside those who throw them
ART = paper.ROOT / "art"


def write(name, svg, x1, y1, x2, y2, scale=1.0, pivot=(0, 0)):
    file = ART / f"{name}.svg"
    file.parent.mkdir(parents=True, exist_ok=True)
    w, h = x2 - x1, y2 - y1
    file.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{x1:g} {y1:g} {w:g} {h:g}" width="{w * scale:g}" height="{h * scale:g}" '
                    f'data-pivot="{(pivot[0] - x1) * scale:g} {(pivot[1] - y1) * scale:g}">{svg}</svg>\n')


def draw_parts():
    for name in parts.PARTS:
        paper.restart_ids()
        part = parts.draw(name)
        x1, y1, x2, y2 = part.bounds
        file = paper.ROOT / "figures" / "parts" / f"{name}.svg"
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{x1} {y1} {x2 - x1} {y2 - y1}">{part.svg()}</svg>\n')


def draw_icons():
    for folder, icons in (("icons", ICONS), ("skills", SKILLS | SPELLS), ("currencies", CURRENCIES), ("kinds", KINDS)):
        for name, steps in icons.items():
            paper.restart_ids()
            write(f"{folder}/{name.replace(' ', '-')}", icon_figure(steps).svg(), -26, -26, 26, 26)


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


def draw_stages():
    for tier, color in paper.TIER.items():
        paper.restart_ids()
        write(f"stages/{tier.capitalize()}", stages.stage(color), 0, 0, stages.W, stages.H, 1, stages.FEET)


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


def draw_shrine():
    paper.restart_ids()
    write("shrine/hall", shrine.hall(), 0, 0, shrine.W, shrine.H)
    frame = paper.Figure()
    shrine.lantern(frame)
    write("shrine/lantern", frame.svg(), -110, -250, 110, 190)
    write("shrine/lantern-paper", paper.fill(shrine.BODY, "#FFFFFF"), -110, -250, 110, 190)


def draw_maps():
    for name, make, top in maps.tiles():
        paper.restart_ids()
        write(f"maps/{name}", make(), 0, top, maps.W, top + maps.TILE + 2)  # they overlap a little
    paper.restart_ids()
    write("maps/veil", maps.veil(), 0, 0, 420, 150)
    for name, make in LANDMARKS.items():
        paper.restart_ids()
        f = paper.Figure(.4)
        make(f)
        write(f"maps/{name}", f.svg(), *f.bounds, 3)


DRAWINGS = {"parts": draw_parts, "icons": draw_icons, "items": draw_items, "effects": draw_effects,
            "lands": draw_lands, "places": draw_places, "shrine": draw_shrine, "maps": draw_maps, "stages": draw_stages, "title": draw_title}

if __name__ == "__main__":
    for kind in sys.argv[1:] or DRAWINGS:
        DRAWINGS[kind]()
