/*
 * Puts a question with four answers before the player and shows for a moment whether the picked
 * one was right. A tap sets `curIdx`, the button sends it as an event, and an `eventupdate1`
 * change in `CountryData` later leads to `judge`. From then until `settle` runs, `isJudged` is
 * true, taps count for nothing and the answers carry their marks. `settle` ends that phase through
 * the timer, through closing or through the next `show`, whichever comes first, and opens the
 * reward popup if the pick was right.
 */
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { BindUtil } from '../core/mvc/data';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { countDown, timeLeft } from '../core/time/countdown';
import { TimeUtil } from '../core/time/TimeUtil';
import { Dialog } from '../core/ui/Dialog';
import { ListRenderer } from '../core/ui/ListRenderer';
import { popup } from '../core/ui/popup';
import { card, cards, clockWell, filling, paperInner, SCREEN } from '../core/ui/style';
import { UIUtil } from '../core/util/UIUtil';
import { clock } from '../engine/clock';
import { closest, TAP, type Touch } from '../engine/component';
import { button, label, list, tile } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { ShowRwPanel } from '../widgets/dialogs/ShowRwPanel';
import { CountryData, type Happening } from './CountryData';
import { CountryEventEvent } from './CountryEvents';

/** Milliseconds for which players see whether the answer was right. */
const VERDICT_TIME = 2000;
const UNDECIDED = 100200 /* 先选一个答案 */;
/**
 * Stands for no pick. It equals no index of an answer, so nothing is drawn as chosen, and `answer`
 * tests for it before sending.
 */
const NOTHING = -1;

interface Answer {
  text: string;
  isPicked: boolean;
  /** The answer's mark, once the server has judged it. */
  mark?: 'right' | 'wrong' | 'meant';
}

const CountryEventNumRenderSkin = skin(
  'CountryEventNumRenderSkin',
  { width: 262, height: 72, touchChildren: false },
  card('ground'),
  label('nameLb', { look: 'onPaper', x: 16, width: 230, top: 0, bottom: 2, verticalAlign: 'middle', fit: true }),
  label('lb', {
    look: 'gainOnPaper',
    right: 14,
    width: 70,
    top: 0,
    bottom: 2,
    align: 'right',
    verticalAlign: 'middle',
    textId: 1006469 /* 正解 */,
  }),
);

/** An answer: picked or not, and in the end right or wrong. */
export class CountryEventNumRender extends skinned(ListRenderer<Answer>, CountryEventNumRenderSkin) {
  /**
   * The clip with the verdict goes to the picked answer. A right answer that was missed gets the
   * `lb` text instead, so a cell never shows both.
   */
  protected refresh(): void {
    const { text, isPicked, mark } = this.data;
    this.nameLb.text = text;
    this.ground.source = isPicked ? cards.chosen : cards.open;
    this.lb.visible = mark === 'meant';
    const verdict = mark === 'right' ? 'daantrue' : mark === 'wrong' ? 'daanfalse' : '';
    UIUtil.showMc(this, verdict, { name: 'verdict', x: 230, y: 35 });
  }
}

/** The name of what happens, below the title of its popup. */
export const happeningName = <const N extends string>(name: N) =>
  label(name, { look: 'headingOnPaper', x: 24, y: 46, width: 536, align: 'center', fit: true });

const CountryEvent1PanelSkin = skin(
  'CountryEvent1PanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 536, textId: 1006432 /* 国家见闻 */, close: 'closeBtn' },
    happeningName('title1'),
    paperInner(
      { y: 90, height: 126 },
      label('question', {
        look: 'onPaper',
        ...filling(20, 0),
      }),
    ),
    list('answers', {
      x: 26,
      y: 232,
      itemRenderer: () => CountryEventNumRender,
      layout: tile({ cnum: 2, hgap: 8, vgap: 8 }),
    }),
    clockWell('time', { x: 24, y: 437, width: 150 }),
    button('btn', { centerX: 0, y: 416, width: 200, height: 76, kind: 'main', textId: 1006468 /* 回答 */ }),
  ),
);

/** A person on the map has a question to answer. */
export class CountryEvent1Panel extends skinned(Dialog, CountryEvent1PanelSkin) {
  static get instance(): CountryEvent1Panel {
    return single(CountryEvent1Panel);
  }

  private happening!: Happening;
  private isJudged = false;
  private timer = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The player may have closed the popup before the answer is judged.
    BindUtil.bindSetter(() => this.judge(), CountryData.instance, 'eventupdate1');
    this.answers.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, CountryEventNumRender);
      // `settle` compares `curIdx` with the right answer, so a tap during the verdict must not
      // change it.
      if (!cell || this.isJudged) return;
      this.curIdx = this.answers.cells.indexOf(cell);
      this.showAnswers();
    });
    this.btn.on(TAP, () => this.answer());
  }

  override show(happening: Happening): void {
    // Has to come before the fields are replaced: an earlier verdict may still be waiting for its
    // timer, and `settle` reads the old `happening` and `curIdx` to decide on its reward.
    this.settle();
    this.happening = happening;
    this.curIdx = NOTHING;
    this.title1.text = happening.name;
    this.question.text = happening.question_intro;
    this.showAnswers();
    super.show();
    countDown(this.time, happening.endSec, {
      text: (left) => TimeUtil.format(left, true),
      done: () => CountryData.instance.reqNum(),
    });
  }

  private showAnswers(): void {
    const { question1, question2, question3, question4, answer } = this.happening;
    this.answers.dataProvider = [question1, question2, question3, question4].map((text, k): Answer => {
      const isPicked = k === this.curIdx;
      // `answer` counts from 1 and `k` from 0. With answer 3 and a pick at index 0, index 0
      // becomes wrong, index 2 becomes meant, and the other two get no mark.
      const isRight = k + 1 === answer;
      if (!this.isJudged) return { text, isPicked };
      return { text, isPicked, mark: isPicked ? (isRight ? 'right' : 'wrong') : isRight ? 'meant' : undefined };
    });
  }

  private answer(): void {
    if (this.isJudged) return;
    const { pos, endSec } = this.happening;
    // The time can run out while the popup is open, so it is checked again at the tap. A late
    // answer closes the popup, while a missing pick leaves it open for another try.
    if (!timeLeft(endSec)) {
      ErrorCode.addCode(Codes.happeningOver);
      this.hide();
    } else if (this.curIdx === NOTHING) ErrorCode.addCode(UNDECIDED);
    else MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryEventEvent({ pos, param: this.curIdx + 1 }));
  }

  private judge(): void {
    // Must be set before `showAnswers`, which adds marks only while this is true.
    this.isJudged = true;
    this.showAnswers();
    this.timer = clock.after(VERDICT_TIME, () => {
      // Runs before `hide` and clears `isJudged`, so a further call from `dismiss` returns at once
      // and the reward is not shown twice.
      this.settle();
      this.hide();
    });
  }

  /** Shows the reward of a right answer, once. */
  private settle(): void {
    if (!this.isJudged) return;
    clock.cancel(this.timer);
    this.isJudged = false;
    const { answer, win_reward } = this.happening;
    CountryData.instance.delInfo(this.happening);
    if (answer === this.curIdx + 1) ShowRwPanel.instance.show(win_reward);
  }

  protected override dismiss(): void {
    super.dismiss();
    this.settle();
  }
}
