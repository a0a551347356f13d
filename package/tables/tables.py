"""Makes the text tables of the data package out of records with named columns, and finds what is wrong with them."""
import html
import os
import re
import sys

from columns import COLUMNS, LIMITS, ORDER

HERE = os.path.dirname(os.path.abspath(__file__))
ART = os.path.join(HERE, '..', 'art')


def where():
    """File and line of the area that calls."""
    frame = sys._getframe(1)
    while os.path.dirname(frame.f_code.co_filename) != os.path.join(HERE, 'areas'):
        frame = frame.f_back
        if frame is None:
            return 'make_tables.py'
    return f'{os.path.basename(frame.f_code.co_filename)}:{frame.f_lineno}'


errors = []


def complain(place, message):
    errors.append(f'{place}: {message}')


# Columns

class Column:
    """One cell of a record, or a run of cells; a setting's values stand below each other from row 1 on."""

    def __init__(self, name, kind, places, is_setting):
        self.name, self.kind, self.places, self.is_setting = name, kind, places, is_setting

    def empty(self):
        return '' if self.kind in ('text', 'name', *WORDS) else 0


def read_columns(text):
    """"a b:text @9 c*3 (d e:item)*10 | @20 f" as columns by name; what stands after the stroke are settings."""
    columns, at = {}, 0
    for part, is_setting in zip(text.split('|'), (False, True)):
        for jump, group, times, single in re.findall(r'@(\d+)|\(([^)]*)\)\*(\d+)|(\S+)', part):
            if jump:
                at = int(jump)
                continue
            if single:
                single, _, times = single.partition('*')
            words, count = (group or single).split(), int(times or 1)
            for i, word in enumerate(words):
                name, _, kind = word.partition(':')
                places = [at + i + k * len(words) for k in range(count)]
                assert name not in columns, name
                columns[name] = Column(name, kind or 'whole', places, is_setting)
            at += len(words) * count
    return columns


# Texts

class Text:
    def __init__(self, chinese, english, traditional, place, number):
        self.chinese, self.english, self.traditional, self.place, self.number = chinese, english, traditional, place, number


fixed_texts, texts = [], {}  # by number; by the Chinese text
wanted_texts = {}            # the Chinese texts of records, in order, with table and place


def add_text(chinese, english, traditional='', place='', number=0):
    known = texts.get(chinese)
    if known and english and known.english != english:
        complain(place, f'"{chinese}" is "{english}" here, but "{known.english}" in {known.place}')
    text = Text(chinese, english or (known.english if known else ''), traditional, place, number)
    if not known or not known.english:
        texts[chinese] = text
    if number:
        fixed_texts.append(text)


def read_texts():
    folder = os.path.join(HERE, 'texts')
    for name in sorted(os.listdir(folder)):
        with open(os.path.join(folder, name), encoding='utf-8') as lines:
            for i, line in enumerate(lines, 1):
                line = line.rstrip('\n').replace('\\n', '\n')
                if not line or line.startswith('#'):
                    continue
                cells = line.split('\t')
                place = f'texts/{name}:{i}'
                if len(cells) not in (3, 4):
                    complain(place, f'{len(cells)} cells in place of 3 or 4')
                    continue
                add_text(cells[1], cells[2], cells[3] if len(cells) == 4 else '', place, int(cells[0] or 0))


def record_text(cell, table, place, is_name):
    """"中文 / English" or a Chinese text that stands elsewhere; gives the key."""
    chinese, _, english = cell.partition(' / ')
    if english:
        add_text(chinese, english, place=place)
    if is_name and len(english) > 22:
        complain(place, f'"{english}" has more than 22 letters')
    wanted_texts.setdefault(chinese, (table, place))
    return chinese.replace('\n', '\\n')


class Traditional:
    """Simplified to traditional Chinese: words first, then single characters."""

    def __init__(self):
        self.words = {}
        with open(os.path.join(HERE, 'traditional.tsv'), encoding='utf-8') as lines:
            for line in lines:
                if not line.startswith('#'):
                    simplified, traditional = line.rstrip('\n').split('\t')
                    self.words[simplified] = traditional
        self.longest = max(map(len, self.words))

    def __call__(self, text):
        result, i = '', 0
        while i < len(text):
            size = next((n for n in range(self.longest, 0, -1) if text[i:i + n] in self.words), 0)
            result += self.words[text[i:i + size]] if size else text[i]
            i += size or 1
        return result


# Pictures, sounds and fighters, by the names that the art step gives them

def art_names():
    def first_cells(path, column=0):
        with open(os.path.join(ART, path), encoding='utf-8') as lines:
            return [line.rstrip('\n').split('\t')[column] for line in lines if line.strip() and not line.startswith('#')]
    names = {'icons/' + name for name in first_cells('icons/icons.tsv')}
    names |= {'icons/model_' + name for name in first_cells('models/models.tsv', 1)}
    names |= {'skin/spell_' + name for name in first_cells('skin/spells.tsv')}
    names |= {'painted/' + name for name in first_cells('painted/painted.tsv', 1)}
    return {'picture': names, 'sound': set(first_cells('sounds/sounds.tsv', 1)),
            'fighter': {'prefabs/Monsters/' + name + times for name in first_cells('fighters/fighters.tsv') for times in ('', '_1', '_2', '_3')}}


