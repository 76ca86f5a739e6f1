/*
 * Holds five finished banners, each with its texts, hue, a small icon and two functions: `ground`
 * returns the scenery and `cast` the people and things before it, both as SVG. Pieces are joined
 * with `+`, and SVG paints later ones over earlier ones, so the order of the terms is the order of
 * depth. Both functions draw in the same coordinates, so what stands in `cast` has to be matched
 * to its `ground` by hand.
 */
import { INK } from '../brush/colour';
import { hours } from '../brush/hours';
import { shadow } from '../brush/ink';
import { sign } from '../brush/lettering';
import { glow } from '../brush/light';
import { blue, green, night, orange, pink, red, teal, violet } from '../brush/materials';
import { at, sized } from '../brush/place';
import { petal, spark, strewn } from '../land/air';
import { lotus } from '../things/growth';
import { moon } from '../things/lights';
import { beside } from '../things/marks';
import { ingot } from '../things/money';
import { hourglass } from '../things/signals';
import { chest, gift, openChest } from '../things/vessels';
import { hungLantern } from '../things/yard';
import { clouds } from './air';
import { actor, creature } from './cast';
import { hues } from './hues';
import { room } from './indoors';
import { court, heaven, hills, pond } from './outdoors';
import { calendar, cup, dayLeaf, moneyTree, notes, rooster, seal, stair, steam, teapot, teaTable } from './propsDaily';
import { fate } from './propsLuck';

export const daily = {
  signIn: {
    title: '每日签到',
    says: '盖个章，领今天的礼',
    hue: hues.vermilion,
    icon: () => dayLeaf,
    ground: () =>
      court(hours.morning, 440) + glow(536, 60, 150, '#fff0b0', 0.9) + strewn(4, 16, () => petal(), { to: 250 }),
    // The figure comes last so that it stands in front. The rooster goes through `sized` because
    // plain `at` would thin its outlines to 0.76 of their width.
    cast: () =>
      at(530, 216, shadow(100) + calendar(6)) +
      sized(596, 98, rooster, 0.76) +
      at(628, 28, notes, 0.6, -20) +
      actor('nanzhujue', 394, 288, 0.78, {
        pose: { arms: [24, 98], lean: 5, nod: 2 },
        look: { mouth: 'grin', mane: 'short' },
        right: [seal, 62, 1.25],
      }),
  },
  sevenDays: {
    title: '七日登录',
    says: '一天一阶，天天有礼',
    hue: hues.blue,
    icon: () => beside(gift(teal), gift(pink), 0.62),
    ground: () =>
      heaven(hours.morning, 596, 70) +
      at(110, 64, clouds(hours.morning, 4, 74)) +
      at(70, 244, clouds(hours.morning, 3, 120)),
    cast: () => {
      // Step k lies at (300 + 45k, 262 - 22k), from (300, 262) up to (570, 130). `toReversed`
      // paints the highest first, so lower steps cover those behind, and it returns a copy, so
      // `steps[k]` still counts from the bottom for the gifts. The gift at k = 1 would land at
      // (371, 225), in the middle of the leaping figure, and is left out; the seventh step holds
      // the open chest instead.
      const steps = Array.from({ length: 7 }, (_, k) => [300 + k * 45, 262 - k * 22]);
      const wraps = [teal, pink, green, violet, blue, orange];
      return (
        steps
          .toReversed()
          .map(([x, y]) => stair(x, y, 70, 12, hours.morning))
          .join('') +
        wraps.map((wrap, k) => (k === 1 ? '' : sized(steps[k][0] + 26, steps[k][1] - 15, gift(wrap), 0.44))).join('') +
        sized(598, 98, openChest(red), 0.84) +
        at(240, 296, clouds(hours.morning, 8, 120)) +
        at(530, 308, clouds(hours.morning, 6, 130)) +
        actor('hero1007', 372, 250, 0.72, { pose: 'leap', glad: true, look: { mouth: 'grin' } })
      );
    },
  },
  online: {
    title: '在线豪礼',
    says: '坐一坐，喝杯茶，礼自来',
    hue: hues.clay,
    icon: () => beside(teapot, hourglass, 0.6),
    ground: () => room(hours.dusk) + at(338, -14, hungLantern(), 0.9) + at(606, -14, hungLantern(), 0.9),
    // The table is painted after the figure and covers its lower part; the tea things follow, to
    // stand on top. The small letter is nested in the large one's group and so lands at (314,
    // 186).
    cast: () =>
      actor('hero1079', 470, 272, 0.8, {
        pose: { arms: [30, 44], nod: 4 },
        glad: true,
        right: [cup, 0, 1.5],
        without: ['shadow'],
      }) +
      at(478, 262, teaTable) +
      sized(402, 226, teapot, 0.9) +
      at(412, 172, steam, 0.9) +
      sized(560, 208, chest(green), 0.72) +
      sized(598, 216, hourglass, 0.5) +
      creature('pet3', 350, 250, 0.5, { motion: 'siwang', time: 520 }) +
      at(330, 206, sign('Z', 22) + at(-16, -20, sign('z', 15))),
  },
  fund: {
    title: '无限豪礼',
    says: '步步高升，份份有礼',
    hue: hues.leaf,
    icon: () => at(0, 30, moneyTree(4), 0.44),
    ground: () => hills(hours.morning),
    cast: () =>
      at(570, 262, moneyTree(4), 1.1) +
      actor('hero1047', 392, 288, 0.8, { pose: 'hail', look: { mouth: 'grin' }, right: null }) +
      sized(478, 264, gift(red), 0.9, -6) +
      strewn(3, 8, spark, { x0: 500, from: 70, to: 190, size: [0.7, 1.3] }),
  },
  monthCard: {
    title: '尊享月卡',
    says: '月圆一月，天天领元宝',
    hue: hues.night,
    icon: () => moon,
    ground: () => pond(hours.night, { moon: [470, 128, 92] }),
    // The ellipse must precede the figure that stands on it. The ingots shrink as they rise; at
    // 0.32 `sized` widens a line of 3 to about 7.6, which then shows as about 2.4 instead of 1.
    cast: () =>
      strewn(8, 12, spark, { x0: 330, from: 40, to: 250, size: [0.6, 1.2] }) +
      sized(346, 284, lotus(pink), 0.62) +
      sized(608, 278, lotus(pink), 0.8) +
      `<ellipse cx="470" cy="282" rx="86" ry="13" fill="#3f8f6a" stroke="${INK}" stroke-width="3"/>` +
      actor('hero1102', 470, 280, 0.78, { pose: { arms: [96, 30], nod: -3 }, right: null }) +
      at(388, 172, glow(0, 0, 80, '#ffe9a8', 0.9) + fate(at(0, 0, moon, 0.46), night), 0.94, -10) +
      sized(556, 196, ingot(), 0.6, 10) +
      sized(584, 130, ingot(), 0.44, -14) +
      sized(538, 82, ingot(), 0.32, 16),
  },
};
