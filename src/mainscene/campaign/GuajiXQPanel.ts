/*
 * Draws a small view of the city that holds the player's present stage: its stages, a marker on
 * the present one, the next city reward, and a chest when something can be claimed. RoleData gives
 * the stage, GuaJiXQData tells which stages are passed, and cityPaths gives the places. A new
 * stage or an update of TargetData redraws city and chest, while an update of GuaJiXQData redoes
 * just the chest. A tap leads to the page of the city.
 */
import { cityRewardWaits, nextCityReward, TargetData } from '../../activity/targets/TargetData';
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { area, group, image, label } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { each, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { visit } from '../../widgets/visit';
import { isLarge, smallPlacesOf } from './cityPaths';
import { GuaJiXQData } from './GuaJiXQData';
import { STAGES } from './rules';
import { BattleDefinition } from './tables';

/**
 * The well and the city's picture share this box, so the picture covers the well once it is there.
 * Stage places don't start from this corner: they count from the panel's own.
 */
const LAND = { x: 8, y: 8, width: 156, height: 140 };

const GuajiXQPanelSkin = skin(
  'GuajiXQPanelSkin',
  { width: 172, height: 196 },
  // The ground until the city's picture has loaded.
  image({ source: 'kit_json.well', ...LAND, touchEnabled: false }),
  image('bg', LAND),
  group(
    'road',
    { touchThrough: true },
    each('img', STAGES, () => image({ touchEnabled: false })),
  ),
  image({ source: '257_json.frame', width: 172, height: 156, touchEnabled: false }),
  image('lbg', { source: 'kit_json.well', x: 2, y: 142, width: 168, height: 54 }),
  label('nextReward', {
    look: 'count',
    x: 8,
    y: 144,
    width: 156,
    height: 48,
    align: 'center',
    verticalAlign: 'middle',
    fit: true,
    touchEnabled: false,
  }),
  // The area of the chest, which stands out over the corner.
  area('corner', { x: 98, y: -32, width: 76, height: 76, visible: false }),
);

const CITY = `1,${UI_ID_GUAJIXIANGQ},0`;

/** The small map of the present city, on the main screen. */
export class GuajiXQPanel extends skinned(UIPanel, GuajiXQPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, () => visit(CITY));
    this.watch(GuaJiXQData.instance, ['update'], this.showChest);
    this.display(TargetData.instance, ['update'], this.refresh);
    this.watch(RoleData.instance, ['dungeonId'], this.refresh);
  }

  /** The panel keeps its own height. */
  override onResizePanel(): void {}

  private refresh(): void {
    this.showCity();
    this.showChest();
  }

  private showCity(): void {
    const { dungeonId, isMaxDungeonId } = RoleData.instance;
    const table = BattleDefinition.instance;
    const current = table.getVo(dungeonId);
    this.nextReward.visible = this.lbg.visible = !isMaxDungeonId;
    if (!current) return;
    const ground = `257_bg${current.map}_jpg`;
    this.bg.source = ground;
    // The way appears together with the picture of its city.
    this.road.visible = resources.isLoaded(ground);
    // The stages stay hidden until the load ends, as they would otherwise stand on the bare well.
    if (!this.road.visible) void resources.load(ground).then(() => (this.road.visible = true));
    const next = nextCityReward();
    const [reward] = getRewards(next?.city_reward);
    if (next && reward) {
      this.nextReward.text = getLanguage(1002524 /* {0} 得 */, next.city_name + next.subtitle) + reward.name;
    }
    const city = table.getNowList(current.city_id);
    const places = smallPlacesOf(current.map);
    // A city may have fewer stages than there are images. Images without a stage are hidden and
    // keep their old source.
    for (let k = 0; k < STAGES; k++) {
      const node = this[`img${k}`];
      node.visible = k in city;
      if (!city[k]) continue;
      const isPassed = GuaJiXQData.instance.isPassed(city[k].id);
      // Large places use picture 9 when passed and 10 when not, small ones 11 and 12. Stage 5 has
      // k = 4, which is large, so it shows 9 once it is passed.
      node.source = `257_json.257_${(isLarge(k) ? 9 : 11) + (isPassed ? 0 : 1)}`;
      node.position.set(...places[k]);
    }
    const at = city.findIndex(({ id }) => id === dungeonId);
    const [x, y] = places[at];
    // The marker stands a little above its stage, and the shift depends on the size of the place.
    // Stage 6 is at index 5, a small place, so the marker goes 3 to the right and 12 up.
    const [dx, dy] = isLarge(at) ? [5, -10] : [3, -12];
    UIUtil.showMc(this.road, 'GuajiDian', { x: x + dx, y: y + dy });
  }

  /** Shows whether something on the map can be claimed. */
  private showChest(): void {
    // Either a city reward or a stage chest is enough. With neither, the empty name leaves no
    // chest on the panel.
    const isDue = cityRewardWaits() || GuaJiXQData.instance.getReward();
    this.corner.visible = isDue;
    UIUtil.showMc(this, isDue ? 'smallBox' : '', { name: 'smallBox', x: 136, y: 6 });
  }
}
