/*
 * Shows two independent rankings on one page, countries above and fighters below, both read from
 * CountryWarData. Opening the panel dispatches a CountryWarRankEvent; after that, refresh redraws
 * both halves together whenever it is called for 'rankUpdate' or 'update'. The two row classes
 * only map a record to a rank, a name, the column values and an own-row flag, which WarRow takes
 * from there.
 */
import { UI_ID_COUNTRY_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { heading, page, plaque, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { type CountryRankVo, type CountryVo, CountryWarData, isSame } from './CountryWarData';
import { CountryWarRankEvent } from './CountryWarEvents';
import { columnHeads, WarRow } from './warRows';

/** A player, by the damage of the season. */
export class CountryWarRankRender extends WarRow<CountryRankVo> {
  /**
   * The values stand in the order of the column heads: damage, times as best player, kills. Counts
   * that are missing from the record show as 0. A player Ann of country 3 is listed as "S3-Ann",
   * and the own row is found by player id, not by name.
   */
  protected ranked({ rank = 0, pid, countryId, name, dmg = 0, mvp = 0, kill = 0 }: CountryRankVo) {
    return {
      rank,
      name: `S${countryId}-${name}`,
      values: [AutoUtil.getNumberStr(dmg), getLanguage(1006526 /* {0}次 */, mvp), kill],
      isOwn: isSame(pid, RoleData.instance.pid),
    };
  }
}

/** A country, with its power and its score of the season. */
export class CountryWarRankRender1 extends WarRow<CountryVo> {
  /**
   * Here the own row is the player's country, so the id is compared with curCountryId and not with
   * the player's pid. Its two values belong under the heads for average power and score.
   */
  protected ranked({ rank = 0, id, name, avgFighting = 0, score = 0 }: CountryVo) {
    return {
      rank,
      name: getLanguage(1006504 /* {0}服 {1} */, id, name),
      values: [AutoUtil.getNumberStr(avgFighting), score],
      isOwn: isSame(id, CountryWarData.instance.curCountryId),
    };
  }
}

/**
 * Both lists spread this object. The spread is shallow, so they receive the very same layout
 * object, and a change made to it at run time would reach both.
 */
const list = { x: 16, width: 584, layout: column({ vgap: 4 }) };
// “暂时还没有人上榜”
const nobody = { look: 'noteOnPaper', x: 16, width: 584, align: 'center', textId: 1005208, visible: false } as const;

/**
 * The upper list has a fixed place: it starts at 126 and is 236 high, so it ends at 362, just
 * above the second heading at 376. The lower list is set by top and bottom instead and takes the
 * height that remains.
 */
const CountryWarRankPanelSkin = skin(
  'CountryWarRankPanelSkin',
  { ...SCREEN, touchThrough: true },
  page(
    'panel',
    {},
    plaque('title', { y: 10, textId: 1006532 /* 赛季排名 */ }),
    heading('countriesTitle', { y: 60 }),
    // “名次” “国家” “平均战力” “积分”
    columnHeads('lb', { x: 16, y: 98 }, [1006534, 1006535, 1006536, 1006537]),
    scrollList('bar', 'countries', { ...list, y: 126, height: 236, itemRenderer: () => CountryWarRankRender1 }),
    label('noCountries', { ...nobody, y: 220 }),
    heading('fightersTitle', { y: 376 }),
    // “名次” “勇士” “伤害” “最佳” “击杀”
    columnHeads('head', { x: 16, y: 414 }, [1006534, 1006538, 1006531, 1006539, 1006540]),
    scrollList('bar1', 'fighters', {
      ...list,
      top: 442,
      bottom: 14,
      itemRenderer: () => CountryWarRankRender,
    }),
    label('noFighters', { ...nobody, y: 560 }),
  ),
);

/** The season's rankings: the countries, and the players who have dealt the most damage. */
export class CountryWarRankPanel extends skinned(UIPanel, CountryWarRankPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // Two events lead to the same method, so the season in the headings and the rows below them
    // are set in one go.
    this.display(CountryWarData.instance, ['rankUpdate', 'update'], this.refresh);
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarRankEvent());
  }

  private refresh(): void {
    const { season, countryRankList, roleRankList } = CountryWarData.instance;
    // A season of 0 or none leaves both headings blank, so no heading names a season 0.
    this.countriesTitle.text = season ? getLanguage(1006533 /* 第{0}赛季 国… */, season) : '';
    this.fightersTitle.text = season ? getLanguage(1006557 /* 第{0}赛季 勇… */, season) : '';
    this.countries.dataProvider = countryRankList;
    this.fighters.dataProvider = roleRankList;
    // Each half has its own note, so one ranking can be empty while the other has rows.
    this.noCountries.visible = !countryRankList.length;
    this.noFighters.visible = !roleRankList.length;
  }
}
