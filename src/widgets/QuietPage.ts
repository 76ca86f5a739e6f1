import { getLanguage } from '../core/text/LanguageManager';
import { paper } from '../core/ui/style';
import { TAP } from '../engine/component';
import { button, group, image, label } from '../engine/kit';
import { type PartProps, part, skin, skinned, View } from '../engine/skin';

/** What a page without any content tells. Texts can be ids. */
export interface Quiet {
  title: string | number;
  note?: string | number;
  /** Key of a picture from `content/art/quiet.ts`. The default is a sleeping fox. */
  picture?: string;
  /** The text of the button, and what it does. */
  deed?: string | number;
  press?: () => void;
}

const line = { left: 24, right: 24, align: 'center', fit: true } as const;
/** The part of the picture with nothing but sky. It is stretched to the height of the page. */
const SKY = { top: 124, bottom: 350 };
/** Lights in the sky: x and y from the middle, and size. They stay in the picture of the lowest page, too. */
const lanterns = [
  [-212, -96, 84],
  [196, -82, 110],
  [40, -108, 56],
  [-150, 118, 64],
  [238, 96, 72],
];
/** Pixels between the paper and the edge of the panel. */
const PANEL_MARGIN = 10;

const QuietPageSkin = skin(
  'QuietPageSkin',
  { width: 616, height: 650, touchThrough: true },
  image('picture', {
    left: PANEL_MARGIN,
    right: PANEL_MARGIN,
    top: PANEL_MARGIN,
    bottom: PANEL_MARGIN,
    touchEnabled: false,
  }),
  group(
    'sky',
    { left: PANEL_MARGIN, right: PANEL_MARGIN, ...SKY, touchThrough: true },
    ...lanterns.map(([x, y, size]) =>
      image({ source: 'skyLantern_png', centerX: x, centerY: y, width: size, height: size, touchEnabled: false }),
    ),
    paper(
      'says',
      { width: 460, bottom: 0 },
      label('title', { look: 'headingOnPaper', ...line, y: 26 }),
      label('note', { look: 'noteOnPaper', ...line, y: 72 }),
      button('btn', { centerX: 0, y: 116, width: 240, height: 72 }),
    ),
  ),
);

/**
 * Fills a window's `page` if it is empty, and tells why, or what opens it: `quietPage('quiet')`, `this.quiet.show({
 * title })`.
 */
class QuietPage extends skinned(View, QuietPageSkin) {
  private press?: () => void;

  protected override childrenCreated(): void {
    this.btn.on(TAP, () => this.press?.());
  }

  /** Shows the page, or hides it if there is nothing to say. */
  show(quiet?: Quiet): void {
    this.visible = !!quiet;
    if (!quiet) return;
    const { title, note = '', picture = 'empty_jpg', deed, press } = quiet;
    this.picture.source = picture;
    this.title.text = getLanguage(title);
    this.note.text = getLanguage(note);
    this.btn.visible = deed !== undefined;
    if (deed !== undefined) this.btn.text = getLanguage(deed);
    this.press = press;
    // The paper is as high as its texts and its button need.
    this.says.height = deed !== undefined ? 214 : note ? 122 : 84;
  }
}
export const quietPage = <N extends string>(name: N, props: PartProps = {}) =>
  part(QuietPage)(name, { ...(props.y === undefined && { top: 0, bottom: 0 }), ...props });
