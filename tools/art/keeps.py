"""Landscapes of the places that pay. Each has its building at CENTRE, where its keeper stands."""
from fairs import *
from places import PLACES
from wilds import spire


def building(name, s=1.7):
    """Returns the building from the map, drawn as paper without outlines."""
    def draw():
        f = Figure(0)
        PLACES[name](f)
        return place(CENTRE, 212, f.svg(), s)
    return draw


def sheaf(x, y, s, color):
    """Draws a sheaf of corn."""
    return sheet(moved("-16,0* -7,-24 -24,-56* -10,-50* -4,-64* 4,-52* 12,-62* 14,-48* 26,-54* 7,-24 16,0*", x, y, s), color) + fill(box(x - 9 * s, y - 28 * s, 18 * s, 7 * s, 3), "#A9795A")


def apple_tree(x, y, s, color):
    out = tree(x, y, s, color)
    return out + "".join(fill(oval(x + a * s, y + b * s, 5.5 * s), "#D4502F") for a, b in ((-16, -64), (8, -78), (20, -54), (-4, -48)))


def needle(x, y, s, color):
    return sheet(moved("-40,0* -28,-58* -12,-50* 0,-112* 14,-92* 30,-34* 44,0*", x, y, s), color)


def moonflower(x, y, s, color):
    petals = "".join(fill(oval(x + a * s, y + b * s, 13 * s), color) for a, b in ((-13, -62), (13, -62), (-8, -78), (8, -78), (0, -54)))
    return sheet(moved("-4,0* -3,-60* 3,-60* 4,0*", x, y, s), "#5B8F95") + petals + fill(oval(x, y - 66 * s, 7 * s), "#F6D36B")


BESIDE = ((90, 210, 1), (210, 212, .8), (400, 210, .95), (520, 212, .75), (910, 212, .8), (1030, 210, 1), (1170, 212, .85))

THEMES.update({
    "mill": open_land("#9FD3DA", "#FBEFC8", "#FFF6DA", "#BFD49A", "#D9CE86", (), "#E8D591", "#D3BB6C", "#6C8F4E") | {
        "trees": layer(row(sheaf, BESIDE, "#D9B45C", "#E3C477"), building("mill")),
    },
    "barn": open_land("#E7A98C", "#FBE3B8", "#FFF0CC", "#C9A877", "#B58F62", (), "#C9C07E", "#ADA663", "#7C4034") | {
        "trees": layer(row(apple_tree, BESIDE, "#7F9A56", "#8FA862"), building("barn")),
    },
    "spring": {
        "sky": layer(lambda: sky(W, H, "#8FC7D6", "#F6E4DC"), lambda: cloud(W * .26, 60, .9) + cloud(W * .84, 48, .7)),
        "far": layer(row(needle, ((120, 215, 1), (330, 215, 1.25), (560, 215, .95), (870, 215, 1.2), (1110, 215, 1)), "#C3BFD4", "#B5B4CC")),
        "hills": layer(ridge([166, 178, 160, 176, 184, 170, 176, 162, 166], "#97A9C0")),
        "trees": layer(row(crystal, BESIDE, "#C37BA6", "#6CC4B6"), building("spring", 1.9)),
        "ground": layer(ridge(GROUND_TOPS, "#BFD6D6"), ridge(FRONT_TOPS, "#9DBBC0")),
        "boughs": layer(lambda: boughs(1016, "#54738C", .6)),
    },
    "belfry": open_land("#6F86B8", "#F3D3CF", "#FFF0E0", "#A9B9D8", "#C7D3E6", (), "#EEF3F5", "#D3DFEA", "#5B719C", pine, "#F4EEF0") | {
        "trees": layer(row(pine, BESIDE, "#5E86A0", "#7499AE"), building("belfry")),
    },
    "bakery": open_land("#6B4A68", "#F2B78C", "#FFE0B0", "#9A6E78", "#B07C74", (), "#D8A988", "#BB8B70", "#5E3E4C", tree, "#E8C4B4") | {
        "trees": layer(row(spire, BESIDE, "#7B5468", "#8E6474"), building("bakery")),
    },
    "glasshouse": open_land("#2F3E6C", "#9C94BE", "#F3ECD2", "#5F6795", "#6A73A0", (), "#8C95B4", "#757EA0", "#2B3358", pine, "#A9A9CB") | {
        "trees": layer(row(moonflower, BESIDE, "#B9A3D6", "#EDEAF6"), building("glasshouse")),
    },
})
