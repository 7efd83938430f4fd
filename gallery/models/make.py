#!/usr/bin/env python3
"""Makes chick.glb: a ball with a beak, a comb and two wings, on a skeleton, with three motions. Needs Python alone."""
import json
import math
import struct
from pathlib import Path

RATE = 30
BODY, BEAK, COMB, FEET, INK = (255, 194, 51), (255, 138, 60), (255, 94, 91), (255, 138, 60), (34, 48, 74)
BELLY, CHEEK, WHITE = (255, 240, 200), (255, 150, 110), (255, 255, 255)

# Name, parent, place in the world. The body stands on the ground, so that it can be squashed there.
BONES = [
    ("root", None, (0, 0, 0)),
    ("body", 0, (0, 0.04, 0)),
    ("wing_l", 1, (0.43, 0.56, 0)),
    ("wing_r", 1, (-0.43, 0.56, 0)),
    ("comb", 1, (0, 0.98, 0.02)),
    ("eyes", 1, (0, 0.66, 0.4)),
    ("beak", 1, (0, 0.52, 0.48)),
    ("foot_l", 0, (0.19, 0.05, 0.06)),
    ("foot_r", 0, (-0.19, 0.05, 0.06)),
    ("tail", 1, (0, 0.5, -0.47)),
]
BONE = {name: i for i, (name, _, _) in enumerate(BONES)}

positions, normals, colours, joints, weights, triangles = [], [], [], [], [], []


def mix(a, b, t):
    return tuple(x + (y - x) * t for x, y in zip(a, b))


def smooth(low, high, x):
    t = min(max((x - low) / (high - low), 0), 1)
    return t * t * (3 - 2 * t)


def turned(v, angles):
    """About x, then y, then z, in degrees."""
    x, y, z = v
    a, b, c = (math.radians(d) for d in angles)
    y, z = y * math.cos(a) - z * math.sin(a), y * math.sin(a) + z * math.cos(a)
    x, z = x * math.cos(b) + z * math.sin(b), -x * math.sin(b) + z * math.cos(b)
    x, y = x * math.cos(c) - y * math.sin(c), x * math.sin(c) + y * math.cos(c)
    return x, y, z


def blob(centre, radii, bone, colour, angles=(0, 0, 0), around=20, along=14, taper=0.0, blend=None, shape=None):
    """A ball, stretched, turned, and thinner towards its own +z by `taper`. `colour` is one, or a function of place and normal."""
    first = len(positions)
    for row in range(along + 1):
        for column in range(around + 1):
            up, turn = math.pi * row / along, 2 * math.pi * column / around
            n = (math.sin(up) * math.sin(turn), math.sin(up) * math.cos(turn), math.cos(up))
            thin = 1 - taper * (n[2] * 0.5 + 0.5)
            p = (n[0] * radii[0] * thin, n[1] * radii[1] * thin, n[2] * radii[2])
            if shape:
                p = shape(p)
            slope = tuple(a / r for a, r in zip(n, radii))
            length = math.sqrt(sum(a * a for a in slope))
            n = turned(tuple(a / length for a in slope), angles)
            p = tuple(a + b for a, b in zip(turned(p, angles), centre))
            positions.append(p)
            normals.append(n)
            paint = colour(p, n) if callable(colour) else colour
            # Soft shade from below, and near the ground.
            shade = smooth(-1.1, 0.4, n[1]) * (0.5 + 0.5 * smooth(0, 0.3, p[1]))
            tint = mix((0.94, 0.80, 0.78), (1, 1, 1), shade)
            colours.append(tuple(round(min(c * t, 255)) for c, t in zip(paint, tint)) + (255,))
            part = blend(p) if blend else 1
            joints.append((BONE[bone], BONE["body"], 0, 0))
            weights.append((part, 1 - part, 0, 0))
    for row in range(along):
        for column in range(around):
            a = first + row * (around + 1) + column
            b = a + around + 1
            if row > 0:
                triangles.extend((a, a + 1, b))
            if row < along - 1:
                triangles.extend((a + 1, b + 1, b))


def body_colour(p, n):
    belly = smooth(0.30, 0.24, math.hypot(p[0] * 0.85, p[1] - 0.36)) * smooth(0.1, 0.3, p[2])
    # Warmer where the light does not reach, or it looks grey.
    return mix(BODY, mix((255, 218, 138), BELLY, smooth(-0.75, -0.1, n[1])), belly)


