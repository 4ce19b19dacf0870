#!/bin/sh
# Makes the cars, the garage around them and the tools (content/models), and checks the cars. Needs the Debian packages
# listed in ../render.sh.
#   render.sh             everything, in a minute and a half
#   render.sh van         only the van
#   render.sh van fast    without baked light, for trying something out
#   render.sh card van    the car's card, once content/assets/CarsDB.json lists the car, and a picture of each part that
#                         players buy
set -e
cd "$(dirname "$0")"
export PATH=/usr/bin:$PATH PYTHONPATH=.:../pictures  # as in ../render.sh
model() {
  name=$1
  shift
  said=$(blender -b -noaudio --python-use-system-env --python-exit-code 1 --python "$name.py" -- "$@") || {
    printf '%s\n' "$said" >&2  # Blender prints errors among its normal output
    exit 1
  }
  printf '%s\n' "$said" | grep triangles
}

if [ "$1" = card ]; then
  shift
  for car; do rm -rf "../../content/pictures/cars/$car" ../../build/play/pictures/part_"$car"_*; done
  ../../check CardsOfCars >/dev/null 2>&1 || true  # draws the pictures, and fails while the cards are missing
  python3 cards.py "$@"
elif [ $# -gt 0 ]; then
  model "$@"
  python3 check.py "$1.glb"
else
  for car in ../../content/cars/*.json; do model "$(basename "$car" .json)"; done
  for name in tools garage; do model $name; done
  python3 check.py
fi
