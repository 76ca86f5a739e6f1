import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { GRADES } from '../../src/config/grades';
import { some } from '../../src/config/items';
import { Periods } from '../../src/config/periods';
import { RedDots } from '../../src/config/redDots';
import { Tuning } from '../../src/config/tuning';
import { MINUTE, SECOND } from '../../src/engine/units';
import { Rights } from '../../src/modes/siege/rules';
import { DIGGING_TIME, MINE_LOG, PLUNDER_BACK, TIME_SAVED, TRIES } from '../../src/modes/wilds/mines/rules';
import type { YewaiVo } from '../../src/modes/wilds/tables';
import type { YewaiTuiSEvent } from '../../src/modes/wilds/YewaiEvents';
import { requireAttempts, useAttempts } from '../core/attempts';
import { id } from '../core/body';
import { LEEWAY } from '../core/clock';
import { countDeed } from '../core/deeds';
import { lightDotFor } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grantQuietly, pay } from '../core/goods';
import { writeLog } from '../core/logs';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { Supply } from '../core/supply';
import { type Row, rows, tuned } from '../core/tables';
import { accountOf, company, fellowOf, Neighbour, powerOf } from '../people/neighbours';
import { enriched, without } from './yields';

const mineKinds = rows<Row<typeof YewaiVo>>('wf_yewai');
/** Whether nobody can plunder a mine of that type. This is so for mines of the highest grade. */
const isSafe = (type: number): boolean => type % GRADES === 0;

/**
 * Milliseconds that a mine must still be dug to be shown to others. The client asks for new mines whenever one on its
 * list ends.
 */
const LEAST_TIME_LEFT = 2 * LEEWAY;
/** Mines that a player digs for each one that a neighbour plunders. */
const MINES_PER_PLUNDER = 3;
const SHOWN_MINES = 5;

/** Lines of the log: a great find, the owner was plundered, or the reader has plundered a mine. */
const [FOUND, ROBBED, TAKEN] = [1, 2, 3];
/** Push with the mines around a player. */
const AROUND: Push<YewaiTuiSEvent> = 6008;

interface Mine {
  type: number;
  endsAt: number;
  reward: string;
  /** How often the mine was attacked, and what plunderers have taken. */
  tries: number;
  lost: string[];
  /** When a neighbour comes to plunder the mine. */
  visitAt: number;
}

const levelOf = ({ level }: Player): number =>
  Math.max(
    1,
    ...mineKinds.all.filter(({ level_lord }) => level >= Number(level_lord)).map(({ level_mine }) => level_mine),
  );

const saved = slice('mines', (player: Player) => ({
  /** The deepest level that the player was told of. */
  level: levelOf(player),
  /** The type of mine that the player has found and not begun to dig. */
  found: 0,
  mine: undefined as Mine | undefined,
  dug: 0,
  plunders: { fullAt: 0 },
  /** Owners of the mines around the player. */
  around: [] as number[],
}));

const plundersOf = (player: Player) => new Supply(tuned(Tuning.minePlunders), PLUNDER_BACK, saved(player).plunders);

const typesAt = (level: number) => mineKinds.all.filter(({ level_mine }) => level_mine === level);
const findOne = (player: Player): number => player.world.pick(typesAt(levelOf(player)), ({ weight }) => weight).id;

function beginMine(player: Player, type: number, takes = DIGGING_TIME): Mine {
  const { zone, world } = player;
  const now = world.now();
  const isVisited = ++saved(player).dug % MINES_PER_PLUNDER === 0 && !(player instanceof Neighbour) && !isSafe(type);
  return {
    type,
    endsAt: now + takes,
    reward: enriched(zone, mineKinds.find(type)!.base_reward, Periods.mines, Rights.mines),
    tries: 0,
    lost: [],
    visitAt: isVisited ? now + world.between(MINUTE, takes - MINUTE) : Number.POSITIVE_INFINITY,
  };
}

