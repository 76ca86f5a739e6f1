/*
 * Shows one fight of the final and lets the player bet on a fighter, buy tickets or go and watch.
 * What it shows comes from CrossServiceData and the bag: a finalUpdate redraws the fight and its
 * clock, a bag update redraws just the ticket count. Taps change nothing here; they open another
 * dialog or dispatch an event, and the screen follows when the data changes. When the clock of the
 * current fight runs out, the panel asks for the same fight again, so it moves on from stage to
 * stage by itself.
 */
import { TitleDefinition } from '../../../activity/targets/tables';
import { Items } from '../../../config/items';
import { tuned } from '../../../config/loading/ConfigDefinition';
import { ItemDefinition } from '../../../config/tables/ItemDefinition';
import { Tuning } from '../../../config/tuning';
import { UI_ID_CROSSSERVICE } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { getLanguage } from '../../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../../core/time/countdown';
import { TimeUtil } from '../../../core/time/TimeUtil';
import { Dialog } from '../../../core/ui/Dialog';
import { popup } from '../../../core/ui/popup';
import { lacquer, paperInner, plusButton, SCREEN } from '../../../core/ui/style';
import { powerText } from '../../../core/util/AutoUtil';
import { UIUtil } from '../../../core/util/UIUtil';
import { TAP } from '../../../engine/component';
import { button, group, image, label } from '../../../engine/kit';
import { single } from '../../../engine/single';
import { bundle, skin, skinned } from '../../../engine/skin';
import { SECOND } from '../../../engine/units';
import { BagData } from '../../../player/bag/BagData';
import { RoleData } from '../../../player/RoleData';
import { ShopDefinition } from '../../../shop/tables';
import { ShopUsePanel } from '../../../widgets/dialogs/ShopUsePanel';
import { CrossWatchEvent, CrossWatchWarEvent } from '../ContestEvents';
import { CrossServiceData } from '../CrossServiceData';
import { ContestStages } from '../rules';
import { CrossGuessPanel1 } from './CrossGuessPanel1';

/**
 * The text of a fight that is over. `deeds` and `ends` have a text for each of `ContestStages`: what happens in the
 * stage, and when the stage ends.
 */
export const OVER = 1005229 /* 已结束 */;
export const deeds = [0, 1005212 /* 竞猜 */, 1005213 /* 对战 */];
const ends = [0, 1005214 /* 截止 {0} */, 1005215 /* 结束 {0} */];

/** The shop's number for the goods that contain tickets. */
const TICKET_GOODS = 900003;

const FEET = { x: 134, y: 246 };
const TITLE = { x: 134, y: 76 };

const line = { left: 8, right: 8, align: 'center', fit: true } as const;
/**
 * Builds the column of one fighter: x is 16 for the first and 16 + 284 = 300 for the second. The
 * parts get names ending in k, and refresh relies on those names to fill both columns in one loop.
 */
const side = (k: 0 | 1) => {
  const x = 16 + k * 284;
  return bundle(
    lacquer(
      { x, y: 50, width: 268, height: 330 },
      group(`person${k}`, { width: 268, height: 10, touchEnabled: false, touchChildren: false }),
      label(`nameLb${k}`, { look: 'body', ...line, y: 262 }),
      label(`zdl${k}`, { look: 'heading', size: 20, ...line, y: 294 }),
    ),
    image(`win${k}`, { source: '240_json.win', x: x + 2, y: 42, touchEnabled: false }),
    label(`guessAll${k}`, { look: 'noteOnPaper', x, y: 390, width: 268, align: 'center', fit: true }),
    button(`guessBtn${k}`, { x: x + 46, y: 420, width: 176, textId: 1005277 /* 支持 */ }),
  );
};

const CrossGuessPanelSkin = skin(
  'CrossGuessPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'middle', height: 700, textId: 1005220 /* 决赛 */, close: 'closeBtn' },
    side(0),
    side(1),
    image({ source: '240_json.versus', centerX: 0, y: 180, touchEnabled: false }),
    label('guessMy', { look: 'warningOnPaper', size: 20, y: 492, width: 268, align: 'center', fit: true }),
    image('guessPic', { source: '240_json.hit', y: 484, touchEnabled: false }),
    paperInner(
      { y: 526, height: 100 },
      image('ticket', { x: 10, y: 22, width: 56, height: 56 }),
      label('count', { look: 'onPaper', x: 72, y: 36, width: 146, fit: true }),
      plusButton('addBtn', { x: 222, y: 24 }),
      label('round', { look: 'noteOnPaper', x: 276, y: 24, width: 114, align: 'center', fit: true }),
      label('timeLeft', {
        look: 'warningOnPaper',
        size: 20,
        x: 272,
        y: 52,
        width: 122,
        align: 'center',
        fit: true,
      }),
      button('watchBtn', { x: 398, y: 18, width: 140, kind: 'second', textId: 1005240 /* 观战 */ }),
    ),
    // “猜中一张得10枚徽章，没猜中得2…”
    label({ look: 'noteOnPaper', left: 20, right: 20, y: 646, align: 'center', fit: true, textId: 1005218 }),
  ),
);

