/*
 * Shows rewards flying to their counters, one animation per reward, followed by a single sound for
 * the whole batch. Without a list it returns early and stays silent.
 */
import type { IItemDisplay } from '../../config/formats/display';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import { ShopBuyShowPanel } from '../../core/anim/ShopBuyShowPanel';
import { Data } from '../../core/mvc/data';
import { SoundManager } from '../../core/sound/SoundManager';
import { single } from '../../engine/single';

/** The chapter gauntlet. */
export class GgzjBattleData extends Data.with({ update: 0 }) {
  static get instance(): GgzjBattleData {
    return single(GgzjBattleData);
  }

  /** Lets rewards fly to where they are counted. Whatever gives something shows it in this way. */
  getRewardFromBack(rewards: IItemDisplay[] | undefined): void {
    if (!rewards) return;
    for (const reward of rewards) {
      const icon = `${reward.pic}_png`;
      // Gives 1 for copper and 2 for gold. Other goods give -1 + 1 = 0, as do rewards that aren't
      // a GoodsVo, and take the plain animation.
      const kind = reward instanceof GoodsVo ? ['copper', 'gold'].indexOf(reward.coding) + 1 : 0;
      if (kind > 0) ShopBuyShowPanel.show1(icon, reward.num, kind);
      else ShopBuyShowPanel.show(icon, reward.num);
    }
    SoundManager.instance.play('drop_mp3');
  }
}
