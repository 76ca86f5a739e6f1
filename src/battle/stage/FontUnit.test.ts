import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { resources } from '../../engine/resources';
import { Stage } from '../../engine/stage';
import { Hits } from '../records';
import { HurtVo } from '../WarReportVo';
import { FontUnit } from './FontUnit';

test('numbers of blows that land together are read one above the other, the latest at the lowest place', async () => {
  const game = await play();
  await resources.load('font3_fnt');
  const show = (fid: number, x: number, type: number = Hits.plain, hurt = -79_073) => {
    const hit = new HurtVo({ fid, releaseFid: 1, hurt, curHp: 1, type } as never);
    return Stage.instance.addChild(FontUnit.getFont(Object.assign(hit, { x, y: 700, share: 0.5 })));
  };
  const numbers = [show(1, 300), show(1, 300), show(2, 340), show(3, 280, Hits.critical)];
  await game.pass(200);
  const areas = numbers.map((number) => number.getBounds().rectangle);
  const hidden = areas.filter((area, k) => areas.some((other, n) => n < k && area.intersects(other)));
  expect(areas.map(({ width }) => width > 30)).toEqual([true, true, true, true]);
  expect(hidden).toEqual([]);
  const heights = areas.slice(0, 3).map(({ y }) => y);
  expect(heights).toEqual(heights.toSorted((a, b) => a - b));

  // Millions are written out, and leave the fighters beside in sight.
  const millions = show(4, 300, Hits.critical, -1_628_557);
  await game.pass(200);
  expect(millions.getBounds().rectangle.width).toBeLessThan(180);
});
