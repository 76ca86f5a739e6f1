/*
 * Runs the preliminary's tab: it shows the player's standing, asks for an opponent, plays the draw
 * and starts the fight. Opening the tab requests the standing, and the answer raises `update`,
 * which redraws everything. A tap on the challenge button only sends a request; its answer raises
 * `matchChange`, and that begins the changing faces. From there two timers run side by side, one
 * chain for the stage and one for the fight, so their delays must fit together. All numbers come
 * from the shared CrossServiceData, and the panel keeps no copy.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Chests } from '../../config/chests';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_CROSSSERVICE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { inMiddle, lacquer, paper, plusButton, SCREEN, TABS, veil, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { clock } from '../../engine/clock';
import { TAP } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { showPlayer } from '../../widgets/heroes/figure';
import { withValue } from '../../widgets/withValue';
import { fightBox } from '../FightBox';
import { CrossDrawBoxEvent, CrossMatchEvent, CrossServiceEvent } from './ContestEvents';
import { CrossServiceData } from './CrossServiceData';
import { NOBODY, regionRuns } from './people';

/** How many faces pass by before the opponent is known. */
const FACE_COUNT = 12;
/** Milliseconds for which each face is shown. */
const FACE_TIME = 120;
/** Number of the face at which a light bursts. The opponent steps out of that light. */
const BURST_AT = 10;
/** Milliseconds until the opponent is there. */
const MEETING_DELAY = 500;
/** Milliseconds from the first face to the fight. */
const FIGHT_DELAY = 3700;

/** Place of the opponent, and the room above the feet. */
const STAGE = { x: 320, y: 742, room: 330 };

/**
 * The picture of the faces and the opponent's figure both take their height from STAGE, so that
 * one replaces the other on the same spot. The picture's top is at 742 - 306 = 436.
 */
const CrossSelectPanelSkin = skin(
  'CrossSelectPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '240bg_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  inMiddle(
    SCREEN.height,
    image('pic', { source: 'juese0_png', centerX: 0, y: STAGE.y - 306, touchEnabled: false }),
    group('person', { width: 640, height: 10, touchEnabled: false, touchChildren: false }),
    veil('note', { ground: 'noteGround', y: 372, width: 420 }),
    well(
      'plate',
      { y: 776, width: 400, height: 44, touchEnabled: false },
      label('nameLb', { look: 'body', x: 20, y: 7, width: 230, fit: true }),
      label('zdl', { look: 'heading', size: 24, right: 20, y: 7, width: 130, align: 'right', fit: true }),
    ),
  ),
  lacquer(
    { top: 106, height: 146 },
    richLabel('region', { look: 'note', x: 20, y: 16, width: 330, fit: true }),
    richLabel('placing', { look: 'title', x: 20, y: 44, width: 230, fit: true }),
    richLabel('score', { look: 'body', x: 260, y: 58, width: 110, fit: true }),
    label({ look: 'gain', size: 20, x: 20, y: 106, width: 400, fit: true, textId: 1005205 /* 前16名进入周六… */ }),
  ),
  paper(
    { bottom: TABS, height: 108 },
    fightBox('box', { x: 14, y: 12 }),
    button('challegeBtn', { x: 222, y: 16, width: 196, height: 76, textId: 1002308 /* 挑战 */ }),
    label('count', { look: 'noteOnPaper', x: 426, y: 42, width: 132, align: 'center', fit: true }),
    plusButton('addBtn', { x: 560, y: 30, width: 46, height: 46 }),
  ),
);

