/*
 * Shows one country of the war in a dialog, with four figures above the list of its signed-up
 * players. `show` notes which country is wanted and asks the server for its players. The reply
 * fills `countryInfo` and raises `countryChange`, upon which `showCountry` writes the texts and
 * the list. The dialog itself keeps only the country's id; all figures come from `CountryWarData`,
 * whose country list must already be loaded.
 */
import { UI_ID_COUNTRY_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, heading, paperInner, rowList, SCREEN } from '../../core/ui/style';
import { AutoUtil, powerText } from '../../core/util/AutoUtil';
import { image, label, richLabel } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { vipBadge } from '../../widgets/vipBadge';
import { type CountryRankVo, CountryWarData, type Id } from './CountryWarData';
import { CountryWarCountryInfoEvent } from './CountryWarEvents';

/**
 * The row is 80 high, so a picture of 62 with `centerY` -1 reaches from y 8 to y 70. The level at
 * y 48 therefore lies within its lower part.
 */
const CountryWarCountryRenderSkin = skin(
  'CountryWarCountryRenderSkin',
  { width: 552, height: 80, touchChildren: false },
  card({}),
  label('rank', { look: 'headingOnPaper', size: 24, x: 6, y: 24, width: 62, align: 'center', fit: true }),
  image({ source: 'ui_json.ui_53', x: 74, centerY: -1, width: 62, height: 62 }),
  image('pic', { x: 74, centerY: -1, width: 62, height: 62 }),
  label('lv', { look: 'count', x: 78, y: 48, width: 54, align: 'right', fit: true }),
  label('nameLb', { look: 'onPaper', x: 150, y: 10, width: 170, fit: true }),
  image('vip', { x: 314, y: 2 }),
  image({ source: 'ui_json.ui_7', x: 150, y: 44, width: 24, height: 24 }),
  label('zdl', { look: 'noteOnPaper', x: 180, y: 44, width: 140, fit: true }),
  image('placeIcon', { source: '248_json.fame', x: 392, y: 6, width: 32, height: 32 }),
  label('placeLb', { look: 'gainOnPaper', size: 20, x: 430, y: 11, width: 112, fit: true }),
  image('bestIcon', { source: '248_json.best', x: 392, y: 40, width: 32, height: 32 }),
  label('bestLb', { look: 'noteOnPaper', x: 430, y: 45, width: 112, fit: true }),
);

/** A player who fights for the country. The smallest number fights first. */
export class CountryWarCountryRender extends skinned(ListRenderer<CountryRankVo>, CountryWarCountryRenderSkin) {
  /**
   * Both outcomes of each `visible` are written every time, so that a row which is given another
   * player does not keep the marks of the one before.
   */
  protected refresh(): void {
    // Figures that the server leaves out count as 0, which below means no badge, no place in the
    // hall and no best fighter.
    const { seqNum, name, level, fighting = 0, picture = 0, vip = 0, hallOfFameRnk = 0, mvpNum = 0 } = this.data;
    this.rank.text = seqNum;
    this.nameLb.text = name;
    this.lv.text = level;
    this.zdl.text = powerText(fighting);
    setHero1(this.pic, picture);
    this.vip.visible = vip > 0 && !Main.is_nak;
    this.vip.source = vipBadge(vip);
    // Icon and label are shown or hidden together. The text is written even while hidden.
    this.placeIcon.visible = this.placeLb.visible = hallOfFameRnk > 0;
    this.placeLb.text = getLanguage(1002307 /* 第{0}名 */, hallOfFameRnk);
    this.bestIcon.visible = this.bestLb.visible = mvpNum > 0;
    this.bestLb.text = getLanguage(1006526 /* {0}次 */, mvpNum);
  }
}

/**
 * The four figures stand in two columns and become `lb0` to `lb3`. For k = 3 the label is at x 20
 * + 272 = 292 and y 12 + 34 = 46.
 */
const CountryWarCountryPanelSkin = skin(
  'CountryWarCountryPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 800, title: 'title', close: 'closeBtn' },
    paperInner(
      { y: 48, height: 84 },
      each('lb', 4, (k) =>
        richLabel({ look: 'onPaper', x: 20 + 272 * (k % 2), y: 12 + 34 * Math.floor(k / 2), width: 256, fit: true }),
      ),
    ),
    heading('title1', { y: 142, textId: 1006523 /* 出战名单 */ }),
    rowList('bar', 'list', {
      y: 186,
      height: 590,
      itemRenderer: () => CountryWarCountryRender,
      layout: column({ vgap: 2 }),
    }),
    label('note', { look: 'noteOnPaper', x: 16, y: 420, width: 552, align: 'center', textId: 1006567 /* 还没有人… */ }),
  ),
);

/** A country in the war, and the players who have signed up for it. */
export class CountryWarCountryPanel extends skinned(Dialog, CountryWarCountryPanelSkin) {
  static get instance(): CountryWarCountryPanel {
    return single(CountryWarCountryPanel);
  }

  protected override lift = 60;
  private countryId: Id = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Only `countryChange` is listened to here, so new data about the countries alone, which
    // raises `update`, does not redraw the dialog by this route.
    this.display(CountryWarData.instance, ['countryChange'], this.showCountry);
  }

  /**
   * Opening the same country again keeps its players in the list until the new answer arrives, but
   * the server is still asked. The comparison is strict: 7 and '7' count as two countries, which
   * merely empties the list sooner.
   */
  override show(countryId: Id): void {
    // The list still holds the players of another country.
    if (this.countryId !== countryId) CountryWarData.instance.countryInfo = [];
    // Must be set before the answer comes, because `showCountry` looks the country up by this id.
    this.countryId = countryId;
    super.show();
    // One dialog serves all countries, so the list would otherwise open where the last one was
    // left.
    this.bar.scrollV = 0;
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarCountryInfoEvent({ id: countryId }));
  }

  private showCountry(): void {
    const war = CountryWarData.instance;
    // The lookup compares ids as text, so a number finds an id that was sent as a string. If the
    // country is not in the list, everything on show stays as it is.
    const country = war.getCountryById(this.countryId);
    if (!country) return;
    const { id, name, score = 0, avgFighting = 0, rank = 0 } = country;
    this.title.text = getLanguage(1006504 /* {0}服 {1} */, id, name);
    // The order is tied to the text ids, which count up from 1006519: the average strength has k =
    // 2 and so gets text 1006521 in `lb2`. A new figure needs a text and a label at the same place
    // in the row.
    const figures = [war.countryInfo.length, score, AutoUtil.getNumberStr(avgFighting), rank];
    for (const [k, figure] of figures.entries()) {
      this[`lb${k}`].markup = `${getLanguage(1006519 /* 报名人数… */ + k)}<font color="#643200">${figure}</font>`;
    }
    this.list.dataProvider = war.countryInfo;
    this.note.visible = !war.countryInfo.length;
  }
}
