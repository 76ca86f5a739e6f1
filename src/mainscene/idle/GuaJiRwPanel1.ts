/*
 * Draws the window of idle rewards, with one button at a time for claiming the chest or an extra
 * hour. `init` draws what RoleData already holds and asks the server a little later; when
 * `quickChange` rises, `refresh` reads everything again. Each refresh also restarts the tick,
 * which shows the idle time and asks the server anew when a new step begins. The extra hour is
 * confirmed in Alert2, unless the player has turned that question off.
 */
import { cardsGain } from '../../activity/welfare/WelfareData';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { CORE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { popup } from '../../core/ui/popup';
import { SCREEN, veil } from '../../core/ui/style';
import { UIPop } from '../../core/ui/UIPop';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, each, skin, skinned } from '../../engine/skin';
import { LoginData } from '../../login/LoginData';
import { RoleData } from '../../player/RoleData';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, iconOf } from '../../widgets/goods/itemCells';
import { Alert2 } from './Alert2';
import { Camp } from './Camp';
import { GuaJiRwChxEvent, GuaJiRwLqEvent, GuaJiRwLqEvent1 } from './GuaJiEvents';
import { idleCard } from './IdleCard';
import {
  cardState,
  getMaxtime,
  getTotal,
  hourRate,
  idleBonus,
  idleSteps,
  idleTimeText,
  isFull,
  quickClaimsUsed,
  quickPrice,
} from './idleRates';

/** Milliseconds until the popup has opened. Only then it sends its first request. */
const GROWING_TIME = 250;
/** Key under which the device remembers that the player claims without the question. `Alert2` sets it. */
const UNASKED = 'GuaJiReward';
/** Texts if no claim is left: for players without the card, which brings more claims, and for those with it. */
const [NONE_LEFT, NONE_TODAY] = [100273 /* 今日快速挂机的次… */, 100274 /* 今日快速挂机的次… */];

const GAINS = 4;
const green = (text: string | number): string => `<font color="#2f8d1d">${text}</font>`;
/**
 * Fills two columns row by row: k = 3 gives x = 16 + 298 = 314 and y = 322 + 46 = 368.
 */
const placeOf = (k: number) => ({ x: 16 + (k % 2) * 298, y: 322 + Math.floor(k / 2) * 46 });

const hourParts = bundle(
  each('gain', GAINS, (k) => image({ source: 'kit_json.paperInner', ...placeOf(k), width: 286, height: 42 })),
  each('icon', GAINS, (k) => image({ x: placeOf(k).x + 8, y: placeOf(k).y + 3, width: 36, height: 36 })),
  // The first labels are names, the others amounts.
  each('count', 2 * GAINS, (k) => {
    // A name and its amount share one place, GAINS apart in the index: `count1` is the name of the
    // second gain and `count5` its amount.
    const { x, y } = placeOf(k % GAINS);
    return k < GAINS
      ? label({ look: 'onPaper', size: 20, x: x + 50, y: y + 8, width: 124, fit: true })
      : label({ look: 'gainOnPaper', size: 20, x: x + 172, y: y + 8, width: 102, align: 'right', fit: true });
  }),
);

/** Heights of the popup in pixels. */
const [WITH_CARD, WITHOUT_CARD] = [840, 650];
/**
 * Three buttons lie at this place, which works because `showRewards` makes exactly one of them
 * visible.
 */
const buttonPlace = { x: 196, y: 524, width: 224, height: 72 };
const line = (x: number, y: number, width: number) =>
  ({ look: 'noteOnPaper', size: 20, x, y, width, align: 'center', fit: true }) as const;

