/*
 * Shows the player's rank, the daily reward and up to four opponents, and starts fights against
 * them. `show` and the refresh button send a request through `ask`; the answer lands in
 * `ArenaData`, whose `update` counter runs `refresh`. A tap on a card leads either to the war
 * scene or, with the sweep box ticked, to a question and a request that uses all attempts;
 * `quickChange` then runs `payOut`. The number of attempts is kept in `VipData`, and `countUpdate`
 * tells when to show it again.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { Wars } from '../../config/wars';
import { Common } from '../../core/Common';
import { SCENE_ID_WAR, UI_ID_ARENA, UI_ID_RANK } from '../../core/constants';
import { isOpen, mayEnter, tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { divider, HEADER, inMiddle, lacquer, paper, plusButton, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, checkBox, group, image, label, list, richLabel } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { each, part, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { Alert } from '../../widgets/dialogs/Alert';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { SmallGoodRender } from '../../widgets/goods/itemCells';
import { RecordPanel } from '../../widgets/log/RecordPanel';
import { restingButton } from '../../widgets/RestingButton';
import { RewardTiers } from '../../widgets/ranks/RewardTiers';
import { withValue } from '../../widgets/withValue';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { PaiHangData } from '../rankings/PaiHangData';
import { ArenaData, type Gladiator } from './ArenaData';
import { ArenaEvent, ArenaQuickEvent } from './ArenaEvents';
import { ArenaRender } from './ArenaRender';
import { ArenaRewardDefinition } from './tables';

/** Index of the arena in the rankings. */
const BOARD = 6;

/** Places of the four opponents, in two rows. */
const places = [0, 1, 2, 3].map((k) => ({ x: 54 + 304 * (k % 2), y: 220 + 274 * Math.floor(k / 2) }));
/** Half the width of an opponent's card. */
const HALF_CARD = 120;
/** For each pixel that the screen is higher: how much the opponents grow, and how far the two rows move. */
const TALLER = { scale: 0.001, y: [-0.21, 0.19] };
const fit = { fit: true } as const;

const ArenaPanelSkin = skin(
  'ArenaPanelSkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(
    1136,
    each('rival', 4, (k) => part(ArenaRender)(places[k])),
  ),
  lacquer(
    { y: HEADER + 6, height: 88 },
    image({ source: 'ui_json.ui_81', x: 12, y: 14, width: 56, height: 60, touchEnabled: false }),
    richLabel('firstRank', { look: 'body', x: 76, y: 13, width: 300, ...fit }),
    richLabel('myRank', { look: 'note', x: 76, y: 49, width: 150, ...fit }),
    richLabel('myZdl', { look: 'note', x: 232, y: 49, width: 150, ...fit }),
    button('ruleBtn', { kind: 'second', x: 388, y: 13, width: 104, textId: 1002202 /* 规则 */ }),
    button('rankBtn', { kind: 'second', x: 500, y: 13, width: 104, textId: 1003529 /* 排行 */ }),
  ),
  paper(
    { bottom: TABS, height: 174 },
    group(
      'ownRank',
      { width: 500, height: 80 },
      label('rewardLb', { look: 'noteOnPaper', x: 20, y: 16, width: 130, textId: 1002305 /* 每日奖励 */, ...fit }),
      list('rewards', { x: 162, y: 22, itemRenderer: () => SmallGoodRender, layout: row({ hgap: 4 }) }),
    ),
    label('timeLb', { look: 'noteOnPaper', x: 20, y: 42, width: 130, ...fit }),
    divider({ y: 76, width: 560 }),
    // “奖励”
    button('rewardBtn', { kind: 'second', x: 516, y: 16, width: 84, height: 52, textSize: 20, textId: 1002529 }),
    label('count', { look: 'onPaper', x: 20, y: 111, width: 150, ...fit }),
    plusButton('addBtn', { x: 178, y: 103, width: 44, height: 44 }),
    checkBox('quickBtn', { x: 240, y: 105, textId: 1002310 /* 扫荡 */, look: 'onPaper' }),
    button('recordBtn', { kind: 'second', x: 352, y: 93, width: 108, textId: 1002203 /* 战报 */ }),
    restingButton('refreshBtn', { kind: 'second', x: 470, y: 93, width: 130, textId: 1002204 /* 刷新 */ }),
  ),
);

