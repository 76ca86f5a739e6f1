/*
 * Lays out a column of buttons at the left of the main screen and binds them to payment, the app
 * and the testers' tools. The constructor settles what depends on the channel and the
 * configuration. What can change during play is left to show(), which runs again whenever the
 * recharged amount changes.
 */
import { Functions } from '../config/functions';
import { Consoles } from '../console/Consoles';
import { UI_ID_MONIZHD } from '../core/constants';
import { isOpen } from '../core/feature';
import { getConfig } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { TAP } from '../engine/component';
import { button, image } from '../engine/kit';
import { bundle } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { ShopData } from '../shop/ShopData';
import { visit } from '../widgets/visit';
import type { MainScenePanel } from './MainScenePanel';

/**
 * Rows are 56 apart, 48 for a button and 8 for the gap. A hidden button leaves its place empty.
 */
export const channelParts = bundle(
  button('svipBtn', { kind: 'second', text: 'SVIP', x: 4, y: 540, width: 96, height: 48, visible: false }),
  button('payBtn', { kind: 'second', x: 4, y: 596, width: 96, height: 48 }),
  button('dashboard', { kind: 'second', textId: 1018720 /* 账号 */, x: 4, y: 652, width: 96, height: 48 }),
  image('age', { source: '2_json.age', x: 12, y: 708 }),
  button('ssBtn', { kind: 'second', textId: 1018721 /* 测试 */, x: 4, y: 428, width: 96, height: 48 }),
  button('zhdBtn', { kind: 'second', textId: 1018722 /* 模拟 */, x: 4, y: 484, width: 96, height: 48 }),
);

/** Buttons that only some channels have, and those for testers. */
export class ChannelControls {
  constructor(private screen: MainScenePanel) {
    screen.ssBtn.visible = screen.zhdBtn.visible = !!getConfig('consoles');
    screen.payBtn.visible = screen.age.visible = Main.is_ELO;
    screen.dashboard.visible = Main.is_ELO && !globalThis.isH5;
    screen.ssBtn.on(TAP, () => Consoles.instance.show());
    screen.zhdBtn.on(TAP, () => visit(`1,${UI_ID_MONIZHD},0`));
    screen.svipBtn.on(TAP, () => Main.startFun('ornUseSvip'));
    screen.dashboard.on(TAP, () => Main.sendToApp('dashboard'));
    screen.payBtn.on(TAP, () => {
      // The shop shares buyId, so an earlier choice there is cleared before a payment that names
      // no goods.
      ShopData.instance.buyId = 0;
      Main.pay({});
    });
    screen.watch(RoleData.instance, ['recharge_amount'], () => this.show());
    if (Main.VERSION(Main.PF_KAV)) Main.startFun('arriveFirstSceneLog');
  }

  show(): void {
    this.screen.payBtn.text = RoleData.instance.recharge_amount;
    // The value may be text or absent: '1' counts as 1, while undefined becomes NaN and keeps the
    // button hidden.
    this.screen.svipBtn.visible = isOpen(Functions.firstRecharge) && Number(Main.loginVars.ornSvip) === 1;
  }
}
