"""Puts the game's fonts into content/fonts, with no more glyphs than the game can use.

Cherry Bomb and Quicksand are small and are copied whole. The others are cut down: Noto Sans to the alphabets of Europe,
Noto Sans Arabic to the letters of Arabic, Persian and Urdu, Noto Sans CJK to the characters of hanzi.txt. Those are the
first level of GB 2312, so that players can write their names, and more for names and for the game's texts.
`./check Content` lists characters that the texts still need.

python3 fonts.py    (render.sh names the Debian packages)
"""
import shutil
from pathlib import Path
from subprocess import check_output

from fontTools.subset import Options, Subsetter
from fontTools.ttLib import TTFont

HERE = Path(__file__).resolve().parent
FONTS = HERE.parent / 'content/fonts'

EUROPE = [*range(0x20, 0x250), *range(0x370, 0x530), *range(0x1E00, 0x2000), *range(0x2010, 0x2028), 0x2030, 0x20AC]
ARABIC = [*range(0x600, 0x700), 0x200C, 0x200D, 0x200E, 0x200F]
CHINESE_SIGNS = '、。《》「」『』【】〜…—“”‘’·！％（），：；？～￥'


def find(name):
    """The file of an installed font, and the font's number in it."""
    path, number, family = check_output(['fc-match', '-f', '%{file}\n%{index}\n%{family}', name], text=True).split('\n')
    if not family.startswith(name.split(':')[0]):
        raise SystemExit(f'{name} is not installed: the nearest font is {family}')
    return path, int(number)


def cut(name, characters, result):
    path, number = find(name)
    font = TTFont(path, fontNumber=number, recalcTimestamp=False)
    features = ['kern', 'mark', 'mkmk', 'ccmp', 'locl', 'isol', 'init', 'medi', 'fina', 'rlig', 'calt', 'curs']
    options = Options(layout_features=features, hinting=False, desubroutinize=True)
    subsetter = Subsetter(options)
    subsetter.populate(unicodes=characters)
    subsetter.subset(font)
    font.save(FONTS / result)


if __name__ == '__main__':
    FONTS.mkdir(parents=True, exist_ok=True)
    shutil.copyfile(find('Cherry Bomb')[0], FONTS / 'CherryBomb.otf')
    shutil.copyfile(find('Quicksand:bold')[0], FONTS / 'Quicksand-Bold.ttf')
    cut('Noto Sans:bold', EUROPE, 'NotoSans-Bold.ttf')
    cut('Noto Sans Arabic:bold', ARABIC, 'NotoSansArabic-Bold.ttf')
    hanzi = (HERE / 'hanzi.txt').read_text('utf-8').replace('\n', '')
    cut('Noto Sans CJK SC:bold', map(ord, CHINESE_SIGNS + hanzi), 'NotoSansCJKsc-Bold.otf')