/** A player's mine as it is now, if there is one. Neighbours always have one. */
function mineOf(owner: Player): Mine | undefined {
  const camp = saved(owner);
  const now = owner.world.now();
  if (owner instanceof Neighbour && (camp.mine?.endsAt ?? 0) <= now + LEAST_TIME_LEFT) {
    camp.mine = beginMine(owner, findOne(owner), owner.world.between(2 * MINUTE, DIGGING_TIME));
  }
  if (camp.mine && camp.mine.visitAt <= now) {
    // The neighbour has come after the end, when the mine was safe.
    const isDug = camp.mine.visitAt >= camp.mine.endsAt;
    camp.mine.visitAt = Number.POSITIVE_INFINITY;
    const [thief] = company(owner, SHOWN_MINES, (one) => one instanceof Neighbour && isOpen(one, Functions.mines));
    if (thief && !isDug && camp.mine.tries < TRIES) plunder(thief, owner, camp.mine);
  }
  return camp.mine;
}

const isDigging = (other: Player): boolean =>
  isOpen(other, Functions.mines) && (mineOf(other)?.endsAt ?? 0) > other.world.now() + LEAST_TIME_LEFT;

/** What plunderers have left of a mine's reward. */
const restOf = ({ reward, lost }: Mine): string => without(reward, lost);

/** Takes a plunderer's share of a mine, and tells the owner. Returns the loot. */
function plunder(thief: Player, owner: Player, mine: Mine): string {
  const loot = mineKinds.find(mine.type)!.plunder_reward;
  mine.tries++;
  mine.lost.push(loot);
  writeLog(owner, MINE_LOG, ROBBED, thief.name, mine.type, loot);
  lightDotFor(owner, RedDots.mineRobbed);
  return loot;
}

/** Sends the mines around a player after the reply. Mines that the player knows stay as long as they are dug. */
function sendAround(player: Player): void {
  const { world } = player;
  const camp = saved(player);
  const known = camp.around.flatMap((pid) => accountOf(world, pid) ?? []).filter(isDigging);
  const others = company(player, SHOWN_MINES, isDigging);
  const players = others.filter((other) => !(other instanceof Neighbour));
  const shown = [...new Set([...players, ...known, ...others])].slice(0, SHOWN_MINES);
  camp.around = shown.map(({ pid }) => pid);
  const cards = shown.map((owner) => {
    const { pid, name: nickname, pictureId: roleid, level, vip } = owner;
    const { type, endsAt, tries } = mineOf(owner)!;
    const roleBaseInfoDto = { pid, nickname, roleid, level, vip, fightingScore: powerOf(owner) };
    return { roleBaseInfoDto, type, endSec: endsAt / SECOND, recPlunderNum: tries };
  });
  world.afterReply(() => player.push(AROUND, cards));
}

