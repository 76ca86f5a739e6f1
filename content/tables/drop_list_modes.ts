/*
 * Gathers the drops that other tables of the game's modes define, and adds two drops of beast
 * skill books, so that all go into drop_list together.
 */
import type { Table } from '../data/tables';
import { bossDrops } from './boss_reward';
import { oneOf } from './drop_list';
import beastSkills from './saintbeast_skill';
import { realmDrops } from './secretFinds';
import { towerDrops } from './stage_tower';
import { destinyDrops } from './wf_destiny';

const books = beastSkills.rows.filter((row) => row.skill_type === 2);
/**
 * `weights` has one entry per level, starting at level 1, and a weight of 0 leaves that level's
 * books out. Drop 341 thus holds levels 1 to 3.
 */
const ofVolumes = (id: number, weights: number[]) => {
  const some = books.filter(({ level }) => weights[level! - 1]);
  return oneOf(
    id,
    some.map(({ skill_id }) => `[b_skill:${skill_id}:1]`),
    some.map(({ level }) => weights[level! - 1]),
  );
};
const bookDrops = [ofVolumes(341, [70, 25, 5, 0, 0]), ofVolumes(342, [0, 0, 60, 32, 8])];

export default {
  table: 'drop_list',
  part: 2,
  rows: [...towerDrops, ...bossDrops, ...destinyDrops, ...realmDrops, ...bookDrops],
} satisfies Table;
