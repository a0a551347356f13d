"""What the town is made of: blocks, drums, roofs, lanterns. x points to the right, y up, z away from who looks.

Shapes are added to where place() was last. A colour multiplies that of the material's picture; light comes at the end (light.py).
"""
import math
import re
import subprocess
import sys
import tempfile

import numpy as np

ART = sys.argv[1]
WHITE, STONE, CAP, DARK, PLASTER, CREAM, SAND = (1, 1, 1), (.88, .87, .95), (.74, .74, .84), (.5, .46, .5), (1., .9, .74), (1.08, 1.02, .92), (1., .82, .56)
TIMBER, PLANK, SLATE, TILE, GOLD = (.62, .46, .34), (.88, .66, .45), (.62, .74, 1.), (.95, .66, .5), (1.25, .92, .4)
RED, BLUE, GREEN = (.95, .2, .16), (.24, .4, .85), (.3, .72, .42)
WARM, FIRE, SOUL, ARCANE = (2., 1.14, .45), (2., .75, .25), (.35, 1.9, 1.5), (.5, 1., 2.)  # of lights

rng = np.random.default_rng(5)
faces = {}                                  # material or picture: [(points, places on the picture, colour, light of its own)]
lamps, glows, fires, smokes = [], [], [], []  # (place, colour, reach), (place, colour, size of the halo), (place, colour), place
spot, turned, grown = np.zeros(3), 0., 1.

def place(at, turn=0., size=1.):
    global spot, turned, grown
    spot, turned, grown = np.array(at, float), math.radians(turn), size
def there(p):
    p = np.asarray(p, float) * grown
    c, s = math.cos(turned), math.sin(turned)
    return np.stack([p[..., 0] * c + p[..., 2] * s, p[..., 1], -p[..., 0] * s + p[..., 2] * c], -1) + spot
def shine(at, colour, power, reach, halo=0., size=0.):
    lamps.append((there(at), np.array(colour) * power, reach))
    if halo: glows.append((there(at), np.array(colour) * halo, size))

def face(material, points, colour=WHITE, light=None, tile=4., uv=None):
    """Its corners clockwise, as seen from the front, beginning at the upper left."""
    p = np.array(points, float)
    if uv is None:
        w, h = np.linalg.norm(p[1] - p[0]) / tile, np.linalg.norm(p[-1] - p[0]) / tile
        uv = np.array([(0, 0), (w, 0), (w, h), (0, h)] if len(p) == 4 else [(0, 0), (w, 0), (w / 2, h)]) + rng.random(2)
    faces.setdefault(material, []).append((there(p), np.array(uv, float), colour, light))
def sheet(material, x, y, z, w, h, colour=WHITE, light=None): face(material, [(x - w / 2, y + h, z), (x + w / 2, y + h, z), (x + w / 2, y, z), (x - w / 2, y, z)], colour, light)
def box(material, at, size, colour=WHITE, turn=0., lean=0., taper=0., tile=4., light=None, vary=.08):
    """It stands on `at`."""
    (w, h, d), at, colour = size, np.array(at, float), np.array(colour) * rng.uniform(1 - vary, 1 + vary)
    c, s, cl, sl = math.cos(math.radians(turn)), math.sin(math.radians(turn)), math.cos(math.radians(lean)), math.sin(math.radians(lean))
    def corner(x, y, z):
        x, y, z = x * w / 2 * (1 - taper * y), y * h, z * d / 2 * (1 - taper * y)
        x, y = x * cl - y * sl, x * sl + y * cl
        return at + (x * c + z * s, y, -x * s + z * c)
    for a, b in (((-1, -1), (1, -1)), ((1, -1), (1, 1)), ((1, 1), (-1, 1)), ((-1, 1), (-1, -1))):
        face(material, [corner(a[0], 1, a[1]), corner(b[0], 1, b[1]), corner(b[0], 0, b[1]), corner(a[0], 0, a[1])], colour, light, tile)
    face(material, [corner(-1, 1, 1), corner(1, 1, 1), corner(1, 1, -1), corner(-1, 1, -1)], colour, light, tile)
def drum(material, at, radius, high, colour=WHITE, sides=12, top=None, cap=True, tile=4., light=None):
    """A round thing, with a small top a cone."""
    at, top = np.array(at, float), radius if top is None else top
    a = np.arange(sides + 1) / sides * 2 * math.pi
    low, up = (np.stack([np.sin(a) * r, 0 * a + y, -np.cos(a) * r], -1) + at for r, y in ((radius, 0), (top, high)))
    w, h = 2 * math.pi * max(radius, top) / sides / tile, math.hypot(high, radius - top) / tile
    for i in range(sides):
        face(material, [up[i], up[i + 1], low[i + 1], low[i]], colour, light, uv=[(i * w, 0), (i * w + w, 0), (i * w + w, h), (i * w, h)])
        if cap and top > .2: face(material, [at + (0, high, 0), up[i + 1], up[i]], colour, light, tile)
