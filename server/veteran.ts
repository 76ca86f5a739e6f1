import type { RowOf } from '../src/config/loading/table';
import type { DebrisVo } from '../src/config/tables/DebrisDefinition';
import type { EquipVo } from '../src/config/tables/EquipDefinition';
import type { ItemVo } from '../src/config/tables/ItemDefinition';
import type { UnitVo } from '../src/config/tables/UnitVo';
import { addPiece } from './equipment';
import type { Feature } from './feature';
import { grant } from './goods';
import { addHero, type Hero, heroes, rowOf } from './heroes';
import type { Player } from './player';
import { rows } from './tables';

const people = rows<RowOf<typeof UnitVo>>('hero_list');
const pieces = rows<RowOf<typeof EquipVo>>('equip');
const items = rows<RowOf<typeof ItemVo>>('item');
const chips = rows<RowOf<typeof DebrisVo>>('item_chip');

/** Accounts that begin so have played for months, for whoever wants to see the game from there. */
const VETERAN = 'veteran';

const LEVEL = 80;
/** Past every stage that opens something. */
const STAGE = 801;
const PURSE = '[gold:-1:268000];[copper:-1:56800000];[hero_exp:-1:3200000]';
const POINTS = [
  'hero_point',
  'star_point',
  'friendly',
  'renown',
  'hero_soul',
  'iron',
  'stardust',
  'devote',
  'gongxun',
  'xingbi',
];

/** How many of each grade have come along, the best first. */
const company: [grade: number, count: number][] = [
  [8, 3],
  [7, 5],
  [6, 7],
  [5, 6],
  [4, 4],
  [3, 4],
];
const PLACES = 11;
const SLOTS = [1, 2, 3, 4];
const FITS_ALL = 4;

const [RAISE_ARRAY, USE_ARRAY] = [1704, 1705];

function growUp(player: Player): void {
  player.level = LEVEL;
  player.dungeonId = STAGE;
  grant(player, `[vip_exp:-1:60000];${PURSE};${POINTS.map((coding) => `[${coding}:-1:36000]`).join(';')}`);
  fillBag(player);

  const [lead, ...first] = heroes(player).values();
  for (const hero of first) hero.teamPos = 0;
  // From all over the list, so that they are of every country and kind.
  const friends = company.flatMap(([grade, count]) => {
    const same = people.all.filter(({ id, quality }) => quality === grade && id! > 1);
    return Array.from({ length: count }, (_, k) => addHero(player, same[Math.floor((k * same.length) / count)].id!));
  });
  for (const [k, hero] of [lead, ...friends].slice(0, PLACES).entries()) {
    hero.teamPos = k + 1;
    // Who came later is behind.
    const share = 1 - k / 16;
    train(hero, share);
    equip(player, hero, share);
  }
  // Some lie in the bag, one of them better than what is worn.
  for (const piece of pieces.all.filter(({ stage, type }) => stage === 4 && type! > 2)) addPiece(player, piece.id!);
  addPiece(player, pieces.all.find(({ stage, quality }) => stage === 8 && quality === 5)!.id!);

  for (const formationId of [1, 2, 3]) {
    for (let level = 1; level < 12 / formationId; level++) player.world.handler(RAISE_ARRAY)(player, { formationId });
  }
  player.world.handler(USE_ARRAY)(player, { formationId: 1 });
}

/** What heroes and equipment grow by, and a choice of everything else; of every second kind of fragment enough. */
function fillBag(player: Player): void {
  const [growing, others] = [items.all.filter(({ id }) => id! < 400), items.all.filter(({ id }) => id! >= 400)];
  for (const { id, type } of growing) grant(player, `[item:${id}:${type === 0 ? 600 : 5}]`);
  for (const { id } of others.filter((_, k) => k % 5 === 0)) grant(player, `[item:${id}:3]`);
  for (const [k, { id, requirement }] of chips.all.filter((_, k) => k % 9 === 0).entries()) {
    grant(player, `[chip:${id}:${k % 2 ? requirement! * 2 + 5 : Math.ceil(requirement! / 2)}]`);
  }
}

function train(hero: Hero, share: number): void {
  const most = Math.floor(32 * rowOf(hero).quality! * share);
  Object.assign(hero, {
    level: Math.floor(LEVEL * share),
    stages: Math.floor(15 * share),
    star: Math.floor(12 * share),
    starExp: 3,
    atkLtCnt: most,
    defLtCnt: most,
    mdefLtCnt: most,
    hpLtCnt: most - 1,
  });
}

/** The best team wears sets. */
function equip(player: Player, hero: Hero, share: number): void {
  const isSet = share > 0.6;
  const mold = isSet ? rowOf(hero).e_mold : FITS_ALL;
  const fitting = pieces.all.filter((piece) => piece.stage === 6 && piece.quality === (isSet ? 6 : 5));
  for (const slot of SLOTS) {
    const row = fitting.find((piece) => piece.type === slot && (mold === FITS_ALL || piece.mold === mold))!;
    const gem = Math.floor((row.gem_max! * share) / 2);
    Object.assign(addPiece(player, row.id!), {
      belongPid: hero.id,
      enhanceLv: Math.floor((row.level_max! * share) / 2) + slot,
      refiningLv: Math.floor(row.refine_max! * share * 0.6),
      startLv: Math.floor((row.star_max! * share) / 2),
      jewels: [0, gem, gem, gem + 1, gem + 2].join(';'),
    });
  }
}

export const veteranFeature: Feature = {
  newRole(player) {
    if (player.openid.startsWith(VETERAN)) growUp(player);
  },
};
