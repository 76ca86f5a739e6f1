import { document } from '../brush/document';
import { HEIGHT, WIDTH } from '../brush/light';
import { bambooFar, bambooMiddle, bambooNear } from './bamboo';
import { desertFar, desertMiddle, desertNear } from './desert';
import { fairFar, fairMiddle, fairNear } from './fair';
import { gorgeFar, gorgeMiddle, gorgeNear } from './gorge';
import { arenaPicture } from './hall';
import { lairFar, lairMiddle, lairNear } from './lair';
import { portFar, portMiddle, portNear } from './port';
import { roadFar, roadMiddle, roadNear } from './road';
import { siegeFar, siegeMiddle, siegeNear } from './siege';
import { cloudFar, cloudMiddle, cloudNear } from './terrace';

// A field is 640 x 1336, and its light comes from the upper left. Fighters stand between y 650 and 925, so the ground
// there is even and light. Haze begins at y 525; far things have thin outlines and pale colours. Before a fight the far
// layer slides by 160, so its landmark stands at x 480. The middle layer slides by 320, so its tall things stand at x
// 160 and 480. The near layer slides by its whole width; from y 960 on it lies in shade. Rain, snow and the like fall
// in every layer.

/**
 * Far, middle and near layer of each field, by the number in war types and tables. The hall never slides, so it is a
 * single picture.
 */
export const fields: Record<number, (() => string)[]> = {
  0: [lairFar, lairMiddle, lairNear],
  1: [siegeFar, siegeMiddle, siegeNear],
  2: [gorgeFar, gorgeMiddle, gorgeNear],
  3: [cloudFar, cloudMiddle, cloudNear],
  4: [portFar, portMiddle, portNear],
  5: [arenaPicture],
  6: [fairFar, fairMiddle, fairNear],
  7: [bambooFar, bambooMiddle, bambooNear],
  8: [roadFar, roadMiddle, roadNear],
  9: [desertFar, desertMiddle, desertNear],
};

/** Pictures of a battlefield by resource key. */
export const layersOf = (map: number): [key: string, svg: string][] =>
  fields[map].map((layer, k, all) => [
    all.length > 1 ? `map${map}_${2 - k}_png` : `map${map}_0_jpg`,
    document(WIDTH, HEIGHT, layer()),
  ]);
