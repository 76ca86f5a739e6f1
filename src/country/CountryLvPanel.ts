/*
 * Lists the rewards for the country's levels under a header with the present level and its
 * progress. Opening the panel sends a request, and `lingQupdate` from `CountryData` then builds
 * the rows anew. A change of `countrylv` or `exp` alone renews just the header, through `showExp`.
 * Each row works out its own state from `CountryData`, and its press handler sends the level's id
 * as the claim.
 */
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { HEADER, lacquer, paper, prints, rowList, SCREEN, TABS } from '../core/ui/style';
import { UIPanel } from '../core/ui/UIComponent';
import { column, label, progressBar } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { type Claim, ClaimRow } from '../widgets/goods/ClaimRow';
import { CountryData } from './CountryData';
import { CountryLvEvent, CountryLvLqEvent } from './CountryEvents';
import { showLevel } from './CountryPanel1';
import type { CountryMainVo } from './tables';

/** A reward that everybody can claim once the country has reached a level. */
class CountryLvRender extends ClaimRow<CountryMainVo> {
  protected claimOf({ id, contry_reward }: CountryMainVo): Claim {
    const country = CountryData.instance;
    // The level is tested first, so a reward above the country's level is closed whatever its
    // claim flag says. At level 4, the reward of level 5 is closed, and that of level 3 is claimed
    // or due.
    const state = country.countrylv < id ? 'closed' : country.getrewardBol(id) ? 'claimed' : 'due';
    return {
      text: getLanguage(1006450 /* 国家达到{0}级 */, id),
      rewards: contry_reward,
      state,
      buttonPlace: { closed: 1006449 /* 未达到 */, claimed: 1004202 /* 已领取 */, due: 1004201 /* 领取 */ }[state],
      press: () => MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryLvLqEvent({ num: id })),
    };
  }
}

const CountryLvPanelSkin = skin(
  'CountryLvPanelSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: HEADER + 8, height: 104 },
    label('tit', { look: 'heading', y: 12, left: 20, right: 20, align: 'center', fit: true }),
    progressBar('hp', { centerX: 0, y: 56, width: 460, height: 30 }),
  ),
  paper(
    { top: HEADER + 120, bottom: TABS },
    rowList('bar', 'list', {
      foot: prints.camp,
      top: 16,
      bottom: 16,
      itemRenderer: () => CountryLvRender,
      layout: column({ vgap: 6 }),
    }),
  ),
);

/** The levels of the country, and their rewards for everybody. */
export class CountryLvPanel extends skinned(UIPanel, CountryLvPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const country = CountryData.instance;
    this.display(country, ['lingQupdate'], this.refresh);
    this.watch(country, ['countrylv', 'exp'], this.showExp);
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryLvEvent());
  }

  private refresh(): void {
    this.list.dataProvider = CountryData.instance.getLevelRewards();
    // Draws the header along with the rows, so it is filled even when neither `countrylv` nor
    // `exp` has changed.
    this.showExp();
  }
  private showExp(): void {
    const { countrylv, exp } = CountryData.instance;
    this.tit.text = `${getLanguage(1006455 /* 国家等级 */)} Lv.${countrylv}`;
    showLevel(this.hp, countrylv, exp);
  }
}
