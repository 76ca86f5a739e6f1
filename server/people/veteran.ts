import { strengthOf } from '../../content/tables/campaign';
import type { RowOf } from '../../src/config/loading/table';
import type { DebrisVo } from '../../src/config/tables/DebrisDefinition';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import type { EquipVo } from '../../src/player/equip/tables';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { grant } from '../core/goods';
import type { Player } from '../core/player';
import { rows } from '../core/tables';
import type { Zone } from '../core/world';
import { addPiece } from '../player/equipment';
import { addHero, heroes } from '../player/heroes';
import { sendLetter } from '../social/mail';
import { levelAt, lineUpFor } from './lineUps';

const people = rows<RowOf<typeof UnitVo>>('hero_list');
const pieces = rows<RowOf<typeof EquipVo>>('equip');
const items = rows<RowOf<typeof ItemVo>>('item');
const chips = rows<RowOf<typeof DebrisVo>>('item_chip');

/** Accounts that begin so have played for months, for whoever wants to see the game from there. */
const VETERAN = 'veteran';

/** Past every stage that opens something. */
const STAGE = 801;
/** Strong enough to go on for a while. */
const AHEAD = 1.1;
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

/** Letters that have come lately. */
const mail: [letter: number, goods: string, ...values: (string | number)[]][] = [
  [2, '[gold:-1:100]'],
  [4, '[gongxun:-1:600];[item:102:20]', 12],
  [10, '[friendly:-1:50]', '爱吃饼的小猫'],
];

const FORMER_HERO = { level: 60, stages: 6, atkLtCnt: 20, defLtCnt: 20, mdefLtCnt: 20, hpLtCnt: 20 };
const FORMER_PIECE = { enhanceLv: 40, refiningLv: 8, jewels: '0;3;2;0;0' };

/** How many of each grade have come along, the best first. */
const company: [grade: number, count: number][] = [
  [8, 3],
  [7, 5],
  [6, 7],
  [5, 6],
  [4, 4],
  [3, 4],
];

function growUp(player: Player): void {
  player.level = levelAt(STAGE);
  player.dungeonId = STAGE;
  grant(player, `[vip_exp:-1:60000];${PURSE};${POINTS.map((coding) => `[${coding}:-1:36000]`).join(';')}`);
  fillBag(player);
  for (const letter of mail) sendLetter(player, ...letter);

  const [lead, ...first] = heroes(player).values();
  for (const hero of first) hero.teamPos = 0;
  // From all over the list, so that they are of every country and kind.
  const friends = company.flatMap(([grade, count]) => {
    const same = people.all.filter(({ id, quality }) => quality === grade && id! > 1);
    return Array.from({ length: count }, (_, k) => addHero(player, same[Math.floor((k * same.length) / count)].id!));
  });
  lineUpFor(player, [lead, ...friends], strengthOf(STAGE) * AHEAD);
  // Some lie in the bag, one of them better than what is worn.
  for (const piece of pieces.all.filter(({ stage, type }) => stage === 4 && type! > 2)) addPiece(player, piece.id!);
  addPiece(player, pieces.all.find(({ stage, quality }) => stage === 8 && quality === 5)!.id!);
  // Some have had their time.
  for (const hero of friends.filter(({ teamPos }) => !teamPos).slice(0, 3)) Object.assign(hero, FORMER_HERO);
  for (const { id } of pieces.all.filter(({ stage, quality }) => stage === 6 && quality === 6).slice(0, 5)) {
    Object.assign(addPiece(player, id!), FORMER_PIECE);
  }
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

/** Creates an account's role on a game server; a veteran's with everything that it has won so far. */
export function createAccount(zone: Zone, openid: string): Player {
  const isVeteran = openid.startsWith(VETERAN);
  const player = zone.createRole(openid, isVeteran ? STAGE : 0);
  if (!isVeteran) return player;
  growUp(player);
  return player;
}
