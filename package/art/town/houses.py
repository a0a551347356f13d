"""The houses of the town, each seen from its door step and known by what stands on or before it."""
import math

import numpy as np

from shapes import *

def ranks():                                 # a hall with a cup
    for i in range(3): box("stone", (0, i * .5 - .4, 4.6 + i * .3), (14.6 - i * 1.1, .9, 9 - i * .9), STONE)
    box("stone", (0, 1, 6), (10.4, 4.4, 5.6), STONE)
    for x in np.linspace(-5, 5, 6):
        drum("plaster", (x, 1.1, 2.), .5, 4.1, CREAM, 8, .42)
        box("plaster", (x, 5, 2.), (1.2, .4, 1.2), CREAM)
    for x in (-3., 0, 3.): window(x, 1.5, 3.15, 1.4, 2.9)
    box("plaster", (0, 5.4, 5), (11, .9, 7.6), CREAM)
    box("plaster", (0, 5.55, 1.1), (10.8, .5, .2), GOLD)
    roof((0, 6.3, 5), 11.4, 7.4, 2.9, ridge="z", wall=CREAM)
    for y, r, high, top in ((8.9, .9, .3, .7), (9.2, .28, .9, .28), (10.1, .4, 1.7, 1.35)): drum("plaster", (0, y, 1.4), r, high, GOLD, 10, top)
    for s in (-1, 1):
        box("plaster", (s * 1.6, 10.5, 1.4), (.25, 1., .25), GOLD)
        box("plaster", (s * 1.3, 11.4, 1.4), (.8, .22, .25), GOLD)
        bowl(s * 6.2, .4, -.2, size=.8)
    glows.append((there((0, 10.6, .4)), np.array(GOLD) * .3, 9.))

def arena():                                 # a ring of seats, crossed swords over its gate
    for x, z, turn in ring(18, 6.4)[2:-1]:
        high = 3.5 + z * .11
        box("stone", (x, -.5, z + 6.6), (2.5, high + .5, 1.5), STONE, turn)
        box("stone", (x * .82, -.5, z * .82 + 6.6), (2., high * .55 + .5, 1.2), SAND, turn)
        box("stone", (x, high, z + 6.6), (1., .8, 1.2), STONE, turn)
    box("stone", (0, 4.1, .6), (4.2, 1.1, 1.2), STONE)
    for s in (-1, 1):
        box("stone", (s * 2.9, -.4, .6), (1.7, 5.4, 1.7), STONE)
        box("stone", (s * 2.9, 5, .6), (2.1, .6, 2.1), CAP)
        flag(s * 2.9, 5.6, .6, "cloth_black", 3.6, 1.9, 2.8)
        box("plaster", (-s * 1.5, 3.1, -.3 - .1 * s), (.42, 4.8, .14), (1.3, 1.35, 1.5), lean=-s * 36)
        box("plaster", (-s * .95, 3.9, -.35 - .1 * s), (1.5, .3, .2), GOLD, lean=-s * 36)
        bowl(s * 4.9, 0, -.6)

