/*
 * Shows a strip of days with a gift each, and below it the chosen day's rewards with a button to
 * claim them. Opening the panel dispatches Activity1Event, and a change of active1Update runs
 * update, which fills the strip, chooses a day and waits for the next one. Taps go through choose
 * to showDay, which marks the card, lists the rewards and picks the button. Days are indexes into
 * welcome, counted from 0, while signDays is the number that have come; a signDays of 0 is treated
 * as all of them having come.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { UI_ID_WELFARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { timeLeft, timeUntil } from '../../core/time/countdown';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, filledBy, GAP, PADDING, paper, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import type { ShopVo } from '../../shop/tables';
import { ABOVE_TABS, BELOW_BANNER, eventHead, showHead } from '../../widgets/events/EventPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { slideTo } from '../../widgets/heroes/heroStrip';
import { ActivityData } from '../hub/ActivityData';
import { WelfareData } from './WelfareData';
import { Activity1Event, ActivityReward1Event } from './WelfareEvents';

/**
 * A function, so that the instance is fetched at each use and not while the module loads.
 */
const state = () => WelfareData.instance;
const isClaimed = ({ id }: ShopVo): boolean => state().signGiftReward.includes(id);

/** Height of the chosen day's rewards and the button. */
const GIFT_HEIGHT = 204;
/** Days before this one are in view without scrolling. */
const FIRST_HIDDEN = 4;
const DAY_WIDTH = 140;
/** Height of a day's picture for each pixel of its width. */
const PICTURE_SHAPE = 150 / 240;
/** Milliseconds after midnight at which the server surely knows the new day. */
const LEEWAY = 3 * SECOND;

const across = { left: 8, right: 8 } as const;
const middle = { ...across, align: 'center', fit: true } as const;
const Active1RenderSkin = skin(
  'Active1RenderSkin',
  { touchChildren: false },
  card('ground'),
  label('day', { look: 'onPaper', y: 12, ...middle }),
  image('bg', { source: `wares${Halls.firstDays}_json.ground`, ...across, top: 46, bottom: 94 }),
  image('pic', { ...across, bottom: 98 }),
  label('nameLb', { look: 'noteOnPaper', bottom: 62, ...middle }),
  image('lq', { source: 'kit_json.claimed', centerX: 0, bottom: 4, scaleX: 0.8, scaleY: 0.8 }),
  label('lq0', { look: 'noteOnPaper', bottom: 22, ...middle, textId: 1004738 /* 明天就到 */ }),
  label('lq1', { look: 'gainOnPaper', bottom: 22, ...middle, textId: 1006114 /* 可领取 */ }),
);

/** A day with its gift. */
class Active1Render extends skinned(ListRenderer<ShopVo>, Active1RenderSkin) {
  constructor() {
    super();
    // The days fill the rest of the paper.
    const height = filledBy(1, BELOW_BANNER + ABOVE_TABS + GIFT_HEIGHT + 2 * PADDING);
    assign(this, { width: DAY_WIDTH, height });
  }

  protected override childrenCreated(): void {
    // The picture is 8 pixels narrower than the card on either side, so a card of 140 gives a
    // height of 124 * 150 / 240 = 77.5.
    this.pic.height = (this.width - 16) * PICTURE_SHAPE;
  }

  protected refresh(): void {
    const { signDays } = ActivityData.instance;
    // The card knows just its gift, so the day comes from the gift's place in welcome. The gifts
    // must therefore be the same objects as in that array.
    const day = state().welcome.indexOf(this.data);
    const isDone = isClaimed(this.data) || !signDays;
    // The day words are one text separated by commas. Index 0 picks the first word, which is then
    // set into the title.
    this.day.text = getLanguage(1004622 /* 第{0}天 */, getLanguage(1004623 /* 一,二,三,四,… */).split(',')[day]);
    this.pic.source = `wares${Halls.firstDays}_json.${day}`;
    this.bg.alpha = this.pic.alpha = isDone ? 0.5 : 1;
    this.nameLb.text = this.data.intro.replaceAll('[br]', '\n');
    this.nameLb.visible = !Main.is_ELO;
    this.lq.visible = isDone;
    // With a signDays of 3, the indexes 0 to 2 can be claimed, 3 comes tomorrow, and later ones
    // get no label.
    this.lq0.visible = !isDone && day === signDays;
    this.lq1.visible = !isDone && day < signDays;
    // Has to follow the line that sets lq.visible, because show reads it to choose between the
    // finished and the open card.
    this.show(false);
  }

