/*
 * Draws the world boss from BossData and lets the player cheer, buy tries and start the fight.
 * Showing the panel sends a request, the reply is stored in BossData, and a counter there leads to
 * showWord, which redraws everything from the stored state. While the boss is there, showWord also
 * keeps a poll going, so that health and ranking stay fresh; once a reply says that it has left,
 * the poll ends and the layout changes to the hours of its next visits. Buttons read the stored
 * boss at the time of the tap, not the one last drawn.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { getOneAttributes } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { tuned, tunedText } from '../../config/loading/ConfigDefinition';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { DropVo } from '../../config/tables/DropDefinition';
import { Tuning } from '../../config/tuning';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_BOSS } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { SceneManager } from '../../core/ui/SceneManager';
import { linkButton } from '../../core/ui/SignButton';
import {
  divider,
  filling,
  inMiddle,
  lacquer,
  paper,
  paperInner,
  plusButton,
  prints,
  SCREEN,
  TABS,
  well,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, image, label, list, progressBar } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { Alert } from '../../widgets/dialogs/Alert';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRender } from '../../widgets/goods/itemCells';
import { showFigure } from '../../widgets/heroes/figure';
import { rankMark } from '../../widgets/ranks/RankRow';
import { BossData, type BossRank, bossUnit, type WorldBoss } from './BossData';
import { BossWordInfoEvent, WordinspireCntInfoEvent } from './BossEvents';
import { BossRewardPanle } from './BossRewardPanle';
import { Bosses } from './rules';
import { WorldInspireDefinition } from './tables';

/**
 * Milliseconds between two requests while the boss is there. They go out without refresh, so they
 * don't ask for the tries again.
 */
const POLL_INTERVAL = 6000;
/** Milliseconds for which the player reads that the boss isn't there. */
const NOTICE_TIME = 3000;
/** Most height of the boss. */
const BOSS_HEIGHT = 300;
/** Where the boss stands. */
const FEET_Y = 530;
/**
 * Height of both the ranking and the box of rewards and buttons beside it, which end at the same
 * line above the tabs.
 */
const FOOT_HEIGHT = 336;
/** Height of the panel with the button to fight while the boss is away. */
const AWAY_HEIGHT = 212;

/**
 * The row height is tied to the space in the ranking. Seven rows of 32 with gaps of 1 take 230, so
 * a list that starts at y 50 ends at 280, just above the player's own row at 284. Higher rows or
 * more places would run into it.
 */
const BossdmgRenderSkin = skin(
  'BossdmgRenderSkin',
  { width: 344, height: 32, touchEnabled: false, touchChildren: false },
  rankMark('mark', { x: 4, y: 1, width: 40, height: 30 }),
  label('namelb', { look: 'noteOnPaper', x: 50, y: 4, width: 160, fit: true }),
  label('dmg', { look: 'noteOnPaper', right: 10, y: 4, width: 120, align: 'right', fit: true }),
);

/** A player who has fought the boss, with the damage done. */
export class BossdmgRender extends skinned(ListRenderer<BossRank>, BossdmgRenderSkin) {
  /**
   * The medal and the number are made smaller here to fit into a row that is only 32 high.
   */
  protected override childrenCreated(): void {
    assign(this.mark.medal, { width: 30, height: 30 });
    this.mark.number.setLooks({ look: 'noteOnPaper', size: 20 });
  }
  protected refresh(): void {
    const { rank, name, dmg } = this.data;
    this.mark.show(rank);
    this.namelb.text = name;
    this.dmg.text = AutoUtil.getNumberStr(dmg);
  }
}

/**
 * The parts for a present and an absent boss lie on top of each other: health bar and schedule
 * share a line, and the group 'mlb' covers the area of the ranking. showWord and showRanking must
 * therefore switch them in opposite ways.
 */
