"""Each folder may include only its own files and those of the floors below it. No two requests have one number."""
import pathlib
import re
import sys

top = pathlib.Path(sys.argv[1])
FEATURES = [f"ui/{folder.name}" for folder in (top / "ui").iterdir() if folder.is_dir() and folder.name != "framework"]
FLOORS = ["engine", "app", "data", "net", "actors", "world", "ui/framework", *FEATURES, "account", "answers", "client"]
BESIDE = {"server": FLOORS[:FLOORS.index("actors") + 1]}  # the practice server knows no windows
BESIDE["engine/render"] = ["engine"]
wrong = []
for folder, allowed in [(floor, FLOORS[:i]) for i, floor in enumerate(FLOORS)] + list(BESIDE.items()):
    allowed = [floor for floor in allowed if floor not in FEATURES or folder not in FEATURES]  # they open each other by number
    files = [file for file in (top / folder).rglob("*") if file.suffix in (".h", ".cpp")]
    if not files:
        wrong.append(f"{folder}: no files")
    for file in files:
        name = file.relative_to(top).as_posix()
        own = "engine/render" if name.startswith("engine/render/") else folder
        if own != folder:
            continue
        for number, line in enumerate(file.read_text().splitlines(), 1):
            included = re.match(r'#include "([^"]+)/[^"/]+"', line)
            if not included or (file.parent / included[1]).is_dir():
                continue
            place = included[1] + "/"
            if not any(place.startswith(floor + "/") for floor in [folder, *allowed]) or (place == "engine/render/" and folder not in ("client", "engine/render")):
                wrong.append(f"{name}:{number}: {line}")
codes = {}
for file in sorted((top / "net/actions").glob("*.h")):
    for name, number in re.findall(r"(action\w+)\{(\d+)\}", file.read_text()):
        if number in codes:
            wrong.append(f"{name} and {codes[number]} are both {number}")
        codes[number] = name
print("\n".join(wrong) or "every include points down")
sys.exit(bool(wrong))
