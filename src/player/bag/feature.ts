import { UI_ID_BACKPACK } from '../../core/constants';
import { feature } from '../../core/feature';
import { BagModule } from './BagModule';

export const bag = feature({
  windows: { [UI_ID_BACKPACK]: { view: () => new BagModule() } },
});
