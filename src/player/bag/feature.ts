import { UI_ID_BACKPACK } from '../../core/constants';
import { feature } from '../../core/feature';
import { BagRwPanel } from '../../widgets/bags/BagRwPanel';
import { ChipPanel, PromptPanel } from '../../widgets/bags/PromptPanel';
import { BagModule } from './BagModule';

export const bag = feature({
  windows: { [UI_ID_BACKPACK]: { view: () => new BagModule() } },
  backPanels: {
    BagRwPanel: () => BagRwPanel.instance,
    ChipPanel: () => ChipPanel.instance,
    PromptPanel: () => PromptPanel.instance,
  },
});
