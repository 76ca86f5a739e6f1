import { getRewards } from '../../config/formats/rewards';
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { card, cards, GAP, scrollList } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { Image } from '../../engine/image';
import { button, image, label, progressBar, richLabel } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { bundle, setProps, skin } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { HeroVo } from '../../player/hero/HeroVo';
import { showTappedItem } from '../dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../dialogs/ShowRwPanel';
import { showFigure } from '../heroes/figure';
import { showDetail } from '../heroes/heroCells';
import { BossRWRender, FRAME_SIZE, frameOf, type ItemCell, type ItemRecord, ownGlow, small } from './itemCells';
import { dropPrice, moneyPrice, showPrice } from './price';
import { tag } from './Tag';

/** What a row shows. */
export interface Claim {
  /** What the player has to do for the reward. It may have tags. */
  text: string;
  /** The rewards, as the tables write them. */
  rewards: string;
  /** The player's progress, and the goal. Without a goal there is no bar. */
  now?: number;
  goal?: number;
  /** 'due' can be claimed, 'claimed' was claimed, 'open' can be worked for or bought, and 'closed' can't yet. */
  state: 'due' | 'claimed' | 'open' | 'closed';
  /**
   * The text on the button, or its id. Each state has a usual one. A 'closed' row without a text shows a lock. The
   * button of a 'claimed' row is disabled, and without a text there is a stamp in its place.
   */
  buttonPlace?: string | number;
  /** The price, which the button shows before its text: goods, or money. Prices in money have a usual text. */
  price?: IItemDisplay;
  rmb?: number;
  /** How often the player has had the reward, and how often players can have it. */
  limit?: string;
  /** A mark for goods that are cheaper, such as -20% or 8折. */
  offer?: string;
  /** The number of the picture in a shop window. By default it is the number of the row. */
  ware?: number;
  /** The grade of the goods in a shop window. Their ground, frame and light follow it. */
  grade?: number;
  /** Called when the player taps the button. */
  press?: () => void;
}

const CLAIM = 1000166 /* 领取 */;
const GO = 1000167 /* 前往 */;
const GIFT_SCALE = 0.82;
/** Additional height of a narrow row if the price stands below the rewards. */
const PRICE_HEIGHT = 56;
/** Pixels from one reward to the next. */
const GIFT_ROOM = 81;
/** Pixels between two rewards. */
const GIFT_GAP = 7;
/** Pixels beside the parts of a narrow row. */
const SIDE_MARGIN = 14;
/**
 * Top of the shop window, and its distance from the foot of the row, with rewards below it and without. Then the size
 * of the goods in it, and the scale of the rewards below.
 */
const [WINDOW_TOP, WINDOW_FOOT, CLOSED_FOOT] = [42, 140, 76];
const WARE_SIZE = { width: 240, height: 150 };
const WINDOW_GIFT = 0.79;
/** The size of the frame that shows the grade of the goods. */
const GRADE_FRAME = 128;
/** The share of the window's height for a hero. Weapons reach above the head. */
const HERO_SHARE = 0.72;
/** Distance of the button from the foot of the row. */
const WINDOW_DEED = 54;
/**
 * A row with a shop window has room for this many rewards. If there are more, half a reward at the edge shows that the
 * strip can be pulled.
 */
const GIFTS_IN_VIEW = 4;
export const CLAIM_ROW = { width: 584, height: 132 };

/** The parts of a row, for skins that add more. */
export const claimRow = bundle(
  card('ground'),
  richLabel('caption', { look: 'onPaper', x: 16, y: 11, width: 360, fit: true }),
  progressBar('bar', { x: 384, y: 14, width: 184, height: 24 }),
  label('limitLb', { look: 'noteOnPaper', x: 412, y: 14, width: 168, align: 'center', fit: true }),
  scrollList('giftBar', 'gifts', {
    x: 16,
    y: 46,
    width: 396,
    height: 78,
    layout: row({ hgap: GIFT_GAP }),
  }),
  label('note', { look: 'noteOnPaper', x: 420, y: 64, width: 152, align: 'center', fit: true }),
  button('btn', { x: 424, y: 46, width: 144, kind: 'claim' }),
  image('claimed', { source: 'kit_json.claimed', x: 448, y: 44, touchEnabled: false }),
  image('lock', { source: 'kit_json.lock', x: 474, y: 56, width: 44, height: 50, touchEnabled: false }),
  tag('offer', { x: 8, y: 40, width: 56 }),
);
const ClaimRowSkin = skin('ClaimRowSkin', CLAIM_ROW, claimRow);

