/*
 * Draws the pages of seat cards and carries a tap through to its result. CrossServiceData holds
 * the shared state, and a change of its allUpdate runs refresh, which redraws the cards, the texts
 * and the countdowns. A tap runs through tapped, which checks the phase and the waiting times,
 * then turn, which uncovers the card, and then act, which decides what the seat allows. The delays
 * in between let other players change the seats, so act looks the seat up again instead of relying
 * on the tapped data. The outcome is a message, an event for the server or the war scene.
 */
import { WarData } from '../../../battle/WarData';
import { Wars } from '../../../config/wars';
import { Common } from '../../../core/Common';
import { SCENE_ID_WAR, UI_ID_CROSSSERVICE } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { getLanguage } from '../../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../../core/time/countdown';
import { TimeUtil } from '../../../core/time/TimeUtil';
import { SceneManager } from '../../../core/ui/SceneManager';
import { lacquer, leftButton, plaque, rightButton, SCREEN, scrollList, TABS } from '../../../core/ui/style';
import { UIPanel } from '../../../core/ui/UIComponent';
import { assign } from '../../../engine/assign';
import { closest, TAP, type Touch } from '../../../engine/component';
import { label, richLabel } from '../../../engine/kit';
import { tile } from '../../../engine/layouts';
import { skin, skinned } from '../../../engine/skin';
import { SECOND } from '../../../engine/units';
import { RoleData } from '../../../player/RoleData';
import { Alert } from '../../../widgets/dialogs/Alert';
import { withValue } from '../../../widgets/withValue';
import { type CrossAllRoleVo, CrossServiceData } from '../CrossServiceData';
import { SeatPhases } from '../rules';
import { CrossAllZhDEvent } from '../SeatEvents';
import { CARD, CrossAllRoleRener } from './CrossAllRoleRener';

const Says = { better: 100236 /* 你的席位比它好 */ } as const;

/** Milliseconds until a card can be tapped again. */
const TAP_PAUSE = 1000;
/** Milliseconds that a card takes to turn. */
const TURN_TIME = 300;
/** Milliseconds for which players see the turned card before anything else happens. */
const LYING_TIME = 500;
/** A page of seats. */
const COLUMNS = 3;
const ROWS = 4;
/**
 * 3 columns by 4 rows on 2 pages make the 24 of CARDS, which is written out separately and has to
 * change together with these three.
 */
const PAGES = 2;
/** Cards on all pages together. */
const CARDS = 24;
/**
 * The foot starts 2 above the tabs and ends at TABS + 64, while the list stops at TABS + 68, which
 * leaves a gap of 4 between them.
 */
const FOOT_HEIGHT = 62;

const SeatMapSkin = skin(
  'SeatMapSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    'head',
    { top: 106, height: 78 },
    richLabel('turned', { look: 'note', x: 20, y: 14, width: 190, fit: true }),
    richLabel('seat', { look: 'note', x: 20, y: 42, width: 190, fit: true }),
    label('endsIn', { look: 'gain', x: 212, y: 26, width: 150, align: 'center', fit: true }),
  ),
  scrollList('bar', 'list', {
    x: 12,
    top: 192,
    bottom: TABS + FOOT_HEIGHT + 6,
    width: 616,
    itemRenderer: () => CrossAllRoleRener,
    layout: tile({ cnum: COLUMNS, hgap: 2, vgap: 6 }),
  }),
  plaque('img0', { ground: 'closed', centerY: -40, width: 420, height: 56, textId: 1007431 /* 论剑即将开始 */ }),
  lacquer(
    'foot',
    { bottom: TABS + 2, height: FOOT_HEIGHT },
    label('lb4', { look: 'note', x: 20, y: 19, width: 160, fit: true, textId: 1007423 /* 点牌翻开席位 */ }),
    leftButton('leftBtn', { x: 196, y: 6, width: 50, height: 50 }),
    label('anNiu', { look: 'heading', x: 250, y: 14, width: 116, align: 'center' }),
    rightButton('rightBtn', { x: 370, y: 6, width: 50, height: 50 }),
    label('time', { look: 'gain', size: 20, right: 20, y: 19, width: 170, align: 'right', fit: true }),
  ),
);

