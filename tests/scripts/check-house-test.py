#!/usr/bin/env python3
"""The check of the house finds what it is there for, and nothing else."""
import subprocess
import tempfile
import unittest
from pathlib import Path

CHECK = Path(__file__).resolve().parents[2] / "scripts" / "check-house.py"
PRIVATE = "namespace {{\nint Price({}) {{ return 1; }}\n}} // namespace\n"
MEMBER = "namespace {{\nclass {} {{\n    void Run() {{}}\n}};\n}} // namespace\n"

CASES = [  # the files below src/, and what is said of them
    ({"game/model/A.h": '#include "game/ui/B.h"'}, "A.h:1: includes game/ui/B.h"),
    ({"game/pets/A.cpp": '#include "game/app/B.h"'}, "includes game/app/B.h"),
    ({"engine/A.h": '#include "game/core/B.h"'}, "includes game/core/B.h"),
    ({"app/main.cpp": '#include "support/B.h"'}, "includes support/B.h"),
    ({"game/pets/A.h": '#include "game/crime/B.h"\n#include "game/core/C.h"'}, None),
    ({"game/pets/A.cpp": PRIVATE.format("int"), "game/pets/B.cpp": PRIVATE.format("float")}, "Price is private"),
    ({"game/pets/A.cpp": PRIVATE.format("int"), "game/crime/B.cpp": PRIVATE.format("int")}, None),
    ({"game/pets/A.cpp": MEMBER.format("A"), "game/pets/B.cpp": MEMBER.format("B")}, None),
]


class CheckHouse(unittest.TestCase):
    def test_cases(self):
        for files, complaint in CASES:
            with self.subTest(files), tempfile.TemporaryDirectory() as root:
                for name, text in files.items():
                    file = Path(root, "src", name)
                    file.parent.mkdir(parents=True, exist_ok=True)
                    file.write_text(text)
                result = subprocess.run([CHECK, root], capture_output=True, text=True)
                self.assertEqual(result.returncode, 1 if complaint else 0, result.stderr)
                self.assertIn(complaint or "", result.stderr)


unittest.main()
