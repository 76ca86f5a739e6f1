/*
 * Shows three tabs and keeps their red dots in step with the country's state. Titles, panels and
 * notes belong together only by position, so a tab that is added or moved must change in all three
 * arrays. A red dot update, a change of the watched counters or a switch of panels leads to
 * `showTabNotes`, which works out all dots anew.
 */
import { HongDianData } from '../core/redDots/HongDianData';
import { SCREEN } from '../core/ui/style';
import { image } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { Module } from '../widgets/Module';
import { TabRender } from '../widgets/TabRender';
import { CountryData } from './CountryData';
import { CountryGXPanel } from './CountryGXPanel';
import { CountryLvPanel } from './CountryLvPanel';
import { CountryPhPanel } from './CountryPhPanel';

const CountryDaTModuleSkin = skin(
  'CountryDaTModuleSkin',
  SCREEN,
  image('bg', { source: '250_bg_jpg', centerX: 0, top: 0, touchEnabled: false }),
);

/** The country's hall, where players give goods, claim rewards for the country's levels, and see the ranking. */
export class CountryDaTModule extends skinned(Module, CountryDaTModuleSkin) {
  override title = 'wz_json.50' /* 国家 */;
  override dataList = [1006459 /* 捐献 */, 1006460 /* 等级 */, 1006461 /* 荣誉 */].map((txt, idx) => ({ idx, txt }));
  override PanelList = [new CountryGXPanel(), new CountryLvPanel(), new CountryPhPanel()];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(HongDianData.instance, ['update'], this.showTabNotes);
    this.watch(CountryData.instance, ['jxianUpdate', 'lingQupdate', 'ziyunUpdate'], this.showTabNotes);
  }

  override showPanel(index?: number): void {
    super.showPanel(index, 2);
    this.showTabNotes();
  }

  private showTabNotes(): void {
    const country = CountryData.instance;
    // In the order of the tabs: goods or chests, then level rewards. The ranking has nothing to
    // claim here, so its dot stays off.
    const notes = [country.setNote3(), country.setNote1(), false];
    for (const [k, tab] of this.tabList.cellsOf(TabRender).entries()) tab.show(notes[k]);
  }
}
