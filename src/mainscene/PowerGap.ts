import { getLanguage } from '../core/text/LanguageManager';
import { well } from '../core/ui/style';
import { AutoUtil } from '../core/util/AutoUtil';
import { label } from '../engine/kit';
import { nextRiddle } from '../player/lineUp/riddles';
import { RoleData } from '../player/RoleData';
import type { MainScenePanel } from './MainScenePanel';

/** Lies on the upper edge of the button that leads to the boss. */
export const gapPart = well(
  'gapGroup',
  { x: 226, y: 180, width: 188, height: 32, visible: false, touchEnabled: false, touchChildren: false },
  label('gapLb', { size: 20, x: 8, y: 3, width: 172, align: 'center', fit: true }),
);

/** After a defeat: how much power is missing to beat the stage's boss, until it is there. */
export class PowerGap {
  constructor(private its: MainScenePanel) {
    its.watch(RoleData.instance, ['enough', 'power', 'autoFight'], () => this.show());
  }

  show(): void {
    const { gapGroup, gapLb } = this.its;
    const { enough, power, autoFight } = RoleData.instance;
    // Where another line-up wins, power isn't what is missing.
    gapGroup.visible = enough > 0 && !autoFight && !nextRiddle();
    if (!gapGroup.visible) return;
    const missing = enough - power;
    gapLb.text =
      missing > 0
        ? getLanguage(1012450 /* 还差{0}战力 */, AutoUtil.getNumberStr1(missing))
        : getLanguage(1012451 /* 这回能赢！ */);
    gapLb.look = missing > 0 ? 'count' : 'gain';
  }
}
