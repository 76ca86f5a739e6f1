/*
 * Sends growth requests in rounds and takes refusals as the sign to stop. A round first tries
 * every formation, weapon and pet, then each hero of the line-up. The loop ends after a round
 * without a single success, or at the limit of rounds.
 */
import type { Player } from '../server/core/player';
import { rows } from '../server/core/tables';
import { heroes, lineUp } from '../server/player/heroes';
import { gradeOf, isSpare } from '../server/player/training';
import type { RequestName } from '../src/core/net/RmList';

const [formations, weapons, pets] = ['formation', 'wf_arms', 'pet_main'].map((name) => rows<{ id: number }>(name));

/** Limit for the rounds in which every hero gets one step of each kind. */
const MOST_ROUNDS = 100;
const ALL_AT_ONCE = 1;

/** Raises the heroes of the line-up and their equipment evenly, until the player lacks goods for any further step. */
export function raiseTeam(player: Player, ask: (name: RequestName, body?: Record<string, unknown>) => unknown): void {
  // An `ask` that throws counts as a step that can't be taken, whatever the reason.
  const takes = (name: RequestName, body: Record<string, unknown>): boolean => {
    try {
      ask(name, body);
      return true;
    } catch {
      return false;
    }
  };
  const raise = (id: number): boolean[] => {
    // Looked up anew for each hero, as an earlier request may have used up a spare one. The lowest
    // grade goes first, and 0 is sent if there is none.
    const spare = [...heroes(player).values()].filter(isSpare).sort((a, b) => gradeOf(a) - gradeOf(b))[0];
    return [
      takes('ROLE_ADVANCED', { id, consumeId: spare?.id ?? 0 }),
      takes('ROLE_UP', { id, type: ALL_AT_ONCE }),
      takes('ROLE_STAR', { id }),
      takes('ROLE_REFINING', { id, type: ALL_AT_ONCE }),
      ...(['EQUIP_UP_ALL', 'EQUIP_REFININT_ALL', 'EQUIP_JEWEL_ALL'] as const).map((name) =>
        takes(name, { heroPid: id }),
      ),
    ];
  };
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const common = [
      ...formations.all.map(({ id }) => takes('FORMATION_LEVELTACTICALVO', { formationId: id })),
      ...weapons.all.flatMap(({ id }) => [takes('WAR_SHENBINGQIANH', { id }), takes('WAR_SHENBINGJINGL', { id })]),
      ...pets.all.flatMap(({ id }) => [
        takes('WAR_SHENCHONGLV', { petId: id }),
        takes('WAR_SHENCHONGPEIYU', { petId: id }),
      ]),
    ];
    // Both arrays are complete before `includes` looks at them, so one success doesn't skip the
    // other steps of the round.
    if (![...common, ...lineUp(player).flatMap(({ id }) => raise(id))].includes(true)) return;
  }
}
