#!/bin/sh
# Makes the cars, the garage around them and the tools (content/models), and checks the cars. The Debian packages are
# those of ../render.sh.
#   render.sh             all of it, in a minute and a half
#   render.sh van         only this one
#   render.sh van fast    without the light that is baked into it, while you try something
#   render.sh card van    its card in the list of cars, once it is listed there (content/assets/CarsDB.json), and a
#                         picture of each part that one buys
set -e
cd "$(dirname "$0")"
export PATH=/usr/bin:$PATH PYTHONPATH=.:../pictures  # as in ../render.sh
model() {
  name=$1
  shift
  said=$(blender -b -noaudio --python-use-system-env --python-exit-code 1 --python "$name.py" -- "$@") || {
    printf '%s\n' "$said" >&2  # Blender tells errors where it tells all else
    exit 1
  }
  printf '%s\n' "$said" | grep triangles
}

if [ "$1" = card ]; then
  shift
  for car; do rm -rf "../../content/pictures/cars/$car" ../../build/play/pictures/part_"$car"_*; done
  ../../check CardsOfCars >/dev/null 2>&1 || true  # the game draws them, and misses what is made of that
  python3 cards.py "$@"
elif [ $# -gt 0 ]; then
  model "$@"
  python3 check.py "$1.glb"
else
  for car in ../../content/cars/*.json; do model "$(basename "$car" .json)"; done
  for name in tools garage; do model $name; done
  python3 check.py
fi
