/*
 * Draws one stage of the gauntlet, the tabs of its chapter, and the chapter's chest and reward.
 * `load` asks the server for a chapter, the answer lands in GgzjBattleData, and the counters there
 * call the methods that redraw. What is shown follows from `dangqianId`: 0 means that the stage
 * isn't known yet, and `refresh` then draws nothing. Taps on tabs and arrows change `dangqianId`,
 * and arrows may also cause a new request. Fights begin in GgzjGongJPanel, while GauntletChain
 * carries the series on from one fight to the next.
 */
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { UI_ID_GGZJBATTLE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import {
  atTop,
  BOTTOM_BAR,
  filling,
  inMiddle,
  lacquer,
  leftButton,
  plusButton,
  rightButton,
  SCREEN,
  scrollList,
  well,
} from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { area, checkBox, group, image, label, list, richLabel } from '../../engine/kit';
import { row, tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { HeroVo } from '../../player/hero/HeroVo';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { tint } from '../../widgets/goods/itemCells';
import { showFigure } from '../../widgets/heroes/figure';
import { Module } from '../../widgets/Module';
import { GgzjRwPanel } from '../../widgets/modes/GgzjRwPanel';
import { withValue } from '../../widgets/withValue';
import { GauntletChain } from './GauntletChain';
import { GgzjBattleData } from './GgzjBattleData';
import { GgzjBattleEvent, GgzjBattleLingQuEvent, GgzjBattleRewardEvent } from './GgzjBattleEvents';
import { GgzjBattleRender } from './GgzjBattleRender';
import { GgzjBattleRender1 } from './GgzjBattleRender1';
import { GgzjGongJPanel } from './GgzjGongJPanel';
import { ChestState } from './rules';
import { GgzjBattleDefinition, type GgzjBattleVo } from './tables';

/** Milliseconds for which the chapter's reward shines when the chapter opens. */
const HINT_TIME = 3000;

/** Picture and text of the chapter's chest, by its state. */
const chests = {
  [ChestState.closed]: { picture: 'ui_json.ui_box3', text: 1006102 /* 通关后领取 */ },
  [ChestState.waits]: { picture: undefined, text: 1006114 /* 可领取 */ },
  [ChestState.claimed]: { picture: 'ui_json.ui_box3s1', text: 1006115 /* 已领取 */ },
};

/**
 * Order and touch flags matter here. The hero's figure and name lie over `itembg` but ignore
 * touches, so a tap on them still reaches `itembg`. `chest` lies over the chest's picture and is
 * visible only while the chest can be opened.
 */
const GgzjBattleModuleSkin = skin(
  'GgzjBattleModuleSkin',
  SCREEN,
  image('ground', { source: '236_bg_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  atTop(
    lacquer(
      { y: 104, height: 124 },
      leftButton('back', { x: 8, y: 36, width: 52, height: 52 }),
      rightButton('onward', { x: 556, y: 36, width: 52, height: 52 }),
      label('nameLb', { look: 'heading', x: 74, y: 22, width: 330, fit: true }),
      label('lb1', { look: 'note', x: 74, y: 72, width: 330, fit: true, textId: 1006119 /* 打通本章，英雄来… */ }),
      image('chestPic', { x: 426, y: 6 }),
      label('chestLb', { look: 'note', x: 408, y: 90, width: 120, align: 'center', fit: true }),
    ),
    area('chest', { x: 438, y: 108, width: 84, height: 84, touchChildren: false }),
    scrollList('bar', 'stages', {
      x: 20,
      y: 246,
      width: 600,
      height: 78,
      layout: row({ hgap: 12, padding: { left: 6 } }),
      itemRenderer: () => GgzjBattleRender,
    }),
  ),
  inMiddle(
    1136,
    list('fights', {
      x: 28,
      y: 352,
      itemRenderer: () => GgzjBattleRender1,
      layout: tile({ cnum: 3, hgap: 16, vgap: 80 }),
    }),
    group(
      'prizeBox',
      { x: 420, y: 616, touchEnabled: false, touchChildren: false },
      image({ source: '236_json.light', width: 216, height: 250 }),
    ),
    image('itembg', { source: '236_json.hero', x: 444, y: 638 }),
    group('pic', { x: 444, y: 638, width: 152, height: 190, touchEnabled: false, touchChildren: false }),
    well(
      { x: 456, y: 802, width: 128, height: 36, touchEnabled: false },
      label('prizeName', {
        look: 'body',
        ...filling(6),
      }),
    ),
  ),
  lacquer(
    { bottom: BOTTOM_BAR + 14, height: 104 },
    checkBox('istrue', { x: 20, y: 32, textId: 1006118 /* 自动挑战下一关 */ }),
    label('cdLb', { look: 'gain', x: 272, y: 38, width: 44, visible: false }),
    richLabel('triesLb', {
      look: 'body',
      x: 346,
      y: 36,
      width: 184,
      height: 34,
      verticalAlign: 'middle',
      fit: true,
    }),
    plusButton('btn', { x: 540, y: 26, width: 54, height: 54 }),
  ),
);

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_GGZJBATTLE, event);

/** A stage of the gauntlet with its five fights. At the end of the chapter, the player wins a hero. */
export class GgzjBattleModule extends skinned(Module, GgzjBattleModuleSkin) {
  override title = 'wz_json.46' /* 过关斩将 */;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const gauntlet = GgzjBattleData.instance;
    // `refresh` leaves early until a stage is known, so without this line the chest and the light
    // would show before the first answer.
    this.chest.visible = this.prizeBox.visible = false;
    this.listen();
    this.display(gauntlet, ['update'], this.refresh);
    this.watch(gauntlet, ['cdChange'], this.showSweeps);
    this.display(gauntlet, ['tiaozhuanUpdate'], this.load);
    // An opened box changes nothing but the cells, so the list is redrawn with the same fights.
    this.watch(gauntlet, ['rewardUpdate'], () => this.fights.dataProvider.refresh());
    this.watch(gauntlet, ['lingqUpdate'], this.showGain);
  }

  private listen(): void {
    this.btn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.gauntlet)));
    this.back.on(TAP, () => this.browse(-1));
    this.onward.on(TAP, () => this.browse(1));
    this.istrue.on('change', (isOn: boolean) => {
      GauntletChain.instance.isOn = isOn;
    });
    // Just one of the two can be tapped at a time. The picture is hidden while the chest waits,
    // and `chest` is hidden otherwise. So a tap either shows the contents or opens the chest.
    this.chestPic.on(TAP, () => this.showChestContents());
    this.chest.on(TAP, () => ask(new GgzjBattleLingQuEvent({ num: this.end.id })));
    this.itembg.on(TAP, () => ShowRewardPanel.instance.show(this.prize));
    this.stages.on(TAP, ({ target }: Touch) => {
      // A tap can hit the list between two tabs, and then there is no stage.
      const stage = closest(target, GgzjBattleRender)?.data;
      if (!stage) return;
      // The tabs belong to the chapter that is already shown, so changing the stage needs no
      // request.
      GgzjBattleData.instance.dangqianId = GgzjBattleData.instance.getChChi(stage.id);
      this.refresh();
    });
    this.fights.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, GgzjBattleRender1);
      if (!cell) return;
      // `box` and `prizeBox` are compared with the touched part itself. `box` is visible for a won
      // fight whose box is closed, `prizeBox` for a fight that isn't won. A tap elsewhere on the
      // cell opens the fight's details.
      if (target === cell.box) ask(new GgzjBattleRewardEvent({ num: cell.data.id }));
      else if (target === cell.prizeBox) {
        // “关卡宝箱” “打赢这一关就能打开它”
        GgzjRwPanel.instance.show(cell.data.box_reward, getLanguage(1006110), getLanguage(1006111));
      } else GgzjGongJPanel.instance.show(cell.data);
    });
  }

  override create(): void {
    super.create();
    tellFeatures('guideStep', Guides.gauntlet, 3);
    tellFeatures('guideStep', Guides.gauntlet, 1);
  }

  override hide(): void {
    super.hide();
    GauntletChain.instance.leave();
  }

  /** Asks for the state of the chapter. At first, this is the player's own chapter. */
  private load(): void {
    const gauntlet = GgzjBattleData.instance;
    // `enter` clears `dangqianBol`, so the first request after it sends 0 for the player's own
    // chapter. Later ones send `chapterId`, which `browse` and `comeBack` set.
    const num = gauntlet.dangqianBol ? gauntlet.chapterId : 0;
    gauntlet.dangqianBol = true;
    ask(new GgzjBattleEvent({ num, bol: true }));
  }

  /** The last fight of the chapter that the window shows. The chapter's reward belongs to it. */
  private get end(): GgzjBattleVo {
    // Needs a chapter that is in the table. The arrows are hidden at the first and the last
    // chapter, so browsing doesn't leave this range.
    return GgzjBattleDefinition.instance.getType(GgzjBattleData.instance.shownChapter).at(-1)!;
  }
  private get prize() {
    // Only the first reward is drawn beside the fights. It is undefined if the chapter has no
    // reward, and the callers allow for that.
    return getRewards(this.end.chapter_reward)[0];
  }
  private get ordinal(): string {
    // The text holds the names of all chapters, split by semicolons. Chapter 1 takes entry 0.
    return getLanguage(1006101 /* 第一章;第二章;… */).split(';')[this.end.chapter - 1];
  }

  /**
   * Redraws everything from GgzjBattleData. The chapter follows from `dangqianId`, not from
   * `chapterId`, so both must be kept in step when the player browses.
   */
  private refresh(): void {
    const gauntlet = GgzjBattleData.instance;
    const { dangqianId, shownChapter: chapter } = gauntlet;
    // The server hasn't sent the player's stage yet.
    if (!dangqianId) return;
    const table = GgzjBattleDefinition.instance;
    // The table wants the stage's number within its chapter, but `dangqianId` counts through all
    // chapters. With 10 stages in a chapter, stage 23 is in chapter 3, and 23 - 10 * 2 gives its
    // stage 3.
    const fights = table.getType1(chapter, dangqianId - table.stages * (chapter - 1));
    const chain = GauntletChain.instance;
    // Once the next fight lies behind the shown stage, the chain is no longer due here. If the
    // stage ends with fight 5, a `level` of 6 clears the mark, and this happens before `nextFight`
    // gets the countdown label. A `level` of 0 leaves the mark as it is.
    if (gauntlet.level > fights.at(-1)!.id) chain.isDue = false;
    chain.nextFight(this.cdLb);
    this.istrue.selected = chain.isOn;
    // With `true`, the table gives one row for each stage, its first fight, which is what a tab
    // expects as data.
    this.stages.dataProvider = table.getType(chapter, true);
    this.fights.dataProvider = fights;
    this.showSweeps();
    this.showChapter();
    this.showChest();
  }

  private showSweeps(): void {
    // The count is kept from showing below 0. With 2 left and a base number of 5, the label reads
    // 2/5.
    const left = Math.max(0, VipData.instance.getLastTime(Attempts.gauntlet));
    const { base_num } = VipPowerDefinition.instance.getVo(Attempts.gauntlet);
    this.triesLb.runs = withValue(`${getLanguage(1006109 /* 扫荡次数 */)} `, `${left}/${base_num}`);
  }

  private showChapter(): void {
    const { end, prize } = this;
    this.back.visible = end.chapter > 1;
    this.onward.visible = end.chapter < GgzjBattleDefinition.instance.chapters;
    this.nameLb.text = `${this.ordinal} ${end.chapter_name}`;
    this.prizeName.text = prize?.name;
    if (prize) tint(this.prizeName, prize.quality);
    // A reward that isn't a hero has no figure, so `undefined` is passed in its place.
    showFigure(this.pic, prize instanceof HeroVo ? prize : undefined, { x: 76, y: 160, room: 150, looksRight: true });
  }

  private showChest(): void {
    // The cast holds because `setChapter` ignores answers whose state isn't in ChestState, and the
    // state starts as closed.
    const state = GgzjBattleData.instance.state as keyof typeof chests;
    const { picture, text } = chests[state];
    this.chestPic.source = picture;
    // A waiting chest has no picture, since the animation in `chest` takes its place.
    this.chestPic.visible = !!picture;
    this.chestLb.text = getLanguage(text);
    this.chest.visible = state === ChestState.waits;
    UIUtil.showMc(this.chest, this.chest.visible ? 'bboxmc3' : '', { x: 42, y: 46, scale: 0.9, name: 'chest' });
    // The light comes on again with each redraw while the chest is closed, and the timer below
    // puts it out.
    this.prizeBox.visible = state === ChestState.closed;
    this.after(
      HINT_TIME,
      () => {
        this.prizeBox.visible = false;
      },
      'hint',
    );
  }

  private showChestContents(): void {
    const note = getLanguage(1006113 /* 打通{0}，英雄… */, this.ordinal);
    const canClaim = GgzjBattleData.instance.state !== ChestState.claimed;
    GgzjRwPanel.instance.show(this.end.chapter_reward, getLanguage(1006112 /* 通关奖励 */), note, canClaim);
  }

  private browse(step: 1 | -1): void {
    const gauntlet = GgzjBattleData.instance;
    // A second tap is ignored until the server has sent the chapter that the first tap leads to.
    if (!gauntlet.dangqianId) return;
    const chapter = gauntlet.shownChapter + step;
    gauntlet.chapterId = chapter;
    // Browsing leads to the first stage of a chapter. With 10 stages in each, chapter 3 begins at
    // (3 - 1) * 10 + 1 = 21.
    gauntlet.dangqianId = (chapter - 1) * GgzjBattleDefinition.instance.stages + 1;
    // The chapter after a finished one may have opened meanwhile, so the client asks for it. Chapters after that are
    // still closed. On the way back from them, the client still has the state of the player's own chapter.
    const isNew = gauntlet.level === 0 && chapter === gauntlet.chapterId1 + 1;
    const isKnown = step < 0 && chapter === gauntlet.chapterId1;
    // This sets `dangqianId` back to 0 and makes `load` ask for the player's own chapter. The
    // window keeps its old drawing until the answer fills in the stage, and taps on the arrows are
    // ignored until then.
    if (isNew) gauntlet.enter();
    // If the player's own chapter is 3, going back from 4 to 3 asks nothing, going from 3 to 2
    // asks for 2, and going on from 2 to 3 asks for 3.
    if (isNew || (chapter <= gauntlet.chapterId1 && !isKnown)) gauntlet.tiaozhuanUpdate++;
    this.refresh();
  }

  /** Shows what was in the chest, and asks whether another chest waits. */
  private showGain(): void {
    const gauntlet = GgzjBattleData.instance;
    const { chapter, chapter_reward } = GgzjBattleDefinition.instance.getVo(gauntlet.dangqiangLing);
    const [first] = getRewards(chapter_reward);
    this.showChest();
    if (first instanceof HeroVo) tellFeatures('showHeroes', [first.heroId]);
    else ShowRwPanel.instance.show(chapter_reward);
    // The window uses the latest answer, so it asks for its own chapter last.
    for (let num = 1; num <= gauntlet.chapterId1; num++) {
      // Opening a chest removed the red dot. Any answer with a waiting chest puts it back, so
      // every chapter up to the player's own is asked. After the chest of chapter 2 with
      // `chapterId1` 3, the order is 1, 3, 2. The number of sweeps hasn't changed, so `bol` is
      // false.
      if (num !== chapter) ask(new GgzjBattleEvent({ num, bol: false }));
    }
    ask(new GgzjBattleEvent({ num: chapter, bol: false }));
  }
}
