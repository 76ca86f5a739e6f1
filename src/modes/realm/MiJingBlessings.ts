/*
 * Holds the two dialogs for blessings in the realm. The first opens with the state of an altar,
 * turns its `raIds` into cards, and sends the chosen one together with the point's id. The second
 * asks for the player's blessings whenever it opens, and is filled from MiJingData when the reply
 * raises `kzhUpdate`. Both take their texts and pictures from the rows of MiJingEffDefinition.
 */
import { ErrorCode } from '../../core/text/ErrorCode';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, PADDING, ribbonTitle, rowList, SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, list } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { quietPage } from '../../widgets/QuietPage';
import { ask } from './MiJingCommands';
import { MiJingData, type SpotVo } from './MiJingData';
import { MiJingKzhEvent, MiJingXzEvent } from './MiJingEvents';
import { MiJingEffDefinition, type MiJingEffVo } from './tables';

const CARD = { width: 204, height: 364 };
/** Place and size of the selected blessing. It is larger than the others. */
const TALLER = { x: -6, y: -16, width: 216, height: 396 };

const MiJingTshRenderSkin = skin(
  'MiJingTshRenderSkin',
  CARD,
  image('cardFace', CARD),
  image('chosen', { source: '263_json.chosen', ...TALLER, visible: false }),
  image('pic', { x: 42, y: 44, width: 120, height: 120 }),
  label('nameLb', { look: 'headingOnPaper', x: 12, y: 206, width: 180, align: 'center', fit: true }),
  label('intro', { look: 'noteOnPaper', x: 24, y: 246, width: 156, align: 'center' }),
  label('type', { look: 'body', size: 20, x: 64, y: 322, width: 76, align: 'center', fit: true }),
);

/** A blessing to choose at an altar. */
export class MiJingTshRender extends skinned(ListRenderer<MiJingEffVo>, MiJingTshRenderSkin) {
  constructor() {
    super();
    // The card is touched as a whole, so its pictures and labels aren't targets of their own.
    this.touchChildren = false;
  }

  /**
   * The getter has to be repeated beside the setter. A class that overrides only the setter of a
   * pair hides the inherited getter, and `selected` would then read as undefined.
   */
  override get selected(): boolean {
    return super.selected;
  }
  override set selected(selected: boolean) {
    super.selected = selected;
    this.chosen.visible = selected;
  }

  protected refresh(): void {
    const { name, intro, quality, quality_name, pic } = this.data;
    this.nameLb.text = name;
    this.intro.text = intro;
    this.type.text = quality_name;
    this.pic.source = `${pic}_png`;
    // The quality picks the card's face, so quality 3 uses 263_json.263_1_3.
    this.cardFace.source = `263_json.263_1_${quality}`;
  }
}

const MiJingTshPanel3Skin = skin(
  'MiJingTshPanel3Skin',
  SCREEN,
  popup(
    'panel',
    { height: 560, width: 640 },
    ribbonTitle({ textId: 1007709 /* 选一道祝福 */, y: -20 }),
    list('list', {
      x: 26,
      y: 78,
      scaleX: 0.94,
      scaleY: 0.94,
      itemRenderer: () => MiJingTshRender,
      layout: row({ hgap: 6 }),
    }),
    button('takeBtn', { centerX: 0, bottom: 24, width: 240, height: 76, textId: 1007729 /* 继续 */ }),
  ),
);

const NONE = 100256 /* 还没有选择祝福 */;

/** Lets the player choose one of three blessings at an altar. */
export class MiJingTshPanel3 extends skinned(Dialog, MiJingTshPanel3Skin) {
  static get instance(): MiJingTshPanel3 {
    return single(MiJingTshPanel3);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, MiJingTshRender);
      // The position among the cells serves as the index into the data, so both must have the same
      // order for `take` to read the blessing that was tapped. A tap beside the cards keeps the
      // present choice.
      if (cell) this.list.selectedIndex = this.list.cells.indexOf(cell);
    });
    this.takeBtn.on(TAP, this.take, this);
  }

  /**
   * A point without `raIds` gives an empty list, and there is nothing to choose.
   */
  override show({ raIds = [] }: SpotVo): void {
    super.show();
    this.list.dataProvider = raIds.map((id) => MiJingEffDefinition.instance.getVo(id));
  }

  private take(): void {
    // The choice is read before the dialog is hidden, so closing can't affect it.
    const blessing: MiJingEffVo | undefined = this.list.selectedItem;
    this.hide();
    // The point comes from `posID`, where the last walk ended, and not from the state that `show`
    // was given. Without a choice the dialog closes as well, but a message takes the place of the
    // request.
    if (blessing) ask(new MiJingXzEvent({ num: blessing.id, pos: MiJingData.instance.posID }));
    else ErrorCode.addCode(NONE);
  }
}

const MiJingRzhRenderSkin = skin(
  'MiJingRzhRenderSkin',
  { width: 552, height: 88 },
  card({}),
  image('pic', { x: 12, y: 8, width: 72, height: 72 }),
  label('lb', { look: 'onPaper', x: 100, y: 0, width: 436, height: 88, verticalAlign: 'middle', fit: true }),
);

/** Colours for the attributes that blessings raise, and below for their grades. They are easy to read on paper. */
const colors = ['#912a02', '#0059ac', '#6900f7', '#188722'];
const LAST_TYPE = 3;
const grades = ['', '#28721a', '#1f5a94', '#7a3ab0', '#a8690a'];

/** A blessing that the player has. */
class MiJingRzhRender extends skinned(ListRenderer<MiJingEffVo>, MiJingRzhRenderSkin) {
  protected refresh(): void {
    const { intro, pic, type, quality } = this.data;
    this.pic.source = `${pic}_png`;
    this.lb.text = intro;
    // Types up to 3 are coloured by type, and higher ones by quality. Type 2 gives #6900f7
    // whatever its quality, while type 5 with quality 3 gives #7a3ab0.
    this.lb.color = type <= LAST_TYPE ? colors[type] : grades[quality];
  }
}

const MiJingRzhPanelSkin = skin(
  'MiJingRzhPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 640, textId: 1007708 /* 祝福 */ },
    // “祝福伴随全队，直到秘境变换”
    label('lb', { look: 'noteOnPaper', y: 52, left: 24, right: 24, align: 'center', fit: true, textId: 1007710 }),
    rowList('bar', 'list', {
      top: 88,
      bottom: PADDING,
      itemRenderer: () => MiJingRzhRender,
      layout: column({ vgap: 7 }),
    }),
    quietPage('quiet', { x: 76, y: 96, scaleX: 0.7, scaleY: 0.7, visible: false }),
  ),
);

/** Lists the blessings that the player has in the realm. */
export class MiJingRzhPanel extends skinned(Dialog, MiJingRzhPanelSkin) {
  static get instance(): MiJingRzhPanel {
    return single(MiJingRzhPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.display(MiJingData.instance, ['kzhUpdate'], this.fill);
  }

  override show(): void {
    super.show();
    // The blessings can change between two openings, so each opening asks again. `fill` runs once
    // the reply is stored.
    ask(new MiJingKzhEvent());
  }

  private fill(): void {
    const { kzhList } = MiJingData.instance;
    this.list.dataProvider = kzhList;
    // The quiet page gets a title only when there are no blessings to list.
    this.quiet.show(kzhList.length ? undefined : { title: 1009811 /* 还没有祝福 */ });
  }
}
