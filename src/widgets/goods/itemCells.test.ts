/*
 * Checks what item cells draw for a given record: the text of the amount, the light around good
 * items, and the marks of equipment and fragments. A game is started before each test, because the
 * cells stand on its stage and read its tables and the player's holdings. Each check puts a record
 * into a fresh or reused cell and reads the cell's parts right after.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { SummerHdData } from '../../activity/festival/SummerHdData';
import { getRewards } from '../../config/formats/rewards';
import { DebrisDefinition } from '../../config/tables/DebrisDefinition';
import type { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import type { IItemDisplay } from '../../core/hooks';
import { Stage } from '../../engine/stage';
import { EquipDefinition } from '../../player/equip/tables';
import {
  AwardRender,
  BossRWRender,
  GoodRender2,
  type ItemCell,
  ItemRender,
  PromptRender,
  SmallGoodRender,
} from './itemCells';

let game: Game;
beforeEach(async () => {
  game = await play();
});

function shown<C extends ItemCell<any>>(Cell: new () => C, data: unknown): C {
  const cell = Stage.instance.addChild(new Cell());
  cell.data = data;
  return cell;
}
const lightOf = (cell: ItemCell<any>) => (cell.getChildByLabel('qualityEft') as FrameMovieClip | null)?.res;

test('each kind of cell shortens or hides amounts in its own way', () => {
  const [gold, points, shell] = getRewards('[gold:-1:1];[ploy_res:17:1];[hd_item1:-1:1]');
  // All four cells get the same object, whose `num` is overwritten on each call. The texts come in
  // the order of the classes here, so index 2 is `BossRWRender`.
  const counts = (item: IItemDisplay, num: number) =>
    [ItemRender, SmallGoodRender, BossRWRender, AwardRender].map(
      (Cell) => shown<ItemCell>(Cell, Object.assign(item, { num })).count.text,
    );
  expect(counts(gold, 1)).toEqual(['', 'x1', '', 'x1']);
  expect(counts(gold, 12_345)).toEqual(['x12345', 'x1.2万', 'x12345', 'x12345']);
  expect(counts(gold, 123_456)).toEqual(['x12.3万', 'x12.3万', 'x12.3万', 'x12.3万']);
  // Points skip the shortening only in subclasses of `GoodsCell`, the last two here.
  expect(counts(points, 123_456).slice(2)).toEqual(['x123456', 'x123456']);
  expect(counts(shell, 1)[2]).toBe('');
  SummerHdData.instance.hd_item1 = 7;
  // The amount is still 1: for tokens the cell writes what the player holds, here 7.
  expect(counts(shell, 1)[2]).toBe('x7');
  expect(shown(BossRWRender, { pic: 'gold', quality: 4, number: 20 }).count.text).toBe('x20');
});

test('good items glow, and a cell with a new record shows nothing of the old one', () => {
  const cell = shown(ItemRender, { name: 'a', pic: 'gold', quality: 8, num: 1 });
  const reward = shown(BossRWRender, cell.data);
  expect(lightOf(cell)).toBe('qualityEft8');
  // The same grade 8 is capped at 7 by `sharedGlow`.
  expect(lightOf(reward)).toBe('qualityEft7');
  const equip = EquipDefinition.instance.rows.find(({ suit_id, quality }) => suit_id > 0 && quality === 6)!;
  const marks = () => [cell.pic0.visible, cell.lb1.visible, cell.pic1.visible, lightOf(cell)];
  cell.data = equip;
  expect(marks()).toEqual([true, true, false, 'qualityEft6']);
  expect(game.texts()).toContain(`${equip.stage}阶`);
  const light = cell.getChildByLabel('qualityEft');
  // The copy is no `EquipVo`, but its grade is still 6, so the clip must be kept.
  cell.data = { ...equip };
  expect(cell.getChildByLabel('qualityEft')).toBe(light);
  // Grade 5 lies below the 6 where `ownGlow` begins, but is the first with light in `sharedGlow`.
  cell.data = DebrisDefinition.instance.rows.find(({ quality }) => quality === 5);
  expect(marks()).toEqual([false, false, true, undefined]);
  reward.data = cell.data;
  expect(lightOf(reward)).toBe('qualityEft5');
});

test('a preview shows the chance, and a board the first reward of its goods', () => {
  const preview = shown(PromptRender, Object.assign(getRewards('[gold:-1:3]')[0], { PromptRenderPro: 12.5 }));
  expect(preview.count.text).toBe('x3');
  expect(preview.lb.text).toBe('12.5%');
  // Only the first entry counts: 200000 copper becomes 20万, and the gold is ignored.
  const board = shown(GoodRender2, { reward: '[copper:-1:200000];[gold:-1:3]', group: 1 });
  expect(board.count.text).toBe('x20万');
  expect(board.pic.source).toBe('copper_png');
  expect(board.rare.visible).toBe(true);
});
