import { Functions } from '../../src/config/functions';
import { add, type Values } from '../../src/config/growth';
import { Tuning } from '../../src/config/tuning';
import { formationCost } from '../../src/player/lineUp/rules';
import type { TacticalVo } from '../../src/player/lineUp/tables';
import { type Feature, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { charge } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';

// The heroes' values need this file. So it knows nothing of heroes, and lineUp.ts answers what players ask.

const formations = rows<Row<typeof TacticalVo>>('formation');

const saved = slice('lineUp', () => ({ inUse: 0, levels: new Map<number, number>() }));

/** An open formation has level 1 from the start. */
const levelOf = (player: Player, { id, condition }: Row<typeof TacticalVo>): number =>
  player.dungeonId >= condition ? (saved(player).levels.get(id) ?? 1) : 0;

/**
 * What the formations give every hero in the line-up. All give their effect, and the one in use its special effect,
 * too.
 */
export function formationsOf(player: Player): Values {
  const sums: Values = {};
  for (const formation of formations.all) {
    const level = levelOf(player, formation);
    add(sums, formation.effect, level);
    if (formation.id === saved(player).inUse) add(sums, formation.special_effect, level);
  }
  return sums;
}

export function raiseFormation(player: Player, formation: Row<typeof TacticalVo>): void {
  const level = levelOf(player, formation);
  charge(player, formationCost(formation, level, tuned(Tuning.lastFormationLevel)));
  saved(player).levels.set(formation.id, level + 1);
}

/** What the client is told of formations: the one in use, and the levels of all. */
export const formationsTold = (player: Player): number[] => [
  saved(player).inUse,
  ...formations.all.map((formation) => levelOf(player, formation)),
];

/** The formation with that id. Refuses if the player can't use it yet. */
export function openFormation(player: Player, id: number): Row<typeof TacticalVo> {
  requireOpen(player, Functions.formations);
  const formation = formations.find(id);
  if (!formation || !levelOf(player, formation)) throw new Refusal(Codes.missing);
  return formation;
}

export const useFormation = (player: Player, id: number): void => void (saved(player).inUse = id);

/** Campaign stages for each level of a neighbour's formations. */
const STAGES_A_LEVEL = 30;

export const formationsFeature = {
  dress(player) {
    const { levels } = saved(player);
    for (const { id, condition } of formations.all) {
      const raised = 1 + Math.floor((player.past - condition) / STAGES_A_LEVEL);
      if (raised > 1) levels.set(id, Math.min(raised, tuned(Tuning.lastFormationLevel)));
    }
    saved(player).inUse = formations.all.findLast((formation) => levelOf(player, formation))?.id ?? 0;
  },
  profile: (player) => ({ formationLv: formationsTold(player) }),
} satisfies Feature;
