/*
 * Shows the scrolling city with its houses, strolling heroes, top bar and two lists of icons.
 * `childrenCreated` wires everything once, `show` starts each visit from the same scroll position,
 * and `reset` ends it. Scrolling goes through `setX`, which shifts the layers and also starts a
 * short lock on taps. Changes of red dots lead to `setNotes`, which refreshes every building.
 */
import { RedDots } from '../../config/redDots';
import { tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { HongDianData } from '../../core/redDots/HongDianData';
import type { BuildingId } from '../../core/ui/places';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIComponent } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { clock } from '../../engine/clock';
import { TAP, TAP_FIRST, type Touch } from '../../engine/component';
import { group, image, list, row, scroller } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import { TopUi1Module } from '../../widgets/TopUi1Module';
import { askIcons } from '../signs';
import { TopIconData } from '../TopIconData';
import { TopIconRender } from '../TopIconRender';
import { GuideData } from '../tutorial/GuideData';
import { CityBuilding, cityBuilding } from './CityBuilding';
import { cityPlaces } from './cityPlaces';
import { Strollers } from './Strollers';

/** Pixels that the city is scrolled at the beginning. The hand of the tutorial depends on it. */
const FIRST_SCROLL = 140;
/**
 * The panel is 640 wide, so the city scrolls by at most 1000 - 640 = 360 pixels.
 */
const CITY_WIDTH = 1000;
/** Milliseconds for which a moving city takes no taps. */
const MOVING_TIME = 500;

const icons = { itemRenderer: () => TopIconRender, layout: row({ hgap: -6 }), touchThrough: true };

/**
 * Houses are created in the order of `cityPlaces`, from back to front, so that nearer ones cover
 * those behind them.
 */
const HomePanelSkin = skin(
  'HomePanelSkin',
  { width: 640, touchThrough: true },
  scroller(
    'bar',
    { left: 0, right: 0, top: 0, bottom: 0, vertical: false },
    group(
      'town',
      { width: CITY_WIDTH, height: 1136 },
      image('sky', { source: 'home_jpg', y: -100, touchEnabled: false }),
      group(
        'streets',
        {},
        image('near', { source: 'home_near_png', y: -100, touchEnabled: false }),
        // Parts are named after their buildings, such as "bossBtn".
        bundle(...(Object.keys(cityPlaces) as BuildingId[]).map((id) => cityBuilding(`${id}Btn`, { id }))),
      ),
    ),
  ),
  list('icons', { ...icons, x: 4, y: 112 }),
  list('moreIcons', { ...icons, right: 8, y: 196 }),
);

/** Red dots of buildings that go out when the player has seen them. */
const callsOnce = [RedDots.arenaNews, RedDots.boatRobbed];

/** The player's city: a house for each mode, and above them the icons of events. */
export class HomePanel extends skinned(UIComponent, HomePanelSkin) {
  private topUi = new TopUi1Module();
  private buildings!: CityBuilding[];
  private strollers = new Strollers();
  /**
   * Time on `clock` until which taps are swallowed. 0 means that taps count at once.
   */
  private movesUntil = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChild(this.topUi);
    this.topUi.title.source = 'wz_json.57' /* 主城 */;
    this.topUi.hideBack();
    this.bar.bounce = this.bar.bars = false;
    this.bar.on('scroll', () => this.setX());
    // The listener gets a tap before the buttons inside these parts do, so stopping it there keeps
    // a scrolling finger from entering a house or opening an icon.
    for (const part of [this.bar, this.icons, this.moreIcons]) {
      part.on(TAP_FIRST, (tap: Touch) => clock.now < this.movesUntil && tap.stopPropagation());
    }
    // The layer also holds its background picture, which has to be left out.
    this.buildings = this.streets.children.filter((child) => child instanceof CityBuilding);
    for (const building of this.buildings) {
      // A house and its name board lead to the same place.
      for (const { btn } of [building, building.board]) btn.on(TAP, () => building.enter());
    }
    UIUtil.showMc(this.streets, 'homemc_3', { x: 540, y: 568 });
    // The order matters: heroes walk in front of the houses, and the boards come last so that
    // neither covers a name. The boards are no children of their buildings, so they have to be
    // added here.
    this.streets.addChild(this.strollers, ...this.buildings.map(({ board }) => board));
    const top = TopIconData.instance;
    this.icons.dataProvider = top.list2;
    this.moreIcons.dataProvider = top.list3;
    this.display(top, ['listUpdate2', 'listUpdate3'], this.showIcons);
    this.watch(HongDianData.instance, ['update'], this.setNotes);
  }

  override onResizePanel(): void {
    super.onResizePanel();
    // Centres the town, which is 1136 high. On a panel 960 high it starts at (960 - 1136) / 2 =
    // -88, so both ends are cut equally.
    this.town.y = (this.height - 1136) / 2;
  }

  override show(): void {
    this.onResizePanel();
    this.setNotes();
    super.show();
    this.strollers.show();
    this.tick(() => SceneManager.instance.sceneVisible && this.showTimes());
    // A scroll left over from the last visit would otherwise move the city away from its first
    // position.
    this.bar.stop();
    this.bar.scrollH = FIRST_SCROLL;
    this.setX();
    // Has to follow `setX`, which has just locked taps for 500 ms. The player can tap at once
    // after entering.
    this.movesUntil = 0;
    // Ends the step that has led here.
    this.after(100, () => tellFeatures('guideStep', GuideData.instance.guideId, 1, Lesson.ends));
  }

  /** Called when another scene takes the place of the city. */
  reset(): void {
    this.rest();
    this.strollers.rest();
    // These dots stay lit during the whole visit and go out only here, when the player leaves.
    for (const dot of callsOnce) HongDianData.instance.delHongdian(dot);
  }

  /** Layers further away move slower. */
  private setX(): void {
    // Both layers lie inside the scrolled town, so a shift to the right makes them lag behind it.
    // The streets move at 3/4 of the scroll speed and the sky at 1/2. At the first scroll of 140,
    // the streets are at 140 / 4 - 80 = -45 and the sky is at 70.
    const { scrollH } = this.bar;
    this.streets.x = scrollH / 4 - 80;
    this.sky.x = scrollH / 2;
    this.movesUntil = clock.now + MOVING_TIME;
  }

  private setNotes(): void {
    askIcons(2);
    for (const building of this.buildings) building.refresh();
  }

  private showIcons(): void {
    for (const { dataProvider } of [this.icons, this.moreIcons]) dataProvider.refresh();
  }

  private showTimes(): void {
    for (const icon of [this.icons, this.moreIcons].flatMap((row) => row.cellsOf(TopIconRender))) icon.showTime();
  }
}
