import { Halls } from '../../config/halls';
import { UI_ID_BTWUXIANGM } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { RunningTime } from '../../core/time/RunningTime';
import { TimeUtil } from '../../core/time/TimeUtil';
import { single } from '../../engine/single';
import { MINUTE, SECOND } from '../../engine/units';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { GoodsMarks, markOf } from '../hub/ActivityData';
import { hallRecord } from './PackCommands';
import { wuxBTGMEvent } from './PackEvents';

// Gifts for time online, and a pack that comes with another gift.

const PACK_GROUP = 1;

/** The time online. The client counts it on from the last time that the server has sent. */
class Played {
  private lastTold = 0;
  private run = new RunningTime('up');

  get time(): number {
    const { time = 0 } = hallRecord(Halls.playedPacks) ?? {};
    if (time !== this.lastTold) this.run.seconds = time / SECOND;
    this.lastTold = time;
    return this.run.seconds * SECOND;
  }
}
const played = (): number => single(Played).time;

class Minutes extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    const left = goods.condition * MINUTE - played();
    const mark = markOf(goods);
    const state = mark === GoodsMarks.claimed ? 'claimed' : mark === GoodsMarks.due || left <= 0 ? 'due' : 'closed';
    return {
      text: `<font color="#28721a">GM：</font>${goods.intro}`,
      rewards: goods.reward,
      state,
      buttonPlace: state === 'closed' ? TimeUtil.format(left, true) : undefined,
      press: () => claim(goods),
    };
  }
}

export class wuxBTGMPanel1 extends EventPanel<ShopVo> {
  protected picture = 'online';
  protected override hasClock = false;
  protected row = Minutes;
  protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall);
  protected override says = () => `${getLanguage(1008126 /* 已在线 */)}${TimeUtil.formatDays(played())}`;

  override show(hall?: number): void {
    super.show(hall);
    this.tick(() => this.count());
    this.count();
  }

  private count(): void {
    MvcEventDispatcher.dispatch(UI_ID_BTWUXIANGM, new wuxBTGMEvent());
    this.say.text = this.says();
    // Updates the minutes that are left, and the gifts that can be claimed by now.
    for (const cell of this.list.cellsOf(Minutes)) {
      const { data } = cell;
      if (!markOf(data)) cell.data = data;
    }
  }
}

/** The pack, and below it the gifts for players who have bought it. */
class PackWithGift extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    const mark = markOf(goods);
    const isPack = goods.group === PACK_GROUP;
    const state =
      mark === GoodsMarks.claimed ? 'claimed' : mark === GoodsMarks.due ? 'due' : isPack ? 'open' : 'closed';
    return {
      text: isPack ? goods.name : goods.intro,
      rewards: goods.reward,
      state,
      rmb: state === 'open' ? goods.rmb : undefined,
      press: () => (state === 'due' ? claim : order)(goods),
    };
  }
}

export class wuxBTGMPanel2 extends EventPanel<ShopVo> {
  protected picture = 'dailyPacks';
  protected override hasClock = false;
  protected row = PackWithGift;
  protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall);
}
