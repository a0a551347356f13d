#!/usr/bin/python3
"""Paints the pictures that effects are made of: white, so that each effect gives them its own colour; the shape is in the alpha.

usage: effects.py OUT_DIR

Needs imagemagick and python3-numpy.
"""
import os
import subprocess
import sys

import numpy as np

SIDE = 256
y, x = np.mgrid[1:-1:SIDE * 1j, -1:1:SIDE * 1j]  # y up, as in the world
away, around = np.hypot(x, y), np.arctan2(y, x)


def noise(cells, seed, octaves=4):
    """Soft clouds from 0 to 1 that can be laid side by side."""
    random, total = np.random.default_rng(seed), np.zeros((SIDE, SIDE))
    for octave in range(octaves):
        n = cells << octave
        grid = np.pad(random.random((n, n)), (0, 1), "wrap")
        at = np.arange(SIDE) * n / SIDE
        low, part = at.astype(int), at % 1
        part = part * part * (3 - 2 * part)
        rows = grid[low] * (1 - part)[:, None] + grid[low + 1] * part[:, None]
        total += (rows[:, low] * (1 - part) + rows[:, low + 1] * part) / 2 ** octave
    return (total - total.min()) / (total.max() - total.min())


def fall(value, width):
    """1 at 0, 0 from width on, soft at both ends."""
    part = np.clip(1 - np.abs(value) / width, 0, 1)
    return part * part * (3 - 2 * part)


def flash():
    """The moment of a blow: a hard core with four long points and four short ones."""
    long = 0.022 / (np.abs(np.sin(2 * around)) + 0.03) * fall(away, 1) ** 1.5
    short = 0.010 / (np.abs(np.cos(2 * around)) + 0.03) * fall(away, 0.6) ** 1.5
    return 1.3 * fall(away, 0.42) ** 2 + long * 1.6 + short


def spark():
    """A streak along y with its head at the upper end."""
    tail = np.clip((y + 0.96) / 1.7, 0, 1)
    return fall(x, 0.08 + 0.34 * tail) ** 1.6 * tail ** 1.4 * fall(np.maximum(y - 0.62, 0), 0.34) * 1.5


def slash():
    """The way of a blade around the middle: a crescent, sharp outside, with its head at the lower right."""
    part = (np.pi / 2 - around + np.pi * 0.5) % (2 * np.pi) / (1.2 * np.pi)  # 0 at its tail, 1 at its head
    along = np.clip(part, 0, 1)
    width = 0.03 + 0.5 * np.sin(np.pi * along ** 1.7) ** 0.9
    inside = np.clip((away - (0.96 - width)) / width, 0, 1)
    return np.where(part < 1, along ** 0.8 * np.clip((1 - along) / 0.06, 0, 1), 0) * inside ** 1.3 * np.clip((0.98 - away) / 0.04, 0, 1) * 2.2


def ring():
    """A wave on the ground: a bright edge, and less and less inside."""
    return fall(away - 0.92, 0.055) + 0.5 * np.where(away < 0.92, np.clip((away - 0.45) / 0.47, 0, 1) ** 3, 0)


def glow():
    return fall(away, 1) ** 1.8


def smoke():
    """A billow; painted dark it is dust, added it is fire or mist."""
    billow = noise(3, 5)
    return np.clip(fall(away + 0.45 * (billow - 0.5), 0.95) * (0.35 + 0.9 * billow), 0, 1) * np.clip((1 - away) / 0.2, 0, 1)


def crack():
    """Split ground, seen from above."""
    bent = around + 0.9 * (noise(4, 8) - 0.5) + 0.5 * (noise(9, 3) - 0.5)
    total = np.zeros_like(x)
    for i, reach in enumerate((0.95, 0.6, 0.85, 0.7, 0.98, 0.55, 0.8)):
        off = (bent - i * 2 * np.pi / 7 + np.pi) % (2 * np.pi) - np.pi
        total = np.maximum(total, fall(off * away, 0.012 + 0.05 * np.clip(reach - away, 0, 1)) * np.clip((reach - away) / 0.15, 0, 1))
    return np.maximum(total, fall(away, 0.16)) * 1.3


def shell():
    """A ball of light around somebody: thin in the middle, so that he is seen."""
    return np.where(away < 0.95, 0.06 + 0.85 * np.clip(away / 0.95, 0, 1) ** 5, 0) * np.clip((0.95 - away) / 0.03, 0, 1)


def chip():
    """A splinter of stone or ice."""
    edge = np.abs(x) * 1.9 + np.abs(y + 0.25 * x)
    return np.clip((0.9 - edge) / 0.06, 0, 1) * np.where(x + 0.3 * y > 0, 1, 0.62)


def rise():
    """A column of light that stands on the ground and fades upward: thin in the middle, so that whoever stands in it is seen."""
    wall = 0.7 * fall(np.abs(x) - 0.5, 0.42) + 0.3 * fall(x, 0.95)
    return wall * np.clip((1 - y) / 2, 0, 1) ** 1.6 * np.clip((y + 1) / 0.12, 0, 1)


def sign():
    """A circle of signs: rings, a star of two triangles and a stone at each of its points."""
    total = sum(fall(away - r, w) for r, w in ((0.95, 0.025), (0.86, 0.014), (0.5, 0.014), (0.2, 0.012)))
    for i in range(6):
        turn = i * np.pi / 3
        side = x * np.cos(turn) + y * np.sin(turn) - 0.43  # of a triangle whose points lie on the second ring
        total += fall(side, 0.014) * (away < 0.86)
        stone = np.abs(x - 0.7 * np.cos(turn)) + np.abs(y - 0.7 * np.sin(turn))
        total += fall(stone - 0.05, 0.02)
    return total + 0.16 * fall(away, 0.95)


os.makedirs(sys.argv[1])
for paint in (flash, spark, slash, ring, glow, smoke, crack, shell, chip, rise, sign):
    picture = np.full((SIDE, SIDE, 4), 255, np.uint8)
    picture[..., 3] = np.clip(paint(), 0, 1) * 255
    path = os.path.join(sys.argv[1], paint.__name__ + ".png")
    subprocess.run(["convert", "-size", f"{SIDE}x{SIDE}", "-depth", "8", "rgba:-", path], input=picture.tobytes(), check=True)
holes = np.full((SIDE, SIDE, 4), 255, np.uint8)
cloud = noise(5, 1)
holes[..., 3] = 1 + 254 * cloud.argsort(axis=None).argsort().reshape(cloud.shape) / cloud.size  # each share of it vanishes at its time
subprocess.run(["convert", "-size", f"{SIDE}x{SIDE}", "-depth", "8", "rgba:-", os.path.join(sys.argv[1], "noise.png")], input=holes.tobytes(), check=True)