/** The arena. It shows the player's rank and four opponents. */
export class ArenaPanel extends skinned(UIPanel, ArenaPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const arena = ArenaData.instance;
    this.timeLb.text = getLanguage(1002304 /* 发放： */) + getLanguage(1002314 /* 每日零点 */);
    this.watch(arena, ['update'], this.refresh);
    this.hear(arena, ['quickChange'], () => this.payOut());
    // Faces are announced separately from the opponents. Only the figures are drawn again, since a
    // full `refresh` would also restart the button's rest and clear the sweep box.
    this.watch(SingleRoleData.instance, ['faces'], () => {
      for (const card of this.cards) card.showFigure();
    });
    this.display(arena, ['countUpdate'], this.showTries);
    for (const card of this.cards) {
      // Hidden until `refresh` has an opponent for the card. The handler below reads `card.data`
      // at the time of the tap, so it needs no new binding when the opponents change.
      card.visible = false;
      card.on(TAP, () => this.tapped(card.data));
    }
    // Stays hidden until a rank is known, as there is no daily reward to show without one.
    this.ownRank.visible = false;
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005011 /* 一 每次有四位对… */, 5));
    this.recordBtn.on(TAP, () => RecordPanel.instance.show(Functions.arena, 1002316 /* 竞技记录 */));
    this.rewardBtn.on(TAP, showRewards);
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.arena)));
    this.refreshBtn.on(TAP, () => this.ask());
    this.quickBtn.on('change', () => {
      // The cards look different during a sweep, so each is told of the choice.
      for (const card of this.cards) card.setQuick(this.quickBtn.selected);
    });
    this.rankBtn.on(TAP, () => openRanking(BOARD));
  }

  /** On higher screens the opponents are larger and fill the arena. */
  override onResizePanel(): void {
    super.onResizePanel();
    // Pixels beyond the height that the skin was drawn for. At 0, the scale is 1 and the cards
    // keep their places.
    const more = Common.instance.stageHeight - SCREEN.height;
    const scale = 1 + TALLER.scale * more;
    for (const [k, card] of this.cards.entries()) {
      const { x, y } = places[k];
      card.scale.set(scale);
      // A card grows from its left edge, so it moves left by half of what it gains and keeps its
      // middle. With 200 pixels more, the scale is 1.2: the first card goes from x 54 to 30 and
      // from y 220 to 178, while the lower row goes down from 494 to 532.
      card.position.set(x + HALF_CARD * (1 - scale), y + TALLER.y[Math.floor(k / 2)] * more);
    }
  }

  /** Asks for new opponents, unless the last ones have come just before. */
  override show(): void {
    // Set at each opening, because the rankings may have become available since the last one.
    this.rankBtn.locked = !isOpen(Functions.rankings);
    super.show();
    // The button rests after an answer. Opening the panel again during that time keeps the present
    // opponents and sends neither request.
    if (!this.refreshBtn.enabled) return;
    this.ask();
    VipData.instance.reqNum([Attempts.arena]);
  }

  private get cards(): ArenaRender[] {
    // The skin names its cards `rival0` to `rival3`, so the index here is also the index into
    // `places` and `gladiators`.
    return places.map((_, k) => this[`rival${k}`]);
  }

  private ask(): void {
    MvcEventDispatcher.dispatch(UI_ID_ARENA, new ArenaEvent());
    // A sweep chosen for the old opponents must not carry over to the new ones.
    this.quickBtn.selected = false;
  }

  private refresh(): void {
    const { firstName, curRank, gladiators } = ArenaData.instance;
    // The rest starts with the answer and not with the request, so a request that brings no data
    // does not block the button.
    this.refreshBtn.rest();
    this.quickBtn.selected = false;
    const lit = '#ffd86a';
    // The placeholder is filled with an empty text, and the name is then added as a value of its
    // own, in the brighter colour.
    this.firstRank.runs = withValue(getLanguage(1002311 /* 榜首 {0} */, ''), firstName, lit);
    const place = curRank > 0 ? getLanguage(1002307 /* 第{0}名 */, curRank) : getLanguage(1002315 /* 暂无名次 */);
    this.myRank.runs = withValue(getLanguage(1002302 /* 当前： */), place, lit);
    const power = AutoUtil.getNumberStr(RoleData.instance.power);
    this.myZdl.runs = withValue(getLanguage(1002303 /* 战力： */), power, lit);
    // Rewards go by bands of ranks. A rank outside all bands has no row, hence the `?.`.
    this.rewards.dataProvider = getRewards(ArenaRewardDefinition.instance.getReward(curRank)?.reward);
    this.ownRank.visible = curRank > 0;
    for (const [k, card] of this.cards.entries()) {
      card.data = gladiators[k];
      // There may be fewer than four opponents. With three, the last card gets undefined and
      // disappears.
      card.visible = gladiators[k] !== undefined;
    }
  }

  private showTries(): void {
    const total = tuned(Tuning.arenaFights);
    this.count.text = getLanguage(
      1002309 /* 剩余次数：{0} */,
      `${VipData.instance.getLastTime(Attempts.arena)}/${total}`,
    );
  }

  /**
   * The attempts are checked first, so that neither a sweep nor a fight starts without one. The
   * tutorial's step counts even if none are left.
   */
  private tapped(rival: Gladiator | undefined): void {
    if (!rival) return;
    tellFeatures('guideStep', Guides.arena, 2);
    if (VipData.instance.getLastTime(Attempts.arena) <= 0) {
      ErrorCode.addCode(Codes.noAttempts);
    } else if (this.quickBtn.selected) {
      // Taken before the question appears, so the request names the rank that was tapped, whatever
      // the cards show by the time the player confirms.
      const { rank } = rival;
      Alert.instance.show(getLanguage(1002323 /* 用完今日剩下的所… */), () =>
        MvcEventDispatcher.dispatch(UI_ID_ARENA, new ArenaQuickEvent({ rank })),
      );
    } else {
      // Has to be filled before the scene opens, which finds the kind of fight and the opponent
      // here. For the arena, `warMode` carries the opponent's rank.
      assign(WarData.instance, { warType: Wars.arena, warMode: rival.rank, warPid: rival.pid });
      SceneManager.instance.showScene(SCENE_ID_WAR);
    }
  }

  /** Shows the rewards of all attempts that were used at once. The player has won each of these fights. */
  private payOut(): void {
    const band = ArenaRewardDefinition.instance.getReward(ArenaData.instance.challegeRank);
    // Without a band nothing is shown, and the attempts stay as they are.
    if (!band) return;
    // Must be read before the next line changes the number. With 4 attempts left, the reward for
    // one fight is shown at a rate of 4.
    const rate = VipData.instance.getLastTime(Attempts.arena);
    VipData.instance.setLastTime(Attempts.arena);
    // Changing `VipData` does not raise this counter, which both the number in this panel and the
    // notes on the window's tabs depend on.
    ArenaData.instance.countUpdate++;
    ShowRwPanel.instance.show(band.challenge_reward, { rate });
  }
}

/** Shows the daily rewards of the arena by rank. */
function showRewards(): void {
  // Turns the table's bands into the form that `RewardTiers` takes, in the table's order.
  const tiers = ArenaRewardDefinition.instance.list.map(({ grade_min: first, grade_max: last, reward }) => ({
    first,
    last,
    reward,
    most: last,
  }));
  RewardTiers.instance.show(getLanguage(1002306 /* 奖励一览 */), tiers, getLanguage(1002319 /* 每日零点按名次发… */));
}

/** Opens the rankings on one of their boards, counted from 0. */
export function openRanking(board: number): void {
  if (!mayEnter(Functions.rankings)) return;
  // Chosen before the window opens, so that it starts on this board. If the player may not enter,
  // the board chosen earlier is kept.
  PaiHangData.instance.id = board;
  UIManager.instance.showUI(UI_ID_RANK);
}
