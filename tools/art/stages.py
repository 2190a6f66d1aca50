"""A little paper theatre in the colour of each tier, behind a hero shown large. The hero stands on its pivot."""
from lands import hills, sheet, tree
from paper import *

W, H = 948, 580
FEET = (W / 2 - 8, H - 54)


def arch(half, top, color):
    """A wall with a round doorway."""
    m, base = W / 2, top + half
    round_part = " ".join(f"{m + math.cos(a) * half:.0f},{base - math.sin(a) * half:.0f}" for a in (math.radians(k * 15) for k in range(1, 12)))
    return sheet(f"-40,-40* {W + 40},-40* {W + 40},{H + 40}* {m + half:.0f},{H + 40}* {m + half:.0f},{base:.0f}* {round_part} {m - half:.0f},{base:.0f}* {m - half:.0f},{H + 40}* -40,{H + 40}*", color)


def stage(color):
    ridge = lambda tops, c: sheet(hills(W, H, [H - t for t in tops]), c)
    m = W / 2
    out = fill(box(0, 0, W, H), pale(color, .88)) + "".join(fill(oval(m, H * .5, r), CREAM, 'opacity=".55"') for r in (150, 105))
    out += ridge((170, 210, 176, 200, 232, 190, 214, 180), pale(color, .74))
    out += sheet(f"{m - 226},{H}* {m - 226},{H - 262}* {m - 206},{H - 300}* {m - 186},{H - 262}* {m - 186},{H - 236}* {m - 168},{H - 236}* {m - 168},{H - 306}* {m - 144},{H - 352}* {m - 120},{H - 306}* {m - 120},{H}*", pale(color, .64))
    out += fill(box(m - 150, H - 290, 12, 24, 6), pale(color, .9)) + fill(box(m - 212, H - 246, 11, 20, 5), pale(color, .9))
    out += ridge((150, 140, 190, 170, 130, 160, 186, 150), pale(color, .52))
    for half, top, c in ((H * .56, 26, pale(color, .58)), (H * .68, -20, pale(color, .3)), (H * .81, -70, color)):
        out += arch(half, top, c)
    out += ridge((100, 86, 112, 122, 110, 84, 104), pale(color, .22))
    for x, y, s in ((70, H - 74, 1.15), (158, H - 62, .8), (W - 66, H - 72, 1.2), (W - 156, H - 60, .85)):
        out += tree(x, y, s, dark(color, .28))
    return out + ridge((46, 58, 44, 40, 46, 60, 48), color) + fill(oval(m, H - 52, 129, 18), "#12303A", 'opacity=".3"')
