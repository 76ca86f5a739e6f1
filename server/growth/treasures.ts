import { Functions } from '../../src/config/functions';
import { addAll, MANY, type Values } from '../../src/config/growth';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import type { LianLuVo } from '../../src/growth/forge/tables';
import type { BaoWuChangeEvent } from '../../src/growth/treasures/BaoWuEvents';
import { SLOTS, treasureRulesBy } from '../../src/growth/treasures/rules';
import type { BaoWuLvVo, BaoWuSkillVo, BaoWuVo, BaoWuZhLVo } from '../../src/growth/treasures/tables';
import { count, id, oneOf } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { openingStage, requireOpen } from '../core/gates';
import { charge, costGoods, grant, sendTotal } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { sendWearer } from '../player/equipment';
import { type Hero, heroOf, lineUp } from '../player/heroes';
import { repeat } from '../player/training';

const treasureKinds = rows<Row<typeof BaoWuVo>>('treasure');
export const treasureRules = treasureRulesBy({
  enhancing: rows<Row<typeof BaoWuLvVo>>('treasure_level', 'quality').find,
  refining: rows<Row<typeof BaoWuZhLVo>>('treasure_refine', 'quality').find,
  skills: rows<Row<typeof BaoWuSkillVo>>('treasure_skill', 'level', 'type', 'quality').find,
  lastLevels: () => ({ enhanceLv: tuned(Tuning.lastTreasureLevel), castLv: tuned(Tuning.lastTreasureRefining) }),
});
const ashes = rows<Row<typeof LianLuVo>>('forge', 'coding', 'quality');

/** Push that adds treasures to those that the client knows, or replaces them. */
const TREASURES: Push<BaoWuChangeEvent> = 6017;

export interface Growing {
  itemId: number;
  enhanceLv: number;
  castLv: number;
}
/** What differs between two treasures of one kind. The rest is in their row. */
export interface Treasure extends Growing {
  id: number;
  /** The hero who wears the treasure, and the treasure's slot on that hero. Both are 0 if nobody wears it. */
  belongPid: number;
  position: number;
}

const rowOf = ({ itemId }: Growing) => treasureKinds.find(itemId)!;

/** Every treasure of a player, by its own id. */
export const treasures = slice('treasures', () => new Map<number, Treasure>());

function treasureOf(player: Player, id: number): Treasure {
  const treasure = treasures(player).get(id);
  if (!treasure) throw new Refusal(Codes.missing);
  return treasure;
}
const wornBy = (player: Player, hero: number): Treasure[] =>
  [...treasures(player).values()].filter(({ belongPid }) => belongPid === hero);

/** Treasures of a kind that nobody wears, those with the least growth first. */
const spare = (player: Player, itemId: number): Treasure[] =>
  [...treasures(player).values()]
    .filter((treasure) => treasure.itemId === itemId && !treasure.belongPid)
    .sort((a, b) => a.enhanceLv + a.castLv - b.enhanceLv - b.castLv);

const sendTreasure = (player: Player, treasure: Treasure): void => player.pushLater(TREASURES, treasure, treasure.id);

function addTreasure(player: Player, itemId: number): Treasure {
  const treasure = { id: player.world.nextId(), itemId, belongPid: 0, position: 0, enhanceLv: 0, castLv: 0 };
  treasures(player).set(treasure.id, treasure);
  sendTreasure(player, treasure);
  return treasure;
}
function remove(player: Player, { id, itemId }: Treasure): void {
  treasures(player).delete(id);
  sendTotal(player, { type: 'treasure', pid: id, itemId, number: 0 });
}

const free = { belongPid: 0, position: 0 };

/**
 * Puts a treasure into a hero's slot. A hero wears one treasure of each kind. A replaced treasure goes into the bag.
 */
function wear(player: Player, treasure: Treasure, hero: Hero, position: number): void {
  const others = wornBy(player, hero.id).filter((one) => one !== treasure);
  if (others.some((other) => rowOf(other).type === rowOf(treasure).type)) throw new Refusal(Codes.malformed);
  for (const other of others) if (other.position === position) assign(other, free);
  assign(treasure, { belongPid: hero.id, position });
}

/** Passes treasures to the hero who takes another's place, as far as the slot and the kind are free there. */
function passOn(player: Player, from: Hero, to: Hero): void {
  for (const treasure of wornBy(player, from.id)) {
    const worn = wornBy(player, to.id);
    const fits = worn.every((one) => one.position !== treasure.position && rowOf(one).type !== rowOf(treasure).type);
    assign(treasure, fits ? { belongPid: to.id } : free);
    sendTreasure(player, treasure);
  }
}

const enhancing = (treasure: Growing, level = treasure.enhanceLv) =>
  treasureRules.enhancing(level, rowOf(treasure).quality);
const refining = (treasure: Growing, level = treasure.castLv) => treasureRules.refining(level, rowOf(treasure).quality);

function enhance(player: Player, treasure: Treasure): void {
  charge(player, enhancing(treasure));
  treasure.enhanceLv++;
}
function refine(player: Player, treasure: Treasure): void {
  charge(player, refining(treasure));
  treasure.castLv++;
}

/** The goods that were spent on a treasure's growth. */
const spentOn = (treasure: Growing): string[] => [
  ...Array.from({ length: treasure.enhanceLv }, (_, level) => costGoods(enhancing(treasure, level))),
  ...Array.from({ length: treasure.castLv }, (_, level) => costGoods(refining(treasure, level))),
];

