"""The windows in the list of the tower's floors. The night is a picture behind them, and the game moves the moon."""
from lands import hills, sheet
from props import *

H = 198
WINDOW, BALCONY = 230, 330     # the second one is for each tenth floor
STONE = "#A3A8CF"


def night():
    i = new_id()
    sky_down = f'<linearGradient id="{i}" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#232C57"/><stop offset="1" stop-color="#7C7FB4"/></linearGradient>'
    return sky_down + fill(box(0, 0, BALCONY, H), f"url(#{i})") + stars(((92, 52, .9), (136, 96, .6), (214, 44, .7), (262, 84, .9), (180, 24, .6), (60, 100, .7), (296, 58, .7)))


def opening(x, half, top):
    """Returns a round-topped opening in a wall. Its points run in the opposite direction to those of the wall, which makes it a hole."""
    return f"M{x - half},{H - 26}h{2 * half}V{top + half}a{half},{half} 0 0 0 {-2 * half},0Z"


def wall(width, *openings):
    """Draws the building behind the window, then the wall with its sill and some of its stones."""
    out = sheet(hills(width, H, [158, 146, 154, 140, 152, 144, 158]), "#4C5584")
    out += sheet(box(-30, -30, width + 60, H + 60) + "".join(opening(*o) for o in openings), STONE)
    reach = max(abs(x - width / 2) + half for x, half, _ in openings) + 12
    return out + sheet(box(width / 2 - reach, H - 32, 2 * reach, 16, 4), pale(STONE, .4))


def stones(*places):
    return "".join(fill(box(x, y, w, 12, 4), dark(STONE, .14)) for x, y, w in places)


def window():
    return wall(WINDOW, (WINDOW / 2, 66, 16)) + stones((10, 40, 26), (18, 92, 20), (194, 62, 26), (200, 120, 18), (8, 144, 22))


def balcony():
    return wall(BALCONY, (BALCONY / 2, 78, 10), (BALCONY / 2 - 119, 27, 66), (BALCONY / 2 + 119, 27, 66)) + stones((14, 26, 30), (60, 38, 22), (286, 24, 30), (254, 40, 18))


# For each picture: its width.
PICTURES = {"night": (night, BALCONY), "window": (window, WINDOW), "balcony": (balcony, BALCONY)}
