/*
 * Checks in a played game that screens of growth follow the goods that the server hands out. One
 * test compares the counts on a tab right after a grant with those after reopening it; the other
 * asks the features behind seven buttons for their red dots. Both grant goods, send what the
 * server has to tell and let some time pass before they look.
 */
import { expect, test } from 'vitest';
import items from '../../content/tables/item';
import { grant } from '../../server/core/goods';
import { play } from '../../test/game';
import { some } from '../../test/goods';
import {
  SCENE_ID_MAIN,
  UI_ID_BAOWU,
  UI_ID_EQUIP,
  UI_ID_HEROAWAKEN,
  UI_ID_LIANLU,
  UI_ID_LIFESTAR,
  UI_ID_MAIN_SKILL,
  UI_ID_ROLE,
  UI_ID_SHENBING,
  UI_ID_SHENCHONG,
} from '../core/constants';
import { fromFeatures } from '../core/feature';
import { Buttons } from '../core/ui/places';
import { BLUEPRINT } from '../player/bag/rules';

/**
 * `tabs('x', 0, 2)` gives `x.0` and `x.2`.
 */
const tabs = (window: string, ...shown: number[]) => shown.map((k) => `${window}.${k}`);
const places = [
  ...tabs(UI_ID_ROLE, 0, 1, 2, 3),
  ...tabs(UI_ID_EQUIP, 0, 1, 2, 3),
  ...tabs(UI_ID_HEROAWAKEN, 0, 1),
  ...tabs(UI_ID_LIANLU, 0, 1, 3),
  ...tabs(UI_ID_LIFESTAR, 1),
  ...tabs(UI_ID_MAIN_SKILL, 0),
  ...tabs(UI_ID_SHENBING, 0, 1, 2),
  ...tabs(UI_ID_BAOWU, 1, 2),
  ...tabs(UI_ID_SHENCHONG, 0, 1, 2),
];
const resources = ['iron', 'copper', 'hero_exp', 'stardust', 'hero_soul', 'ms_medal', 'lord_points'];

test('goods that come while a window of growth is open are counted there at once', async () => {
  const game = await play({ account: 'veteran' });
  const all = items.rows.filter(({ type }) => type !== BLUEPRINT).map(({ id }) => `[item:${id}:7]`);
  const goods = [...all, ...resources.map((coding) => `[${coding}:-1:70000]`)].join(';');
  // Picks texts that end in two amounts with a slash between them, such as `12/30` or `1.5万/2万`.
  // Only text without digits may stand before them.
  const counts = () => game.texts().filter((text) => /^\D*[\d.]+万?\/[\d.]+万?$/.test(text));
  const look = async (place: string) => {
    await game.open(place);
    await game.pass(500);
  };
  let seen = 0;
  for (const place of places) {
    await look(place);
    grant(game.player, goods);
    game.player.sendTold();
    await game.pass(300);
    // Read while the window is still open. Leaving it and coming back then gives the counts to
    // compare with.
    const now = counts();
    await game.open(SCENE_ID_MAIN);
    await look(place);
    expect(now, place).toEqual(counts());
    seen += now.length;
  }
  // Two empty lists are equal, so the loop alone would pass even if no text matched. The 23 places
  // must show at least 24 counts together.
  expect(seen).toBeGreaterThan(places.length);
});

test('buttons of the main screen have red dots while something can grow behind them', async () => {
  const game = await play({ account: 'veteran' });
  grant(game.player, some({ incense: 99 }));
  game.player.sendTold();
  await game.pass(300);
  const { awakening, beasts, forge, lifeStars, pets, treasures, weapons } = Buttons;
  for (const id of [awakening, beasts, forge, lifeStars, pets, treasures, weapons])
    expect(fromFeatures('buttons', id)?.note?.(), id).toBe(true);
});
