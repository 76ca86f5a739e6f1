import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { UI_ID_RECRUIT } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { RecruitData } from './RecruitData';
import { RecruitDrawPanel } from './RecruitDrawPanel';
import { RecruitHeroInfoEvent, RecruitInfoEvent } from './RecruitEvents';
import { RecruitLosePanel } from './RecruitLosePanel';

const views = later(() => import('./RecruitModel'));

/** Draws, the tavern, and the panels that present new heroes. */
export const recruitment = feature({
  /** Kinds of draws. */
  // “限时招募” “已招募…”
  logValues: { [LogKinds.draw]: (value) => getLanguage(value === '4' ? 1005346 : 1002919 + Number(value)) },
  windows: { [UI_ID_RECRUIT]: { view: () => new views.RecruitModel(), calls: () => RecruitData.instance.canNote } },
  firstLook: [
    {
      gates: [Functions.tavern],
      ask() {
        // Heroes whom the player has got before this don't count as new in the window.
        RecruitData.instance.initNewHero();
        MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitInfoEvent());
        MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitHeroInfoEvent());
      },
    },
  ],
  showHeroes: (...drawn) => RecruitDrawPanel.instance.show(...drawn),
  showLost: (reward) => RecruitLosePanel.instance.show(reward as Parameters<RecruitLosePanel['show']>[0]),
});
