/*
 * Shows the chest for idle rewards on the main screen and lets dropped coins fly into it. Changes
 * in RoleData redraw the chest or its lock, while dropChange in WarData runs drop, which reads the
 * number and place of the coins there. A tap asks for the rewards if the function may be entered.
 */
import { DropHungUtil } from '../battle/stage/DropHungUtil';
import { WarData } from '../battle/WarData';
import { Functions } from '../config/functions';
import { WarType } from '../config/wars';
import { isOpen, mayEnter, tellFeatures } from '../core/feature';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { area, image } from '../engine/kit';
import { bundle } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { isChestFull } from './idle/idleRates';
import type { MainScenePanel } from './MainScenePanel';

export const chestPart = bundle(
  area('baoxiang1', { x: 73, y: 273, width: 100, height: 106 }),
  image('chestLock', { source: 'kit_json.lock', x: 143, y: 331, width: 34, height: 40, touchEnabled: false }),
);

/** The chest of the idle fight. Coins fly into it, and it opens when there is something to take. */
export class IdleChest {
  constructor(private screen: MainScenePanel) {
    screen.watch(RoleData.instance, ['quickChange'], () => this.show());
    screen.watch(RoleData.instance, ['dungeonId'], () => this.showLock());
    screen.watch(WarData.instance, ['dropChange'], () => this.drop());
    screen.baoxiang1.on(TAP, () => mayEnter(Functions.idleRewards) && tellFeatures('showIdleRewards'));
  }

  private showLock(): void {
    this.screen.chestLock.visible = !isOpen(Functions.idleRewards);
  }

  show(): void {
    this.showLock();
    const { baoxiang1 } = this.screen;
    const isFull = isChestFull();
    UIUtil.showMc(baoxiang1, isFull ? 'kelingqu' : 'bukelingqu', { name: 'chest', x: 50, y: 106, scale: 0.95 });
    // A full chest changes its look even while the function is closed, but this second clip needs
    // the function open too.
    const says = isFull && isOpen(Functions.idleRewards) ? 'kelingjiang' : '';
    UIUtil.showMc(baoxiang1, says, { name: 'kelingjiang', x: 124, y: 23 });
  }

  /** Called when a foe has fallen behind the main screen. Coins lie there in an arc, and then fly into the chest. */
  private drop(): void {
    const { warType, dropNum, dropX, dropY } = WarData.instance;
    if (warType !== WarType.TYPE0) return;
    const { grpMid, baoxiang1 } = this.screen;
    const from = grpMid.toLocal({ x: dropX, y: dropY });
    // Both ends of the flight are turned into grpMid's coordinates, as the coins are dropped
    // there. The point 50, 46 lies halfway across the chest's width of 100.
    const target = grpMid.toLocal({ x: 50, y: 46 }, baoxiang1);
    for (let k = 0; k < dropNum; k++) {
      const x = from.x - 60 + 8 * Math.random() + 16 * k;
      // For k from 0 to 6 the steps down are 0, 12, 24, 36, 24, 12, 0, so the middle one of seven
      // coins lies lowest.
      const y = from.y - 70 + 6 * Math.random() + 12 * (k > 3 ? 6 - k : k);
      DropHungUtil.drop(grpMid, x, y, target);
    }
  }
}
