"""Fields of a table are declared in the order of its columns and read in that order: two that are swapped in a list are seen."""
import pathlib
import re
import sys

data = pathlib.Path(sys.argv[1]) / "data"


def block(text, at):
    """What stands between the braces of which the first opens before `at`."""
    depth, end = 1, at
    while depth:
        depth += {"{": 1, "}": -1}.get(text[end], 0)
        end += 1
    return text[at:end - 1]


def without(pattern, text):
    """Innermost first, until none is left."""
    while re.search(pattern, text):
        text = re.sub(pattern, " ", text)
    return text


def declared(body):
    lines = without(r"<[^<>]*>|\{[^{}]*\}", body).split(";")
    return [name for line in lines if "(" not in line and "static" not in line for name in re.findall(r"(\w+)\s*(?:=[^,]*)?(?:,|$)", line.strip())]


structs, wrong, count = {}, [], 0
for file in data.glob("*.h"):
    text = re.sub(r"//.*", "", file.read_text())
    for head in re.finditer(r"^(?:struct|class) (\w+)[^;{]*\{", text, re.M):
        structs[head[1]] = declared(block(text, head.end()))
for file in sorted(data.glob("*.cpp")):
    text = re.sub(r"//.*", "", file.read_text())
    for head in re.finditer(r"^void (\w+)::Read\w*\(.*\{", text, re.M):
        fields, last = structs[head[1]], -1
        read = re.findall(r"(?<![.\w])(\w+)\b(?!\.size|(?:\[.*?\])? [-+*/]?= )", block(text, head.end()))
        for name in dict.fromkeys(word for word in read if word in fields):
            count += 1
            if fields.index(name) < last:
                wrong.append(f"{file.name}: {head[1]} reads {name} after {fields[last]}, but declares it before")
            last = fields.index(name)
print("\n".join(wrong) or f"{count} fields are read in their order")
sys.exit(bool(wrong) or count < 600)
