"""Makes the soft shadow of every piece, straight below it. The game moves it to the lower right of the piece.

python3 shadows.py    (after take.py)
"""

from PIL import Image, ImageFilter

from paint import CONTENT
from palette import SHADOW

PIECES = ('red', 'orange', 'yellow', 'green', 'blue', 'purple', 'rocket_horizontal', 'rocket_vertical', 'bomb',
          'disco_ball', 'missile', 'box', 'rock', 'basket', 'cookie', 'gingerbread',
          'bunny', 'more_moves', 'hat', 'flower_pot', 'monster_red')
CELL, ROOM, BLUR, STRENGTH = 64, 8, 4 / 110, 0.6  # a shadow needs few pixels; it reaches beyond the cell

if __name__ == '__main__':
    (CONTENT / 'pictures' / 'shadows').mkdir(parents=True, exist_ok=True)
    for name in PIECES:
        shape = Image.open(CONTENT / 'pictures' / 'board' / f'{name}.png').getchannel('A').resize((CELL, CELL))
        dark = Image.new('L', (CELL + 2 * ROOM,) * 2)
        dark.paste(shape.point(lambda alpha: round(alpha * STRENGTH)), (ROOM, ROOM))
        shadow = Image.new('RGBA', dark.size, SHADOW)
        shadow.putalpha(dark.filter(ImageFilter.GaussianBlur(BLUR * CELL)))
        shadow.save(CONTENT / 'pictures' / 'shadows' / f'{name}.png', optimize=True)
