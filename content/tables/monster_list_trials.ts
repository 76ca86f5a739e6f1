/*
 * Joins the squads of several modes and writes out their monsters. monster_group_trials.ts takes
 * its groups from the same list, so both tables stay in step.
 */
import type { Table } from '../data/tables';
import { peopleBosses } from './boss_people';
import { singleBosses } from './boss_single';
import { worldBosses } from './boss_world';
import { towerSquads } from './towerSquads';
import { trials } from './trials';
import { packs } from './wf_shoulie';

export const squads = [...trials, ...towerSquads, ...singleBosses, ...peopleBosses, ...worldBosses, ...packs];

export default { table: 'monster_list', part: 3, rows: squads.flatMap(({ monsters }) => monsters) } satisfies Table;
