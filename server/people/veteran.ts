import { companions, pagesOf, strengthOf, usualPower } from '../../content/tables/campaign';
import { LAST } from '../../content/tables/cities';
import { letters } from '../../content/tables/email';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import type { DebrisVo } from '../../src/config/tables/DebrisDefinition';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import { assign } from '../../src/engine/assign';
import { DAY } from '../../src/engine/units';
import { STAGES } from '../../src/mainscene/campaign/rules';
import type { EquipVo } from '../../src/player/equip/tables';
import { Jobs } from '../../src/player/hero/rules';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { playEvents } from '../activity/events';
import { endRankings, joinEndedRankings } from '../activity/openingRankings';
import { isOnField } from '../battle/field';
import { countDeed } from '../core/deeds';
import { isOpen } from '../core/gates';
import { grant, pay } from '../core/goods';
import type { Player } from '../core/player';
import { type Row, rows } from '../core/tables';
import type { World, Zone } from '../core/world';
import { addHero, type Hero, heroes, heroesMet, heroRowOf, isAwaited, lineUp } from '../player/heroes';
import { addPiece } from '../player/pieces';
import { sendLetter } from '../social/email';
import { levelAt, lineUpFor } from './lineUps';

const heroRows = rows<Row<typeof UnitVo>>('hero_list');
const pieceRows = rows<Row<typeof EquipVo>>('equip');
const items = rows<Row<typeof ItemVo>>('item');
const chips = rows<Row<typeof DebrisVo>>('item_chip');

// Accounts that start far into the game, for testers. `veteran`, and every name that begins with it, has been played
// for months. `day7` has been played until the evening before the seventh day.

const VETERAN = 'veteran';
const DAY_PLAYER = /^day(\d{1,2})$/;

/** The stage by day of a player who pays nothing and plays on some mornings, as measured by `npm run balance`. */
const mornings: [day: number, stage: number][] = [
  [1, 1],
  [2, 58],
  [3, 107],
  [4, 162],
  [8, 376],
  [15, 650],
  [31, 915],
  [46, 1090],
  [56, LAST],
];

function stageOn(day: number): number {
  const next = mornings.findIndex(([later]) => later > day);
  if (next < 1) return next < 0 ? LAST : 1;
  const [[from, low], [to, high]] = mornings.slice(next - 1);
  return Math.round(low + ((high - low) * (day - from)) / (to - from));
}

/** The day on which the player of `mornings` reaches a stage, with the part of the day behind the point. */
export function dayAt(stage: number): number {
  const next = mornings.findIndex(([, later]) => later > stage);
  if (next < 1) return mornings.at(next)![0];
  const [[from, low], [to, high]] = mornings.slice(next - 1);
  return from + ((to - from) * (stage - low)) / (high - low);
}

/** The day that an account with that name begins on. */
const firstDayOf = (openid: string): number => Math.max(1, Number(DAY_PLAYER.exec(openid)?.[1] ?? 1));

/** Whether an account with that name starts far into the game. */
export const hasPast = (openid: string): boolean => openid.startsWith(VETERAN) || firstDayOf(openid) > 1;

/** The newest game server that is old enough for a tester's account such as `day7`. None for other accounts. */
export function homeOf({ zones }: World, openid: string): Zone[] {
  const day = firstDayOf(openid);
  return day > 1 ? zones.filter((zone) => zone.open && zone.day >= day).slice(-1) : [];
}

/** A stage behind all those that open something. */
const VETERANS_STAGE = 801;
/** Power of a veteran's line-up, compared with what the next stage needs. It is enough to win some more stages. */
const POWER_LEAD = 1.1;
const PURSE = some({ gold: 268000, copper: 56800000, hero_exp: 3200000 });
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
  [letters.apology, some({ gold: 100 })],
  [letters.arena, some({ gongxun: 600, starStone: 20 }), 12],
  [letters.gift, some({ friendly: 50 }), '爱吃饼的小猫'],
];

const FORMER_HERO = { level: 60, stages: 6, atkLtCnt: 20, defLtCnt: 20, mdefLtCnt: 20, hpLtCnt: 20 };
const FORMER_PIECE = { enhanceLv: 40, refiningLv: 8, jewels: '0;3;2;0;0' };

/** How many heroes of each grade a veteran has, the best first. */
const company: [grade: number, count: number][] = [
  [8, 3],
  [7, 5],
  [6, 7],
  [5, 6],
  [4, 4],
  [3, 4],
];