/**
 * The server learns just the seat's lo. The same event serves for a free seat and for a newly
 * turned seat that is worse than the player's own.
 */
const ask = (lo: number): void => MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossAllZhDEvent({ lo }));

/** The cards with the seats under them. Players turn a card, and then take its seat or fight for it. */
export class SeatMap extends skinned(UIPanel, SeatMapSkin) {
  /**
   * True for TAP_PAUSE after an accepted tap. A card that turns at once needs 300 + 500 = 800 ms
   * until act runs, so the pause of 1000 ms outlasts it; keep that relation when changing the
   * times.
   */
  private isBusy = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(CrossServiceData.instance, ['allUpdate'], this.refresh);
    this.list.on(TAP, (tap: Touch) => this.tapped(tap));
    // The buttons go to fixed pages, the first and the last, which is enough as long as PAGES is
    // 2. With more pages they would have to step from the current one.
    this.leftBtn.on(TAP, () => this.turnPage(1));
    this.rightBtn.on(TAP, () => this.turnPage(PAGES));
  }

  override show(): void {
    // A pause left over from an earlier showing would otherwise swallow the first taps.
    this.isBusy = false;
    super.show();
  }

  private turnPage(page: number): void {
    // The page number lives in the shared data, not in the panel. The panel listens to allUpdate
    // alone, so turnPage has to call refresh itself.
    CrossServiceData.instance.anNiu = page;
    this.refresh();
  }

  private refresh(): void {
    const seats = CrossServiceData.instance;
    const isOpen = seats.allType === SeatPhases.open;
    this.head.visible = this.foot.visible = isOpen;
    this.leftBtn.enabled = seats.anNiu > 1;
    this.rightBtn.enabled = seats.anNiu < PAGES;
    this.anNiu.text = `${seats.anNiu}/${PAGES}`;
    this.closed.visible = !isOpen;
    // The list gets its data before fitCards runs, because fitCards works on the cells that the
    // list has at that moment. Outside the open phase the list shows page 1, whatever page was
    // chosen.
    this.list.dataProvider = seats.getList(isOpen ? seats.anNiu : 1);
    this.fitCards();
    this.showTurned();
    this.seat.runs = withValue(getLanguage(1007407 /* 我的席位 */), seats.loc || getLanguage(1007412 /* 暂无 */));
    this.showTimes();
  }

  /** Higher screens have higher cards. */
  private fitCards(): void {
    // The extra height is shared among the 4 rows and rounded down: 90 more pixels give 22 to each
    // card, 88 in all, so the rows never outgrow the gain. The sum starts from CARD.height each
    // time, so repeated refreshes do not add up.
    const extra = Common.instance.stageHeight - SCREEN.height;
    for (const card of this.cards) {
      card.height = CARD.height + Math.floor(extra / ROWS);
      card.show();
    }
    // Has to follow the loop, since the rows are placed by the new card heights.
    this.list.arrange();
  }
  private get cards(): CrossAllRoleRener[] {
    return this.list.cellsOf(CrossAllRoleRener);
  }

  private showTurned(): void {
    const count = CrossServiceData.instance.numList.length;
    this.turned.runs = withValue(getLanguage(1007406 /* 已翻开 */), `${count}/${CARDS}`);
  }

  private showTimes(): void {
    const { endsAt, restsUntil } = CrossServiceData.instance;
    countDown(this.endsIn, endsAt, { text: (left) => getLanguage(1007424 /* 结束 */) + TimeUtil.format(left) });
    this.time.visible = timeLeft(restsUntil) > 0;
    // Ends the countdown of an earlier refresh first, so that it cannot go on writing to the label
    // when the rest is already over.
    stopCountdown(this.time);
    if (!this.time.visible) return;
    countDown(this.time, restsUntil, {
      // Rounded up, so 1.2 seconds read as 2 and the label does not show 0 while the player still
      // has to wait.
      text: (left) => getLanguage(1007429 /* 再战 */) + Math.ceil(left / SECOND) + getLanguage(1007430 /* 秒 */),
      done: () => {
        this.time.visible = false;
      },
    });
  }

  private tapped({ target }: Touch): void {
    const { allType, restsUntil, safeUntil } = CrossServiceData.instance;
    // The tap may hit any part of a card, so the card is searched for upwards from the target. A
    // tap between the cards finds none and is ignored without starting the pause.
    const seat = closest(target, CrossAllRoleRener)?.data;
    if (!seat || allType !== SeatPhases.open || this.isBusy) return;
    this.isBusy = true;
    this.after(TAP_PAUSE, () => {
      this.isBusy = false;
    });
    if (timeLeft(restsUntil) > 0) {
      ErrorCode.addLanguage(getLanguage(1007415 /* 歇口气，{0}秒… */, Math.ceil(timeLeft(restsUntil) / SECOND)));
    } else if (timeLeft(safeUntil) > 0) {
      // Another player may have taken the seat while the question was open.
      const seatNow = () => CrossServiceData.instance.roleList.find(({ lo }) => lo === seat.lo);
      // Gives the question's text only while the seat has the same holder as when it was tapped,
      // and undefined after a change.
      const question = () => (seatNow()?.pid === seat.pid ? getLanguage(1007416 /* 现在出手会失去保… */) : undefined);
      // The seat is looked up once more on consent, so turn gets the current entry and not the one
      // from the tap.
      Alert.instance.show(question, () => this.turn(seatNow()!));
    } else this.turn(seat);
  }

  private turn(seat: CrossAllRoleVo): void {
    const seats = CrossServiceData.instance;
    // A card that already lies open skips the animation. The flag passed on lets act tell a
    // deliberate second tap from the first look at a seat.
    if (seats.isTurned(seat)) {
      this.act(seat, true);
      return;
    }
    // The card is searched for by lo before and after the turn, because the list may show another
    // page by then. If it is not on the screen, the seat is still marked as turned and the count
    // still rises to match numList.
    this.cards.find(({ data }) => data.lo === seat.lo)?.flash();
    this.after(TURN_TIME, () => {
      seats.turn(seat.lo!);
      this.cards.find(({ data }) => data.lo === seat.lo)?.show();
      this.showTurned();
      this.after(LYING_TIME, () => this.act(seat, false));
    });
  }

  /** Takes a seat, or begins the fight for it. If the seat is worse than the player's own, its card is only turned. */
  private act({ lo = 0 }: CrossAllRoleVo, wasTurned: boolean): void {
    const { loc, roleList } = CrossServiceData.instance;
    // Another player may have come or left while the card turned.
    const { pid, rank = 0, proTime, battle } = roleList.find((seat) => seat.lo === lo) ?? {};
    // A higher rank number is a worse seat: with an own seat of 5, rank 8 is worse and rank 3 is
    // not. A loc of 0 means that the player has no seat, so nothing counts as worse.
    const isWorse = loc > 0 && rank > loc;
    // The order of the cases matters. A free seat is asked for before any comparison, even if it
    // is worse than the player's own, and the holder's protection and a running fight are checked
    // before a fight can begin.
    if (!pid) ask(lo);
    else if (String(pid) === String(RoleData.instance.pid)) ErrorCode.addCode(Codes.ownSeat);
    else if (isWorse && wasTurned) ErrorCode.addCode(Says.better);
    else if (timeLeft(proTime) > 0) ErrorCode.addCode(Codes.seatSafe);
    else if (battle) ErrorCode.addCode(Codes.seatFought);
    else if (isWorse) ask(lo);
    else {
      // The war data is set before the scene is shown, and warMode carries the lo of the seat that
      // is fought for.
      assign(WarData.instance, { warType: Wars.seat, warMode: lo });
      SceneManager.instance.showScene(SCENE_ID_WAR);
    }
  }
}
