"""Plays timed MIDI messages on fluidsynth with the free Fluid sound font, dry, and returns the samples."""
import os
import struct
import subprocess
import tempfile

import numpy as np

RATE = 44100
FONT = '/usr/share/sounds/sf2/FluidR3_GM.sf2'
TICKS = 10000   # a second
RINGING = 6     # seconds that the last note gets to die away
DRUMS = 9       # the channel on which a program is a drum kit


def program(channel, number):
    return bytes([0xC0 | channel, number])


def note_on(channel, pitch, force):
    return bytes([0x90 | channel, pitch, round(127 * min(max(force, 0.05), 1))])


def note_off(channel, pitch):
    return bytes([0x80 | channel, pitch, 0])


def expression(channel, amount):
    return bytes([0xB0 | channel, 11, round(127 * amount)])


def midi_file(events):
    """Returns a MIDI file with one track. A beat lasts a second, so ticks measure time."""
    track, now = b'\0\xff\x51\x03' + (1_000_000).to_bytes(3, 'big'), 0
    for seconds, message in sorted(events, key=lambda event: event[0]):
        tick = round(seconds * TICKS)
        track += variable_length(tick - now) + message
        now = tick
    track += variable_length(RINGING * TICKS) + expression(0, 1) + b'\0\xff\x2f\0'
    return b'MThd' + struct.pack('>IHHH', 6, 0, 1, TICKS) + b'MTrk' + struct.pack('>I', len(track)) + track


def variable_length(number):
    """Seven bits a byte, highest first; all but the last have the top bit set."""
    groups = [number & 127]
    while number := number >> 7:
        groups.append(number & 127 | 128)
    return bytes(reversed(groups))


def play(events, gain=0.5):
    """Events are (seconds, message). The samples are pairs, left and right."""
    with tempfile.TemporaryDirectory() as folder:
        score, sound = os.path.join(folder, 'score.mid'), os.path.join(folder, 'sound.raw')
        with open(score, 'wb') as file:
            file.write(midi_file(events))
        subprocess.run(['fluidsynth', '-niq', '-R', '0', '-C', '0', '-g', str(gain), '-r', str(RATE),
                        '-T', 'raw', '-O', 's16', '-F', sound, FONT, score], check=True, capture_output=True)
        samples = np.fromfile(sound, '<i2').reshape(-1, 2) / 32768
    if np.abs(samples).max() > 0.99:
        raise ValueError('clipped: play with less gain')
    return samples
