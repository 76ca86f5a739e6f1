/*
 * Shows an upper plate with the country's level, its three trades, the leading giver and the
 * player's own figures, and a lower row with three job cards. CountryData and the other singletons
 * announce changes, and narrow methods copy the affected values into labels, bars and cards.
 * refresh runs them together on 'update', and once at set-up if data is there already. Taps open
 * windows or, for a job that neither idles nor runs, dispatch a request. showLevel is exported, so
 * that other windows can draw the level bar by the same rule.
 */
import { tunedText } from '../config/loading/ConfigDefinition';
import { Tuning } from '../config/tuning';
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { HongDianData } from '../core/redDots/HongDianData';
import { getLanguage } from '../core/text/LanguageManager';
import { atBottom, lacquer, plusButton, redDot, SCREEN } from '../core/ui/style';
import { UIPanel } from '../core/ui/UIComponent';
import { AutoUtil } from '../core/util/AutoUtil';
import { assign } from '../engine/assign';
import { TAP } from '../engine/component';
import { button, label, progressBar, richLabel } from '../engine/kit';
import { bundle, each, skin, skinned } from '../engine/skin';
import { SingleRoleData } from '../modes/profiles/SingleRoleData';
import { roleHead } from '../widgets/heroes/RoleHead1';
import { visit } from '../widgets/visit';
import { CountryData, goalOf, LAST_TRADE_LEVEL, TRADES } from './CountryData';
import { CountryWorkRwEvent } from './CountryEvents';
import { buyWorkPoints, CountryWork1Panel } from './CountryWork1Panel';
import { CountryWork2Panel } from './CountryWork2Panel';
import { type CountryWorkRender, jobCard } from './CountryWorkRender';
import { JobState } from './rules';
import { CountryDefinition } from './tables';

const bar = { y: 88, width: 70, height: 20, touchEnabled: false } as const;
const value = { look: 'body', size: 20, y: 126, fit: true } as const;

/**
 * The three trades repeat at steps of 136: for k = 1 the label is at x 156, its bar at 78 + 136 =
 * 214, and the text id is 1006481. The names title0 to title2 and hp0 to hp2 come from the same k.
 */
const CountryPanel1Skin = skin(
  'CountryPanel1Skin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: 106, height: 168 },
    label('title', { look: 'heading', size: 24, x: 20, y: 12, width: 300, fit: true }),
    progressBar('experience', { x: 20, y: 46, width: 301, height: 28 }),
    bundle(
      ...(['green', 'blue', 'gold'] as const).map((fill, k) =>
        bundle(
          // “药业：…”
          label(`title${k as 0 | 1 | 2}`, { look: 'body', size: 20, x: 20 + k * 136, y: 85, textId: 1006480 + k }),
          progressBar(`hp${k as 0 | 1 | 2}`, { ...bar, x: 78 + k * 136, fill }),
        ),
      ),
    ),
    button(
      'giveBtn',
      { x: 330, y: 12, width: 94, height: 62, kind: 'claim', textId: 1006459 /* 捐献 */ },
      redDot('giveDot'),
    ),
    button('levelsBtn', { x: 428, y: 12, width: 94, height: 62, kind: 'second', textId: 1006460 /* 等级 */ }, redDot()),
    roleHead('pic', { x: 528, y: 4, scaleX: 0.76, scaleY: 0.76 }),
    label('nameLb', { look: 'gain', size: 20, x: 428, y: 85, width: 174, align: 'right', fit: true }),
    richLabel('devotion', { ...value, x: 20, width: 140 }),
    richLabel('workPoints', { ...value, x: 166, width: 130 }),
    plusButton('addBtn', { x: 298, y: 121, width: 38, height: 38 }),
    richLabel('honour', { ...value, x: 350, width: 124 }),
    richLabel('todaysHonour', { ...value, x: 484, width: 120 }),
  ),
  atBottom(
    248,
    each('render', 3, (k) => jobCard({ x: 12 + k * 207 })),
  ),
);

const figure = (text: number, value: string | number) => `${getLanguage(text)}：<font color="#ffe9a8">${value}</font>`;