def post():                                  # a dovecote, a letter as its sign
    house(1.6, 4.6, 7.6, 6.2, 4.2, 3.2)
    door(3.2, 1.5)
    window(.6, 1.6, 1.5)
    window(5.4, 1.8, 4.4, side=1)
    x, z = -3.6, 3.6
    drum("stone", (x, -1, z), 2.5, 8.2, STONE, 12, 2.3)
    drum("wood", (x, 7.1, z), 2.9, .4, TIMBER)
    drum("plaster", (x, 7.4, z), 2.2, 1.7, PLASTER)
    for a in (-.75, 0, .75): face("plaster", [(x + 2.25 * math.sin(a + t), 7.7 + v, z - 2.25 * math.cos(a + t)) for t, v in ((-.18, 1.), (.18, 1.), (.18, 0), (-.18, 0))], (.16, .12, .1))
    spire(x, 9, z, 3.1, 3.6)
    window(x, 3., 1.15, 1.2, 1.8)
    for x, y, z in ((-2.2, 7.5, 1.2), (-5.2, 7.5, 1.5), (.4, 7.5, 4.4), (2, 7.5, 4.6), (3, 7.5, 4.5)):
        box("plaster", (x, y, z), (.75, .42, .4), (1.6, 1.6, 1.7))
        box("plaster", (x + .4, y + .3, z), (.3, .34, .3), (1.6, 1.6, 1.7))
    box("wood", (6.2, 0, -.2), (.35, 4.6, .35), TIMBER)
    box("plaster", (5.2, 2.7, -.5), (3.3, 2.2, .25), (1.5, 1.42, 1.25), vary=0)
    for s in (-1, 1): box("plaster", (5.2 + s * .78, 3.95, -.68), (1.85, .16, .1), (.62, .5, .4), lean=s * 32)
    box("plaster", (5.2, 3.3, -.72), (.8, .8, .1), RED, vary=0)

def tavern():                                # where friends sit; a mug as its sign
    house(-1.4, 5, 10.4, 6.6, 4.6, 3.8, TILE)
    house(3.8, 3.8, 5., 6.4, 4.2, 3.4, TILE, "z")
    door(-.6, 1.7, 2.2)
    for x in (-5.2, -3.1): window(x, 1.5, 1.7, 1.4, 2.)
    window(3.8, 1.6, .6, 2.2, 2.)
    window(3.8, 4.7, .6, 1., 1.3)
    box("stone", (-4.6, 6.4, 6), (1.2, 3., 1.2), STONE)
    box("stone", (-4.6, 9.4, 6), (1.5, .4, 1.5), DARK)
    smokes.append(there((-4.6, 10, 6)))
    box("wood", (1., 4.2, -.3), (.25, .25, 3.4), TIMBER)
    drum("wood", (1., 2.1, -1.4), .85, 1.7, (1.1, .8, .45), 8, .75)
    drum("plaster", (1., 3.8, -1.4), .9, .45, CREAM, 8, .7)
    box("wood", (2., 2.5, -1.4), (.3, 1.1, .3), (1.1, .8, .45))
    for x in (-4.6, 4.4):
        box("wood", (x, .9, -1.4), (2.6, .25, 1.3), PLANK)
        box("wood", (x, 0, -1.4), (.4, .9, .8), TIMBER)
        for z in (-2.6, -.3): box("wood", (x, .4, z), (2.4, .2, .5), TIMBER)
        lantern(x, 1.15, -1.4, .32, 3.5, .6, 3.5)
    for x, z in ((-7, .8), (-6.4, -.5), (6.9, 1.2)): barrel(x, z)

def cave():                                  # a gate in a rock, and what shines behind it
    for x, z, size, high in ((-5.2, 6, 3.6, 6.), (5., 6.4, 3.8, 6.6), (0, 8.6, 5., 9.4), (-3.2, 9, 3.4, 7.6), (3.6, 9.6, 3.2, 8.), (-6.8, 3.2, 1.9, 2.8), (6.9, 3.4, 1.8, 3.)): rock(x, z, size, high, (.6, .62, .74))
    sheet("plaster", 0, 0, 2.3, 4.2, 5.2, light=np.array(SOUL) * .62)
    sheet("plaster", 0, 0, 2.2, 2.6, 4.4, light=np.array(SOUL) * .95)
    for k in range(5): box("stone", ((k - 2) * 1.35, 5. + .4 * (2 - abs(k - 2)), 2.1), (1.4, 1.5, 2.), STONE, lean=(2 - k) * 9)
    for k in range(3): box("stone", (0, k * .2 - .3, 2 - k * .7), (5.2 - k * .4, .5, 1.2), STONE)
    for s in (-1, 1):
        for k in range(4): box("stone", (s * 2.7, k * 1.3 - .2, 2.2), (1.5 - .1 * (k % 2), 1.32, 1.9), STONE)
        crystal(s * 4.6, -.2, .9, 3.2, SOUL)
        crystal(s * 5.5, -.2, 1.6, 2.2, SOUL)
        bowl(s * 3.8, 0, -1., SOUL, .7)
    shine((0, 2.4, .2), SOUL, .6, 4.5, .2, 10.)

