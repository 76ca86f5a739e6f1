/*
 * Turns a blueprint into equipment. Opening the page, a tap in the list and a `dzaoupdate` all end
 * in `draw`, which settles `chosen` and fills the picture, the name and the two prices from it.
 * The button then relies on the price cells that `draw` has filled: it shows the refusal for the
 * first one that falls short, or sends the id of the blueprint.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_LIANLU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { lacquer, SCREEN, veil } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import type { HeldItem } from '../../player/bag/BagData';
import { frameOf, tint } from '../../widgets/goods/itemCells';
import { ForgePage, forgeCost, stock, workshop } from './LianLuCells';
import { blueprints, LianLuData } from './LianLuData';
import { LianLuDzaoEvent } from './LianLuEvents';
import type { Thing } from './ThingsData';

const anvil = image({ source: '220_json.anvil', x: 222, y: 356, width: 196, height: 112, touchEnabled: false });

const ForgingPageSkin = skin(
  'ForgingPageSkin',
  { ...SCREEN, touchThrough: true },
  workshop('220_bg4_jpg'),
  anvil,
  lacquer({ y: 150, height: 68, touchEnabled: false }),
  veil('name', { y: 180, width: 260 }),
  image('frame', { x: 254, y: 222, width: 132, height: 132 }),
  image('kind', { x: 270, y: 238, width: 100, height: 100 }),
  group(
    'costs',
    {},
    each('need', 2, (k) =>
      label({ look: 'note', x: 50 + 392 * k, y: 222, width: 148, align: 'center', textId: 1003279 /* 所需材料 */ }),
    ),
    forgeCost('firstCost', { x: 50, y: 250 }),
    forgeCost('secondCost', { x: 442, y: 250 }),
  ),
  button('btn', { x: 216, y: 434, width: 208, height: 64, textId: 1003274 /* 打造 */ }),
  stock(),
);

/** Names of what blueprints make, by the slot of the equipment. All other blueprints make weapons. */
const names: Record<number, number> = { 2: 1001738 /* {0}阶… */, 3: 1001739 /* {0}阶… */, 4: 1001740 /* {0}阶… */ };
const WEAPON = 1001734 /* {0}阶兵器 */;
/** The refusals for the two prices, in the order of their cells. */
const SHORTAGES = [Codes.noBlueprints, Codes.noCopper];

/** Makes equipment from blueprints. */
export class ForgingPage extends skinned(ForgePage<HeldItem>, ForgingPageSkin) {
  private chosen?: HeldItem;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // An update runs `draw` and not `begin`, so the player's choice outlives it as long as the
    // blueprint is still there.
    this.watch(LianLuData.instance, ['dzaoupdate'], this.draw);
    this.btn.on(TAP, () => this.forge());
  }

  protected begin(): void {
    // With no choice, `draw` takes the first blueprint of the list.
    this.chosen = undefined;
    this.draw();
  }
  protected choose(blueprint: HeldItem): void {
    this.chosen = blueprint;
    this.draw();
  }
  isChosen({ id }: Thing): boolean {
    return id === this.chosen?.id;
  }

  private draw(): void {
    const all = blueprints();
    // If the id is gone from the list, the first blueprint takes its place. An empty list leaves
    // `chosen` undefined.
    const chosen = all.find(({ id }) => id === this.chosen?.id) ?? all[0];
    // This has to happen before `offer`, as the cells ask `isChosen` when they refresh.
    this.chosen = chosen;
    this.offer(all, 1003277 /* 还没有图纸。秘境… */);
    this.costs.visible = this.btn.visible = !!chosen;
    this.frame.source = chosen ? frameOf(chosen.quality) : 'ui_json.ui_50';
    // Types 0 and 1 share the picture `kind1`. Neither is in `names`, so both get the name of a
    // weapon too.
    this.kind.source = chosen ? `220_json.kind${chosen.e_type || 1}` : 'ui_json.ui_19';
    // “没有图纸”
    this.name.text = chosen ? getLanguage(names[chosen.e_type] ?? WEAPON, chosen.e_stage) : getLanguage(1003273);
    this.name.color = '#00ff3c';
    // The price cells keep their last contents from here on, but they are hidden together with
    // `costs`.
    if (!chosen) return;
    tint(this.name, chosen.quality);
    const costs = getRewards(chosen.e_cost);
    this.firstCost.show(costs[0]);
    this.secondCost.show(costs[1]);
  }

  private forge(): void {
    // The cells stand in the order of `SHORTAGES`, so the index found picks the refusal: 0 for
    // blueprints, 1 for copper. If both prices are covered it is -1, and the event goes out.
    const lacking = [this.firstCost, this.secondCost].findIndex(({ isEnough }) => !isEnough);
    if (lacking >= 0) ErrorCode.addCode(SHORTAGES[lacking]);
    else MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuDzaoEvent({ targetPid: this.chosen!.itemId }));
  }
}
