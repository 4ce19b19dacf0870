"""A room's folder in the game's content: its pictures, and the note with their measurements."""
import json
import textwrap
from pathlib import Path

from PIL import Image

ROOMS = Path(__file__).resolve().parents[2] / 'content' / 'pictures' / 'rooms'


class Album:
    def __init__(self, room):
        self.folder = ROOMS / room
        self.note_file = self.folder / 'room.json'

    def load(self, name):
        return Image.open(self.folder / f'{name}.webp').convert('RGBA')

    def save(self, name, picture):
        self.folder.mkdir(parents=True, exist_ok=True)
        picture.save(self.folder / f'{name}.webp', quality=90)

    def note(self):
        return json.loads(self.note_file.read_text())

    def write_down(self, facts, item, measures):
        """Adds an item to the note. Keeps the others, since several processes may take pictures of one room."""
        items = self.note()['items'] if self.note_file.exists() else {}
        items = dict(sorted((items | {item: measures}).items(), key=lambda entry: entry[1]['depth']))
        self.note_file.write_text(text(facts | {'items': items}) + '\n')


def text(value, start='', wide=105):
    """JSON as if written by hand: each record has its own lines, and long ones continue below."""
    line = json.dumps(value)
    if len(start) + len(line) < wide:
        return line
    if isinstance(value, list):
        line = line.replace(', ', ',\xa0').replace('],\xa0[', '], [')  # a point stays together
        lines = textwrap.wrap(line, wide - len(start), subsequent_indent=' ')
        return ('\n' + start).join(lines).replace('\xa0', ' ')
    inner = start + '  '
    entries = [f'{inner}{json.dumps(key)}: {text(entry, inner, wide)}' for key, entry in value.items()]
    return '{\n' + ',\n'.join(entries) + '\n' + start + '}'
