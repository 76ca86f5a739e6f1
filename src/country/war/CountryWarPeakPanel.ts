/*
 * Draws two parts of CountryWarData: peakList fills the scrolling list, and myCountryVo fills one
 * more row of the same class on the strip at the bottom. Showing the panel dispatches a
 * CountryWarPeakEvent, and the data's 'peakUpdate' leads to update, which hands both parts to the
 * skin. The row class turns a country into texts and leaves the common drawing to WarRow.
 */
import { UI_ID_COUNTRY_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { cards, lacquer, page, plaque, rowList, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { part, skin, skinned } from '../../engine/skin';
import { type CountryVo, CountryWarData, isSame } from './CountryWarData';
import { CountryWarPeakEvent } from './CountryWarEvents';
import { columnHeads, WarRow } from './warRows';

/** A country, by the matches that it has won in all seasons. */
export class CountryWarPeakRender extends WarRow<Partial<CountryVo>> {
  protected ranked({ rank = 0, id = 0, name = '', winCnt = 0, totalCnt }: Partial<CountryVo>) {
    // Rounded down, so 2 wins in 3 matches show as 66%. A country with no matches, or without a
    // count, gets 0% instead of a division by zero.
    const rate = totalCnt ? Math.floor((winCnt / totalCnt) * 100) : 0;
    return {
      rank,
      name: getLanguage(1006504 /* {0}服 {1} */, id, name),
      values: [`${rate}%`, getLanguage(1006526 /* {0}次 */, winCnt)],
      isOwn: isSame(id, CountryWarData.instance.curCountryId),
    };
  }

  protected override refresh(): void {
    super.refresh();
    // Runs after the base class has drawn the row, since it replaces the text of the rank mark. A
    // rank of 0 and one that is missing both fail the test, because Number(undefined) is NaN.
    if (!(Number(this.data.rank) > 0)) this.mark.number.text = getLanguage(1006562 /* 未上榜 */);
  }
}
const peakRow = part(CountryWarPeakRender);

const CountryWarPeakPanelSkin = skin(
  'CountryWarPeakPanelSkin',
  { ...SCREEN, touchThrough: true },
  page(
    'panel',
    {},
    plaque('title', { y: 10, textId: 1006553 /* 巅峰榜 */ }),
    // “名次” “国家” “胜率” “胜场”
    columnHeads('lb', { x: 16, y: 66 }, [1006534, 1006535, 1006551, 1006552]),
    rowList('bar', 'list', {
      top: 96,
      bottom: 106,
      itemRenderer: () => CountryWarPeakRender,
      layout: column({ vgap: 6 }),
    }),
    // “暂时还没有人上榜”
    label('note', { look: 'noteOnPaper', x: 16, y: 300, width: 584, align: 'center', textId: 1005208, visible: false }),
    lacquer({ left: 8, right: 8, bottom: 14, height: 80 }, peakRow('myCountry', { x: 8, y: 12 })),
  ),
);

/** Which countries have won the most, and below them the player's own country. */
export class CountryWarPeakPanel extends skinned(UIPanel, CountryWarPeakPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(CountryWarData.instance, ['peakUpdate'], this.update);
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarPeakEvent());
  }

  private update(): void {
    const { peakList, myCountryVo } = CountryWarData.instance;
    this.list.dataProvider = peakList;
    this.note.visible = !peakList.length;
    // A country counts as known once it has an id or a name. Until then the strip's row is hidden
    // and update stops before it touches the row's data.
    this.myCountry.visible = !!(myCountryVo.id || myCountryVo.name);
    if (!this.myCountry.visible) return;
    // A shallow copy, so the row does not hold the object that belongs to CountryWarData.
    this.myCountry.data = { ...myCountryVo };
    this.myCountry.ground.source = cards.open;
  }
}
