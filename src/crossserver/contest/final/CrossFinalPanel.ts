import { UI_ID_CROSSSERVICE } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { getLanguage } from '../../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../../core/time/countdown';
import { TimeUtil } from '../../../core/time/TimeUtil';
import { inMiddle, lacquer, SCREEN, well } from '../../../core/ui/style';
import { UIPanel } from '../../../core/ui/UIComponent';
import { UIUtil } from '../../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../../engine/component';
import { Image } from '../../../engine/image';
import { group, image, label, richLabel } from '../../../engine/kit';
import { each, setProps, skin, skinned } from '../../../engine/skin';
import { SECOND } from '../../../engine/units';
import { setHero1 } from '../../../widgets/heroes/heroCells';
import { withValue } from '../../../widgets/withValue';
import { CrossFinalEvent, CrossWatchEvent } from '../ContestEvents';
import { CrossServiceData } from '../CrossServiceData';
import { regionRuns } from '../people';
import { ContestStages, FINALISTS } from '../rules';
import { finalist } from './CrossFinalRender';
import { CrossGuessPanel, deeds, OVER } from './CrossGuessPanel';
import { DuelSign, duelSign, type Offer } from './DuelSign';

/** Names of the rounds. The first one is for the time before the final. */
// “尚未开始” “首轮上半场” “首轮下半场” “八强战” “四强战” “冠军战”
const rounds = [1005228, 1005230, 1005231, 1005232, 1005233, 1005234];
const FINAL_ROUND = rounds.length - 1;
const SEATS_OF_SIDE = FINALISTS / 2;
/** Middle of the first seat. */
const FIRST_SEAT = 226;
/** Distance from the middle of one seat to that of the next. */
const SEAT_DISTANCE = 92;
/** Pixels from the left edge at which the ways of each stage begin and end. A way leads a winner to the next fight. */
const columns = [146, 168, 206, 244, 320];
const WAY_WIDTH = 12;
const portrait = { x: 265, y: 262, width: 110, height: 110 };

/** Fights by stage: pairs, groups of four, halves, the whole. */
const duels = [8, 4, 2, 1].flatMap((count, k) =>
  Array.from({ length: count }, (_, index) => ({ stage: k + 1, index })),
);

/** Vertical middle of a group of `size` seats. Groups are counted from the top of their own side. */
const middleOf = (group: number, size: number): number => FIRST_SEAT + SEAT_DISTANCE * (group * size + (size - 1) / 2);

/** The point where the ways of a fight's two players meet. */
function jointOf({ stage, index }: (typeof duels)[number]): { x: number; y: number } {
  const size = 2 ** stage;
  if (size === FINALISTS) return { x: 320, y: middleOf(0, SEATS_OF_SIDE) };
  const perSide = SEATS_OF_SIDE / size;
  const x = columns[stage];
  return { x: index < perSide ? x : 640 - x, y: middleOf(index % perSide, size) };
}

const CrossFinalPanelSkin = skin(
  'CrossFinalPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '240bg1_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  inMiddle(
    SCREEN.height,
    image({ source: '240_json.ways', x: 144, y: 220, touchEnabled: false }),
    group('won', { width: 640, height: 10, touchEnabled: false, touchChildren: false }),
    each('render', FINALISTS, (k) =>
      finalist({ x: k < SEATS_OF_SIDE ? 12 : 496, y: FIRST_SEAT - 40 + (k % SEATS_OF_SIDE) * SEAT_DISTANCE }),
    ),
    group(
      'champion',
      { width: 640, height: 10, touchEnabled: false, touchChildren: false },
      image('img', portrait),
      image('campionPic', portrait),
    ),
    well(
      { y: 468, width: 176, height: 42, touchEnabled: false },
      label('campionLb', { look: 'body', left: 8, right: 8, y: 6, align: 'center', fit: true }),
    ),
    each('duel', duels.length, (k) => {
      const { x, y } = jointOf(duels[k]);
      return duelSign({ x: x - 22, y: y - 22, visible: false });
    }),
    label({ look: 'note', x: 256, y: 620, width: 128, align: 'center', textId: 1005210 /* 点亮的… */, lineSpacing: 4 }),
  ),
  lacquer(
    { top: 106, height: 78 },
    richLabel('region', { look: 'note', x: 20, y: 14, width: 200, fit: true }),
    richLabel('hours', { look: 'note', x: 228, y: 14, width: 208, fit: true }),
    label({ look: 'note', x: 20, y: 42, textId: 1005207 /* 当前 */ }),
    label('stage', { look: 'value', size: 20, x: 65, y: 42, width: 365, fit: true }),
  ),
);

