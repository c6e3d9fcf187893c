#!/usr/bin/env python3
"""Makes the tables of countries anew: how their postcodes look, their dialling codes and their names.

    apt-get install python3-babel python3-phonenumbers
    npm pack postcode-validator@3.10.22 && tar xf postcode-validator-*.tgz
    python3 -B make.py package/lib/esm/postcode-regexes.js
"""
import json
import re
import sys
from itertools import cycle
from re import _constants as c, _parser as parser

from babel import Locale
from phonenumbers import country_code_for_region, SUPPORTED_REGIONS

LANGUAGES = 'nl en de fr es it pt pl no sv da ru tr'.split()


def patterns(path):
    """Postcodes are compared in capitals, and nobody writes his own country in front."""
    with open(path, encoding='utf-8') as file:
        for country, pattern in re.findall(r'\[\s*CountryCode\.(\w\w),\s*/\^(.*)\$/i?,?\s*\]', file.read()):
            yield country, '^(?:' + re.sub(r'^\([A-Z|-]+[- ]\)\?', '', pattern) + ')$'


def sample(pattern):
    """The longest postcode that looks natural."""
    digits, letters = cycle('1234567890'), cycle('ABCDEFGHIJ')

    def one(accepts):
        source = digits if any(map(accepts, '0123456789')) else letters
        return next((s for s in (next(source) for _ in range(10)) if accepts(s)), None) or next(chr(i) for i in range(32, 127) if accepts(chr(i)))

    def text(parts):
        return ''.join(map(write, parts))

    def write(part):
        kind, what = part
        if kind == c.LITERAL:
            return chr(what)
        if kind == c.IN:
            def accepts(char):
                return any(k == c.LITERAL and w == ord(char) or k == c.RANGE and w[0] <= ord(char) <= w[1]
                           or k == c.CATEGORY and (char.isdigit() if w == c.CATEGORY_DIGIT else char == ' ') for k, w in what)
            return one(accepts)
        if kind == c.SUBPATTERN:
            return text(what[3])
        if kind == c.BRANCH:
            return max((text(branch) for branch in what[1]), key=len)
        if kind == c.MAX_REPEAT:
            return ''.join(text(what[2]) for _ in range(1 if what[1] == c.MAXREPEAT else what[1]))
        return ''

    found = text(parser.parse(pattern))
    return found if re.match(pattern, found) else ''


def save(name, key, rows):
    with open(name, 'w', encoding='utf-8') as file:
        lines = ',\n'.join(json.dumps(row, ensure_ascii=False) for row in rows)
        file.write(f'{{"{key}": [\n{lines}\n]}}\n')


names = {language: Locale(language).territories for language in LANGUAGES}
known = dict(patterns(sys.argv[1]))
countries = sorted((country for country in SUPPORTED_REGIONS if country in names['en']), key=names['en'].get)
save('PostalCodeRegex.json', 'postalCodes', (
    {'countryCode': country, 'countryName': names['en'][country], 'regex': known.get(country, ''), 'displayRegex': sample(known.get(country, '')),
     'phoneDiallingCode': f'+{country_code_for_region(country)}'} for country in countries))
save('CountriesLocalization.json', 'countries', ({'countryCode': country} | {language: names[language].get(country, names['en'][country]) for language in LANGUAGES} for country in countries))
