#!/usr/bin/python3
"""Builds the town behind the home page. usage: town.py ART   (ART: what make_art.sh made)

It is one model with its light painted on, made for one camera: what that doesn't see is left out. A house stands where its button
is in ui/screen/Home.xml. The prefab "Town" has the model, the camera and what moves.
"""
import math
import os
import re
import subprocess
import tempfile

import numpy as np
from scipy import ndimage

import houses
import shapes
from light import Light
from shapes import ART, STONE, CAP, box, faces, glows, lantern, model, person, place, rng, rock

# --- the camera

SCALE = .3                                   # of the model; the farthest hill is then seen on the weakest phone, too
PITCH, AWAY, FIELD = math.radians(40), 232., 30.
LOOK, UP = np.array([0, -math.sin(PITCH), math.cos(PITCH)]), np.array([0, math.cos(PITCH), math.sin(PITCH)])
EYE = np.array([0, 7., 0]) - LOOK * AWAY
LENS = 1200 / math.tan(math.radians(FIELD / 2))   # the stage is 2400 high

def ground_at(x, y, high):                   # what is seen at that place of the screen, counted from its middle
    ray = LOOK * LENS + UP * y + np.array([x, 0, 0])
    return (EYE + ray * ((high - EYE[1]) / ray[1]))[[0, 2]]

# --- the land: terraces, a street with stairs

HOUSES = {  # number of the button: what stands there, on which terrace, turned so far, so large
    1: (houses.post, 1, 12, .9), 2: (houses.tavern, 0, 10, .95), 3: (houses.cave, 2, -12, .86), 4: (houses.ranks, 3, 14, .95), 5: (houses.arena, 2, 12, .9),
    6: (houses.pavilion, 1, -10, .88), 7: (houses.market, 0, -10, .95), 8: (houses.circle, 2, 0, .9), 9: (houses.board, 1, 0, 1.05), 10: (houses.lair, 3, -12, .95)}
