/*
 * Draws the hero page of the handbook: tabs for countries, and below them blocks of heroes by
 * grade. A chosen tab is stored as `countryId` in TuJianData, and `refresh` reads the groups back
 * already filtered by it. The server's reply takes the same way through `update`, so cells are
 * shaded anew once the heroes that the player has had are known.
 */
import { UI_ID_TUJIAN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, GAP, heading, paper, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { image, label, list, tile } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import type { UnitVo } from '../../player/hero/UnitVo';
import { frameOf, ownGlow, showGlow } from '../../widgets/goods/itemCells';
import { showUI_HeroInfo } from '../../widgets/heroes/heroCells';
import { tabStrip } from '../../widgets/TabRender';
import { collection } from './collection';
import { TuJianData } from './TuJianData';
import { TuJianRoleInfoEvent } from './TuJianEvents';

const COUNTRIES = 6;
/** The highest grade. Its name comes first in the texts, and those of lower grades follow. */
const TOP_GRADE = 7;
const PORTRAIT = { x: 22, y: 14, width: 96, height: 96 };

const TuJianRender2Skin = skin(
  'TuJianRender2Skin',
  { width: 140, height: 172, touchChildren: false },
  card('ground'),
  image('bg', PORTRAIT),
  image('pic', PORTRAIT),
  image('mask', { source: 'ui_json.dim', alpha: 0.6, ...PORTRAIT }),
  image('gem', { x: 92, y: 4, width: 40, height: 40 }),
  label('nameLb', { look: 'onPaper', size: 20, x: 4, y: 118, width: 132, align: 'center', fit: true }),
  label('intro2', { look: 'noteOnPaper', size: 18, x: 4, y: 144, width: 132, align: 'center', fit: true }),
);

/** A hero of the handbook. Heroes whom the player has never had are shaded. */
class TuJianRender2 extends skinned(ListRenderer<UnitVo>, TuJianRender2Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // Reads `data` at the tap and not at creation, so a cell that has been given another hero
    // opens the right one.
    this.on(TAP, () => showUI_HeroInfo(this.data.heroId));
  }

  protected refresh(): void {
    const { heroId, name, intro2, pic, quality } = this.data;
    const isMet = TuJianData.instance.getHeroBol(heroId);
    this.nameLb.text = name;
    this.intro2.text = intro2;
    this.bg.source = frameOf(quality);
    this.pic.source = `${pic}_png`;
    this.ground.source = isMet ? cards.open : cards.done;
    this.mask.visible = !isMet;
    // Grades 7 and 8 have a gem, with a picture named by the grade, such as `ui_q8`. For lower
    // grades the source is cleared, so that no gem remains from an earlier hero.
    this.gem.source = quality >= TOP_GRADE ? `ui_json.ui_q${quality}` : undefined;
    showGlow(this, { ...ownGlow, x: 70, y: 62, index: 3 }, quality);
  }
}

const CELLS_TOP = 46;

/** All heroes of a grade, below its name. */
class TuJianHeroRender extends skinned(
  ListRenderer<ReturnType<TuJianData['getGroups']>[number]>,
  skin(
    'TuJianHeroRenderSkin',
    { width: 584 },
    heading('title', { x: 0, y: 2, width: 584 }),
    list('list', { y: CELLS_TOP, itemRenderer: () => TuJianRender2, layout: tile({ cnum: 4, hgap: GAP, vgap: GAP }) }),
  ),
) {
  protected refresh(): void {
    const { quality, heroes } = this.data;
    // The numbers of the texts rise as the grade falls: grade 7 gives 1006205 and grade 3 gives
    // 1006209. Grade 8 needs no text, because `getGroups` puts its heroes into the block of grade
    // 7.
    this.title.text = getLanguage(1006205 /* 绝世无双… */ + TOP_GRADE - quality);
    this.list.dataProvider = heroes;
    // The 172 is the height of a hero's cell in TuJianRender2Skin and must change with it. Five
    // heroes take two lines; a grade without heroes of the chosen country shrinks to its heading,
    // 46 pixels.
    this.height = CELLS_TOP + Math.ceil(heroes.length / 4) * (172 + GAP);
  }
}

const TuJianHeroPanelSkin = skin(
  'TuJianHeroPanelSkin',
  { ...SCREEN, touchThrough: true },
  tabStrip('countries', { x: 12, y: 112 }),
  paper({ top: 186, bottom: TABS }, ...collection(() => TuJianHeroRender, 4)),
);

/** A gallery of all heroes. */
export class TuJianHeroPanel extends skinned(UIPanel, TuJianHeroPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // The index of a tab serves both as the country and as the offset of its text. Tab 0 stands
    // for all countries, which is also how `countryId` reads 0.
    this.countries.tabs = Array.from({ length: COUNTRIES }, (_, idx) => ({ idx, txt: 1006220 /* 全部… */ + idx }));
    this.countries.on('choose', (country: number) => {
      TuJianData.instance.countryId = country;
      // Another country can have a much shorter list, so the view goes back to the top before the
      // groups are replaced.
      this.bar.scrollV = 0;
      this.refresh();
    });
    this.display(TuJianData.instance, ['update'], this.refresh);
  }

  override show(): void {
    // The country lives in shared data and outlasts the closed page. It is reset together with the
    // tab, so that the marked tab and the heroes shown agree.
    TuJianData.instance.countryId = this.countries.curIdx = 0;
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_TUJIAN, new TuJianRoleInfoEvent());
  }

  private refresh(): void {
    // The count covers all countries, whichever tab is chosen; only the groups below are filtered.
    this.count.text = getLanguage(1006204 /* 已收集 {0}/… */, ...TuJianData.instance.getNum(1));
    this.list.dataProvider = TuJianData.instance.getGroups();
  }
}
