/*
 * Registers the awakening window, its button and its controller. The button and the window both
 * ask `RoleAwakenData`: the button for its note, the window for a hero of sufficient grade before
 * it opens. A refusal raises a message, so a tap never ends in silence.
 */
import { Functions } from '../../config/functions';
import { UI_ID_HEROAWAKEN } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { ErrorCode } from '../../core/text/ErrorCode';
import { Buttons } from '../../core/ui/places';
import { GuideManager } from '../../widgets/GuideManager';
import { RoleAwakenController } from './RoleAwakenCommands';
import { RoleAwakenData } from './RoleAwakenData';
import { LEAST_AWAKENED_GRADE } from './rules';

/**
 * Loaded on demand; `view` reads the module only when it has to build the window.
 */
const views = later(() => import('./RoleAwakenModule'));

const NOBODY = 100137 /* 上阵红色品质的英… */;

/** Awakening and soaring of heroes. */
export const awakening = feature({
  windows: {
    [UI_ID_HEROAWAKEN]: {
      view: () => new views.RoleAwakenModule(),
      gate: Functions.awakening,
      isReady() {
        // Without a hero the grade counts as 0, which refuses the window like a grade too low.
        const { quality = 0 } = RoleAwakenData.instance.getFristHero() ?? {};
        if (quality < LEAST_AWAKENED_GRADE) ErrorCode.addCode(NOBODY);
        return quality >= LEAST_AWAKENED_GRADE;
      },
    },
  },
  controllers: [RoleAwakenController],
  buttons: {
    [Buttons.awakening]: {
      way() {
        RoleAwakenData.instance.bol = true;
        GuideManager.show(`1,${UI_ID_HEROAWAKEN},0`);
      },
      note() {
        const { awaken, soarBol, shhBol } = RoleAwakenData.instance;
        return awaken || soarBol || shhBol;
      },
    },
  },
});
