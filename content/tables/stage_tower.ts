/*
 * Builds a row for each tower floor, and the drop groups that these rows pay out. Floors are
 * grouped in blocks: a floor's reward names the drop group of its block by number.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { BLOCK } from '../../src/modes/tower/rules';
import type { TowerVo } from '../../src/modes/tower/tables';
import type { Table } from '../data/tables';
import { oneOf } from './drop_list';
import { upTo } from './heroGrowth';
import { groupOfFloor, TOP } from './towerSquads';

/**
 * Added to the block's number, as in 2001 for block 1. The drops and the rows must use the same
 * sum, or floors would point to the wrong group.
 */
const FIRST_DROP = 2000;

/** Finds on the floors of a block. */
export const towerDrops = upTo(TOP / BLOCK).map((block) =>
  oneOf(FIRST_DROP + block, [
    some({ starStone: 2 + Math.floor(block / 2) }),
    some({ attackGem: 3 + block }),
    some({ healthGem: 3 + block }),
    some({ copper: 2000 + block * 1000 }),
  ]),
);

const rows: RowOf<typeof TowerVo>[] = upTo(TOP).map((level) => {
  // Rounding up keeps a block's last floor, the one with the chest, inside that block.
  const block = Math.ceil(level / BLOCK);
  const hasChest = level % BLOCK === 0;
  return {
    id: level,
    level,
    monster_group: groupOfFloor(level),
    level_max: Number(level === TOP),
    boss: Number(hasChest),
    reward: `[drop:${FIRST_DROP + block}:1]`,
    boss_reward: hasChest ? some({ gold: 20 + block * 5, starStone: 5 + block * 2, gemChest: 1 }) : '',
    daily_reward: some({ copper: 5000 + level * 500, starStone: 2 + Math.floor(level / 10) }),
    gold_reward: some({
      copper: 20000 + level * 2000,
      starStone: 8 + Math.floor(level / 8),
      gemChest: 1 + Math.floor(block / 10),
    }),
  };
});

export default { table: 'stage_tower', part: 3, rows } satisfies Table;