function growUp(player: Player): void {
  player.level = levelAt(VETERANS_STAGE);
  player.dungeonId = VETERANS_STAGE;
  countDeed(player, 'lordLevel');
  grant(player, `${some({ vip_exp: 60000 })};${PURSE};${POINTS.map((coding) => `[${coding}:-1:36000]`).join(';')}`);
  fillBag(player);
  for (const letter of mail) sendLetter(player, ...letter);

  const [lead, ...first] = heroes(player).values();
  for (const hero of first) hero.teamPos = 0;
  // The other heroes are picked from all over the list, so that every country and kind is among them.
  const friends = company.flatMap(([grade, count]) => {
    const same = heroRows.all.filter(({ id, quality }) => quality === grade && id > 1);
    return Array.from({ length: count }, (_, k) => addHero(player, same[Math.floor((k * same.length) / count)].id));
  });
  lineUpFor(player, [lead, ...friends], strengthOf(VETERANS_STAGE) * POWER_LEAD);
  // The bag holds some pieces. One of them is better than what is worn.
  for (const piece of pieceRows.all.filter(({ stage, type }) => stage === 4 && type > 2)) addPiece(player, piece.id);
  addPiece(player, pieceRows.all.find(({ stage, quality }) => stage === 8 && quality === 5)!.id);
  // Some heroes were in the line-up before, and have grown there.
  for (const hero of friends.filter(({ teamPos }) => !teamPos).slice(0, 3)) assign(hero, FORMER_HERO);
  for (const { id } of pieceRows.all.filter(({ stage, quality }) => stage === 6 && quality === 6).slice(0, 5)) {
    assign(addPiece(player, id), FORMER_PIECE);
  }
}

/**
 * Fills the bag with all that heroes and equipment need to grow, and with some of everything else. Every second kind of
 * fragment is enough for a set.
 */
function fillBag(player: Player): void {
  const [growing, others] = [items.all.filter(({ id }) => id < 400), items.all.filter(({ id }) => id >= 400)];
  for (const { id, type } of growing) grant(player, `[item:${id}:${type === 0 ? 600 : 5}]`);
  for (const { id } of others.filter((_, k) => k % 5 === 0)) grant(player, `[item:${id}:3]`);
  for (const [k, { id, requirement }] of chips.all.filter((_, k) => k % 9 === 0).entries()) {
    grant(player, `[chip:${id}:${k % 2 ? requirement * 2 + 5 : Math.ceil(requirement / 2)}]`);
  }
}

/** The present that every player gets at the start and opens on the first day. */
const LUGGAGE = some({ knapsack: 1 });

/** Herbs that are left over. Players use them up nearly as fast as the garden grows them. */
const HERBS = some({ herb: 40, redHerb: 40, purpleHerb: 40, goldenHerb: 40 });
/** Tonic that is left over for each stage that was won. There is always more than enough. */
const TONIC_A_STAGE = 5;

/** Makes a player who spends everything each day, so only leftovers are in the bag. */
function growDaily(player: Player): void {
  const { past } = player;
  pay(player, LUGGAGE);
  player.level = levelAt(past);
  player.dungeonId = past;
  countDeed(player, 'lordLevel');
  grant(player, some({ gold: 300 + past, copper: past * 500, hero_exp: past * 50 }));
  grant(player, `${HERBS};${some({ bodyTonic: past * TONIC_A_STAGE })}`);
  if (past > STAGES && !isOpen(player, Functions.formations)) grant(player, some({ formationPage: pagesOf(1) }));
  const [lead, ...first] = heroes(player).values();
  const met = Object.entries(companions).filter(([stage]) => Number(stage) < past);
  meetPeople(player);
  const friends = [...first, ...met.map(([, heroId]) => addHero(player, heroId))];
  friends.sort((a, b) => heroRowOf(b).quality - heroRowOf(a).quality);
  for (const hero of first) hero.teamPos = 0;
  lineUpFor(player, [lead, ...friends], usualPower(past));
  standInRanks(player);
  playEvents(player);
}

/** Stages after which a player has drawn all heroes of a grade, by grade. */
const DRAWN: Record<number, number> = { 2: 200, 3: 200, 4: 400, 5: 800 };
/** Adds heroes whom the player has drawn and let go again. */
function meetPeople(player: Player): void {
  for (const { id, quality } of heroRows.all)
    if (player.past >= DRAWN[quality] && !isAwaited(player, id!)) heroesMet(player).add(id!);
}

/**
 * Orders the line-up as a player would: guards in front, then heroes who fight hand to hand, then those who reach
 * further.
 */
function standInRanks(player: Player): void {
  const fighting = lineUp(player).filter(({ teamPos }) => isOnField(teamPos));
  const places = fighting.map(({ teamPos }) => teamPos).sort((a, b) => a - b);
  const ranked = (hero: Hero) => (heroRowOf(hero).hero_job === Jobs.guard ? 0 : heroRowOf(hero).act_range);
  const inOrder = fighting.sort((a, b) => ranked(a) - ranked(b) || a.teamPos - b.teamPos);
  for (const [k, hero] of inOrder.entries()) hero.teamPos = places[k];
}

/** Creates an account's role on a game server. Testers' accounts get everything that they would have won by then. */
export function createAccount(zone: Zone, openid: string): Player {
  if (openid.startsWith(VETERAN)) {
    const player = zone.createRole(openid, VETERANS_STAGE);
    growUp(player);
    return player;
  }
  const day = firstDayOf(openid);
  if (day === 1) return zone.createRole(openid);
  // These rankings ended before the player became as strong as today.
  endRankings(zone);
  const player = zone.createRole(openid, stageOn(day), zone.world.now() - (day - 1) * DAY);
  growDaily(player);
  joinEndedRankings(player);
  return player;
}
