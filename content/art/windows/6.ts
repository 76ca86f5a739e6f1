/*
 * Makes the pictures of the valley: its ground, buildings with name boards, event pins, job cards,
 * and popup views with people at work. Buildings join two tables by id, `countryPlaces` for the
 * drawing and `rooms` for the size of the picture. Each trade feeds both a card and a view, and
 * its place in `trades` gives the two the same number. Everything is worked out when the module
 * loads and then shared out to three sheets and a ground.
 */
import type { Picture } from '../../../tools/pack/sheet';
import { person } from '../banners/cast';
import { dark, GOLD, INK, light } from '../brush/colour';
import { flat, inside, line, pen, rect, solid } from '../brush/ink';
import { band, glow } from '../brush/light';
import { at, over } from '../brush/place';
import { type Kind, medal } from '../kit/buttons';
import { ground, windowSheet } from '../make';
import { asleep, closed, nameBoard } from '../places/marks';
import { countryPlaces, valleyGround } from '../places/valley';
import { greenery, herbs } from '../plants/herbs';
import { jetty, plot, woodyard } from '../things/village';

// Pictures of the country's valley: its buildings, pins for events, and the three trades.

/** Width and height of each building's picture, and the height of the building's foot in it. */
const rooms: Record<string, [width: number, height: number, foot: number]> = {
  hall: [240, 206, 166],
  war: [150, 150, 120],
  trial: [150, 150, 120],
  shop: [150, 150, 120],
};

const buildings = Object.entries(countryPlaces).flatMap(([id, [, , size, name, drawing]]): [string, Picture][] => {
  // Each id in `countryPlaces` needs a row in `rooms`. The record is typed for any string, so a
  // missing row shows only when the module loads, as taking `undefined` apart throws.
  const [width, height, foot] = rooms[id];
  // Only the building is scaled by `size`; the board keeps its own scale, so names look alike on
  // large and small buildings. The board's middle lies 14 below the foot: for the hall, at 120,
  // 180.
  const house = (body: string, locked: boolean): Picture => ({
    width,
    height,
    body: at(width / 2, foot, body, size) + at(width / 2, foot + 14, nameBoard(name, { locked })),
  });
  // Both states have the same size and foot, so one can replace the other without a jump. `closed`
  // is added after the sleeping building and so lies over it.
  return [
    [id, house(drawing, false)],
    [`${id}Off`, house(asleep(drawing) + closed, true)],
  ];
});

/** Signs of events. On the map an event is a pin whose tip stands on its place. */
const signs: Record<string, [icon: string, kind: Kind]> = {
  event_fight: ['crossed-swords', 'main'],
  event_question: ['scroll-unfurled', 'second'],
  event_found: ['open-treasure-chest', 'pay'],
  event_offer: ['swap-bag', 'claim'],
};
/**
 * The tip is at 42, 100, in the middle of the width but 4 above the lower edge, so code that
 * places a pin must anchor it there. The medal's 66 units start at 9, which centres it on the same
 * 42.
 */
const pin = (icon: string, kind: Kind): Picture => ({
  width: 84,
  height: 104,
  body: over(
    solid('M42 100Q34 84 16 72A38 38 0 1 1 68 72Q50 84 42 100Z', '#fffaf0', { shade: 5, width: 4 }),
    at(9, 9, medal(66, icon, kind)),
  ),
});

interface Trade {
  /**
   * Fills the card. The ground in the card is a darker shade of it and the line at the top a
   * lighter one.
   */
  color: string;
  /** The place where the trade is done, with its foot at 0, 0. */
  place: string;
  /**
   * The people and things in front in the popup, in the units of `VIEW`. They are drawn over the
   * shared hills and meadow, so a trade can cover these, as the water of the second one does.
   */
  workers: string;
}
/**
 * The order counts: the first trade becomes `job1` and `view1`. Scales in `place` are multiplied
 * by the card's 0.56, so the jetty at 1.05 ends up at about 0.59.
 */
