import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { CopyVo } from '../../src/modes/expedition/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

const STAGES = 20;
/** Rewards of the four dungeons. Each has to be enough for a day, as players fight it once a day. */
const dungeons: ((stage: number) => string)[] = [
  (stage) => some({ advancePill: 8 + stage * 2 }),
  (stage) => some({ starStone: 4 + Math.ceil(stage / 2) * 2 }),
  (stage) => some({ refiningStone: 40 + stage * 20 }),
  (stage) => some({ incense: 4 + Math.ceil(stage / 2) * 2 }),
];

/** A stage opens with a stage of the campaign. */
const rows: RowOf<typeof CopyVo>[] = dungeons.flatMap((rewardOf, k) =>
  upTo(STAGES).map((stage) => ({
    id: (k + 1) * 100 + stage,
    type: k + 1,
    stage,
    open_level: 30 + (stage - 1) * 50,
    times: 10,
    reward: rewardOf(stage),
  })),
);

export default { table: 'stage_daily', part: 3, rows } satisfies Table;
