import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { Items, some } from '../../src/config/items';
import { Periods } from '../../src/config/periods';
import { RedDots } from '../../src/config/redDots';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { HOUR, MINUTE, SECOND } from '../../src/engine/units';
import { BEDS, grown, LAST_LEVEL } from '../../src/modes/garden/rules';
import type { HdYaoyAddVo, YaoyuanVo } from '../../src/modes/garden/tables';
import { periodOf } from '../activity/periods';
import { useAttempts } from '../core/attempts';
import { id, list, oneOf } from '../core/body';
import { LEEWAY } from '../core/clock';
import { countDeed } from '../core/deeds';
import { lightDotFor } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, openingStage, requireOpen } from '../core/gates';
import { grantQuietly, pay, writeGoods } from '../core/goods';
import { writeLog } from '../core/logs';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { Supply } from '../core/supply';
import { type Row, rows, tuned } from '../core/tables';
import { company, fellowOf, Neighbour } from '../people/neighbours';
import { friendsOf } from '../social/circle';

const levels = rows<Row<typeof YaoyuanVo>>('wf_yaoyuan');
const feasts = rows<Row<typeof HdYaoyAddVo>>('hd_play_food', 'level');

/** Lines of the log: the reader was robbed, or has robbed somebody. */
const [ROBBED, STOLEN] = [1, 2];
const SHOWN_GARDENS = 8;

/** How long neighbours leave ripe herbs in their beds. */
const RIPE_TIME = 3 * HOUR;
/** Time between two neighbours who come to steal. */
const VISIT_INTERVAL = 1.5 * HOUR;
/** Campaign stages for each level of the garden, if somebody harvests every day. */
const STAGES_A_LEVEL = 170;

const Refusals = { growing: 100196 /* 灵草还没有成熟 */ } as const;

interface Bed {
  /** When the herbs are ripe, in milliseconds. */
  ripeAt: number;
  /** How many herbs are missing. Thieves have taken them, or the garden's level was lower when the bed got ripe. */
  taken: number;
}

const saved = slice('garden', (player: Player) => {
  const { past, world } = player;
  const grows = () => world.now() + world.between(-RIPE_TIME, HOUR);
  return {
    level: past
      ? Math.min(LAST_LEVEL, Math.max(1, Math.ceil((past - openingStage(Functions.garden)) / STAGES_A_LEVEL)))
      : 1,
    exp: 0,
    beds: BEDS.map((): Bed => ({ ripeAt: player instanceof Neighbour ? grows() : 0, taken: 0 })),
    thefts: { fullAt: 0 },
    /** When the next neighbour comes to steal. */
    visitAt: world.now() + VISIT_INTERVAL,
    feast: { level: 1, exp: 0, claimed: 1 },
  };
});

const theftsOf = (player: Player) =>
  new Supply(tuned(Tuning.gardenThefts), tuned(Tuning.gardenTheftBack) * SECOND, saved(player).thefts);

const soon = ({ world }: Player): number => world.now() + LEEWAY;
const rowOf = (owner: Player) => levels.find(saved(owner).level)!;
const outputOf = (owner: Player, { ripeAt, taken }: Bed): number =>
  ripeAt <= soon(owner) ? rowOf(owner).number - taken : 0;
const hasGarden = (other: Player): boolean => isOpen(other, Functions.garden);