def spire(x, y, z, radius, high, colour=SLATE, sides=12): drum("roof", (x, y, z), radius, high, colour, sides, .05, False, 5)
def ring(count, radius, start=0.):           # places on a circle, and how far each is turned
    return [(radius * math.sin(a), -radius * math.cos(a), math.degrees(-a)) for a in np.arange(count) / count * 2 * math.pi + start]

def roof(at, w, d, high, colour=SLATE, over=.7, ridge="x", wall=PLASTER):
    """Two slopes over walls of that width and depth; its ridge runs along x or z."""
    at = np.array(at, float)
    if ridge == "z": w, d = d, w
    def p(x, y, z): return at + ((x, y, z) if ridge == "x" else (z, y, -x))
    W, D, drop = w / 2 + over, d / 2 + over, over * high / (d / 2)
    for s in (-1, 1):
        face("roof", [p(s * W, high, 0), p(-s * W, high, 0), p(-s * W, -drop, s * D), p(s * W, -drop, s * D)], colour, tile=5)
        face("plaster", [p(s * w / 2, 0, -s * d / 2), p(s * w / 2, high, 0), p(s * w / 2, 0, s * d / 2)], wall)
        for t in (-1, 1):                   # bargeboards
            a, b, c, e = p(s * W, high + .25, 0), p(s * W, .25 - drop, t * D), p(s * W, -.5 - drop, t * D), p(s * W, high - .5, 0)
            face("wood", [a, b, c, e] if s * t > 0 else [b, a, e, c], TIMBER)
    box("wood", at + (0, high - .1, 0), (2 * W, .4, .5) if ridge == "x" else (.5, .4, 2 * W), TIMBER)
def window(x, y, z, w=1.3, h=1.9, side=0, light=WARM):
    """In a wall that looks to the front, or with side 1 or -1 to the right or left."""
    def p(u, v, out): return (x + u, y + v, z - out) if not side else (x + side * out, y + v, z + side * u)
    for material, v, w_, h_, out, colour, own in (("wood", -.25, w + .5, h + .5, .06, TIMBER, None), ("plaster", 0, w, h, .1, WHITE, np.array(light) * .8),
                                                  ("wood", 0, .16, h, .14, TIMBER, None), ("wood", h * .55, w, .16, .14, TIMBER, None)):
        face(material, [p(-w_ / 2, v + h_, out), p(w_ / 2, v + h_, out), p(w_ / 2, v, out), p(-w_ / 2, v, out)], colour, own)
    glows.append((there(p(0, h / 2, .5)), np.array(light) * .1, 4.2))
def door(x, z, w=1.9, h=2.9):
    box("stone", (x, 0, z - .1), (w + .9, h + .6, .5), STONE)
    sheet("wood", x, 0, z - .4, w, h, TIMBER)
    box("stone", (x, -.2, z - 1), (w + 1.2, .5, 1.4), STONE)
    shine((x, 2.6, z - 2.4), WARM, .75, 4.5)
def house(x, z, w, d, h, top, colour=SLATE, ridge="x"):
    box("stone", (x, -1, z), (w + .5, 2., d + .5), STONE)
    box("plaster", (x, .8, z), (w, h - .8, d), PLASTER)
    for s in (-1, 1):
        for t in (-1, 1): box("wood", (x + s * w / 2, .9, z + t * d / 2), (.55, h - .9, .55), TIMBER)
        box("wood", (x + s * w * .27, 1, z - d / 2 - .02), (.4, h - 1.2, .2), TIMBER)
    box("wood", (x, h - .5, z), (w + .3, .5, d + .3), TIMBER)
    roof((x, h, z), w, d, top, colour, ridge=ridge)
def merlons(x0, x1, y, z, size=.9):
    for x in np.arange(x0, x1 + .1, size * 1.8): box("stone", (x, y, z), (size, size, size), STONE, vary=.12)

def lantern(x, y, z, size=.5, reach=4.5, power=.7, halo=5.):
    box("plaster", (x, y, z), (size, size * 1.3, size), light=np.array(WARM) * .85)
    box("wood", (x, y + size * 1.3, z), (size * 1.4, size * .4, size * 1.4), DARK, taper=.6)
    shine((x, y + .2, z - 1), WARM, power, reach, .22, halo)
def street_lamp():
    box("stone", (0, -.4, 0), (1.1, 1., 1.1), STONE)
    drum("wood", (0, .4, 0), .2, 3.4, DARK, 5, .14)
    lantern(0, 3.6, 0, .75, 5.5, .9, 7.)
def bowl(x, y, z, colour=FIRE, size=1.):     # its flames move: the prefab has them
    fires.append((there((x, y + 2.1 * size, z)), colour))
    drum("stone", (x, y, z), .5 * size, 1.4 * size, DARK, 6, .4 * size)
    drum("stone", (x, y + 1.4 * size, z), .5 * size, .7 * size, DARK, 8, size, cap=False)
    drum("plaster", (x, y + 1.9 * size, z), .9 * size, .1, WHITE, 8, light=colour)
    shine((x, y + 2.8 * size, z - .6), colour, .9, 5.5, .34, 8 * size)
