import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, PADDING, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { cropViews } from '../../engine/crop';
import { button, group, image, label, list, tile } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { frameOf, tint } from '../goods/itemCells';
import { tag } from '../goods/Tag';
import { Alert } from './Alert';

/** A card to choose, such as a hero who could get some materials. */
export interface Choice {
  name: string;
  quality?: number;
  /** The picture of the card: a figure, or a large portrait on a larger card, or a picture in a frame. */
  figure?: string;
  portrait?: string;
  pic?: string;
  /** Two lines of text: what changes, and what that is good for. */
  step?: string;
  use?: string;
  /** Power that the line-up gains. `effect` replaces the text about it. */
  gain: number;
  effect?: string;
  /** A short text on the corner of the card. */
  mark?: string;
  /** A question before the choice, if it can't be undone. */
  question?: string;
  choose(): void;
}

/** Height of the texts. They stand below the floor on which the figures stand. */
const LINES_HEIGHT = 160;
const CARD = { width: 189, height: 178 + LINES_HEIGHT, floor: 178 };
const PORTRAIT_CARD = { width: 288, height: 212 + LINES_HEIGHT, floor: 212 };
const sizeOf = ({ portrait }: Choice) => (portrait ? PORTRAIT_CARD : CARD);

/** Things without a grade have the colour of this grade. */
const PLAIN_GRADE = 1;
/** Scale of a figure. With it, arms and hats stay on the card. */
const FIGURE_SCALE = 0.88;
const PORTRAIT_SCALE = 0.36;
/** The y of the second text: below the first one, or in the middle if it stands alone. */
const USE = { low: 76, high: 58 };
const middle = { left: 8, right: 8, align: 'center', fit: true } as const;
const picture = { x: 45, y: 34, width: 100, height: 100 };

const ChoiceCardSkin = skin(
  'ChoiceCardSkin',
  { ...CARD, touchChildren: false },
  card({}),
  group('stage', { left: 0, right: 0, height: CARD.floor }),
  image('frame', picture),
  image('pic', picture),
  group(
    'lines',
    { left: 0, right: 0, height: LINES_HEIGHT },
    label('nameLb', { look: 'headingOnPaper', size: 26, y: 8, ...middle }),
    label('step', { look: 'onPaper', size: 22, y: 44, ...middle }),
    label('use', { look: 'noteOnPaper', size: 22, ...middle }),
    label('gain', { look: 'gainOnPaper', size: 24, y: 112, ...middle }),
  ),
  // It stands out above the card, so that it covers no head.
  tag('mark', { centerX: 0, y: -13, width: 133, height: 30 }),
);

export class ChoiceCard extends skinned(ListRenderer<Choice>, ChoiceCardSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // Long weapons end at the card's edge.
    const [begin, end] = cropViews(this);
    const at = this.getChildIndex(this.stage);
    this.addChildAt(begin, at);
    this.addChildAt(end, at + 2);
  }

  protected refresh(): void {
    const { name, quality = 0, figure = '', portrait, pic, step, use, gain, effect, mark } = this.data;
    const { width, height, floor } = sizeOf(this.data);
    assign(this, { width, height });
    const scale = portrait ? PORTRAIT_SCALE : FIGURE_SCALE;
    UIUtil.showMc(this.stage, portrait ?? figure, { name: 'figure', x: width / 2, y: floor - 2, scale });
    this.lines.y = floor;
    this.frame.source = pic && quality ? frameOf(quality) : undefined;
    this.pic.source = pic;
    this.nameLb.text = name;
    tint(this.nameLb, quality || PLAIN_GRADE);
    this.step.text = step ?? '';
    this.use.text = use ?? '';
    this.use.y = step ? USE.low : USE.high;
    this.mark.text = mark ?? '';
    this.gain.text = effect ?? (gain ? getLanguage(1008708 /* 战力+{0} */, Math.floor(gain)) : '');
  }
}

/** Pixels above the cards. */
const TOP_ROOM = 58;
/** Pixels below the cards if there is no button. */
const FOOT_ROOM = 24;
/** Pixels below the cards if there is a button. */
const BUTTON_ROOM = 92;
/** The greatest width of a row of cards, and the least width of the panel, which title and button need. */
const MOST_WIDTH = 584;
const LEAST_WIDTH = 450;

const ChoicePanelSkin = skin(
  'ChoicePanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: TOP_ROOM, title: 'title' },
    list('cards', { centerX: 0, y: TOP_ROOM, itemRenderer: () => ChoiceCard }),
    button('otherBtn', { kind: 'second', centerX: 0, width: 380, height: 64 }),
  ),
);

/**
 * Lets the player choose one of several cards: `ChoicePanel.instance.show(title, choices)`. A button below them can
 * offer something else.
 */
export class ChoicePanel extends skinned(Dialog, ChoicePanelSkin) {
  static get instance(): ChoicePanel {
    return single(ChoicePanel);
  }

  private other?: () => void;
  private left?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.cards.on(TAP, ({ target }: Touch) => this.ask(closest(target, ChoiceCard)?.data));
    this.otherBtn.on(TAP, () => this.take(this.other));
  }

  /** `left` is called if the player taps beside the cards. */
  override show(title: string, choices: Choice[], other?: { text: string; choose(): void }, left?: () => void): void {
    super.show();
    this.left = left;
    this.title.text = title;
    this.cards.dataProvider = choices;
    this.other = other?.choose;
    this.otherBtn.visible = !!other;
    this.otherBtn.text = other?.text ?? '';
    const { width, height } = sizeOf(choices[0]);
    const inRow = Math.floor((MOST_WIDTH + GAP) / (width + GAP));
    // All rows have about the same number of cards, so that no card stands alone.
    const rows = Math.ceil(choices.length / inRow);
    const columns = Math.ceil(choices.length / rows);
    this.cards.layout = tile({ cnum: columns, hgap: GAP, vgap: GAP });
    this.panel.width = Math.max(LEAST_WIDTH, columns * (width + GAP) - GAP + 2 * PADDING);
    const below = TOP_ROOM + rows * (height + GAP);
    this.otherBtn.y = below + 4;
    this.panel.height = below + (other ? BUTTON_ROOM : FOOT_ROOM);
  }

  protected override dismiss(): void {
    this.take(this.left);
  }

  private ask(choice: Choice | undefined): void {
    if (!choice) return;
    const take = () => this.take(choice.choose);
    if (choice.question) Alert.instance.show(choice.question, take);
    else take();
  }

  private take(choose?: () => void): void {
    this.hide();
    choose?.();
  }
}
