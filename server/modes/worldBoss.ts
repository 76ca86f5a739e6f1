import { strengthOf } from '../../content/tables/campaign';
import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { Tuning } from '../../src/config/tuning';
import type { IconInfoEvent } from '../../src/core/redDots/redDotCommands';
import { assign } from '../../src/engine/assign';
import { MINUTE } from '../../src/engine/units';
import { Bosses } from '../../src/modes/bosses/rules';
import type { WorldBossVo, WorldInspireBossVo } from '../../src/modes/bosses/tables';
import { sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import { useAttempts } from '../core/attempts';
import { midnight } from '../core/days';
import { type Feature, request, slice, transient } from '../core/feature';
import { requireOpen } from '../core/gates';
import { pay } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned, tunedText } from '../core/tables';
import type { Zone } from '../core/world';
import { type Neighbour, neighbours } from '../people/neighbours';
import { SharedBoss, unhurt, type Wounds } from './sharedBoss';

// The world boss comes to all players of a game server twice a day, for half an hour.

const bosses = rows<Row<typeof WorldBossVo>>('boss_world', 'boss_level');
const cheers = rows<Row<typeof WorldInspireBossVo>>('boss_world_inspire');
const ICONS: Push<IconInfoEvent> = 6014;
/** The icon that shows that the boss is there. */
const BOSS_ICON = 6;

/** Health of the boss, compared with a foe of its stage. */
const HEALTH_FACTOR = 200;
/** The campaign stage whose foes are as strong as a boss of that level. */
const stageOf = (level: number): number => 40 + 55 * level;

/** How many neighbours fight the boss. */
const VISITORS = 60;
/** How often each neighbour fights during a visit of the boss. */
const FIGHTS_A_VISIT = 3;
/** Share of the boss's health that one fight takes, if the neighbour is as strong as the boss's stage asks for. */
const HIT_PART = 0.01;
/** Exponent of a neighbour's power for the damage. Half the power does a fifth of the damage. */
const POWER_EXPONENT = 2.3;
/** Power from which neighbours stay away, as a factor of the strength of the boss's stage. */
const MOST_STRENGTH = 1.2;

interface Visit {
  opensAt: number;
  endsAt: number;
  level: number;
  wounds: Wounds;
  visitors: Neighbour[];
  /** How many fights neighbours have had so far. */
  fights: number;
}

const saved = slice('worldBoss', (_zone: Zone) => ({ visit: undefined as Visit | undefined }));
const watched = transient((_zone: Zone) => ({ isWatched: false }));
/** How often the player has cheered the heroes on, for the boss that came at `opensAt`. */
const savedCheers = slice('worldBoss.cheered', (_player: Player) => ({ opensAt: 0, count: 0 }));

const staysFor = (): number => tuned(Tuning.worldBossMinutes) * MINUTE;
/** When the boss comes today, or `days` later. */
function openings(zone: Zone, days = 0): number[] {
  const times = tunedText(Tuning.worldBossTimes).split(';').filter(Boolean);
  return times.map((time) => {
    const [hours, minutes] = time.split(':').map(Number);
    return new Date(midnight(zone.world.now(), days)).setHours(hours, minutes);
  });
}

/** The boss's level. It fits the player who has come furthest. */
function levelOf(zone: Zone): number {
  const furthest = Math.max(0, ...[...zone.players.values()].map(({ dungeonId }) => dungeonId));
  const level = Math.round((furthest - stageOf(0)) / (stageOf(1) - stageOf(0)));
  return Math.min(bosses.all.length, Math.max(1, level));
}

function beginVisit(zone: Zone, opensAt: number): Visit {
  const level = levelOf(zone);
  // Neighbours who are much stronger than the players stay away, so that everybody has a rival to overtake.
  const people = neighbours(zone).filter(({ power }) => power < MOST_STRENGTH * strengthOf(stageOf(level)));
  return {
    opensAt,
    endsAt: opensAt + staysFor(),
    level,
    wounds: unhurt(),
    visitors: Array.from({ length: VISITORS }, (_, k) => people[Math.floor((k * people.length) / 2 / VISITORS)]),
    fights: 0,
  };
}

function bossOf(zone: Zone, { level, wounds }: Visit): SharedBoss {
  const { monster_group: group, reward: kill } = bosses.find(level)!;
  const kind = { type: Bosses.world, level, group, times: HEALTH_FACTOR, kill } as const;
  return new SharedBoss(
    zone,
    kind,
    () => sendAll(zone),
    // `state` is asked for again, so that the change is saved.
    () => saved(zone) && wounds,
  );
}