const trades: Trade[] = [
  {
    color: '#d3ecb0',
    place: at(0, 0, plot(96, herbs.sprig)),
    workers: over(
      at(96, 150, plot(100, herbs.sprig)),
      at(470, 150, plot(100, herbs.flower)),
      person('hero1052', 250, 162, 0.42, { pose: 'offer' }),
      person('hero1006', 336, 162, 0.42, { flip: true, pose: 'show' }),
    ),
  },
  {
    color: '#bfe2f4',
    place: at(0, 0, jetty, 1.05),
    workers: over(
      flat('M0 118Q150 106 300 118T570 116V180H0Z', '#4fb8dc'),
      line('M30 138h46M150 150h60M400 136h50M480 156h46', '#d6f6ff', 4),
      at(120, 146, jetty, 1.2),
      person('hero1071', 262, 162, 0.42, { pose: 'pull' }),
      person('hero1026', 372, 158, 0.42, { flip: true, pose: 'cheer' }),
    ),
  },
  {
    color: '#efd9b2',
    place: at(0, 0, woodyard, 0.9),
    workers: over(
      at(120, 148, woodyard, 1.15),
      at(520, 140, greenery.leafy, 0.9),
      person('hero1031', 290, 154, 0.46, { pose: 'smash' }),
      person('hero1027', 392, 154, 0.46, { flip: true, pose: 'hail' }),
    ),
  },
];

const CARD = { width: 202, height: 124 };
/** The card of a trade's job. Its right and lower parts are free for words. */
const card = ({ color, place }: Trade): Picture => {
  const { width, height } = CARD;
  // The clip for the scene, 4 units inside the coloured panel, which spans 8 to 194 and 8 to 116.
  // Its square corners still lie within the panel's rounded ones, so the scene doesn't touch the
  // outline.
  const field = 'M12 12H190V112H12Z';
  return {
    ...CARD,
    body: over(
      rect(2, 2, width - 4, height - 4, 14, GOLD, pen(4)),
      rect(8, 8, width - 16, height - 16, 9, color, pen(2.5)),
      inside(field, flat('M0 76Q60 66 120 76T202 74V124H0Z', dark(color, 0.16)), at(54, 80, place, 0.56)),
      line('M18 14H184', light(color, 0.7), 4),
    ),
  };
};

const VIEW = { width: 564, height: 172 };
/** The picture in a trade's popup, with people at work. */
const view = ({ workers }: Trade): Picture => {
  const { width, height } = VIEW;
  // The clip rounds the two upper corners by 14 and leaves the lower ones square. `workers` comes
  // after the landscape, and the ink line at y 170 comes last, so that it also runs over the water
  // and the feet.
  return {
    ...VIEW,
    body: inside(
      `M0 ${height}V14Q0 0 14 0H${width - 14}Q${width} 0 ${width} 14V${height}Z`,
      band(0, height, '#7cc4ec', '#d8f0f4', '#f4fae8'),
      glow(430, 40, 120, '#ffffff', 0.7),
      solid('M-10 110L70 40L150 110ZM120 112L220 56L310 112ZM330 112L440 36L560 112Z', '#a9d4dc', { width: 0 }),
      flat(`M0 104Q150 92 300 104T570 100V${height}H0Z`, '#a6d468'),
      at(530, 112, greenery.pink, 0.7),
      at(24, 114, greenery.young, 0.6),
      workers,
      line(`M0 ${height - 2}H${width}`, INK, 3),
    ),
  };
};

/**
 * Cards go into the sheet of the valley, while the larger views have the sheet `work` to
 * themselves. A card and its view are matched by number alone.
 */
export default [
  ground('6_bg_jpg', valleyGround, { groups: ['6'] }),
  windowSheet('6', {
    ...Object.fromEntries(buildings),
    greeter: { width: 110, height: 38, body: at(55, 19, nameBoard('签到')) },
    ...Object.fromEntries(trades.map((trade, k) => [`job${k + 1}`, card(trade)])),
  }),
  windowSheet('250', Object.fromEntries(Object.entries(signs).map(([key, sign]) => [key, pin(...sign)])), '6'),
  windowSheet('work', Object.fromEntries(trades.map((trade, k) => [`view${k + 1}`, view(trade)])), 'work'),
];
