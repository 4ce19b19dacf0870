"""Measures every finished sound from its file, with tools that were not used to make it.

peak: dB below full scale, between the samples too.  loud: LUFS of music, RMS in dB of effects.  start: ms until the
sound passes 1 % of its peak.  seam: the step from the last sample to the first, against the largest nearby.
"""
import re
import subprocess
import sys
from pathlib import Path

import numpy as np

from desk import CONTENT, decibels
from midi import RATE


def ffmpeg(path, *options):
    return subprocess.run(['ffmpeg', '-nostdin', '-hide_banner', '-nostats', '-i', path, *options],
                          capture_output=True, check=True)


print(f'{"sound":28}{"kB":>6}{"s":>8}{"peak":>7}{"loud":>7}{"offset":>9}{"start":>7}{"centre Hz":>11}{"seam":>7}')
for path in sorted(Path(CONTENT).rglob(sys.argv[1] if sys.argv[1:] else '*.ogg')):
    sound = np.frombuffer(ffmpeg(path, '-f', 'f32le', '-').stdout, '<f4').reshape(-1, 2).astype(float)
    report = ffmpeg(path, '-af', 'ebur128=peak=true', '-f', 'null', '-').stderr.decode()
    peak, loud = (float(re.findall(pattern, report)[-1]) for pattern in (r'Peak:\s+(\S+) dBFS', r'I:\s+(\S+) LUFS'))
    music = path.parent.name == 'music'
    size = np.abs(sound).max(axis=1)
    spectrum = np.abs(np.fft.rfft(sound.mean(axis=1)))
    centre = (spectrum * np.fft.rfftfreq(len(sound), 1 / RATE)).sum() / spectrum.sum()
    around = np.abs(np.diff(np.concatenate([sound[-441:], sound[:441]]), axis=0)).max(axis=1)
    print(f'{path.parent.name + "/" + path.stem:28}{path.stat().st_size / 1000:6.0f}{len(sound) / RATE:8.2f}{peak:7.1f}'
          f'{loud if music else decibels(np.sqrt((sound ** 2).mean())):7.1f}{sound.mean():9.5f}'
          f'{np.argmax(size > size.max() / 100) / RATE * 1000:7.1f}{centre:11.0f}'
          + (f'{around[440] / np.delete(around, 440).max():7.2f}' if music else ''))
    if peak > -3:
        sys.exit(f'{path.name} is too loud')