def garland(x, y, z, sag, count):            # small lanterns on a string, from -x to x
    for t in (np.arange(count) + .5) / count:
        at, colour = np.array([x * (2 * t - 1), y - sag * 4 * t * (1 - t), z]), (WARM, FIRE, (1.6, 1.5, 1.))[int(t * 37) % 3]
        box("plaster", at, (.34, .44, .34), light=colour)
        shine(at - (0, .3, .4), colour, .16, 4., .2, 2.6)
def flag(x, y, z, cloth="cloth", high=6., w=2.2, long=3.8):
    drum("wood", (x, y, z), .14, high, TIMBER, 5, .1)
    box("wood", (x, y + high - .5, z - .15), (w + .4, .18, .18), TIMBER)
    row = [(t, y + high - .5 - long * t, z - .25 - .5 * math.sin(t * 3.2) * t) for t in np.arange(5) / 4]
    for (a, ya, za), (b, yb, zb) in zip(row, row[1:]):
        face(cloth, [(x - w / 2, ya, za), (x + w / 2, ya, za), (x + w / 2, yb, zb), (x - w / 2, yb, zb)], (.6, .6, .66), uv=[(0, a), (1, a), (1, b), (0, b)])
def pennant(x, y, z):
    drum("wood", (x, y, z), .1, 2.6, TIMBER, 4, .08)
    face("plaster", [(x, y + 2.5, z), (x + 2.2, y + 2., z - .1), (x, y + 1.4, z)], np.array(BLUE) * 1.2)

def barrel(x, z): drum("wood", (x, 0, z), .62, 1.5, TIMBER, 8, .58); drum("plaster", (x, .7, z), .68, .16, DARK, 8, cap=False)
def crate(x, z, size, goods, turn):
    box("wood", (x, 0, z), (size, size, size), PLANK, turn)
    box("plaster", (x, size - .05, z), (size * .8, .3, size * .8), goods, turn, taper=.3)
def person(x, z, coat, hat=(.34, .22, .15)):
    turn, coat = rng.uniform(0, 360), np.array(coat)
    box("plaster", (x, 0, z), (.5, .7, .32), coat * .45, turn)
    box("plaster", (x, .6, z), (.66, .8, .42), coat, turn, taper=.12)
    box("plaster", (x, .75, z), (.98, .5, .26), coat * .8, turn, taper=.3)
    drum("plaster", (x, 1.36, z), .24, .44, (1.05, .78, .6), 6, .22)
    drum("plaster", (x, 1.7, z), .3, .3, hat, 6, .1)
def rock(x, z, size, high, colour, sides=7):
    way = np.arange(sides) / sides * 2 * math.pi
    rows = [np.stack([np.sin(way) * r, 0 * way + h, -np.cos(way) * r], -1) * rng.uniform(.8, 1.15, (sides, 3)) + (x, -1, z) for r, h in ((size, 0), (size * .9, high * .5), (size * .5, high * .92))]
    for i in range(sides):
        j = (i + 1) % sides
        for low, up in zip(rows, rows[1:]): face("stone", [up[i], up[j], low[j], low[i]], np.array(colour) * rng.uniform(.85, 1.1), tile=6)
        face("stone", [(x, high * 1.02 - 1, z), rows[2][j], rows[2][i]], colour, tile=6)
def crystal(x, y, z, high, light):
    drum("plaster", (x, y, z), high * .16, high * .7, WHITE, 5, high * .22, False, light=np.array(light) * rng.uniform(.55, .8))
    drum("plaster", (x, y + high * .7, z), high * .22, high * .3, WHITE, 5, .02, False, light=np.array(light) * rng.uniform(.8, 1.1))

meshes = {}
def model(name, size, colour=(.88, .93, 1.)):
    """One of models/, with its own picture."""
    if name not in meshes:
        with tempfile.NamedTemporaryFile(suffix=".xml") as xml:
            subprocess.run(["OgreXMLConverter", "-q", "-log", "/dev/null", f"{ART}/models/{name}.mesh", xml.name], check=True, stdout=subprocess.DEVNULL)
            text = open(xml.name).read()
        script = open(f"{ART}/models/{name}.material").read()
        def numbers(pattern, part): return np.array(re.findall(pattern, part), float)
        meshes[name] = [(re.search(rf"material {part.split(chr(34), 2)[1]}\n.*?texture (\S+)", script, re.S)[1],
                         numbers(r'<position x="([^"]+)" y="([^"]+)" z="([^"]+)"', part), numbers(r'<texcoord u="([^"]+)" v="([^"]+)"', part),
                         numbers(r'<face v1="(\d+)" v2="(\d+)" v3="(\d+)"', part).astype(int)) for part in text.split("<submesh ")[1:]]
    for picture, points, uv, corners in meshes[name]:
        for c in corners: faces.setdefault(picture, []).append((there(points[c] * (-size, size, size)), uv[c], colour, None))
