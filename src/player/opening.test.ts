/*
 * Takes a new player from the start button through chest, equipment, recruitment, line-up and
 * growth, and compares the red dots of the bottom bar on the way. The steps build on each other:
 * goods from the chest are worn, and a recruited hero fills the fourth place and is raised.
 */
import { expect, test } from 'vitest';
import { lineUp } from '../../server/player/heroes';
import { wornBy } from '../../server/player/pieces';
import { play } from '../../test/game';
import { skipLessons } from '../../test/lessons';
import { BottomUiModule } from '../mainscene/bars/BottomUiModule';
import { ItemRender1 } from '../widgets/bags/bagCells';
import { ChooseRoleRender } from '../widgets/heroes/ChooseRolePanel';
import { RolePic3 } from '../widgets/heroes/heroCells';
import { RoleModule } from './hero/RoleModule';
import { RoleUpPanel } from './hero/RoleUpPanel';

test('red dots lead a new player through the first steps, and there are enough goods for all of them', async () => {
  const game = await play({ signsIn: false });
  await game.tap('startBtn');
  await game.pass(3000);
  skipLessons();
  // Names come in the fixed order of the object below, so the expected lists have to keep that
  // order too.
  const dots = () => {
    const { roleBtn, bagBtn, equipBtn, recruitBtn } = game.find(BottomUiModule);
    return Object.entries({ roleBtn, bagBtn, equipBtn, recruitBtn }).flatMap(([name, { note }]) =>
      note.visible ? [name] : [],
    );
  };
  expect(dots()).toEqual(['bagBtn', 'recruitBtn']);

  await game.tap('bagBtn');
  await game.tap(game.findAll(ItemRender1)[0]);
  await game.tap('使用');
  await game.pass(500);
  expect(dots()).toEqual(['roleBtn', 'recruitBtn']);
  // The pieces of the chest are offered one after another.
  for (let k = 0; k < 4; k++) await game.tap('穿戴');
  const [lead] = lineUp(game.player);
  expect(wornBy(game.player, lead.id)).toHaveLength(4);
  expect(dots()).toEqual(['roleBtn', 'equipBtn', 'recruitBtn']);

  await game.tap('recruitBtn');
  // Both ways offer a free try, so neither needs goods.
  for (const way of ['btn2', 'btn0']) {
    await game.tap(way);
    await game.tap('免费招募');
    await game.pass(3000);
    await game.tap('btnConfirm');
    await game.pass(500);
  }

  await game.tap('roleBtn');
  // Index 3 is the fourth place, which is still empty; filling it makes the line-up four.
  await game.tap(game.find(RoleModule).heros.cellsOf(RolePic3)[3]);
  await game.tap(game.find(ChooseRoleRender).btn);
  expect(lineUp(game.player).length).toBe(4);
  await game.tap(game.find(RoleUpPanel).raiseBtn);
  await game.tap('equipBtn');
  await game.tap('一键强化');
  await game.pass(500);
  // The hero placed last is the last of the line-up, and one tap has raised it to level 2.
  expect(lineUp(game.player).at(-1)!.level).toBe(2);
  expect(wornBy(game.player, lead.id)[0].enhanceLv).toBe(10);
  expect(dots()).toEqual(['roleBtn', 'recruitBtn']);
});
