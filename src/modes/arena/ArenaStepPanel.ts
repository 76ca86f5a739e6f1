/*
 * Builds the ladder screen: three opponent cards, a list of leaders, and a sheet with the player's
 * own step, score, rewards and attempts. Opening the panel dispatches an event, and the fields are
 * filled later from the shared ArenaData, when its "stepUpdate" makes refresh run. A tap on a card
 * goes to challenge, which checks the attempts and the opponent's status and then hands the target
 * to the fight through WarData. Replacing the opponents also goes out as an event, after a dialog
 * about the gold, so the cards change only when new data comes back.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_ARENA } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { HEADER, inMiddle, lacquer, paper, plusButton, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, image, label, list, progressBar } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { each, part, skin, skinned } from '../../engine/skin';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { GoldAlertPanel } from '../../widgets/dialogs/GoldAlertPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { SmallGoodRender } from '../../widgets/goods/itemCells';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { ArenaData, type Challenge } from './ArenaData';
import { ArenaStepEvent, ArenaStepRefreshEvent } from './ArenaEvents';
import { openRanking } from './ArenaPanel';
import { stepPic } from './ArenaStepPic';
import { ArenaStepRankRender, ArenaStepRender } from './ArenaStepRender';
import { ArenaStepRewardPanel } from './ArenaStepRewardPanel';
import { Opponents } from './rules';
import { ArenaStepDefinition } from './tables';

/** Index of the ladder in the rankings. */
const BOARD = 7;

/** Places of the opponents: one in the moon, and two on the clouds below it. */
const places = [
  { x: 26, y: 392 },
  { x: 206, y: 226 },
  { x: 386, y: 392 },
];
const fit = { fit: true } as const;

/**
 * Names given here become fields of the panel. The group "rival" with 3 parts yields rival0,
 * rival1 and rival2, which the cards getter looks up by the same pattern, so the count has to
 * match the length of places.
 */
const ArenaStepPanelSkin = skin(
  'ArenaStepPanelSkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(
    1136,
    each('rival', 3, (k) => part(ArenaStepRender)(places[k])),
  ),
  lacquer(
    { y: HEADER + 6, height: 118 },
    list('list', { x: 12, y: 7, itemRenderer: () => ArenaStepRankRender, layout: column({ vgap: 1 }) }),
    button('ruleBtn', { kind: 'second', x: 394, y: 27, width: 100, textId: 1002202 /* 规则 */ }),
    button('recordBtn', { kind: 'second', x: 502, y: 27, width: 100, textId: 1002321 /* 榜单 */ }),
  ),
  paper(
    { bottom: TABS, height: 238 },
    label('note', {
      look: 'noteOnPaper',
      x: 16,
      y: 11,
      width: 132,
      align: 'center',
      textId: 1002313 /* 我的段位 */,
      ...fit,
    }),
    stepPic('emblem', { x: 16, y: 36 }),
    label('myScore', { look: 'onPaper', x: 168, y: 16, width: 210, ...fit }),
    label('myZdl', { look: 'noteOnPaper', right: 18, y: 20, width: 210, align: 'right', ...fit }),
    progressBar('bar', { x: 166, y: 50, width: 432, height: 22 }),
    label('rewardLb', { look: 'noteOnPaper', x: 168, y: 82, width: 100, textId: 1002302 /* 当前： */, ...fit }),
    list('rewards', { x: 168, y: 110, itemRenderer: () => SmallGoodRender, layout: row({ hgap: 4 }) }),
    // “奖励”
    button('rewardBtn', { kind: 'second', x: 516, y: 106, width: 84, height: 50, textSize: 20, textId: 1002529 }),
    label('count', { look: 'onPaper', x: 168, y: 178, width: 146, ...fit }),
    label('timeLb', { look: 'noteOnPaper', right: 18, y: 82, width: 210, align: 'right', ...fit }),
    plusButton('addBtn', { x: 320, y: 170, width: 44, height: 44 }),
    button(
      'btn',
      { kind: 'second', x: 376, y: 161, width: 224 },
      label({ look: 'button', x: 24, y: 13, textId: 1002411 /* 换一批 */ }),
      image({ source: 'gold_png', x: 120, y: 12, width: 36, height: 36 }),
      label('gold', { look: 'button', x: 160, y: 13 }),
    ),
  ),
);

