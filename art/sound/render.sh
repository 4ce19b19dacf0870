#!/bin/sh
# Makes all the music and sound effects of the game, and measures them.
# Debian packages: fluidsynth fluid-soundfont-gm vorbis-tools ffmpeg python3-numpy python3-scipy
cd "$(dirname "$0")" || exit
for script in menu game effects proofread measure; do
  /usr/bin/python3 $script.py || exit
done
