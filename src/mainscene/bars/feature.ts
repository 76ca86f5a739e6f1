import { UI_ID_BOTTOM_UI, UI_ID_TOP_UI } from '../../core/constants';
import { feature } from '../../core/feature';
import { BottomUiModule } from './BottomUiModule';
import { TopUiModule } from './TopUiModule';

/** The bars that frame the screen. */
export const bars = feature({
  windows: {
    [UI_ID_TOP_UI]: { view: () => new TopUiModule() },
    [UI_ID_BOTTOM_UI]: { view: () => new BottomUiModule() },
  },
});