/** A fight of the final: both fighters, the bets, and at the end the winner. */
export class CrossGuessPanel extends skinned(Dialog, CrossGuessPanelSkin) {
  static get instance(): CrossGuessPanel {
    return single(CrossGuessPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.ticket.source = `${ItemDefinition.instance.getVo(Items.betTicket).pic}_png`;
    this.display(BagData.instance, ['update'], this.showTickets);
    this.display(CrossServiceData.instance, ['finalUpdate'], this.refresh);
    this.guessBtn0.on(TAP, () => this.bet(CrossServiceData.instance.atkPid));
    this.guessBtn1.on(TAP, () => this.bet(CrossServiceData.instance.defPid));
    this.addBtn.on(TAP, () => this.sell());
    // The pair is read at the tap, so it is that of the fight now held in CrossServiceData, not of
    // the one shown when the button was built.
    this.watchBtn.on(TAP, () => {
      const { atkPid: atk, defPid: def } = CrossServiceData.instance;
      this.hide();
      MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossWatchWarEvent({ atk, def }));
    });
  }

  /**
   * Redraws the whole fight and then its clock. The attacker is always column 0 and the defender
   * column 1, as the bet buttons assume too.
   */
  private refresh(): void {
    const contest = CrossServiceData.instance;
    const { atkPid, defPid, state, guessNum, guessPid, winPid, result } = contest;
    const { isCurrent } = contest;
    // Betting needs both an open stage and room under the limit. With a limit of 10, a player who
    // has bet 9 can go on, and at 10 both buttons go off.
    const takesBets = contest.takesBets && guessNum < tuned(Tuning.mostTickets);
    for (const [k, pid] of [atkPid, defPid].entries()) {
      const side = k as 0 | 1;
      const player = contest.getVo(pid);
      const person = this[`person${side}`];
      // The negative horizontal scale mirrors the figure. The call may return nothing, so the
      // scale is set only on a clip that exists.
      UIUtil.showMc(person, player ? 'snzz_a' : '', { ...FEET, name: 'figure' })?.scale.set(-1.2, 1.2);
      const title = player?.titleId ? TitleDefinition.instance.find(player.titleId)?.pic : '';
      UIUtil.showMcFlash(person, title ?? '', { ...TITLE, name: 'title' });
      this[`nameLb${side}`].text = player?.name;
      this[`zdl${side}`].text = player && powerText(player.fighting);
      // A fighter without an entry in result counts as having 0 tickets.
      this[`guessAll${side}`].text = getLanguage(1005216 /* 共{0}张竞猜券 */, result[pid] ?? 0);
      // Before the first bet both fighters can be chosen. After it just the fighter already backed
      // stays open, so one player's tickets can't be split over both sides.
      this[`guessBtn${side}`].enabled = takesBets && (!guessNum || guessPid === pid);
      // The winner's mark waits until the fight is no longer the current one, whatever winPid
      // holds before that.
      this[`win${side}`].visible = !isCurrent && winPid === pid;
    }
    // These are the same two x values that side uses, so the player's own bet stands under the
    // fighter it is on. Without a bet both parts are hidden and x doesn't matter. Change the
    // values in both places together.
    const x = guessPid === defPid ? 300 : 16;
    this.guessMy.visible = guessNum > 0;
    this.guessMy.text = getLanguage(1005217 /* 我投了{0}张 */, guessNum);
    this.guessMy.x = x;
    this.guessPic.visible = !isCurrent && guessNum > 0 && winPid === guessPid;
    this.guessPic.x = x;
    // Watching is barred just while bets are taken on the current fight. A fight that is over can
    // be opened in whatever stage the final is now.
    this.watchBtn.enabled = !isCurrent || state !== ContestStages.bets;
    this.showState();
  }

  /**
   * Stops the old clock and the waiting request before anything else, also for a fight that is
   * over. Otherwise a clock begun for an earlier fight could run on and ask for that one again.
   */
  private showState(): void {
    const { state, stageEnd, isCurrent, atkPid: atk, defPid: def, guessRound: round } = CrossServiceData.instance;
    this.round.text = getLanguage(1005235 /* 本场{0} */, getLanguage(isCurrent ? deeds[state] : OVER));
    stopCountdown(this.timeLeft);
    this.callOff('stage');
    this.timeLeft.visible = isCurrent;
    if (!isCurrent) return;
    // The request keeps the ids and round of this refresh, so it asks for the fight the clock was
    // started for.
    const ask = () => MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossWatchEvent({ atk, def, round }));
    // Normally the request goes out as the clock reaches zero. If the stage end has already passed
    // when the data comes in, it waits a second, so that answers which repeat an old stage can't
    // set off requests without a break.
    const pause = timeLeft(stageEnd) ? 0 : SECOND;
    countDown(this.timeLeft, stageEnd, {
      text: (left) => getLanguage(ends[state], TimeUtil.format(left)),
      done: () => this.after(pause, ask, 'stage'),
    });
  }

  private showTickets(): void {
    const { name } = ItemDefinition.instance.getVo(Items.betTicket);
    this.count.text = `${name}：${BagData.instance.getCount(Items.betTicket)}`;
  }

  /**
   * With a ticket in the bag this opens the dialog for the number of tickets. Without one it leads
   * to the shop, provided the gold is enough for the price of a ticket.
   */
  private bet(pid: number): void {
    if (BagData.instance.getCount(Items.betTicket)) CrossGuessPanel1.instance.show(pid);
    else if (RoleData.instance.isGoldEnough(tuned(Tuning.ticketPrice))) this.sell();
  }
  private sell(): void {
    ShopUsePanel.instance.show(ShopDefinition.instance.getVo(TICKET_GOODS));
  }
}