export const minesFeature = {
  requests: {
    /** The player's mine, or the type of mine that the player has found. */
    WAR_YEWAI: request({}, (player) => {
      requireOpen(player, Functions.mines);
      const camp = saved(player);
      const mine = mineOf(player);
      const now = player.world.now() + LEEWAY;
      const level = levelOf(player);
      const isNew = level > camp.level;
      camp.level = level;
      sendAround(player);
      return {
        currentLayer: level,
        popOut: Number(isNew),
        type: mine?.type ?? 0,
        findDiggings: camp.found,
        endSec: (mine?.endsAt ?? 0) / SECOND,
        reward: mine && mine.endsAt <= now ? restOf(mine) : '',
        plunderNum: plundersOf(player).left(now),
        nextUpdateSec: plundersOf(player).nextAt(now) / SECOND,
      };
    }),

    /** Begins to dig: 0 is the mine that was found, others are chosen for a price. */
    WAR_YEWAIPICK: request({ type: id }, (player, { type }) => {
      requireOpen(player, Functions.mines);
      const camp = saved(player);
      if (camp.mine) throw new Refusal(Codes.digging);
      if (type && camp.found) throw new Refusal(Codes.veinFound);
      const chosen = type ? typesAt(levelOf(player)).find(({ id }) => id === type) : mineKinds.find(camp.found);
      if (!chosen) throw new Refusal(Codes.missing);
      requireAttempts(player, Attempts.mines, Codes.noDigs);
      if (type) pay(player, chosen.price ?? '');
      useAttempts(player, Attempts.mines);
      camp.mine = beginMine(player, chosen.id);
      camp.found = 0;
      countDeed(player, 'mine');
    }),

    /** Looks for a mine. Further tries cost gold. */
    WAR_YEWAIKANTAN: request({}, (player) => {
      requireOpen(player, Functions.mines);
      const camp = saved(player);
      if (camp.mine) throw new Refusal(Codes.digging);
      requireAttempts(player, Attempts.mines, Codes.noDigs);
      if (camp.found) pay(player, some({ gold: tuned(Tuning.otherMines) }));
      camp.found = findOne(player);
      return camp.found;
    }),

    /** Digs faster, for gold. */
    WAR_YEWAISUDU: request({}, (player) => {
      const { mine } = saved(player);
      const left = (mine?.endsAt ?? 0) - player.world.now() + 2 * LEEWAY;
      if (!mine || left < tuned(Tuning.fasterMineLeast) * SECOND) throw new Refusal(Codes.soonDone);
      pay(player, some({ gold: tuned(Tuning.fasterMine) }));
      mine.endsAt -= TIME_SAVED;
    }),

    /** Shows other mines. */
    WAR_YEWAIUPDATE: request({}, (player) => {
      requireOpen(player, Functions.mines);
      saved(player).around = [];
      sendAround(player);
    }),

    /** Tries to plunder a mine. The stronger player wins, but the weaker one has a chance, too. */
    WAR_YEWAILUEDU: request({ pid: id }, (player, { pid }) => {
      requireOpen(player, Functions.mines);
      const { world } = player;
      const owner = fellowOf(player, pid);
      const mine = owner && owner !== player ? mineOf(owner) : undefined;
      const plunders = plundersOf(player);
      if (!owner || !mine || mine.endsAt <= world.now()) throw new Refusal(Codes.mineOver);
      if (isSafe(mine.type)) throw new Refusal(Codes.mineSafe);
      if (mine.tries >= TRIES) throw new Refusal(Codes.minePlundered);
      const left = plunders.left(world.now() + LEEWAY);
      if (left < 1) throw new Refusal(Codes.noPlunders);
      plunders.leave(left - 1, world.now());
      if (world.random() >= powerOf(player) / Math.max(1, powerOf(owner))) {
        mine.tries++;
        return { battleType: 1, award: '' };
      }
      const loot = plunder(player, owner, mine);
      writeLog(player, MINE_LOG, TAKEN, owner.name, mine.type, loot);
      return { battleType: 0, award: grantQuietly(player, loot) };
    }),

    /** Takes the reward of a finished mine. */
    WAR_YEWAILINGQU: request({}, (player) => {
      const camp = saved(player);
      const mine = mineOf(player);
      if (!mine || mine.endsAt > player.world.now() + LEEWAY) throw new Refusal(Codes.missing);
      camp.mine = undefined;
      const reward = grantQuietly(player, restOf(mine));
      if (isSafe(mine.type)) writeLog(player.zone, MINE_LOG, FOUND, player.name, mine.type, reward);
    }),
  },
  console: {
    /** "mine|14" gives the player a finished mine of that type. */
    mine(player, type) {
      if (!mineKinds.find(Number(type))) throw new Refusal(Codes.missing);
      saved(player).mine = beginMine(player, Number(type), 0);
    },
  },
  entered(player) {
    if (isOpen(player, Functions.mines)) mineOf(player);
  },
} satisfies Feature;
