/*
 * Ties the four panels of the war to their tabs. The position of a tab links everything here: its
 * caption, its panel, its note and the choice of the background. Changes of the stage, the
 * player's number or the remaining likes set the notes on the tabs anew.
 */
import { BOTTOM_BAR, SCREEN } from '../../core/ui/style';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { CountryWarData } from './CountryWarData';
import { CountryWarHall } from './CountryWarHall';
import { CountryWarPanel } from './CountryWarPanel';
import { CountryWarPeakPanel } from './CountryWarPeakPanel';
import { CountryWarRankPanel } from './CountryWarRankPanel';

/**
 * Has to stay the index of CountryWarHall in PanelList.
 */
const HALL_TAB = 2;

const CountryWarModuleSkin = skin(
  'CountryWarModuleSkin',
  SCREEN,
  image('bg', { source: '248_bg2_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  image({ source: '248_bg13_png', centerX: 0, bottom: BOTTOM_BAR, touchEnabled: false }),
);

/** The war of the countries: its map, its rankings, the hall of fame, and which countries have won the most. */
export class CountryWarModule extends skinned(Module, CountryWarModuleSkin) {
  override title = 'wz_json.51' /* 国战 */;
  // “国战” “排名” “名人堂” “巅峰榜”
  override dataList = [1006575, 1006576, 1006577, 1006553].map((txt, idx) => ({ idx, txt }));
  /**
   * In the same order as the captions in dataList.
   */
  override PanelList = [
    new CountryWarPanel(),
    new CountryWarRankPanel(),
    new CountryWarHall(),
    new CountryWarPeakPanel(),
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(CountryWarData.instance, ['stageChange', 'seqNum', 'like'], this.showTabNotes);
  }

  /**
   * Module.curIdx is read after the base class has switched, so the background fits the new tab.
   */
  override showPanel(index?: number): void {
    super.showPanel(index, 3);
    this.bg.source = Module.curIdx === HALL_TAB ? '248_bg7_jpg' : '248_bg2_jpg';
  }

  /**
   * Signing up belongs to the map and liking to the hall, so the second and fourth tabs have no
   * note.
   */
  private showTabNotes(): void {
    const { signNote, likeNote } = CountryWarData.instance;
    const notes = [signNote, false, likeNote, false];
    for (const [k, tab] of this.tabList.cellsOf(TabRender).entries()) tab.show(notes[k]);
  }
}