/** The preliminary: the drawn opponent steps onto the stage, and the fight begins at once. */
export class CrossSelectPanel extends skinned(UIPanel, CrossSelectPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const contest = CrossServiceData.instance;
    this.display(contest, ['update'], this.refresh);
    // Buying challenges or opening a box redraws only its own part. A full refresh would also
    // clear the stage.
    this.watch(contest, ['buyupdate'], this.showCount);
    this.watch(contest, ['drawUpdate'], this.showBox);
    this.watch(contest, ['matchChange'], this.draw);
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.contest)));
    this.challegeBtn.on(TAP, () => MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossMatchEvent()));
    // The box emits its level, which travels as `idx` and reaches the server as `rewardId`.
    this.box.on('take', (idx: number) => {
      MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossDrawBoxEvent({ idx }));
    });
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossServiceEvent());
    VipData.instance.reqNum([Attempts.contest]);
  }

  /**
   * Also ends a draw: it empties the stage and lets the parts take taps again. Nothing else in
   * this class turns `touchChildren` back on.
   */
  private refresh(): void {
    const { score, rank, isPrimary } = CrossServiceData.instance;
    this.region.runs = regionRuns();
    this.score.runs = withValue(getLanguage(1005203 /* 积分 */), score);
    const place = rank > 0 ? rank : getLanguage(1003525 /* 未上榜 */);
    this.placing.runs = withValue(`${getLanguage(1005222 /* 名次 */)}：`, place);
    // The score follows the placing, so the placing's text must be set before it is measured. With
    // a text 150 wide, the score starts at 20 + 150 + 16 = 186.
    this.score.x = this.placing.x + this.placing.textWidth + 16;
    this.reveal(undefined);
    this.touchChildren = true;
    // Text and color are set each time because a draw writes its own into the same note. The
    // ground is shown only when the preliminary is off.
    this.note.text = getLanguage(1005225 /* 预选已经结束，周… */);
    this.note.color = '#ffd800';
    this.noteGround.visible = !isPrimary;
    this.addBtn.enabled = !!isPrimary;
    this.showCount();
    this.showBox();
  }

  private showCount(): void {
    const { isPrimary, challengeNum } = CrossServiceData.instance;
    this.count.visible = !!isPrimary;
    this.count.text = getLanguage(1002309 /* 剩余次数：{0} */, challengeNum);
    // With the preliminary on and 0 challenges left, the count still shows but the button is off.
    this.challegeBtn.enabled = !!isPrimary && challengeNum > 0;
  }

  private showBox(): void {
    const { useChallengeNum, reward } = CrossServiceData.instance;
    // The box counts used challenges, not those left: a box for 5 fights is due once
    // `useChallengeNum` is 5.
    this.box.show(Chests.challenges, useChallengeNum, reward);
  }

  /** Shows changing faces until the opponent appears. The fight begins even if the player leaves the tab meanwhile. */
  private draw(step = 0): void {
    // Only the first call has step 0, so one draw starts one fight. The opponent appears after
    // 1700 ms, which leaves 2000 ms to look at him before the fight at 3700.
    if (!step) clock.after(FIGHT_DELAY, fight);
    // Blocks the challenge button, so that no second draw can be started by a tap during this one.
    this.touchChildren = false;
    this.reveal(undefined);
    this.note.text = getLanguage(1005204 /* 正在寻找对手…… */);
    this.note.color = '#52ff6e';
    this.noteGround.visible = true;
    // Even steps show picture 0, and odd steps show 2 if they divide by 3, else 1. The row begins
    // 0, 1, 0, 2, 0, 1, so two faces in a row always differ.
    this.pic.source = `juese${step % 2 === 0 ? 0 : step % 3 === 0 ? 2 : 1}_png`;
    // Step 10 comes after 10 * 120 = 1200 ms, and the opponent 500 ms later.
    if (step === BURST_AT) {
      UIUtil.showMcOnce(this.grpMid, 'recruit_light', STAGE.x, STAGE.y - 160);
      this.after(MEETING_DELAY, () => this.meet());
    }
    // The last face is step 11, at 1320 ms. It has to come before the meeting at 1700 ms, because
    // each step hides the opponent again.
    if (step + 1 < FACE_COUNT) this.after(FACE_TIME, () => this.draw(step + 1));
  }

  /**
   * The opponent was stored before `matchChange` went up, so nothing is left to wait for here; the
   * delay is only for show.
   */
  private meet(): void {
    this.noteGround.visible = false;
    this.reveal(CrossServiceData.instance.energyInfo);
  }

  /** Shows the opponent, or an empty stage while the opponent isn't known. */
  private reveal(rival: CrossServiceData['energyInfo'] | undefined): void {
    this.pic.visible = !rival;
    this.plate.visible = !!rival;
    // NOBODY fills the fields that the opponent lacks. Without an opponent it stands alone, since
    // spreading undefined adds nothing.
    showPlayer(this.person, { ...NOBODY, ...rival }, { ...STAGE, scale: 1.9 });
    if (!rival) return;
    this.nameLb.text = rival.name;
    this.zdl.text = powerText(rival.fighting ?? 0);
  }
}

/**
 * Stands outside the class because it must work without the panel. The kind of war is set before
 * the scene opens.
 */
function fight(): void {
  // The player may already have begun another fight.
  if (SceneManager.instance.isFighting) return;
  WarData.instance.warType = Wars.preliminary;
  SceneManager.instance.showScene(SCENE_ID_WAR);
}
