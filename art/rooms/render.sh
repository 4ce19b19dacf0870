#!/bin/sh
# Makes what a room consists of. The Debian packages are those of ../render.sh.
#   render.sh ROOM                             all its pictures and measures, and its card (content/pictures/rooms/ROOM)
#   render.sh ROOM walls sofa                  only these
#   render.sh ROOM --glance 0 [sofa ...]       one coarse picture of the room in its first look (build/art/ROOM_0.png)
#   render.sh ROOM --places                    only where one stands and sits in it, into its measures
#   render.sh mia                              the character, and her pictures for cards and titles
#   render.sh acting.py                        her moves alone
#   render.sh SCRIPT.py ...                    a script of this folder
set -e
cd "$(dirname "$0")"
export PATH=/usr/bin:$PATH PYTHONPATH=.:../pictures  # as in ../render.sh
model() {
  blender -b -noaudio --python-use-system-env --python-exit-code 1 --python "$@"
}

take_mia() {
  python3 one_sided.py ../../build/art/mia.glb ../../content/models/mia.glb
}

case $1 in
  acting.py)
    python3 "$@"
    [ $# -gt 1 ] || take_mia  # else some moves are only tried
    ;;
  *.py) python3 "$@" ;;
  mia)
    model character.py
    take_mia
    python3 preview.py
    ;;
  *)
    model take_room.py -- "$@"
    case $2 in
      --*) ;;
      *) python3 light.py "$1" && python3 scene.py "$1" ;;
    esac
    ;;
esac
