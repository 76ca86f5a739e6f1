/*
 * Shows one chapter of the expedition with its flags, its podium and the row of all chapters, and
 * starts the fight. Opening the panel asks the server for the progress, and a rise of `update1`
 * redraws everything for the chapter of the next stage. Picking another chapter redraws the way at
 * once, while the podium follows when the reply raises `gloryRankChange`. The chapter on the
 * screen is kept in `ChapterRender.SELECT_IDX`, which both the tabs and the fight read.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Wars } from '../../config/wars';
import { Common } from '../../core/Common';
import { SCENE_ID_WAR, UI_ID_COPY } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { helpButton, inMiddle, lacquer, plusButton, SCREEN, scrollList, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { each, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { CHAPTER, ChapterRender } from './ChapterRender';
import { CopyData } from './CopyData';
import { CopyGloryEvent, CopyGloryReqEvent } from './CopyEvents';
import { CopyGloryRankRender, rankPlace } from './CopyGloryRankRender';
import { CopyRewardPanel } from './CopyRewardPanel';
import { LENGTH } from './rules';
import { CopyGloryDefinition } from './tables';

/** Places of the flags along the way, from the first stage of a chapter to the last. */
const flags = [
  [64, 384],
  [104, 296],
  [182, 280],
  [206, 352],
  [262, 392],
  [338, 372],
  [330, 286],
  [412, 276],
  [440, 352],
  [540, 330],
];
/** Top of the way with the flags. */
const WAY_Y = 412;
/** Top of the ground below the way. */
const GROUND_Y = 500;
/** On a higher screen, the way and the ground move down by this fraction of the additional height. */
const SHARE_OF_SPARE = 0.35;
/** Places of the best three players. The first one stands highest. */
const places = [
  { x: 232, y: 430 },
  { x: 48, y: 466 },
  { x: 416, y: 466 },
];
/** Number of chapters to the left of the present one that stay visible in the list. */
const CHAPTERS_BEFORE = 4;

/**
 * The parts made by `each` get numbered names, such as `role0`, `name0` and `rank0`, and
 * `showPodium` reaches them by these. For each place, either the empty figure with its label or
 * the ranked player is visible. `record` has no position here, because `showFlags` sets it.
 */
const CopyGlorySkin = skin(
  'CopyGlorySkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(
    1136,
    image('bg', { y: GROUND_Y, touchEnabled: false }),
    label('title', { look: 'title', size: 40, x: 180, y: 172, width: 280, align: 'center', fit: true }),
    helpButton('ruleBtn', { x: 26, y: 170 }),
    button('rewardBtn', { kind: 'plain', up: '222_json.rewards', x: 552, y: 166, width: 64, height: 64 }),
    image({ source: '222_json.terrace', x: 10, y: 574, touchEnabled: false }),
    each('block', places.length, (k) =>
      image({ source: `222_json.block${k ? 2 : 1}`, x: places[k].x - 10, y: places[k].y - 14, touchEnabled: false }),
    ),
    each('role', places.length, (k) =>
      image({ source: '222_json.free', x: places[k].x + 52, y: places[k].y - 100, touchEnabled: false }),
    ),
    each('name', places.length, (k) =>
      label({
        look: 'note',
        x: places[k].x + 6,
        y: places[k].y + 36,
        width: 164,
        align: 'center',
        fit: true,
        textId: 1003324 /* 虚位以待 */,
      }),
    ),
    each('rank', places.length, (k) => rankPlace({ ...places[k], visible: false })),
    group('flags', { y: WAY_Y, touchEnabled: false, touchChildren: false }),
    label('record', {
      look: 'gain',
      size: 20,
      width: 112,
      height: 30,
      align: 'center',
      fit: true,
      textId: 1002026 /* 最佳战绩 */,
      touchEnabled: false,
    }),
  ),
  scrollList('bar', 'list', {
    x: 32,
    y: 104,
    width: 576,
    height: CHAPTER.height,
    layout: row({ hgap: CHAPTER.gap }),
    itemRenderer: () => ChapterRender,
  }),
  lacquer(
    { bottom: TABS, height: 98 },
    richLabel('count', { look: 'body', x: 22, y: 34, width: 158, fit: true }),
    plusButton('addBtn', { x: 184, y: 24, width: 50, height: 50 }),
    button('btn', { x: 386, y: 13, width: 214, height: 72, textId: 1002005 /* 挑战 */ }),
  ),
);

/**
 * The expedition. It shows the ten stages of a chapter, which follow each other in one fight, and the chapter's best
 * players.
 */
