/*
 * Lets the player trade blueprints for one of another slot. A tap in the list goes through
 * `choose` to `put`, which settles the blueprint to give away, forgets the wanted one and fills
 * the list, the price and the targets. A tap on a target only changes `chosenId` and moves the
 * mark. The button checks the amount, the price and the wish in turn before it sends the event. A
 * `dzaoupdate` from `LianLuData` runs `put` again with the same blueprint.
 */
import { getRewards } from '../../config/formats/rewards';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { UI_ID_LIANLU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { lacquer, SCREEN } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import type { HeldItem } from '../../player/bag/BagData';
import { ForgePage, forgeCost, LianLuRender, stock, workshop } from './LianLuCells';
import { blueprints, forAnother, LianLuData } from './LianLuData';
import { LianLuDzaoEvent1 } from './LianLuEvents';
import type { Thing } from './ThingsData';

/** The number of other blueprints that a blueprint can become. */
const TARGETS = 3;

const ExchangePageSkin = skin(
  'ExchangePageSkin',
  { ...SCREEN, touchThrough: true },
  workshop('220_bg5_jpg'),
  lacquer({ x: 20, y: 150, width: 208, height: 256 }),
  label({ look: 'note', x: 30, y: 194, width: 188, align: 'center', fit: true, textId: 1003284 /* 交出相同图纸 */ }),
  part(LianLuRender)('given', { x: 70, y: 222 }),
  richLabel('count', { look: 'gain', x: 30, y: 366, width: 188, align: 'center' }),
  image({ source: '220_json.arrow', x: 236, y: 262, width: 64, height: 56, touchEnabled: false }),
  lacquer({ x: 308, y: 150, width: 312, height: 256 }),
  label({ look: 'note', x: 318, y: 194, width: 292, align: 'center', fit: true, textId: 1003283 /* 点选想换的图纸 */ }),
  each('target', TARGETS, (k) => part(LianLuRender)({ x: 316 + 100 * k, y: 246, scaleX: 0.88, scaleY: 0.88 })),
  forgeCost('cost', { x: 40, y: 408, scaleX: 0.72, scaleY: 0.72 }),
  button('btn', { x: 216, y: 418, width: 208, height: 72, textId: 1003275 /* 交换 */ }),
  stock(),
);

const UNCHOSEN = 100240 /* 请先选择想换的图… */;

/** Exchanges some blueprints of one kind for one blueprint of another slot. */
export class ExchangePage extends skinned(ForgePage<HeldItem>, ExchangePageSkin) {
  /**
   * The blueprint to give away. It is undefined only while the player has none or the page hasn't
   * begun.
   */
  private chosen?: HeldItem;
  /** The blueprint that the player wants, or 0. */
  private chosenId = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(LianLuData.instance, ['dzaoupdate'], () => this.put(this.chosen));
    this.btn.on(TAP, () => this.exchange());
    this.given.wrapName();
    for (let k = 0; k < TARGETS; k++) {
      this[`target${k}`].wrapName();
      this[`target${k}`].on(TAP, () => {
        const target = this[`target${k}`].data as HeldItem | undefined;
        if (!target) return;
        // A second tap on the wanted target takes the wish back.
        this.chosenId = target.itemId === this.chosenId ? 0 : target.itemId;
        this.markTargets();
      });
    }
  }

  protected begin(): void {
    this.put(undefined);
  }
  protected choose(blueprint: HeldItem): void {
    // A tap on the blueprint that already lies here is ignored, since `put` would forget the
    // wanted target.
    if (!this.isChosen(blueprint)) this.put(blueprint);
  }
  isChosen({ id }: Thing): boolean {
    return id === this.chosen?.id;
  }
  override isReady(blueprint: Thing): boolean {
    // The red dot looks at the number of blueprints only. A lack of copper comes to light in
    // `exchange`.
    return blueprint.num >= forAnother();
  }

  /** Shows a blueprint, or the first one if the player has no such blueprint any more. No other one is wanted yet. */
  private put(blueprint: HeldItem | undefined): void {
    const all = blueprints();
    // Only the id of the old object is used, so that the page goes on with the entry of the
    // current list and its present `num`.
    const chosen = all.find(({ id }) => id === blueprint?.id) ?? all[0];
    // This must be set before `offer` fills the list, because the cells ask `isChosen` when they
    // refresh.
    this.chosen = chosen;
    this.chosenId = 0;
    this.offer(all, 1003277 /* 还没有图纸。秘境… */);
    this.given.data = chosen;
    this.btn.visible = this.count.visible = !!chosen;
    this.cost.show(chosen && getRewards(chosen.e_exchange)[0]);
    const others = chosen ? othersOf(chosen) : [];
    // If there are fewer than three others, `others[k]` is undefined and empties the place. A
    // fourth one would not be shown.
    for (let k = 0; k < TARGETS; k++) this[`target${k}`].data = others[k];
    this.markTargets();
    if (chosen) this.count.runs = AutoUtil.getCountStr(chosen.num, forAnother(), true, '#ff5a4a');
  }

  private markTargets(): void {
    for (let k = 0; k < TARGETS; k++) {
      const target = this[`target${k}`];
      // An empty place gives undefined here, which is not equal to 0, so it gets no mark while
      // nothing is wanted.
      const isChosen = (target.data as HeldItem | undefined)?.itemId === this.chosenId;
      target.select.visible = isChosen;
      // Under the name, which stands close below.
      const index = target.getChildIndex(target.nameLb);
      UIUtil.showMcFlash(target, isChosen ? 'xuanzhong' : '', { name: 'light', x: 54, y: 49, index });
    }
  }

  private exchange(): void {
    // `put` hides the button when there is no blueprint, so `chosen` is set when a tap arrives.
    const { itemId: targetPid, num } = this.chosen!;
    // Only the first refusal that applies is shown. The wish comes last, so a player who can't pay
    // hears that before being told to choose.
    if (num < forAnother()) ErrorCode.addCode(Codes.noBlueprints);
    else if (!this.cost.isEnough) ErrorCode.addCode(Codes.noCopper);
    else if (!this.chosenId) ErrorCode.addCode(UNCHOSEN);
    else {
      const event = new LianLuDzaoEvent1({ targetPid, targetPid1: this.chosenId });
      MvcEventDispatcher.dispatch(UI_ID_LIANLU, event);
    }
  }
}

/** Items of the same grade and stage for the other slots. */
const othersOf = ({ lbtype, e_stage, e_type, quality }: HeldItem): HeldItem[] =>
  ItemDefinition.instance
    .getVo2(lbtype, e_stage, e_type)
    .filter((other) => other.quality === quality)
    .sort((a, b) => a.itemId - b.itemId) as HeldItem[];