# Tables

class Table:
    def __init__(self, name):
        self.name, self.columns = name, read_columns(COLUMNS[name])
        self.records, self.settings, self.ids = [], {}, {}

    def add(self, **cells):
        place = where()
        number = cells.get('id', len(self.records) + 1)
        if 'id' in cells and number in self.ids and self.name != 'petcomb':
            complain(place, f'{self.name} {number} stands in {self.ids[number]} too')
        self.ids.setdefault(number, place)
        if number > LIMITS.get(self.name, 0xFFFFFFFF):
            complain(place, f'{self.name} {number} is above {LIMITS[self.name]}')
        if not self.records and number == 0 and self.name != 'vip':
            complain(place, f'{self.name}: the first record needs an id, since settings hang on it')
        for name in cells:
            if name not in self.columns or self.columns[name].is_setting:
                complain(place, f'{self.name} has no column "{name}"')
        self.records.append((place, cells))

    def set(self, **settings):
        place = where()
        for name, values in settings.items():
            if name not in self.columns or not self.columns[name].is_setting:
                complain(place, f'{self.name} has no setting "{name}"')
            self.settings[name] = (place, values if isinstance(values, list) else [values])


tables = {name: Table(name) for name in COLUMNS}
positional = {}  # name: rows of label, value and more
needed = []      # place, table and id of what they refer to


def add(table, **cells):
    tables[table].add(**cells)


def settings(table, **values):
    tables[table].set(**values)


def rows(text):
    """Lines of cells between strokes, the first with the columns' names. Numbers become numbers."""
    lines = [[cell.strip() for cell in line.split('|')] for line in text.strip().splitlines() if line.strip()]
    for line in lines[1:]:
        if len(line) != len(lines[0]):
            complain(where(), f'{len(line)} cells in place of {len(lines[0])}: {" | ".join(line)}')
            continue
        yield {name: number(cell) for name, cell in zip(lines[0], line)}


def number(cell):
    if re.fullmatch(r'-?\d+', cell):
        return int(cell)
    return float(cell) if re.fullmatch(r'-?\d+\.\d+', cell) else cell


# Cells

WORDS = ('word', 'words', 'picture', 'sound', 'fighter')


def decimal(value):
    return f'{value:.6f}'.rstrip('0').rstrip('.') or '0'


class Writer:
    def __init__(self):
        self.art = art_names()
        self.known = {name: set(table.ids) for name, table in tables.items()}
        levels = [cells['id'] for _, cells in tables['maplevel'].records]
        self.known['monster'] |= {100000 + m for m in levels} | {200000 + 3 * m + slot for m in levels for slot in range(3)}
        self.known['boss'] = {cells['boss'] for _, cells in tables['boss'].records}

    def refers(self, value, kind, place):
        if value == 0:
            return
        if kind == 'reward':
            kind = 'dropgroup' if value >= 100000 else 'item'
        if kind in ('attrs', 'skills'):  # an id that ends in 0 stands for those that follow it
            kind, value = ('attr', value) if kind == 'attrs' else ('aiskill', value)
            value += value % 10 == 0
        if value not in self.known[kind]:
            complain(place, f'there is no {kind} {value}')

    def cell(self, value, kind, table, place):
        if kind.endswith('+'):  # a list
            values = value if isinstance(value, (list, tuple)) else [value]
            return ';'.join(self.cell(one, kind[:-1], table, place) for one in values) or '0'
        if kind in ('text', 'name'):
            return record_text(value, table, place, kind == 'name') if value else ''
        if kind == 'words':
            return ';'.join(map(str, value))
        if kind in WORDS:
            if kind != 'word' and value and value not in self.art[kind]:
                complain(place, f'there is no {kind} "{value}"')
            return str(value)
        if not isinstance(value, (int, float)):
            complain(place, f'{table}: "{value}" is no number')
            return '0'
        if kind == 'decimal':
            return decimal(value)
        if value != int(value) or kind != 'signed' and value < 0 or value > 0xFFFFFFFF:
            complain(place, f'{table}: {value} is no whole number of the right size')
        if kind not in ('whole', 'signed'):
            self.refers(int(value), kind, place)
        return str(int(value))

    def grid(self, table):
        """All cells of a table by row and column."""
        cells = {}
        for row, (place, record) in enumerate(table.records, 1):
            for column in table.columns.values():
                if column.is_setting:
                    continue
                empty = column.empty()
                values = record.get(column.name, empty)
                if len(column.places) == 1:
                    values = [values]
                values = list(values or []) + [empty] * (len(column.places) - len(values or []))
                if len(values) > len(column.places):
                    complain(place, f'{table.name}: {len(values)} values for the {len(column.places)} cells of "{column.name}"')
                for at, value in zip(column.places, values):
                    cells[row, at] = self.cell(value, column.kind, table.name, f'{place}: {table.name} {record.get("id", row)}: {column.name}')
        for column in table.columns.values():
            if not column.is_setting:
                continue
            if column.name not in table.settings and not column.name.startswith('unused'):
                complain(table.name, f'the setting "{column.name}" is missing')
                continue
            nothing = column.empty() if len(column.places) == 1 else [column.empty()] * len(column.places)
            place, values = table.settings.get(column.name, ('', [nothing] * len(table.records)))
            if len(column.places) > 1 and not isinstance(values[0], (list, tuple)):
                values = [values]  # a run of cells in row 1
            for row, value in enumerate(values, 1):
                for at, one in zip(column.places, value if len(column.places) > 1 else [value]):
                    cells[row, at] = self.cell(one, column.kind, table.name, f'{place}: {table.name}: {column.name}')
        return cells


