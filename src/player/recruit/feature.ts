import { UI_ID_RECRUIT } from '../../core/constants';
import { feature } from '../../core/feature';
import { RecruitDrawPanel } from './RecruitDrawPanel';
import { RecruitLosePanel } from './RecruitLosePanel';
import { RecruitModel } from './RecruitModel';
import { RecruitShopPanel } from './RecruitShopPanel';
import { RecruitViewPanel } from './RecruitViewPanel';

/** Draws, the tavern, and how the player meets new heroes. */
export const recruitment = feature({
  windows: { [UI_ID_RECRUIT]: { view: () => new RecruitModel() } },
  backPanels: {
    RecruitViewPanel: () => RecruitViewPanel.instance,
    RecruitShopPanel: () => RecruitShopPanel.instance,
    RecruitLosePanel: () => RecruitLosePanel.instance,
  },
  showHeroes: (heroIds, draw) => RecruitDrawPanel.instance.show(heroIds, draw),
  showLost: (reward) => RecruitLosePanel.instance.show(reward as Parameters<RecruitLosePanel['show']>[0]),
});
