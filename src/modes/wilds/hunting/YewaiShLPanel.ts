/*
 * Shows a hunting ground with up to five beasts and lets the player change the ground, lay bait,
 * exchange the beasts or start a fight. Taps send requests, and the replies change YewaiData,
 * whose counters call the matching redraw here. Opening a ground leads to refresh(), while new
 * beasts on the same ground go through change(), which plays an effect first. When the countdown
 * ends, the panel asks for new beasts by itself, and the next refresh() starts the next countdown.
 */
import { WarData } from '../../../battle/WarData';
import { Attempts } from '../../../config/attempts';
import { tuned } from '../../../config/loading/ConfigDefinition';
import { ItemDefinition } from '../../../config/tables/ItemDefinition';
import { Tuning } from '../../../config/tuning';
import { Wars } from '../../../config/wars';
import { EffectUtil } from '../../../core/anim/EffectUtil';
import { SCENE_ID_WAR, UI_ID_YEWAI } from '../../../core/constants';
import { mayEnter } from '../../../core/feature';
import { type MvcEvent, MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { getLanguage } from '../../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../../core/time/countdown';
import { TimeUtil } from '../../../core/time/TimeUtil';
import { SceneManager } from '../../../core/ui/SceneManager';
import {
  helpButton,
  inMiddle,
  lacquer,
  leftButton,
  paper,
  plusButton,
  rightButton,
  SCREEN,
  scrollList,
  TABS,
  veil,
} from '../../../core/ui/style';
import { UIPanel } from '../../../core/ui/UIComponent';
import { UIUtil } from '../../../core/util/UIUtil';
import { assign } from '../../../engine/assign';
import { closest, TAP, type Touch } from '../../../engine/component';
import { button, image, label, progressBar, richLabel } from '../../../engine/kit';
import { row } from '../../../engine/layouts';
import type { Scroller } from '../../../engine/scroller';
import { each, skin, skinned } from '../../../engine/skin';
import { tween } from '../../../engine/tween';
import { BagData } from '../../../player/bag/BagData';
import { ShopDefinition } from '../../../shop/tables';
import { VipPowerDefinition } from '../../../shop/vip/tables';
import { VipData } from '../../../shop/vip/VipData';
import { Alert } from '../../../widgets/dialogs/Alert';
import { BuyTimesPanel } from '../../../widgets/dialogs/BuyTimesPanel';
import { RulePanel } from '../../../widgets/dialogs/RulePanel';
import { ShopUsePanel } from '../../../widgets/dialogs/ShopUsePanel';
import { showLeft } from '../../../widgets/modes/showLeft';
import { YewaiData } from '../YewaiData';
import { YewaiShLEvent, YewaiShLshxEvent, YewaiShLuseEvent } from '../YewaiEvents';
import { beastSpot, YewaiShLRender } from './BeastSpot';
import { GROUND } from './rules';
import { YewaiShLPic } from './YewaiShLPic';
import { YewaiShLRWPanel1 } from './YewaiShLRWPanel1';
import { YewaiShLRwPanel } from './YewaiShLRwPanel';

/** Id of the bait as an item, and as goods in the shop. */
const [BAIT, BAIT_GOODS] = [118, 900004];

/**
 * The order matters: entry k belongs to beast k in the data, and this index is also sent when the
 * fight begins.
 */
const places = [
  { x: 52, y: 304 },
  { x: 388, y: 304 },
  { x: 220, y: 462 },
  { x: 44, y: 598 },
  { x: 396, y: 598 },
];
/** Number of hunting grounds that are visible in the list. */
const GROUNDS_IN_VIEW = 5;
/** Pixels from one hunting ground in the list to the next. */
const GROUND_DISTANCE = 102;

/**
 * The beasts start invisible, so empty places don't show before the first reply.
 */
const YewaiShLPanelSkin = skin(
  'YewaiShLPanelSkin',
  { ...SCREEN, touchThrough: true },
  image('bg', { centerX: 0, centerY: 0, touchEnabled: false }),
  inMiddle(
    1136,
    each('subRend', places.length, (k) => beastSpot({ ...places[k], visible: false })),
  ),
  lacquer(
    { y: 102, height: 118 },
    leftButton('leftBtn', { x: 4, y: 34, width: 48, height: 48 }),
    scrollList('bar', 'list', {
      x: 54,
      y: 10,
      width: GROUNDS_IN_VIEW * GROUND_DISTANCE - 4,
      height: 98,
      layout: row({ hgap: 4 }),
      itemRenderer: () => YewaiShLPic,
    }),
    rightButton('rightBtn', { x: 564, y: 34, width: 48, height: 48 }),
  ),
  progressBar('hp', { x: 120, y: 236, width: 340, height: 34 }),
  veil('title', { y: 274, width: 380 }),
  button('chest', { kind: 'plain', up: '217_json.chest', x: 476, y: 222, width: 84, height: 80 }),
  button('recordBtn', { kind: 'plain', up: '217_json.book', x: 572, y: 232 }),
  paper(
    { bottom: TABS, height: 120 },
    richLabel('buyCount', { look: 'onPaper', x: 18, y: 24, width: 110, fit: true }),
    plusButton('addBtn', { x: 128, y: 12, width: 50, height: 50 }),
    label('timeLb', { look: 'noteOnPaper', x: 18, y: 72, width: 200, fit: true }),
    helpButton('ruleBtn', { x: 178, y: 12, width: 50, height: 50 }),
    button('refreshBtn', { x: 234, y: 28, width: 130, kind: 'second', textId: 1002844 /* 换一批 */ }),
    button('buyBtn', { x: 370, y: 24, width: 232, height: 72 }),
  ),
);

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_YEWAI, event);

