import { metAt } from '../../content/tables/boss_single';
import { Functions } from '../../src/config/functions';
import { Periods } from '../../src/config/periods';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { HOUR, SECOND } from '../../src/engine/units';
import { Bosses, SWEEPS } from '../../src/modes/bosses/rules';
import type { PeopleBossVo, SingleBossVo } from '../../src/modes/bosses/tables';
import { periodOf } from '../activity/periods';
import { isFighting, startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { Supply } from '../core/supply';
import { type Row, rows, tuned } from '../core/tables';
import type { Zone } from '../core/world';
import { neighbours } from '../people/neighbours';
import { SharedBoss, unhurt, type Wounds } from './sharedBoss';

// Bosses that a player meets alone, and open bosses, which everybody on a game server fights together.

type SingleBoss = Row<typeof SingleBossVo>;
const singleBosses = rows<SingleBoss>('boss_single');
const openBosses = rows<Row<typeof PeopleBossVo>>('boss_people');

const ATTEMPT_INTERVAL = 2 * HOUR;
/** Health of an open boss, compared with a foe of its stage. */
const HEALTH_FACTOR = 20;
/** Time between two neighbours who attack an open boss. */
const VISIT_INTERVAL = HOUR / 2;
/** Share of the boss's health that a neighbour takes away. */
const VISITORS_SHARE = 0.1;

const Refusals = { unbeaten: 100344 /* 先亲手胜过它一次 */ } as const;

const saved = slice('bosses.own', ({ past }: Player) => ({
  /** Attempts of today, by the boss's id. */
  used: new Map<number, number>(),
  /**
   * Accounts that start far into the game have beaten all earlier bosses except the last, so that there is one to
   * fight.
   */
  beaten: new Set(
    singleBosses.all
      .map(({ id }) => id)
      .filter((id) => metAt(id) <= past)
      .slice(0, -1),
  ),
}));

/** How many of the day's attempts are left. */
const leftOf = ({ id, time }: SingleBoss, used: ReadonlyMap<number, number>): number => time - (used.get(id) ?? 0);

/** The row of a boss. Refuses if the player can't fight it now. */
function singleOf(player: Player, id: number): SingleBoss {
  requireOpen(player, Functions.soloBosses);
  const boss = singleBosses.find(id);
  if (!boss || player.level < boss.open_level) throw new Refusal(Codes.missing);
  if (leftOf(boss, saved(player).used) <= 0) throw new Refusal(Codes.noBossAttempts);
  return boss;
}
function use(player: Player, used: Map<number, number>, id: number, times: number): void {
  used.set(id, (used.get(id) ?? 0) + times);
  countDeed(player, 'boss', times);
}

interface Life {
  wounds: Wounds;
  /** When the next neighbour attacks. */
  visitAt: number;
  /** When the boss comes back; 0 while it lives. */
  rebornAt: number;
}
const savedLives = slice('bosses.lives', (_zone: Zone) => new Map<number, Life>());

type OpenBoss = Row<typeof PeopleBossVo>;

function beginLife(zone: Zone, row: OpenBoss, at: number): Life {
  const life = { wounds: unhurt(), visitAt: at + VISIT_INTERVAL, rebornAt: 0 };
  savedLives(zone).set(row.id, life);
  return life;
}

/** The boss of a row, in its present life. */
function bossOf(zone: Zone, row: OpenBoss): SharedBoss {
  const { boss_level: level, monster_group: group, play_reward: kill } = row;
  const kind = { type: Bosses.open, level, group, times: HEALTH_FACTOR, kill } as const;
  const { wounds } = savedLives(zone).get(row.id)!;
  const fell = () => {
    const life = savedLives(zone).get(row.id)!;
    life.rebornAt = Math.min(zone.world.now(), life.visitAt) + row.reborn * SECOND;
  };
  // `lives` is asked for again, so that the change is saved.
  return new SharedBoss(zone, kind, fell, () => savedLives(zone) && wounds);
}

/** The present life of a boss, after all attacks of neighbours until now. */
function lifeOf(zone: Zone, row: OpenBoss): Life {
  const now = zone.world.now();
  // On a new game server, the bosses begin at different moments.
  let life = savedLives(zone).get(row.id) ?? beginLife(zone, row, now - ((row.id * 7) % 10) * VISIT_INTERVAL);
  const visitors = neighbours(zone).filter(({ level }) => level >= row.open_level && level <= row.close_level);
  for (;;) {
    if (life.rebornAt) {
      if (life.rebornAt > now) return life;
      life = beginLife(zone, row, life.rebornAt);
    } else if (life.visitAt > now) return life;
    else {
      const boss = bossOf(zone, row);
      if (visitors.length) {
        const { pid } = zone.world.pick(visitors);
        boss.strike(pid, boss.max * VISITORS_SHARE * zealOf(pid));
      }
      life.visitAt += VISIT_INTERVAL;
    }
  }
}

/** How hard a neighbour strikes: 0.6 to 1.4 times as hard as usual. */
const zealOf = (pid: number): number => 0.6 + ((pid * 37) % 81) / 100;

const savedTries = slice('bosses.tries', () => ({ fullAt: 0, most: 0, before: undefined as number | undefined }));
/**
 * The player's attempts at open bosses. A bonus period adds some. These are used first, so that none are missing when
 * it is over.
 */
function tries(player: Player): Supply {
  const record = savedTries(player);
  // The server has ended during a fight, so its attempt doesn't count.
  if (record.before !== undefined && !isFighting(player)) assign(record, { fullAt: record.before, before: undefined });
  const most = periodOf(player.zone, Periods.bosses)?.effect1 || tuned(Tuning.bossTries);
  record.fullAt -= Math.max(0, record.most - most) * ATTEMPT_INTERVAL;
  record.most = most;
  return new Supply(most, ATTEMPT_INTERVAL, record);
}

export const bossesFeature = {
  requests: {
    /** Today's attempts by the bosses' places, from 1 on, and the bosses that the player has beaten. */
    WAR_SINGLEBOSS: request({}, (player) => {
      const { used, beaten } = saved(player);
      return {
        dailySingleBoss: [0, ...singleBosses.all.map(({ id }) => used.get(id) ?? 0)],
        singleBossId: [...beaten],
      };
    }),

    /** Fights a boss. Only a victory uses an attempt. */
    WAR_SINGLESTARTBOSS: request({ bossId: id }, (player, { bossId }) => {
      const boss = singleOf(player, bossId);
      // The fight may end on the next day. It still uses an attempt of today.
      const { used } = saved(player);
      return startBattle(player, {
        foes: monsters(boss.monster_group),
        settle(won) {
          // The state is asked for again, so that the change is saved.
          const { beaten } = saved(player);
          // The player may have swept the boss during the fight, and have no attempt left.
          if (!won || leftOf(boss, used) <= 0) return;
          use(player, used, bossId, 1);
          beaten.add(bossId);
          return { rewards: grantQuietly(player, boss.reward) };
        },
      });
    }),

    /** Uses all attempts that are left, without a fight. */
    WAR_SINGLEMOPBOSS: request({ bossId: id }, (player, { bossId }) => {
      const boss = singleOf(player, bossId);
      const { used, beaten } = saved(player);
      const left = leftOf(boss, used);
      if (!beaten.has(bossId)) throw new Refusal(Refusals.unbeaten);
      if (player.level < SWEEPS.level && player.vip < SWEEPS.vip) throw new Refusal(Codes.missing);
      grantQuietly(player, boss.reward, left);
      use(player, used, bossId, left);
    }),

    WAR_PEOPLEBOSS: request({}, (player) => {
      const { zone, world } = player;
      const now = world.now();
      return {
        atkCnt: tries(player).left(now),
        recoverTime: Math.max(0, tries(player).nextAt(now) - now),
        bossInfos: openBosses.all.map((row) => {
          const { rebornAt } = lifeOf(zone, row);
          const boss = bossOf(zone, row);
          return { bossId: row.id, curHp: boss.hp, maxHp: boss.max, rebirthTime: rebornAt && rebornAt - now };
        }),
      };
    }),

    /** Fights an open boss. */
    WAR_PEOPLEMOPBOSS: request({ bossId: id }, (player, { bossId }) => {
      requireOpen(player, Functions.openBosses);
      const row = openBosses.find(bossId);
      if (!row || player.level < row.open_level) throw new Refusal(Codes.missing);
      if (player.level > row.close_level) throw new Refusal(Codes.bossTooStrong);
      lifeOf(player.zone, row);
      const boss = bossOf(player.zone, row);
      if (!boss.hp) throw new Refusal(Codes.bossFallen);
      return boss.fight(player, {
        takes() {
          const supply = tries(player);
          const { fullAt } = savedTries(player);
          if (!supply.left(player.world.now())) throw new Refusal(Codes.noBossAttempts);
          supply.take(player.world.now());
          savedTries(player).before = fullAt;
        },
        ends: () => void (savedTries(player).before = undefined),
      });
    }),
  },
  newDay: (player) => void assign(saved(player), { used: new Map() }),
} satisfies Feature;
