#!/bin/sh
# Makes the game's fonts and pictures. rooms/render.sh makes the rooms, one by one, and cars/render.sh the cars.
# Debian packages: blender python3-numpy python3-pil python3-moderngl python3-fonttools fontconfig fonts-cherrybomb
# fonts-quicksand fonts-noto-core fonts-noto-cjk
set -e
cd "$(dirname "$0")"
export PATH=/usr/bin:$PATH  # a Python other than Debian's lacks the packages
mkdir -p ../build/art
python3 fonts.py
cd pictures
blender -b -noaudio --python-exit-code 1 --python take.py >../../build/art/log || {
  tail -20 ../../build/art/log >&2
  exit 1
}
python3 kit.py
python3 bits.py
python3 things.py
python3 titles.py
python3 valley.py
python3 drive.py
python3 backdrop.py
python3 board.py
python3 shadows.py
