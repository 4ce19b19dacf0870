#!/bin/sh
# Makes the pictures and models of rooms. Needs the Debian packages listed in ../render.sh.
#   render.sh ROOM                             all pictures, measurements and the card (content/pictures/rooms/ROOM)
#   render.sh ROOM walls sofa                  only these things
#   render.sh ROOM --glance 0 [sofa ...]       one coarse picture of the room in its first look (build/art/ROOM_0.png)
#   render.sh ROOM --places                    only measures where people stand and sit
#   render.sh mia                              Mia, and her pictures for cards and titles
#   render.sh acting.py                        only Mia's moves
#   render.sh SCRIPT.py ...                    runs a script of this folder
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
    [ $# -gt 1 ] || take_mia  # with names, it only tries out some moves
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
