/*
 * Shows the map of the world, where a tap on a reached city opens its page and a figure marks how
 * far the player has come. Three counters of GuaJiXQData drive it: `update` redraws and scrolls to
 * the present city, `countryupdate` starts the walk from the city before, and `countryupdate1`
 * puts the figure into the present city without a walk. TargetData's `areaChange` says that news
 * of a new city are still pending, and it keeps the figure one city behind until the walk ends.
 * Pages are opened by writing the wanted city into GuaJiXQData and then visiting the page.
 */
import { TargetData } from '../../activity/targets/TargetData';
import { MovieClip } from '../../core/anim/MovieClip';
import { UI_ID_COUNTRYALL, UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { backButton, ribbonTitle, SCREEN } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { area, group, image, label, scroller } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { Module } from '../../widgets/Module';
import { visit } from '../../widgets/visit';
import { GuideDefinition } from '../tutorial/tables';
import { GuaJiXQData } from './GuaJiXQData';
import { GuaJiXQEvent } from './GuaJiXQEvents';
import { STAGES } from './rules';
import { BattleDefinition, type BattleVo } from './tables';
import { cityPoints, STAND, WORLD_WIDTH } from './worldPaths';

const TAKEN_COLOR = 0xffb400;
const OPEN_COLOR = 0xa3a3a3;

const ShijieDTRenderSkin = skin(
  'ShijieDTRenderSkin',
  { width: 146, height: 116, touchThrough: true },
  image('bg', { source: '258_json.258_3', centerX: 0, y: 78, width: 126, height: 30, touchEnabled: false }),
  image('flag', { source: '258_json.flag', x: 8, y: 46, visible: false, touchEnabled: false }),
  label('cityName', {
    look: 'count',
    size: 18,
    x: 16,
    y: 80,
    width: 114,
    align: 'center',
    fit: true,
    touchEnabled: false,
  }),
);

/** A city on the map of the world, by its first stage. */
export class ShijieDTRender extends skinned(ListRenderer<BattleVo>, ShijieDTRenderSkin) {
  /**
   * A city counts as taken when its last stage is passed, not when the player enters it. At stage
   * 81 the first city has its flag, but the third, which has just begun, has none.
   */
  protected refresh(): void {
    const { city_id, city_name } = this.data;
    const last = BattleDefinition.instance.getNowList(city_id).at(-1);
    const isTaken = !!last && GuaJiXQData.instance.isPassed(last.id);
    this.cityName.text = `${city_id}.${city_name}`;
    this.cityName.color = isTaken ? TAKEN_COLOR : OPEN_COLOR;
    this.flag.visible = isTaken;
    this.bg.source = `258_json.258_${isTaken ? 4 : 3}`;
    const box = GuaJiXQData.instance.getReward1(city_id) ? 'smallBox' : '';
    UIUtil.showMc(this, box, { name: 'smallBox', x: 125, y: 52 });
  }
}

/** Players reach all later cities through the last one on this map. */
const LAST_CITY = cityPoints.length;
/**
 * Milliseconds. The figure and the scroll position share it, so that both arrive together.
 */
const WALK_TIME = 1000;
const TRAVELLER_SCALE = 0.72;
/**
 * The furthest scroll at which a view 640 wide still ends at the right edge of the map.
 */
const MOST_SCROLL = WORLD_WIDTH - 640;

const ShijieDTModuleSkin = skin(
  'ShijieDTModuleSkin',
  SCREEN,
  scroller(
    'bar1',
    { left: 0, right: 0, top: 0, bottom: 0, vertical: false },
    group(
      'map',
      { width: WORLD_WIDTH, height: 1136 },
      image('bg', { source: '258bg_jpg', y: -100 }),
      each('city', LAST_CITY, () => area({ width: 90, height: 74, visible: false })),
    ),
  ),
  ribbonTitle('nameLb', { y: 108, width: 300 }),
  backButton('backBtn'),
);

/** The thirty cities of the campaign. The player's figure walks from one to the next. */
export class ShijieDTModule extends skinned(Module, ShijieDTModuleSkin) {
  override title = 'wz_json.02' /* 历练 */;
  /**
   * Marker k belongs to city k + 1, as do `city${k}` and `cityPoints[k]`.
   */
  private markers: ShijieDTRender[] = [];
  private traveller = new MovieClip('qmkkx_a');
  /** Ends the walk to a new city, and with it the news of the city. */
  private finish?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.topUi.replaceBack(this.backBtn);
    this.bar1.bounce = this.bar1.bars = false;
    const map = GuaJiXQData.instance;
    this.watch(map, ['update'], this.arrive);
    this.watch(map, ['countryupdate'], this.walk);
    this.watch(map, ['countryupdate1'], this.stand);
    for (let k = 0; k < LAST_CITY; k++) {
      const [x, y] = cityPoints[k];
      // The touch area covers 30 to 120 across and 41 to 115 down in the marker's box of 146 by
      // 116. Markers are added later and lie over the areas, so their skin lets touches through.
      this[`city${k}`].position.set(x + 30, y + 41);
      this[`city${k}`].on(TAP, () => this.choose(k + 1));
      const marker = new ShijieDTRender();
      marker.position.set(x, y);
      this.markers.push(marker);
    }
    this.map.addChild(...this.markers);
    // Added after the markers, so that the figure walks in front of them.
    this.map.addChild(this.traveller);
    this.traveller.scale.set(TRAVELLER_SCALE);
    this.backBtn.on(TAP, () => this.openCity());
  }

  override onResizePanel(): void {
    super.onResizePanel();
    // Centres the map, which is 1136 high. A height of 1280 gives 72, and a lower screen gives a
    // negative value that cuts off both ends equally.
    this.map.y = (this.height - 1136) / 2;
  }

  override hide(): void {
    super.hide();
    // Closing the map in the middle of a walk counts as arriving. Otherwise `areaChange` would
    // stay set, and the next opening would put the figure one city back.
    this.finish?.();
  }

  override showPanel(): void {
    this.arrive();
    MvcEventDispatcher.dispatch(UI_ID_GUAJIXIANGQ, new GuaJiXQEvent());
  }

  /**
   * Cities count from 1. Without a present stage this is 0, for which `place` finds no spot and
   * `scrollOf` gives 0.
   */
  private get city(): number {
    return RoleData.instance.nowBattleVo?.city_id ?? 0;
  }

  private showCities(): void {
    const { dungeonId, isMaxDungeonId } = RoleData.instance;
    for (const [k, marker] of this.markers.entries()) {
      const first = BattleDefinition.instance.getNowRewardVo1(k + 1);
      if (!first) continue;
      marker.data = first;
      // A city opens with its first stage. At stage 81 the cities that begin at 1, 41 and 81 can
      // be tapped, but not the one that begins at 121.
      this[`city${k}`].visible = isMaxDungeonId || dungeonId >= first.id;
    }
  }

  private arrive(): void {
    this.showCities();
    this.nameLb.text = RoleData.instance.nowBattleVo?.name ?? '';
    this.bar1.scrollH = this.scrollOf(this.city);
    // The news of a new city come first. Until then the figure waits in the city before it.
    this.place(TargetData.instance.areaChange ? this.city - 1 : this.city);
  }
  private stand(): void {
    this.showCities();
    this.place(this.city);
  }

  /**
   * Puts the figure into a city at rest. Running tweens are stopped first, as they would go on
   * moving the figure and the map away from here. A city without a spot changes nothing.
   */
  private place(city: number): void {
    const spot = cityPoints[city - 1];
    if (!spot) return;
    for (const moving of [this.traveller, this.bar1]) stopTweens(moving);
    this.traveller.position.set(spot[0] + STAND, spot[1] + STAND);
    this.traveller.gotoAndPlay('daiji');
  }

  /** Walks to the city that the player has just reached. */
  private walk(): void {
    const { city, traveller, bar1 } = this;
    this.showCities();
    this.place(city - 1);
    // The first city has none before it to walk from, and at the end of the campaign there is no
    // next one.
    if (city < 2 || RoleData.instance.isMaxDungeonId) return;
    // Cities past the last spot have no place to walk to. The news end here, so the flag is
    // cleared without a walk.
    if (city > LAST_CITY) {
      TargetData.instance.areaChange = false;
      return;
    }
    const [from, to] = [city - 1, city].map((one) => this.scrollOf(one));
    const [x, y] = cityPoints[city - 1];
    bar1.scrollH = from;
    traveller.gotoAndPlay('paobu', 0, 0);
    // A smaller scroll position means that the next city lies to the left, and the negative scale
    // mirrors the figure.
    traveller.scaleX = from > to ? -TRAVELLER_SCALE : TRAVELLER_SCALE;
    // Either the end of the tween or `hide` calls this. It unsets itself first, so whichever comes
    // second finds nothing to do.
    this.finish = () => {
      this.finish = undefined;
      traveller.scaleX = TRAVELLER_SCALE;
      TargetData.instance.areaChange = false;
      traveller.gotoAndPlay('daiji');
    };
    tween<typeof bar1>(bar1).to({ scrollH: to }, WALK_TIME);
    tween(traveller)
      .to({ x: x + STAND, y: y + STAND }, WALK_TIME)
      .call(() => this.finish?.());
  }

  /**
   * Scroll position that brings a city to the middle of a view 640 wide, kept within the map. A
   * spot at x = 500 gives 530 - 320 = 210, and one at x = 200 gives 0.
   */
  private scrollOf(city: number): number {
    const x = (cityPoints[city - 1]?.[0] ?? 0) + 30;
    return x > 320 ? Math.min(x - 320, MOST_SCROLL) : 0;
  }

  private choose(city: number): void {
    UIManager.instance.hideUI(UI_ID_COUNTRYALL);
    if (!GuideDefinition.instance.isGuideStepComplete(2, 5)) return;
    const { dungeonId } = RoleData.instance;
    // The last spot stands for the later cities too. With thirty spots and forty stages each,
    // stage 1241 is beyond 1200 and opens city 32, since 1241 / 40 is rounded up.
    const isBeyond = city === LAST_CITY && dungeonId > STAGES * city;
    this.openCity(isBeyond ? Math.ceil(dungeonId / STAGES) : city);
  }

  /** Opens the page of a city, or of the player's present city. */
  private openCity(city?: number): void {
    const map = GuaJiXQData.instance;
    // Both values are set before the visit, so that the page finds them when it opens. City 2
    // gives `anNiu` 41, its first stage. Without a city `anNiu` keeps its old value, and `bol` is
    // false.
    map.bol = city !== undefined;
    if (city) map.anNiu = BattleDefinition.instance.getNowRewardVo1(city)?.id ?? 1;
    UIManager.instance.hideUI(UI_ID_COUNTRYALL);
    visit(`1,${UI_ID_GUAJIXIANGQ},0`);
  }
}
