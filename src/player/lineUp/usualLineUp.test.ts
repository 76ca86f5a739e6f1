/*
 * These tests check that a line-up changed for one boss can be turned back into the usual one with
 * little effort. Each notes a usual line-up on the server, notes a different one at a stage with a
 * weakness, moves on to a later stage and restarts the game. The first test goes back from the
 * main screen, the second from the result of a lost fight in another mode. Both compare the
 * server's state with what the player is told.
 */
import { expect, test } from 'vitest';
import { noteLineUp } from '../../../server/mainscene/usualLineUp';
import { formationInUse, useFormation } from '../../../server/player/formations';
import { heroes, lineUp } from '../../../server/player/heroes';
import { claimTasks } from '../../../test/claimTasks';
import { untilResult } from '../../../test/fights';
import { type Game, play } from '../../../test/game';
import { UI_ID_ARENA, UI_ID_CROSSSERVICE } from '../../core/constants';
import { CrossSelectPanel } from '../../crossserver/contest/CrossSelectPanel';
import type { Component } from '../../engine/component';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { ArenaPanel } from '../../modes/arena/ArenaPanel';
import { ArenaRender } from '../../modes/arena/ArenaRender';
import { LAST_LEAD } from '../hero/rules';
import { RoleData } from '../RoleData';
import { FormationData } from './FormationData';

/** A stage whose foes fear the fourth formation. The foes of its neighbours have no weakness. */
const BOSS = 870;
const FORMATION = 4;
/** A stage whose foes have no weakness and beat this player. */
const TOO_FAR = 1101;

// In the second case the foe is too strong, so automatic fights wait. `neededFirst` then names the
// usual line-up as the thing to do, and that text is the second tap.
test.each([
  ['one tap brings', BOSS + 1, ['换回原来的阵容']],
  ['the button of waiting automatic fights brings', TOO_FAR, ['自动挑战', '先换回阵容']],
])('after a boss, %s the usual line-up back, and the player is told who comes and who goes', async (_, stage, taps) => {
  const game = await play({ account: 'day33' });
  const { player } = game;
  useFormation(player, 1);
  // The stage is set before each note: the first formation belongs to the stage before the boss,
  // the fourth to the boss.
  player.dungeonId = BOSS - 1;
  noteLineUp(player);
  player.dungeonId = BOSS;
  useFormation(player, FORMATION);
  const leaving = lineUp(player).at(-1)!;
  // The guest has to be of a kind that is not in the line-up yet, so that no kind stands there
  // twice.
  const kinds = new Set(lineUp(player).map(({ heroId }) => heroId));
  const guest = [...heroes(player).values()].find(({ heroId }) => !kinds.has(heroId))!;
  // The right side is read first, so the guest gets the old place of the one who leaves before
  // that place becomes 0.
  [guest.teamPos, leaving.teamPos] = [leaving.teamPos, 0];
  noteLineUp(player);
  player.dungeonId = stage;
  await game.restart();
  await game.pass(2500);
  const nameOf = ({ id }: { id: number }) => RoleData.instance.getHero(id)!.name;
  await claimTasks(game);
  for (const part of taps) {
    await game.tap(part);
    await game.pass(2500);
  }
  expect(game.toasts()).toContain(`${nameOf(leaving)}回来了，${nameOf(guest)}先歇歇`);
  expect(formationInUse(player)).toBe(1);
  expect(FormationData.instance.curId).toBe(1);
  expect(RoleData.instance.onRearHeroList.length).toBe(lineUp(player).length);
  expect(game.texts()).not.toContain('换回原来的阵容');
});

// The rival is given as a function, because the entries of the arena can be found only after its
// window has opened.
test.each([
  ['the arena', UI_ID_ARENA, ArenaPanel, (game: Game) => game.findAll(ArenaRender)[0]],
  ['the contest of all servers', UI_ID_CROSSSERVICE, CrossSelectPanel, () => 'challegeBtn'],
])(
  'after a defeat in %s, one tap undoes the change of places for a boss, and leads back there',
  async (_, id, panel, rival) => {
    const game = await play({ account: 'day33' });
    const { player } = game;
    const at = (place: number) => lineUp(player).find(({ teamPos }) => teamPos === place);
    const lead = lineUp(player).find(({ heroId }) => heroId <= LAST_LEAD)!;
    // Swaps places: whoever stands on the target gets the lead's old place. Both are read before
    // the lead moves, and nothing changes if the lead is there already.
    const stand = (place: number) => {
      const [there, from] = [at(place), lead.teamPos];
      lead.teamPos = place;
      if (there && there !== lead) there.teamPos = from;
    };
    stand(2);
    player.dungeonId = BOSS - 1;
    noteLineUp(player);
    player.dungeonId = BattleDefinition.instance.list.find(({ weakness }) => weakness.startsWith('aside'))!.id;
    stand(1);
    noteLineUp(player);
    player.dungeonId = BOSS + 1;
    await game.restart();
    await game.pass(2500);
    // Weakens the team only now, after both line-ups are noted, so that the fight is lost. The
    // places stay as they are.
    for (const hero of lineUp(player)) Object.assign(hero, { level: 1, stages: 0, star: 0, atkLtCnt: 0, hpLtCnt: 0 });
    await game.open(id);
    await game.pass(600);
    await game.tap(rival(game));
    await untilResult(game);
    await game.tap('换回');
    await game.pass(2500);
    expect(lead.teamPos).toBe(2);
    // Here the same heroes only change places, so the message names nobody, unlike the one in the
    // test above.
    expect(game.toasts()).toContain('原来的阵容回来了');
    expect(game.findAll<Component>(panel)).toHaveLength(1);
  },
);
