/*
 * Registers the backpack window, with its module behind a dynamic import and its `calls` answered
 * from `BagData`.
 */
import { UI_ID_BACKPACK } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { BagData } from './BagData';

const views = later(() => import('./BagModule'));

export const bag = feature({
  windows: { [UI_ID_BACKPACK]: { view: () => new views.BagModule(), calls: () => BagData.instance.isTure } },
});
