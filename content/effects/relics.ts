/*
 * Packs one clip for each picture whose name passes the filter in `build`. The clips share the
 * skeleton in `data` and the `light` drawing; `clipOf` adds the name and the item's own picture.
 */
import type { SkeletonData } from '../../src/engine/clipData';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { shine } from '../art/brush/light';
import { beams } from '../art/effects/glows';
import { allPictures, drawItem } from '../art/itemPictures';
import { picturedTables } from '../data/tables';
import { skeletalClip } from '../figures/clip';
import { parts } from './puppet';

// Treasures and divine weapons as their windows show them: a large, floating picture with light around it.

const RELIC_SIZE = 230;
const FLOAT_TIME = 2600;

const light = shine(0, 0, 150, '#ffc23a', 0.7) + beams(10, 0, 160, '#ffe08a', 0.35);

/**
 * The last keys repeat the first, so the loop closes without a jump: the relic goes from 6 to -10
 * and back while the light rises from 0.6 to 1 and fades again.
 */
const data: Omit<SkeletonData, 'name'> = {
  ...parts(['light'], ['relic']),
  animations: {
    daiji: {
      duration: FLOAT_TIME,
      times: 0,
      bones: {
        relic: {
          move: [
            [0, 0, 6, 'inOut'],
            [FLOAT_TIME / 2, 0, -10, 'inOut'],
            [FLOAT_TIME, 0, 6],
          ],
        },
      },
      slots: {
        light: {
          alpha: [
            [0, 0.6, 'inOut'],
            [FLOAT_TIME / 2, 1, 'inOut'],
            [FLOAT_TIME, 0.6],
          ],
        },
      },
    },
  },
};

function clipOf([name, of]: Awaited<ReturnType<typeof allPictures>>[number]): Promise<PackFile[]> {
  // A picture of 90 units grows to 230 and moves by -115 each way, which puts its middle on the
  // bone's origin.
  const relic = `<g transform="translate(${-RELIC_SIZE / 2} ${-RELIC_SIZE / 2}) scale(${RELIC_SIZE / 90})">${drawItem(name, of)}</g>`;
  const options = { folder: 'assets/effect', pixels: 1, quality: 80, defs: '' };
  return skeletalClip({ name, ...data }, { light, relic }, options);
}

export const relics: PackSource = {
  name: 'treasures and divine weapons',
  sources: picturedTables,
  async build() {
    // `baowu_12` passes; a name with anything before or after, such as `baowu_12_a`, doesn't.
    const shown = (await allPictures()).filter(([name]) => /^(?:baowu|shenbing)_\d+$/.test(name));
    return (await Promise.all(shown.map(clipOf))).flat();
  },
};
