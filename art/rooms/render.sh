#!/bin/sh
# Makes what a room consists of. The Debian packages are those of ../render.sh.
#   render.sh ROOM                             all its pictures and measures, and its card (content/pictures/rooms/ROOM)
#   render.sh ROOM walls sofa                  only these
#   render.sh ROOM --glance 0 [sofa ...]       one coarse picture of the room in its first look (build/art/ROOM_0.png)
#   render.sh ROOM --places                    only where one stands and sits in it, into its measures
#   render.sh mia                              the character, and her pictures for cards and titles
#   render.sh SCRIPT.py ...                    a script of this folder
set -e
cd "$(dirname "$0")"
export PATH=/usr/bin:$PATH PYTHONPATH=.:../pictures  # as in ../render.sh
model() {
  blender -b -noaudio --python-use-system-env --python-exit-code 1 --python "$@"
}

case $1 in
  *.py) python3 "$@" ;;
  mia) model character.py && python3 preview.py ;;
  *)
    model take_room.py -- "$@"
    case $2 in
      --*) ;;
      *) python3 light.py "$1" && python3 scene.py "$1" ;;
    esac
    ;;
esac
