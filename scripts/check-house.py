#!/usr/bin/env python3
"""Checks what the compiler cannot: that no include goes up a storey, and that no folder has private namesakes.

Use: scripts/check-house.py [ROOT]
"""
import re
import sys
from collections import defaultdict
from pathlib import Path

FLOORS = {"engine": 0, "game": 1, "window": 2, "app": 3}
STOREYS = {"core": 0, "model": 1, "save": 2, "ui": 3, "app": 5}
FEATURE_STOREY = 4

NOT_CODE = re.compile(r'//[^\n]*|/\*.*?\*/|R"(\w*)\(.*?\)\1"|"(?:\\.|[^"\\\n])*"|(?<!\w)\'(?:\\.|[^\'\\\n])\'', re.S)
DIRECTIVE = re.compile(r"^#(?:.*\\\n)*.*", re.M)
NAMESPACE = re.compile(r"\bnamespace\s*([\w:]*)\s*$")
FUNCTION = re.compile(r"^[^=(]*[\s&*>](\w+)\s*\(", re.S)
TEMPLATE_HEAD = re.compile(r"^\s*template\s*<(?:[^<>]|<[^<>]*>)*>")


def height(path):
    """Where a file below src/ stands: its floor and, in the game, its storey."""
    floor, area = (path.split("/") + [""])[:2]
    return FLOORS.get(floor, len(FLOORS)), STOREYS.get(area, FEATURE_STOREY) if floor == "game" else 0


def upward_includes(root):
    for file in sorted((root / "src").rglob("*")):
        if file.suffix not in (".h", ".cpp"):
            continue
        own = height(file.relative_to(root / "src").as_posix())
        for number, line in enumerate(file.read_text().splitlines(), 1):
            include = re.match(r'#include "(\w+/[^"]+)"', line)
            if include and height(include[1]) > own:
                yield f"{file.relative_to(root)}:{number}: includes {include[1]}, which lies above it"


def private_functions(text):
    """The functions that a file defines in its namespaces without a name, each with the namespaces around it."""
    text = DIRECTIVE.sub("", NOT_CODE.sub('""', text))
    scopes, start = [], 0  # a namespace by its name, anything else as None
    for mark in re.finditer(r"[{};]", text):
        head, start = text[start:mark.start()], mark.end()
        if mark[0] == "}" and scopes:
            scopes.pop()
        elif mark[0] == "{":
            namespace = NAMESPACE.search(head)
            if not namespace and "" in scopes and None not in scopes:
                head = TEMPLATE_HEAD.sub("", head)
                function = FUNCTION.match(head)
                if function and not re.match(r'["\s]*(class|struct|enum|[A-Z_]+\s*\()', head):
                    yield "::".join([scope for scope in scopes if scope] + [function[1]])
            scopes.append(namespace[1] if namespace else None)


def private_namesakes(root):
    """The files of a folder are compiled as one, where two private functions of one name would become overloads."""
    owners = defaultdict(list)
    for top in ("src/engine", "src/game", "tests"):
        for file in sorted((root / top).rglob("*.cpp")):
            for name in set(private_functions(file.read_text())):
                owners[file.parent, name].append(file.name)
    for (folder, name), files in sorted(owners.items()):
        if len(files) > 1:
            yield f"{folder.relative_to(root)}: {name} is private to each of {', '.join(files)}; rename or share it"


if __name__ == "__main__":
    house = Path(sys.argv[1]) if len(sys.argv) > 1 else Path(__file__).resolve().parent.parent
    faults = [*upward_includes(house), *private_namesakes(house)]
    for fault in faults:
        print(fault, file=sys.stderr)
    sys.exit(1 if faults else 0)
