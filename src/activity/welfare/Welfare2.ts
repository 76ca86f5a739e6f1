/*
 * Lets the player take back missed rewards, either half of them for free or all of them for gold.
 * Showing the panel dispatches Welfare2Event; WelfareCommands stores the reply in WelfareData and
 * raises `ziyuanUpdate`, on which `update` redraws the list, the price and the buttons. Taps go
 * through `takeFree` or `takePaid`, whose reply raises the same counter. While the end time lies
 * ahead, a tick waits for it and then asks again.
 */
import { getRewards } from '../../config/formats/rewards';
import { RedDots } from '../../config/redDots';
import { UI_ID_WELFARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { getLanguage } from '../../core/text/LanguageManager';
import { timeLeft, timeUntil } from '../../core/time/countdown';
import { cellWith } from '../../core/ui/ListRenderer';
import { card, footPrint, PADDING, paper, rowList, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS, BELOW_BANNER, eventHead } from '../../widgets/events/EventPanel';
import { BossRWRender, small } from '../../widgets/goods/itemCells';
import { ResourceZHHDefinition } from './tables';
import { WelfareData } from './WelfareData';
import { Welfare2Event, Welfare2RewardEvent } from './WelfareEvents';

const state = () => WelfareData.instance;
/**
 * No offer may have the id 0, because Welfare2RewardCommand reads a `code` of 0 as every offer
 * that is still open.
 */
const ALL_OFFERS = 0;

/** Takes half of the missed rewards for free, or all of them for gold. */
const takeFree = (code: number): void =>
  MvcEventDispatcher.dispatch(UI_ID_WELFARE, new Welfare2RewardEvent({ code, code1: 0 }));
/**
 * The price comes as a function, so that it is worked out at the tap and not when the button gets
 * its handler. `take` is only handed to the Alert; without enough gold, not even that happens.
 */
function takePaid(code: number, price: () => number): void {
  const take = () => MvcEventDispatcher.dispatch(UI_ID_WELFARE, new Welfare2RewardEvent({ code, code1: 1 }));
  if (RoleData.instance.isGoldEnough(price())) Alert.instance.showGoldTip(price, take);
}

const Welfare2RenderSkin = skin(
  'Welfare2RenderSkin',
  { width: 584, height: 116 },
  card('ground'),
  label('source', { look: 'onPaper', x: 16, y: 8, width: 260, fit: true }),
  // “免费得一半”
  label('lb1', { look: 'noteOnPaper', right: 18, y: 10, width: 270, align: 'right', textId: 1004719, fit: true }),
  scrollList('bar', 'list', {
    x: 16,
    y: 40,
    width: 286,
    height: 70,
    itemRenderer: small(BossRWRender, 0.74),
    layout: row({ hgap: 5 }),
  }),
  button('freeBtn', { x: 308, y: 42, width: 96, kind: 'second', textId: 1004717 /* 免费 */ }),
  button('paidBtn', { x: 410, y: 42, width: 162, kind: 'claim' }),
);

class Offer extends cellWith(Welfare2RenderSkin)<[id: number, reward: string]> {
  protected override childrenCreated(): void {
    // The handlers are set once, so they read the id from `this.data` at the tap and follow the
    // offer that the cell holds by then.
    this.freeBtn.on(TAP, () => takeFree(this.data[0]));
    this.paidBtn.on(TAP, () => takePaid(this.data[0], () => state().getGold(this.data[0])));
  }

  protected refresh(): void {
    const [id, reward] = this.data;
    this.source.text = ResourceZHHDefinition.instance.getVo(id).name;
    this.list.dataProvider = getRewards(reward);
    this.paidBtn.icon = 'gold_png';
    this.paidBtn.text = `${getLanguage(1004718 /* 全额 */)} ${state().getGold(id)}`;
  }
}

/**
 * The buttons reach up to 26 + 68 = 94 from the bottom. The list and the picture end at 106, which
 * leaves a gap of 12, so a change of height here needs a change there too.
 */
const buttonPlace = { bottom: 26, width: 272, height: 68 } as const;

const Welfare2Skin = skin(
  'Welfare2Skin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    image('town', { ...footPrint, bottom: 106 }),
    rowList('bar', 'list', { top: PADDING, bottom: 106, itemRenderer: () => Offer }),
    button('allFreeBtn', { left: 28, ...buttonPlace, kind: 'second', textId: 1004720 /* 全部免费找回 */ }),
    button('allPaidBtn', { right: 28, ...buttonPlace, kind: 'main' }),
  ),
);

/**
 * The rewards that the player has missed yesterday, each alone or all together. Half of them is free, and everything
 * costs gold.
 */
export class Welfare2 extends skinned(UIPanel, Welfare2Skin) {
  /**
   * Ends the running tick. It is not cleared after use, so `update` may call it once more after
   * `renew` has.
   */
  private stopWaiting?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.banner.source = 'banner_recall_png';
    this.say.x = 340;
    this.say.text = getLanguage(1004719 /* 免费得一半 */);
    this.timeGround.visible = false;
    this.display(state(), ['ziyuanUpdate'], this.update);
    this.list.on(TAP, showTappedItem);
    this.allFreeBtn.on(TAP, () => takeFree(ALL_OFFERS));
    this.allPaidBtn.on(TAP, () => takePaid(ALL_OFFERS, () => state().getZiYuanGold()));
  }

  override show(): void {
    super.show();
    this.ask();
  }

  private ask(): void {
    MvcEventDispatcher.dispatch(UI_ID_WELFARE, new Welfare2Event());
  }

  /** Asks for the next offer, one second after the present one has ended. */
  private renew(): void {
    // With an end at 10,000 ms, a tick at 10,400 gives -400 and goes on waiting, while one at
    // 11,000 gives -1,000 and asks.
    if (timeUntil(state().resBackUpdateTime) > -SECOND) return;
    // Without this, each further tick would ask again until the reply has brought a new end time.
    this.stopWaiting?.();
    this.ask();
  }

  private update(): void {
    const { canBackReward, resBackUpdateTime } = state();
    // The list is also empty before the first reply, so until then the picture shows and both
    // buttons are disabled.
    const isOver = canBackReward.length === 0;
    this.list.dataProvider = canBackReward;
    this.town.visible = isOver;
    for (const part of [this.allFreeBtn, this.allPaidBtn]) part.enabled = !isOver;
    this.allPaidBtn.icon = isOver ? undefined : 'gold_png';
    const price = isOver ? '' : ` ${state().getZiYuanGold()}`;
    this.allPaidBtn.text = getLanguage(1004721 /* 全额找回 */) + price;
    // `update` runs after each reply and each claim, so the former tick must end first, or several
    // would run side by side.
    this.stopWaiting?.();
    if (timeLeft(resBackUpdateTime)) this.stopWaiting = this.tick(() => this.renew());
    // An end time of 0 means that no reply has come yet, and then an empty list doesn't prove that
    // everything was taken. The tab in feature.ts is on only while this dot is lit, so deleting
    // the dot takes the tab away as well.
    if (isOver && resBackUpdateTime) HongDianData.instance.delHongdian(RedDots.missed);
  }
}
