/*
 * Plays a day's hunts: it finds the open ground, draws a beast by weight, fights it and then rolls
 * for the catch. Luck and the number of catches are kept per walker, so catches of several days
 * add up to a prize. All rolls share one source, so one roll more or less shifts the later ones.
 */
import { transient } from '../../../server/core/feature';
import { pick, seeded } from '../../../server/core/seeded';
import { rows, tuned, tunedText } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import { Tuning } from '../../../src/config/tuning';
import { GROUND } from '../../../src/modes/wilds/hunting/rules';
import type { YewaiShLVo } from '../../../src/modes/wilds/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

type Prey = RowOf<typeof YewaiShLVo>;
const beasts = rows<Prey>('wf_shoulie');

const hunter = transient((_walker: Walker) => ({ caught: 0, luck: seeded(107) }));

const spoilsOf = (beast: Prey, luck: () => number): string =>
  pick(
    luck,
    [
      [beast.weight_blue!, beast.reward_blue!],
      [beast.weight_purple!, beast.reward_purple!],
      [beast.weight_orange!, beast.reward_orange!],
      [beast.weight_red!, beast.reward_red!],
    ] as const,
    ([weight]) => weight,
  )[1];

/** Hunts on the furthest ground. Several catches give a prize. */
export default {
  fun: Functions.hunting,
  tries: Attempts.hunting,
  day(walker, tries) {
    const record = hunter(walker);
    const there = beasts.all.filter(({ map_id }) => walker.isOpen(GROUND + map_id!));
    // The last open row decides which ground is used, so the table has to run from near to far.
    const farthest = there.filter(({ map_id }) => map_id === there.at(-1)!.map_id);
    for (let k = 0; k < tries; k++) {
      const beast = pick(record.luck, farthest, ({ weight }) => weight!);
      if (!beats(walker, beast.monster_group!)) continue;
      // `probability` counts in ten-thousandths: 2500 means one catch in four.
      const isCaught = record.luck() * 10_000 < beast.probability!;
      walker.receive(isCaught ? spoilsOf(beast, record.luck) : beast.reward);
      // The number grows only on a catch, because `&&` skips the increment otherwise. If the
      // setting were 5, the 5th and 10th catch would give the prize.
      if (isCaught && ++record.caught % tuned(Tuning.huntCatches) === 0)
        walker.receive(tunedText(Tuning.huntPrizes).split(';').at(-1));
    }
  },
} satisfies Mode;
