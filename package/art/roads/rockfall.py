#!/usr/bin/python3
"""Makes a loose rock out of a crag, with the way that it falls from the top of another one. usage: rockfall.py MODELS   (a folder that has crag_a)

What hangs on its bone "foot" comes near the ground while the rock touches it, and never again once it lies.
"""
import math
import re
import subprocess
import sys
import tempfile

import numpy as np

sys.path.insert(0, "../models")
from models import write

out = sys.argv[1]
RADIUS = 1.75                               # in units of the game, as all here
PATH = [(0, -.3, 8.5), (.25, .7, 8.1), (.4, 2.2, 6.8), (.6, 5.1, 5.3), (.72, 6.9, 4), (.84, 8.3, RADIUS), (.94, 8.9, 2.3), (1.04, 9.3, RADIUS),
        (1.25, 9.7, RADIUS), (1.5, 9.8, RADIUS)]  # seconds, forward, up: of its middle

with tempfile.NamedTemporaryFile(suffix=".xml") as xml:
    subprocess.run(["OgreXMLConverter", "-q", "-log", "/dev/null", f"{out}/crag_a.mesh", xml.name], check=True, stdout=subprocess.DEVNULL)
    text = open(xml.name).read()
def rows(tag, *names): return np.array(re.findall(f"<{tag} " + " ".join(f'{name}="([^"]+)"' for name in names), text), float)
corners, normals, uv, faces = rows("position", *"xyz"), rows("normal", *"xyz"), rows("texcoord", *"uv"), rows("face", "v1", "v2", "v3").astype(int)
corners -= [0, corners[:, 1].min(), 0]      # a crag has no ground: here it meets its own reflection
down = np.array([1, -1, 1])
corners, normals, uv = np.concatenate([corners, corners * down]) * [1, .5, 1], np.concatenate([normals, normals * down]), np.concatenate([uv, uv])
faces = np.concatenate([faces, faces[:, ::-1] + len(corners) // 2])
corners *= RADIUS / np.abs(corners).max(0).mean()
first = np.array([1, PATH[0][2], PATH[0][1]])
xyz = lambda tag, p: '<%s x="%.3f" y="%.3f" z="%.3f"/>' % (tag, *p)
write(out, "rockfall.mesh", [f'<mesh><submeshes><submesh material="crag_a_0" usesharedvertices="false" operationtype="triangle_list"><faces count="{len(faces)}">',
    *['<face v1="%d" v2="%d" v3="%d"/>' % tuple(f) for f in faces], f'</faces><geometry vertexcount="{len(corners)}"><vertexbuffer positions="true" normals="true">',
    *[f'<vertex>{xyz("position", p + first)}{xyz("normal", n)}</vertex>' for p, n in zip(corners, normals)],
    '</vertexbuffer><vertexbuffer texture_coords="1" texture_coord_dimensions_0="float2">', *['<vertex><texcoord u="%.4f" v="%.4f"/></vertex>' % tuple(t) for t in uv],
    "</vertexbuffer></geometry><boneassignments>", *[f'<vertexboneassignment vertexindex="{i}" boneindex="0" weight="1"/>' for i in range(len(corners))],
    '</boneassignments></submesh></submeshes><skeletonlink name="rockfall.skeleton"/></mesh>'],
    np.array([(1 + s * 3, y + s * 3, z + s * 3) for _, z, y in PATH for s in (-1, 1)]))

def keys(lift):
    turn, before, lines = 0., PATH[0], []
    for time, z, y in PATH:
        turn += math.hypot(z - before[1], y - before[2]) / RADIUS
        before = time, z, y
        lines.append(f'<keyframe time="{time}"><translate x="0" y="{y - first[1] + lift(time):.2f}" z="{z - first[2]:.2f}"/><rotate angle="{0 if lift(0) else turn:.3f}"><axis x="1" y="0" z="0"/></rotate></keyframe>')
    return "".join(lines)
at = '<position x="%g" y="%g" z="%g"/><rotation angle="0"><axis x="1" y="0" z="0"/></rotation>' % tuple(first)
write(out, "rockfall.skeleton", [f'<skeleton><bones><bone id="0" name="rock">{at}</bone><bone id="1" name="foot">{at}</bone></bones><bonehierarchy/>'
    f'<animations><animation name="fall" length="{PATH[-1][0]}"><tracks><track bone="rock"><keyframes>{keys(lambda time: 0)}</keyframes></track>'
    f'<track bone="foot"><keyframes>{keys(lambda time: .3 - RADIUS if time < PATH[-1][0] else 2)}</keyframes></track></tracks></animation></animations></skeleton>'])
