import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { well } from '../core/ui/style';
import { AutoUtil } from '../core/util/AutoUtil';
import { assign } from '../engine/assign';
import { TAP } from '../engine/component';
import { button, label } from '../engine/kit';
import { MainSkillData } from '../growth/beasts/MainSkillData';
import { FormationData } from '../player/lineUp/FormationData';
import { OutlookData } from '../player/lineUp/OutlookData';
import { EVEN, nextRiddle } from '../player/lineUp/riddles';
import { usualSteps } from '../player/lineUp/steps';
import { RoleData } from '../player/RoleData';
import { Advice, bestStep, closes, helpFor } from '../widgets/bestStep';
import { follow } from '../widgets/visit';
import { ALMOST_PERCENT, STAGES } from './campaign/rules';
import type { MainScenePanel } from './MainScenePanel';

/** Upper edge of the boss's button, on which the words about the missing power stand. */
const BUTTON_TOP = 212;
/** Height of a line that tells how much power is missing. */
const LINE_HEIGHT = 32;
/** Height of a riddle, with the button to its answer. A riddle is a boss who falls only to another line-up. */
const RIDDLE_HEIGHT = 44;
/** Width for the missing power. */
const USUAL_WIDTH = 188;
/** Width for the missing power and the evening on which the player will have it. */
const EVENING_WIDTH = 270;
/** Width for a riddle, with the button to its answer. */
const RIDDLE_WIDTH = 290;
/** The button that leads to the answer of a riddle. */
const ANSWER = { width: 88, height: 36, right: 4, y: 4 };
export const gapPart = well(
  'gapGroup',
  { x: 320 - USUAL_WIDTH / 2, width: USUAL_WIDTH, height: LINE_HEIGHT, visible: false, touchChildren: false },
  label('gapLb', { size: 20, left: 8, align: 'center', fit: true }),
  button('gapBtn', { ...ANSWER, kind: 'claim', textSize: 20, textId: 1016806 /* 去破解 */ }),
);

/** Texts for the missing power, by the number of evenings until the player has it. */
const lacks = [1015400 /* 还差{0}战力，… */, 1015401 /* 还差{0}战力，… */, 1015402 /* 还差{0}战力，… */];
/** Players only hear of a victory that is at most this many evenings away. */
export const FEW_EVENINGS = 3;
/** A team that lacks no more than this part of its power can as well try the fight. */
const CLOSE_GAP = 0.03;

/** Leads to a better line-up, or to growth. */
export function closeGap(): void {
  const riddle = nextRiddle();
  const { enough, power } = RoleData.instance;
  const step = () => usualSteps()[0] ?? helpFor(riddle?.missing ?? enough - power) ?? bestStep();
  const way = riddle && !riddle.isSolved ? riddle.way : step()?.way;
  if (way) follow(way);
  else ErrorCode.addLanguage(getLanguage(1016202 /* 能用的都用上了，… */));
}

/** Says what the player needs to beat the stage's boss: another line-up, or more power. */
export class PowerGap {
  constructor(private screen: MainScenePanel) {
    const show = () => this.show();
    screen.watch(RoleData.instance, ['enough', 'foesLeft', 'power', 'autoFight', 'update'], show);
    screen.watch(FormationData.instance, ['update'], show);
    screen.watch(OutlookData.instance, ['update'], show);
    screen.watch(Advice.instance, ['update'], show);
    screen.watch(MainSkillData.instance, ['skillChange1', 'shsupdate'], show);
    screen.gapGroup.on(TAP, closeGap);
  }

  show(): void {
    const { gapGroup, gapLb } = this.screen;
    const { enough, power, autoFight, dungeonId, foesLeft } = RoleData.instance;
    const riddle = nextRiddle();
    const isAsked = !!riddle && !riddle.isSolved;
    const isTold = enough > 0 || !!riddle?.isKnown;
    // The power that the team lacked in another line-up says nothing about this one.
    const missing = riddle?.isSolved ? riddle.missing : enough - power;
    gapGroup.visible = !autoFight && isTold && missing !== undefined && !(riddle && dungeonId <= STAGES);
    if (!gapGroup.visible || missing === undefined) return;
    const { evenings = Number.POSITIVE_INFINITY, step } = Advice.instance;
    const isEven = !!riddle?.isSolved && missing > 0 && OutlookData.instance.isEven;
    const isClose = foesLeft <= ALMOST_PERCENT || (!riddle && missing <= CLOSE_GAP * power);
    const isAlmost = !isAsked && enough > power && isClose;
    // Players who can grow right now aren't told to wait for the evening.
    const isResting = !step || step.isMeans || !closes(step, missing);
    const isAtHand = !!step && !step.isMeans && (step.gain ?? 0) >= missing;
    const isSoon = !isAsked && !isEven && !isAlmost && isResting && missing > 0 && evenings <= FEW_EVENINGS;
    const lacking = isSoon ? lacks[Math.min(evenings, lacks.length - 1)] : 1012450 /* 还差{0}战力 */;
    this.place(isAsked ? RIDDLE_WIDTH : isSoon ? EVENING_WIDTH : USUAL_WIDTH, isAsked);
    // After a defeat the step's strip already says what to change.
    if (isAsked) gapLb.text = enough ? getLanguage(1012365 /* 换个阵容再来 */) : riddle.advice;
    else if (isAlmost) gapLb.text = getLanguage(1016301 /* 就差一口气！ */);
    else if (isEven) gapLb.text = getLanguage(EVEN);
    // The missing power is only an estimate. Growth of the calling that was missing helps several times more, so no
    // number stands here.
    else if (missing > 0 && isAtHand) gapLb.text = getLanguage(1018770 /* 提升一下就能赢 */);
    else if (missing > 0) gapLb.text = getLanguage(lacking, AutoUtil.getNumberStr1(missing), evenings);
    else gapLb.text = getLanguage(riddle ? 1013610 /* 占上风，去挑战！ */ : 1012451 /* 这回能赢！ */);
    gapGroup.touchEnabled = isAsked || missing > 0;
    gapLb.look = gapGroup.touchEnabled ? 'count' : 'gain';
  }

  /** Places the words. A riddle needs more height, for the button beside it. */
  private place(width: number, isAsked: boolean): void {
    const { gapGroup, gapLb, gapBtn } = this.screen;
    const height = isAsked ? RIDDLE_HEIGHT : LINE_HEIGHT;
    assign(gapGroup, { x: 320 - width / 2, y: BUTTON_TOP - height, width, height });
    gapBtn.visible = isAsked;
    gapLb.y = (height - LINE_HEIGHT) / 2 + 3;
    gapLb.width = width - 16 - (isAsked ? ANSWER.width + ANSWER.right : 0);
  }
}
