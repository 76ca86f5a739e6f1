import { Attempts } from '../../src/config/attempts';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { HOUR } from '../../src/engine/units';
import { GROUND } from '../../src/modes/wilds/hunting/rules';
import type { YewaiShLVo } from '../../src/modes/wilds/tables';
import { startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { requireAttempts, useAttempts } from '../core/attempts';
import { id } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { noteTurn, requireTurn } from '../core/seen';
import { type Row, rows, tuned, tunedText } from '../core/tables';

type Prey = Row<typeof YewaiShLVo>;
const beasts = rows<Prey>('wf_shoulie');

const BAIT = some({ bait: 1 });
const BEASTS_SHOWN = 5;
/** Most beasts of one kind on a ground, if it has enough kinds. */
const MOST_ALIKE = 2;
/** The place of the greatest beast, counted from 0. */
const KING_PLACE = 2;
/** Time after which other beasts come by themselves. */
const ROUND_TIME = 2 * HOUR;
/** Milliseconds by which new beasts come early, as a client's countdown may end too soon. */
const EARLY_LEEWAY = 1000;
/**
 * The leeway for a player who has just chosen a beast. It is below 0, so new beasts come late and the chosen one is
 * still there.
 */
const LATE_LEEWAY = -2000;

interface Round {
  endsAt: number;
  /** Ids of the beasts, by place. */
  beasts: number[];
  /** Whether the beast at a place was beaten. */
  isGone: boolean[];
  baits: number;
}

const saved = slice('hunting', () => ({ rounds: new Map<number, Round>(), caught: 0 }));

/** Draws beasts for a ground. Common ones come more often. */
function drawn({ world }: Player, ground: number): Pick<Round, 'beasts' | 'isGone'> {
  const there = beasts.all.filter(({ map_id }) => map_id === ground);
  if (!there.length) throw new Refusal(Codes.missing);
  const seen: Prey[] = [];
  while (seen.length < BEASTS_SHOWN) {
    const fresh = there.filter((beast) => seen.filter((other) => other === beast).length < MOST_ALIKE);
    seen.push(world.pick(fresh.length ? fresh : there, ({ weight }) => weight));
  }
  const [greatest, ...others] = seen.sort((a, b) => b.beast_type - a.beast_type);
  return {
    beasts: others.toSpliced(KING_PLACE, 0, greatest).map(({ id }) => id),
    isGone: Array(BEASTS_SHOWN).fill(false),
  };
}

/** The beasts that are on a ground now. */
function roundOf(player: Player, ground: number, leeway = EARLY_LEEWAY): Round {
  requireOpen(player, GROUND + ground);
  const { rounds } = saved(player);
  const now = player.world.now();
  let round = rounds.get(ground);
  if (!round || round.endsAt <= now + leeway) {
    rounds.set(ground, (round = { ...drawn(player, ground), endsAt: now + ROUND_TIME, baits: 0 }));
  }
  return round;
}

const keyOf = (ground: number): string => `hunting ground ${ground}`;

function groundRecord(player: Player, ground: number) {
  const { beasts, isGone, endsAt, baits } = roundOf(player, ground);
  noteTurn(player, keyOf(ground), endsAt);
  return {
    captureNum: saved(player).caught,
    baitNum: baits,
    time: endsAt,
    monster: beasts,
    serziMonste: isGone.map(Number),
  };
}

/** The reward for a caught beast. Chance decides its colour. */
const spoilsOf = ({ world }: Player, beast: Prey): string =>
  world.pick(
    [
      [beast.weight_blue, beast.reward_blue],
      [beast.weight_purple, beast.reward_purple],
      [beast.weight_orange, beast.reward_orange],
      [beast.weight_red, beast.reward_red],
    ] as const,
    ([weight]) => weight,
  )[1];

export const huntingFeature = {
  requests: {
    /** The beasts on a ground. */
    WAR_YEWAISHLCHAX: request({ type: id }, (player, { type }) => groundRecord(player, type)),

    /** Lays out a bait, which works until new beasts come. There can only be one. */
    WAR_YEWAIYOUERUSE: request({ id }, (player, { id: ground }) => {
      const round = roundOf(player, ground);
      if (round.baits) throw new Refusal(Codes.baited);
      pay(player, BAIT);
      round.baits++;
    }),

    /** Claims one of the prizes for a number of catches. */
    WAR_YEWAIREWARDLQ: request({ index: id }, (player, { index }) => {
      const record = saved(player);
      const prize = tunedText(Tuning.huntPrizes).split(';')[index];
      if (!prize) throw new Refusal(Codes.missing);
      if (record.caught < tuned(Tuning.huntCatches)) throw new Refusal(Codes.fewCatches);
      record.caught -= tuned(Tuning.huntCatches);
      return { award: grantQuietly(player, prize), captureNum: record.caught };
    }),

    /** Fights a beast. After a victory the player may catch it. */
    WAR_YEWAIREWARDZHDOU: request({ id, type: id, index: id }, (player, { id: wanted, type, index }) => {
      const round = roundOf(player, type, LATE_LEEWAY);
      const beast = beasts.find(wanted);
      if (!beast || round.beasts[index] !== wanted || round.isGone[index]) throw new Refusal(Codes.missing);
      const chance = beast.probability / 100 + round.baits * tuned(Tuning.huntBait);
      // The player may ask for other beasts during the fight. They have marks of their own.
      const { isGone } = round;
      return startBattle(player, {
        foes: monsters(beast.monster_group),
        takes() {
          requireAttempts(player, Attempts.hunting, Codes.noHunts);
          useAttempts(player, Attempts.hunting);
        },
        settle(won) {
          if (!won) return;
          const record = saved(player);
          isGone[index] = true;
          const isCaught = player.world.random() * 100 < chance;
          if (isCaught) record.caught++;
          return { rewards: grantQuietly(player, isCaught ? spoilsOf(player, beast) : beast.reward) };
        },
      });
    }),

    /** Brings other beasts, for gold. The bait stays. */
    WAR_YEWAIREWARDSHUAX: request({ type: id }, (player, { type }) => {
      const round = roundOf(player, type);
      // Refuses if other beasts have just come by themselves.
      requireTurn(player, keyOf(type), round.endsAt);
      pay(player, some({ gold: tuned(Tuning.otherPrey) }));
      assign(round, drawn(player, type));
      return groundRecord(player, type);
    }),
  },
} satisfies Feature;
