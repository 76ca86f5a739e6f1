import { trialAt } from '../../content/tables/trials';
import { Fight } from '../../server/battle/fight';
import { monsters } from '../../server/battle/sides';
import type { Side } from '../../server/battle/team';
import { seeded } from '../../server/core/seeded';
import { rows } from '../../server/core/tables';
import { STAGES } from '../../src/mainscene/campaign/rules';
import type { OwnEvening } from './walks';

const groups = rows<{ id: number; group_config: string }>('monster_group');
const monsterRows = rows<{ id: number; fighting: number }>('monster_list');

/** Kinds of foes, each with the group of monsters that a player meets at a stage. */
const kinds = {
  campaign: (stage: number) => stage,
  'end of a city': (stage: number) => Math.ceil(stage / STAGES) * STAGES,
  'tower, gauntlet': trialAt,
  'boss alone': () => 2401,
};
export type Kind = keyof typeof kinds;
export const KINDS = Object.keys(kinds) as Kind[];

const TRIES_OF_FIGHT = 3;

/** A group of monsters with exactly that power. */
function foesOf(group: number, power: number): Side {
  const side = monsters(group);
  const ids = [...groups.find(group)!.group_config.matchAll(/,(\d+)/g)].map(([, id]) => Number(id));
  const share = power / ids.reduce((sum, id) => sum + monsterRows.find(id)!.fighting, 0);
  const fighters = side.fighters.map(({ hp: _, values: { att, def, m_def, hp }, ...fighter }) => ({
    ...fighter,
    values: { att: att * share, def: def * share, m_def: m_def * share, hp: Math.ceil(hp * share) },
  }));
  return { ...side, fighters };
}

/** How often these players win if they have `ratio` times the power that is needed, and how long a fight takes. */
export function duel(players: readonly OwnEvening[][], kind: Kind, ratio: number) {
  // The last stage has no foes.
  const evenings = players.flatMap((all) => all.slice(0, -1));
  const fights = evenings.flatMap(({ stage, side, power }) =>
    Array.from({ length: TRIES_OF_FIGHT }, (_, k) => {
      const fight = new Fight(side, foesOf(kinds[kind](stage), power / ratio), seeded(k * 31 + stage));
      fight.finish();
      return fight;
    }),
  );
  const wins = fights.filter(({ won }) => won).length / fights.length;
  return { wins, seconds: fights.reduce((sum, { ms }) => sum + ms, 0) / fights.length / 1000 };
}
