import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { CORE, POP_ID_IDLE } from '../../core/constants';
import { feature } from '../../core/feature';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { clock } from '../../engine/clock';
import { RoleData } from '../../player/RoleData';
import {
  GuaJiRwChxCommand,
  GuaJiRwCommand,
  GuaJiRwLqCommand,
  GuaJiRwLqCommand1,
  GuajiExpRoleUpCommand,
} from './GuaJiCommands';
import { GuaJiRwChxEvent } from './GuaJiEvents';
import { GuaJiRwPanel1 } from './GuaJiRwPanel1';

/** Milliseconds for which the client waits for the server's message about idle time. After that it asks. */
const ASKING_DELAY = 300;
const askUnlessTold = () =>
  clock.after(
    ASKING_DELAY,
    () => RoleData.instance.guajBol || MvcEventDispatcher.dispatch(CORE, new GuaJiRwChxEvent()),
  );

/** Idle time: what the heroes win while the player is away. */
export const idle = feature({
  popups: { [POP_ID_IDLE]: () => void GuaJiRwPanel1.instance.show() },
  controllers: [
    controller(CORE, GuaJiRwCommand, GuaJiRwChxCommand, GuaJiRwLqCommand, GuaJiRwLqCommand1, GuajiExpRoleUpCommand),
  ],
  attempts: { [Attempts.quickClaims]: { gate: Functions.quickIdle, told: () => RoleData.instance.quickChange++ } },
  firstLook: [{ gates: [Functions.idleRewards], ask: askUnlessTold }],
  showIdleRewards: () => GuaJiRwPanel1.instance.show(),
});