RISE, LAST_RISE, STREET = 3.4, 5., 7.5       # from terrace to terrace, to the keep; half the street's width
page = open(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../resources/ui/screen/Home.xml")).read()
FEET = {int(i): ground_at(float(x), float(y) - 70, RISE * HOUSES[int(i)][1]) for i, x, y in re.findall(r'name="Button \((\d+)\)" at="(\S+) (\S+)"', page)}
EDGES = [min(z for i, (x, z) in FEET.items() if HOUSES[i][1] == terrace and x) - 5.5 for terrace in (1, 2, 3)]  # where each begins
EDGES.append(EDGES[2] + 18)
GATE, WELL = ground_at(0, -905, 0)[1], ground_at(0, -690, 0)[1] + 3
NEAR, FAR, WIDE = ground_at(0, -1230, 0)[1], EDGES[3] + 34, 34.

def smooth(a, b, x): t = np.clip((x - a) / (b - a), 0, 1); return t * t * (3 - 2 * t)
def height(x, z):
    x, z = np.abs(x), np.asarray(z, float)
    steps = sum((LAST_RISE if e == EDGES[3] else RISE) * np.where(x < STREET, np.clip((z - e + 5) / 6, 0, 1), z >= e) for e in EDGES)
    return steps + 7 * smooth(25, 40, x) * smooth(-70, 20, z) - 60 * smooth(EDGES[3] + 17, EDGES[3] + 22, z)
def on(x, z): return x, float(height(x, z)), z

for i, (build, _, turn, size) in HOUSES.items():
    place(on(*FEET[i]), turn, size)
    build()
place(on(0, EDGES[3] + 4), 0, .84)
houses.keep()
place(on(0, EDGES[2] + 8))
houses.oath()
place(on(0, WELL))
houses.well()
shapes.garland(10.8, 7.8, 5.4, 2, 18)

for e in EDGES:
    rise, low = (LAST_RISE if e == EDGES[3] else RISE), float(height(20, e - 1))
    for s in (-1, 1):
        for x in np.arange(STREET + 2.4, 34, 4.6):
            place((s * x, height(x, e - .6), e - .6))
            box("stone", (0, -.6, .9), (4.7, rise + .75, 1.3), STONE, vary=.12)
            box("stone", (0, rise + .1, .8), (4.8, .45, 1.7), CAP, vary=.1)
        place((s * (STREET + .2), low, e - 5.4))
        box("stone", (0, -.6, 3.2), (1.3, rise + 1.6, 7.), CAP)
        box("stone", (0, rise + 1, 0), (1.7, .5, 1.7), CAP)
        lantern(0, rise + 1.5, 0, .8, 6., .9, 7.)
    for k in range(8):
        place((0, low, e - 5 + k * .75))
        box("stone", (0, -.5, .5), (2 * STREET - 1, .5 + rise * (k + 1) / 8, 1.), (.72, .69, .72), vary=.06, tile=8)
        if e == EDGES[3]:                    # a carpet
            for w, more, colour in ((5, .04, shapes.GOLD), (4.4, .08, shapes.BLUE)): box("plaster", (0, -.5, .5 - more), (w, .5 + more + rise * (k + 1) / 8, 1.), colour, vary=0)
for s in (-1, 1):
    place(on(s * 9.4, GATE))
    houses.gate()
    shapes.flag(s * -3.4, 0, -.4, w=2., long=3.4)
    for x in np.arange(4.2, 30, 4.4):
        box("stone", (s * x, -1, 0), (4.5, 4.4, 1.5), STONE, vary=.12)
        shapes.merlons(s * x - 1.4, s * x + 1.5, 3.4, 0, .8)
    for x, z in ((8.2, ground_at(0, -1050, 0)[1]), (8.2, ground_at(0, -1190, 0)[1]), (7.6, EDGES[2] + 6), (8.6, EDGES[2] + 13), *((8.6, e - 9) for e in EDGES[:3])):
        place(on(s * x, z))
        shapes.street_lamp()

COATS = [(.62, .2, .18), (.2, .34, .66), (.75, .58, .3), (.26, .46, .3), (.5, .26, .5), (.8, .74, .62)]
for at, people in (((0, WELL), ((-6, -2), (-5, -2.6), (6.4, -3.4), (7.3, .6), (-7.4, 3.4), (3, -7.4), (2, -7.), (-1.6, -9.6), (5.4, 6.2), (-4.6, 6.8), (11.4, 1.6), (12.6, .9), (-10.8, -.6))),
                   (FEET[9], ((-1.6, -1.2), (.4, -1.7), (1.5, -1.), (5.6, 1))), (FEET[8], ((-6.6, 2), (6.8, 3.4), (5.6, -.6))), ((0, EDGES[2] + 8), ((-4.6, -1), (-3.9, -2), (5.2, 2.4), (4.4, -2)))):
    place(on(*at))
    for i, (x, z) in enumerate(people): person(x, z, COATS[i * 5 % 6 if at is not FEET[8] else 4])

def grow(name, x, z, size):
    place(on(x, z), rng.uniform(0, 360))
    model(name, size * rng.uniform(.85, 1.15))
for i, (x, z) in FEET.items():
    s = np.sign(x)
    if not s: continue
    for dx, dz, size in ((9.2, 9, 1.), (10.2, 2.4, .85)): grow("fir", x + s * dx, z + dz, size)
    grow("tree", x - s * 7.6, z + 8.6, .56)
    for dx, dz in ((9.4, 2), (8.6, -2.5)): grow("bush", x + s * dx, z + dz, 1.3)
for s in (-1, 1):
    for x in range(14, 35, 4): grow("fir", s * x, EDGES[3] + 13 - x * .12 + rng.uniform(-1.5, 1.5), 1.05)
    for x, y in ((13, -1060), (20, -1030), (16, -1160), (23, -1120)): grow("fir", s * x, ground_at(0, y, 0)[1], 1.1)
    for x, z, size in ((17, GATE + 4, .8), (21.5, GATE + 7.5, 1.), (25, GATE + 3, .9), (16, EDGES[3] + 2.4, .7), (24.5, EDGES[3] + 4, .9)): grow("fir", s * x, z, size)
    for x, z in ((14, GATE + 3), (19.4, GATE + 5), (22.6, GATE + 2), (17, GATE + 9), (13.4, EDGES[3] + 2), (20, EDGES[3] + 3), (18, EDGES[3] + 7)): grow("bush", s * x, z, 1.7)
    for x, z, size in ((19, 5, 1.6), (27, 6, 2.6), (15.6, 8, 1.2)):
        place(on(s * x, EDGES[3] + z))
        rock(0, 0, size, size * 1.2, (.46, .48, .56))

# --- its light

def solid(count):                            # points on all that stands there, and on the land
    a, b, c = np.array([t for some in faces.values() for p, *_ in some for t in ((p,) if len(p) == 3 else (p[:3], p[[0, 2, 3]]))]).transpose(1, 0, 2)
    area = np.linalg.norm(np.cross(b - a, c - a), axis=1) + 1e-9
    pick = rng.choice(len(a), count, p=area / area.sum())
    u, v = rng.random((2, count, 1))
    u, v = np.where(u + v > 1, 1 - u, u), np.where(u + v > 1, 1 - v, v)
    x, z = rng.uniform(-46, 46, count // 2), rng.uniform(NEAR, FAR, count // 2)
    return np.concatenate([a[pick] + u * (b - a)[pick] + v * (c - a)[pick], np.stack([x, height(x, z), z], -1)])
points = solid(1500000)
light = Light(points, shapes.lamps)

# --- the ground's picture

SIDE = 2048
def picture(path, side, kind, channels):
    raw = subprocess.run(["convert", f"{ART}/{path}.jpg", "-resize", f"{side}x{side}!", "-depth", "8", kind + ":-"], check=True, stdout=subprocess.PIPE).stdout
    return np.frombuffer(raw, "u1").reshape(side, side, channels) / 255
def save(name, values):
    kind = "rgb" if values.ndim == 3 else "gray"
    subprocess.run(["convert", "-size", f"{values.shape[1]}x{values.shape[0]}", "-depth", "8", kind + ":-", "-type", "TrueColor", "-quality", "91", f"{ART}/models/town_{name}.jpg"],
                   check=True, input=(np.clip(values, 0, 1) * 255).astype("u1").tobytes())
def noise(size):
    return sum(.5**i * ndimage.zoom(rng.standard_normal([SIDE // (size >> i) + 3] * 2), size >> i, order=1)[:SIDE, :SIDE] for i in range(3))
x, z = np.meshgrid(((np.arange(SIDE) + .5) / SIDE * 2 - 1) * WIDE, FAR - (np.arange(SIDE) + .5) / SIDE * (FAR - NEAR))
def laid(name, size): return picture("ground/" + name, 512, "rgb", 3)[(-z / size * 512).astype(int) % 512, (x / size * 512).astype(int) % 512]
def way(x0, z0, x1, z1, half):               # how far outside it
    dx, dz = x1 - x0, z1 - z0
    t = np.clip(((x - x0) * dx + (z - z0) * dz) / (dx * dx + dz * dz), 0, 1)
    return np.hypot(x - x0 - t * dx, z - z0 - t * dz) - half
def square(middle, radius):                  # how far outside it, and its stones, laid in rings
    away, turn = np.hypot(x, z - middle), np.arctan2(x, z - middle) / 2 / math.pi
    row = (away / 1.5).astype(int)
    along = (turn + row * .37) % 1 * np.maximum(6, (row * 4.3).astype(int))
    joint = np.minimum(np.minimum(away % 1.5, 1.5 - away % 1.5), np.minimum(along % 1, 1 - along % 1) * 2.2)
    return away - radius, (.74 + .3 * ((row * 37 + along.astype(int) * 101) % 17 / 16)) * (.4 + .6 * np.clip(joint / .16, 0, 1)) * np.where(row % 4 == 3, .72, 1)
def over(below, above, covers): return below + (above - below) * np.clip(covers, 0, 1)[..., None]

(upper, upper_stones), (lower, lower_stones) = square(FEET[8][1] + 4.5, 8.6), square(WELL, 12.2)
squares, stones = np.minimum(upper, lower), np.where(upper < lower, upper_stones, lower_stones)
street = np.where(z > EDGES[3] + 5, 99, np.abs(x) - STREET + .3 + 2 * smooth(GATE + 1, GATE - 9, z))
paths = np.min([np.minimum(way(0, fz - 2.2, fx, fz - 1.8, 1.7), np.hypot((x - fx) * .55, z - fz - 1) - 3.6) for fx, fz in FEET.values() if fx], 0)
rough, grass, cobbles = noise(64) * .5, laid("grass", 9.), ndimage.gaussian_filter(laid("cobbles", 15.), (.7, 1.2, 0))
colour = (grass * .42 + grass.mean(2, keepdims=True) * .5) * (.74, .88, .84) * (1 + .16 * noise(256) + .1 * noise(32))[..., None]
colour = over(colour, laid("path", 10.) * (.82, .74, .64), .9 - (np.minimum(paths, street) + rough) * .55)
colour = over(colour, cobbles * (.86, .84, .88), .5 - (paths + rough * .6) * 2)
colour = over(colour, cobbles * (.95, .92, .96), .5 - (street + rough * .2) * 3)
colour = over(colour, laid("sand", 9.) * (.95, .82, .66), .5 - (np.hypot(x - FEET[5][0] - 1.2, z - FEET[5][1] - 5.9) - 5.4) * 3)  # the arena's
colour = over(colour, (laid("slabs", 12.) * .5 + .26) * stones[..., None] * (1, .95, .92), .5 - squares * 4)
colour *= (1 - .5 * np.exp(-(squares / .25)**2) - .35 * np.exp(-(street / .3)**2))[..., None]
half = np.stack([x[1::2, 1::2], height(x[1::2, 1::2], z[1::2, 1::2]), z[1::2, 1::2]], -1)
lit = light.at(half.reshape(-1, 3), np.tile((0, 1., 0), (half.size // 3, 1))).reshape(half.shape)
save("ground", colour * ndimage.zoom(ndimage.gaussian_filter(lit, (.8, 1.2, 0)), (2, 2, 1), order=1) * 1.25)

# --- pictures of walls, roofs and haloes

v, u = np.mgrid[0:256, 0:256]
tile = (u + v // 32 % 2 * 16) % 256          # shingles
save("roof", rng.uniform(.46, .75, (8, 8))[v // 32, tile // 32] * np.clip(v % 32 / 5, 0, 1) * np.clip(np.minimum(tile % 32, 31 - tile % 32) / 2, .35, 1) * (.72 + .28 * (v % 32) / 31))
rough = picture("models/kit_stone", 256, "gray", 1)[..., 0]
walls, shifts = np.zeros((256, 256)), rng.integers(-9, 9, (4, 4))
for row in range(4):                         # hewn blocks
    cuts = [c * 64 + row % 2 * 32 + shifts[row, c % 4] for c in range(5)]
    for a, b in zip(cuts, cuts[1:]):
        v, u = np.mgrid[0:64, 0:b - a]
        edge = np.minimum(np.minimum(u, b - a - 1 - u), np.minimum(v, 63 - v)) + rough[:64, :b - a] * 2
        walls[row * 64:row * 64 + 64, np.arange(a, b) % 256] = rng.uniform(.74, 1.04) * (.45 + .55 * np.clip((edge - .8) / 3, 0, 1)) * (1.1 - .16 * v / 63)
save("stone", walls * (.59 + .35 * rough))
save("plaster", .7 + .16 * ndimage.gaussian_filter(rng.standard_normal((128, 128)), 1.4, mode="wrap"))
v, u = np.mgrid[-31.5:32, -31.5:32] / 32
save("glow", np.clip(1 - np.hypot(u, v), 0, 1)**1.6)

# --- what the camera sees, as a model

def on_screen(points):                       # at half its size, and how far away
    way = points - EYE
    deep = way @ LOOK
    at = np.stack([way[..., 0], -way @ UP], -1) * (LENS / deep)[..., None] / 2 + (280, 610)
    inside = ((at >= 0) & (at < (560, 1220))).all(-1)
    return tuple(at[inside].astype(int).T), deep[inside]
nearest = np.full((560, 1220), 1e9)
np.minimum.at(nearest, *on_screen(points))
PARTS = np.array([(a, b, 1 - a - b) for a in np.linspace(.02, .96, 7) for b in np.linspace(.02, .96, 7) if a + b < 1])
def is_seen(corners):
    at, deep = on_screen(PARTS @ corners)
    return (deep < nearest[at] + .45).any()

meshes, scripts, count = [], [], 0
def add(name, points, colours, uv, corners, script):
    global count
    count += len(corners)
    lines = [f'<submesh material="town_{name}" usesharedvertices="false" use32bitindexes="false" operationtype="triangle_list"><faces count="{len(corners)}">']
    lines += ['<face v1="%d" v2="%d" v3="%d"/>' % (a, c, b) for a, b, c in corners]  # the file's axes are mirrored
    lines.append(f'</faces><geometry vertexcount="{len(points)}"><vertexbuffer positions="true" texture_coord_dimensions_0="float2" texture_coords="1" colours_diffuse="true">')
    lines += ['<vertex><position x="%.3f" y="%.3f" z="%.3f"/><colour_diffuse value="%.3f %.3f %.3f 1"/><texcoord u="%.3f" v="%.3f"/></vertex>' % (-p[0], p[1], p[2], *c, *t)
              for p, c, t in zip(points, np.clip(colours, 0, 1), uv)]
    meshes.append("\n".join(lines + ["</vertexbuffer></geometry></submesh>"]))
    scripts.append(f"material town_{name}\n{{\n technique\n {{\n  pass\n  {{\n   lighting off\n   diffuse vertexcolour\n{script}  }}\n }}\n}}\n")
def texture(file, more=""): return f"   texture_unit\n   {{\n    texture {file}\n{more}   }}\n"

xs = np.array(sorted([*np.linspace(-46, 46, 24), -STREET, STREET, -STREET - .02, STREET + .02]))
zs = np.array(sorted([*np.arange(NEAR, FAR + 3, 4.), *(e + at for e in EDGES for at in (-5, -.02, 0, 1))]))
x, z = np.meshgrid(xs, zs)
land = np.stack([x, height(x, z), z], -1).reshape(-1, 3)
at = np.arange(len(land)).reshape(x.shape)[:-1, :-1].ravel()
add("ground", land, np.ones_like(land), np.stack([land[:, 0] / WIDE / 2 + .5, (FAR - land[:, 2]) / (FAR - NEAR)], 1),
    [c for c in np.concatenate([np.stack([at, at + len(xs), at + len(xs) + 1], 1), np.stack([at, at + len(xs) + 1, at + 1], 1)]) if is_seen(land[c])],
    texture("town_ground.jpg", "    tex_address_mode clamp\n"))

PICTURES = {"stone": "town_stone.jpg", "wood": "kit_wood.jpg", "roof": "town_roof.jpg", "plaster": "town_plaster.jpg", "cloth": "kit_cloth_oath.png", "cloth_black": "kit_cloth_black.png"}
for material, some in faces.items():
    points, normals, colours, shines, uv, corners = [], [], [], [], [], []
    isModel, isThin = material not in PICTURES, material not in ("stone", "wood", "roof", "plaster")
    for p, t, tint, own in some:
        normal = np.cross(p[1] - p[0], p[-1] - p[0])
        if not isThin and normal @ (EYE - p[0]) <= 0: continue
        normal = np.array([0, .8, -.6]) if isModel else normal / (np.linalg.norm(normal) + 1e-9)
        first = len(points)
        if len(p) == 4:                      # large ones in pieces, since light falls on corners
            across, down = (max(1, min(6, round(np.linalg.norm(p[k] - p[0]) / 4))) for k in (1, 3))
            for b in np.arange(down + 1) / down:
                for a in np.arange(across + 1) / across:
                    share = np.array([(1 - a) * (1 - b), a * (1 - b), a * b, (1 - a) * b])
                    points.append(share @ p)
                    uv.append(share @ t)
            for at in (first + row * (across + 1) + column for row in range(down) for column in range(across)):
                corners += [(at, at + 1, at + across + 2), (at, at + across + 2, at + across + 1)]
        else:
            points += list(p)
            uv += list(t)
            corners.append((first, first + 1, first + 2))
        more = len(points) - first
        normals += [normal] * more
        colours += [tint if own is None else own] * more
        shines += [own is not None] * more
    used, corners = np.unique([c for c in corners if is_seen(np.array([points[i] for i in c]))], return_inverse=True)
    points, normals, colours, shines, uv = (np.array(values)[used] for values in (points, normals, colours, shines, uv))
    colours = np.where(shines[:, None], colours, colours * light.at(points, normals))
    twice = "".join(f"    {what}_op_ex modulate_x2 src_texture src_current\n" for what in ("colour", "alpha"))  # colours end at 1, light doesn't; and no leaf lets the sky through
    add(re.sub(r"\W", "_", material), points, colours / 2, uv, corners.reshape(-1, 3),
        ("   cull_hardware none\n   alpha_rejection greater_equal 255\n" if isThin else "") + texture(PICTURES.get(material, material), twice))
halo = np.array([(-.5, .5), (.5, .5), (.5, -.5), (-.5, -.5)])
add("glow", [at + (np.array([u, 0, 0]) + UP * v) * size - LOOK * 1.5 for at, _, size in glows for u, v in halo], [c for _, c, _ in glows for _ in halo], list(halo + .5) * len(glows),
    [(i + a, i + b, i + c) for i in range(0, 4 * len(glows), 4) for a, b, c in ((0, 1, 2), (0, 2, 3))], "   separate_scene_blend one one zero one\n   depth_write off\n" + texture("town_glow.jpg"))

with tempfile.NamedTemporaryFile("w", suffix=".xml") as xml:
    xml.write("<mesh><submeshes>" + "\n".join(meshes) + "</submeshes></mesh>")
    xml.flush()
    subprocess.run(["OgreXMLConverter", "-q", "-log", "/dev/null", xml.name, f"{ART}/models/town.mesh"], check=True, stdout=subprocess.DEVNULL)
open(f"{ART}/models/town.material", "w").write("".join(scripts))

# --- what moves

def moving(name, at, values, material):
    return f'  <Particles layer="UI3DTown" name="{name}" position="{at[0] * SCALE:.2f} {at[1] * SCALE:.2f} {at[2] * SCALE:.2f}" {values} material="{material}"/>'
def hue(colour): return "#" + "".join("%02x" % int(255 * c / max(colour)) for c in colour)
lines = [moving("fire", at, f'rate="17" most="18" lifetime="0.85" speed="1.2" spread="12" gravity="-0.5" size="0.62" endSize="0.3" color="{hue(colour)}a8" box="0.26 0.05 0.26"', "kitEmber") for at, colour in shapes.fires]
lines += [moving("smoke", at, 'rate="1.3" most="9" lifetime="6" speed="0.7" spread="12" gravity="-0.03" size="0.7" endSize="3.4" color="#a8b0cc3c"', "kitSmoke") for at in shapes.smokes]
lines += [moving("water", (0, 4.7, WELL), 'rate="46" most="60" lifetime="1.1" speed="1.7" spread="30" gravity="3.4" size="0.13" color="#bfe4ffb0"', "kitFlake"),
          moving("calling", on(0, FEET[8][1] + 4.5), 'rate="12" most="40" lifetime="3" speed="0.9" spread="6" gravity="-0.1" size="0.3" endSize="0.3" color="#70b0ffd0" box="2 0.1 2"', "kitEmber"),
          moving("dust", (0, 12, 10), 'rate="7" most="60" lifetime="8" speed="0.25" spread="85" gravity="-0.01" size="0.13" color="#ffd890c0" box="17 4 34"', "kitEmber"),
          moving("mist", (0, 18, EDGES[3] + 24), 'burst="7" rate="0.8" most="12" lifetime="12" speed="0.25" spread="85" gravity="0" size="8" color="#8f8cc838" box="24 0.4 2"', "kitMist"),
          moving("mist", (0, 2, GATE - 9), 'burst="6" rate="0.7" most="10" lifetime="12" speed="0.25" spread="85" gravity="0" size="6" color="#7f8cc430" box="17 0.3 3"', "kitMist")]
os.makedirs(f"{ART}/prefabs", exist_ok=True)
open(f"{ART}/prefabs/Town.xml", "w").write(f'''<object layer="UI3DTown">
  <Camera name="Camera" layer="UI3DTown" position="{EYE[0] * SCALE:.2f} {EYE[1] * SCALE:.2f} {EYE[2] * SCALE:.2f}" angles="{math.degrees(PITCH):g} 0 0" fieldOfView="{FIELD:g}"/>
  <Renderer name="Town" layer="UI3DTown" scale="{SCALE:g}" mesh="models/town" castsShadow="false"/>
''' + "\n".join(lines) + "\n</object>\n")
print(f"town: {count} triangles")