/**
 * Base of the rows that give a reward for something, with a button for the next step. A subclass only says what to
 * show:
 *
 *     class LevelGift extends ClaimRow<ShopVo> {
 *       protected claimOf = (goods: ShopVo): Claim => ({ text, rewards: goods.reward, now, goal, state, press: () => … });
 *     }
 */
export abstract class ClaimRow<T = any> extends cellWith(ClaimRowSkin)<T> {
  /** The index in the list. The list sets it. */
  itemIndex = 0;
  private claim!: Claim;
  private hasCentredGifts = false;
  private deedAt = 46;
  private priceAt = 62;
  /** For rows with a shop window: the sheet with the pictures of the goods, and the picture on show. */
  private wares = '';
  private ware?: Image;
  private window?: Image;
  private frame?: Image;
  private opens = false;
  /** Whether a hero among the rewards stands in the window. A tap then opens the hero's sheet. */
  protected hasHeroes = false;
  private hero?: HeroVo;
  /** The class of the cells for the rewards. */
  protected gift: new () => ItemCell = BossRWRender;

  protected abstract claimOf(data: T): Claim;

  protected override childrenCreated(): void {
    this.btn.on(TAP, () => this.claim.press?.());
    this.gifts.itemRenderer = small(this.gift, GIFT_SCALE);
    this.gifts.on(TAP, showTappedItem);
  }

  /** Makes the row half as wide, for two side by side. A high row has room for up to three rewards, others for one. */
  narrow(isHigh: boolean): this {
    const width = (CLAIM_ROW.width - GAP) / 2;
    const below = isHigh ? PRICE_HEIGHT : 0;
    assign(this, { width, height: CLAIM_ROW.height + below });
    // In a high row, the limit stands beside the name, and the price below the rewards.
    this.caption.width = width - (isHigh ? 144 : 32);
    this.giftBar.width = 84;
    this.hasCentredGifts = isHigh;
    assign(this.limitLb, isHigh ? { x: width - 114, y: 17, width: 102, size: 16, align: 'right' } : { x: 108, y: 46 });
    assign(this.btn, isHigh ? { x: SIDE_MARGIN, width: width - 2 * SIDE_MARGIN } : { x: width - 154 });
    assign(this.claimed, { x: width - 134, y: 44 + below });
    this.priceAt = 74 + below;
    assign(this.note, { x: this.btn.x, y: this.priceAt + 6, width: this.btn.width });
    return this;
  }

  /**
   * Makes the row half as wide, and high enough for a shop window with the goods above the rewards. With `opens`, the
   * window takes the place of the rewards, and a tap on it lists them.
   */
  exhibit(wares: string, height: number, opens = false): this {
    this.narrow(true);
    const { width } = this;
    this.wares = wares;
    this.height = height;
    this.opens = opens;
    this.giftBar.visible = !opens;
    this.window = setProps(new Image(), { x: 8, y: WINDOW_TOP, width: width - 16 });
    this.ware = new Image();
    for (const [k, picture] of [this.window, this.ware].entries()) {
      this.addChildAt(picture, k + 1).touchEnabled = opens;
      picture.on(TAP, () => {
        const title = getLanguage(1006309 /* 礼包内容 */);
        if (this.hero) showDetail(this.hero);
        else ShowRwPanel.instance.show(this.claim.rewards, { title, isPreview: true });
      });
    }
    this.btn.height = WINDOW_DEED;
    this.deedAt = this.priceAt = height - WINDOW_DEED - 12;
    assign(this.bar, { x: width - 128, width: 118 });
    assign(this.note, { x: SIDE_MARGIN, y: this.deedAt + 15, width: width - 2 * SIDE_MARGIN });
    for (const mark of [this.claimed, this.lock]) {
      mark.position.set((width - mark.width) / 2, this.deedAt + (WINDOW_DEED - mark.height) / 2);
    }
    return this;
  }

