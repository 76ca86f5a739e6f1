import { type Picture, sheet } from '../../../tools/pack/sheet';
import type { PackSource } from '../../../tools/pack/source';
import { apart, at } from '../../art/brush/place';
import { cities } from '../../tables/cities';
import { everybody, picOf } from '../../tables/heroRoster';
import { models } from '../../tables/monsters';
import { FIGURES, seen } from '../clip';
import { COURIER } from '../courier';
import { figure } from '../figure';
import { looks } from '../looks';
import { posed } from '../posed';
import { picture } from './picture';
import { portrait, snout } from './portrait';

// Each figure has a face for cells, such as "hero1001_png", and a card, such as "hero1001_2_png". Pictures that players
// see together lie in one sheet.

/** These faces also have a second name: the two figures of the player, and the sacred beasts. */
const faces: Record<string, string> = {
  nanzhujue: 'nanrole',
  nvzhujue: 'nvrole',
  qinglong: 'qinglong1',
  baihu: 'baihu1',
  zhuque: 'zhuque1',
  xuanwu: 'xuanwu1',
};
const people = new Map(everybody.map((person) => [picOf(person.id), person]));

/** The main screen shows the opponents of the next stage. New players need these faces and no others. */
const [{ foes, captain }] = cities;
const firstFoes = models.filter(({ id = 0 }) => [...foes, captain].includes(id)).map(({ pic }) => pic);

const FIRST_HERO = 1001;
/** Heroes of this quality and above share a sheet, as there are few of them. */
const RAREST = 7;
/** The sheet of a figure: players, first opponents, heroes by quality, and all others by the kind of creature. */
function kindOf(name: string): string {
  const person = people.get(name);
  if (firstFoes.includes(name)) return 'firstFoes';
  if (!person) return /\d/.test(name) ? name.replace(/\d+$/, '') : 'sacred';
  return person.id < FIRST_HERO ? 'leads' : `heroes${Math.min(person.quality, RAREST)}`;
}

const WIDTH = 154;
const HEIGHT = 220;
/** Largest scale of a creature on its card. */
const MOST_SCALE = 0.62;

function card(name: string): Picture {
  const person = people.get(name);
  return { width: WIDTH, height: HEIGHT, body: apart(name, person ? picture(name, person) : creature(name)) };
}

/** A creature's card. Its feet stand on the middle of the lower edge. */
function creature(name: string): string {
  const { svg } = posed(figure(name, looks[name]), 'daiji', 0, { without: ['shadow'] });
  const box = seen(svg)!;
  const size = Math.min(MOST_SCALE, WIDTH / box.width, HEIGHT / box.height);
  return at(WIDTH / 2 - (box.x + box.width / 2) * size, HEIGHT - (box.y + box.height) * size, svg, size);
}

function face(name: string): Picture {
  const made = figure(name, looks[name]);
  return { width: 90, height: 90, body: apart(name, made.rig === 'rig_hero_json' ? portrait(made) : snout(made)) };
}

/**
 * Groups of sheets. Every screen shows the player's face, most windows show heroes' faces, and the tavern turns over
 * cards.
 */
const groups: Record<string, string> = {
  faces_leads: 'ui',
  faces_heroes3: 'faces',
  faces_heroes4: 'faces',
  faces_heroes5: 'faces',
  faces_heroes6: 'famous',
  faces_heroes7: 'famous',
  cards_heroes3: 'cards',
  cards_heroes4: 'cards',
  cards_heroes5: 'cards',
};

const sheetOf = (name: string, pictures: () => Record<string, Picture>): PackSource => ({
  name,
  sources: [],
  build: () =>
    sheet({
      key: `${name}_json`,
      folder: FIGURES,
      defs: '',
      pictures: pictures(),
      scale: 1.5,
      quality: 76,
      groups: groups[name] ? [groups[name]] : undefined,
      own: true,
    }),
});

export default [...new Set(Object.keys(looks).map(kindOf))].flatMap((kind) => {
  const names = Object.keys(looks).filter((name) => kindOf(name) === kind);
  // The courier speaks the first words of the game, so her face lies in the same sheet as the player's.
  const faced = names.filter((name) => name !== COURIER);
  if (kind === 'leads') faced.push(COURIER);
  return [
    sheetOf(`faces_${kind}`, () =>
      Object.fromEntries(
        faced.flatMap((name) => {
          const picture = face(name);
          return [name, faces[name]].filter(Boolean).map((key) => [`${key}_png`, picture]);
        }),
      ),
    ),
    sheetOf(`cards_${kind}`, () => Object.fromEntries(names.map((name) => [`${name}_2_png`, card(name)]))),
  ];
});
