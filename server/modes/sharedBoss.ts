import { letters } from '../../content/tables/email';
import { Ends } from '../../src/battle/records';
import type { BossPaiHInfoEvent } from '../../src/modes/bosses/BossEvents';
import type { Bosses } from '../../src/modes/bosses/rules';
import type { BossRewardVo } from '../../src/modes/bosses/tables';
import { startBattle } from '../battle/battles';
import type { Fight } from '../battle/fight';
import { monsters, sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import { countDeed } from '../core/deeds';
import { grantQuietly } from '../core/goods';
import type { Player, Push } from '../core/player';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';
import { accountOf } from '../people/neighbours';
import { sendLetter } from '../social/email';

// Bosses that many players fight at once. Each player sees a fight of their own, but the boss has one health for all.

const rewards = rows<Row<typeof BossRewardVo>>('boss_reward');

/** Push with the damage that each player has done to the boss. */
const RANKING: Push<BossPaiHInfoEvent> = 1809;
/** How many of the best players the ranking shows, besides the one who asks. */
const SHOWN_PLACES = 20;

interface DamagePlace {
  rank: number;
  pid: number;
  name: string;
  dmg: number;
}

interface Kind {
  type: (typeof Bosses)[keyof typeof Bosses];
  level: number;
  group: number;
  /** Factor of the boss's health, compared with foes of its stage. */
  times: number;
  /** The reward for the last blow. */
  kill: string;
}

/** What is saved of a boss: the health that is left, if it is wounded, and the damage of each player. */
export interface Wounds {
  hp?: number;
  hurt: Map<number, number>;
  isOver: boolean;
}
export const unhurt = (): Wounds => ({ hurt: new Map(), isOver: false });

/** A boss that many players fight, until it falls or leaves. */
export class SharedBoss {
  readonly max: number;
  private readonly side: Side;

  constructor(
    readonly zone: Zone,
    readonly kind: Kind,
    /** Called when the boss has fallen. */
    readonly fell: () => void,
    readonly wounds: () => Wounds,
  ) {
    this.side = monsters(kind.group, { power: 1 / kind.times });
    const [{ values }] = this.side.fighters;
    // `power` has divided attack and defences. Only the attack has to be lower, so the defences are raised again.
    for (const key of ['def', 'm_def']) values[key] *= kind.times;
    this.max = values.hp;
  }

  get hp(): number {
    return this.wounds().hp ?? this.max;
  }
  get name(): string {
    return this.side.name;
  }

  /** Takes damage off the boss's health. Returns true for the last blow. */
  strike(pid: number, damage: number): boolean {
    const dealt = Math.min(this.hp, Math.round(damage));
    const wounds = this.wounds();
    if (dealt <= 0 || wounds.isOver) return false;
    wounds.hp = this.hp - dealt;
    wounds.hurt.set(pid, (wounds.hurt.get(pid) ?? 0) + dealt);
    if (wounds.hp) return false;
    this.end();
    this.fell();
    return true;
  }

  /** Everybody who has hurt the boss, the most damage first. */
  get ranking(): DamagePlace[] {
    const order = [...this.wounds().hurt].sort(([, a], [, b]) => b - a);
    return order.map(([pid, dmg], k) => ({
      rank: k + 1,
      pid,
      name: accountOf(this.zone.world, pid)?.name ?? '',
      dmg,
    }));
  }

  /** Pays the players for their places, once, when the boss has fallen or left. */
  end(): void {
    const wounds = this.wounds();
    if (wounds.isOver) return;
    wounds.isOver = true;
    for (const { pid, rank } of this.ranking) {
      const player = this.zone.world.accounts.get(pid);
      const place = this.rewards.find(({ rank_min, rank_max }) => rank >= rank_min && rank <= rank_max);
      if (player && place) sendLetter(player, letters.boss, place.reward, this.name, rank);
    }
  }

  /**
   * Begins a player's fight against the boss. It can't be lost: all damage counts, even if the player leaves or loses
   * the connection.
   */
  fight(player: Player, { own = sideOf(player), takes, ends }: { own?: Side; takes(): void; ends?(): void }) {
    let seen = this.hp;
    let isLast = false;
    const share = ({ foes }: Fight) => {
      const [boss] = foes.fighters;
      isLast = this.strike(player.pid, seen - boss.hp) || isLast;
      boss.change(this.hp - boss.hp);
      seen = boss.hp;
    };
    const [boss] = this.side.fighters;
    return startBattle(player, {
      foes: { ...this.side, fighters: [{ ...boss, hp: this.hp }] },
      own,
      takes,
      played: (fight) => {
        share(fight);
        const { ranking } = this;
        player.push(
          RANKING,
          ranking.filter(({ pid, rank }) => rank <= SHOWN_PLACES || pid === player.pid),
        );
      },
      settle: (_, fight) => {
        share(fight);
        ends?.();
        countDeed(player, 'boss');
        const forAll = this.rewards.find(({ rank_max }) => !rank_max)!.reward;
        return { result: Ends.won, rewards: grantQuietly(player, isLast ? `${forAll};${this.kind.kill}` : forAll) };
      },
    });
  }

  private get rewards() {
    const { type, level } = this.kind;
    return rewards.all.filter((row) => row.type === type && row.boss_level === level);
  }
}