def write(folder, name, lines):
    """Lines end in CR LF, the last one excepted, since an empty line is a row too."""
    for i, line in enumerate(lines):
        for cell in line:
            if re.search(r'[,\r\n]', cell):
                complain(name, f'comma or line break in row {i}: {cell}')
    with open(os.path.join(folder, 'cfg', name + '.txt'), 'w', encoding='utf-8', newline='') as file:
        file.write('\r\n'.join(','.join(line) for line in lines))


def write_table(folder, table, cells):
    width = max(at for column in table.columns.values() for at in column.places) + 1
    height = max([row for row, _ in cells] or [0])
    if height > len(table.records) and table.name in ('aiskill', 'advanced_mount', 'advanced_wing', 'advanced_weapon'):
        complain(table.name, 'settings of this table need a record in each of their rows')
    names = [''] * width
    for column in table.columns.values():
        for i, at in enumerate(column.places):
            names[at] = column.name + (str(i) if len(column.places) > 1 else '')
    lines = [names] + [[cells.get((row, at), '') for at in range(width)] for row in range(1, height + 1)]
    write(folder, table.name, [[cell.replace(',', '~') for cell in line] for line in lines])


def write_texts(folder):
    convert = Traditional()
    used, lines, counts = set(), [], {}

    def line(number, text):
        if number in used:
            complain(text.place, f'the text {number} stands twice')
        used.add(number)
        shown = [text.english, text.chinese, text.traditional or convert(text.chinese)]
        for language, one in zip(('English', 'Chinese', 'traditional'), shown):
            if not one or sorted(re.findall(r'\{\d+\}', one)) != sorted(re.findall(r'\{\d+\}', text.chinese)):
                complain(text.place, f'"{text.chinese}" lacks its {language} text or a placeholder there')
            if '~' in one:
                complain(text.place, f'"~" would become a comma: {one}')
        for sign in text.chinese:
            if '\u4e00' <= sign <= '\u9fff' and not is_common(sign):
                complain(text.place, f'the title font lacks "{sign}" in "{text.chinese}"')
        lines.append([str(number)] + [one.replace('\n', '<end>').replace(',', '~') for one in shown])

    for text in sorted(fixed_texts, key=lambda text: text.number):
        line(text.number, text)
    for text in texts.values():  # labels of windows
        if text.place.startswith('texts/') and not text.number:
            counts['texts'] = counts.get('texts', 0) + 1
            line(60000 + counts['texts'], text)
    for chinese, (table, place) in wanted_texts.items():
        text = texts.get(chinese)
        if text is None:
            complain(place, f'"{chinese}" has no English text')
        elif not text.place.startswith('texts/'):
            counts[table] = counts.get(table, 0) + 1
            line(10000 + 1000 * (ORDER.index(table) + 1) + counts[table], text)
    write(folder, 'gametext', [['id', 'English', 'simplified', 'traditional']] + lines)
    return len(lines)


def labels_without_text():
    """Chinese texts of windows and of the practice server that have no English yet."""
    found = {}
    for root, before in (('../resources', '='), ('../../server/features', '')):
        for folder, _, files in sorted(os.walk(os.path.join(HERE, root))):
            for file in sorted(files):
                with open(os.path.join(folder, file), encoding='utf-8') as lines:
                    for value in re.findall(before + r'"([^"]*[\u4e00-\u9fff][^"]*)"', re.sub(r'<!--.*?-->', '', lines.read(), flags=re.S)):
                        found.setdefault(html.unescape(value).replace('\\n', '\n'), file)
    # Those of records go when another game has other records.
    return {text: file for text, file in found.items() if text not in texts or not texts[text].place.startswith('texts/')}


def is_common(sign):
    try:
        return bool(sign.encode('gb2312'))
    except UnicodeEncodeError:
        return False


def write_all(folder):
    os.makedirs(os.path.join(folder, 'cfg'), exist_ok=True)
    read_texts()
    writer = Writer()
    for place, table, id in needed:
        writer.refers(id, table, place)
    total = 0
    for table in tables.values():
        if not table.records:
            complain(table.name, 'the table is empty')
        write_table(folder, table, writer.grid(table))
        total += len(table.records)
    for name, lines in positional.items():
        write(folder, name, lines)
        total += len(lines)
    total += write_texts(folder)
    return total
