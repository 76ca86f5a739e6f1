/*
 * Runs the window of the trial: the player picks a chapter, sees its foes and boss, fights them
 * and claims the chapter's reward. The chapter field is the state kept here; foes, boss and the
 * claim request derive from it, while health and claims come from the trial in CountryData. create
 * sends the requests, and 'trailUpdate' moves the view to the last open chapter, whereas
 * 'claimUpdate' redraws the current one. A fight hands its parameters to WarData and switches the
 * scene.
 */
import { WarData } from '../battle/WarData';
import { Attempts } from '../config/attempts';
import { Boards } from '../config/boards';
import { getRewards } from '../config/formats/rewards';
import { HDRankRewardDefinition } from '../config/tables/HDRankRewardDefinition';
import { Wars } from '../config/wars';
import { SCENE_ID_WAR, UI_ID_COUNTRY_DATING } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { SceneManager } from '../core/ui/SceneManager';
import { BOTTOM_BAR, HEADER, lacquer, MARGIN, paper, plusButton, SCREEN, scrollList, well } from '../core/ui/style';
import { assign } from '../engine/assign';
import { closest, TAP, TAP_FIRST, type Touch } from '../engine/component';
import { area, button, group, image, label, list, progressBar, row } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { UnitDefinition } from '../player/hero/tables';
import { RoleData } from '../player/RoleData';
import { VipPowerDefinition } from '../shop/vip/tables';
import { VipData } from '../shop/vip/VipData';
import { BuyTimesPanel } from '../widgets/dialogs/BuyTimesPanel';
import { RulePanel } from '../widgets/dialogs/RulePanel';
import { showTappedItem } from '../widgets/dialogs/ShowRewardPanel';
import { Gain } from '../widgets/dialogs/ShowRwPanel';
import { showFigure } from '../widgets/heroes/figure';
import { Module } from '../widgets/Module';
import { RankPop } from '../widgets/ranks/RankPop';
import { RewardTiers, tierOf } from '../widgets/ranks/RewardTiers';
import { CountryData } from './CountryData';
import { CountryTrialChapterAwardEvent, CountryTrialEvent } from './CountryEvents';
import { CountryTrialRender, CountryTrialStageRender } from './CountryTrialRender';
import { TrialBox, trialBox } from './TrialBox';
import { CountryTrialDefinition, type CountryTrialVo } from './tables';

/**
 * Scroll distance for each chapter past the fourth, used by showChapter.
 */
const CHAPTER_DISTANCE = 116;

/** Scale of figures that fill a screen, and the most height that they may have. */
const LARGE_FIGURE = { scale: 4.5, most: 540 };

const sideButton = { width: 92, height: 60, kind: 'second' } as const;

const CountryTrialModuleSkin = skin(
  'CountryTrialModuleSkin',
  SCREEN,
  image({ source: '252_bg_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  lacquer(
    { y: HEADER + 6, height: 80 },
    scrollList('chaptersBar', 'chapters', {
      x: 18,
      y: 10,
      width: 580,
      height: 60,
      itemRenderer: () => CountryTrialStageRender,
      layout: row({ hgap: 4 }),
    }),
  ),
  button('ruleBtn', { ...sideButton, x: 20, y: 200, textId: 1002202 /* 规则 */ }),
  button('reward1Btn', { ...sideButton, x: 20, y: 266, textId: 1001606 /* 奖励 */ }),
  button('rankBtn', { ...sideButton, x: 528, y: 200, textId: 1002326 /* 排行 */ }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 0, height: 1136 },
    group('stand', { width: 640, height: 600, touchEnabled: false, touchChildren: false }),
    area('pic', { x: 150, y: 220, width: 340, height: 290 }),
    label('lv', { look: 'heading', x: 20, y: 530, width: 114, align: 'right', touchEnabled: false }),
    progressBar('health', { x: 142, y: 530, width: 288, height: 34, fill: 'red' }),
    well({ x: 410, y: 503, width: 88, height: 88, touchEnabled: false }),
    image('beat', { source: '252_json.beaten', x: 186, y: 488, width: 200, height: 115, touchEnabled: false }),
    trialBox('chest', { x: 414, y: 506 }),
  ),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: 0, height: 538 },
    paper(
      { y: 0, height: 222 },
      list('foesList', { x: 18, y: 13, itemRenderer: () => CountryTrialRender, layout: row({ hgap: 4 }) }),
    ),
    lacquer(
      { top: 230, bottom: BOTTOM_BAR + MARGIN },
      label('rewardLb', { look: 'heading', size: 24, x: 24, y: 18, textId: 1006701 /* 本章通关奖励 */ }),
      scrollList('rewardBar', 'reward', {
        x: 24,
        y: 56,
        width: 400,
        height: 120,
        scaleX: 0.9,
        scaleY: 0.9,
        itemRenderer: () => Gain,
        layout: row({ hgap: 0 }),
      }),
      label('count', { look: 'body', right: 64, y: 18, width: 250, align: 'right', fit: true }),
      plusButton('addBtn', { right: 16, y: 12, width: 42, height: 42 }),
      button('rewardBtn', { x: 396, y: 76, width: 200, height: 72, kind: 'claim' }),
    ),
  ),
);

