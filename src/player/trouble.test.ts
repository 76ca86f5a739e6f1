import { expect, test } from 'vitest';
import { type Game, play } from '../../test/game';
import { skipLessons } from '../../test/lessons';
import { monkey, seeds } from '../../test/monkey';
import { WarResult } from '../battle/results/WarResult';
import {
  SCENE_ID_MAIN,
  UI_ID_BACKPACK,
  UI_ID_EQUIP,
  UI_ID_FORMATION,
  UI_ID_RECRUIT,
  UI_ID_ROLE,
} from '../core/constants';
import { RolePic1 } from '../widgets/heroes/heroCells';
import { ShownTab } from '../widgets/TabRender';
import { EquipStand } from './equip/EquipStand';
import { RoleData } from './RoleData';

/** The player's windows, with the number of their tabs. */
const windows = { [UI_ID_ROLE]: 4, [UI_ID_FORMATION]: 2, [UI_ID_BACKPACK]: 4, [UI_ID_EQUIP]: 4, [UI_ID_RECRUIT]: 1 };

/** Milliseconds after which the result of a fight has closed. */
const RESULT_TIME = 6000;

/**
 * The texts of all windows, without the time of day. They are sorted, as a tapped part may have moved above its
 * neighbours.
 */
async function screens(game: Game): Promise<Record<string, string[]>> {
  const told: Record<string, string[]> = {};
  const read = async (name: string) => {
    await game.pass(1000);
    told[name] = game
      .texts()
      .map((text) => text.replace(/\d\d:\d\d:\d\d/, ''))
      .sort();
  };
  for (const [id, tabs] of Object.entries(windows)) {
    for (let tab = 0; tab < tabs; tab++) {
      ShownTab.instance.curIdx = tab;
      await game.open(id);
      // The window remembers the chosen gem, so each visit chooses the same one.
      const [stand] = game.findAll(EquipStand);
      if (stand && game.placeOf(stand.socket0)) await game.tap(stand.socket0);
      await read(`${id}, tab ${tab}`);
    }
  }
  await game.tap('酒馆');
  told.guests = game.findAll(RolePic1).map(({ data }) => `${data.pic}: ${data.intimacy}`);
  return told;
}

test.each(seeds(3))(
  'after random taps, delays and lost connections, the windows show what the server has (seed %i)',
  async (seed) => {
    const game = await play({ account: seed % 2 ? 'veteran' : 'newcomer' });
    for (const [k, id] of Object.keys(windows).entries()) {
      await game.open(id);
      await monkey(game, { seed: seed * 100 + k, steps: 40 });
    }
    // Automatic fights would cover the windows.
    RoleData.instance.autoFight = false;
    // The lessons begin again after the reload.
    skipLessons();
    await game.open(SCENE_ID_MAIN);
    await game.pass(RESULT_TIME);
    // The result of a lost fight stays open, so it has to be closed.
    for (const { exitBtn } of game.findAll(WarResult)) await game.tap(exitBtn);
    const seen = await screens(game);
    await game.restart();
    expect(seen).toEqual(await screens(game));
  },
);