/** The ladder. It shows the player's step, the best three players, and three opponents as strong as the player. */
export class ArenaStepPanel extends skinned(UIPanel, ArenaStepPanelSkin) {
  /**
   * Connects the handlers to data and buttons. It only prepares the cards; the opponents
   * themselves are set in refresh.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    const arena = ArenaData.instance;
    // The button gets the price as it is now, while the dialog below receives a function and can
    // read the price again when it needs it.
    this.gold.text = tuned(Tuning.otherLadderRivals);
    this.timeLb.text = getLanguage(1002304 /* 发放： */) + getLanguage(1002322 /* 每周一零点 */);
    this.watch(arena, ['stepUpdate'], this.refresh);
    // Portraits can arrive after the opponents, so only the figures are drawn again. A card that
    // has no opponent yet ignores the call.
    this.watch(SingleRoleData.instance, ['faces'], () => {
      for (const card of this.cards) card.showFigure();
    });
    this.display(arena, ['countUpdate'], this.showTries);
    // Cards stay hidden until refresh has an opponent for them. The handler reads card.data at the
    // moment of the tap, so after a change of opponents it challenges the one now on the card.
    for (const card of this.cards) {
      card.visible = false;
      card.on(TAP, () => this.challenge(card.data));
    }
    // Nothing is dispatched by the tap itself. The event goes out only when the dialog calls ask.
    this.btn.on(TAP, () => {
      const ask = () => MvcEventDispatcher.dispatch(UI_ID_ARENA, new ArenaStepRefreshEvent());
      GoldAlertPanel.instance.show(
        () => tuned(Tuning.otherLadderRivals),
        ask,
        getLanguage(1002329 /* 换一批天梯对手 */),
      );
    });
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005017 /* 一 天梯由{0}… */, 4));
    this.recordBtn.on(TAP, () => openRanking(BOARD));
    this.rewardBtn.on(TAP, () => ArenaStepRewardPanel.instance.show());
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.ladder)));
  }

  /**
   * Dispatches the event for the ladder and requests the number of attempts on each call, so
   * reopening the panel asks for both again.
   */
  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_ARENA, new ArenaStepEvent());
    VipData.instance.reqNum([Attempts.ladder]);
  }

  /**
   * Index k means the same card in places, in this array and in the challenges of ArenaData;
   * refresh depends on that order.
   */
  private get cards(): ArenaStepRender[] {
    return places.map((_, k) => this[`rival${k}`]);
  }

  /**
   * Copies the ladder's state into the fields. The player's gradingId must have a row in
   * ArenaStepDefinition, because its point limit and reward are read without a check.
   */
  private refresh(): void {
    const { gradingId, star, starScore, zone, zoneRange, ranks, challenges } = ArenaData.instance;
    const { point_max, reward } = ArenaStepDefinition.instance.getVo(gradingId)!;
    this.myScore.text = `${getLanguage(1002320 /* 星积分 */)}${starScore}/${point_max}`;
    assign(this.bar, { value: starScore, maximum: point_max });
    // A range such as "1;8" gives first "1" and last "8". Without a range the split leaves last
    // undefined, and the line stays empty instead of showing half a text.
    const [first, last] = (zoneRange ?? '').split(';');
    this.myZdl.text = last ? getLanguage(1002337 /* 赛区 */) + getLanguage(1002338 /* 第{0… */, zone, first, last) : '';
    this.emblem.setData(gradingId, star);
    this.rewards.dataProvider = getRewards(reward);
    this.list.dataProvider = ranks;
    // There may be fewer than three opponents. With two, the third card gets undefined as its data
    // and is hidden.
    for (const [k, card] of this.cards.entries()) {
      card.data = challenges[k];
      card.visible = challenges[k] !== undefined;
    }
  }

  /**
   * Writes the attempts left before the total, so 3 of 10 reads "3/10".
   */
  private showTries(): void {
    const total = VipData.instance.getTimesBase(Attempts.ladder);
    this.count.text = getLanguage(1002309 /* 剩余次数… */, `${VipData.instance.getLastTime(Attempts.ladder)}/${total}`);
  }

  /**
   * Attempts are checked before the status, so a player without attempts gets the message on any
   * opponent. With attempts left, a tap on an opponent who is no longer open does nothing.
   */
  private challenge(rival: Challenge | undefined): void {
    if (!rival) return;
    if (VipData.instance.getLastTime(Attempts.ladder) <= 0) {
      ErrorCode.addCode(Codes.noAttempts);
      return;
    }
    if (rival.status !== Opponents.open) return;
    // The type of the fight and the opponent's pid are stored before the scene changes, so that
    // they are in place when the fight starts.
    assign(WarData.instance, { warType: Wars.ladder, warPid: rival.pid });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }
}