  protected refresh(): void {
    this.claim = this.claimOf(this.data);
    const { text, rewards, now = 0, goal, state, buttonPlace, price, rmb, limit, offer } = this.claim;
    this.caption.markup = text;
    const gifts = getRewards(rewards);
    // The window comes first, as cells choose the size of the amount by their scale.
    if (this.ware && this.window) this.fillWindow(this.ware, this.window, gifts);
    if (this.hasCentredGifts) this.centreGifts(gifts.length);
    this.gifts.dataProvider = gifts;
    this.bar.visible = goal !== undefined;
    if (goal !== undefined) {
      assign(this.bar, { maximum: goal, value: now, text: `${now}/${goal}` });
      this.bar.fill = now >= goal ? 'green' : 'gold';
    }
    const isClaimed = state === 'claimed';
    this.ground.source = isClaimed ? cards.done : cards.open;
    this.claimed.visible = isClaimed && !buttonPlace;
    this.claimed.source = price || rmb ? 'kit_json.soldOut' : 'kit_json.claimed';
    this.btn.visible = isClaimed ? !!buttonPlace : state !== 'closed';
    this.btn.enabled = !isClaimed;
    if (this.ware) setGrey(this.ware, this.btn.visible && isClaimed);
    const isClosed = state === 'closed';
    this.lock.visible = isClosed && !buttonPlace;
    this.note.text = isClosed && buttonPlace ? this.deed : '';
    this.limitLb.text = limit;
    this.offer.text = offer;
    this.btn.kind = price ? 'price' : rmb ? 'pay' : state === 'due' ? 'claim' : 'second';
    dropPrice(this.btn);
    this.btn.y = price ? this.priceAt : this.deedAt;
    const ownText = buttonPlace ? this.deed : undefined;
    if (price && !isClaimed) showPrice(this.btn, price, ownText);
    else if (rmb && !isClaimed) moneyPrice(this.btn, rmb, ownText);
    else if (this.btn.visible) this.btn.text = this.deed;
  }

  private centreGifts(count: number): void {
    const { width, giftBar } = this;
    const scale = giftBar.scale.x;
    const room = Math.min(width - 2 * SIDE_MARGIN, (count * GIFT_ROOM - GIFT_GAP) * scale);
    assign(giftBar, { x: (width - room) / 2, width: room / scale });
  }

  /** Shows the goods in the window, and puts the rewards below it. */
  private fillWindow(ware: Image, window: Image, gifts: ItemRecord[]): void {
    const { width, height, giftBar } = this;
    const foot = height - (giftBar.visible ? WINDOW_FOOT : CLOSED_FOOT);
    const { ware: index = this.itemIndex, grade } = this.claim;
    window.source = `${this.wares}.ground${grade ?? ''}`;
    window.height = foot - WINDOW_TOP;
    const size = Math.min(window.height / WARE_SIZE.height, window.width / WARE_SIZE.width);
    ware.source = `${this.wares}.${index}`;
    ware.scale.set(size);
    ware.position.set((width - size * WARE_SIZE.width) / 2, foot - size * WARE_SIZE.height);
    if (grade) this.frameWare(grade, ware.y, size);
    if (this.hasHeroes) this.showHero(ware, window, foot, gifts);
    giftBar.y = foot + 6;
    const inView = gifts.length > GIFTS_IN_VIEW ? GIFTS_IN_VIEW + 0.5 : gifts.length;
    giftBar.scale.set(Math.min(WINDOW_GIFT, (width - 2 * SIDE_MARGIN) / (GIFT_ROOM * inView)));
  }

  private frameWare(grade: number, top: number, scale: number): void {
    const [x, y, size] = [this.width / 2, top + (scale * WARE_SIZE.height) / 2, scale * GRADE_FRAME];
    this.frame ??= this.addChildAt(setProps(new Image(), { touchEnabled: false }), 2);
    assign(this.frame, { source: frameOf(grade), x: x - size / 2, y: y - size / 2, width: size, height: size });
    const clip = grade < ownGlow.from ? '' : `qualityEft${grade}`;
    UIUtil.showMcFlash(this, clip, { name: 'glow', x, y, scale: size / FRAME_SIZE, index: 3 });
  }

  private showHero(ware: Image, window: Image, foot: number, gifts: ItemRecord[]): void {
    this.hero = gifts.findLast((gift) => gift instanceof HeroVo);
    ware.visible = !this.hero;
    window.touchEnabled = this.opens || !!this.hero;
    showFigure(this, this.hero, { x: this.width / 2, y: foot - 6, room: HERO_SHARE * window.height, index: 3 });
  }

  private get deed(): string {
    const { buttonPlace: deed, state } = this.claim;
    if (typeof deed === 'string') return deed;
    return getLanguage(deed ?? (state === 'due' ? CLAIM : GO));
  }
}
