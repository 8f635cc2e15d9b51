#!/usr/bin/env python3
"""Makes every sound of the game: tools/sounds.py writes content/sounds/.

One family: felt-soft mallets in one key, with a little breath and wood for bodies and doors. Short, quiet, never harsh.
"""
import array
import math
import pathlib
import random
import wave

RATE = 22050
LOUDEST = 0.55
FOLDER = pathlib.Path(__file__).resolve().parent.parent / "content" / "sounds"

# The notes everything is made of: F major without its sharp corners.
NOTES = {name: 349.23 * 2 ** (steps / 12) for name, steps in
         dict(F3=-12, G3=-10, A3=-8, C4=-5, D4=-3, F4=0, G4=2, A4=4, C5=7, D5=9, F5=12, G5=14, A5=16, C6=19, F6=24).items()}


class Sound:
    def __init__(self, seconds):
        self.samples = [0.0] * int(seconds * RATE)
        self.chance = random.Random(7)

    def _add(self, start, seconds, value):
        first = int(start * RATE)
        for i in range(min(int(seconds * RATE), len(self.samples) - first)):
            self.samples[first + i] += value(i / RATE, i / (seconds * RATE))

    def mallet(self, note, start=0.0, seconds=0.35, volume=1.0):
        """A soft stroke: the higher partials fade first."""
        pitch = NOTES.get(note, note)

        def value(t, part):
            attack = min(1, t / 0.004)
            tone = (math.sin(2 * math.pi * pitch * t) * math.exp(-5 * part)
                    + 0.30 * math.sin(2 * math.pi * pitch * 2 * t) * math.exp(-9 * part)
                    + 0.12 * math.sin(2 * math.pi * pitch * 3.98 * t) * math.exp(-20 * part))
            return volume * attack * tone * (1 - part)
        self._add(start, seconds, value)
        return self

    def voice(self, path, start=0.0, seconds=0.5, volume=1.0, wobble=0.0):
        """A hum that follows `path`, pitches spread evenly over its time."""
        phase = 0.0

        def value(t, part):
            nonlocal phase
            place = part * (len(path) - 1)
            at = min(int(place), len(path) - 2)
            bend = (1 - math.cos((place - at) * math.pi)) / 2
            pitch = path[at] + (path[at + 1] - path[at]) * bend + wobble * math.sin(2 * math.pi * 6 * t)
            phase += 2 * math.pi * pitch / RATE
            return volume * math.sin(math.pi * part) ** 0.7 * (math.sin(phase) + 0.35 * math.sin(2 * phase) + 0.1 * math.sin(3 * phase))
        self._add(start, seconds, value)
        return self

    def breath(self, start=0.0, seconds=0.1, volume=1.0, dark=0.3, swell=False):
        """Filtered noise; `dark` from 0 (muffled) to 1 (open)."""
        low = 0.0

        def value(t, part):
            nonlocal low
            low += dark * (self.chance.uniform(-1, 1) - low)
            shape = math.sin(math.pi * part) if swell else min(1, t / 0.002) * math.exp(-6 * part) * (1 - part)
            return volume * low * shape
        self._add(start, seconds, value)
        return self

    def thump(self, start=0.0, seconds=0.2, volume=1.0, pitch=110.0):
        """A soft body or a wooden door: the pitch falls as it fades."""
        phase = 0.0

        def value(t, part):
            nonlocal phase
            phase += 2 * math.pi * pitch * (0.55 + math.exp(-14 * part)) / RATE
            return volume * min(1, t / 0.003) * math.sin(phase) * math.exp(-5 * part) * (1 - part)
        self._add(start, seconds, value)
        return self

    def write(self, name, loudness):
        peak = max(abs(sample) for sample in self.samples)
        scale = 32767 * LOUDEST * loudness / peak
        fade = int(0.006 * RATE)
        for i in range(fade):
            self.samples[-1 - i] *= i / fade
        path = FOLDER / (name + ".wav")
        path.parent.mkdir(parents=True, exist_ok=True)
        with wave.open(str(path), "wb") as file:
            file.setnchannels(1)
            file.setsampwidth(2)
            file.setframerate(RATE)
            file.writeframes(array.array("h", (round(sample * scale) for sample in self.samples)).tobytes())