def pavilion():                              # an open chest, and presents
    green = (.62, 1.1, .66)
    drum("stone", (0, -.8, 5), 6.4, 1.3, STONE, 16)
    drum("plaster", (0, .5, 5), 5.7, .45, CREAM, 16)
    for x, z, _ in ring(8, 4.7, .39): drum("plaster", (x, .9, z + 5), .38, 4.1, CREAM, 8, .32)
    drum("wood", (0, 5, 5), 5.3, .5, TIMBER, 16)
    drum("roof", (0, 5.4, 5), 6., 2.5, green, 16, 2.4, False, 5)
    spire(0, 7.9, 5, 2.4, 2.2, green, 16)
    drum("plaster", (0, 9.9, 5), .45, 1.4, GOLD, 8, .1)
    box("wood", (0, .9, 2.9), (3.4, 1.5, 2.), PLANK)
    box("wood", (0, 2.2, 4.1), (3.5, 1.9, .5), PLANK)
    box("plaster", (0, 2.4, 2.9), (3., .5, 1.7), taper=.35, light=(1.9, 1.4, .5))
    for x in (-1.3, 1.3): box("plaster", (x, .9, 1.86), (.3, 1.5, .1), GOLD)
    for x, z, size, colour in ((-3.5, .3, 1.7, BLUE), (3.4, .2, 1.9, RED), (4.9, -.4, 1.2, GREEN), (-4.9, -.3, 1.2, (1.1, .7, .3))):
        box("plaster", (x, 0, z), (size, size, size), colour, 12)
        box("plaster", (x, 0, z), (size * .24, size + .06, size + .06), GOLD, 12)
        box("plaster", (x, size, z), (size * .6, .35, .3), GOLD, 12)
    for x in (-4., 4.): lantern(x, 4.1, .9)
    shine((0, 3, .8), WARM, 1.1, 6., .4, 9.)

def market():
    house(0, 7, 12.4, 5.4, 4.8, 3.3)
    for x in (-4.6, 0, 4.6): window(x, 2.5, 4.3, 1.6, 1.8)
    for x, w, cloth in ((-3.6, 6.4, RED), (3.7, 6., BLUE)):
        for i in range(7):
            a, b, colour = x - w / 2 + w * i / 7, x - w / 2 + w * (i + 1) / 7, np.array((cloth, CREAM)[i % 2])
            face("plaster", [(a, 4.4, 3.9), (b, 4.4, 3.9), (b, 3.1, .3), (a, 3.1, .3)], colour)
            face("plaster", [(a, 3.1, .3), (b, 3.1, .3), (b, 2.5, .3), (a, 2.5, .3)], colour * .85)
        for s in (-1, 1): box("wood", (x + s * (w / 2 - .2), 0, .5), (.3, 3., .3), TIMBER)
        box("wood", (x, 0, 1.2), (w - .8, 1.5, 1.5), PLANK)
        for i, goods in enumerate(((1.1, .6, .2), (.5, .85, .3), (.95, .25, .2), (1.2, 1., .4))): box("plaster", (x - w / 2 + 1.2 + i * (w - 2.4) / 3, 1.5, 1.1), (1.05, .45, 1.1), goods, taper=.25)
        lantern(x, 2.6, .3, .45)
    for x, z, size, goods, turn in ((-7.3, 1.2, 1.5, (1.1, .6, .2), 10), (-6.9, -.5, 1.1, (.5, .85, .3), 30), (0, -.4, 1.1, GOLD, 20)): crate(x, z, size, goods, turn)
    for x, z in ((7.3, 1), (6.9, -.5)): barrel(x, z)

