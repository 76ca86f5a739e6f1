import { ItemVo } from '../../config/tables/ItemDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { filling, footPrint, paper, prints, redDot, SCREEN, scrollList, TABS, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { image, label, richLabel } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { bundle, part, skin, skinned, View } from '../../engine/skin';
import { EquipPic } from '../../player/equip/EquipCells';
import { EquipVo } from '../../player/equip/tables';
import { showSources } from '../../widgets/dialogs/GetFromPanel';
import { showHeld } from '../../widgets/goods/heldCounts';
import { frameOf, type ItemRecord, iconOf, tint } from '../../widgets/goods/itemCells';
import { affords } from '../../widgets/goods/owned';
import type { Thing } from './ThingsData';

const quiet = { visible: false, touchEnabled: false };
const LianLuRenderSkin = skin(
  'LianLuRenderSkin',
  { width: 108, height: 128 },
  image('select', { source: 'kit_json.selected', x: 3, y: -2, width: 102, height: 102, ...quiet }),
  part(EquipPic)('pic', { x: 5 }),
  well('plate', { x: 0, width: 108, height: 30 }),
  label('nameLb', { look: 'count', size: 20, x: 6, width: 96, align: 'center', fit: true }),
  redDot('note', { right: 4, top: -2 }),
);
/** Top of the name. For equipment it is lower, as stars and refining stand above it. */
const NAME = { plain: 97, grown: 118 };

/** A place around the furnace, with a thing in it or a plus sign. */
export class LianLuRender extends skinned(ListRenderer<Thing | undefined>, LianLuRenderSkin) {
  protected override isPlace = true;
  private wraps = false;

  /** Lets long names take two lines if there is room below. */
  wrapName(): void {
    this.wraps = true;
    this.nameLb.setLooks({ size: 18 });
    assign(this.nameLb, { x: 2, width: 104, fit: false });
  }

  protected refresh(): void {
    const thing = this.data;
    this.pic.data = thing;
    if (thing instanceof ItemVo && thing.num > 0) this.pic.lv.text = `x${AutoUtil.getNumberStr(thing.num)}`;
    this.nameLb.text = thing?.name;
    this.nameLb.y = thing instanceof EquipVo && (thing.startLv || thing.refiningLv) ? NAME.grown : NAME.plain;
    assign(this.plate, { y: this.nameLb.y - 3, visible: !!thing && !this.nameLb.look.endsWith('Paper') });
    if (this.wraps) this.plate.height = this.nameLb.textHeight + 6;
    if (thing) tint(this.nameLb, thing.quality);
  }

  /** Plays an effect over the thing. */
  flash(clip = 'equipup_mc'): void {
    const { x, y } = this.toGlobal({ x: 54, y: 49 });
    EffectUtil.showEft(clip, x, y);
  }
}

/** A cell of the lists on the paper below the anvil. */
export class LianLuDzaoRender1 extends LianLuRender {
  protected override isPlace = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.nameLb.setLooks({ look: 'onPaper', size: 18 });
    // Long names take two lines.
    assign(this.nameLb, { x: 4, width: 100, fit: false });
    this.height = 140;
    this.select.source = 'kit_json.chosen';
  }
  protected override refresh(): void {
    super.refresh();
    const thing = this.data;
    if (thing instanceof ItemVo) {
      if (thing.num === 1) this.pic.lv.text = '';
      this.pic.lb.text = getLanguage(1003280 /* {0}阶 */, thing.e_stage);
    }
    const page = closest(this, ForgePage);
    this.select.visible = !!page?.isChosen(this.data!);
    this.note.visible = !!page?.isReady(this.data!);
  }
}

/**
 * The room behind the anvil. On higher screens the picture stays in its place, so that the anvil still stands on the
 * floor. The plates in front hang from the strip of tabs, as the window and the tools of the room are cut there.
 */
export const workshop = (source: string) =>
  image({ source, centerX: 0, y: -160, width: 672, height: 1403, touchEnabled: false });

/** Top of the paper below the anvil. */
const PAPER_TOP = 504;
/** The paper with all things that the player can put on the anvil. */
export const stock = (top = PAPER_TOP) =>
  bundle(
    paper({ top, bottom: TABS }),
    scrollList('bar', 'list', {
      foot: prints.forge,
      x: 28,
      top: top + 14,
      bottom: TABS + 4,
      width: 584,
      layout: tile({ cnum: 5, hgap: 11, vgap: 2 }),
      itemRenderer: () => LianLuDzaoRender1,
    }),
    image('quiet', { ...footPrint, source: prints.forge, bottom: TABS + footPrint.bottom }),
    label('empty', { look: 'onPaper', x: 40, width: 560, top: top + 44, align: 'center' }),
  );

/** Base of the pages of the anvil. Each page shows the things that the player can put there. */
export abstract class ForgePage<T extends Thing = Thing> extends skinned(
  UIPanel,
  skin('ForgePageSkin', SCREEN, stock()),
) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, LianLuDzaoRender1);
      if (cell) this.choose(cell.data as T);
    });
  }

  /** Starts with an empty anvil. */
  override show(): void {
    super.show();
    this.bar.scrollV = 0;
    this.begin();
  }

  /** Lists the things that the player can put on the anvil. If there are none, shows the text `nothing`. */
  protected offer(things: T[], nothing: number): void {
    this.list.dataProvider = things;
    this.quiet.visible = !things.length;
    this.empty.text = things.length ? '' : getLanguage(nothing);
  }

  protected abstract begin(): void;
  protected abstract choose(thing: T): void;
  abstract isChosen(thing: Thing): boolean;
  /** Whether the thing has a red dot. */
  isReady(_thing: Thing): boolean {
    return false;
  }
}

const ForgeCostSkin = skin(
  'ForgeCostSkin',
  { width: 148, height: 126, touchChildren: false },
  image('bg', { x: 32, width: 84, height: 84 }),
  image('pic', { x: 32, width: 84, height: 84 }),
  well(
    { x: 0, y: 92, width: 148, height: 32 },
    richLabel('count', {
      look: 'gain',
      ...filling(6, 0),
    }),
  ),
);

/** A price of the anvil, and how much the player has of it. A tap tells where to get more. */
class ForgeCost extends skinned(View, ForgeCostSkin) {
  private item?: ItemRecord;

  protected override childrenCreated(): void {
    this.on(TAP, () => this.item && showSources(this.item));
  }

  get isEnough(): boolean {
    return affords(this.item);
  }

  show(item: ItemRecord | undefined): void {
    this.item = item;
    this.visible = !!item;
    if (!item) return;
    this.bg.source = frameOf(item.quality);
    this.pic.source = iconOf(item);
    showHeld(this.count, item, [true, '#ff5a4a']);
  }
}
export const forgeCost = part(ForgeCost);
