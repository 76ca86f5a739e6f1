/*
 * Plays against the game's own server code and checks the choice cards that follow `raiseTeam`.
 * One test checks that cards appear on several days, the other that the chosen card keeps its
 * promise in levels and power.
 */
import { expect, test } from 'vitest';
import { beastsOf } from '../../../server/growth/beasts';
import { spendEvening } from '../../../test/evening';
import { type Game, play } from '../../../test/game';
import { ChoiceCard } from '../../widgets/dialogs/ChoicePanel';
import { RoleData } from '../RoleData';
import { raiseTeam } from './teamUp';

/** Raises the team like the button does. Returns the cards that ask who gets the materials that only one can get. */
async function raise(game: Game): Promise<ChoiceCard[]> {
  raiseTeam();
  await game.pass(600);
  return game.findAll(ChoiceCard);
}

test.each([2, 3, 5, 7, 14, 21, 30])(
  'on the evening of day %i, the player is asked who gets the scarce goods',
  async (day) => {
    const game = await play({ account: `day${day}` });
    spendEvening(game.player, (name, body) => game.ask(name, body));
    game.player.world.sendTold();
    await game.pass(1500);
    const choices = (await raise(game)).map(({ data }) => data);
    expect(choices.length).toBeGreaterThan(1);
    // Each card must name a step and a use, and promise more power.
    expect(choices.every(({ step, use, gain }) => step && use && gain > 0)).toBe(true);
  },
);

/** A tap beside the cards keeps the materials. */
const BESIDE = { x: 320, y: 40 };

test('if only beasts can grow, the chosen one gets all the food, and brings the power that was promised', async () => {
  const game = await play({ account: 'day7' });
  const levels = () => Object.values(beastsOf(game.player)).map(({ level }) => level);
  await raise(game);
  await game.tap(BESIDE);
  await game.pass(2500);
  await game.tap(BESIDE);
  // Taken after the earlier raise has settled, so that the differences below come from the chosen
  // card alone.
  const [before, { power }] = [levels(), RoleData.instance];
  // The second card stands for the beast at index 1 of `levels()`; the checks below rely on that
  // order.
  const [, tiger] = await raise(game);
  const { gain, step } = tiger.data;
  await game.tap(tiger);
  await game.pass(2500);
  expect(`${before[1]}级 → ${levels()[1]}级`).toBe(step);
  // Without index 1 the lists must match: 5, 6, 4 and 5, 8, 4 both leave 5, 4.
  expect(levels().toSpliced(1, 1)).toEqual(before.toSpliced(1, 1));
  expect(RoleData.instance.power - power).toBe(gain);
});