/** What a treasure adds to its wearer's values. */
export const treasureGains = (treasure: Growing): Values => treasureRules.gains({}, rowOf(treasure), treasure);

/** Campaign stages for each treasure that a neighbour finds. */
const STAGES_PER_FIND = 27;
/** Campaign stages after which a neighbour finds treasures of the next grade. */
const STAGES_PER_GRADE = 170;
/** Campaign stages for each level of a neighbour's treasures. */
const STAGES_PER_LEVEL = 60;
/** The share of neighbours' treasures that heroes wear. */
const WORN_PART = 0.75;
const [FIRST_GRADE, LAST_GRADE] = [3, 7];
/** Enough fragments for one treasure of each kind. Players see them when treasures open. */
const FIRST_GIFTS = [1, 2, 3, 4].map((kind) => `[chip:${400300 + kind}:10]`).join(';');

export const treasuresFeature = {
  requests: {
    WAR_BAOWU: request(
      { treasurePid: id, belongPid: id, position: oneOf(...SLOTS) },
      (player, { treasurePid, belongPid, position }) => {
        requireOpen(player, Functions.treasures);
        const treasure = treasureOf(player, treasurePid);
        const before = treasure.belongPid;
        wear(player, treasure, heroOf(player, belongPid), position);
        for (const hero of new Set([before, belongPid])) sendWearer(player, hero);
      },
    ),
    WAR_BAOWUTUOXIA: request({ treasurePid: id }, (player, { treasurePid }) => {
      const treasure = treasureOf(player, treasurePid);
      const { belongPid } = treasure;
      assign(treasure, free);
      sendWearer(player, belongPid);
    }),
    /** Enhances a treasure. The answer is its new level. */
    WAR_BAOWULV: request({ treasurePid: id }, (player, { treasurePid }) => {
      requireOpen(player, Functions.treasures);
      const treasure = treasureOf(player, treasurePid);
      enhance(player, treasure);
      sendWearer(player, treasure.belongPid);
      return treasure.enhanceLv;
    }),
    /** Refines a treasure by a number of steps, as far as the player can pay. */
    WAR_BAOWUZHULV: request({ treasurePid: id, num: count }, (player, { treasurePid, num }) => {
      requireOpen(player, Functions.treasures);
      const treasure = treasureOf(player, treasurePid);
      repeat(Math.min(num, MANY), () => refine(player, treasure));
      sendWearer(player, treasure.belongPid);
      return treasure.castLv;
    }),
  },
  goods: {
    treasure: {
      exists: (itemId) => treasureKinds.find(itemId) !== undefined,
      isSingle: true,
      held: (player, itemId) => spare(player, itemId).length,
      add(player, itemId, count) {
        for (let k = 0; k < count; k++) addTreasure(player, itemId);
        for (const treasure of spare(player, itemId).slice(0, Math.max(0, -count))) remove(player, treasure);
      },
    },
  },
  heroGains(player, hero) {
    const sums: Values = {};
    for (const treasure of wornBy(player, hero.id)) addAll(sums, treasureGains(treasure));
    return sums;
  },
  handsOver: passOn,
  heroGone(player, hero) {
    for (const treasure of wornBy(player, hero.id)) sendTreasure(player, Object.assign(treasure, free));
  },
  melts: {
    treasure: {
      fun: Functions.furnace,
      most: 8,
      worth(player, treasureId, renews) {
        const treasure = treasureOf(player, treasureId);
        if (treasure.belongPid) throw new Refusal(Codes.missing);
        const { reward = '' } = ashes.find('treasure', rowOf(treasure).quality) ?? {};
        return [...(renews ? [] : [reward]), ...spentOn(treasure)].join(';');
      },
      take: (player, treasureId) => remove(player, treasureOf(player, treasureId)),
      gradeOf: (player, treasureId) => rowOf(treasureOf(player, treasureId)).quality,
      renew: (player, treasureId) =>
        sendTreasure(player, Object.assign(treasureOf(player, treasureId), { enhanceLv: 0, castLv: 0 })),
    },
  },
  heroProfile: (player, hero) => ({
    treasures: wornBy(player, hero.id).map(({ itemId, position, enhanceLv, castLv }) => ({
      id: itemId,
      position,
      enhanceLv,
      castLv,
    })),
  }),
  newRole: (player) => void grant(player, FIRST_GIFTS),
  /** The best heroes wear the latest treasures. The first ones are in the bag. */
  dress(player) {
    const since = Math.max(0, player.past - openingStage(Functions.treasures));
    const found = Array.from({ length: Math.floor(since / STAGES_PER_FIND) }, (_, k) => {
      const quality = Math.min(FIRST_GRADE + Math.floor((k * STAGES_PER_FIND) / STAGES_PER_GRADE), LAST_GRADE);
      const ofGrade = treasureKinds.all.filter((kind) => kind.quality === quality);
      return addTreasure(player, ofGrade[k % ofGrade.length].id);
    });
    const places = lineUp(player).flatMap((hero) => SLOTS.map((position) => ({ belongPid: hero.id, position })));
    const enhanceLv = Math.floor(since / STAGES_PER_LEVEL);
    for (const [k, treasure] of found
      .reverse()
      .slice(0, found.length * WORN_PART)
      .entries()) {
      assign(treasure, places[k], { enhanceLv, castLv: Math.floor(enhanceLv / 4) });
    }
  },
  /** An empty list is sent too, as the client shows all treasures that come after the first list as new. */
  entered: (player) => player.push(TREASURES, [...treasures(player).values()]),
} satisfies Feature;
