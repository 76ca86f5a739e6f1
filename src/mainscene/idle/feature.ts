import { Attempts } from '../../config/attempts';
import { CORE, POP_ID_IDLE } from '../../core/constants';
import { feature } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RoleData } from '../../player/RoleData';
import {
  GuaJiRwChxCommand,
  GuaJiRwCommand,
  GuaJiRwLqCommand,
  GuaJiRwLqCommand1,
  GuajiExpRoleUpCommand,
} from './GuaJiCommands';
import { GuaJiRwChxEvent, GuaJiRwEvent, GuaJiRwLqEvent, GuaJiRwLqEvent1, GuajiExpRoleUpEvent } from './GuaJiEvents';
import { GuaJiPopTips } from './GuaJiPopTips';
import { GuaJiRwPanel1 } from './GuaJiRwPanel1';

/** What the heroes win while nobody looks. */
export const idle = feature({
  core: [
    [GuaJiRwEvent, GuaJiRwCommand],
    [GuaJiRwChxEvent, GuaJiRwChxCommand],
    [GuaJiRwLqEvent, GuaJiRwLqCommand],
    [GuaJiRwLqEvent1, GuaJiRwLqCommand1],
    [GuajiExpRoleUpEvent, GuajiExpRoleUpCommand],
  ],
  pushes: { GuaJiRwEvent, GuajiExpRoleUpEvent },
  popups: { [POP_ID_IDLE]: () => void GuaJiRwPanel1.instance.show() },
  attempts: { [Attempts.quickClaims]: { told: () => RoleData.instance.quickChange++ } },
  firstLook: { idle: () => MvcEventDispatcher.dispatch(CORE, new GuaJiRwChxEvent()) },
  showIdleRewards: () => GuaJiRwPanel1.instance.show(),
  showLowLevel: (level) => GuaJiPopTips.instance.show(level),
});
