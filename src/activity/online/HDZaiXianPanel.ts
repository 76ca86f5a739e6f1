/*
 * Shows the rewards for time online as a grid of cards and sends the player's claims. When the
 * panel opens, it asks the server for the time played, and the answer raises `update`, which fills
 * the list again. After that a tick redraws the cards from the time that `HDZaiXianData` counts. A
 * tap on a lit card sends a claim, and its reply raises `lingQupdate`, which redraws the states
 * without a new list.
 */
import { getRewards } from '../../config/formats/rewards';
import type { MovieClip } from '../../core/anim/MovieClip';
import { UI_ID_HDZAIXIAN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, filledBy, HEADER, paper, prints, SCREEN, scrollList, TABS, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP, type Touch } from '../../engine/component';
import { image, label, tile } from '../../engine/kit';
import { setProps, skin, skinned } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { awardCell } from '../../widgets/goods/itemCells';
import { HDZaiXianData } from './HDZaiXianData';
import { HDZaiXianEvent, HDZaiXianLingQEvent } from './HDZaiXianEvents';
import { HDZaiXianDefinition, type HDZaiXianVo } from './tables';

/** Two rows of cards fill the paper, unless that would make them too high. */
const CARD = { width: 184, height: 258 };
const MOST_CARD_HEIGHT = 300;

/** Index of the light among the card's parts: on the dark field, and below the reward. */
const LIGHT_LAYER = 2;

const HDZaiXianRenderSkin = skin(
  'HDZaiXianRenderSkin',
  CARD,
  card('ground'),
  well('field', { x: 14, centerY: 6, width: 156, height: 136 }),
  well({ x: 14, y: 14, width: 156, height: 40 }),
  label('time', { look: 'gain', size: 20, x: 20, y: 20, width: 144, align: 'center', fit: true, touchEnabled: false }),
  awardCell('HDpic', { x: 45, centerY: 6 }),
  image('claimed', { source: 'kit_json.claimed', x: 34, centerY: 8 }),
  label('nameLb', { look: 'onPaper', x: 8, bottom: 18, width: 168, align: 'center', fit: true, touchEnabled: false }),
);

/** A reward, and the time that it needs or that is left. If the time is over, a tap on the light claims it. */
export class HDZaiXianRender extends skinned(ListRenderer<HDZaiXianVo>, HDZaiXianRenderSkin) {
  private light?: MovieClip;

  /**
   * A tap on the picture or on the seal shows what the reward is. The light claims it, but `isDue`
   * is read again at the tap, as the state may have changed since the card was drawn.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, ({ target }: Touch) => {
      if (target === this.HDpic || target === this.claimed) ShowRewardPanel.instance.show(this.HDpic.data);
      else if (target === this.light && this.isDue)
        MvcEventDispatcher.dispatch(UI_ID_HDZAIXIAN, new HDZaiXianLingQEvent({ num: this.data.id }));
    });
  }

  /**
   * Seconds still needed, 0 or less once the time is reached. With 540 seconds played, a reward
   * for 10 minutes has 600 - 540 = 60 left.
   */
  private get left(): number {
    return this.data.time * 60 - HDZaiXianData.instance.time;
  }
  private get isClaimed(): boolean {
    return HDZaiXianData.instance.getzaixianId(this.data.id);
  }
  private get isDue(): boolean {
    return this.left <= 0 && !this.isClaimed;
  }

  protected refresh(): void {
    const [reward] = getRewards(this.data.reward);
    this.HDpic.data = reward;
    this.nameLb.text = reward.name;
    // A card can't tell by itself whether it is the next one, so it starts with its plain minutes.
    // `showStates` of the panel then gives one card the countdown.
    this.showState(false);
  }

