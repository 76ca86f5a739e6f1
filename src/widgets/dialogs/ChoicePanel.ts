import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list, tile } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { frameOf, tint } from '../goods/itemCells';
import { tag } from '../goods/Tag';

/** One of the ways that the same goods can go. */
export interface Choice {
  name: string;
  quality?: number;
  /** A figure, or a picture in the frame of its grade. */
  figure?: string;
  pic?: string;
  /** What changes, and what that is good for. */
  step?: string;
  use?: string;
  gain: number;
  /** A word on the corner of the card. */
  mark?: string;
  choose(): void;
}

const CARD = { width: 189, height: 320 };
/** Arms and hats stay on the card. */
const FIGURE = 0.88;
/** What it is good for stands below what changes, or in the middle. */
const USE = { low: 236, high: 218 };
const middle = { x: 8, width: CARD.width - 16, align: 'center', fit: true } as const;
const picture = { x: 45, y: 34, width: 100, height: 100 };

const ChoiceCardSkin = skin(
  'ChoiceCardSkin',
  { ...CARD, touchChildren: false },
  card({}),
  group('stage', { width: CARD.width, height: 160 }),
  image('frame', picture),
  image('pic', picture),
  label('nameLb', { look: 'headingOnPaper', size: 26, y: 168, ...middle }),
  label('step', { look: 'onPaper', size: 22, y: 204, ...middle }),
  label('use', { look: 'noteOnPaper', size: 22, ...middle }),
  label('gain', { look: 'gainOnPaper', size: 24, y: 272, ...middle }),
  tag('mark', { x: 8, y: 8, width: 60, height: 30 }),
);

export class ChoiceCard extends skinned(ListRenderer<Choice>, ChoiceCardSkin) {
  protected refresh(): void {
    const { name, quality = 0, figure = '', pic, step, use, gain, mark } = this.data;
    UIUtil.showMc(this.stage, figure, { name: 'figure', x: CARD.width / 2, y: 158, scale: FIGURE });
    this.frame.source = pic && quality ? frameOf(quality) : undefined;
    this.pic.source = pic;
    this.nameLb.text = name;
    tint(this.nameLb, quality);
    this.step.text = step ?? '';
    this.use.text = use ?? '';
    this.use.y = step ? USE.low : USE.high;
    this.mark.text = mark ?? '';
    this.gain.text = getLanguage(1008708 /* 战力+{0} */, Math.floor(gain));
  }
}

const [TOP, IN_ROW] = [58, 3];
/** Of one row, and of two. */
const WIDTHS = [616, 450];
/** Of the button below the cards. */
const OTHER = 84;

const ChoicePanelSkin = skin(
  'ChoicePanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: TOP, title: 'title' },
    list('cards', { centerX: 0, y: TOP, itemRenderer: () => ChoiceCard }),
    button('otherBtn', { kind: 'second', centerX: 0, width: 380, height: 64 }),
  ),
);

/**
 * The player decides where goods go that are enough for one way only: `ChoicePanel.instance.show(title, choices)`. A button
 * below them may offer something else.
 */
export class ChoicePanel extends skinned(Dialog, ChoicePanelSkin) {
  static get instance(): ChoicePanel {
    return single(ChoicePanel);
  }

  private other?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.cards.on(TAP, ({ target }: Touch) => this.take(closest(target, ChoiceCard)?.data.choose));
    this.otherBtn.on(TAP, () => this.take(this.other));
  }

  override show(title: string, choices: Choice[], other?: { text: string; choose(): void }): void {
    super.show();
    this.title.text = title;
    this.cards.dataProvider = choices;
    this.other = other?.choose;
    this.otherBtn.visible = !!other;
    this.otherBtn.text = other?.text ?? '';
    // Of four nobody stands alone.
    const rows = choices.length > IN_ROW ? 2 : 1;
    this.panel.width = WIDTHS[rows - 1];
    this.cards.layout = tile({ rnum: rows, hgap: GAP, vgap: GAP });
    const below = TOP + rows * (CARD.height + GAP);
    this.otherBtn.y = below + 4;
    this.panel.height = below + GAP + (other ? OTHER : 0);
  }

  private take(choose?: () => void): void {
    if (!choose) return;
    this.hide();
    choose();
  }
}