/** A garden as it is now, with all thefts until this moment. */
function gardenOf(owner: Player) {
  const plot = saved(owner);
  const { time, restrict } = rowOf(owner);
  const now = owner.world.now();
  if (owner instanceof Neighbour) {
    for (const bed of plot.beds) {
      while (bed.ripeAt + RIPE_TIME < now) assign(bed, { ripeAt: bed.ripeAt + RIPE_TIME + time * SECOND, taken: 0 });
    }
    return plot;
  }
  for (; plot.visitAt <= now; plot.visitAt += VISIT_INTERVAL) {
    const ripe = BEDS.filter((k) => {
      const { ripeAt, taken } = plot.beds[k];
      return ripeAt <= plot.visitAt - VISIT_INTERVAL && rowOf(owner).number - taken > restrict;
    });
    const thief = ripe.length
      ? company(owner, SHOWN_GARDENS, (one) => one instanceof Neighbour && hasGarden(one))[0]
      : undefined;
    // Nobody can steal anything before the owner harvests.
    if (!thief) {
      plot.visitAt = now + VISIT_INTERVAL;
      break;
    }
    rob(thief, owner, [owner.world.pick(ripe)]);
  }
  return plot;
}

/** Steals herbs from these beds, but leaves the least number to the owner. Returns the loot. */
function rob(thief: Player, owner: Player, picked: readonly number[]): string {
  const { stealing, restrict, number } = rowOf(owner);
  const plot = saved(owner);
  const loot = writeGoods(
    picked.map((k) => {
      const bed = plot.beds[k];
      const count = Math.min(stealing, number - bed.taken - restrict);
      bed.taken += count;
      return { coding: 'item', id: Items.herb + k, count };
    }),
  );
  writeLog(owner, Functions.garden, ROBBED, thief.name, loot, thief.pid);
  lightDotFor(owner, RedDots.gardenVisited);
  return loot;
}

function grow(plot: { level: number; exp: number }, points: number, need: number): void {
  [plot.level, plot.exp] = grown(plot.level, plot.exp + points, need);
}
const needOf = ({ level }: { level: number }): number => (level < LAST_LEVEL ? levels.find(level)!.exp : 0);

/** Adds experience to the garden. A new level counts from the next herbs on, not for those that are ripe already. */
function tend(player: Player, points: number): void {
  const plot = saved(player);
  const { number } = rowOf(player);
  grow(plot, points, needOf(plot));
  for (const bed of plot.beds) if (bed.ripeAt <= soon(player)) bed.taken += rowOf(player).number - number;
}

/** Counts herbs for the feast, if it is on. */
function feed(player: Player, herbs: number): void {
  const { feast } = saved(player);
  const { exp, level_max } = feasts.find(feast.level)!;
  if (periodOf(player.zone, Periods.garden) && !level_max) grow(feast, herbs, exp);
}

const pickList = (value: unknown): number[] => {
  const picked = [...new Set(list(oneOf(...BEDS))(value))];
  if (!picked.length) throw new Refusal(Codes.malformed);
  return picked;
};

