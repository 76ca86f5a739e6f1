/*
 * Declares what the VIP part adds to the game: its window, its commands, an icon, an unlock, and
 * what happens on a new day or a restored link. The window's code is loaded through a dynamic
 * import, while the commands are imported directly. Gains of VIP experience arrive as a resource
 * and are written to RoleData and VipData.
 */
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { CORE, UI_ID_VIP } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { signOf } from '../../core/ui/places';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import { VipDefinition } from './tables';
import { VipController, VipInfoCommand } from './VipCommands';
import { VipData } from './VipData';
import { VipInfoEvent } from './VipEvents';

const views = later(() => import('./VipModule'));

const LAST_VIP = 15;

/** Asks for the used attempts again. They begin anew on each day, and may have changed while the link was lost. */
function askAgain(): void {
  // Object keys are strings, so they become numbers for the request. With no known attempts,
  // nothing is sent.
  const attempts = Object.keys(VipData.instance.timesList).map(Number);
  if (attempts.length) VipData.instance.reqNum(attempts);
}

/** VIP levels, and the attempts that they allow each day. */
export const vip = feature({
  windows: { [UI_ID_VIP]: { view: () => new views.VipModule() } },
  controllers: [VipController, controller(CORE, VipInfoCommand)],
  topIcons: {
    '0.1': {
      sign: () => signOf(Main.showGold, !VipData.instance.bol && isOpen(Functions.recharge)),
      way: `1,${UI_ID_VIP},0`,
      gate: Functions.recharge,
    },
  },
  unlocks: { [Functions.skipping]: () => VipData.instance.hasPrivilege(Attempts.skipping) },
  firstLook: [{ gates: [Functions.recharge], ask: () => MvcEventDispatcher.dispatch(CORE, new VipInfoEvent()) }],
  newDay: askAgain,
  linkRestored: askAgain,
  resources: {
    vip_exp({ itemId, number }) {
      RoleData.instance.vip = itemId;
      const data = VipData.instance;
      data.vipExp = number;
      // Without a VIP record, only the level and the experience are kept, and the counter stays.
      if (!data.Vip) return;
      assign(data.Vip, { level: itemId, exp: number });
      // Level 4 reads row 5, which is its own row, as ids are one above the level. At level 15 the
      // old `next_level` stays.
      if (itemId < LAST_VIP) data.Vip.next_level = VipDefinition.instance.getVo(itemId + 1).next_level;
      data.update++;
    },
  },
});
