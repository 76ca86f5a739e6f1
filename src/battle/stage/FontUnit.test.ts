import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { type Box, shared } from '../../engine/box';
import { resources } from '../../engine/resources';
import { Stage } from '../../engine/stage';
import { Hits } from '../records';
import { HurtVo } from '../WarReportVo';
import { FontUnit } from './FontUnit';

test('damage numbers that appear together cover neither each other nor a face', async () => {
  const game = await play();
  await resources.load('font3_fnt');
  const face: Box = [285, 535, 345, 590];
  const show = (fid: number, x: number, more: Partial<HurtVo> = {}) => {
    const hit = new HurtVo({ fid, releaseFid: 1, hurt: -79_073, curHp: 1, type: Hits.plain } as never);
    return Stage.instance.addChild(FontUnit.getFont(Object.assign(hit, { x, y: 700, share: 0.5, seen: [face] }, more)));
  };
  const millions = { type: Hits.critical, hurt: -1_628_557, company: 3 };
  const numbers = [show(1, 300), show(1, 300), show(2, 400), show(3, 200, millions)];
  await game.pass(200);
  const areas = numbers.map((number): Box => {
    const { left, top, right, bottom } = number.getBounds();
    return [left, top, right, bottom];
  });
  expect(areas.map(([left, , right]) => right - left > 30)).toEqual([true, true, true, true]);
  const hidden = areas.flatMap((area, k) => [face, ...areas.slice(0, k)].map((other) => shared(area, other)));
  expect(Math.max(...hidden)).toBeLessThan(60);
  expect(areas[3][2] - areas[3][0]).toBeLessThan(115);
});
