/*
 * Fills a grade card with one mine's row: its name, scene, reward, price and a digging miner. The
 * same card serves for sale and for a mine already found. The latter hides the offer and is
 * shorter, and `refresh` reads that visibility to decide about the light.
 */
import { HdAddData } from '../../../activity/periods/HdAddData';
import { getRewards } from '../../../config/formats/rewards';
import { GRADES } from '../../../config/grades';
import { Periods } from '../../../config/periods';
import { getLanguage } from '../../../core/text/LanguageManager';
import { UIUtil } from '../../../core/util/UIUtil';
import { part } from '../../../engine/skin';
import { RoleData } from '../../../player/RoleData';
import { GRADE_CARD, GradeCard } from '../../../widgets/modes/GradeCard';
import { gradeOf } from '../../../widgets/modes/grades';
import type { YewaiVo } from '../tables';
import { gradeName, showMiner } from './miner';

/** A mine that the player can begin, with its rewards and its price. */
export class YewaiMaiRender extends GradeCard<YewaiVo> {
  /** Whether the player has found this mine, so that it is free. */
  set isFound(isFound: boolean) {
    // Set this before the card gets its data, because `refresh` takes the visibility of the offer
    // as the sign that the mine is for sale.
    this.offer.visible = !isFound;
    this.height = isFound ? GRADE_CARD.found : GRADE_CARD.height;
  }

  protected refresh(): void {
    const { id, plunder, base_reward, ...mine } = this.data;
    // The row's other fields, such as the price, pass through the spread. It comes first, so that
    // the grade's name replaces the name in the table.
    this.showOffer({
      ...mine,
      type: id,
      name: gradeName(id),
      scene: `217_json.mine${gradeOf(id)}`,
      reward: base_reward,
      note: gradeOf(id) === GRADES ? getLanguage(1002819 /* 没有人… */) : getLanguage(1002818 /* 可能被… */, plunder),
      act: getLanguage(1002827 /* 采矿 */),
      bonus: HdAddData.instance.getState1(Periods.mines),
    });
    const [cost] = getRewards(mine.price);
    // A missing price counts as 0, so a free mine on offer lights up even for a player without
    // gold. A found mine does not.
    const canBuy = this.offer.visible && (cost?.num ?? 0) <= RoleData.instance.gold;
    UIUtil.showMc(this, canBuy ? 'caikuangxuanzhong' : '', {
      name: 'light',
      x: GRADE_CARD.width / 2,
      y: GRADE_CARD.height / 2,
      scale: 1.3,
    });
    showMiner(this.stand, id, { x: 108, y: 126, scale: 0.72, digs: true });
  }
}
export const mineCard = part(YewaiMaiRender);