def lair():                                  # a horned skull over its gate
    bone = np.array((1.35, 1.25, 1.05))
    box("stone", (0, -1, 4.8), (8, 7., 4), DARK)
    merlons(-3, 3, 6, 3.2)
    sheet("plaster", 0, 0, 2.7, 3., 3.6, light=(1.3, .3, .12))
    for x in (-.9, -.3, .3, .9): box("wood", (x, 0, 2.6), (.16, 3.6, .16), DARK)
    box("stone", (0, 4.3, 2.3), (3.2, 2.5, 1.3), bone, taper=.18)
    box("stone", (0, 3.5, 2.2), (1.9, 1., 1.1), bone)
    for x in (-.6, -.2, .2, .6): box("plaster", (x, 3.5, 1.6), (.1, .7, .08), (.1, .08, .08))
    for s in (-1, 1):
        box("plaster", (s * .72, 4.9, 1.6), (.75, .75, .1), light=(2., .55, .15))
        for k in range(3): box("stone", (s * (1.9 + k * .1), 5.3 + k * 1.3, 2.5), (1.15 - .3 * k, 1.5, .9 - .2 * k), bone * .85, lean=-s * (38 - 26 * k), taper=.3)
        drum("stone", (s * 4.6, -1, 4.4), 2.3, 8., DARK, 8, 1.9)
        spire(s * 4.6, 7, 4.4, 2.7, 4., (.95, .3, .3), 8)
        window(s * 4.6, 4., 2.25, .8, 1.8, light=FIRE)
        flag(s * 7.2, 0, 1.6, "cloth_black", 6.6, 2.2, 4.)
        bowl(s * 2.9, 0, -.4)
    shine((0, 2.6, .6), FIRE, .5, 5., .18, 9.)

def circle():                                # what is called comes out of it
    drum("stone", (0, -.6, 5), 6.2, 1., STONE, 24)
    drum("plaster", (0, .3, 5), 5.2, .5, CAP, 24)
    for r, y, light in ((3.9, .75, (.2, .5, 1.15)), (2.4, .8, (.35, .8, 1.7)), (1., .86, (1., 1.5, 2.))): drum("plaster", (0, y, 5), r, .1, WHITE, 24, light=light)
    for x, z, turn in ring(6, 4.7, .52):
        high = 2.6 if z > 0 else 1.5
        box("stone", (x, .6, z + 5), (1., high, 1.), STONE, turn, taper=.25)
        crystal(x, high + .5, z + 5, 1.7, ARCANE)
    shine((0, 3, 4), ARCANE, .7, 7., .26, 14.)

def board():                                 # what there is to do
    box("wood", (0, 1.2, 1.6), (6.6, 3.4, .3), PLANK)
    roof((0, 4.9, 1.6), 7.4, 1.6, 1.1, over=.5)
    for x, y, w, h, lean in ((-2.3, 2.5, 1.3, 1.7, -4), (-.7, 2.9, 1.2, 1.3, 3), (.9, 2.3, 1.5, 2., -2), (2.5, 2.8, 1.1, 1.5, 5), (-.9, 1.5, 1.3, 1.1, -5), (2.3, 1.5, 1.2, 1., 2), (-2.5, 1.45, 1.1, .8, 4)):
        box("plaster", (x, y, 1.38), (w, h, .08), (1.5, 1.36, 1.05), lean=lean)
        box("plaster", (x, y + h * .72, 1.3), (w * .6, .12, .06), (.45, .3, .2))
        box("plaster", (x, y + .2, 1.3), (.3, .3, .06), RED)
    for s in (-1, 1):
        box("wood", (s * 3.4, -.3, 1.6), (.5, 5.4, .5), TIMBER)
        box("stone", (s * 3.4, -.3, 1.6), (1.2, .8, 1.2), STONE)
        box("wood", (s * 3.9, 4.2, 1.5), (1.3, .2, .2), TIMBER)
        lantern(s * 4.3, 3.4, 1.4)