def build():
    blob((0, 0.54, 0), (0.5, 0.5, 0.5), "body", body_colour, around=48, along=32)
    for side, eye in ((1, "l"), (-1, "r")):
        blob((side * 0.17, 0.665, 0.43), (0.075, 0.105, 0.05), "eyes", INK, (-17, side * 21, 0), 20, 14)
        blob((side * 0.17 + 0.028, 0.708, 0.472), (0.026, 0.032, 0.016), "eyes", WHITE, (-20, side * 21, 0), 12, 8)
        blob((side * 0.30, 0.50, 0.385), (0.062, 0.042, 0.02), "body", CHEEK, (3, side * 38, 0), 16, 10)
        blob((side * 0.19, 0.05, 0.1), (0.11, 0.055, 0.155), f"foot_{eye}", FEET, (0, side * 12, 0), 20, 12)
        # A wing grows out of the body: near its root it follows both bones.
        blob((side * 0.53, 0.44, -0.02), (0.075, 0.21, 0.155), f"wing_{eye}", mix(BODY, (255, 160, 40), 0.55), (8, 0, side * 24), 20, 16,
             blend=lambda p: smooth(0.64, 0.46, p[1]))
    blob((0, 0.545, 0.535), (0.105, 0.052, 0.13), "beak", BEAK, (6, 0, 0), 20, 14, taper=0.6)
    blob((0, 0.488, 0.505), (0.078, 0.04, 0.09), "beak", mix(BEAK, COMB, 0.5), (16, 0, 0), 20, 12, taper=0.5)
    for z, y, size in ((0.13, 1.045, 0.082), (0.0, 1.085, 0.108), (-0.14, 1.04, 0.086)):
        blob((0, y, z), (0.07, size, size * 0.95), "comb", COMB, (0, 0, 0), 18, 14, blend=lambda p: smooth(0.98, 1.06, p[1]))
    for angle in (-28, 0, 28):
        blob((math.sin(math.radians(angle)) * 0.07, 0.60, -0.53), (0.05, 0.06, 0.15), "tail", mix(BODY, (255, 160, 40), 0.55), (32, 180 - angle, 0), 14, 10, taper=0.4)


def quaternion(x=0, y=0, z=0):
    """About z, then x, then y."""
    def about(axis, degrees):
        half = math.radians(degrees) / 2
        return tuple(a * math.sin(half) for a in axis) + (math.cos(half),)

    def times(a, b):
        return (
            a[3] * b[0] + a[0] * b[3] + a[1] * b[2] - a[2] * b[1],
            a[3] * b[1] + a[1] * b[3] + a[2] * b[0] - a[0] * b[2],
            a[3] * b[2] + a[2] * b[3] + a[0] * b[1] - a[1] * b[0],
            a[3] * b[3] - a[0] * b[0] - a[1] * b[1] - a[2] * b[2])
    return times(times(about((0, 1, 0), y), about((1, 0, 0), x)), about((0, 0, 1), z))


def squash(height):
    """Keeps the volume."""
    return 1 / math.sqrt(height), height, 1 / math.sqrt(height)


def bump(t, start, end):
    """0, up to 1 and back, between two times."""
    return math.sin(math.pi * (t - start) / (end - start)) if start < t < end else 0


# Each motion: seconds, and a function from 0..1 to {bone: {"move": , "turn": , "size": }}.

def idle(t):
    wave = math.sin(2 * math.pi * t)
    breath = math.sin(4 * math.pi * t)
    blink = max(bump(t, 0.30, 0.36), bump(t, 0.39, 0.45))
    flap = bump(t, 0.62, 0.82) * math.sin((t - 0.62) * 2 * math.pi * 15)
    return {
        "body": {"turn": quaternion(0, 9 * wave, 3 * wave), "size": squash(1 + 0.022 * breath)},
        "eyes": {"size": (1 + 0.1 * blink, 1 - 0.88 * blink, 1)},
        "wing_l": {"turn": quaternion(0, 0, 8 + 4 * breath + 26 * abs(flap))},
        "wing_r": {"turn": quaternion(0, 0, -8 - 4 * breath - 26 * abs(flap))},
        "comb": {"turn": quaternion(-6 * breath, 0, -9 * wave)},
        "tail": {"turn": quaternion(0, 12 * math.sin(2 * math.pi * t * 3), 0)},
    }


def hop(t, height=0.55, turn=0.0):
    # On the ground, up, down, and a landing that swings out.
    air = min(max((t - 0.2) / 0.55, 0), 1)
    y = 4 * air * (1 - air) * height
    crouch = bump(t, 0.0, 0.22)
    landing = max(0, t - 0.75)
    swing = math.exp(-9 * landing) * math.cos(landing * 34) * (1 if landing > 0 else 0) * smooth(1.0, 0.88, t)
    stretch = bump(t, 0.2, 0.48) * 0.16
    size = 1 - 0.24 * crouch + stretch - 0.22 * swing
    flap = 48 * bump(t, 0.2, 0.75) * (0.6 + 0.4 * math.sin(t * 2 * math.pi * 6))
    return {
        "root": {"move": (0, y, 0), "turn": quaternion(0, turn * smooth(0.2, 0.75, t), 0)},
        "body": {"size": squash(size), "turn": quaternion(10 * crouch - 8 * bump(t, 0.2, 0.5) + 8 * bump(t, 0.5, 0.75))},
        "wing_l": {"turn": quaternion(0, 0, 8 + flap)},
        "wing_r": {"turn": quaternion(0, 0, -8 - flap)},
        "foot_l": {"turn": quaternion(42 * bump(t, 0.2, 0.75), 0, 0)},
        "foot_r": {"turn": quaternion(42 * bump(t, 0.2, 0.75), 0, 0)},
        "comb": {"turn": quaternion(18 * crouch - 22 * bump(t, 0.25, 0.7) + 18 * swing)},
        "eyes": {"size": (1, 1 - 0.35 * crouch, 1)},
        "beak": {"size": (1, 1 + 0.4 * bump(t, 0.25, 0.7), 1)},
    }