const BossWordPanleSkin = skin(
  'BossWordPanleSkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(
    1136,
    group('stand', { width: 640, height: 600, touchEnabled: false, touchChildren: false }),
    well(
      'notice',
      { x: 120, y: 544, width: 400, height: 56, touchEnabled: false, visible: false },
      label({ look: 'heading', size: 24, ...filling(16), textId: 1001825 /* 首领还没有来，先… */ }),
    ),
  ),
  lacquer(
    { y: 104, height: 96 },
    label('namelb', { look: 'heading', x: 20, y: 10, width: 180, fit: true }),
    label('level', { look: 'note', width: 80 }),
    label('timeNote', { look: 'note', y: 16, align: 'right', fit: true }),
    label('timeLeft', { look: 'gain', x: 484, y: 12, width: 112, align: 'right', fit: true }),
    progressBar('hp', { x: 16, y: 50, width: 584, height: 34, fill: 'red' }),
    label('schedule', { look: 'gain', right: 20, y: 48, width: 400, align: 'right', fit: true }),
  ),
  paper(
    { x: 12, bottom: TABS, width: 368, height: FOOT_HEIGHT },
    label('note', { look: 'onPaper', y: 17, left: 0, right: 0, align: 'center', textId: 1001815 /* 伤害排行 */ }),
    list('ranking', { x: 12, y: 50, itemRenderer: () => BossdmgRender, layout: column({ vgap: 1 }) }),
    group(
      'mlb',
      { y: 38, width: 368, height: 286, touchEnabled: false },
      image({ source: prints.camp, x: 12, width: 344, height: 278 }),
      well(
        { y: 96, width: 220, height: 44 },
        label({ look: 'note', ...filling(), textId: 1001826 /* 还没有人出手 */ }),
      ),
    ),
    paperInner(
      'ownRow',
      { x: 12, y: 284, width: 344, height: 40 },
      label('lb0', { look: 'warningOnPaper', size: 20, x: 12, y: 7, width: 84, textId: 1001828 /* 我的伤害 */ }),
      label('ownName', { look: 'warningOnPaper', size: 20, x: 102, y: 7, width: 112, fit: true }),
      label('dmg', { look: 'warningOnPaper', size: 20, right: 12, y: 7, width: 112, align: 'right', fit: true }),
    ),
  ),
  lacquer(
    'deeds',
    { x: 386, bottom: TABS, width: 242, height: FOOT_HEIGHT },
    linkButton('allRewards', { x: 12, y: 6, width: 218, textId: 1001823 /* 查看全部奖励 */ }),
    list('rewards', {
      x: 16,
      y: 48,
      scaleX: 0.7,
      scaleY: 0.7,
      itemRenderer: () => BossRender,
      layout: row({ hgap: 8 }),
    }),
    divider({ y: 116, width: 220 }),
    group(
      'chances',
      { y: 126, width: 242, height: 124 },
      label('addatt', { look: 'gain', size: 20, x: 16, y: 8, width: 108, fit: true }),
      image('goldIcon', { source: 'gold_png', x: 12, y: 34, width: 32, height: 32 }),
      label('goldnum', { look: 'count', x: 48, y: 38, width: 70 }),
      button('cheerBtn', { x: 122, y: 8, width: 108, height: 56, kind: 'second', textId: 1001822 /* 鼓舞 */ }),
      label('triesLb', { look: 'body', x: 16, y: 80, width: 160, fit: true }),
      plusButton('addbtn', { x: 182, y: 72, width: 48, height: 48 }),
    ),
    button('fightBtn', { x: 14, bottom: 10, width: 214, height: 72, textId: 1001801 /* 挑战 */ }),
  ),
);