  show(isChosen: boolean): void {
    this.ground.source = isChosen ? cards.chosen : this.lq.visible ? cards.done : cards.open;
  }
}

/**
 * Both buttons share this place, so showDay must never make the two visible together.
 */
const buttonPlace = { centerX: 0, bottom: PADDING, width: 240, height: 68 } as const;
const Active1Skin = skin(
  'Active1Skin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    scrollList('bar', 'list', {
      left: PADDING,
      right: PADDING,
      top: PADDING,
      bottom: GIFT_HEIGHT + PADDING,
      itemRenderer: () => Active1Render,
      layout: row({ hgap: GAP }),
    }),
    scrollList('giftBar', 'gifts', {
      centerX: 0,
      bottom: 96,
      height: 92,
      itemRenderer: () => BossRWRender,
      layout: row({ hgap: 12 }),
    }),
    button('btn', { ...buttonPlace, kind: 'claim', textId: 1006001 /* 领取 */ }),
    button('btn0', { ...buttonPlace, kind: 'claim', enabled: false, textId: 1004709 /* 已领取 */ }),
  ),
);

/** A gift for each of the first seven days. The player looks at any day, and claims those that have come. */
export class Active1 extends skinned(UIPanel, Active1Skin) {
  /**
   * Index into welcome of the day on display. The claim button reads it at the tap and sends that
   * gift's id, not the index.
   */
  private chosen = 0;
  private stopWaiting?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    showHead(this, Halls.firstDays, 'sevenDays');
    this.say.text = getLanguage(1004624 /* 第七天，请一位圣… */);
    this.list.on(TAP, this.choose, this);
    this.btn.on(TAP, () => {
      MvcEventDispatcher.dispatch(UI_ID_WELFARE, new ActivityReward1Event({ num: state().welcome[this.chosen].id }));
    });
    this.display(state(), ['active1Update'], this.update);
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_WELFARE, new Activity1Event());
  }

  private update(): void {
    const { welcome, signGiftUpdateTime } = state();
    this.list.dataProvider = welcome;
    // Chooses the first day not yet claimed. When all are claimed, findIndex gives -1, and the
    // maximum turns that into day 0.
    this.showDay(
      Math.max(
        0,
        welcome.findIndex((gift) => !isClaimed(gift)),
      ),
    );
    // Ends the wait of an earlier update first, or each update would add another running tick.
    this.stopWaiting?.();
    if (timeLeft(signGiftUpdateTime)) this.stopWaiting = this.tick(() => this.renew());
    // Passes the day before the chosen one, index 4 for a chosen 5, so that the player also sees
    // what came before. The step is a card's width plus the gap.
    if (this.chosen >= FIRST_HIDDEN) this.after(60, () => slideTo(this.bar, this.chosen - 1, DAY_WIDTH + GAP));
  }

  /** Asks again when the next day has come. */
  private renew(): void {
    // Past the time, timeUntil turns negative, so the request goes out once at least three seconds
    // have gone by.
    if (timeUntil(state().signGiftUpdateTime) > -LEEWAY) return;
    // Stops the tick before asking, as otherwise it would ask again on each tick until the answer
    // arrived.
    this.stopWaiting?.();
    this.show();
  }

  private choose({ target }: Touch): void {
    // A tap between two cards finds no card and leaves the choice as it is.
    const gift = closest(target, Active1Render)?.data;
    if (gift) this.showDay(state().welcome.indexOf(gift));
  }

  /**
   * Needs a valid index, since it reads the gift's reward without a check. It changes nothing but
   * the display, so the player can look at days that have not come.
   */
  private showDay(day: number): void {
    const { signDays } = ActivityData.instance;
    const gift = state().welcome[day];
    const hasCome = day < signDays || !signDays;
    this.chosen = day;
    for (const cell of this.list.cellsOf(Active1Render)) cell.show(cell.data === gift);
    const rewards = getRewards(gift.reward);
    this.gifts.dataProvider = rewards;
    // Each reward takes a step of 102, and the gap of 12 after the last is taken off: 3 rewards
    // give 294. The exact width keeps the row in the middle.
    this.giftBar.width = rewards.length * 102 - 12;
    // For a day that has not come, both conditions fail and no button is shown.
    this.btn.visible = hasCome && !isClaimed(gift);
    this.btn0.visible = hasCome && isClaimed(gift);
  }
}