# name: (loudness, sound)
SOUNDS = {
    "click/Button": (0.5, Sound(0.09).mallet("F5", seconds=0.09).breath(seconds=0.02, volume=0.3)),
    "click/BackButton": (0.5, Sound(0.10).mallet("C5", seconds=0.10).breath(seconds=0.02, volume=0.3)),
    "transition/Screen": (0.4, Sound(0.24).breath(seconds=0.24, dark=0.18, swell=True)),

    "popup/Open": (0.7, Sound(0.32).mallet("F4", seconds=0.2).mallet("C5", 0.06, 0.26)),
    "popup/Close": (0.6, Sound(0.26).mallet("C5", seconds=0.16).mallet("F4", 0.06, 0.20)),
    "popup/Result": (0.8, Sound(0.55).mallet("F4", seconds=0.3).mallet("A4", 0.08, 0.3).mallet("C5", 0.16, 0.39)),
    "popup/Pain": (0.8, Sound(0.34).voice([420, 470, 300], seconds=0.32, wobble=8).thump(volume=0.5)),
    "popup/Reject": (0.8, Sound(0.36).mallet("D4", seconds=0.18).mallet("A3", 0.12, 0.24)),
    "popup/Punch": (0.9, Sound(0.22).thump(pitch=130).breath(seconds=0.07, volume=0.9, dark=0.4)),
    "popup/SchoolLibrary": (0.6, Sound(0.60).breath(seconds=0.22, dark=0.5, swell=True, volume=0.6)
                            .breath(0.16, 0.16, dark=0.6, swell=True, volume=0.5).mallet("A4", 0.28, 0.32, 0.5)),
    "popup/StartPartTime": (0.8, Sound(0.42).mallet("G4", seconds=0.2).mallet("C5", 0.10, 0.32)),
    "popup/StartWork": (0.8, Sound(0.62).mallet("F4", seconds=0.24).mallet("C5", 0.12, 0.26).mallet("F5", 0.24, 0.38)),
    "popup/SchoolNurse": (0.7, Sound(0.56).mallet("A4", seconds=0.3).mallet("F5", 0.14, 0.42, 0.8)
                          .breath(0.0, 0.16, 0.3, 0.6, True)),
    "popup/Yawn": (0.7, Sound(0.90).voice([230, 330, 300, 190], seconds=0.88).breath(0.1, 0.7, 0.25, 0.2, True)),
    "popup/BluntHit": (0.9, Sound(0.28).thump(seconds=0.28, pitch=85).breath(seconds=0.04, volume=0.5, dark=0.2)),
    "popup/Siren": (0.6, Sound(0.96).voice([440, 587, 440, 587, 440], seconds=0.94)),
    "popup/AirKiss": (0.7, Sound(0.24).voice([520, 1250], seconds=0.10).breath(0.08, 0.05, 0.7, 0.8)
                      .mallet("F6", 0.10, 0.14, 0.3)),
    "popup/Slap": (0.8, Sound(0.16).breath(seconds=0.12, dark=0.7).thump(seconds=0.1, volume=0.4, pitch=210)),
    "popup/Chuckle": (0.7, Sound(0.62).voice([350, 300], 0.00, 0.13).voice([340, 285], 0.15, 0.13, 0.9)
                      .voice([325, 270], 0.30, 0.13, 0.8).voice([305, 240], 0.45, 0.16, 0.6)),
    "popup/ClosingDoor": (0.8, Sound(0.52).voice([180, 240, 205], seconds=0.24, volume=0.18, wobble=14)
                          .thump(0.24, 0.26, pitch=95).breath(0.24, 0.05, 0.6, 0.3).mallet(620, 0.30, 0.08, 0.2)),
    "popup/Passion": (0.8, Sound(0.90).thump(0.0, 0.2, 0.8, 75).thump(0.17, 0.2, 0.6, 68)
                      .mallet("F4", 0.30, 0.60, 0.5).mallet("A4", 0.34, 0.56, 0.4).mallet("C5", 0.38, 0.52, 0.4)),
    "popup/Anger": (0.8, Sound(0.50).voice([120, 165, 105], seconds=0.48, wobble=16).thump(0.02, 0.3, 0.6, 80)),

    "button/Default": (0.6, Sound(0.14).mallet("A4", seconds=0.14).breath(seconds=0.02, volume=0.3)),
    "button/Purchase": (0.7, Sound(0.46).mallet("C6", seconds=0.14, volume=0.6).mallet("F6", 0.07, 0.38, 0.6)
                        .mallet("F4", seconds=0.2, volume=0.5)),
    "button/Sell": (0.7, Sound(0.46).mallet("F6", seconds=0.12, volume=0.5).mallet("C6", 0.07, 0.2, 0.6)
                    .mallet("A5", 0.14, 0.30, 0.6)),
    "button/QuitOccupation": (0.7, Sound(0.52).mallet("C5", seconds=0.2).mallet("A4", 0.10, 0.2).mallet("F4", 0.20, 0.32)),
    "button/WorkHard": (0.8, Sound(0.42).thump(0.0, 0.1, 0.7, 190).thump(0.11, 0.1, 0.7, 190).mallet("F5", 0.22, 0.2)),
    "button/SkipWork": (0.6, Sound(0.40).voice([520, 700, 610, 820], seconds=0.36, wobble=5)),
    "button/QuitPartTime": (0.7, Sound(0.38).mallet("C5", seconds=0.18).mallet("G4", 0.10, 0.28)),
    "button/Scholarship": (0.8, Sound(0.80).mallet("F4", seconds=0.3).mallet("A4", 0.09, 0.3).mallet("C5", 0.18, 0.3)
                           .mallet("F5", 0.27, 0.53)),
}

if __name__ == "__main__":
    for name, (loudness, sound) in SOUNDS.items():
        sound.write(name, loudness)
    print(f"{len(SOUNDS)} sounds in {FOLDER}")
