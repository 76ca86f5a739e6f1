import { rows } from '../../../server/core/tables';
import { runOf } from '../../../server/modes/expedition';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { CopyGloryVo } from '../../../src/modes/expedition/tables';
import type { Mode } from '../parts';

const stages = rows<Omit<RowOf<typeof CopyGloryVo>, 'stageName'>>('stage_expedition');
const CHAPTERS = Math.max(...stages.all.map(({ stage }) => stage!));
/** Least flags in a chapter that make it worth an attempt. */
const LEAST_FLAGS = 5;
/** How many chapters the player fights in turn. Each gives fragments of another weapon. */
const CHAPTERS_IN_TURN = 4;

/** The last chapters in which the player beats half of the squads. */
export default {
  fun: Functions.expedition,
  tries: Attempts.expedition,
  day(walker, tries) {
    const { power, level, day } = walker;
    const flagsOf = (chapter: number) => runOf(power, chapter).beaten;
    const stagesOf = (chapter: number) => stages.all.filter(({ stage }) => stage === chapter);
    let last = 1;
    while (last < CHAPTERS && stagesOf(last + 1)[0].open_level! <= level && flagsOf(last + 1) >= LEAST_FLAGS) last++;
    for (let k = 0; k < tries; k++) {
      const chapter = Math.max(1, last - ((day + k) % CHAPTERS_IN_TURN));
      for (const { reward } of stagesOf(chapter).slice(0, flagsOf(chapter))) walker.receive(reward);
    }
  },
} satisfies Mode;