def keep():
    box("stone", (0, -4, 9), (25, 9, 8), STONE)
    merlons(-12, 12, 5, 5.4, 1.)
    for x, r, high in ((-12.4, 2.9, 9.), (12.4, 2.9, 9.), (-4.2, 2.5, 10.), (4.2, 2.5, 10.)):
        drum("stone", (x, -4, 5.6), r, high + 4, STONE, 12, r * .92)
        drum("stone", (x, high, 5.6), r * 1.12, 1., CAP)
        spire(x, high + 1, 5.6, r * 1.2, r * 1.9)
        window(x, high - 3.4, 5.6 - r, .9, 1.8)
        pennant(x, high + .8 + r * 1.9, 5.6)
    box("stone", (0, -4, 5.4), (6.4, 11.4, 3.4), STONE)
    merlons(-2.6, 2.6, 7.4, 4., .8)
    sheet("wood", 0, 0, 3.6, 3.8, 4.4, TIMBER)
    box("stone", (0, 4.3, 3.6), (4.8, .9, .8), CAP)
    box("stone", (0, 0, 15), (11, 14, 8), STONE)
    merlons(-5, 5, 14, 11.4, 1.)
    roof((0, 14, 15.4), 9.4, 6.4, 4.6, wall=STONE)
    for x in (-3.2, 0, 3.2): window(x, 9.6, 10.95, 1.2, 2.2)
    for s in (-1, 1):
        drum("stone", (s * 6.4, 0, 13), 2., 16., STONE)
        spire(s * 6.4, 16, 13, 2.6, 4.6)
        window(s * 6.4, 11., 10.95, .8, 1.8)
        flag(s * 2.9, 0, 2.6, high=6.6, w=2.4, long=4.2)
        bowl(s * 5.2, 0, 1., size=1.1)
    smokes.append(there((8, 14, 15)))
    shine((0, 4, 0), WARM, .9, 8.)

def oath():                                  # a sword in a stone
    drum("stone", (0, -.4, 0), 3.4, .8, CAP, 16)
    drum("stone", (0, .4, 0), 2.5, .5, STONE, 16)
    rock(0, 0, 1.7, 3.1, (.8, .8, .9))
    box("plaster", (0, 1.6, 0), (.75, 3.7, .2), (1.5, 1.6, 1.8), vary=0)
    box("plaster", (0, 5.1, 0), (2.7, .42, .4), GOLD)
    drum("wood", (0, 5.5, 0), .22, 1.3, TIMBER, 6)
    drum("plaster", (0, 6.7, 0), .36, .55, GOLD, 8, .2)
    shine((0, 3.4, -1.6), ARCANE, .25, 4., .16, 8.)

def well():
    drum("stone", (0, -.4, 0), 4.2, 1.6, CAP, 16, cap=False)
    drum("plaster", (0, 1.1, 0), 4.2, .2, CREAM, 16)
    drum("plaster", (0, 1.28, 0), 3.6, .04, WHITE, 16, light=(.2, .42, .62))
    drum("plaster", (0, 1, 0), .8, 2., CREAM, 8, .5)
    drum("plaster", (0, 2.9, 0), .6, .7, CREAM, 12, 1.7, False)
    drum("plaster", (0, 3.5, 0), 1.6, .06, WHITE, 12, light=(.3, .6, .8))
    drum("plaster", (0, 3.4, 0), .35, 1.3, CREAM, 8, .25)

def gate():                                  # one of its towers, with the wall that begins there
    drum("stone", (0, -1, 0), 2.4, 6.6, STONE, 12, 2.2)
    drum("stone", (0, 5.6, 0), 2.7, .8, CAP)
    spire(0, 6.4, 0, 2.9, 4.)
    window(0, 2.4, -2.35, .8, 1.7)
