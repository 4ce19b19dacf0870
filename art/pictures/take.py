"""Takes the pictures of everything that is modelled. Finished ones go to content/pictures; those that the other scripts
of render.sh work on further go to build/art.

A new picture is a function of a few lines: an outline (shapes.py), a cushion in it, patches and buttons on top
(sewing.py), turned bodies and cords (studio.py), and a name in the table at the end of its module.

blender -b -noaudio --python take.py -- [name ...]    (all of them without a name)
"""
import sys
from importlib import import_module
from pathlib import Path

HERE = Path(__file__).resolve().parent
CONTENT, WORKSHOP = HERE.parents[1] / 'content' / 'pictures', HERE.parents[1] / 'build' / 'art'
SHELVES = (  # module, where its pictures go, width, height, rays for each pixel
    ('pieces', CONTENT / 'board', 256, 256, 192),
    ('specials', CONTENT / 'board', 256, 256, 192),
    ('blockers', CONTENT / 'board', 256, 256, 192),
    ('characters', CONTENT / 'board', 256, 256, 192),
    ('ways', CONTENT / 'board', 256, 256, 192),
    ('tools', CONTENT / 'board', 256, 256, 192),
    ('effects', CONTENT / 'effects', 256, 256, 192),
    ('signs', WORKSHOP, 320, 320, 192),
    ('swatches', WORKSHOP, 320, 320, 192),
    ('coins', WORKSHOP, 384, 384, 128),
    ('goods', WORKSHOP, 384, 384, 128),
    ('gifts', WORKSHOP, 640, 640, 128),
    ('scraps', WORKSHOP, 128, 128, 192),
    ('ribbons', WORKSHOP, 1000, 400, 128),
    ('logo', WORKSHOP, 1000, 480, 192),
    ('icon', WORKSHOP, 512, 512, 192),
    ('homestead', WORKSHOP, 1280, 1280, 96),  # valley.py takes the grain out of these two
    ('garden', WORKSHOP, 640, 640, 96),
    ('scenery', WORKSHOP, 384, 384, 96),
    ('wayside', WORKSHOP, 384, 384, 96),
)

sys.path.insert(0, str(HERE))  # Blender does not look for modules beside a script
studio = import_module('studio')
wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
for module, folder, *size in SHELVES:
    for name, build in import_module(module).PICTURES.items():
        if not wanted or name in wanted:
            studio.open_studio(*size)
            build()
            studio.take_picture(folder / f'{name}.png')