const GuaJiRwPanel1Skin = skin(
  'GuaJiRwPanel1Skin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: WITH_CARD, textId: 1001048 /* 挂机收益 */ },
    // The camp lies behind all these parts.
    veil('idleTime', { x: 158, y: 240, width: 300 }),
    label('hourly', { look: 'noteOnPaper', size: 20, x: 158, y: 293, width: 300, align: 'center' }),
    hourParts,
    label('gathered', { look: 'noteOnPaper', size: 20, x: 20, y: 456, width: 88, fit: true }),
    strip('bar', 'list', { x: 96, y: 424, width: 508, height: 90, gap: 6, itemRenderer: () => BossRWRender }),
    label('note', {
      look: 'onPaper',
      x: 112,
      y: 428,
      width: 482,
      height: 80,
      align: 'center',
      verticalAlign: 'middle',
    }),
    button('claimBtn', { ...buttonPlace, kind: 'claim', textId: 1000166 /* 领取 */ }),
    button('quickBtn', { ...buttonPlace, textId: 1001039 /* 快速挂机 */ }),
    label('freeToday', { look: 'gainOnPaper', x: 432, y: 544, width: 120, textId: 1001040 /* 今日免费 */ }),
    image('gold', { source: 'gold_png', x: 428, y: 538, width: 44, height: 44 }),
    label('quickPriceLb', { look: 'onPaper', x: 476, y: 546, width: 90 }),
    button('noQuickBtn', { ...buttonPlace, up: 'kit_json.buttonOff', textId: 1001039 /* 快速挂机 */ }),
    richLabel('vip', line(18, 606, 290)),
    richLabel('limits', line(308, 606, 290)),
    idleCard('card', { x: 14, y: 640 }),
  ),
);

/** The rewards of idle time. Players can claim them, or buy an hour more. */
export class GuaJiRwPanel1 extends skinned(UIPop, GuaJiRwPanel1Skin) {
  static get instance(): GuaJiRwPanel1 {
    return single(GuaJiRwPanel1);
  }