/** A hunting ground with its beasts. */
export class YewaiShLPanel extends skinned(UIPanel, YewaiShLPanelSkin) {
  /**
   * In the order of `places`, so an index here fits allList and mosterList too.
   */
  private get beasts(): YewaiShLRender[] {
    return places.map((_, k) => this[`subRend${k}`]);
  }

  /**
   * Four signals with different reach: a full redraw, a change of beasts with its effect, the
   * attempts alone, and the catches alone. The bag updates the bait button.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    const wilds = YewaiData.instance;
    this.bar.bars = false;
    this.list.dataProvider = wilds.getAll();
    this.watch(wilds, ['shlUpdate'], this.refresh);
    this.watch(wilds, ['cdUpdate'], this.change);
    this.watch(wilds, ['numUpdate'], this.showCount);
    this.watch(wilds, ['rewerdUpdate'], this.showReward);
    this.watch(BagData.instance, ['update'], this.showBaits);
    this.listen();
  }

  private listen(): void {
    this.list.on(TAP, ({ target }: Touch) => {
      const ground = closest(target, YewaiShLPic)?.data.map_id;
      // A tap between the pictures finds no ground. A ground that the player may not enter yet
      // leaves the choice as it is.
      if (!ground || !mayEnter(GROUND + ground)) return;
      // The choice is set first, because both the list and the request read it.
      YewaiData.instance.anNiu = ground;
      this.list.dataProvider.refresh();
      this.load(true);
    });
    this.leftBtn.on(TAP, () => this.scroll(-1));
    this.rightBtn.on(TAP, () => this.scroll(1));
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1002853 /* 一 打败野兽，就… */));
    this.recordBtn.on(TAP, () => YewaiShLRWPanel1.instance.show());
    this.chest.on(TAP, () => YewaiShLRwPanel.instance.show());
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.hunting)));
    this.refreshBtn.on(TAP, () => {
      // The end time is kept from the moment of the tap. If it differs later, the beasts have
      // changed, and the question has no text any more.
      const { anNiu: ground, shouTime } = YewaiData.instance;
      // New beasts may come by themselves while the question is open.
      const question = () =>
        YewaiData.instance.shouTime === shouTime
          ? getLanguage(1002852 /* 花费{0}元宝，… */, tuned(Tuning.otherPrey))
          : undefined;
      Alert.instance.show(question, () => ask(new YewaiShLshxEvent({ ground })));
    });
    this.buyBtn.on(TAP, () => this.bait());
    this.on(TAP, ({ target }: Touch) => {
      // A tap beside the beasts gives undefined, for which indexOf returns -1, so nothing happens.
      const place = this.beasts.indexOf(closest(target, YewaiShLRender)!);
      if (place >= 0) this.fight(place);
    });
  }

  /**
   * Scrolls so that the chosen ground is the last visible one: ground 7 gives 7 - 5 = 2 grounds,
   * or 204 pixels. The first five grounds give 0.
   */
  override show(): void {
    super.show();
    this.bar.scrollH = this.offsetOf(YewaiData.instance.anNiu - GROUNDS_IN_VIEW);
    this.load(true);
  }

  /**
   * With `opens`, the panel is redrawn after the attempts have arrived too. Without it, the new
   * beasts appear with the effect.
   */
  private load(opens: boolean): void {
    ask(new YewaiShLEvent({ ground: YewaiData.instance.anNiu, opens }));
  }

  /**
   * Turns a number of grounds into pixels and keeps it within the list. With 12 grounds the most
   * is 7 * 102 = 714, and a list shorter than the view stays at 0.
   */
  private offsetOf(grounds: number): number {
    return Math.max(0, Math.min(grounds, this.list.cells.length - GROUNDS_IN_VIEW)) * GROUND_DISTANCE;
  }
  private scroll(step: number): void {
    // Rounds to the nearest ground, so a list left between two comes to rest on one: from 150
    // pixels, which is ground 1, a step forward goes to 204.
    const at = Math.round(this.bar.scrollH / GROUND_DISTANCE);
    tween<Scroller>(this.bar).to({ scrollH: this.offsetOf(at + step) }, 240);
  }

  private refresh(): void {
    const { allList, mosterList, anNiu, shouTime } = YewaiData.instance;
    // A place whose entry in mosterList is set stays empty, and the other beasts keep their
    // places.
    for (const [k, beast] of this.beasts.entries()) beast.show(mosterList[k] ? undefined : allList[k], k);
    const ground = YewaiData.instance.getAll().find(({ map_id }) => map_id === anNiu);
    this.bg.source = `217_1_bg${ground?.map_pic}_jpg`;
    this.list.dataProvider.refresh();
    this.showCount();
    this.showReward();
    this.showBaits();
    // Must come before the return below, or an old countdown would go on when no time is left.
    stopCountdown(this.timeLb);
    this.timeLb.visible = timeLeft(shouTime) > 0;
    if (!this.timeLb.visible) return;
    const text = (left: number) => `${TimeUtil.format(left, true)} ${getLanguage(1002842 /* 后更换 */)}`;
    // At the end the beasts are loaded without `opens`, so they come in through change().
    countDown(this.timeLb, shouTime, { text, done: () => this.load(false) });
  }

  /** Shows new beasts. */
  private change(): void {
    // The beasts vanish at once, the effects start after 100 ms, and the new beasts are drawn
    // after 300 ms.
    for (const [k, beast] of this.beasts.entries()) {
      beast.visible = false;
      const { x, y } = places[k];
      // 100 is half the width of a beast's place. The places are relative to the middle group, so
      // its y is added for the effect.
      this.after(100, () => EffectUtil.showEft('guanquan', x + 100, y + 120 + this.grpMid.y), k);
    }
    this.after(300, () => this.refresh(), 'change');
  }

  private showCount(): void {
    const { base_num } = VipPowerDefinition.instance.getVo(Attempts.hunting);
    showLeft(this.buyCount, 1002847 /* 狩猎 */, VipData.instance.getLastTime(Attempts.hunting), base_num);
  }

  private showReward(): void {
    const { rewardNum } = YewaiData.instance;
    const need = tuned(Tuning.huntCatches);
    // The catches needed come from the settings. With 5 needed, 3 catches show 3/5, and from 5 on
    // the chest has its effect.
    this.title.text = getLanguage(1002841 /* 捕获{0}只，任… */, need);
    assign(this.hp, { maximum: need, value: rewardNum, text: `${rewardNum}/${need}` });
    UIUtil.showMcFlash(this.chest, rewardNum >= need ? 'lqtx' : '', { x: 42, y: 40, scale: 0.8, name: 'due' });
  }

  private showBaits(): void {
    this.buyBtn.icon = `${ItemDefinition.instance.getVo(BAIT).pic}_png`;
    // The 1 is the price: laying bait takes one item.
    this.buyBtn.text = `${getLanguage(1002845 /* 放香饵 */)} ${BagData.instance.getCount(BAIT)}/1`;
  }

  /**
   * Checks for laid bait first, so a second one isn't used while the first works. Without bait in
   * the bag, the shop's offer opens instead.
   */
  private bait(): void {
    const { baitNum, anNiu: ground } = YewaiData.instance;
    if (baitNum > 0) ErrorCode.addCode(Codes.baited);
    else if (BagData.instance.getCount(BAIT) > 0) ask(new YewaiShLuseEvent({ ground }));
    else ShopUsePanel.instance.show(ShopDefinition.instance.getVo(BAIT_GOODS));
  }

  /** Fights the beast that the player sees. The data may already belong to another ground, which isn't drawn yet. */
  private fight(index: number): void {
    // Taken from the drawn place and not from allList. An empty place has no beast and ignores the
    // call.
    const { beast } = this.beasts[index];
    if (!beast) return;
    const { id, map_id: mapId } = beast;
    if (VipData.instance.getLastTime(Attempts.hunting) <= 0) ErrorCode.addCode(Codes.noHunts);
    else {
      // Both are read when the war request is built, so they are set before the scene changes.
      // mapId comes from the beast itself, as anNiu may already name another ground.
      assign(YewaiData.instance, { mapId, index });
      assign(WarData.instance, { warType: Wars.hunting, warMode: id });
      SceneManager.instance.showScene(SCENE_ID_WAR);
    }
  }
}
