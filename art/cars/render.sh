#!/bin/sh
# Makes the cars, the garage around them and the tools (content/models), and checks the cars. The Debian packages are
# those of ../render.sh.
#   render.sh             all of it, in a minute and a half
#   render.sh van         only this one
#   render.sh van fast    without the light that is baked into it, while you try something
set -e
cd "$(dirname "$0")"
export PATH=/usr/bin:$PATH PYTHONPATH=.:../pictures  # as in ../render.sh
model() {
  name=$1
  shift
  blender -b -noaudio --python-use-system-env --python-exit-code 1 --python "$name.py" -- "$@" | grep triangles
}

if [ $# -gt 0 ]; then
  model "$@"
  python3 check.py "$1.glb"
else
  for car in ../../content/cars/*.json; do model "$(basename "$car" .json)"; done
  for name in tools garage; do model $name; done
  python3 check.py
fi