/** The trial. Each chapter has four foes and a boss, whose wounds stay between fights. */
export class CountryTrialModule extends skinned(Module, CountryTrialModuleSkin) {
  override title = 'wz_json.52' /* 试炼 */;
  /**
   * Starts at 1, so that foes and boss already have a chapter to look up before the server
   * answers.
   */
  private chapter = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Both groups span the whole width, and grpMid is tall enough to lie over the side buttons,
    // which come earlier in the skin. Without touchThrough, its empty parts would catch their
    // taps.
    this.grpMid.touchThrough = this.grpBot.touchThrough = true;
    const country = CountryData.instance;
    this.watch(country, ['trailUpdate'], this.refresh);
    // After a claim, the chapter stays on show.
    this.watch(country, ['claimUpdate'], () => this.showChapter(this.chapter));
    // When the trial is closed, `checkTime` closes the window at any tap.
    this.on(TAP_FIRST, (tap: Touch) => {
      // TAP_FIRST comes before the TAP handlers below, so stopping the tap here keeps a closed
      // trial from starting fights or sending claims.
      if (!country.checkTime()) tap.stopPropagation();
    });
    this.chapters.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, CountryTrialStageRender);
      if (cell?.btn.enabled) this.showChapter(cell.data.chapter);
    });
    this.foesList.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, CountryTrialRender);
      // A foe's card contains a box with its own use; a tap on it must not start a fight as well.
      if (cell && !closest(target, TrialBox)) this.fight(cell.data);
    });
    // The boss is looked up at the tap, so the handler follows the chapter on show. A beaten boss
    // has 0 left and can't be fought again.
    this.pic.on(TAP, () => country.trial.leftOf(this.boss.id) > 0 && this.fight(this.boss));
    this.reward.on(TAP, showTappedItem);
    this.rewardBtn.on(TAP, () => {
      MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryTrialChapterAwardEvent({ id: this.chapter }));
    });
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.countryTrial)));
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005271 /* 一 每章四关加一… */, 6));
    this.rankBtn.on(TAP, () => this.showRanking());
    this.reward1Btn.on(TAP, () => {
      const tiers = HDRankRewardDefinition.instance.getListVo(Boards.trial).map(tierOf);
      // “国家试炼” “每周一按排名送到邮箱” “排名奖励”
      RewardTiers.instance.show(getLanguage(1006403), tiers, getLanguage(1006702), getLanguage(1001810));
    });
  }

  override create(): void {
    super.create();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryTrialEvent());
    VipData.instance.reqNum([Attempts.countryTrial]);
  }

  private get foes(): CountryTrialVo[] {
    return CountryTrialDefinition.instance.getStageVos(this.chapter);
  }
  /**
   * The fifth entry of a chapter is the boss, and showChapter lists entries 0 to 3 as foes, so the
   * order in the table matters. showBoss relies on a chapter having at least five entries.
   */
  private get boss(): CountryTrialVo {
    return this.foes[4];
  }

  private refresh(): void {
    // chapterId is 0 until the server answers; Math.max turns that into chapter 1, as showBoss
    // needs a chapter that exists.
    this.showChapter(Math.max(1, CountryData.instance.trial.chapterId));
    const { base_num } = VipPowerDefinition.instance.getVo(Attempts.countryTrial);
    this.count.text = getLanguage(
      1002004 /* 今日剩余：{0}… */,
      VipData.instance.getLastTime(Attempts.countryTrial),
      base_num,
    );
  }

  private showChapter(chapter: number): void {
    // Has to come first: foes and boss read this field and would otherwise still give the previous
    // chapter.
    this.chapter = chapter;
    const { trial } = CountryData.instance;
    const stages = CountryTrialDefinition.instance;
    this.chapters.dataProvider = stages.stageList.map((stage) => ({ chapter: stage, isShown: stage === chapter }));
    // Chapters 1 to 4 leave the bar at its start. Chapter 6 gives 116 * 2 = 232, which scrolls
    // past two cells.
    this.chaptersBar.scrollH = CHAPTER_DISTANCE * Math.max(0, chapter - 4);
    this.foesList.dataProvider = this.foes.slice(0, 4);
    this.showBoss();
    this.reward.dataProvider = getRewards(stages.getStageReward(chapter));
    // The caption has two forms, but there are three cases: taken, not yet earned, and due. Only
    // the last enables the button, once all entries of the chapter are at 0 health.
    const isClaimed = trial.isRewardTaken(chapter);
    this.rewardBtn.text = getLanguage(isClaimed ? 1004202 /* 已领取 */ : 1002808 /* 领取 */);
    this.rewardBtn.enabled = trial.isRewardDue(chapter);
  }

  private showBoss(): void {
    const { id, monster_level, monster_modle } = this.boss;
    const left = CountryData.instance.trial.leftOf(id);
    const model = UnitDefinition.instance.getMonsterModel(monster_modle);
    // The large picture has its own '_l' resource and a capped size: pic_size 100 gives 4.5 * 100
    // = 450, while 150 would give 675 and is cut to 540. Without a model, showFigure receives no
    // picture data.
    const large = model && {
      pic: `${model.pic}_l`,
      pic_size: Math.min(LARGE_FIGURE.most, LARGE_FIGURE.scale * model.pic_size),
    };
    showFigure(this.stand, large, { x: 320, y: 500, room: 240 });
    // For a beaten boss, left is 0: the figure fades, the health bar disappears and the beaten
    // mark is shown.
    this.stand.alpha = left ? 1 : 0.6;
    this.lv.text = `Lv.${monster_level}`;
    assign(this.health, { maximum: 100, value: left, text: `${left}%`, visible: left > 0 });
    this.beat.visible = !left;
    this.chest.show(this.boss);
  }

  private showRanking(): void {
    const { ranks, myRank } = CountryData.instance.trial;
    const { nickName, pictureId: picture, pid } = RoleData.instance;
    // The row is found by pid as text, since the list may hold numbers or strings. A player
    // outside the list has no row; wins then falls back to its default of 0.
    const ownRow = ranks.find((row) => String(row.pid) === String(pid));
    const wins = (count = 0) => getLanguage(1006704 /* {0}关 */, count);
    RankPop.instance.show(
      getLanguage(1006403 /* 国家试炼 */),
      ranks.map(({ rank, name, value }) => ({ rank, name, value: wins(value) })),
      {
        rank: myRank,
        name: nickName,
        note: myRank ? undefined : getLanguage(1003525 /* 未上榜 */),
        value: wins(ownRow?.value),
        picture,
      },
    );
  }

  private fight({ id }: CountryTrialVo): void {
    // Attempts are checked here for foes and boss alike. With none left, the player gets a message
    // and WarData stays as it was.
    if (VipData.instance.getLastTime(Attempts.countryTrial) < 1) {
      ErrorCode.addCode(Codes.noTrials);
      return;
    }
    // warMode carries the id of the foe. Both values are written before showScene, so that the war
    // scene finds this fight when it starts.
    assign(WarData.instance, { warType: Wars.countryTrial, warMode: id });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }
}