export const gardenFeature = {
  requests: {
    /** A garden: the player's own or another's. Thefts and feast are always the player's own. */
    WAR_YAOYUAN: request({ pid: id }, (player, { pid }) => {
      const owner = fellowOf(player, pid);
      if (!owner || !hasGarden(owner)) throw new Refusal(Codes.missing);
      const { level, exp, beds } = gardenOf(owner);
      const { feast } = saved(player);
      const thefts = theftsOf(player);
      return {
        id: owner.pid,
        roleName: owner.name,
        lv: level,
        exp,
        outputList: beds.map((bed) => outputOf(owner, bed)),
        recoverySecList: beds.map(({ ripeAt }) => (ripeAt <= soon(owner) ? 0 : ripeAt / SECOND)),
        stealNum: thefts.left(soon(player)),
        stealUpdateSec: thefts.nextAt(soon(player)) / SECOND,
        maxLevel: feast.level,
        gp: feast.exp,
        level: feast.claimed,
      };
    }),

    /** Harvests beds. */
    WAR_YAOYUANPICK: request({ pickList }, (player, { pickList }) => {
      requireOpen(player, Functions.garden);
      const plot = gardenOf(player);
      if (pickList.some((k) => plot.beds[k].ripeAt > soon(player))) throw new Refusal(Refusals.growing);
      useAttempts(player, Attempts.garden, pickList.length);
      const { time } = rowOf(player);
      const herbs = pickList.map((k) => ({
        coding: 'item',
        id: Items.herb + k,
        count: outputOf(player, plot.beds[k]),
      }));
      for (const k of pickList) plot.beds[k] = { ripeAt: player.world.now() + time * SECOND, taken: 0 };
      grantQuietly(player, writeGoods(herbs));
      tend(player, pickList.length);
      feed(player, pickList.length);
      countDeed(player, 'garden', pickList.length);
    }),

    /** Makes beds ripe at once. Each minute that is left costs gold. */
    WAR_YAOYUANHF: request({ pickList }, (player, { pickList }) => {
      requireOpen(player, Functions.garden);
      const now = player.world.now();
      const growing = pickList.map((k) => gardenOf(player).beds[k]).filter(({ ripeAt }) => ripeAt > now);
      const minutes = growing.reduce((sum, { ripeAt }) => sum + Math.ceil((ripeAt - now) / MINUTE), 0);
      pay(player, some({ gold: minutes * tuned(Tuning.gardenMinute) }));
      for (const bed of growing) bed.ripeAt = now;
    }),

    /** Buys the experience that the garden needs for the next level. */
    WAR_YAOYUANLV: request({}, (player) => {
      requireOpen(player, Functions.garden);
      const plot = gardenOf(player);
      if (!needOf(plot)) throw new Refusal(Codes.gardenHighest);
      pay(player, some({ gold: (needOf(plot) - plot.exp) * tuned(Tuning.gardenPoint) }));
      tend(player, needOf(plot) - plot.exp);
    }),

    /** Gardens to visit. Those with something to take come first, and players before neighbours. */
    WAR_YAOYUANGARDEN: request({}, (player) => {
      const known = new Set([...friendsOf(player), ...company(player, SHOWN_GARDENS, hasGarden)].filter(hasGarden));
      const cards = [...known].map((owner) => {
        const { level, beds } = gardenOf(owner);
        const outputList = beds.map((bed) => outputOf(owner, bed));
        const { pid, name, pictureId } = owner;
        return {
          rank:
            (owner instanceof Neighbour ? 2 : 0) + Number(!outputList.some((count) => count > rowOf(owner).restrict)),
          card: { pid, roleName: name, rolename: name, roleid: pictureId, lv: level, outputList },
        };
      });
      return cards
        .sort((a, b) => a.rank - b.rank)
        .slice(0, SHOWN_GARDENS)
        .map(({ card }) => card);
    }),

    /** Steals herbs from another's beds. */
    WAR_YAOYUANHPICK: request({ pid: id, pickList }, (player, { pid, pickList }) => {
      requireOpen(player, Functions.garden);
      const owner = fellowOf(player, pid);
      if (!owner || owner === player || !hasGarden(owner)) throw new Refusal(Codes.missing);
      const thefts = theftsOf(player);
      const { beds } = gardenOf(owner);
      const now = soon(player);
      if (thefts.left(now) < pickList.length) throw new Refusal(Codes.noThefts);
      if (pickList.some((k) => outputOf(owner, beds[k]) <= rowOf(owner).restrict)) throw new Refusal(Codes.gardenBare);
      for (const _ of pickList) thefts.take(player.world.now());
      const loot = rob(player, owner, pickList);
      grantQuietly(player, loot);
      writeLog(player, Functions.garden, STOLEN, owner.name, loot);
      feed(player, pickList.length);
    }),

    /** Claims the reward for the next level of the feast. */
    WAR_HD_YUSANGFANG: request({}, (player) => {
      const { feast } = saved(player);
      if (feast.claimed >= feast.level) throw new Refusal(Codes.missing);
      grantQuietly(player, feasts.find(++feast.claimed)!.reward);
    }),
  },
  entered(player) {
    if (hasGarden(player)) gardenOf(player);
  },
} satisfies Feature;
