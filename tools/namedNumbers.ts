import { Attempts } from '../src/config/attempts';
import { Functions } from '../src/config/functions';
import { Guides } from '../src/config/guides';
import { Halls } from '../src/config/halls';
import { Items } from '../src/config/items';
import { RedDots } from '../src/config/redDots';
import { Shops } from '../src/config/shops';
import { Tuning } from '../src/config/tuning';
import { Wars } from '../src/config/wars';
import { Codes } from '../src/core/text/codes';

type Names = Readonly<Record<string, number | readonly number[]>>;

/** Code before a number that shows which list the number's name is in. */
const everywhere: [list: string, names: Names, place: RegExp][] = [
  ['Codes', Codes, /new Refusal\(|\baddCode\(|\brefusal: /],
  ['Items', Items, /\[item:|'item:|'item', /],
  ['Shops', Shops, /\b(?:goodsOf|shopOf)\(|\bshop_id [!=]== /],
  ['Halls', Halls, /\b(?:goodsOf|shopOf)\(|\bshop_id [!=]== |\bactList\[|'event\|/],
];
/** More of these lists, for code outside of tests. Tests may use any number here. */
const inTheGame: typeof everywhere = [
  ['Functions', Functions, /\b(?:isOpen|mayEnter|checkCondition|getFunValue|isFunPoint)\((?:\w+, )?|\b(?:gate|fun): /],
  ['Tuning', Tuning, /\btuned(?:Text)?\(/],
  ['RedDots', RedDots, /\b(?:getState|delHongdian|addHongdian)\(|\b(?:lightDots|tellByDot)\(\w+, /],
  ['Attempts', Attempts, /\bVipPowerDefinition\.instance\.getVo\(|\b(?:attemptsLeft|useAttempts)\(\w+, /],
  ['Guides', Guides, /'guideStep', /],
  ['Wars', Wars, /\bwarType(?:: | [!=]== )/],
];

/** Names by their number. If a name stands for several numbers, its index is added. */
const namesById = (names: Names): Map<string, string> =>
  new Map(
    Object.entries(names).flatMap(([name, ids]) =>
      typeof ids === 'number'
        ? [[String(ids), name] as const]
        : ids.map((id, k) => [String(id), `${name}[${k}]`] as const),
    ),
  );

const patternsOf = (places: typeof everywhere) =>
  places.map(([list, names, place]) => ({
    list,
    byId: namesById(names),
    pattern: new RegExp(`(?:${place.source})(\\d+)\\b`, 'g'),
  }));
const [forAll, forGame] = [everywhere, inTheGame].map(patternsOf);

/** Whether a test has tables of its own. It may number their rows as it likes. */
const hasOwnTables = /\bsetTables\(|\bObject\.assign\(tables\b/;
const isComment = /^ *(?:\/\/|\/?\*)/;

const ownNames = /^const ([A-Z][A-Z_\d]*) = (\d+);$/gm;
/** Puts the numbers of the file's own constants in their place: `isOpen(SHOP)` hides a number, too. */
function withoutConstants(code: string): string {
  const ids = new Map(Array.from(code.matchAll(ownNames), ([, name, id]) => [name, id]));
  return code.replace(/(?<!\.)\b[A-Z][A-Z_\d]*\b(?! =)/g, (name) => ids.get(name) ?? name);
}

/** Finds numbers that have a name, if the code before them shows what they mean. */
export function checkNumbers(file: string, code: string): string[] {
  if (hasOwnTables.test(code)) return [];
  const patterns = file.endsWith('.test.ts') ? forAll : [...forAll, ...forGame];
  return withoutConstants(code)
    .split('\n')
    .flatMap((line, k) =>
      isComment.test(line)
        ? []
        : patterns.flatMap(({ list, byId, pattern }) =>
            Array.from(line.matchAll(pattern), ([, id]) => [id, byId.get(id)])
              .filter(([, name]) => name)
              .map(([id, name]) => `${file}:${k + 1}: ${id} has a name: say ${list}.${name}.`),
          ),
    );
}