  /** Shows the time. Only the next reward has a countdown. */
  showState(isNext: boolean): void {
    this.time.text =
      isNext && this.left > 0
        ? TimeUtil.format(this.left * SECOND, true) + getLanguage(1004205 /* 后 */)
        : getLanguage(1004203 /* {0}分钟 */, this.data.time);
    this.claimed.visible = this.isClaimed;
    this.field.visible = !this.isClaimed;
    // The picture is pale behind the seal that marks it as claimed.
    this.HDpic.alpha = this.isClaimed ? 0.35 : 1;
    this.ground.source = this.isClaimed ? cards.done : this.isDue ? cards.chosen : cards.open;
    // 92 is half the card's width. The height comes from the panel, so the middle is worked out
    // here, with the same shift of 6 as the field.
    this.light = UIUtil.showMc(this, this.isDue ? 'kelingfangxing' : '', {
      name: 'due',
      x: 92,
      y: this.height / 2 + 6,
      scale: 1.2,
      index: LIGHT_LAYER,
    });
    // The tap handler compares the target with the light, so the light itself has to take touches.
    if (this.light) this.light.touchEnabled = true;
  }
}

const SHEET_TOP = 372;
const IN_ROW = 3;
const CARD_GAPS = { hgap: 16, vgap: 12 };

const HDZaiXianPanelSkin = skin(
  'HDZaiXianPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'banner_online_png', y: HEADER - 16, width: 640, height: 300, touchEnabled: false }),
  paper('sheet', { top: SHEET_TOP, bottom: TABS }),
  scrollList('bar', 'list', {
    foot: prints.port,
    left: 28,
    right: 28,
    top: SHEET_TOP + 18,
    bottom: TABS + 16,
    layout: tile({ cnum: IN_ROW, ...CARD_GAPS }),
  }),
  image('sleeper', { source: 'sleeper_png', width: 180, height: 170, touchEnabled: false }),
);

/** Rewards for the minutes that the player is online today. */
export class HDZaiXianPanel extends skinned(UIPanel, HDZaiXianPanelSkin) {
  private cardHeight = CARD.height;

  /** `below` is the height of the window's tabs, if it has any. */
  constructor(private below = TABS) {
    super();
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.sheet.pin({ bottom: this.below });
    this.bar.pin({ bottom: this.below + 16 });
    // Has to be set before the first `refresh`, since both the cards and the place of the sleeper
    // depend on it.
    this.cardHeight = Math.min(MOST_CARD_HEIGHT, filledBy(2, SHEET_TOP + 40 + this.below));
    this.list.itemRenderer = () => setProps(new HDZaiXianRender(), { height: this.cardHeight });
    this.display(HDZaiXianData.instance, ['update'], this.refresh);
    this.watch(HDZaiXianData.instance, ['lingQupdate'], this.showStates);
  }

  override show(): void {
    super.show();
    // Keeps the countdown going, and lights a card when its time is reached, without a message
    // from the server.
    this.tick(() => this.showStates());
    MvcEventDispatcher.dispatch(UI_ID_HDZAIXIAN, new HDZaiXianEvent());
  }

  private refresh(): void {
    const gifts = HDZaiXianDefinition.instance.getListVo();
    this.list.dataProvider = gifts;
    const [column, line] = [gifts.length % IN_ROW, Math.floor(gifts.length / IN_ROW)];
    this.sleeper.visible = column > 0;
    this.sleeper.position.set(
      30 + column * (CARD.width + CARD_GAPS.hgap),
      SHEET_TOP + 62 + line * (this.cardHeight + CARD_GAPS.vgap),
    );
    this.showStates();
  }

  private showStates(): void {
    const cells = this.list.cellsOf(HDZaiXianRender);
    // Takes the first card whose time isn't reached, which relies on the order by time from
    // `getListVo`. After 700 seconds, of cards for 10, 20 and 30 minutes, the second counts down
    // from 500. If all are reached, no card has a countdown.
    const next = cells.find(({ data }) => data.time * 60 > HDZaiXianData.instance.time);
    for (const cell of cells) cell.showState(cell === next);
  }
}
