/*
 * Makes the world map's background and a sheet with two plaques and a flag. The map's width comes
 * from the game's own path module, so picture and paths share one measure.
 */
import { WORLD_WIDTH } from '../../../src/mainscene/campaign/worldPaths';
import { GOLD } from '../brush/colour';
import { pen, rect } from '../brush/ink';
import { HEIGHT } from '../brush/light';
import { at } from '../brush/place';
import { ground, windowSheet } from '../make';
import { worldMap } from '../places/world';
import { pennon } from '../things/village';

/** The plaque behind a city's name. */
const plaque = (color: string, rim: string) => ({
  width: 60,
  height: 30,
  borders: { left: 16, right: 16, top: 14, bottom: 14 },
  body: rect(2, 2, 56, 26, 13, color, pen(2.5, rim)),
});

/**
 * The plaques' side borders of 16 take in the rounded ends, which reach x 15.
 */
export default [
  windowSheet('258', {
    '258_3': plaque('#2c303e', '#9aa4b4'),
    '258_4': plaque('#5a2416', GOLD),
    flag: { width: 30, height: 42, body: at(6, 40, pennon(44, '#d9382a', '', 34), 0.72) },
  }),
  ground('258bg_jpg', worldMap(), { size: [WORLD_WIDTH, HEIGHT], groups: ['258'] }),
];