MOTIONS = [("idle_loop", 2.4, idle), ("hop_loop", 0.9, hop), ("cheer", 1.2, lambda t: hop(t, 1.0, 360))]


def write(path):
    data = bytearray()
    views, accessors = [], []

    def add(rows, kind, code, width, bounds=False, target=None, normalized=False):
        while len(data) % 4:
            data.append(0)
        flat = [v for row in rows for v in row] if width > 1 else list(rows)
        start = len(data)
        data.extend(struct.pack(f"<{len(flat)}{code}", *flat))
        views.append({"buffer": 0, "byteOffset": start, "byteLength": len(data) - start} | ({"target": target} if target else {}))
        types = {"f": 5126, "H": 5123, "B": 5121}
        accessor = {"bufferView": len(views) - 1, "componentType": types[code], "count": len(rows), "type": kind}
        if normalized:
            accessor["normalized"] = True
        if bounds:
            columns = list(zip(*rows)) if width > 1 else [rows]
            accessor |= {"min": [min(c) for c in columns], "max": [max(c) for c in columns]}
        accessors.append(accessor)
        return len(accessors) - 1

    def single(rows):
        """As the file will hold them, so that the bounds fit."""
        return [tuple(struct.unpack("<f", struct.pack("<f", v))[0] for v in row) for row in rows]

    attributes = {
        "POSITION": add(single(positions), "VEC3", "f", 3, bounds=True, target=34962),
        "NORMAL": add(normals, "VEC3", "f", 3, target=34962),
        "COLOR_0": add(colours, "VEC4", "B", 4, target=34962, normalized=True),
        "JOINTS_0": add(joints, "VEC4", "B", 4, target=34962),
        "WEIGHTS_0": add(weights, "VEC4", "f", 4, target=34962),
    }
    indices = add(triangles, "SCALAR", "H", 1, target=34963)
    binds = add([(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -x, -y, -z, 1) for _, _, (x, y, z) in BONES], "MAT4", "f", 16)

    nodes = []
    for i, (name, parent, place) in enumerate(BONES):
        local = place if parent is None else tuple(a - b for a, b in zip(place, BONES[parent][2]))
        children = [j for j, bone in enumerate(BONES) if bone[1] == i]
        nodes.append({"name": name, "translation": local} | ({"children": children} if children else {}))
    nodes.append({"name": "chick", "mesh": 0, "skin": 0})

    animations = []
    for name, seconds, motion in MOTIONS:
        count = round(seconds * RATE)
        times = add([t[0] for t in single([(i / RATE,) for i in range(count + 1)])], "SCALAR", "f", 1, bounds=True)
        frames = [motion(i / count) for i in range(count + 1)]
        channels, samplers = [], []
        for bone in frames[0]:
            for what in frames[0][bone]:
                rows = [frame[bone][what] for frame in frames]
                if what == "move":
                    rows = [tuple(a + b for a, b in zip(nodes[BONE[bone]]["translation"], row)) for row in rows]
                kind, width, goal = {"move": ("VEC3", 3, "translation"), "turn": ("VEC4", 4, "rotation"), "size": ("VEC3", 3, "scale")}[what]
                samplers.append({"input": times, "output": add(rows, kind, "f", width)})
                channels.append({"sampler": len(samplers) - 1, "target": {"node": BONE[bone], "path": goal}})
        animations.append({"name": name, "channels": channels, "samplers": samplers})

    while len(data) % 4:
        data.append(0)
    text = json.dumps({
        "asset": {"version": "2.0", "generator": "make.py"},
        "scene": 0, "scenes": [{"nodes": [0, len(nodes) - 1]}], "nodes": nodes,
        "meshes": [{"name": "chick", "primitives": [{"attributes": attributes, "indices": indices, "material": 0}]}],
        "materials": [{"name": "feathers", "pbrMetallicRoughness": {"metallicFactor": 0, "roughnessFactor": 0.8}}],
        "skins": [{"joints": list(range(len(BONES))), "inverseBindMatrices": binds, "skeleton": 0}],
        "animations": animations, "buffers": [{"byteLength": len(data)}], "bufferViews": views, "accessors": accessors,
    }, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    path.write_bytes(
        struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(data))
        + struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(data), b"BIN\0") + bytes(data))


build()
write(Path(__file__).parent / "chick.glb")
