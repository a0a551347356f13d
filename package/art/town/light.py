"""Light and shadow at every corner: the evening sky, the last sun, and lamps."""
import concurrent.futures
import math

import numpy as np

SUN, SUNSHINE, SKY = np.array([-.62, .9, -.75]), np.array([1.05, .74, .58]), np.array([.37, .43, .69])

class Shade:
    """What of the solid points stands between a place and the light that comes from one side."""
    def __init__(self, solid, way, cell):
        self.way, self.cell = way / np.linalg.norm(way), cell
        side = np.cross(self.way, (0, 0, 1) if abs(self.way[2]) < .9 else (1, 0, 0))
        self.axes = np.stack([side, np.cross(self.way, side)], 1) / np.linalg.norm(side)
        flat = solid @ self.axes
        self.low = flat.min(0) - cell
        self.first = np.full(np.ceil((flat.max(0) - self.low) / cell).astype(int) + 2, -1e9)
        np.maximum.at(self.first, tuple(((flat - self.low) / cell).astype(int).T), solid @ self.way)
    def lets(self, points, slack):
        at = np.clip(((points @ self.axes - self.low) / self.cell).astype(int), 0, np.array(self.first.shape) - 1)
        return np.clip((points @ self.way - self.first[tuple(at.T)]) / slack * 2 + 3, 0, 1)

class Light:
    def __init__(self, solid, lamps):
        rng = np.random.default_rng(8)
        self.lamps = lamps
        ways = [(math.cos(i * 2.4) * math.sqrt(1 - u), math.sqrt(u) + .12, math.sin(i * 2.4) * math.sqrt(1 - u)) for i, u in enumerate((np.arange(28) + .5) / 28)]
        with concurrent.futures.ThreadPoolExecutor() as pool:
            self.suns = list(pool.map(lambda off: Shade(solid, SUN + off, .3), rng.uniform(-.07, .07, (6, 3))))
            self.skies = list(pool.map(lambda way: Shade(solid[::4], np.array(way), .6), ways))
    def at(self, points, normals):
        with concurrent.futures.ThreadPoolExecutor() as pool:
            return np.concatenate(list(pool.map(self.some, np.array_split(points, 64), np.array_split(normals, 64))))
    def some(self, points, normals):
        points = points + normals * .25
        sky = sum(s.lets(points, .7) * np.clip(normals @ s.way + .25, 0, 1) for s in self.skies) / 16
        sun = sum(s.lets(points, .5) for s in self.suns) / 6 * np.clip(normals @ SUN / np.linalg.norm(SUN), 0, 1)
        light = sky[:, None] * SKY + sun[:, None] * SUNSHINE
        for at, colour, reach in self.lamps:
            way = at - points
            far = (way**2).sum(1)
            lit = far < (reach * 5)**2
            way, far = way[lit], far[lit]
            facing = np.clip(((way * normals[lit]).sum(1) / np.sqrt(far + .01) + .4) / 1.4, 0, 1)
            light[lit] += (facing / (1 + far / reach**2 * 1.6)**2)[:, None] * colour
        return light