const ask = (): void => MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossFinalEvent());

/** The final: sixteen seats, and the ways of the winners up to the champion. */
export class CrossFinalPanel extends skinned(UIPanel, CrossFinalPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const contest = CrossServiceData.instance;
    this.display(contest, ['finalUpdate'], this.refresh);
    this.watch(contest, ['openState'], () => contest.openState && ask());
    this.watch(contest, ['guessUpdate'], () => CrossGuessPanel.instance.show());
    this.hours.runs = withValue(getLanguage(1005206 /* 决赛 */), getLanguage(1005227 /* 周六21:00开… */));
    UIUtil.showMcFlash(this.champion, 'ch_dfwz', { x: 320, y: 410, scale: 0.9 });
    this.on(TAP, ({ target }: Touch) => {
      const duel = closest(target, DuelSign);
      if (!duel) return;
      const [atk, def, round] = duel.key.split('-').map(Number);
      MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossWatchEvent({ atk, def, round }));
    });
  }

  override show(): void {
    super.show();
    ask();
  }

  private refresh(): void {
    const contest = CrossServiceData.instance;
    const { state, playerInfo } = contest;
    const champion = state ? undefined : playerInfo.find(({ winTime }) => winTime >= 4);
    this.region.runs = regionRuns();
    this.campionLb.text = champion?.name ?? getLanguage(1005209 /* 虚位以待 */);
    this.img.source = 'ui_59';
    this.campionPic.visible = !!champion;
    if (champion) setHero1(this.campionPic, champion.pictureId, this.img);
    for (let k = 0; k < FINALISTS; k++) this[`render${k}`].show(contest.getVoByPos(k + 1), k >= SEATS_OF_SIDE);
    this.showWays();
    for (const [k, { stage, index }] of duels.entries()) {
      const key = contest.getPids(index, stage);
      this[`duel${k}`].show(key, this.offerOf(Number(key?.split('-')[2]), !!champion));
    }
    this.showRound(!!champion);
  }

  private offerOf(fought: number, isOver: boolean): Offer | undefined {
    const { round, state } = CrossServiceData.instance;
    if (isOver || round > fought) return 'view';
    if (round < fought) return undefined;
    if (state === ContestStages.bets) return 'bet';
    // While the server works out the champion, nobody fights for the title any more.
    return state === ContestStages.fight || fought < FINAL_ROUND ? 'fight' : undefined;
  }

  /** Shows a way for each fight that a player has won. */
  private showWays(): void {
    for (const line of this.won.removeChildren()) line.destroy();
    for (const { pos, winTime } of CrossServiceData.instance.playerInfo) {
      for (let stage = 0; stage < winTime && stage + 1 < columns.length; stage++) this.layWay(pos - 1, stage);
    }
  }

  /** Lays the way from a player's place to the next duel: across, then up or down. */
  private layWay(seat: number, stage: number): void {
    const size = 2 ** stage;
    const place = Math.floor((seat % SEATS_OF_SIDE) / size);
    const y = middleOf(place, size);
    const end = size === SEATS_OF_SIDE ? y : middleOf(Math.floor(place / 2), 2 * size);
    const [from, to] = [columns[stage], columns[stage + 1]];
    const lay = (x: number, top: number, width: number, height: number) =>
      this.won.addChild(
        setProps(new Image(), {
          source: '240_json.won',
          x: seat < SEATS_OF_SIDE ? x : 640 - x - width,
          y: top,
          width,
          height,
        }),
      );
    lay(from, y - WAY_WIDTH / 2, to - from + WAY_WIDTH / 2, WAY_WIDTH);
    if (end !== y) lay(to - WAY_WIDTH / 2, Math.min(y, end) - WAY_WIDTH / 2, WAY_WIDTH, Math.abs(end - y) + WAY_WIDTH);
  }

  private showRound(isOver: boolean): void {
    const { round, state, stageEnd } = CrossServiceData.instance;
    const now = getLanguage(isOver ? OVER : rounds[round]);
    stopCountdown(this.stage);
    this.callOff('stage');
    this.stage.text = now;
    if (!round || isOver || !state) return;
    const deed = getLanguage(deeds[state]);
    // If the server still tells of a stage that is over, the next question waits a second.
    const pause = timeLeft(stageEnd) ? 0 : SECOND;
    countDown(this.stage, stageEnd, {
      text: (left) => `${now}(${deed} ${TimeUtil.format(left)})`,
      done: () => this.after(pause, ask, 'stage'),
    });
  }
}