/** The levels of the country and its trades, the player's own figures, and the three jobs. */
export class CountryPanel1 extends skinned(UIPanel, CountryPanel1Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const country = CountryData.instance;
    this.watch(country, ['update'], this.refresh);
    this.watch(country, ['devote', 'totalHonour', 'honourToday', 'work'], this.showFigures);
    this.watch(country, ['countrylv', 'exp'], this.showExperience);
    this.watch(country, ['ziyunUpdate'], this.showTrades);
    this.watch(country, ['workUpdate', 'work'], this.showJobs);
    this.watch(country, ['timeUpdate'], this.showTimes);
    this.watch(SingleRoleData.instance, ['faces'], this.showLeader);
    this.watch(HongDianData.instance, ['update'], this.showNotes);
    this.giveBtn.on(TAP, () => visit(`1,${UI_ID_COUNTRY_DATING},0`));
    this.levelsBtn.on(TAP, () => visit(`1,${UI_ID_COUNTRY_DATING},1`));
    this.addBtn.on(TAP, buyWorkPoints);
    this.pic.on(TAP, () => tellFeatures('showPlayer', Number(country.honorFirst)));
    for (const card of this.cards) card.on(TAP, () => this.enter(card));
    // The first 'update' may have come before this panel was built, and the watchers above would
    // then have missed it, so known data is drawn at once.
    if (country.isKnown) this.refresh();
  }

  /**
   * The order matches TRADES, because the methods below use a card's index to find its trade.
   */
  private get cards(): CountryWorkRender[] {
    return [this.render0, this.render1, this.render2];
  }

  override show(): void {
    super.show();
    CountryData.instance.reqNum();
  }

  /**
   * showJobs has to come before showNotes, which skips cards without data: in the other order, the
   * dots of the jobs would be left out at the first refresh.
   */
  private refresh(): void {
    this.showFigures();
    this.showExperience();
    this.showTrades();
    this.showJobs();
    this.showNotes();
    this.showLeader();
  }

  private showFigures(): void {
    const { devote, work, totalHonour, honourToday } = CountryData.instance;
    const short = (amount: number) => AutoUtil.getNumberStr(amount);
    this.devotion.markup = figure(1006412 /* 贡献 */, short(devote));
    // The work points stay unshortened and are set against the tuned amount, as in 35/100 if the
    // tuning gives 100.
    this.workPoints.markup = figure(1006410 /* 工分 */, `${work}/${tunedText(Tuning.workPoints)}`);
    this.honour.markup = figure(1006411 /* 荣誉 */, short(totalHonour));
    this.todaysHonour.markup = figure(1006409 /* 今日 */, short(honourToday));
  }

  private showExperience(): void {
    const { countrylv, exp } = CountryData.instance;
    this.title.text = `${getLanguage(1006455 /* 国家等级 */)} Lv.${countrylv}`;
    showLevel(this.experience, countrylv, exp);
  }

  private showTrades(): void {
    const country = CountryData.instance;
    for (const [k, bar] of [this.hp0, this.hp1, this.hp2].entries()) {
      const { exp, base } = country.getWorkJyan(TRADES[k]);
      // The goal belongs to the level after base: base 3 with exp 40 shows 40 out of goalOf(4).
      // From LAST_TRADE_LEVEL on, a full bar of 1 out of 1 replaces this, and goalOf isn't asked.
      const isFull = country.level(TRADES[k]) >= LAST_TRADE_LEVEL;
      assign(bar, isFull ? { maximum: 1, value: 1 } : { maximum: goalOf(base + 1), value: exp });
    }
  }

  private showJobs(): void {
    const { playerWorkMap } = CountryData.instance;
    // A trade without an entry in playerWorkMap hands undefined to its card, which is why the
    // other methods test the card's data first.
    for (const [k, card] of this.cards.entries()) card.data = playerWorkMap[TRADES[k]];
  }

  private showTimes(): void {
    for (const card of this.cards) if (card.data) card.showTime();
  }

  private showNotes(): void {
    const country = CountryData.instance;
    this.giveDot.visible = country.setNote3();
    this.note.visible = country.setNote1();
    for (const [k, card] of this.cards.entries()) if (card.data) card.note.visible = country.isJobDue(TRADES[k]);
  }

  /** Shows the player who has given the most. */
  private showLeader(): void {
    const { honorFirst } = CountryData.instance;
    // The profile is destructured even when honorFirst is empty, so getsingle has to return an
    // object in that case too. Name and picture are filled in again when 'faces' reports.
    const { nickName, pictureId } = SingleRoleData.instance.getsingle(honorFirst);
    this.pic.visible = Boolean(honorFirst);
    this.pic.sex = pictureId;
    this.nameLb.text = nickName;
  }

  /**
   * Reads the card's data at the tap and picks the step by state: idle opens the panel for the
   * trade, runs opens the panel for the current job, and whatever state remains is treated as a
   * job whose reward can be requested.
   */
  private enter({ data }: CountryWorkRender): void {
    if (!data) return;
    const trade = data.type as (typeof TRADES)[number];
    if (data.state === JobState.idle) CountryWork1Panel.instance.show(trade);
    else if (data.state === JobState.runs) CountryWork2Panel.instance.show(data);
    else {
      const event = new CountryWorkRwEvent({ workType: trade, param: data.workId });
      MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, event);
    }
  }
}

/** Shows the country's level, and how far it is to the next one. */
export function showLevel(
  bar: { maximum: number; value: number; text: string | number },
  lv: number,
  exp: number,
): void {
  // A level without contry_exp counts as the last one and shows a full bar with 'Max'. Otherwise,
  // exp 30 with a goal of 120 fills a quarter and reads 30/120.
  const goal = CountryDefinition.instance.getVo(lv).contry_exp;
  if (goal) assign(bar, { maximum: goal, value: exp, text: `${exp}/${goal}` });
  else assign(bar, { maximum: 1, value: 1, text: 'Max' });
}