/** The present or the last visit of the boss, with all that neighbours have done by now. */
function visitOf(zone: Zone): Visit | undefined {
  const record = saved(zone);
  const now = zone.world.now();
  const opensAt = openings(zone).findLast((at) => at <= now);
  if (opensAt !== undefined && record.visit?.opensAt !== opensAt) {
    if (record.visit) bossOf(zone, record.visit).end();
    record.visit = beginVisit(zone, opensAt);
  }
  const { visit } = record;
  if (!visit) return undefined;
  const { visitors, endsAt, level } = visit;
  const boss = bossOf(zone, visit);
  const due = Math.floor((VISITORS * FIGHTS_A_VISIT * (Math.min(now, endsAt) - visit.opensAt)) / staysFor());
  for (; visit.fights < due; visit.fights++) {
    const { pid, power } = visitors[visit.fights % VISITORS];
    const luck = 0.8 + 0.4 * zone.world.random();
    boss.strike(pid, boss.max * HIT_PART * luck * (power / strengthOf(stageOf(level))) ** POWER_EXPONENT);
  }
  if (endsAt <= now) boss.end();
  return visit;
}

const isThere = (zone: Zone): boolean => {
  const visit = visitOf(zone);
  return !!visit && visit.endsAt > zone.world.now() && bossOf(zone, visit).hp > 0;
};

const sendIcon = (player: Player): void =>
  player.push(ICONS, [{ id: BOSS_ICON, status: isThere(player.zone) ? 1 : -1 }]);
function sendAll(zone: Zone): void {
  for (const player of zone.players.values()) sendIcon(player);
}

/** Tells everybody when the boss comes and when it leaves. Begins when the first player signs in. */
function watch(zone: Zone): void {
  const { world } = zone;
  const changes = [0, 1].flatMap((days) => openings(zone, days)).flatMap((at) => [at, at + staysFor()]);
  const next = changes.find((at) => at > world.now())!;
  world.after(next - world.now(), () => {
    sendAll(zone);
    watch(zone);
  });
}

/** The line-up, with the attack that the cheers have added. */
function cheeredSide(player: Player, count: number): Side {
  const side = sideOf(player);
  const gain = Number(/att_percent:(\d+)/.exec(cheers.find(count)?.effect ?? '')?.[1] ?? 0) / 10_000;
  const fighters = side.fighters.map((fighter) => ({
    ...fighter,
    values: { ...fighter.values, att: fighter.values.att * (1 + gain) },
  }));
  return { ...side, fighters };
}

const cheersOf = (player: Player, { opensAt }: Visit): number => {
  const record = savedCheers(player);
  if (record.opensAt !== opensAt) assign(record, { opensAt, count: 0 });
  return record.count;
};

/** The boss's present visit. Refuses if the boss isn't there, or has fallen. */
function present(player: Player): Visit {
  requireOpen(player, Functions.worldBoss);
  const visit = visitOf(player.zone);
  if (!visit || visit.endsAt <= player.world.now()) throw new Refusal(Codes.bossAway);
  if (!bossOf(player.zone, visit).hp) throw new Refusal(Codes.bossFallen);
  return visit;
}

export const worldBossFeature = {
  requests: {
    /** The boss's state, and the damage of each player. */
    WAR_WORLDSTARTBOSS: request({}, (player) => {
      const visit = visitOf(player.zone);
      const start = isThere(player.zone);
      if (!visit)
        return {
          bossLv: levelOf(player.zone),
          start,
          subTime: 0,
          curHp: 0,
          maxHp: 1,
          inspireCnt: 0,
          buyCnt: 0,
          rankInfos: [],
        };
      const { endsAt, level } = visit;
      const boss = bossOf(player.zone, visit);
      const { ranking } = boss;
      const mine = ranking.find(({ pid }) => pid === player.pid);
      return {
        bossLv: level,
        start,
        subTime: start ? endsAt - player.world.now() : 0,
        curHp: boss.hp,
        maxHp: boss.max,
        inspireCnt: cheersOf(player, visit),
        buyCnt: 0,
        rankInfos: [...ranking.slice(0, 10), ...(mine ? [{ ...mine, rank: -1 }] : [])],
      };
    }),

    /** Cheers the heroes on. They strike harder until the boss leaves. */
    WAR_WORLDINSPIRECNT: request({}, (player) => {
      const visit = present(player);
      const next = cheers.find(cheersOf(player, visit) + 1);
      if (!next) throw new Refusal(Codes.cheered);
      pay(player, next.cost);
      savedCheers(player).count++;
    }),

    /** Fights the boss. */
    WAR_WORLDBOSS: request({}, (player) => {
      const visit = present(player);
      const own = cheeredSide(player, cheersOf(player, visit));
      return bossOf(player.zone, visit).fight(player, { own, takes: () => useAttempts(player, Attempts.worldBoss) });
    }),
  },
  entered(player) {
    const own = watched(player.zone);
    if (!own.isWatched) watch(player.zone);
    own.isWatched = true;
    sendIcon(player);
  },
} satisfies Feature;
