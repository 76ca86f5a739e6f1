import type { RowOf } from '../../src/config/loading/table';
import type { CopyGloryVo } from '../../src/config/tables/dungeons';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';

const STAGES = 10;
const chapters = ['旧战场', '沉剑潭', '断弓坡', '铁衣冢', '听琴崖', '藏锋谷', '无名祠', '万刃山', '归鞘台', '铸神炉'];
const MAPS = 5;

/** Twice in a chapter somebody finds the seal of a divine weapon, and once more before the very end. */
const sealAt = (id: number): number | undefined => {
  if (id === chapters.length * STAGES - 1) return 921;
  return id % 5 ? undefined : 900 + id / 5;
};

const rows: RowOf<typeof CopyGloryVo>[] = chapters.flatMap((stage_name, k) =>
  Array.from({ length: STAGES }, (_, s) => {
    const id = k * STAGES + s + 1;
    const seal = sealAt(id);
    const pay = `[item:925:${10 + id * 2}];[item:926:${2 + Math.floor(id / 3)}];[item:927:${1 + Math.floor(id / 20)}]`;
    return {
      id,
      stage: k + 1,
      stage_name,
      open_level: levelFor(210 + k * 95),
      map: String((k % MAPS) + 1),
      reward: seal ? `[item:${seal}:1];${pay};[item:928:${k + 1}]` : pay,
    };
  }),
);

export default { table: 'stage_expedition', part: 3, rows } satisfies Table;
