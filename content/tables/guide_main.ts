import { readdirSync, readFileSync } from 'node:fs';
import { AT_ONCE, MIRRORED, STEP_BY_STEP } from '../../src/mainscene/tutorial/rules';
import type { Table } from '../data/tables';
import { toldAt } from './client_story';

// The tutorial has a file in content/lessons/ for each group of steps. Groups up to 107 tell the story of the
// campaign's first stages. The others begin when their function opens, on the main screen or in the city, where its
// announcement leads. The windows lead from step to step: they know the groups and what each step waits for.
//
// To add a lesson, write its targets. `npx vitest run src/mainscene/tutorial/lessons -u` plays it and writes the
// places.

export interface Step {
  /**
   * A part of a view: `RoleModule.heros.3` is the fourth cell of a list. Empty for steps that point at nothing: the
   * way into the city, and the look at a new hero.
   */
  target: string;
  /** Middle and size of the target. The lessons' test measures both. */
  xy?: string;
  xy_size?: string;
  /** How far the target moves down on longer screens: by the full difference (1) or by half of it (2). */
  screen?: number;
}

interface Lesson {
  function?: number;
  begins?: 'main' | 'city';
  steps: Step[];
}

const FOLDER = 'content/lessons';
const ways = { main: '0,2,0', city: '0,5,0' };

export const lessons: Record<number, Lesson> = Object.fromEntries(
  readdirSync(FOLDER).map((name) => [Number.parseInt(name, 10), JSON.parse(readFileSync(`${FOLDER}/${name}`, 'utf8'))]),
);

const rows = Object.entries(lessons).flatMap(([group, { function: function_id, begins, steps }]) =>
  steps.map(({ xy = '', xy_size = '', screen = 0 }, k) => {
    const id = Number(group) * 100 + k + 1;
    const isLast = k === steps.length - 1;
    return {
      id,
      group: Number(group),
      step: k + 1,
      xy,
      xy_size,
      // Mirrors the hand near the right edge, as it needs room there.
      direction: Number.parseInt(xy, 10) > 480 ? MIRRORED : 0,
      screen,
      story_id: toldAt(id),
      // Functions that open during a group wait until the group is over.
      next: Number(!isLast),
      save: Number(isLast),
      type: function_id ? AT_ONCE : STEP_BY_STEP,
      ...(begins && !k ? { function_id, guide: ways[begins] } : {}),
    };
  }),
);

export default { table: 'guide_main', part: 1, rows } satisfies Table;