  private camp = new Camp();
  private stopTick = () => {};
  /** The step of idle time at which the server was last asked. */
  private asked = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Index 1 puts the camp above the panel's first child and below the other parts, so texts and
    // buttons stay in front.
    this.panel.addChildAt(this.camp, 1).position.set(308, 448);
    this.hourly.text = `${getLanguage(1001027 /* 每小时 */)}:`;
    this.gathered.text = `${getLanguage(1001028 /* 已积攒 */)}:`;
    this.note.text = getLanguage(1001034 /* 英雄们正在外面奔… */, tuned(Tuning.idleChestReady));
    // The counter carries no data. It only says that something has changed, and `refresh` takes
    // the values from where they are kept.
    this.watch(RoleData.instance, ['quickChange'], this.refresh);
    this.list.on(TAP, showTappedItem);
    this.claimBtn.on(TAP, () => MvcEventDispatcher.dispatch(CORE, new GuaJiRwLqEvent1()));
    this.quickBtn.on(TAP, () => this.claimHour());
    // An undefined state means that the player doesn't hold the card, so only then the text
    // mentions it.
    this.noQuickBtn.on(TAP, () => ErrorCode.addCode(cardState() === undefined ? NONE_LEFT : NONE_TODAY));
  }

  protected override init(): void {
    this.camp.show();
    // Draws the known state first, so the window has contents while the request is on its way.
    this.refresh();
    this.after(GROWING_TIME, () => {
      MvcEventDispatcher.dispatch(CORE, new GuaJiRwChxEvent());
      tellFeatures('guideStep', Guides.idle, 1, Lesson.ends);
    });
  }

  private refresh(): void {
    const gap = '&#160;&#160;';
    // “特权加成” “贵族加成”
    this.vip.markup = `${getLanguage(1001035)}${green(`${cardsGain()}%`)}${gap}${getLanguage(1001036)}${green(`${idleBonus()}%`)}`;
    const used = quickClaimsUsed();
    // Without a count this part of the line is left out. With 1 of 3 claims used it reads 2/3.
    const claims =
      used === undefined
        ? ''
        : `${getLanguage(1001037 /* 快速挂机 */)}${green(`${getTotal() - used}/${getTotal()}`)}${gap}`;
    // “上限” “小时”
    this.limits.markup = `${claims}${getLanguage(1001038)}${green(getMaxtime() + getLanguage(1001021))}`;
    // The card comes first, because its `show` decides whether it is visible, and the height below
    // depends on that.
    this.card.show();
    // The panel's upper edge has to stay, because the tutorial points at parts below it.
    this.panel.height = this.card.visible ? WITH_CARD : WITHOUT_CARD;
    // Without the card the center moves by (650 - 840) / 2 = -95. The upper edge is then at -95 -
    // 325 = -420 from the middle, the same as -840 / 2 with the card.
    this.panel.pin({ centerY: (this.panel.height - WITH_CARD) / 2 });
    this.showHour();
    this.showRewards();
    this.startTick();
  }

  private showHour(): void {
    // The reward of the current battle, scaled to an hour. Gains after the fourth have no place
    // and aren't shown.
    const gains = getRewards(RoleData.instance.nowBattleVo?.offline_reward, hourRate());
    for (let k = 0; k < GAINS; k++) {
      const gain = gains[k];
      // A gain owns four parts: paper, icon, name and amount. They appear and disappear together,
      // so that a shorter list leaves no empty papers behind.
      for (const part of [this[`gain${k}`], this[`icon${k}`], this[`count${k}`], this[`count${k + GAINS}`]]) {
        part.visible = !!gain;
      }
      if (!gain) continue;
      this[`icon${k}`].source = iconOf(gain);
      this[`count${k}`].text = `${gain.name}:`;
      this[`count${k + GAINS}`].text = `+${AutoUtil.getNumberStr(gain.num)}`;
    }
  }

  /**
   * Sorts the state into four cases: a chest to claim, a free hour, a paid hour or nothing left. A
   * chest with rewards comes first and hides the quick claim until it is empty.
   */
  private showRewards(): void {
    const rewards = getRewards(RoleData.instance.guajiReward);
    const isReady = rewards.length > 0;
    const used = quickClaimsUsed();
    // A missing count passes for 0 here. With an empty chest and a total of 3, the hour is free at
    // 0 used, paid at 1 and 2, and gone at 3.
    const isFree = !isReady && !used;
    const isPaid = !isReady && !!used && getTotal() > used;
    this.bar.visible = this.claimBtn.visible = isReady;
    this.note.visible = !isReady;
    this.freeToday.visible = isFree;
    this.gold.visible = this.quickPriceLb.visible = isPaid;
    this.quickBtn.visible = isFree || isPaid;
    // Reads the button's visibility, so it has to come after the line that sets it.
    this.noQuickBtn.visible = !isReady && !this.quickBtn.visible;
    this.quickPriceLb.text = quickPrice();
    this.list.dataProvider = rewards;
  }

  private startTick(): void {
    // Every refresh comes through here. Without this stop the ticks of earlier refreshes would go
    // on beside the new one.
    this.stopTick();
    // Takes the present step as already asked, so the next tick doesn't send a request for it.
    this.asked = idleSteps();
    this.idleTime.text = getLanguage(1001023 /* 挂机 {0} */, idleTimeText());
    // The time of a full chest no longer changes on the label, so it needs no tick.
    if (!isFull()) this.stopTick = this.tick(() => this.showTime());
  }
  private showTime(): void {
    this.idleTime.text = getLanguage(1001023 /* 挂机 {0} */, idleTimeText());
    if (isFull()) this.stopTick();
    else if (idleSteps() !== this.asked) {
      // The step is noted before the request leaves. Otherwise each tick until the reply would ask
      // again.
      this.asked = idleSteps();
      MvcEventDispatcher.dispatch(CORE, new GuaJiRwChxEvent());
    }
  }

  private claimHour(): void {
    // The guide hears of the tap before the question, so its step doesn't depend on what the
    // player answers.
    tellFeatures('guideStep', Guides.idle, 3);
    const isAsked = !LoginData.instance.getGameXX1(UNASKED);
    // Hands over the function `quickPrice`, not its result, so that the dialog can read the price
    // again on confirmation.
    if (isAsked) Alert2.instance.show(quickPrice, RoleData.instance.nowBattleVo?.offline_reward ?? '', hourRate());
    else MvcEventDispatcher.dispatch(CORE, new GuaJiRwLqEvent());
  }
}