/** The world boss, with its health, the ranking, and the buttons to cheer and to fight. */
export class BossWordPanle extends skinned(UIPanel, BossWordPanleSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // The argument is the number of decimals for the health. A full update shows whole percents, a
    // poll shows one decimal, so that small losses can be seen between two polls.
    this.watch(BossData.instance, ['worldupdate'], () => this.showWord(0));
    this.watch(BossData.instance, ['worldChangeupdate'], () => this.showWord(1));
    this.rewards.on(TAP, showTappedItem);
    this.fightBtn.on(TAP, () => this.fight());
    this.cheerBtn.on(TAP, () => this.cheer());
    this.addbtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.worldBoss)));
    // Does nothing until the first reply has brought a boss. No type is passed, because the popup
    // takes the world boss by default.
    this.allRewards.on(TAP, () => this.boss && BossRewardPanle.instance.show(this.boss));
  }

  override show(): void {
    super.show();
    // Takes away a notice left from the last time. The request with refresh then sets isAwaited,
    // so the notice can come up again if the boss is still away.
    this.notice.visible = false;
    this.ask(true);
  }

  private get boss(): WorldBoss | undefined {
    return BossData.instance.worldBoss;
  }
  private ask(refresh: boolean): void {
    MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossWordInfoEvent({ refresh }));
  }

  /** Shows the boss. Its health has more decimals while the player keeps watching. */
  private showWord(decimals: number): void {
    const { boss } = this;
    // Before the first reply there is nothing to draw.
    if (!boss) return;
    const { bossLv, start, curHp, maxHp, endsAt, monster_group } = boss;
    const unit = bossUnit(monster_group);
    this.namelb.text = unit.name;
    this.level.text = `LV.${bossLv}`;
    showFigure(this.stand, unit, { x: 320, y: FEET_Y, room: BOSS_HEIGHT, scale: 1.6 });
    this.hp.visible = start;
    this.schedule.visible = !start;
    // With the boss there, the level stands beside the name, and the health bar fills the line
    // below. Otherwise that line is free, and the level moves down to the left of the schedule.
    assign(this.level, start ? { x: 206, y: 16 } : { x: 20, y: 52 });
    assign(this.timeNote, start ? { x: 300, width: 176 } : { x: 300, width: 296 });
    this.schedule.text = getBossTime()
      .map(([from, to]) => `${from}-${to}`)
      .join('   ');
    // Rounded down, so that 100% appears only at full health. With 12345 of 100000 left, 0
    // decimals give floor(12.345) = 12, and 1 decimal gives floor(123.45) / 10 = 12.3. A boss that
    // is almost dead can show 0%.
    const percent = Math.floor((100 * 10 ** decimals * curHp) / maxHp) / 10 ** decimals;
    assign(this.hp, { maximum: maxHp, value: curHp, text: `${percent}%` });
    this.timeNote.text = getLanguage(start ? 1001824 /* 剩余 */ : 1001816 /* 今日出现 */);
    // The old countdown has to end in either case. If the boss has left, no new one begins, and
    // the old one would go on writing into the emptied label.
    stopCountdown(this.timeLeft);
    this.timeLeft.text = '';
    if (start) {
      countDown(this.timeLeft, endsAt, { text: (left) => TimeUtil.format(left, true) });
      // Each poll leads back to this method, which sets the timer up again under the same name.
      // That name is also what callOff needs to end it.
      this.repeat(POLL_INTERVAL, () => this.ask(false), 'poll');
    } else this.callOff('poll');
    // An arrival removes the notice at once, without waiting for its timer.
    if (start) this.notice.visible = false;
    else if (BossData.instance.isAwaited) this.tellAbsence();
    // Cheers and tries are only for a boss that is there.
    this.chances.visible = start;
    // The difference, 336 - 212 = 124, is just the height of the group 'chances' that is hidden
    // while the boss is away.
    this.deeds.height = start ? FOOT_HEIGHT : AWAY_HEIGHT;
    // A tap on this button says when the boss comes.
    const quiet = start ? undefined : 'kit_json.buttonOff';
    // “挑战” “未到时间”
    assign(this.fightBtn, { up: quiet, down: quiet, text: getLanguage(start ? 1001801 : 1001820) });
    this.showRanking();
    this.showChances(boss);
  }

  private tellAbsence(): void {
    // Cleared first, so that the player is told once for each request with refresh and not at
    // every redraw.
    BossData.instance.isAwaited = false;
    this.notice.visible = true;
    this.after(
      NOTICE_TIME,
      () => {
        this.notice.visible = false;
      },
      'notice',
    );
  }

  private showRanking(): void {
    const { bossList, harnvo } = BossData.instance;
    // BossData has already taken out the player's own entry, cut the list to the places that fit
    // and sorted it by rank.
    this.ranking.dataProvider = bossList;
    this.mlb.visible = !bossList.length;
    // The own row needs a ranking above it as well as an own entry. harnvo alone isn't enough,
    // because BossData keeps the last one when a reply has none.
    this.ownRow.visible = !!bossList.length && !!harnvo;
    this.ownName.text = harnvo?.name;
    this.dmg.text = AutoUtil.getNumberStr(harnvo?.dmg ?? 0);
  }

  /** Shows the rewards for taking part, the cost of the next cheer, and the tries that are left. */
  private showChances({ boss_level, inspireCnt }: WorldBoss): void {
    // The row without a rank range holds the reward for taking part. If there is none, the list
    // stays empty.
    const forAll = BossData.instance.bossList3.find(
      (one) => one.type === Bosses.world && one.boss_level === boss_level && !one.rank_min && !one.rank_max,
    );
    // There is room for three items only. A random reward counts as one of them and is shown by
    // the first thing it can give.
    this.rewards.dataProvider = getRewards(forAll?.reward)
      .flatMap((reward) => (reward instanceof DropVo ? getRewards(reward.client_reward).slice(0, 1) : [reward]))
      .slice(0, 3);
    // The bonus that the cheers so far have earned. The table holds hundredths of a percent, so
    // 500 is shown as 5%. If there is no row for this number of cheers, the bonus is 0%.
    const [, percent = 0] = getOneAttributes(WorldInspireDefinition.instance.find(inspireCnt)?.effect);
    this.addatt.text = `${AttributeDefinition.instance.getName('att')}+${percent / 100}%`;
    const { price } = this;
    this.goldIcon.visible = this.goldnum.visible = price !== undefined;
    this.goldnum.text = price;
    const { base_num } = VipPowerDefinition.instance.getVo(Attempts.worldBoss);
    // “挑战次数”
    this.triesLb.text = `${getLanguage(1001811)} ${VipData.instance.getLastTime(Attempts.worldBoss)}/${base_num}`;
  }

  /** Price of the next cheer. Undefined after the last one. */
  private get price(): number | undefined {
    // Looks one cheer ahead: after 2 cheers it takes the entry for the third. When the table has
    // no further entry, the result is undefined, which hides the cost and makes cheer refuse.
    const next = WorldInspireDefinition.instance.find((this.boss?.inspireCnt ?? 0) + 1);
    return getRewards(next?.cost)[0]?.num;
  }

  private cheer(): void {
    if (this.price === undefined) ErrorCode.addCode(Codes.cheered);
    else {
      // The price is handed over as a function, so each call works it out from the present number
      // of cheers. The event goes into the second callback and isn't sent by the tap itself.
      Alert.instance.showGoldTip(
        () => this.price ?? 0,
        () => MvcEventDispatcher.dispatch(UI_ID_BOSS, new WordinspireCntInfoEvent()),
      );
    }
  }

  private fight(): void {
    // The button can still be tapped while the boss is away, so this test comes first and answers
    // with the reason. Tries are looked at only for a boss that is there.
    if (!this.boss?.start) ErrorCode.addCode(Codes.bossAway);
    else if (VipData.instance.getLastTime(Attempts.worldBoss) <= 0) ErrorCode.addCode(Codes.noBossAttempts);
    else {
      // The flag and the kind of war are set before the scene is shown, so that they are in place
      // when the fight begins.
      BossData.instance.paihnangBol = true;
      WarData.instance.warType = Wars.worldBoss;
      SceneManager.instance.showScene(SCENE_ID_WAR);
    }
  }
}

/** The hours at which the boss comes and leaves. */
export function getBossTime(): [from: string, to: string][] {
  // The setting lists the starting times, parted by semicolons. Empty pieces, such as the one
  // after a final semicolon, are dropped.
  return tunedText(Tuning.worldBossTimes)
    .split(';')
    .filter(Boolean)
    .map((from) => {
      // The end is worked out in minutes since midnight. A start at 12:30 with a stay of 45
      // minutes gives 750 + 45 = 795, which is 13:15.
      const [hour, minute] = from.split(':').map(Number);
      const end = hour * 60 + minute + tuned(Tuning.worldBossMinutes);
      return [from, `${Math.floor(end / 60)}:${end % 60}`];
    });
}
