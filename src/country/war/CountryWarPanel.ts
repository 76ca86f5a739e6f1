/*
 * Draws the four countries on a square, with the two matches of a round between them, and offers
 * what the current stage allows. Each opening asks the server for the map; the update signal then
 * runs refresh, which goes back to the current round and draws the countries, matches, clock and
 * main button. The arrows at the top change CountryWarData.showRound, and matchAt turns that round
 * into entries of the list of matches. A change of stage draws the known data at once and asks for
 * new data unless that stage was already asked for.
 */
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_COUNTRY_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import {
  atBottom,
  clockWell,
  HEADER,
  inMiddle,
  lacquer,
  leftButton,
  rightButton,
  SCREEN,
  TABS,
  well,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { HOUR_SECONDS, SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { CountryWarCountryPanel } from './CountryWarCountryPanel';
import { type CountryFightVo, CountryWarData, type Id, isSame } from './CountryWarData';
import { CountryWarEvent, CountryWarSignEvent } from './CountryWarEvents';
import { CountryWarGamePanel } from './CountryWarGamePanel';
import { showWarRewards } from './CountryWarRewardPanel';
import { CountryWarRollPanel } from './CountryWarRollPanel';
import { FIGHTERS, PEOPLE, WarStages } from './rules';

/** Seconds from a round's midnight to the end of each stage, and what the countdown to it says. */
const ends: Record<number, [seconds: number, text: number]> = {
  [WarStages.signUp]: [19 * HOUR_SECONDS, 1006502 /* 报名还剩 {0} */],
  [WarStages.waits]: [20 * HOUR_SECONDS, 1006559 /* 距离开战 {0} */],
  [WarStages.fights]: [20.5 * HOUR_SECONDS, 1006560 /* 本轮还剩 {0} */],
};

/** The countries stand on the corners of a square, clockwise. */
const places = [
  [72, 268],
  [416, 268],
  [416, 584],
  [72, 584],
];
/** Offset in pixels of each sign from its place, which is a country or the middle between two. */
const MATCH_OFFSET = [76, 100];
/**
 * For country 0 the winner's sign lands at 72 + 83 = 155 and 268 + 48 = 316.
 */
const WIN_OFFSET = [83, 48];
const OWN_OFFSET = [-3, 145];
/** Where the ways of two matches cross, their signs move towards the attackers, by this part of the way. */
const CROSSING_SHIFT = 0.3;

const foot = { y: 16, width: 150, height: 64, kind: 'second' } as const;

/**
 * The watch buttons, the winners' signs and the flag of the own country have no position here,
 * because showMatch and showCountries place them. The names of the countries take no touches, so a
 * tap on one reaches the country's button.
 */
const CountryWarPanelSkin = skin(
  'CountryWarPanelSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: HEADER + 6, height: 104 },
    label('title', { look: 'heading', x: 70, y: 10, width: 476, align: 'center', fit: true }),
    leftButton('leftBtn', { x: 10, y: 28, width: 48, height: 48 }),
    rightButton('rightBtn', { right: 10, y: 28, width: 48, height: 48 }),
    label('title0', { look: 'note', x: 70, y: 66, textId: 1006578 /* 赛程 */ }),
    label('round', { look: 'value', size: 20, x: 118, y: 66, width: 170, fit: true }),
    clockWell('timeLb', { ground: 'timeGround', x: 296, y: 58, width: 254 }),
  ),
  button('ruleBtn', { x: 528, y: HEADER + 118, width: 100, height: 60, kind: 'second', textId: 1002202 /* 规则 */ }),
  inMiddle(
    1136,
    group(
      'field',
      SCREEN,
      each('country', 4, (k) =>
        button('country', {
          kind: 'plain',
          up: `248_json.country${k}`,
          x: places[k][0],
          y: places[k][1],
          width: 152,
          height: 200,
        }),
      ),
      each('countryLb', 4, (k) =>
        label({
          look: 'count',
          x: places[k][0] + 8,
          y: places[k][1] + 170,
          width: 136,
          align: 'center',
          fit: true,
          touchEnabled: false,
        }),
      ),
      each('watch', 2, () => button('watch', { kind: 'plain', up: '248_json.watch', width: 76, height: 76 })),
      each('win', 2, () => image({ source: '248_json.win', width: 60, height: 60, touchEnabled: false })),
      group(
        'myCountry',
        { width: 60, height: 30, touchEnabled: false, touchChildren: false },
        image({ source: '248_json.own' }),
        label({ look: 'count', size: 20, y: 2, width: 54, align: 'center', fit: true, textId: 1006555 /* 我国 */ }),
      ),
    ),
    // “四国齐聚之日，便是国战开启之时”
    label('note', { look: 'body', x: 60, y: 500, width: 520, align: 'center', textId: 1018940, visible: false }),
  ),
  atBottom(
    TABS + 150,
    well(
      { x: 200, y: 10, width: 240, height: 36, touchEnabled: false },
      richLabel('ownNumber', {
        look: 'note',
        left: 8,
        right: 8,
        top: 0,
        bottom: 2,
        align: 'center',
        verticalAlign: 'middle',
      }),
    ),
    lacquer(
      { y: 54, height: 96 },
      button('peopleBtn', { ...foot, x: 12, textId: 1006541 /* 国家奖励 */ }),
      button('btn', { x: 176, y: 10, width: 264, height: 76, kind: 'main' }),
      button('fightersBtn', { ...foot, right: 12, textId: 1006542 /* 勇士奖励 */ }),
    ),
  ),
);

/** The map of the war: the matches, and the ways to sign up, to watch, and to look back. */
export class CountryWarPanel extends skinned(UIPanel, CountryWarPanelSkin) {
  /** The stage in which the map was asked for. */
  private asked = 0;

  /**
   * A new number of the player affects just the sign-up part, so it doesn't go through refresh,
   * which would also leave a past round that the player is looking at.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    const war = CountryWarData.instance;
    this.display(war, ['update'], this.refresh);
    this.watch(war, ['seqNum'], this.showSignUp);
    this.watch(war, ['stageChange'], () => {
      this.refresh();
      // The next stage has new matches or winners.
      if (war.stage !== this.asked) this.ask();
    });
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005262 /* 一 四国交锋，每… */, 10));
    this.leftBtn.on(TAP, () => this.turn(-1));
    this.rightBtn.on(TAP, () => this.turn(1));
    this.btn.on(TAP, () => this.act());
    this.peopleBtn.on(TAP, () => showWarRewards(PEOPLE));
    this.fightersBtn.on(TAP, () => showWarRewards(FIGHTERS));
    // The server gets the ids of tapped countries and matches as text.
    for (const k of [0, 1, 2, 3] as const) {
      // The country is looked up at the time of the tap, so the button follows a list that has
      // changed since.
      this[`country${k}`].on(TAP, () => CountryWarCountryPanel.instance.show(String(war.countryList[k].id)));
    }
    for (const k of [0, 1] as const) {
      // The button is visible only while both countries of the match are found, so there is a
      // match whenever it can be tapped.
      this[`watch${k}`].on(TAP, () => CountryWarGamePanel.instance.show(String(this.matchAt(k)!.teamId)));
    }
  }

  override show(): void {
    super.show();
    this.ask();
  }

  /**
   * Notes the stage with the request, so that a stageChange signal for the same stage doesn't ask
   * a second time.
   */
  private ask(): void {
    this.asked = CountryWarData.instance.stage;
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarEvent());
  }

  private turn(by: 1 | -1): void {
    const war = CountryWarData.instance;
    // Stays between the first round and the current one. In round 2, a step forward from 2 gives
    // min(2, 3) = 2, and a step back from 1 gives max(1, 0) = 1.
    war.showRound = Math.min(war.round, Math.max(1, war.showRound + by));
    this.showCountries();
  }

  /**
   * The main button has one handler for all stages. During the fights it opens the current match,
   * or does nothing if there is none. Otherwise a player with a number can draw another, and one
   * without signs up. showSignUp enables the button for sign-up and fights alone, so this second
   * part belongs to the sign-up stage.
   */
  private act(): void {
    const war = CountryWarData.instance;
    if (war.stage === WarStages.fights) {
      const teamId = war.getNowTeamId();
      if (teamId) CountryWarGamePanel.instance.show(teamId);
    } else if (war.seqNum > 0) CountryWarRollPanel.instance.show();
    else {
      // A level that is too low is answered here with a message, and no request is sent.
      const level = tuned(Tuning.warLevel);
      if (RoleData.instance.level < level) ErrorCode.addLanguage(getLanguage(1006563 /* 达到{0}级才能… */, level));
      else MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarSignEvent());
    }
  }

  private refresh(): void {
    const war = CountryWarData.instance;
    // Leaves any past round that was on view, so showCountries below draws the current one.
    war.showRound = war.round;
    const isThere = war.countryList.length > 0;
    this.field.visible = isThere;
    this.note.visible = !isThere;
    if (isThere) {
      this.title.text = getLanguage(1006501 /* 第{0}赛季 第… */, war.season, war.round);
      this.showCountries();
      this.showSignUp();
      return;
    }
    // Without countries neither showCountries nor showSignUp sets the button, the round or the
    // clock, so all of them are set here.
    this.btn.text = getLanguage(1006509 /* 暂无 */);
    this.btn.enabled = false;
    this.title.text = getLanguage(1006558 /* 国战尚未开启 */);
    this.round.text = getLanguage(1006572 /* 尚未排定 */);
    this.stopClock();
  }

  /**
   * The player's number is shown even without countries. The early return then keeps the button as
   * refresh has set it.
   */
  private showSignUp(): void {
    const { seqNum, stage, countryList } = CountryWarData.instance;
    const number = seqNum > 0 ? seqNum : getLanguage(1006507 /* 未报名 */);
    this.ownNumber.markup = getLanguage(1006506 /* 我的编号 {0} */, `<font color="#ff0000">${number}</font>`);
    if (!countryList.length) return;
    // While the war waits to begin, the button already reads as it does during the fights, but it
    // can't be tapped.
    this.btn.enabled = stage === WarStages.signUp || stage === WarStages.fights;
    const signs = seqNum > 0 ? 1006513 /* 换编号 */ : 1006508 /* 报名 */;
    // “已结束” “观战”
    this.btn.text = getLanguage(stage === WarStages.signUp ? signs : stage === WarStages.over ? 1006561 : 1006512);
  }

  /**
   * Each round takes two entries in a row: round 1 has indexes 0 and 1, round 3 has 4 and 5. A
   * match that isn't in the list gives undefined.
   */
  private matchAt(slot: number): CountryFightVo | undefined {
    const { teamList, showRound } = CountryWarData.instance;
    return teamList[2 * (showRound - 1) + slot];
  }

  /**
   * Draws the round in showRound. In a past round the countries take no taps, while its matches
   * can still be opened.
   */
  private showCountries(): void {
    const war = CountryWarData.instance;
    const isNow = war.showRound === war.round;
    this.leftBtn.visible = war.showRound > 1;
    this.rightBtn.visible = !isNow;
    this.showTime(isNow);
    for (const k of [0, 1] as const) this.showMatch(k, isNow);
    // Hidden first and shown again in the loop, so it stays away if the player's country isn't
    // among the four.
    this.myCountry.visible = false;
    for (const k of [0, 1, 2, 3] as const) {
      const country = war.countryList[k];
      const [door, name] = [this[`country${k}`], this[`countryLb${k}`]];
      door.visible = name.visible = !!country;
      if (!country) continue;
      door.touchEnabled = isNow;
      name.text = getLanguage(1006504 /* {0}服 {1} */, country.id, country.name);
      if (!isSame(country.id, war.curCountryId)) continue;
      this.myCountry.visible = true;
      this.place(this.myCountry, places[k], OWN_OFFSET);
      // Adding it again moves it to the top of the field, above arrows and buttons.
      this.field.addChild(this.myCountry);
    }
  }

  /**
   * The clock runs for the current round alone, and just in stages that have an entry in ends.
   */
  private showTime(isNow: boolean): void {
    const { roundTime, showRound, stage } = CountryWarData.instance;
    const day = roundTime[showRound - 1];
    const end = isNow ? ends[stage] : undefined;
    if (day) {
      // Dates count in milliseconds and their months from 0, hence the factor and the + 1.
      const date = new Date(day * SECOND);
      this.round.text = getLanguage(1006505 /* {0}月{1}日… */, date.getMonth() + 1, date.getDate(), showRound);
    }
    this.timeGround.visible = !!day && !!end;
    // A countdown left over from another round or stage has to be stopped, or it would go on
    // writing to the label.
    if (!day || !end) {
      stopCountdown(this.timeLb);
      return;
    }
    const [seconds, text] = end;
    // Sign-up ends at day + 19 * 3600 = day + 68400 seconds, which is 19:00 of that day.
    countDown(this.timeLb, day + seconds, { text: (left) => getLanguage(text, TimeUtil.format(left)) });
  }
  /**
   * Needed when there are no countries, since showTime isn't called then.
   */
  private stopClock(): void {
    stopCountdown(this.timeLb);
    this.timeGround.visible = false;
  }

  /** Shows a match: an arrow from the attacker to the defender, the button for its duels, and the winner. */
  private showMatch(slot: 0 | 1, isNow: boolean): void {
    const war = CountryWarData.instance;
    const match = this.matchAt(slot);
    const [watch, win] = [this[`watch${slot}`], this[`win${slot}`]];
    // Gives the corner of a country, or undefined if it isn't on the map. Corner 0 is valid, so
    // the checks below compare with undefined instead of testing for truth.
    const placeOf = (id: Id | undefined) => war.countryList.find((country) => isSame(country.id, id))?.idx;
    const [from, to] = [placeOf(match?.atkCountryId), placeOf(match?.defCountryId)];
    // The winner of the current round stays hidden until its stage is over; past rounds show
    // theirs at once.
    const winner = !isNow || war.stage === WarStages.over ? placeOf(match?.winCountryId) : undefined;
    const isThere = from !== undefined && to !== undefined;
    watch.visible = isThere && (!isNow || war.stage > WarStages.waits);
    win.visible = winner !== undefined;
    if (!isThere) {
      // An empty clip name under the same name as the arrow, so that no arrow of another round is
      // left in this slot.
      UIUtil.showMc(this.field, '', { name: `line${slot}` });
      return;
    }
    // Corners are numbered clockwise, so opposite ones have an even sum (0 + 2, 1 + 3) and
    // neighbours an odd one (0 + 1, 3 + 0).
    const isAcross = (from + to) % 2 === 0;
    const middle = [0, 1].map((axis) => (places[from][axis] + places[to][axis]) / 2);
    this.showArrow(slot, from, to, middle);
    const shift = isAcross ? CROSSING_SHIFT : 0;
    // 38 is half of the button's 76 pixels and centres it. From corner 0 to 2 the middle is 244,
    // 426; moving 0.3 of the way to the attacker gives 192.4, 378.6, and the button's corner is
    // 154.4, 340.6 before the offset. Without the shift the buttons of two crossing matches would
    // cover each other.
    const sign = middle.map((at, axis) => at + shift * (places[from][axis] - at) - 38);
    this.place(watch, sign, MATCH_OFFSET);
    const isFought = isNow && war.isFought;
    UIUtil.showMc(watch, isFought ? 'gongjitexiao' : '', { name: 'fight', x: 38, y: 38, scale: 0.7 });
    // Comes after the arrow, so the button lies above it.
    this.field.addChild(watch);
    if (winner === undefined) return;
    this.place(win, places[winner], WIN_OFFSET);
    this.field.addChild(win);
  }

  /** Draws the arrow of a match. One clip leads to a neighbour, and another one to the opposite corner. */
  private showArrow(slot: 0 | 1, from: number, to: number, middle: number[]): void {
    const isAcross = (from + to) % 2 === 0;
    // The name belongs to the slot, so both matches of a round can have an arrow at the same time.
    const line = UIUtil.showMc(this.field, isAcross ? 'chouqian2' : 'chouqian1', { name: `line${slot}` });
    if (!line) return;
    // Places are the upper left corners of country buttons of 152 by 200, so the offset of 76, 100
    // leads to the middle between the centres of the two countries.
    this.place(line, middle, MATCH_OFFSET);
    const isForward = isAcross || from < to || (from === 3 && to === 0);
    // A scale of -1 turns the clip half around. On the diagonals, 0 to 2 uses scale 1 and 2 to 0
    // uses -1, both at angle 0; 1 to 3 and 3 to 1 do the same at 90 degrees.
    line.scale.set(isForward === from <= 1 ? 1 : -1);
    line.angle = from % 2 ? 90 : 0;
    // The clip lies over the field and mustn't catch taps meant for the countries.
    line.touchEnabled = false;
  }

  /**
   * The offset is added to the given point without changing either array, so the shared constants
   * can be passed in. The own country's flag at corner 0 lands at 72 - 3 = 69 and 268 + 145 = 413.
   */
  private place(part: { position: { set(x: number, y: number): void } }, [x, y]: number[], [dx, dy]: number[]): void {
    part.position.set(x + dx, y + dy);
  }
}