export class CopyGlory extends skinned(UIPanel, CopyGlorySkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const copies = CopyData.instance;
    this.bar.bars = false;
    this.record.visible = false;
    this.list.dataProvider = CopyGloryDefinition.instance.chapterList;
    // Two counters keep the redraws apart. If new rankings also ran `refresh`, the panel would
    // jump back from the picked chapter to the player's own.
    this.watch(copies, ['update1'], this.refresh);
    this.watch(copies, ['gloryRankChange'], this.showPodium);
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005063 /* 一 每章十关，一… */, 5));
    this.rewardBtn.on(TAP, () => CopyRewardPanel.instance.show());
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.expedition)));
    this.btn.on(TAP, () => this.fight());
    this.list.on(TAP, ({ target }: Touch) => {
      // A tap between the tabs finds no renderer. As chapters count from 1, a plain truth test is
      // enough.
      const chapter = closest(target, ChapterRender)?.data.idx;
      if (chapter) this.choose(chapter);
    });
    // One listener on the whole panel serves all three podium places, and taps elsewhere find no
    // ranked player.
    this.on(TAP, ({ target }: Touch) => {
      const ranked = closest(target, CopyGloryRankRender);
      if (ranked) tellFeatures('showPlayer', ranked.pid);
    });
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COPY, new CopyGloryEvent());
  }

  override onResizePanel(): void {
    super.onResizePanel();
    // The size can change before the parts exist, and then there is nothing to move.
    if (!this.hasParts) return;
    // With 100 units of additional height, the ground moves from 500 to 535 and the way from 412
    // to 447.
    const lower = SHARE_OF_SPARE * Common.instance.panelNum;
    this.bg.y = GROUND_Y + lower;
    this.flags.y = WAY_Y + lower;
  }

  /** Shows the chapter of the next stage, even if the player has chosen another one. */
  private refresh(): void {
    const copies = CopyData.instance;
    // Forgets the picked chapter, so that a late reply for it is ignored, and puts the own
    // chapter's players back. Both must happen before `showPodium`, which draws `gloryRanks`.
    copies.picked = 0;
    copies.gloryRanks = copies.ownRanks;
    this.showChapter(copies.chapter);
    this.showPodium();
    const left = Math.max(0, VipData.instance.getLastTime(Attempts.expedition));
    this.count.markup = getLanguage(1002309 /* 剩余次数：{0} */, `<font color="#ffffff">${left}</font>`, 1);
  }

  private showChapter(chapter: number): void {
    const table = CopyGloryDefinition.instance;
    // After a finished chapter, the next one may need a higher level.
    const isHigh = chapter > 1 && table.getLimit(chapter) > RoleData.instance.level;
    const shown = isHigh ? chapter - 1 : chapter;
    // Must be set before the list is refreshed below, because the tabs compare themselves with it.
    // `fight` uses it as well.
    ChapterRender.SELECT_IDX = shown;
    // A tab and its gap take 116 units. Chapter 7 scrolls by (7 - 4) * 116 = 348, and the first
    // four chapters do not scroll at all.
    this.bar.scrollH = Math.max(0, shown - CHAPTERS_BEFORE) * (CHAPTER.width + CHAPTER.gap);
    this.list.dataProvider.refresh();
    // Stages are counted through all chapters: with ten in each, chapter 3 starts at (3 - 1) * 10
    // + 1 = 21.
    const first = (shown - 1) * LENGTH + 1;
    const { map, stageName } = table.getVo(first);
    this.bg.source = `210_1_${map}_png`;
    this.title.text = getLanguage(1002024 /* {0} */, stageName);
    this.showFlags(first);
  }

  /**
   * Shows a flag for each stage. Those that the player has won are red, and a cup stands beside the last of these.
   */
  private showFlags(first: number): void {
    const { stageId } = CopyData.instance;
    // Index of the flag for the last victory: stage 23 in a chapter that starts at 21 gives 2, the
    // third flag. It is negative if nothing is won here yet, and `LENGTH` or more if the player is
    // already past this chapter. The label is hidden in both cases.
    const best = stageId - first;
    this.record.visible = best >= 0 && best < LENGTH;
    // The index may lie outside the flags, and then the fallback keeps the sums below valid.
    const [x, y] = flags[best] ?? [0, 0];
    // The label is not a child of `flags`, so the group's own offset has to be added. The cup
    // below is placed inside the group and does without it.
    this.record.position.set(x - 62, y + this.flags.y + 10);
    UIUtil.showMc(this.flags, this.record.visible ? 'copyrecord' : '', { name: 'record', x: x - 34, y: y + 4 });
    flags.forEach(([x, y], k) => {
      const isWon = first + k <= stageId;
      const isLast = k === LENGTH - 1;
      // The last stage of a chapter has its own pair of flags: 4 if won, otherwise 5. The other
      // stages use 2 and 3.
      const kind = isLast ? (isWon ? 4 : 5) : isWon ? 2 : 3;
      UIUtil.showMc(this.flags, `qizi${kind}`, { name: `flag${k}`, x, y });
    });
  }

  private showPodium(): void {
    const { gloryRanks } = CopyData.instance;
    places.forEach((_, k) => {
      const place = k as 0 | 1 | 2;
      // Places are filled by the order of the list, not by the `rank` field. With fewer than three
      // players, the rest is undefined and shows the empty figure.
      const ranked = gloryRanks[k];
      this[`role${place}`].visible = this[`name${place}`].visible = !ranked;
      this[`rank${place}`].visible = !!ranked;
      if (ranked) this[`rank${place}`].show(ranked);
    });
  }

  private choose(chapter: number): void {
    const limit = CopyGloryDefinition.instance.getLimit(chapter);
    // Progress is checked before the level, so a chapter that fails both tests gives the message
    // about the order. A refused tap leaves the present chapter on the screen.
    if (chapter > CopyData.instance.chapter) ErrorCode.addCode(Codes.order);
    else if (limit > RoleData.instance.level) ErrorCode.addLanguage(getLanguage(1002023 /* 主公{0}级开启… */, limit));
    else {
      this.showChapter(chapter);
      // Must be set before the request goes out, because the reply counts only if its chapter is
      // still the picked one. Until then the podium keeps the former players.
      CopyData.instance.picked = chapter;
      MvcEventDispatcher.dispatch(UI_ID_COPY, new CopyGloryReqEvent({ id: chapter }));
    }
  }

  private fight(): void {
    // Stops before `WarData` is touched, so a refused tap leaves no half-prepared fight behind.
    if (VipData.instance.getLastTime(Attempts.expedition) <= 0) {
      ErrorCode.addCode(Codes.noAttempts);
      return;
    }
    // The war's data must be complete before the scene opens. The fight takes the chapter on the
    // screen, which may be an earlier one than that of the next stage.
    assign(WarData.instance, { warType: Wars.expedition, warMode: ChapterRender.SELECT_IDX });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }
}
